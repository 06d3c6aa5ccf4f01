#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/helpers/data_utility.h"
#include "menus/photo/sharing.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Base of the windows in which prizes come out of a treasure box, one for each tap anywhere. They go on without the
/// box's effect, too.
class LotteryResultBase : public WindowBase {
public:
    /// The phases of the effect.
    enum class EffectTrigger {
        KillTrigger = 1,
        NormalCharacterOpen,
        RareCharacterOpen,
        PickUpRareCharacterOpen,
        HighRareCharacterOpen,
        PickUpHighRareCharacterOpen,
        NormalCharacterResult,
        RareCharacterResult,
        PickUpRareCharacterResult,
        HighRareCharacterResult,
        PickUpHighRareCharacterResult,
        NormalItemOpen,
        RareItemOpen,
        HighRareItemOpen,
        NormalItemResult = 17,
        RareItemResult,
        HighRareItemResult,
        Star1 = 22, // to Star7
        CutIn1 = 29,
        CutIn2,
        CutIn3,
        End,
    };
    static EffectTrigger StartTriggerOf(std::int32_t rarity, DataUtility::ItemKind token, bool isPickUp);
    /// The one that skips to the end of an opening.
    static EffectTrigger ResultTriggerOf(EffectTrigger start);

    WindowTag GetTags() const override { return WindowTag::Field; }
    /// As a tap does.
    virtual void StepNextProduction() { isTap = true; }
    void OnClickAllSkipButton();
    void OnClickTwitter() { Share(SnsType::Twitter); }
    void OnClickFacebook() { Share(SnsType::Facebook); }
    void OnClickFellary();

protected:
    void OnAppear() override;
    void OnDisappear() override { ClearAll(); }

    /// In the place of the one before. Ends when it is there, or can't be had.
    Routine SetupEffectFromEffectID(int effectID);
    void ClearAll();
    void Kick(EffectTrigger trigger);
    /// Not at all while all is skipped.
    Routine WaitForTap();
    /// Until it has played, or the player has had enough of it.
    Routine PlayOpening(EffectTrigger start);
    /// Anima has no stars.
    void IconShowRarityDirection(std::int32_t rarity, DataUtility::ItemKind token);

    Field<Ref<SceneObject>> allSkipButton{"allSkipButton"}, closedBox{"closedBox"};
    Field<float> iconScale{"iconScale", 1.8f}; // of a prize that is shown alone
    bool isTap = false, isAllSkip = false;
    std::string snsName; // of the prize that is named when the player shares his luck

private:
    void Share(SnsType type);
    Routine Sharing(Routine dialog);

    Field<Ref<SceneObject>> effectRootObject{"effectRootObject"}, tapHint{"tapHint"}, twitterObject{"twitterObject"},
        facebookObject{"facebookObject"}, fellaryObject{"fellaryObject"};
    using Base = LotteryResultBase;
    Handlers<&Base::OnClickAllSkipButton, &Base::OnClickTwitter, &Base::OnClickFacebook, &Base::OnClickFellary>
        baseHandlers;

    EffectHandle treasureBoxEffect;
    Running sharing; // taps don't count meanwhile
};

} // namespace yondel

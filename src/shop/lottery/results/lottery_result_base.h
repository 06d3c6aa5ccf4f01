#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/helpers/data_utility.h"
#include "menus/photo/sharing.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Base of the windows in which prizes come out of a treasure box, one after each tap on the screen. If the effect of
/// the box can't be loaded, the window goes on without it.
class LotteryResultBase : public WindowBase {
public:
    /// The triggers of the treasure box effect, which defines their numbers.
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
        Star1 = 22, // Star1 to Star7 are 22 to 28
        CutIn1 = 29,
        CutIn2,
        CutIn3,
        End,
    };
    static EffectTrigger StartTriggerOf(std::int32_t rarity, DataUtility::ItemKind token, bool isPickUp);
    /// The trigger that skips to the end of the animation that `start` begins.
    static EffectTrigger ResultTriggerOf(EffectTrigger start);

    WindowTag GetTags() const override { return WindowTag::Field; }
    /// Moves on without a tap on the screen.
    virtual void StepNextProduction() { isTap = true; }
    void OnClickAllSkipButton();
    void OnClickTwitter() { Share(SnsType::Twitter); }
    void OnClickFacebook() { Share(SnsType::Facebook); }
    void OnClickFellary();

protected:
    void OnAppear() override;
    void OnDisappear() override { ClearAll(); }

    /// Replaces the current effect. Ends when the new one is loaded or can't be loaded, at the latest after 5 seconds.
    Routine SetupEffectFromEffectID(int effectID);
    void ClearAll();
    void Kick(EffectTrigger trigger);
    /// Doesn't wait if the player has tapped the button that skips everything.
    Routine WaitForTap();
    /// Ends when the animation is over, or when the player skips it.
    Routine PlayOpening(EffectTrigger start);
    /// Shows the rarity stars of a prize. Anima have none.
    void IconShowRarityDirection(std::int32_t rarity, DataUtility::ItemKind token);

    Field<Ref<SceneObject>> allSkipButton{"allSkipButton"}, closedBox{"closedBox"};
    Field<float> iconScale{"iconScale", 1.8f}; // scale of a prize that is shown alone
    bool isTap = false, isAllSkip = false;
    std::string snsName; // the name of the prize for a post to a social network

private:
    void Share(SnsType type);
    Routine Sharing(Routine dialog);

    Field<Ref<SceneObject>> effectRootObject{"effectRootObject"}, tapHint{"tapHint"}, twitterObject{"twitterObject"},
        facebookObject{"facebookObject"}, fellaryObject{"fellaryObject"};
    using Base = LotteryResultBase;
    Handlers<&Base::OnClickAllSkipButton, &Base::OnClickTwitter, &Base::OnClickFacebook, &Base::OnClickFellary>
        baseHandlers;

    EffectHandle treasureBoxEffect;
    Running sharing; // taps on the screen are ignored while it runs
};

} // namespace yondel

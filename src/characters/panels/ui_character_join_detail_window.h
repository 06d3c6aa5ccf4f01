#pragma once
#include "core/shared.h"
#include "field/effects/effect_handle.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

class CharacterInventoryInfo;
class CharacterParams;
class UIAvatarComponent;

/// Shows a character that has joined the player: it greets the player, and then its stats slide in.
class UICharacterJoinDetailWindow : public WindowBase {
public:
    static constexpr std::string_view JoinActionPath = "Action/ACT_CHARA_JOIN";
    using Character = Shared<CharacterInventoryInfo>;

    /// Without `characterInfo` the character is shown in its initial state. If the player owns the character as a
    /// mercenary, a dialog then says that they get anima instead, unless `forceMercenary` is set.
    void SetUpCharacter(std::uint64_t characterCode, std::uint32_t gender, bool openFX, bool messageEnabled,
        bool forceMercenary, const Character& characterInfo = {})
    {
        SetupCharacterDelayWithEffect(
            std::nullopt, characterCode, gender, openFX, messageEnabled, forceMercenary, characterInfo);
    }
    /// Like SetUpCharacter, but first plays the layout's effect for `playCode`, if there is one.
    void SetupCharacterDelayWithEffect(std::optional<std::uint32_t> playCode, std::uint64_t characterCode,
        std::uint32_t gender, bool openFX, bool messageEnabled, bool forceMercenary,
        const Character& characterInfo = {});
    const Character& CharacterInfo() const { return character; }

    void OnClickClose() { Close(); }
    void OnBackButtonEvent();
    WindowTag GetTags() const override { return WindowTag::Field; }
    void OnCreate() override;
    void Close() override;

private:
    struct PlayEffectSetting : Record {
        Field<std::uint32_t> code{"code"}, effectCode{"effectCode"};
        Field<float> effectPlayTime{"effectPlayTime"}; // seconds until the character appears
    };
    void OnAppear() override;
    void Reset();
    Routine Join(std::optional<PlayEffectSetting> setting, bool openFX, bool messageEnabled);
    void PlayAt(Transform& modelRoot, EffectHandle& handle, const EffectRequest& request);
    Routine ShowMessage();
    Routine SlideIn();
    void OnPanelClosed();

    Field<Ref<CharacterParams>> characterParamsView{"characterParamsView"};
    Field<Ref<UIAvatarComponent>> avatarDisplay{"avatarDisplay"};
    Field<Ref<SceneObject>> messageObject{"messageObject"};
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    Field<Vec2> cameraShiftFrom{"cameraShiftFrom", Vec2(0)}, cameraShiftTo{"cameraShiftTo", Vec2(0.45f, 0)};
    Field<float> charaMoveSec{"charaMoveSec", 0.4f};
    Field<std::vector<PlayEffectSetting>> playEffectSettingList{"PlayEffectSettingList"};
    Handler<&UICharacterJoinDetailWindow::OnClickClose> clickClose;
    BackKey<&UICharacterJoinDetailWindow::OnBackButtonEvent> backKey;

    Character character;
    std::optional<Vec3> panelPlace; // where the panel stops; known from its first opening on
    bool isForceMercenary = false;
    Running joining;
    EffectHandle backgroundEffect, delayEffect;
};

} // namespace yondel

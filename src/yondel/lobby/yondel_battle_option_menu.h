/*
 * Declares a settings window whose edits stay in its widgets until they are saved. SetUp takes the
 * parts that depend on where the menu is opened, and a request for the general tag fills the
 * widgets. From there the tab clicks, the close button and the back key drive the window.
 */
#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

class UIOptionSettingSlider;
class UIOptionSettingToggleGroup;

/// The settings for yondel battles. Changes take effect only after the player has confirmed them.
class YondelBattleOptionMenu final : public WindowBase {
public:
    YondelBattleOptionMenu(); // defined where the classes of its widgets are complete
    WindowTag GetTags() const override { return WindowTag::Field; }
    enum class OptionPanelTag { General, PCKeyBind };
    void SetUp(bool showHudEditButton, std::function<void()> startHudEditAction);
    void RequestChangeTag(OptionPanelTag tag, bool force);
    bool IsChangesValueAny() const;
    void SaveSettings();

    // Forced, so a click on the tab already shown also reloads its widgets from the stored
    // settings.
    void OnClickGeneralTag() { RequestChangeTag(OptionPanelTag::General, true); }
    void OnClickPCKeyBindTag() { RequestChangeTag(OptionPanelTag::PCKeyBind, true); }
    void OnClickClose();
    void OnClickStartHudEdit();
    void OnClickRequestSucide();
    void OnClickDebugOptionMenu();

    // Each of these widgets edits one setting.
    Field<Ref<UIOptionSettingSlider>> normalCameraHorizontalSensitivitySlider{
        "normalCameraHorizontalSensitivitySlider"},
        normalCameraVerticalSensitivitySlider{"normalCameraVerticalSensitivitySlider"},
        sniperCameraHorizontalSensitivitySlider{"sniperCameraHorizontalSensitivitySlider"},
        sniperCameraVerticalSensitivitySlider{"sniperCameraVerticalSensitivitySlider"};
    // Public like the sliders above, because tables outside the class take pointers to these
    // members.
    Field<Ref<UIOptionSettingToggleGroup>> cameraHorizontalReverseToggle{"cameraHorizontalReverseToggle"},
        cameraVerticalReverseToggle{"cameraVerticalReverseToggle"}, realTimeTipsToggle{"realTimeTipsToggle"},
        noneFireButtonToggle{"noneFireButtonToggle"}, alternateJoystickToggle{"alternateJoystickToggle"};

private:
    void OnAppear() override;
    void OnDisappear() override;
    void LoadSettings();

    Field<Ref<SceneObject>> tabGeneralSprite{"tabGeneralSprite"}, pcKeyBindSprite{"pcKeyBindSprite"},
        generalRootObj{"generalRootObj"}, pcKeyBindRootObj{"pcKeyBindRootObj"},
        pcKeyBindButtonRoot{"pcKeyBindButtonRoot"}, sucideButtonObj{"sucideButtonObj"},
        customizeHudRoot{"customizeHudRoot"};
    Field<Ref<UITable>> settingGrid{"settingGrid"};
    Handlers<&YondelBattleOptionMenu::OnClickGeneralTag, &YondelBattleOptionMenu::OnClickPCKeyBindTag,
        &YondelBattleOptionMenu::OnClickClose, &YondelBattleOptionMenu::OnClickStartHudEdit,
        &YondelBattleOptionMenu::OnClickRequestSucide, &YondelBattleOptionMenu::OnClickDebugOptionMenu>
        handlers;
    // Goes through OnClickClose rather than Close, so the back key also asks about unsaved
    // changes.
    BackKey<&YondelBattleOptionMenu::OnClickClose> backKey;
    // Already General at the start, so the first request for General returns early and loads
    // nothing unless it is forced.
    OptionPanelTag currentTag = OptionPanelTag::General;
    // Set by SetUp and run when the player starts to edit the HUD, before the window closes.
    std::function<void()> onStartHudEdit;
};

} // namespace yondel

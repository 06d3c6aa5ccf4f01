/*
 * Ties the field menu's movement controls to auto move, the autopilot and the camera setting.
 * HearMovement subscribes to the events and draws the present state once; after that, a change of
 * the autopilot's state leads back to SetAutopilotIndicatorStatus. The two mode switches work out
 * the wanted pair of modes and hand it to SetAutopilotMode, where the autopilot is started or
 * aborted. The stop button is shared state: it belongs to a plain auto move and stays hidden while
 * the autopilot is active.
 */
#include "core/settings/game_config.h"
#include "field/camera/field_camera_control.h"
#include "field/map/auto_search/auto_search_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/options/ui_option_menu_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/ui/ui_screen.h"

namespace yondel {

void UIFieldMenu::HearMovement()
{
    // An auto move can also start while the autopilot is active, and then the stop button must
    // stay hidden. Without an autopilot manager the move counts as a plain one and the button is
    // shown.
    Hear(AutoMoveModel::Get().OnAutoMoveStart, [this] {
        const auto& autopilot = AutopilotManager::GetInstance();
        UIUtility::SetActive(autoMoveStopButton, !autopilot || !autopilot->IsAutopilotActive());
    });
    Hear(AutoMoveModel::Get().OnAutoMoveStop, [this] { UIUtility::SetActive(autoMoveStopButton, false); });
    if (const auto& autopilot = AutopilotManager::GetInstance())
        Hear<&UIFieldMenu::SetAutopilotIndicatorStatus>(autopilot->OnStateChange);
    if (const auto& field = FieldManager::GetInstance()) Hear<&UIFieldMenu::OnInputDirectMove>(field->OnDirectMove);
    // The indicators and camera buttons are set from the current state here, so they do not wait
    // for a first event.
    SetAutopilotIndicatorStatus();
    ChangeAutoMoveCameraColor();
}

void UIFieldMenu::SetAutopilotIndicatorStatus()
{
    const auto& autopilot = AutopilotManager::GetInstance();
    if (!autopilot) return;
    const auto& search = AutoSearchManager::GetInstance();
    UIUtility::SetActive(AutopilotIndicator, autopilot->IsAutopilotActive());
    UIUtility::SetActive(AutopilotModeBattleOnObject, autopilot->IsAutopilotModeBattle());
    UIUtility::SetActive(AutopilotModeMaterialOnObject, autopilot->IsAutopilotModeMaterial());
    UIUtility::SetActive(AutoSearchModeStartObject, search && search->CanUseAutoSearch());
    // With the autopilot inactive, the stop button is left as it is, because a plain auto move may
    // be showing it. The label also keeps its old text, since its indicator is hidden by now.
    if (!autopilot->IsAutopilotActive()) return;
    UIUtility::SetActive(autoMoveStopButton, false);
    SetTextKey(AutopilotIndicatorLabel,
        "DIC_FIELD_AUTOPILOT_INDICATOR_MESSAGE_" + std::to_string(Config::GetGameConfig().AutopilotRange.Value()));
}

void UIFieldMenu::SetAutopilotMode(bool battle, bool material)
{
    using Mode = AutopilotComponent::AutopilotMode;
    const auto& field = FieldManager::GetInstance();
    const auto& autopilot = AutopilotManager::GetInstance();
    if (!field || !field->Self || !autopilot) return;

    const auto mode =
        static_cast<Mode>((battle ? Mode::Battle : Mode::None) | (material ? Mode::Material : Mode::None));
    if (mode == Mode::None) return field->AbortAutopilot();
    // True when a running mode is missing from the new set. Going from Battle and Material to
    // Material alone leaves Battle over, so the run is aborted first; going from Battle to both
    // leaves nothing, and the autopilot takes the wider set without a stop.
    if ((autopilot->Mode() & ~mode) != 0) { // the character may be on the way to a target of a mode that ends
        field->AbortAutopilot();
        FieldManager::ForceSelfMoveStop(false);
    }
    autopilot->ActivateAutopilot(field->Self->object, mode);
    // Reached only with at least one mode on, as switching the last one off returns above without
    // saving.
    AutopilotManager::SaveAutopilotModeConfig();
}

void UIFieldMenu::OnClickAutopilotModeBattleSwitch()
{
    if (const auto& autopilot = AutopilotManager::GetInstance())
        SetAutopilotMode(!autopilot->IsAutopilotModeBattle(), autopilot->IsAutopilotModeMaterial());
}

void UIFieldMenu::OnClickAutopilotModeMaterialSwitch()
{
    if (const auto& autopilot = AutopilotManager::GetInstance())
        SetAutopilotMode(autopilot->IsAutopilotModeBattle(), !autopilot->IsAutopilotModeMaterial());
}

void UIFieldMenu::OnClickAutopilotOff()
{
    if (const auto& field = FieldManager::GetInstance()) field->AbortAutopilot();
}

void UIFieldMenu::OnClickOpenAutopilotOption()
{
    OnClickAutopilotOff();
    WindowManager::CreateAndOpen<&UIOptionMenuWindow::Init>(UIOptionMenuWindow::OptionTabType::AutoPilotSetting);
}

void UIFieldMenu::OnClickAutoSearchStart()
{
    // The autopilot is ended before the search window is requested, and this happens even when
    // there is no search manager.
    OnClickAutopilotOff();
    if (const auto& search = AutoSearchManager::GetInstance()) search->RequestOpenDetailUI();
}

void UIFieldMenu::OnClickAutoMoveOff()
{
    FieldManager::ForceSelfMoveStop(false);
    AutoMoveModel::Get().Clear(true);
    AutoMoveModel::Get().CancelHabitatAutoMove();
    UIUtility::SetActive(autoMoveStopButton, false);
}

void UIFieldMenu::ChangeAutoMoveCameraColor()
{
    const bool follows = Config::GetGameConfig().IsFieldCameraTraceUnit;
    UIUtility::SetActive(autoMoveCameraButtonOn, follows);
    UIUtility::SetActive(autoMoveCameraButtonOff, !follows);
}

void UIFieldMenu::OnClickAutoMoveCamera()
{
    GameConfig& config = Config::GetGameConfig();
    // Only turning the following on can ask first, and only with both swipe settings on. The
    // setting is then left unchanged here, so the buttons need no refresh.
    if (!config.IsFieldCameraTraceUnit && config.IsSwipeFieldMove && config.IsSwipeFieldMoveCheck)
        return WindowManager::CreateAndOpen(WindowIndex::DirectMoveCameraCheckWindow);
    config.IsFieldCameraTraceUnit.InvertValue();
    ChangeAutoMoveCameraColor();
}

void UIFieldMenu::OnClickCameraPositionRefresh()
{
    if (FieldCameraControl* camera = FieldCameraControl::Current()) camera->ResetCameraTransform(0, true, true);
}

void UIFieldMenu::UpdateMovePadStatus()
{
    if (transDirectMovePadRoot) transDirectMovePadRoot->object.SetActive(Config::GetGameConfig().IsSwipeFieldMove);
}

void UIFieldMenu::OnInputDirectMove(bool isFixPos, Vec2 originPos, Vec2 direction, float power)
{
    if (!transDirectMovePadRoot || !transDirectMovePad) return;
    const UIScreen& screen = ScreenOf(*this);
    // A fixed pad sits at its parent's origin. Otherwise the root moves to the point where the
    // input began, with the fraction of a unit cut off, so 10.7 becomes 10.
    if (isFixPos)
        transDirectMovePadRoot->SetLocalPosition(Vec3(0));
    else
        transDirectMovePadRoot->SetPosition(Vec3(glm::trunc(screen.ToUnits(originPos)), 0));
    // The input area is given in pixels, but the pad moves in UI units. With a maximum of 100
    // pixels, 0.5 units per pixel, a direction of length 1 and a power of 0.5, the pad lies 25
    // units from its root.
    const float reach = FieldManager::GetInstance()->ManagerInfo.DirectMoveInputAreaMax * screen.UnitsPerPixel();
    transDirectMovePad->SetLocalPosition(Vec3(direction * reach * power, 0));
}

} // namespace yondel

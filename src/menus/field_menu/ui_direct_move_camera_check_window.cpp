/*
 * Asks whether the camera should follow the character; OK turns that on and then takes the same
 * path as Cancel, which stores the tick and closes the window.
 */
#include "menus/field_menu/ui_direct_move_camera_check_window.h"

#include "core/settings/game_config.h"
#include "menus/field_menu/ui_field_menu.h"

namespace yondel {

void UIDirectMoveCameraCheckWindow::Open()
{
    WindowBase::Open();
    objCheck->SetActive(false);
}

void UIDirectMoveCameraCheckWindow::OnClickCheckBox() { objCheck->SetActive(!objCheck->ActiveSelf()); }

void UIDirectMoveCameraCheckWindow::OnClickOk()
{
    Config::GetGameConfig().IsFieldCameraTraceUnit = true;
    if (UIFieldMenu* menu = UIFieldMenu::Current()) menu->ChangeAutoMoveCameraColor();
    OnClickCancel();
}

void UIDirectMoveCameraCheckWindow::OnClickCancel()
{
    // The setting means "ask", the tick means "don't ask", hence the negation: ticked stores
    // false.
    Config::GetGameConfig().IsSwipeFieldMoveCheck = !objCheck->ActiveSelf();
    Close();
}

} // namespace yondel

/*
 * Turns button presses into rotations and small moves of the part that a UIYondelPartsController
 * is placing. Set must come first: without a controller the buttons do nothing. The current axis
 * lives in the controller, and its number picks both the rotate area to show and the component of
 * the turn vector.
 */
#include "yondel/parts/placing/ui_yondel_parts_edit.h"

#include "core/settings/game_config.h"
#include "input_sound/input/press_gestures.h"
#include "ui/widgets.h"
#include "yondel/parts/placing/ui_yondel_parts_controller.h"

namespace yondel {

using Mode = UIYondelPartsController::CONTROLLER_MODE;

UIYondelPartsEdit::UIYondelPartsEdit() = default;

void UIYondelPartsEdit::OnCreate()
{
    leftButton->SetActionHoldPress(*this, [this] { OnClickLeft(); });
    rightButton->SetActionHoldPress(*this, [this] { OnClickRight(); });
}

void UIYondelPartsEdit::Set(UIYondelPartsController& controller)
{
    partsController = &controller;
    controller.currentControlMode = Mode::X_ROTATE;
    rotateOnMoveToggle->SetValue(Config::GetGameConfig().IsAllowedRotareYondelPartsOnMove, false);
    ChangeView();
}

void UIYondelPartsEdit::ChangeView()
{
    for (std::size_t axis = 0; axis < rotateAreas.size(); ++axis)
        UIUtility::SetActive(rotateAreas[axis], Mode(axis) == partsController->currentControlMode);
}

void UIYondelPartsEdit::OnClickModeChange()
{
    if (!partsController) return;
    // The modes are numbered 0 to 2, so after Z_ROTATE the sum 3 wraps to 0, which is X_ROTATE
    // again.
    partsController->currentControlMode = Mode((static_cast<int>(partsController->currentControlMode) + 1) % 3);
    ChangeView();
}

void UIYondelPartsEdit::Turn(float degrees)
{
    if (!partsController) return;
    Vec3 turn(0);
    // In Y_ROTATE with a step of 5, the left button gives (0, 5, 0) and the right one (0, -5, 0).
    turn[static_cast<int>(partsController->currentControlMode)] = degrees;
    partsController->TurnParts(turn);
}

void UIYondelPartsEdit::Nudge(Vec3 direction)
{
    constexpr float step = 0.1f;
    if (partsController) partsController->MoveParts(direction * step);
}

void UIYondelPartsEdit::SwitchIsAllowedRotatePartsOnMove()
{
    if (partsController) Config::GetGameConfig().IsAllowedRotareYondelPartsOnMove = rotateOnMoveToggle->Value();
}

} // namespace yondel

/*
 * Button and slider handlers that act on the battle's current camera and then show its state. They
 * fetch ColosseumCameraControl::Current() afresh on each call and keep no pointer, so a call
 * without a camera changes nothing. The first class changes the view and the fumble guard, then
 * reads both back in Show. The second writes height and angle straight from its sliders.
 */
#include "colosseum/hud/camera_controls.h"

#include "colosseum/battle/colosseum_camera_control.h"
#include "core/ui_utility.h"
#include "ui/widgets.h"

namespace yondel {

UIColosseumCameraChangeController::UIColosseumCameraChangeController() = default;

void UIColosseumCameraChangeController::OnClickCameraChange()
{
    if (auto* camera = ColosseumCameraControl::Current()) camera->ChangeCameraType();
    Show();
}

void UIColosseumCameraChangeController::InitializeCameraConfiguration()
{
    if (auto* camera = ColosseumCameraControl::Current()) camera->ResetPositionAndDepth();
}

void UIColosseumCameraChangeController::OnClickFumbleGuard()
{
    if (auto* camera = ColosseumCameraControl::Current()) camera->IsFumbleGuard = !camera->IsFumbleGuard;
    Show();
}

void UIColosseumCameraChangeController::Show()
{
    using enum ColosseumCameraControl::CameraType;
    const auto* camera = ColosseumCameraControl::Current();
    if (!camera) return;
    // The top view has its own text. The other types share one, followed by 1 for PlayerCamera and
    // 2 for the rest.
    UIUtility::SetLabelText(
        buttonLabel, camera->cameraType == TopView
                         ? TextOf("DIC_COLOSSEUM_CAMERA_TOP")
                         : TextOf("DIC_COLOSSEUM_CAMERA") + (camera->cameraType == PlayerCamera ? "１" : "２"));
    UIUtility::SetActive(objFumbleGuardOn, camera->IsFumbleGuard);
}

UIColosseumBattleButtonController::UIColosseumBattleButtonController() = default;

void UIColosseumBattleButtonController::OnClickCameraInitializeButton()
{
    auto* camera = ColosseumCameraControl::Current();
    if (!camera) return;
    camera->VerticalAngle = 30;
    camera->CameraTargetMoveTo = Vec3(0);
}

void UIColosseumBattleButtonController::OnPositionSlider()
{
    constexpr float cameraMaxHeight = 30;
    auto* camera = ColosseumCameraControl::Current();
    if (!camera) return;
    // Only the height changes. A slider value of 0.5 gives 15, shown with one decimal.
    camera->CameraTargetMoveTo.y = positionSlider->Value() * cameraMaxHeight;
    UIUtility::SetLabelText(positionLabel, Format("{0:f1}", camera->CameraTargetMoveTo.y));
}

void UIColosseumBattleButtonController::OnAngleSlider()
{
    constexpr float cameraMaxAngle = 80;
    auto* camera = ColosseumCameraControl::Current();
    if (!camera) return;
    // A value of 0.33 gives 26.4. The camera keeps the fraction, but the label shows 26.
    camera->VerticalAngle = angleSlider->Value() * cameraMaxAngle;
    UIUtility::SetLabelText(angleLabel, std::to_string(static_cast<int>(camera->VerticalAngle)));
}

} // namespace yondel

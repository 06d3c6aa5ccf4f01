/*
 * Close-ups work by overwriting the field camera's attributes, angle and distance in place, after
 * `ZoomIn` has saved the former values in `origin`. While `origin` is set, the camera counts as
 * close. The timeout, `Stop` and disabling lead to `RevertAttributes`, which puts the saved values
 * back. A drag halts the countdown, and its end starts it afresh.
 */
#include "field/camera/character_zoom_camera.h"

#include "boot/avatar/avatar_setup_block_manager.h"
#include "field/camera/field_camera_control.h"
#include "input_sound/input/input_control.h"

namespace yondel {

void CharacterZoomCamera::OnEnable()
{
    InputControl& input = InputControl::makeInstance();
    input.ScreenDragged.Add<&CharacterZoomCamera::OnDragged>(*this);
    input.ScreenDragEnd.Add<&CharacterZoomCamera::OnDragEnd>(*this);
}

void CharacterZoomCamera::OnDisable()
{
    Stop();
    if (InputControl* input = InputControl::GetInstance()) {
        input->ScreenDragged.RemoveAll(*this);
        input->ScreenDragEnd.RemoveAll(*this);
    }
}

void CharacterZoomCamera::ZoomIn(float depth)
{
    FieldCameraControl* cam = FieldCameraControl::Current();
    if (!cam) return;
    SetTimeout();
    // The close settings are in force already. Saving them now would make them the ones to return
    // to, so a second call has just renewed the timeout.
    if (origin) return;
    origin = Origin{cam->Attribute, cam->CurrentDepth(), cam->VerticalAngle, cam->HeightOffset};
    CameraAttributeHolder& close = cam->Attribute;
    close.LookAtOffsetHeight = Height * 0.7f;
    close.LookAtOffsetHeightMin = Height;
    // An empty range keeps `SaveZoom` from storing the close distance as the player's choice.
    // `Depth` is set directly, so a bust-up of 0.8 * 1.2 = 0.96 may exceed this maximum.
    close.DepthMin = close.DepthMax = Distance;
    close.VerticalAngleMin = -10;
    close.PositionLerpSpeed = positionLerpSpeed;
    cam->Depth = close.Depth = depth;
    cam->VerticalAngle = close.VerticalAngle = 2;
    cam->HeightOffset = close.HeightOffset = Height;
}

void CharacterZoomCamera::Stop()
{
    timeoutRoutine.Stop();
    RevertAttributes();
}

void CharacterZoomCamera::RevertAttributes()
{
    // Emptied first, so a second call finds nothing to restore.
    const auto before = std::exchange(origin, std::nullopt);
    FieldCameraControl* cam = before ? FieldCameraControl::Current() : nullptr;
    if (!cam) return;
    cam->Attribute = before->attributes;
    cam->Depth = before->depth;
    cam->VerticalAngle = before->verticalAngle;
    cam->HeightOffset = before->heightOffset;
    if (const auto& stage = AvatarSetupBlockManager::GetInstance(); stage && stage->CurrentFocusedCharacter())
        AvatarSetupBlockManager::AimCameraAt(*stage->CurrentFocusedCharacter());
}

void CharacterZoomCamera::SetTimeout()
{
    timeoutRoutine.Stop();
    if (Timeout > 0) timeoutRoutine = StartRoutine(TimeoutRoutine());
}

Routine CharacterZoomCamera::TimeoutRoutine()
{
    co_await Seconds(Timeout);
    RevertAttributes();
}

/// During a drag the camera keeps its current distance.
void CharacterZoomCamera::OnDragged(SceneObject* startUi, SceneObject*, Vec2, Vec2)
{
    FieldCameraControl* cam = FieldCameraControl::Current();
    // A nonzero `temporaryDepth` marks a drag under way, whose first event has saved the distance.
    if (!cam || startUi || temporaryDepth != 0) return;
    timeoutRoutine.Stop();
    temporaryDepth = std::exchange(cam->Depth, cam->CurrentDepth());
}

void CharacterZoomCamera::OnDragEnd()
{
    FieldCameraControl* cam = FieldCameraControl::Current();
    if (!cam || temporaryDepth <= 0) return;
    cam->Depth = std::exchange(temporaryDepth, 0.0f);
    SetTimeout();
}

} // namespace yondel

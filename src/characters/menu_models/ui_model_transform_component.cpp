/*
 * Turns drags, pinches and wheel steps into a target rotation, height and zoom for a menu's model.
 * The height is applied at once, while OnUpdate brings the rotation and the camera's field of view
 * closer to their targets frame by frame. SetUp supplies the transform and camera and clears the
 * movable range, so SetVerticalMovableRange has to follow it.
 */
#include "characters/menu_models/ui_model_transform_component.h"

#include "core/easing.h"
#include "core/settings/game_settings_helper.h"

#include "engine/scene.h"

namespace yondel {

namespace {

// A missing row, unreadable text, zero or a negative number leaves the default in place. The zoom
// scales therefore stay above 0, which minFov and maxFov need because they divide by them.
void TakeSetting(float& value, const GameSetting<float>& setting)
{
    const float given = Parse<float>(GameSettingRows::TryRead(setting.Key, 0).value_or("")).value_or(0);
    if (given > 0) value = given;
}

float AngleOf(Vec2 way) { return glm::degrees(std::atan2(way.y, way.x)); }

} // namespace

void UIModelTransformComponent::OnStart()
{
    TakeSetting(ZoomScaleMax, GameSettingsHelper::ModelViewZoomMax);
    TakeSetting(ZoomScaleMin, GameSettingsHelper::ModelViewZoomMin);
    TakeSetting(multiZoomCoeficient, GameSettingsHelper::ModelViewZoomSpeedFinger);
    TakeSetting(mouseScrollCoeficient, GameSettingsHelper::ModelViewZoomSpeedMouse);
}

void UIModelTransformComponent::SetUp(Transform& target, Camera& cam, bool resetCam)
{
    targetTransform = &target;
    viewCamera = &cam;
    defaultFov = cam.fieldOfView;
    defaultLocalPositionY = target.LocalPosition().y;
    downwardScrollLimit = upwardScrollLimit = 0;
    // The zoom target is 0 only until the first reset. Keeping it then would give the camera a
    // field of view of 0.
    const bool isFirst = zoomFov <= 0;
    if (resetCam || isFirst) ResetCam(defaultLocalPositionY, defaultFov, target.LocalRotation());
    SetHeight();
    cam.fieldOfView = zoomFov;
    target.SetLocalRotation(rotation);
}

void UIModelTransformComponent::ResetCam(float height, float fov, Quat turn)
{
    posY = height;
    zoomFov = fov;
    rotation = turn;
}

void UIModelTransformComponent::SetFovToDefault()
{
    // The target changes together with the camera, or OnUpdate would zoom back to the old value.
    if (viewCamera) viewCamera->fieldOfView = zoomFov = defaultFov;
}

void UIModelTransformComponent::SetInputActive(bool isActive)
{
    // While input is off, OnUpdate leaves the model alone and other code may pose it. Switching
    // input on adopts the present pose as the target, so the model doesn't swing back to an old
    // one. Repeated calls with true change nothing.
    if (isActive && !canInput && targetTransform)
        ResetCam(targetTransform->LocalPosition().y, defaultFov, targetTransform->LocalRotation());
    canInput = isActive;
}

void UIModelTransformComponent::SetVerticalMovableRange(const PersonTableData& person)
{
    // With a total height of 1.6, a default position of 0 and the default shares, the limits are
    // -0.64 and 0.8.
    const float height = std::abs((person.addUiHeight + person.height) * person.modelScale);
    downwardScrollLimit = defaultLocalPositionY - height * underLimit;
    upwardScrollLimit = defaultLocalPositionY + height * upLimit;
}

void UIModelTransformComponent::OnDrag(Vec2 delta)
{
    if (!TakesInput()) return;
    if (const auto touches = TouchInput::Get().Down(); touches.size() >= 2)
        return HandleMultiTouch(touches[0]->position - touches[1]->position);
    rotation = TurnOfDrag(delta) * targetTransform->LocalRotation();
    MoveVertically(delta.y);
}

// About world axes, both directions count, each past its own threshold: by default a drag of (30,
// 8) turns -15 degrees about y and not at all about x. Otherwise only the larger movement counts.
Quat UIModelTransformComponent::TurnOfDrag(Vec2 delta) const
{
    const Vec2 size = glm::abs(delta), degrees = delta * float{ScrollFactor};
    if (RotateAxis == RotateAxisType::WorldAxis)
        return Turn({!FreezeRotationX && size.y > roateDiffElipsonWorld ? degrees.y : 0,
            !FreezeRotationY && size.x > roateDiffElipsonWorld ? -degrees.x : 0, 0});
    if (size.x <= size.y) return FreezeRotationY ? noTurn : TurnAbout(rightAxis, degrees.y);
    const Vec3 up = targetTransform->Up();
    // When the model is upside down its up axis points down, so the sign flips to keep the turn in
    // the direction of the finger.
    return FreezeRotationX ? noTurn : TurnAbout(up, up.y < 0 ? degrees.x : -degrees.x);
}

void UIModelTransformComponent::HandleMultiTouch(Vec2 between)
{
    // The first event of a pinch only stores the distance, as there is nothing to compare it with.
    // OnDragEnd clears it so that the next pinch starts afresh.
    const std::optional<Vec2> before = std::exchange(lastPinch, between);
    if (!before) return;
    const float spread = glm::length(between) - glm::length(*before);
    if (enablePinchZoom && std::abs(spread) > multiTouchElpson) Zoom(spread * multiZoomCoeficient);
    // AngleOf jumps from 180 to -180 degrees, so a plain subtraction would report nearly a full
    // turn there.
    const float twist = DeltaAngle(AngleOf(*before), AngleOf(between));
    if (enableRotationGesture && std::abs(twist) > multiTouchElpson)
        rotation = TurnAbout(forwardAxis, twist * multiRotateCoeficient) * targetTransform->LocalRotation();
}

void UIModelTransformComponent::OnScroll(float steps)
{
    if (enableScrollZoom && TakesInput()) Zoom(steps * mouseScrollCoeficient);
}

void UIModelTransformComponent::Zoom(float degrees)
{
    // A positive value zooms in. With a default of 35 degrees and the default scales, the range is
    // 10 to about 41.2.
    zoomFov = std::min(std::max(zoomFov - degrees, minFov()), maxFov());
    // Zooming out narrows the movable range, so the height is clamped again even without a drag.
    MoveVertically(0);
}

/// The closer the zoom, the farther the model can move.
void UIModelTransformComponent::MoveVertically(float drag)
{
    // This is 0 at the default field of view and 1 at the closest zoom. Halfway, limits of -0.64
    // and 0.8 shrink to -0.32 and 0.4.
    const float nearness = InverseLerp(defaultFov, minFov(), zoomFov);
    const float wanted = targetTransform->LocalPosition().y + singleVerticalMoveCoeficient * drag;
    posY = std::min(std::max(wanted, nearness * downwardScrollLimit), nearness * upwardScrollLimit);
    SetHeight();
}

void UIModelTransformComponent::SetHeight()
{
    const Vec3 place = targetTransform->LocalPosition();
    targetTransform->SetLocalPosition({place.x, posY, place.z});
}

void UIModelTransformComponent::OnUpdate()
{
    if (!TakesInput()) return;
    const float seconds = object.GetScene().time.delta;
    targetTransform->SetLocalRotation(
        Slerp(targetTransform->LocalRotation(), rotation, ShareIn(seconds, RotationLerpSpeed)));
    if (viewCamera)
        viewCamera->fieldOfView = Lerp<float>(viewCamera->fieldOfView, zoomFov, ShareIn(seconds, ZoomLerpSpeed));
}

} // namespace yondel

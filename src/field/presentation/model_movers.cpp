/*
 * Three independent components for placed objects: one turns its object to the camera, one copies
 * a position with a factor and an offset, and one varies an animation once and then disables
 * itself.
 */
#include "field/presentation/model_movers.h"

#include "core/ui_utility.h"

#include "engine/camera.h"

namespace yondel {

void BillboardComponent::OnEnable()
{
    Camera* camera = Camera::Main();
    // The camera is looked up only here, so a different main camera is noticed when the component
    // is next enabled.
    CameraTransform = camera ? &camera->transform : nullptr;
    if (!camera) object.SetActive(false);
}

void BillboardComponent::OnUpdate()
{
    if (!CameraTransform) return;
    const Transform& camera = *CameraTransform;
    if (mode == Mode::Default) transform.SetRotation(camera.Rotation());
    // The camera's up becomes the forward axis, so a flat mesh lying in its own xz plane faces the
    // viewer.
    if (mode == Mode::Full) transform.SetRotation(LookAlong(camera.Up(), -camera.Forward()));
    if (mode == Mode::Vertical) transform.SetAngles({0, YawOf(camera.Position() - transform.Position()), 0});
}

void SyncPosition::SyncAt(PositionUpdate moment)
{
    if (Execute == moment) SyncTarget();
}

void SyncPosition::SyncTarget()
{
    if (!Target) return;
    // The factor comes before the offset: 2 with factor 3 and offset 1 gives 7.
    const Vec3 position = (SyncTargetIsLocal ? Target->LocalPosition() : Target->Position()) * Vec3(MultiplePosition) +
                          Vec3(AdditivePosition);
    if (SyncTargetIsLocal)
        transform.SetLocalPosition(position);
    else
        transform.SetPosition(position);
}

void ObjectAnimationSetting::OnCreate()
{
    if (!target) target = object.Get<AnimationPlayer>();
}

void ObjectAnimationSetting::OnUpdate()
{
    // Done once in the first update, because the animation player resets the clip's time when it starts.
    UpdateSettings();
    SetEnabled(false);
}

void ObjectAnimationSetting::UpdateSettings()
{
    AnimationState* state = target ? target->State(target->first) : nullptr;
    if (!state) return;
    // With both rates at 0 the start time is left alone. A rate of 0.25 starts a clip of 2 s at
    // 0.5 s.
    if (randomMinStartTimeRate != 0 || randomMaxStartTimeRate != 0)
        state->time = state->Length() * UIUtility::Random(float(randomMinStartTimeRate), float(randomMaxStartTimeRate));
    if (randomMinSpeed != 1 || randomMaxSpeed != 1) state->speed = GetSpeed();
}

float ObjectAnimationSetting::GetSpeed() const
{
    return UIUtility::Random(float(randomMinSpeed), float(randomMaxSpeed));
}

} // namespace yondel

/*
 * Provides the camera side of an event scene: saving and restoring a pose, turning the main camera
 * to a target in each update, and playing a recorded clip on a second camera. The clip functions
 * share one fixed animation name, so a clip has to be set before it is played or removed.
 */
#include "story/event_scenes/event_scene_camera_control.h"
#include "engine/animation/animation_player.h"
#include "engine/camera.h"
#include "field/camera/camera_component.h"

namespace yondel {
namespace {

constexpr const char* SingleAnimationName = "SingleAnimation";

void CopyPlace(const Transform& from, Transform& to)
{
    to.SetLocalPosition(from.LocalPosition());
    to.SetLocalRotation(from.LocalRotation());
    to.SetLocalScale(from.LocalScale());
}

} // namespace

CameraPose CameraPose::Of(CameraControl& control)
{
    return {control.CachedTransform->LocalPosition(), control.CachedTransform->LocalAngles(), control.FieldOfView()};
}

// Position and angles are local, so the saved view comes back only if the camera still has an
// equivalent parent.
void CameraPose::ApplyTo(CameraControl& control) const
{
    control.CachedTransform->SetLocalPosition(Pos);
    control.CachedTransform->SetLocalAngles(Angles);
    control.SetFieldOfView(Fov);
}

void EventSceneCameraControl::OnUpdate()
{
    if (cameraTargetObject) SetLookAt(cameraTargetObject->transform.Position() + CameraTargetPositionOffset);
}

// Takes over depth, angle and field of view but leaves the transform alone, so the camera stays
// where it was put.
void EventSceneCameraControl::LoadCameraData(const CameraAttributeHolder& attr)
{
    Attribute = attr;
    Depth = attr.Depth;
    VerticalAngle = attr.VerticalAngle;
    SetFieldOfView(attr.FieldOfView);
}

void EventCameraComponent::SyncMainCamera(const CameraComponent& normal)
{
    // The root and the camera below it each have a local offset; both are copied, since the view
    // results from the two together.
    CopyPlace(normal.transform, transform);
    if (auto* own = object.FirstBelow<Camera>(true); own && normal.MainCamera)
        CopyPlace(normal.MainCamera->transform, own->transform);
}

void EventCameraComponent::SetSingleAnimation(std::shared_ptr<const AnimationClip> clip)
{
    object.Need<AnimationPlayer>().Add(std::move(clip), SingleAnimationName);
}

void EventCameraComponent::RemoveSingleAnimation() { object.Need<AnimationPlayer>().Remove(SingleAnimationName); }
void EventCameraComponent::PlaySingleAnimation() { object.Need<AnimationPlayer>().Play(SingleAnimationName); }
bool EventCameraComponent::IsAnimationPlaying() const { return object.Need<AnimationPlayer>().Playing(); }

void EventCameraComponent::InitializeCameraForSingleAnimationHead(std::shared_ptr<const AnimationClip> clip)
{
    SetSingleAnimation(std::move(clip));
    PlaySingleAnimation();
    auto& animation = object.Need<AnimationPlayer>();
    // Sampling applies the pose while the clip is playing at its start, and stopping then keeps it
    // from running on. The clip stays registered, so PlaySingleAnimation can start it later.
    animation.Sample();
    animation.Stop();
}

Routine EventCameraComponent::WaitForAnimation()
{
    co_await Until([this] { return !IsAnimationPlaying(); });
}

} // namespace yondel

/*
 * Holds what the camera controls share: finding the target point, zooming, and handling the field
 * of view. Zooming by field of view only sets a goal, which StepFieldOfView approaches frame by
 * frame, while the distance changes at once. The main camera is looked up when the field of view
 * is first needed.
 */
#include "field/camera/camera_control.h"

#include "core/easing.h"

#include "engine/camera.h"
#include "engine/scene.h"

namespace yondel {

Vec3 CameraControl::GetCameraTargetPosition() const
{
    const Ref<SceneObject>& target = SecondaryTargetObject ? SecondaryTargetObject : cameraTargetObject;
    // Without a target, the offset alone is the result, measured from the world's origin.
    return (target ? target->transform.Position() : Vec3(0)) + CameraTargetPositionOffset;
}

void CameraControl::PlaceInRoot(Vec3 position, Vec3 lookAt)
{
    CachedTransform->SetLocalPosition(position);
    CachedTransform->SetLocalRotation(LookAlong(lookAt - position));
}

void CameraControl::SetupCamera()
{
    MainCamera = Camera::Main();
    if (!MainCamera) return;
    const Transform* parent = MainCamera->transform.Parent();
    // Searching below the parent also finds the cameras beside the main one. Without a parent, the
    // search covers the main camera's own object.
    const auto all = (parent ? parent->object : MainCamera->object).Below<Camera>();
    Cameras.assign(all.begin(), all.end());
    fieldOfView = MainCamera->fieldOfView;
}

float CameraControl::FieldOfView()
{
    if (!MainCamera) SetupCamera();
    return fieldOfView;
}

void CameraControl::SetFieldOfView(float degrees)
{
    if (!MainCamera) SetupCamera();
    for (const auto& camera : Cameras)
        if (camera) camera->fieldOfView = degrees;
    fieldOfView = degrees;
}

void CameraControl::StepFieldOfView()
{
    // With a share of 0.88 at 60 frames per second, a change from 45 to 50 degrees reaches 49.4
    // after one frame.
    if (FieldOfView() != FieldOfViewSetTo)
        SetFieldOfView(Lerp(fieldOfView, FieldOfViewSetTo, ShareOfFrame(Attribute.ZoomLerpSpeed)));
}

float CameraControl::FrameSeconds() const { return gameObject->GetScene().time.realDelta; }

float CameraControl::ShareOfFrame(float share) const { return ShareIn(FrameSeconds(), share); }

void CameraControl::LoadCommonData(const CameraAttributeHolder& attr)
{
    Attribute = attr;
    Depth = attr.Depth;
    // Goal and current value are set together, so a new map doesn't start with a slow zoom.
    SetFieldOfView(FieldOfViewSetTo = attr.FieldOfView);
}

Vec3 CameraControl::GetLookAtPosition(Vec3 position, float depth) const
{
    // With the default settings, a depth of 3 gives a share of 0.5 and a height of 1.0. An
    // affected depth of 0 would divide by zero, so it selects the full height.
    const float share = Attribute.LookAtOffsetAffectedDepth > 0 ? depth / Attribute.LookAtOffsetAffectedDepth : 1;
    return position + upAxis * Lerp(Attribute.LookAtOffsetHeightMin, Attribute.LookAtOffsetHeight, share);
}

// The tangent grows without bound towards 90 degrees, so the angle must stay below that, as the
// default limit of 89.9 does.
float CameraControl::CalcHeight(float angle, float length) { return std::tan(glm::radians(angle)) * length; }

void CameraControl::UpdateCameraDistance(float scrolled)
{
    // By default, scrolling by 2 takes the depth from 8 to 6, and scrolling by 10 stops at the
    // minimum of 1.6.
    Depth = glm::clamp(Depth - Attribute.ZoomSpeedRatio * scrolled, Attribute.DepthMin, Attribute.DepthMax);
}

void CameraControl::UpdateCameraFOV(float scrolled)
{
    const float fovRange = Attribute.FieldOfViewMax - Attribute.FieldOfViewMin;
    const float depthRange = Attribute.DepthMax - Attribute.DepthMin;
    if (std::abs(fovRange) < 1e-5f) return;
    // Scales the scrolled amount so that crossing the whole depth range also crosses the whole
    // range of angles: by default 10 / 14.4, about 0.69 degrees per unit.
    const float ratio = depthRange == 0 ? 1 : fovRange / depthRange;
    FieldOfViewSetTo = glm::clamp(FieldOfView() - ratio * scrolled * Attribute.ZoomSpeedRatio, Attribute.FieldOfViewMin,
        Attribute.FieldOfViewMax);
}

} // namespace yondel

/*
 * Moves the view of the floors through four interpolations: the ground's position and rotation,
 * the camera's field of view and its position. Gestures and buttons only set new targets;
 * UpdateLocation carries them over to the transforms and has to be called regularly. The ground
 * slides and turns while the camera changes height and keeps its pitch on the centre given to
 * SetCenter. Hide stores the targets in the game config, from which MakeView starts a new view.
 */
#include "yondel/facilities/floor/facility_camera.h"

#include "characters/menu_models/ui_model_view.h"
#include "core/names.h"
#include "core/settings/game_config.h"
#include "engine/camera.h"

namespace yondel {

namespace {

constexpr float AtOnce = InteractiveLerp::AtOnce;
constexpr float FovUnderLimit = 20, FovUpperLimit = 45, YCameraUnderLimit = 7, YCameraUpperLimit = 20;
// Per pixel, or per unit of the wheel.
constexpr float DragMoveCorrection = 0.015f, DragRotationYCorrection = 0.5f, DragZoomCorrection = 0.05f,
                ScrollFovCorrection = 4, PinchedMoveCorrection = 0.05f;
// Eight turning steps make a full circle, and four height steps lead from the lower limit of 7 to
// the upper one of 20.
constexpr float ButtonLocationMoveSpeed = 2, LocationTurnAngle = 45, CameraMovement = 4;
constexpr float attentionSpeed = 2, attentionFov = 24;

} // namespace

// In degrees from -180 to 180. Position1 at (1, 1) and position2 at (0, 0) give -45.
float PinchAngle(Vec2 position1, Vec2 position2)
{
    return -glm::degrees(std::atan2(position1.y - position2.y, position1.x - position2.x));
}

FacilityCamera::~FacilityCamera()
{
    if (view) view->Remove();
}

Camera* FacilityCamera::ViewCamera() const { return view ? view->ViewCamera() : nullptr; }

void FacilityCamera::MakeView()
{
    // A view that exists is just shown again; the config is read only for a new one.
    if (view) return view->object.SetActive(true);
    view = UIModelView::Add();
    if (!ViewCamera()) return;
    const auto& config = Config::GetGameConfig();
    ViewCamera()->transform.SetLocalAngles(config.YondelFacilityCameraEulerAngles);
    ViewCamera()->transform.SetLocalPosition(config.YondelFacilityCameraPosition);
    ViewCamera()->fieldOfView = config.YondelFacilityCameraTargetFov.Value();
    view->ModelRootTransform().SetLocalAngles(config.YondelFacilityGroundEulerAngles);
    view->ModelRootTransform().SetLocalPosition(Vec3(0));
    // The interpolations must start from the values set above, or the first movement would begin
    // with a jump.
    GroundTargetPositionLerp.Reset(Vec3(0));
    GroundTargetRotationLerp.Reset(config.YondelFacilityGroundEulerAngles);
    CameraTargetFovLerp.Reset({config.YondelFacilityCameraTargetFov.Value(), 0, 0});
    CameraTargetPositionLerp.Reset(config.YondelFacilityCameraPosition);
}

void FacilityCamera::Hide()
{
    if (!ViewCamera()) return;
    auto& config = Config::GetGameConfig();
    // Stores the targets rather than the present values, so a movement under way counts as
    // finished. The camera's angles have no interpolation and are read from the transform.
    config.YondelFacilityGroundEulerAngles = GroundTargetRotationLerp.End;
    config.YondelFacilityCameraPosition = CameraTargetPositionLerp.End;
    config.YondelFacilityCameraTargetFov = CameraTargetFovLerp.End.x;
    config.YondelFacilityCameraEulerAngles = ViewCamera()->transform.WorldAngles();
    view->object.SetActive(false);
}

void FacilityCamera::SetCenter(Transform& groundCenter)
{
    center = &groundCenter;
    ResetCameraPosition();
}

void FacilityCamera::Show(Vec3 place)
{
    // The ground is moved instead of the camera. Subtracting from the root's position cancels its
    // present shift: with the root at (1, 0, 0) and a place at (4, 0, -2), the target is (-3, 0,
    // 2). The view must exist.
    const Vec3 way = view->ModelRootTransform().Position() - place;
    GroundTargetPositionLerp.Set({way.x, 0, way.z}, attentionSpeed);
}

void FacilityCamera::UpdateLocation(float seconds)
{
    if (!ViewCamera()) return;
    Transform& root = view->ModelRootTransform();
    if (GroundTargetPositionLerp.Update(seconds)) root.SetLocalPosition(GroundTargetPositionLerp.Get());
    if (GroundTargetRotationLerp.Update(seconds)) root.SetLocalAngles(GroundTargetRotationLerp.Get());
    if (CameraTargetFovLerp.Update(seconds)) ViewCamera()->fieldOfView = CameraTargetFovLerp.Get().x;
    if (CameraTargetPositionLerp.Update(seconds)) ResetCameraPosition();
}

void FacilityCamera::ResetCameraPosition()
{
    if (!center || !ViewCamera()) return;
    Transform& eye = ViewCamera()->transform;
    eye.SetLocalPosition(CameraTargetPositionLerp.Get());
    // Needs the new position, so it comes after SetLocalPosition. Only the pitch is used; sideways
    // turns are left to the ground.
    eye.SetAngles({Angles(LookAlong(center->Position() - eye.Position())).x, 0, 0});
}

std::optional<Hit> FacilityCamera::Pick(Vec2 screen) const
{
    if (!ViewCamera()) return std::nullopt;
    const Ray ray = ViewCamera()->RayThrough(screen);
    // Asks the physics of the view's own scene, and only for the UI model layer.
    return PhysicsOf(view->object.GetScene()).Ray(ray.from, ray.direction, endless, LayerUtility::UiModel.Mask);
}

void FacilityCamera::Turn(float degrees)
{
    // Adds to the target, so that several turns add up even if one is still under way.
    GroundTargetRotationLerp.Set(GroundTargetRotationLerp.End + upAxis * degrees, AtOnce);
}

void FacilityCamera::Raise(float height, float speed)
{
    Vec3 end = CameraTargetPositionLerp.End;
    // Limits the target itself: 19 + 4 becomes 20, and the next step down leads to 16 without a
    // delay.
    end.y = std::clamp(end.y + height, YCameraUnderLimit, YCameraUpperLimit);
    CameraTargetPositionLerp.Set(end, speed);
}

void FacilityCamera::Drag(Vec2 delta, float limit)
{
    // Vertical dragging moves the ground along z. A drag of 100 pixels to the side shifts it by
    // 1.5.
    const Vec3 end = GroundTargetPositionLerp.End + Vec3(delta.x, 0, delta.y) * DragMoveCorrection;
    GroundTargetPositionLerp.Set(glm::clamp(end, -limit, limit), AtOnce);
}

void FacilityCamera::DragWithRightButton(Vec2 delta)
{
    if (delta == Vec2(0)) return;
    const auto& config = Config::GetGameConfig();
    Turn(DragRotationYCorrection * (config.IsReverseCameraOperationLR ? delta.x : -delta.x));
    Raise(DragZoomCorrection * (config.IsReverseCameraOperationUD ? delta.y : -delta.y), AtOnce);
}

void FacilityCamera::Scroll(float amount)
{
    // A positive amount narrows the field of view and so zooms in: from 24, an amount of 2 gives
    // 16, which is raised to 20.
    const float fov = CameraTargetFovLerp.End.x - ScrollFovCorrection * amount;
    CameraTargetFovLerp.Set({std::clamp(fov, FovUnderLimit, FovUpperLimit), 0, 0}, AtOnce);
}

void FacilityCamera::Pinch(Vec2 position1, Vec2 position2)
{
    const float angle = PinchAngle(position1, position2), distance = glm::distance(position1, position2);
    // A last value of 0 means that there is nothing to compare with, so the first call only
    // remembers. Both must be 0 again when a new pinch begins, or it would be measured against the
    // old one. Fingers that part from 200 to 240 raise the camera by 2.
    if (const float last = std::exchange(LastPinchedAngle, angle); last != 0) Turn(angle - last);
    if (const float last = std::exchange(LastPinchedDistance, distance); last != 0)
        Raise((distance - last) * PinchedMoveCorrection, AtOnce);
}

void FacilityCamera::StepTurn(float direction)
{
    const Vec3 now = GroundTargetRotationLerp.Get();
    const bool isPastFullTurn = direction > 0 ? now.y > 360 : now.y < 0;
    // Takes a full turn off both start and target, which looks the same but keeps the angle from
    // growing. With direction 1, an angle of 365 on its way to 370 restarts at 5 and goes to 10 +
    // 45 = 55.
    const Vec3 back = upAxis * (isPastFullTurn ? 360 * direction : 0);
    GroundTargetRotationLerp.Set(now - back,
        GroundTargetRotationLerp.End - back + upAxis * LocationTurnAngle * direction, ButtonLocationMoveSpeed);
}

void FacilityCamera::StepHeight(float direction) { Raise(CameraMovement * direction, ButtonLocationMoveSpeed); }

// The order is ground position, ground rotation, field of view (in x) and camera position, the
// same as in `home`.
void FacilityCamera::MoveTo(const std::array<Vec3, 4>& ends)
{
    GroundTargetPositionLerp.Set(ends[0], attentionSpeed);
    GroundTargetRotationLerp.Set(ends[1], attentionSpeed);
    CameraTargetFovLerp.Set(ends[2], attentionSpeed);
    CameraTargetPositionLerp.Set(ends[3], attentionSpeed);
}

// Remembers the targets before MoveTo replaces them, so a movement that is interrupted will still
// reach its goal afterwards.
FacilityCamera::CloseUp::CloseUp(FacilityCamera& camera, Vec3 position)
    : camera(&camera), home{camera.GroundTargetPositionLerp.End, camera.GroundTargetRotationLerp.End,
                           camera.CameraTargetFovLerp.End, camera.CameraTargetPositionLerp.End}
{
    camera.MoveTo({Vec3(0), Vec3(0, 360, 0), Vec3(attentionFov, 0, 0), position});
}

// The close-up lasts as long as its object; the way back is a movement too, not a jump.
FacilityCamera::CloseUp::~CloseUp()
{
    if (camera) camera->MoveTo(home);
}

} // namespace yondel

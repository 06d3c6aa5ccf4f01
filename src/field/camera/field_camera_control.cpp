/*
 * Turns the player's drags, pinches and scrolling, and turns requested by the game, into a camera
 * that orbits a target. The handlers change the angles, `Depth` and the field of view; `OnUpdate`
 * then derives a wanted position, pulls it in before walls and eases the camera towards it.
 * Automatic turns set the `MoveTo` angles and `IsCameraAngleMoving`, which a drag clears again.
 * The zoom is kept in the game config as shares from 0 to 1 of the map's ranges. `LoadCameraData`
 * must run before `OnUpdate` moves the camera.
 */
#include "field/camera/field_camera_control.h"

#include "core/names.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "field/objects/attach_field_manager_info.h"
#include "field/objects/field_manager.h"
#include "input_sound/input/input_control.h"
#include "menus/photo/ui_sns_photo_mode_window.h"
#include "modes/raids/raid_manager.h"
#include "ui/window/window_manager.h"

#include "engine/physics/physics.h"
#include "engine/ui/touch.h"

namespace yondel {

namespace {

const Touch* CurrentTouch() { return Scene::Current().Service<TouchInput>().Current(); }

const AttachFieldManagerInfo& Tunables()
{
    static const AttachFieldManagerInfo usual;
    return FieldManager::GetInstance() ? FieldManager::GetInstance()->ManagerInfo : usual;
}

DragInertia::Fading DragFading() { return {Tunables().DraggedCameraMoveRatio, Tunables().DraggedCameraMoveLimit}; }

bool IsDirectMove() { return FieldManager::GetInstance() && FieldManager::GetInstance()->IsDirectMove(); }

bool HasSelf() { return FieldManager::GetInstance() && FieldManager::GetInstance()->Self; }

/// If swipes move the character, drags that start on the left half of the screen don't turn the camera, except in photo
/// mode, while fishing and in the avatar editor.
bool MayTurnFrom(Vec2 position)
{
    if (!Config::GetGameConfig().IsSwipeFieldMove && !UISnsPhotoModeWindow::IsPhotoMode()) return true;
    return position.x >= ScreenUtility::ScreenWidthHalf() ||
           WindowManager::IsActiveWindow(WindowIndex::AvatarSetupSceneMenu) ||
           WindowManager::IsActiveWindow(WindowIndex::AvatarSetup) ||
           WindowManager::IsActiveWindow(WindowIndex::FishingWindow);
}

} // namespace

FieldCameraControl* FieldCameraControl::Current()
{
    return dynamic_cast<FieldCameraControl*>(CameraUtil::GetCameraControl());
}

void FieldCameraControl::LoadCameraData(const CameraAttributeHolder& attr)
{
    LoadCommonData(attr);
    SetColliderRadius(attr.ColliderRadius);
    HeightOffset = attr.HeightOffset;
    // The first load takes the map's own angle. Later loads keep the current one, limited to the
    // new range: 50 becomes 40 if the maximum is 40.
    VerticalAngle = std::exchange(hasAttributes, true)
                        ? glm::clamp(VerticalAngle, attr.VerticalAngleMin, attr.VerticalAngleMax)
                        : attr.VerticalAngle;
    IsCameraAngleMoving = IsDragging = false;
    drag.EndDrag();
    GameConfig& config = Config::GetGameConfig();
    // The negated test also catches NaN, for which both comparisons are false and which would
    // spread through `Lerp` into `Depth`.
    for (auto* scale : {&config.FieldCameraDepthScale, &config.FieldCameraFovScale})
        if (!(scale->Value() >= 0 && scale->Value() <= 1)) *scale = 0.5f;
}

void FieldCameraControl::AttachCollider(SphereCollider* sphere)
{
    collider = sphere;
    if (!collider) return;
    collider->contactOnly = true;
    collider->SetEnabled(true);
}

void FieldCameraControl::DetachCollider()
{
    if (collider) collider->SetEnabled(false);
}

void FieldCameraControl::SetColliderRadius(float radius)
{
    if (!collider || collider->radius == radius) return;
    collider->radius = radius;
    collider->Changed();
}

void FieldCameraControl::OnContactEnter(Collider& other)
{
    // A new contact starts from zero, and `OnContactStay` adds one radius along the view: with a
    // radius of 0.3 and a steady view, the offset is 0.3 after this call and 0.9 after two more
    // contacts.
    if (LayerUtility::IsMapLayer(other.object.layer)) ColliderOffset = Vec3(0);
    OnContactStay(other);
}

void FieldCameraControl::OnContactStay(Collider& other)
{
    if (collider && LayerUtility::IsMapLayer(other.object.layer))
        ColliderOffset += CachedTransform->Forward() * float{collider->radius};
}

float FieldCameraControl::CurrentDepth() const
{
    return cameraTargetObject ? HorizontalDistance(cameraTargetObject->transform.Position(), Position()) : 0;
}

void FieldCameraControl::SetVerticalAngle(float angle)
{
    const float lowest = RaidManager::CurrentPhase() != 0 ? Attribute.VerticalAngleEnigma : Attribute.VerticalAngleMin;
    VerticalAngle = glm::clamp(angle, lowest, Attribute.VerticalAngleMax);
}

void FieldCameraControl::SetHorizontalAngle(float angle) { HorizontalAngle = WrapAngle(angle); }

float FieldCameraControl::GetHorizontalCameraAngleBehindTargetObject() const
{
    // `HorizontalAngle` is the yaw of the direction from the target to the camera. The negated
    // forward direction therefore puts the camera behind the target, and the plain one in
    // `InitializeCameraPositionToFace` in front of it.
    return cameraTargetObject ? WrapAngle(YawOf(-cameraTargetObject->transform.Forward())) : HorizontalAngle;
}

void FieldCameraControl::InitializeCameraPosition()
{
    HorizontalAngle = GetHorizontalCameraAngleBehindTargetObject();
    RestoreCameraPosition();
}

void FieldCameraControl::RestoreCameraPosition()
{
    if (!cameraTargetObject) return;
    const GameConfig& config = Config::GetGameConfig();
    Depth = Lerp(Attribute.DepthMin, Attribute.DepthMax, config.FieldCameraDepthScale);
    SetFieldOfView(Lerp(Attribute.FieldOfViewMin, Attribute.FieldOfViewMax, config.FieldCameraFovScale));
    PlaceAtOnce();
}

void FieldCameraControl::InitializeCameraPositionToFace()
{
    if (!cameraTargetObject) return;
    SetHorizontalAngle(YawOf(cameraTargetObject->transform.Forward()));
    Depth = Attribute.Depth;
    SetFieldOfView(Attribute.FieldOfView);
    PlaceAtOnce();
}

Vec3 FieldCameraControl::Raised(Vec3 position) const
{
    const float rise = CalcHeight(VerticalAngle, Depth);
    // A rise above HeightLimit places the camera at that height in the world, whatever the target's height is.
    position.y = rise > Attribute.HeightLimit ? Attribute.HeightLimit : position.y + rise;
    return position;
}

void FieldCameraControl::PlaceAtOnce()
{
    // Inertia and earlier targets would otherwise move the camera away again in the next frames.
    // Callers must have checked that there is a target. `HeightOffset` and walls are left to the
    // next `UpdateCamera`.
    drag.Stop();
    FieldOfViewSetTo = FieldOfView();
    HorizontalAngleMoveTo = HorizontalAngle;
    const Vec3 target = cameraTargetObject->transform.Position();
    CachedTransform->SetPosition(Raised(target + OrbitOffset(HorizontalAngle, Depth)));
    SetLookAt(GetLookAtPosition(target));
}

void FieldCameraControl::MoveCameraWithAngle(float angle, float cullingAngle, bool resetVertical, bool resetFOV)
{
    // The target angle is built from the signed turn, not taken from `angle`, so that the plain
    // `Lerp` in `UpdateCamera` goes the short way round: from 350 to 10 the turn is 20 and the
    // target 370.
    const float turn = DeltaAngle(HorizontalAngle, angle);
    HorizontalAngleMoveTo = HorizontalAngle + turn;
    // A small turn starts no move, but a move already under way now heads for the new angle. With
    // a `cullingAngle` of 0 the move starts whatever the size of the turn.
    if (cullingAngle > 0 && std::abs(turn) <= cullingAngle) return;
    VerticalAngleMoveTo = resetVertical ? Attribute.VerticalAngle : VerticalAngle;
    if (resetFOV) {
        SetFieldOfView(FieldOfViewSetTo = Attribute.FieldOfView);
        Depth = Attribute.Depth;
        SaveZoom();
    }
    drag.Stop();
    IsCameraAngleMoving = true;
}

void FieldCameraControl::MoveCameraWithTargetPosition(
    Vec3 target, float cullingAngle, bool resetVertical, bool resetFOV)
{
    if (cameraTargetObject)
        MoveCameraWithAngle(
            YawOf(cameraTargetObject->transform.Position() - target), cullingAngle, resetVertical, resetFOV);
}

void FieldCameraControl::ResetCameraTransform(float cullingAngle, bool resetVertical, bool resetFOV)
{
    if (!cameraTargetObject) return;
    MoveCameraWithAngle(GetHorizontalCameraAngleBehindTargetObject(), cullingAngle, resetVertical, resetFOV);
    if (!HasSelf() || !Config::GetGameConfig().IsFieldCameraTraceUnit) return;
    // With the setting IsFieldCameraTraceUnit the camera would only turn and not move, so it is placed at once.
    HorizontalAngle = HorizontalAngleMoveTo;
    VerticalAngle = VerticalAngleMoveTo;
    const Vec3 target = cameraTargetObject->transform.Position();
    CachedTransform->SetPosition(
        target + OrbitOffset(HorizontalAngle, Depth) + upAxis * CalcHeight(VerticalAngle, Depth));
    SetLookAt(GetLookAtPosition(target));
}

void FieldCameraControl::CancelResetCameraTransform()
{
    // `IsCameraAngleMoving` may stay set: with both targets at the current angles, the steps in
    // `UpdateCamera` change nothing.
    drag.Stop();
    HorizontalAngleMoveTo = HorizontalAngle;
    VerticalAngleMoveTo = VerticalAngle;
}

void FieldCameraControl::MoveCameraToTargetFace(float depth)
{
    drag.Stop();
    if (cameraTargetObject) SetHorizontalAngle(YawOf(cameraTargetObject->transform.Forward()));
    Depth = glm::clamp(depth, Attribute.DepthMin, Attribute.DepthMax);
}

void FieldCameraControl::OnUpdate()
{
    pinch.Update(gameObject->GetScene().time.delta);
    UpdateCameraAngle(drag.GoOn(FrameSeconds(), DragFading()));
    // `UpdateCamera` dereferences `DirectCameraData` during direct movement, so without that data
    // it must not run then.
    if (cameraTargetObject && hasAttributes && (DirectCameraData || !IsDirectMove())) UpdateCamera();
}

void FieldCameraControl::UpdateCamera()
{
    const CameraDirectAttributeHolder speeds = IsDirectMove() ? *DirectCameraData : OwnSpeeds();
    const float radius = DirectCameraData ? DirectCameraData->ColliderRadius : Attribute.ColliderRadius;
    // The horizontal position follows the angle from before this frame's step, while the height,
    // computed from the member `VerticalAngle`, uses the new one.
    const float side = HorizontalAngle;
    if (IsCameraAngleMoving) {
        const float share = ShareOfFrame(speeds.PositionLerpSpeed);
        HorizontalAngle = Lerp(HorizontalAngle, HorizontalAngleMoveTo, share);
        VerticalAngle = Lerp(VerticalAngle, VerticalAngleMoveTo, share);
    }
    Vec3 wanted = WantedPosition(side, radius);
    const Vec3 lookAt = GetLookAtPosition(cameraTargetObject->transform.Position());

    float share = IsDragging ? speeds.MoveLerpSpeed : speeds.PositionLerpSpeed;
    bool isInstant = false;
    // A wall takes precedence over inertia. The push forward is limited to a quarter of the
    // distance to the look-at point: at a distance of 4, an offset of 3 moves the camera by 1.
    // This chain clears the offset once neither a wall nor inertia applies.
    if (const auto beforeWall = PullInBeforeWall(lookAt, wanted, radius)) {
        // ColliderOffset keeps growing while the camera is inside a wall, so it is limited here: the camera must not
        // pass its target.
        wanted = MoveTowards(*beforeWall, *beforeWall + ColliderOffset, glm::distance(*beforeWall, lookAt) / 4);
        share = Attribute.CollisionAvoidanceSpeedRate;
        if (DirectCameraData) SetColliderRadius(radius);
    } else if (drag.IsMoving()) {
        isInstant = true;
        share = 1;
    } else {
        ColliderOffset = Vec3(0);
    }

    Transform& camera = *CachedTransform;
    if (HasSelf() && !Config::GetGameConfig().IsFieldCameraTraceUnit)
        camera.SetPosition(Lerp(Position(), wanted, ShareOfFrame(share)));
    else
        Trace(wanted, share, isInstant);
    HideCloseCharacters(Position(), Tunables().CameraFakeBoundRadius);
    const float turn = isInstant ? 1 : IsDragging ? speeds.MoveLerpSpeed : speeds.RotationLerpSpeed;
    // The view is computed from `Position()` after the move above; the old position would aim past
    // the look-at point.
    camera.SetLocalRotation(Slerp(camera.LocalRotation(), LookAlong(lookAt - Position()), ShareOfFrame(turn)));
    StepFieldOfView();
}

CameraDirectAttributeHolder FieldCameraControl::OwnSpeeds() const
{
    CameraDirectAttributeHolder speeds;
    speeds.PositionLerpSpeed = Attribute.PositionLerpSpeed;
    speeds.MoveLerpSpeed = Attribute.MoveLerpSpeed;
    speeds.RotationLerpSpeed = Attribute.RotationLerpSpeed;
    return speeds;
}

Vec3 FieldCameraControl::WantedPosition(float horizontalAngle, float radius) const
{
    const Vec3 target = cameraTargetObject->transform.Position();
    Vec3 wanted = Raised(target + upAxis * HeightOffset + OrbitOffset(horizontalAngle, Depth));
    if (VerticalAngle >= 0 && VerticalAngle >= Attribute.VerticalAngleMin) return wanted;

    // A camera that looks up is on the ground: the more steeply it looks, the closer it is to its target.
    constexpr float sky = 9999;
    const float clearance = radius + 0.1f;
    // At -45 the camera covers half the horizontal way to the target, at -90 all of it.
    if (VerticalAngle < 0) wanted += Horizontal(target - wanted) * (VerticalAngle / -90);
    // The sphere falls from far above. For angles from 0 up it ends at the wanted height, so the
    // ground can raise the camera but not lower it. Below 0 it falls twice as far and also finds
    // ground beneath, onto which the camera is set.
    const auto ground = PhysicsOf(gameObject->GetScene())
                            .Sphere(wanted + upAxis * sky, clearance, -upAxis, VerticalAngle < 0 ? 2 * sky : sky,
                                LayerUtility::MapCollision);
    if (ground) wanted.y = ground->point.y + clearance;
    return wanted;
}

/// After an automatic turn the camera stays in place and only turns towards the target, until the target is too far
/// away or the player drags.
void FieldCameraControl::Trace(Vec3 wanted, float share, bool isInstant)
{
    const float squaredDistance = CurrentDepth() * CurrentDepth();
    const float zoom = Attribute.Depth > 0 ? Depth / Attribute.Depth : 1;
    // Following starts beyond the upper limit and goes on until the distance falls below the lower
    // one, so the camera doesn't switch to and fro at a single limit. Both are compared with the
    // squared distance: a value of 25 means 5 units. The lower one grows with the zoom, 1.5 times
    // at a `Depth` of 6 where the map's is 4.
    const bool isCatchingUp = IsCameraTrace && squaredDistance > Tunables().TraceCameraLengthtMin * zoom;
    // `IsCameraAngleMoving` stays set after the turn has reached its angle, until a drag or newly
    // loaded attributes clear it, so the camera can stand still for long.
    IsCameraTrace =
        !IsCameraAngleMoving || squaredDistance > Tunables().TraceCameraLengthtMax || isCatchingUp || VerticalAngle < 0;
    if (IsCameraTrace) {
        const float speed = isInstant ? 1 : static_cast<float>(Config::GetGameConfig().CameraTraceSpeed.Value()) / 100;
        CachedTransform->SetPosition(Lerp(Position(), wanted, ShareOfFrame(share * speed)));
    } else {
        CachedTransform->SetPosition(Lerp(Position(), Vec3(Position().x, wanted.y, Position().z), ShareOfFrame(share)));
        // The camera turns on the spot here, so the angle is read back from its view. Otherwise
        // the next drag or pursuit would start from an outdated side and swing the camera round.
        HorizontalAngleMoveTo = HorizontalAngle = WrapAngle(YawOf(-CachedTransform->Forward()));
    }
}

void FieldCameraControl::AttachInputControlEvent()
{
    DetachInputControlEvent();
    InputControl& input = InputControl::makeInstance();
    input.ScreenPressed.Add<&FieldCameraControl::OnPressed>(*this);
    input.ScreenDragged.Add<&FieldCameraControl::OnDragged>(*this);
    input.ScreenDraggedMouseRightButton.Add<&FieldCameraControl::ScreenDraggedMouseRightButton>(*this);
    input.ScreenDragEnd.Add<&FieldCameraControl::OnDragEnd>(*this);
    input.ScreenPinched.Add<&FieldCameraControl::OnPinched>(*this);
    input.ScreenScrolled.Add<&FieldCameraControl::OnScrolled>(*this);
}

void FieldCameraControl::DetachInputControlEvent()
{
    ResetDraggedInfo();
    InputControl* input = InputControl::GetInstance();
    if (!input) return;
    input->ScreenPressed.RemoveAll(*this);
    input->ScreenDragged.RemoveAll(*this);
    input->ScreenDraggedMouseRightButton.RemoveAll(*this);
    input->ScreenDragEnd.RemoveAll(*this);
    input->ScreenPinched.RemoveAll(*this);
    input->ScreenScrolled.RemoveAll(*this);
}

void FieldCameraControl::OnPressed(SceneObject* ui, bool pressed, Vec2 position)
{
    if (ui || !EnableInteractive) return;
    ResetDraggedInfo();
    drag.EndDrag(); // while a tutorial filters the input, the end of the last drag isn't reported
    if (!pressed || !CurrentTouch() || !MayTurnFrom(position)) return;
    drag.Stop();
    // `OnDragged` accepts just this finger. One that was refused above leaves `draggedTouch` empty
    // and can't turn the camera.
    draggedTouch = CurrentTouch()->id;
}

void FieldCameraControl::OnDragged(SceneObject* startUi, SceneObject* hoverUi, Vec2 delta, Vec2 position)
{
    // The finger that remains after a pinch would otherwise swing the camera.
    if (CurrentTouch() && draggedTouch == CurrentTouch()->id && !pinch.IsRecent())
        ScreenDraggedMouseRightButton(startUi, hoverUi, delta, position);
}

void FieldCameraControl::ScreenDraggedMouseRightButton(SceneObject* startUi, SceneObject*, Vec2, Vec2 position)
{
    if (startUi || !EnableInteractive) return;
    IsCameraAngleMoving = false;
    IsDragging = true;
    // Touch drags arrive here too, through `OnDragged`. The step comes from the position, not from
    // the reported delta, and is stored for the inertia that `OnUpdate` carries on.
    const Vec2 step = drag.StepTo(position);
    UpdateCameraAngle(step);
    drag.Keep(step, FrameSeconds(), DragFading());
}

void FieldCameraControl::OnDragEnd()
{
    pinch.End();
    drag.EndDrag();
    IsDragging = false;
}

void FieldCameraControl::UpdateCameraAngle(Vec2 delta)
{
    // `OnUpdate` calls this in each frame, even without inertia. Wrapping the angle then would
    // spoil a running turn: on the way to 370, an angle of 361 would become 1, and the camera
    // would go almost all the way round again.
    if (delta == Vec2(0)) return;
    const GameConfig& config = Config::GetGameConfig();
    const Vec2 way =
        delta * Vec2(config.IsReverseCameraOperationLR ? -1 : 1, config.IsReverseCameraOperationUD ? -1 : 1);
    SetVerticalAngle(VerticalAngle + Attribute.VerticalAngleMoveSpeedRatio * way.y);
    SetHorizontalAngle(HorizontalAngle - Attribute.HorizontalAngleMoveSpeedRatio * way.x);
}

void FieldCameraControl::OnPinched(SceneObject* startUi, Vec2 first, Vec2 second)
{
    if (startUi || !EnableInteractive) return;
    if (IsDirectMove()) { // one of the two fingers steers the character
        if (const Touch* touch = CurrentTouch()) OnDragged(nullptr, nullptr, Vec2(0), touch->position);
    } else if (const auto pixels = pinch.StepTo(first, second)) {
        constexpr float zoomPerPixel = 0.01f;
        drag.Stop();
        Zoom(*pixels * zoomPerPixel);
    }
}

void FieldCameraControl::OnScrolled(SceneObject* ui, float scrolled)
{
    if (!ui && EnableInteractive) Zoom(scrolled);
}

void FieldCameraControl::Zoom(float amount)
{
    UpdateCameraDistance(amount);
    UpdateCameraFOV(amount);
    SaveZoom();
}

void FieldCameraControl::SaveZoom()
{
    GameConfig& config = Config::GetGameConfig();
    // An empty range gives no share, so the saved one stays. This is the reverse of
    // `RestoreCameraPosition`: a depth of 4 in a range from 2 to 10 is saved as 0.25.
    if (Attribute.DepthMax > Attribute.DepthMin)
        config.FieldCameraDepthScale = InverseLerp(Attribute.DepthMin, Attribute.DepthMax, Depth);
    if (Attribute.FieldOfViewMax > Attribute.FieldOfViewMin)
        config.FieldCameraFovScale = InverseLerp(Attribute.FieldOfViewMin, Attribute.FieldOfViewMax, FieldOfViewSetTo);
}

} // namespace yondel

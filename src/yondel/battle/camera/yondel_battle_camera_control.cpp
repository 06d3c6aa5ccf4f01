/*
 * Moves, turns and zooms the battle camera according to the current mode. Events of
 * YondelBattleManager deliver input, mode changes and the player's own shots; the handlers mostly
 * change angles and recoil values, which OnUpdate turns into a place, a rotation and a field of
 * view in each frame. In free watching, the handlers move and turn the camera directly. Recoil and
 * shake come on top of the normal placement. Attaching and detaching the events and the shake
 * controller have to be paired, which FinalizeCameraControl does for the end.
 */
#include "yondel/battle/camera/yondel_battle_camera_control.h"

#include "core/easing.h"
#include "core/names.h"
#include "engine/physics/physics.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"
#include "engine/world/renderer.h"
#include "field/camera/camera_rig.h"
#include "ui/motion/presentation.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/yondel_battle_field_menu.h"

#include <glm/trigonometric.hpp>

namespace yondel {

namespace {

using Mode = YondelBattleCameraMode;

constexpr float target_position_height_off_set = 2, target_position_height_off_set_visitor = 3;
constexpr float target_position_depth_off_set = 4.8f, camera_position_depth_off_set = 10;
constexpr float front_height_bonus_deg = 5, back_height_bouns_deg = 30, deg_under_limit = -30, back_depth = 10;
constexpr float field_of_view_on_sniper = 20, target_position_depth_off_set_on_sniper = 10;
constexpr float camera_position_height_off_set_on_sniper = 1, camera_position_depth_off_set_on_sniper = 1.5f;
constexpr float free_watch_steepest = 80, free_watch_reach = 5, free_watch_least_reach = 3;
// Each `return` is the share of the remaining recoil that ends in one frame.
constexpr float fire_recoil_fov_max = 15, fire_recoil_fov_return = 0.4f;
constexpr float fire_recoil_z_return = 0.35f, fire_recoil_z_step_max = 9.42f, fire_recoil_z_effect_max = 8;
constexpr float max_damage_shake_value_rate = 0.3f, max_damage_shake_magnitude = 0.85f, damage_shake_duration = 0.5f;
constexpr float faded = 0.01f;

float Sine(float degrees) { return std::sin(glm::radians(degrees)); }

} // namespace

// Null as long as no object is followed. SniperPosition and the normal mode of
// GetCalculatedCameraPos use the result unchecked, so their callers have to test it first.
const Transform* YondelBattleCameraControl::Target() const
{
    return cameraTargetObject ? &cameraTargetObject->transform : nullptr;
}

void YondelBattleCameraControl::AttachCollider(SphereCollider* ball)
{
    collider = ball;
    if (!collider) return;
    collider->contactOnly = true;
    collider->SetEnabled(true);
}
void YondelBattleCameraControl::DetachCollider()
{
    if (collider) collider->SetEnabled(false);
}

void YondelBattleCameraControl::AttachInputControlEvent()
{
    const auto& battle = YondelBattleManager::GetInstance();
    if (!battle) return;
    using Control = YondelBattleCameraControl;
    battle->OnUpdateCameraAngles.Add<&Control::OnUpdateCameraAngles>(*this);
    battle->OnChangeCameraMode.Add<&Control::OnChangeCameraMode>(*this);
    battle->OnUpdateCameraPosition.Add<&Control::UpdateCameraPositionOnFreeWatch>(*this);
    battle->OnSelfSkillFired.Add<&Control::OnSelfFired>(*this);
    // The event reports only later changes, so the mode that is already set has to be fetched
    // here.
    currentCameraMode = battle->CurrentCameraMode();
}

void YondelBattleCameraControl::DetachInputControlEvent()
{
    const auto& battle = YondelBattleManager::GetInstance();
    if (!battle) return;
    battle->OnUpdateCameraAngles.RemoveAll(*this);
    battle->OnChangeCameraMode.RemoveAll(*this);
    battle->OnUpdateCameraPosition.RemoveAll(*this);
    battle->OnSelfSkillFired.RemoveAll(*this);
}

void YondelBattleCameraControl::FinalizeCameraControl()
{
    DetachInputControlEvent();
    DetachCollider();
    DestroyShakeController();
}

void YondelBattleCameraControl::LoadCameraData(const CameraAttributeHolder& attr)
{
    LoadCommonData(attr);
    VerticalAngle = attr.VerticalAngle;
    // This is only the starting value; UpdateFieldOfView moves it towards FieldOfViewSetTo.
    baseFieldOfView = attr.FieldOfView;
    if (collider) {
        collider->radius = attr.ColliderRadius;
        collider->Changed();
    }
    IsDragging = false;
}

// Places the camera at once, without the usual lag, so that a battle doesn't begin with a flight
// to the yondel.
void YondelBattleCameraControl::InitializeCameraPosition()
{
    if (!Target()) return;
    TurnBehindTarget();
    Depth = Attribute.DepthMax;
    UpdateCameraPosition(true);
    SetLookAt(GetLookAtPosition(TargetPosition()));
}

void YondelBattleCameraControl::OnUpdate()
{
    // In free watching, OnUpdateCameraAngles and UpdateCameraPositionOnFreeWatch have already set
    // place and rotation, so only the effects below apply.
    if (Target() && currentCameraMode != Mode::FreeWatch) {
        if (currentCameraMode == Mode::SniperPlay)
            CachedTransform->SetPosition(SniperPosition());
        else
            UpdateCameraPosition(IsWatching());
        SetLookAt(TargetPosition());
    }
    UpdateFieldOfView();
    if (shakeController && shakeController->CurrentShakeTimeLeft() > 0) {
        Vec3 away = shakeController->transform.LocalPosition();
        // The following camera keeps a part of each frame's shake. These parts add up to a random walk, whose range
        // grows with the square root of the number of frames.
        if (currentCameraMode == Mode::NormalPlay) away.x *= std::sqrt(FramesIn(FrameSeconds()));
        CachedTransform->SetPosition(Position() + away);
    }
    // Rewrites the camera's rotation with nothing but the roll changed, so it has to follow the
    // turn towards the target above.
    UpdateRoll();
}

// The point to look at. Spectators look at a point 3 above the yondel and the gun sight at one 10
// ahead, shifted by sniperOffset. Otherwise it lies 4.8 ahead and rises with VerticalAngle.
Vec3 YondelBattleCameraControl::TargetPosition() const
{
    const Transform* target = Target();
    if (!target) return Vec3(0);
    const Vec3 place = target->Position(), forward = target->Forward(), up = target->Rotation() * upAxis;
    if (IsWatching()) return place + up * target_position_height_off_set_visitor;
    if (currentCameraMode == Mode::SniperPlay)
        return place + forward * target_position_depth_off_set_on_sniper +
               up * (sniperOffset + camera_position_height_off_set_on_sniper);
    // Only the height comes from the angle. With a VerticalAngle of 25, the sine of 30 degrees is
    // 0.5, so for a level yondel the point is 0.5 * 4.8 + 2 = 4.4 above its position.
    const Vec3 ahead(forward.x, Sine(VerticalAngle + front_height_bonus_deg), forward.z);
    return place + ahead * target_position_depth_off_set + up * target_position_height_off_set;
}

Vec3 YondelBattleCameraControl::SniperPosition() const
{
    return Target()->Position() + Target()->Rotation() * upAxis * camera_position_height_off_set_on_sniper +
           Target()->Forward() * camera_position_depth_off_set_on_sniper;
}

// The place that the camera would take if there were no walls; UpdateCameraPosition pulls it in.
Vec3 YondelBattleCameraControl::GetCalculatedCameraPos() const
{
    // Spectators circle the watched point at a distance of 10, in the direction given by both
    // angles.
    if (currentCameraMode != Mode::NormalPlay)
        return TargetPosition() +
               Turn({VerticalAngle, HorizontalAngle, 0}) * forwardAxis * camera_position_depth_off_set;
    Vec3 back = -Target()->Forward();
    // Looking up lowers the camera. A VerticalAngle of 0 gives the sine of 30 degrees, 0.5; one of
    // 70 would give -40 degrees, which is limited to -30 and so to -0.5. Normalizing afterwards
    // keeps the distance at 10 for each height.
    back.y = Sine(std::max(deg_under_limit, back_height_bouns_deg - VerticalAngle));
    return Target()->Position() + upAxis * target_position_height_off_set + Normalized(back) * back_depth;
}

// HorizontalAngle points from the target to the camera, not along the view, hence the half turn.
void YondelBattleCameraControl::TurnBehindTarget()
{
    if (Target()) HorizontalAngle = WrapAngle(Angles(Target()->LocalRotation()).y + 180);
}

void YondelBattleCameraControl::UpdateCameraPosition(bool isImmediate)
{
    if (!Target()) return;
    // In FollowWatch the spectator turns the camera by hand, and this would undo it in each frame.
    if (currentCameraMode != Mode::FollowWatch) TurnBehindTarget();
    // PullInBeforeWall yields no value when nothing is in the way; the wanted place is then kept.
    const auto beforeWalls = [radius = Attribute.ColliderRadius](Vec3 from, Vec3 place) {
        return PullInBeforeWall(from, place, radius).value_or(place);
    };
    // The point ahead, at which the camera looks, may be behind a wall that the yondel has driven up to.
    const Vec3 seen = beforeWalls(
        Target()->Position() + upAxis * target_position_height_off_set, GetLookAtPosition(TargetPosition()));
    // Starts from the point already pulled in, since a line from behind a wall would find the
    // wrong obstacles.
    const Vec3 place = beforeWalls(seen, GetCalculatedCameraPos());
    const float share = isImmediate ? 1 : IsDragging ? Attribute.MoveLerpSpeed : Attribute.PositionLerpSpeed;
    // Only x and z of this lagging place are used. The height is taken from the wanted place
    // without delay, and the mixed result is tested against walls once more.
    const Vec3 reached = Lerp(Position(), place, ShareOfFrame(share));
    // The camera lags behind, where a hill may be higher.
    CachedTransform->SetPosition(beforeWalls(seen, {reached.x, place.y, reached.z}));
}

void YondelBattleCameraControl::UpdateFieldOfView()
{
    // Goes on in the sniper view too, although that view shows a fixed 20, so the normal view
    // returns with an up-to-date value.
    baseFieldOfView = Lerp(baseFieldOfView, FieldOfViewSetTo, ShareOfFrame(Attribute.ZoomLerpSpeed));
    recoilFieldOfView *= 1 - ShareOfFrame(fire_recoil_fov_return);
    // Shrinking by a share never reaches zero, so a small rest is cut off.
    if (recoilFieldOfView <= faded) recoilFieldOfView = 0;
    SetFieldOfView(
        (currentCameraMode == Mode::SniperPlay ? field_of_view_on_sniper : baseFieldOfView) + recoilFieldOfView);
}

void YondelBattleCameraControl::UpdateRoll()
{
    if (recoilRoll == 0) return;
    recoilRoll *= 1 - ShareOfFrame(fire_recoil_z_return);
    // The frame in which the roll fades out still runs to the end and thereby levels the camera;
    // later frames return at the top.
    if (std::abs(recoilRoll) < faded) recoilRoll = 0;
    Vec3 angles = Angles(CachedTransform->LocalRotation());
    // The fading value passes through the sine as radians, so the camera rocks from side to side
    // with a shrinking swing. At 4.71 the sine is about -1 and the factor 4.71 / 9.42 * 8 = 4,
    // which gives -4 degrees; at 1.57 it is about +1.3 degrees.
    angles.z = std::sin(recoilRoll) * (std::abs(recoilRoll) / fire_recoil_z_step_max * fire_recoil_z_effect_max);
    CachedTransform->SetLocalRotation(Turn(angles));
}

void YondelBattleCameraControl::OnSelfFired(const YondelBattleSkillData& skill)
{
    if (useCameraFovRecoil) recoilFieldOfView = std::min(recoilFieldOfView + skill.fireRecoil, fire_recoil_fov_max);
    if (!userCameraZRecoil) return;
    const float side = Platform::Current().random.Range(-10, 10) < 1 ? -1.0f : 1.0f;
    // Quick shots add up or cancel out, depending on their sides. With a fireRecoil of 3, each
    // shot adds 6 to one side; two on the same side would make 12 and are limited to 9.42.
    recoilRoll = std::clamp(recoilRoll + skill.fireRecoil * side * 2, -fire_recoil_z_step_max, fire_recoil_z_step_max);
}

void YondelBattleCameraControl::InitializeShakeController()
{
    const auto& battle = YondelBattleManager::GetInstance();
    // Returning when a controller exists keeps the damage handler from being added twice. Without
    // the player's own fighter there is nothing to subscribe to, so this has to be called once
    // that fighter is there.
    if (shakeController || !battle || !battle->SelfBattleCharacter) return;
    shakeController = &gameObject->GetScene().Create("CameraUIObjectShakeController").Add<UIObjectShakeController>();
    battle->SelfBattleCharacter->onSelfYondelDamaged.Add<&YondelBattleCameraControl::OnSelfDamaged>(*this);
}

void YondelBattleCameraControl::DestroyShakeController()
{
    // The controller and the damage handler are set up together, so without the one there is no
    // other to remove.
    if (!shakeController) return;
    shakeController->object.GetScene().Destroy(&shakeController->object);
    shakeController = nullptr;
    const auto& battle = YondelBattleManager::GetInstance();
    if (battle && battle->SelfBattleCharacter) battle->SelfBattleCharacter->onSelfYondelDamaged.RemoveAll(*this);
}

void YondelBattleCameraControl::OnSelfDamaged(std::optional<Vec3>, std::uint32_t damage)
{
    const auto* own = YondelBattleManager::GetInstance()->SelfBattleData();
    if (!shakeController || !own || own->MaxHp == 0) return;
    // The shake grows with the share of the hit points lost and is strongest from 30 % on. A
    // damage of 15 out of 100 gives 0.15 / 0.3 * 0.85 = 0.425. A MaxHp of 0 has been ruled out
    // above, as it is the divisor.
    const float share =
        std::min(max_damage_shake_value_rate, static_cast<float>(damage) / static_cast<float>(own->MaxHp));
    shakeController->Shake(damage_shake_duration, share / max_damage_shake_value_rate * max_damage_shake_magnitude);
}

void YondelBattleCameraControl::OnUpdateCameraAngles(Vec2 delta)
{
    if (delta == Vec2(0)) return;
    // The gun sight takes only the vertical part of the movement from here.
    if (currentCameraMode == Mode::SniperPlay) return SetSniperOffset(sniperOffset + delta.y);
    if (currentCameraMode == Mode::FreeWatch) {
        // A positive pitch looks down, hence the minus. The limit of 80 degrees keeps the camera
        // from tipping over the vertical.
        freePitch = glm::clamp(freePitch - delta.y, -free_watch_steepest, free_watch_steepest);
        freeYaw = WrapAngle(freeYaw + delta.x);
        return CachedTransform->SetLocalRotation(Turn({freePitch, freeYaw, 0}));
    }
    // The other following modes derive this angle from the target in each update, so a change
    // would be lost there.
    if (currentCameraMode == Mode::FollowWatch) HorizontalAngle = WrapAngle(HorizontalAngle - delta.x);
    // For spectators the angle is the pitch of the line from the watched point to the camera.
    // Between -180 and 0 that line never points down, and at -90 the camera is straight above.
    VerticalAngle = glm::clamp(VerticalAngle + delta.y, IsWatching() ? -180 : Attribute.VerticalAngleMin,
        IsWatching() ? 0 : Attribute.VerticalAngleMax);
}

void YondelBattleCameraControl::UpdateCameraPositionOnFreeWatch(float moveForward, float moveRight)
{
    if (moveForward == 0 && moveRight == 0) return;
    Vec3 way = CachedTransform->Forward() * moveForward + CachedTransform->Rotation() * rightAxis * moveRight;
    // Each axis is tested and stopped by itself, so the camera slides along a wall instead of
    // sticking to it.
    for (int axis = 0; axis < 3; ++axis) {
        Vec3 reach(0);
        // Looks further ahead than the step goes: a step of 1 tests 5 units, one of 0.2 would test
        // only 1 and is raised to 3. This keeps a distance from walls even at slow speed.
        reach[axis] =
            std::copysign(std::max(std::abs(way[axis]) * free_watch_reach, free_watch_least_reach), way[axis]);
        if (PhysicsOf(gameObject->GetScene()).Line(Position(), Position() + reach, LayerUtility::MapCollision))
            way[axis] = 0;
    }
    CachedTransform->SetPosition(Position() + way);
}

/// In the sniper view the camera is inside the yondel, which has to be hidden.
void YondelBattleCameraControl::ShowTarget(bool show) const
{
    if (!cameraTargetObject) return;
    for (Renderer* renderer : cameraTargetObject->Below<Renderer>(true)) renderer->SetEnabled(show);
}

void YondelBattleCameraControl::OnChangeCameraMode(Mode mode, SceneObject* target)
{
    // With an unchanged mode the target is ignored as well;
    // YondelBattleCameraModes::MoveVisitTarget therefore sets a new one through CameraUtil.
    if (mode == currentCameraMode) return;
    // Has to come before SetTargetObject, because ShowTarget works on the current target and the
    // old yondel would stay hidden.
    if (currentCameraMode == Mode::SniperPlay) ShowTarget(true);
    currentCameraMode = mode;
    if (target) SetTargetObject(target);
    if (mode == Mode::FreeWatch) {
        const Vec3 angles = Angles(CachedTransform->LocalRotation());
        // Brings a pitch such as 350 to -10, as the limits in OnUpdateCameraAngles lie on both
        // sides of 0.
        freePitch = DeltaAngle(0, angles.x);
        freeYaw = angles.y;
    } else if (mode == Mode::SniperPlay) {
        ShowTarget(false);
        sniperOffset = 0;
        const auto* hud = WindowManager::GetWindow<YondelBattleFieldMenu>();
        if (!hud || !Target()) return;
        const Vec3 aim = hud->firing.CurrentTargetPosCache, eye = SniperPosition();
        const float distance = HorizontalDistance(aim, eye);
        // Starts the gun sight near the point that was aimed at before, by scaling its height to
        // the distance of 10 used by TargetPosition. A point 2 higher at a distance of 40 gives 2
        // / 40 * 10 = 0.5. Straight above or below there is no slope to compute, and the offset
        // stays 0.
        if (distance > 0) SetSniperOffset((aim.y - eye.y) / distance * target_position_depth_off_set_on_sniper);
    } else {
        // Needed for FollowWatch, in which UpdateCameraPosition doesn't turn the camera; from here
        // the spectator turns it on.
        TurnBehindTarget();
        UpdateCameraPosition(true);
    }
}

} // namespace yondel

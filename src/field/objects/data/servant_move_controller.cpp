/*
 * Steers a servant round its master with a small state machine. Each frame OnUpdate lets Decide
 * pick a state from the distance to the master, Step turns that state into a target,
 * MoveHorizontally goes towards it past walls, and GravityDown settles the height and asks for the
 * matching motion. The states share one timer: depending on the state it is the walking time left,
 * the wait until the next idle motion or the pause after a warp. Steps sideways keep the old
 * height, because GravityDown decides from it whether the servant falls or lands.
 */
#include "field/objects/data/servant_move_controller.h"

#include "characters/models/actions/action_controller.h"
#include "core/easing.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/map/block_manager.h"
#include "field/objects/data/servant_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/ground.h"
#include "field/objects/states/object_state_controller.h"

namespace yondel {
namespace {

constexpr float HEAVEN_HEIGHT = 9999;

const AttachFieldManagerInfo& Tuning() { return FieldManager::GetInstance()->ManagerInfo; }

std::optional<Vec3> TopmostGround(Vec3 place)
{
    const auto ground = GroundUnder(place, HEAVEN_HEIGHT);
    return ground ? std::optional(Vec3(place.x, ground->point.y, place.z)) : std::nullopt;
}

std::optional<Hit> WallOnWay(Vec3 from, Vec3 way, float radius)
{
    // A zero vector can't be normalized, so no way means no wall. Otherwise the sphere travels the
    // length of the way: (3, 0, 4) is tested over 5 units.
    if (Near(way, Vec3(0))) return std::nullopt;
    return PhysicsOf(Scene::Current())
        .Sphere(from, radius, Normalized(way), glm::length(way), LayerUtility::MapCollision);
}

} // namespace

Vec3 ServantMoveController::GetMasterLovPosition() const
{
    const float gap = targetCharacter->ColliderRadius() + myCharacter->ColliderRadius() + Tuning().ServantLoveLength;
    return targetCharacter->Position() +
           DirectionOfYaw(targetCharacter->Yaw() + Tuning().ServantFavoritetPosAngle) * gap;
}

void ServantMoveController::Enter(State next, float seconds)
{
    state = next;
    timer = seconds;
}

void ServantMoveController::SetTraceStart() { Enter(State::TraceStart, Tuning().ServantTraceTime); }

void ServantMoveController::SetIdle(bool haveMaterial)
{
    stateCtr->RequestState(OBJECT_STATE::IDLE);
    Face(targetCharacter->Position() - transform.Position());
    Enter(haveMaterial ? State::MaterialIdle : State::Idle, Tuning().ServantIdleMotionTime);
}

void ServantMoveController::Face(Vec3 direction)
{
    if (!Near(Horizontal(direction), Vec3(0))) stateCtr->SetFreeRotateAngle(YawOf(direction));
}

void ServantMoveController::OnUpdate()
{
    if (!targetCharacter || !myCharacter || !stateCtr || !FieldManager::GetInstance() || !BlockManager::GetInstance())
        return;
    const float delta = object.GetScene().time.delta;
    if (state != State::Warp) Decide();
    // Step doesn't count the timer down during a warp, so it happens here. After the pause Decide
    // runs at once and can warp again if the master is already too far away.
    if (state == State::Warp && (timer -= delta) <= 0) {
        SetTraceStart();
        Decide();
    }
    const Vec3 start = transform.Position(), target = Step(delta);
    const Vec3 ground = Near(target, start) ? target : MoveHorizontally(target);
    // Without a horizontal move, gravity still works on the ground under the servant, so one that
    // has just warped sinks to the floor.
    if (!Near(transform.Position(), start))
        GravityDown(transform.Position(), ground, delta);
    else if (const auto below = TopmostGround(start))
        GravityDown(start, *below, delta);
    else
        SetIdle(false);

    if (IsWaiting()) Face(targetCharacter->Position() - transform.Position());
    if (state == State::MaterialMove && timer <= 0) SetIdle(true);
    if (state == State::TraceMove && Near(start, ground, 0.001f)) SetIdle(false);
}

void ServantMoveController::Decide()
{
    // The distance is squared, so the tuning lengths count as squares: a value of 25 is reached at
    // 5 units. Beyond the warp limit nothing else is tried; if the teleport meets a wall or no
    // ground, the state stays and the next frame tries again.
    const float distance = SquaredDistance(transform.Position(), targetCharacter->Position());
    if (distance > Tuning().ServantWarpLimitLength) return TryTeleport();
    if (!IsWaiting() && state != State::MaterialMove) return;
    if (distance > Tuning().ServantTraceStartLength)
        SetTraceStart();
    else if (IsWaiting() && distance <= Tuning().ServantLeaveLength)
        Enter(State::TraceStart, Tuning().ServantSamePositionMoveTime);
    else if (state == State::Idle)
        SearchMaterial();
}

void ServantMoveController::TryTeleport()
{
    const Vec3 master = targetCharacter->Position(), favourite = GetMasterLovPosition();
    const Vec3 head = master + upAxis * targetCharacter->ColliderHeight;
    // The sphere starts at the master's head, so a spot that a wall separates from the master is
    // refused.
    if (WallOnWay(head, favourite - master, myCharacter->ColliderRadius())) return;
    const auto ground = TopmostGround(favourite);
    if (!ground) return;
    transform.SetPosition(*ground + upAxis * myCharacter->ColliderHeight);
    Face(master - *ground);
    Enter(State::Warp, Tuning().ServantWarpRestartTime);
}

void ServantMoveController::SearchMaterial()
{
    // Leaving Idle first makes this a single search each time Idle is entered. The limit shrinks
    // with each hit, so the last Enter belongs to the point closest to the master, not to the
    // servant.
    state = State::MaterialIdle;
    float nearest = Tuning().ServantMaterialMoveLength;
    for (const auto& location : BlockManager::GetInstance()->ActiveEventLocationList) {
        const BlockRectInfo& rect = location->rectInfo;
        if (location->locationType != enum_event_type::material || !rect.isActive || !rect.gameObj) continue;
        const float distance = SquaredDistance(rect.gameObj->transform.Position(), targetCharacter->Position());
        if (distance > nearest) continue;
        nearest = distance;
        materialPosition = rect.gameObj->transform.Position();
        Enter(State::MaterialMove, Tuning().ServantTraceTime);
    }
}

Vec3 ServantMoveController::Step(float delta)
{
    const Vec3 place = transform.Position();
    if (state == State::Warp) return place;
    if (state == State::TraceMove) return GetMasterLovPosition();
    timer -= delta;
    if (IsWaiting()) {
        if (timer <= 0) PlayIdleMotion();
        return place;
    }
    const Vec3 goal = state == State::MaterialMove ? materialPosition : GetMasterLovPosition();
    if (state == State::TraceStart && timer <= 0) state = State::TraceMove;
    // The share grows as the timer runs down: with a trace time of 2 seconds, 0.5 seconds left
    // gives 1 - 0.25 = 0.75, which ShareIn gets together with the frame's length.
    return Lerp(place, goal, ShareIn(delta, 1 - timer / Tuning().ServantTraceTime));
}

void ServantMoveController::PlayIdleMotion()
{
    constexpr const char* emotionKeys[] = {
        "EMOTION_KEYBOARD_NO_01", "EMOTION_KEYBOARD_NO_02", "EMOTION_KEYBOARD_NO_03", "EMOTION_KEYBOARD_NO_05"};
    timer = Tuning().ServantIdleMotionTime;
    const int draw = UIUtility::Random(0, static_cast<int>(std::size(emotionKeys)));
    if (draw == 0) return stateCtr->RequestState(OBJECT_STATE::IDLE);
    myCharacter->OnRecvEmotion(GameSettingsHelper::Read_Num<std::uint32_t>(emotionKeys[draw - 1], 0, "0"), 0);
}

Vec3 ServantMoveController::MoveHorizontally(Vec3 target)
{
    const Vec3 start = transform.Position(), head = start + upAxis * myCharacter->ColliderHeight;
    const float radius = myCharacter->ColliderRadius();
    auto ground = TopmostGround(target);
    const Vec3 wanted = ground.value_or(target);
    if (const auto wall = ground ? WallOnWay(head, *ground - start, radius) : std::nullopt) {
        // On the way to a material the timer isn't restarted, so a wall can't hold the servant
        // there for ever: OnUpdate ends the walk when the time is over.
        if (state != State::MaterialMove) SetTraceStart();
        const Vec3 beside = wall->point + wall->normal * (wall->distance + radius);
        // If the detour is blocked too or has no ground, x and z stay as they are, and OnUpdate
        // sees that nothing moved.
        ground = WallOnWay(head, beside - head, radius) ? std::nullopt : TopmostGround(beside);
    }
    if (ground) transform.SetPosition({ground->x, start.y, ground->z});
    if (state == State::TraceMove)
        stateCtr->DirectRotate(targetCharacter->Yaw());
    else
        Face(ground.value_or(wanted) - start);
    return ground.value_or(wanted);
}

void ServantMoveController::GravityDown(Vec3 from, Vec3 to, float delta)
{
    const float gravity = Tuning().ServantGravitySpeed; // also the height below which the servant lands at once
    if (from.y >= to.y + gravity) {
        fall += gravity * delta;
        // The fall is measured per frame at 60 frames a second: a value of 0.1 lowers the servant
        // by 0.2 in a frame of 1/30 second, but not below the ground.
        from.y = std::max(from.y - fall * FramesIn(delta), to.y);
        transform.SetPosition(from);
        if (from.y > to.y && myCharacter->ActionCtrl) myCharacter->ActionCtrl->StartAction(ACTION_ID::F_STEP_DOWN_LP);
        return;
    }
    // Landing sets the fall back to 0, and its old value tells whether there was one. A waiting
    // servant that hasn't fallen gets no request, so its emotion isn't cut short.
    const bool hasFallen = std::exchange(fall, 0) != 0;
    if (state == State::Warp)
        stateCtr->RequestState(OBJECT_STATE::IDLE);
    else if (IsWaiting() && hasFallen)
        SetIdle(false);
    else if (hasFallen)
        stateCtr->ForceChangeState(OBJECT_STATE::MOVE_REMOTE);
    else if (!IsWaiting())
        stateCtr->RequestState(OBJECT_STATE::MOVE_REMOTE);
    transform.SetPosition(to);
}

} // namespace yondel

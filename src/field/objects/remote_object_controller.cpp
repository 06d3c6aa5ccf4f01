/*
 * Moves a field object along a path of way points that comes from a server message, a replay or a
 * stacked notice. Each entry point checks State() first, then hands over to StartPath, which
 * derives the speed from path length and time and aims at the first way point. From then on
 * OnUpdate does the work: it steps toward moveTarget in either the basic or the fine way, and
 * ApplyStep decides between the collider and plain placement. NextWayPoint selects the following
 * point or ends the walk through ResetMove and Arrive, which raises onMoveArrived. hasArrived,
 * targetIndex and moveTarget are the state that these methods share.
 */
#include "field/objects/remote_object_controller.h"

#include "battle/battle_manager.h"
#include "battle/conditions/condition_controller.h"
#include "boot/game_main_object.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "colosseum/colosseum_manager.h"
#include "core/easing.h"
#include "core/settings/game_config.h"
#include "field/camera/field_camera_control.h"
#include "field/objects/field_manager.h"
#include "field/objects/ground.h"
#include "field/objects/states/object_state_controller.h"
#include "field/objects/yondel_object_data.h"
#include "field/presentation/hit_ground_info.h"
#include "net/messages.h"
#include "net/vectors.h"
#include "protocol/field.h"

#include "engine/camera.h"
#include "engine/numbers.h"
#include "engine/physics/mover.h"

namespace yondel {
namespace {

using enum OBJECT_STATE;

// distance along each axis at which a way point is reached
constexpr float reachedWithin = 0.05f, reachedWithinHeight = 5;
constexpr float groundRayLift = 5;
// The first limit is for an object that has arrived above the ground, the second for one whose
// next step would end below it.
constexpr float hoverLimit = 0.3f, sunkLimit = 0.3f;
constexpr float stepDownLookAhead = 0.5f, stepDownHeight = 0.65f;
constexpr float stuckSeconds = 2;

// Moves that accelerate and slow down are timed in sixtieths of a second.
constexpr float framesPerSecond = 60, startDelayFrames = 3, startFrames = 20, stopFrames = 30;
// The speed falls by 1/30 of its full value per frame, so the steps add up to (30 + 29 + ... + 1)
// / 30 = 15.5 frames at full speed. At a speed of 6 that is 6 * 15.5 / 60 = 1.55.
constexpr float StopDistance(float speed) { return speed * (stopFrames + 1) * 0.5f / framesPerSecond; }

// Leaves out the height, because the callers judge it differently for objects with and without a
// collider.
bool IsOverWayPoint(Vec3 distances) { return distances.x <= reachedWithin && distances.z <= reachedWithin; }

/// The motion that starts a run with this turn; positive angles turn to the right.
MotionController::eRequireMotion RunOfTurn(float turn)
{
    using enum MotionController::eRequireMotion;
    // A turn of 0 gives Run_Right_Front, 50 gives Run_Right and 120 gives Run_Right_Back. The left
    // side mirrors this: -50 is already Run_Left and -120 is Run_Left_Back.
    if (turn >= 0) return turn < 50 ? Run_Right_Front : turn < 120 ? Run_Right : Run_Right_Back;
    return turn > -50 ? Run_Left_Front : turn > -120 ? Run_Left : Run_Left_Back;
}

/// Where a step ends that may lead through invisible walls.
Vec3 BeforeWalls(const Physics& physics, Vec3 from, Vec3 to)
{
    // The feet are a little below the ground, on which a wall may just stand.
    constexpr Vec3 aboveFeet(0, 0.1f, 0);
    constexpr float gap = 0.05f; // to the wall, because a ray that starts on a wall doesn't find it
    const auto wallTo = [&](Vec3 place) {
        return physics.Line(from + aboveFeet, place + aboveFeet, LayerUtility::Ray.Mask);
    };
    const auto wall = wallTo(to);
    if (!wall) return to;
    // Back down to the height of the feet, and away from the wall by the gap, so that the next
    // step's ray can find this wall again.
    const Vec3 beside = wall->point - aboveFeet + wall->normal * gap;
    return wallTo(beside) ? from : beside; // in a corner, the place beside one wall may be behind the other
}

bool IsSwallowed(const YondelObjectData& data)
{
    // ConditionCtrl may be null, so it is tested before it is asked.
    return data.IsBattleData() && data.ConditionCtrl &&
           (data.ConditionCtrl->IsCondition(enum_battle_condition_type::be_predation) ||
               data.ConditionCtrl->IsCondition(enum_battle_condition_type::missing));
}

} // namespace

// Looks the data up again on each call until it is found. The private methods use objectData and
// *State() without a check, so every entry into them has to pass a successful State() call first.
ObjectStateController* RemoteObjectController::State()
{
    if (!objectData) objectData = object.Get<YondelObjectData>();
    return objectData ? objectData->StateCtrl.Get() : nullptr;
}

// Being const, this can't look the data up, so the ID is 0 until State() has found it.
std::uint32_t RemoteObjectController::ObjectID() const { return objectData ? objectData->ObjectID : 0; }
// Needs objectData as soon as IsUseCollision is set.
bool RemoteObjectController::MovesByCollider() const { return IsUseCollision && objectData->IsMoveByCollider(); }

void RemoteObjectController::OnStart()
{
    // MoveCollider compares heights with prevPosition. Left at the origin, it could make the first
    // step look like a descent.
    prevPosition = transform.Position();
    Renotify();
}

void RemoteObjectController::OnRecvMoveNotify(
    std::uint64_t time, const Path& positions, bool forceStateChange, bool isClientMaster)
{
    // Without states, SetMoveTarget takes 0 for each segment.
    OnRecvMoveNotify(time, {}, positions, forceStateChange, isClientMaster);
}

void RemoteObjectController::OnRecvMoveNotify(
    std::uint64_t time, const States& states, const Path& positions, bool forceStateChange, bool isClientMaster)
{
    if (!State()) return StackMoveData(time, states, positions, forceStateChange);
    // A dead object ignores the message; it is not stacked either.
    if (objectData->IsDead()) return;
    // Must be set before StartPath, because SetMoveTarget reads it to decide whether a point is
    // lowered to the ground.
    isClientMasterMove = isClientMaster;
    // `time` is when the object should arrive. If that has passed, the walk takes as long as the message is late: a
    // time of 0 would mean the highest speed.
    const auto moveTime = static_cast<float>(std::abs((GameTime(time) - objectData->NowTime()).TotalSeconds()));
    StartPath(moveTime, std::nullopt, states, positions, forceStateChange);
}

void RemoteObjectController::OnColosseumReplayMove(
    float moveTime, const States& states, const Path& positions, bool forceStateChange)
{
    if (!State()) return StackReplayMoveData(moveTime, states, positions, forceStateChange);
    if (!objectData->IsDead()) StartPath(moveTime, std::nullopt, states, positions, forceStateChange);
}

void RemoteObjectController::OnRecvMoveCancelNotify(const vector3_direction_struct& point)
{
    if (!State() || objectData->IsDead()) return;
    // Ends the position reports of UpdatePositionC2A, and lets SetMoveTarget put the point on the
    // ground.
    isClientMasterMove = false;
    WalkTo(point);
}

void RemoteObjectController::WalkTo(const vector3_direction_struct& point)
{
    const Vec3 from = transform.Position(), to = s3cVector(point);
    const float speed = objectData->ActualMoveSpeed();
    // StartPath divides the length by this time and so gets the object's own speed back: 6 units
    // at speed 3 take 2 seconds, and 6 / 2 is 3. A speed of 0 can't be divided by; the time of 0
    // then makes StartPath use MoveSpeedLimit.
    StartPath(speed > 0 ? glm::distance(from, to) / speed : 0, static_cast<float>(point.direction), {},
        {c3sVector(from), c3sVector(to)}, false);
}

void RemoteObjectController::StackMoveData(
    std::uint64_t moveTime, const States& states, const Path& positions, bool forceStateChange)
{
    // Only the latest move is kept; a newer one replaces it.
    retained = Retained{moveTime, 0, states, positions, forceStateChange};
}
void RemoteObjectController::StackReplayMoveData(
    float moveTime, const States& states, const Path& positions, bool forceStateChange)
{
    retained = Retained{0, moveTime, states, positions, forceStateChange};
}

void RemoteObjectController::Renotify()
{
    // A move for an object that is still incomplete stays retained for a later call.
    if (!State() || !retained) return;
    if (const auto& colosseum = ColosseumManager::GetInstance(); colosseum && colosseum->IsReplay())
        return OnColosseumReplayMove(
            retained->replayTime, retained->states, retained->positions, retained->forceStateChange);
    // Takes the notice out, so that a second call doesn't walk it again.
    Retained notice = *std::exchange(retained, std::nullopt);
    // Unlike in OnRecvMoveNotify, the time keeps its sign. If the arrival time has passed, it is
    // negative and StartPath uses the highest speed to catch up.
    const auto moveTime = static_cast<float>((GameTime(notice.time) - objectData->NowTime()).TotalSeconds());
    StartPath(moveTime, std::nullopt, std::move(notice.states), std::move(notice.positions), notice.forceStateChange);
}

void RemoteObjectController::OnRecvTeleport(Vec3 position)
{
    if (!State() || !IsPlace(position)) return;
    // Without this, OnUpdate would go on along the old path from the new place.
    Arrive();
    transform.SetPosition(moveTarget = position);
}

void RemoteObjectController::ResetMoveAndRotate()
{
    // Comes before ResetMove, whose arrival event may start a path with an angle of its own.
    angleAfterMovement.reset();
    ResetMove(transform.Position());
}

void RemoteObjectController::OnSetUpStartPosition()
{
    ResetMoveAndRotate();
    // A step-down motion from before the placement would otherwise go on at the new place.
    if (State() && !objectData->IsGravityNeglect && MovesByCollider()) LeaveStepDown();
}

void RemoteObjectController::StartPath(
    float moveTime, std::optional<float> afterAngle, States states, Path positions, bool force)
{
    const Vec3 start = transform.Position();
    // Measured from where the object is now, not from the first point. An object at 1 with a path
    // from 0 to 10 has 1 + 10 = 11 to go, although it heads straight for the second point.
    float length = 0;
    for (Vec3 last = start; const vector3_struct& point : positions)
        length += glm::distance(std::exchange(last, s3cVector(point)), s3cVector(point));
    // A coordinate that is infinite or not a number shows up in the sum. This returns before any
    // member changes, so a walk under way continues.
    if (positions.empty() || !std::isfinite(length))
        return Log(LogKind::Warning, Format("object {0} was given a path that can't be walked", ObjectID()));

    IsForceMoveRequest = force;
    path = std::move(positions);
    pathStates = std::move(states);
    // 0.1 seconds at normal speed, and 0.05 when the battle runs at twice the speed. The lower
    // bound of 1 keeps slow motion from lengthening it.
    const float shortestTime = 0.1f / std::max(BattleManager::TimeScale(), 1.0f);
    // 12 units in 4 seconds give a speed of 3. A time that is too short, zero or negative gives
    // the limit and is never used as a divisor.
    moveSpeed = moveTime > shortestTime ? std::clamp(length / moveTime, 0.1f, MoveSpeedLimit) : MoveSpeedLimit;
    State()->MoveSpeed = moveSpeed;
    // About one search for the ground per 0.75 units: 0.25 seconds at speed 3. From speed 7
    // upwards the time stays at about 0.11 seconds.
    rayCastWaitTime = 0.75f / std::min(moveSpeed, 7.0f);
    // Makes ApplyStep search for the ground on the first step.
    rayCastTime = 0;
    // Point 0 is the start, so the walk aims at point 1, or at point 0 if it is the only one.
    SetMoveTarget(std::min<std::size_t>(1, path.size() - 1));
    angleAfterMovement = afterAngle;
    // Also arms the check in IsWalking again, which looks once after each arrival whether the
    // object hangs in the air.
    hasArrived = isArrivedGroundCheck = false;
    if (objectData->UseFineAction) StartFineMove(s3cVector(path[targetIndex]) - start);
}

void RemoteObjectController::StartFineMove(Vec3 direction)
{
    using Run = MotionController::eRequireMotion;
    // fine.speed is kept, so that a path that arrives during a run continues it without setting
    // off anew.
    fine.scale = 1;
    fine.isDecelerate = false;
    MotionController* motions = objectData->MotionCtrl.Get();
    Run run = Run::None;
    // Only an object that stands or is still slow gets a starting motion with a turn; a faster one
    // just runs on.
    if (motions && fine.speed <= 0.5f * moveSpeed) {
        constexpr float turnSeconds = 0.5f;
        const float turn = DeltaAngle(objectData->Yaw(), YawOf(direction));
        // The turn should end within half a second: 150 degrees need 300 per second, while 60
        // would need 120 and is raised to 180.
        State()->SetFreeRotateSpeed(std::max(180.0f, std::abs(turn) / turnSeconds));
        run = RunOfTurn(turn);
    }
    // If the same motion is already requested, fine.frames goes on counting, so the start delay
    // isn't served twice.
    if (motions && motions->GetRequestState() == run) return;
    if (motions) motions->SetRequestState(run);
    fine.frames = 0;
    if (run == Run::None) State()->SetFreeRotateSpeed(360);
}

void RemoteObjectController::SetMoveTarget(std::size_t index)
{
    targetIndex = index;
    const Vec3 point = s3cVector(path[index]);
    // An object without gravity needs the height of the path, and a client master move takes the
    // points as they were given.
    moveTarget = objectData->IsGravityNeglect || isClientMasterMove ? point : GroundPoint(point, false);
    ObjectStateController& state = *State();
    state.MoveVector = Normalized(moveTarget - transform.Position());
    // An object that only moves down to the ground keeps its direction.
    if (!Near(Horizontal(state.MoveVector), Vec3(0))) state.SetFreeRotateAngle(YawOf(state.MoveVector));
    if (!objectData->IsSelf()) return;

    FieldCameraControl* camera =
        Config::GetGameConfig().IsFieldCameraTraceUnit ? FieldCameraControl::Current() : nullptr;
    if (camera) camera->MoveCameraWithTargetPosition(point, 35, false, false);
    // pathStates[0] belongs to the way from point 0 to point 1, so the way to point 2 has the
    // state at index 1.
    const std::uint32_t segment = index > 0 && index <= pathStates.size() ? pathStates[index - 1] : 0;
    // Both requests below depend on this, so consecutive segments of the same kind don't repeat a
    // request.
    const bool isCrossing = state.IsInOrRequested(CROSS_RIVER);
    if (segment == enum_battle_move_state::jump && !isCrossing) state.RequestState(CROSS_RIVER);
    if (segment == enum_battle_move_state::normal && isCrossing) state.RequestStateEnd(CROSS_RIVER);
}

void RemoteObjectController::OnUpdate()
{
    ObjectStateController* state = State();
    if (!state) return;
    // IDLE must not replace a requested state.
    if (state->GetActiveState() == NONE && state->GetRequestedState() == NONE) state->RequestState(IDLE);
    const float delta = object.GetScene().time.delta;
    if (IsWalking()) {
        if (objectData->UseFineAction)
            UpdateFineMove(delta);
        else
            UpdateBasicMove(delta);
    }
    // Comes after the step, to report the new position, and also runs after arrival, so that the
    // last stretch can still be reported.
    if (isClientMasterMove) UpdatePositionC2A(delta);
}

bool RemoteObjectController::IsWalking()
{
    if (!hasArrived) return true;
    // StartPath clears the flag, so after the short walk the check is made again, until the object
    // has come down.
    if (!std::exchange(isArrivedGroundCheck, true) && IsLeftInTheAir()) {
        // Objects only fall while they walk, so this one takes a short walk.
        constexpr float way = 2;
        const Vec3 from = transform.Position();
        const GameTime arrival = objectData->NowTime().AddSeconds(way / std::max(objectData->ActualMoveSpeed(), 0.1f));
        OnRecvMoveNotify(arrival.time, {c3sVector(from), c3sVector(from + transform.Forward() * way)}, true, true);
        // The call may have been refused, for example for a dead object, so this looks at whether
        // a walk really began.
        return !hasArrived;
    }
    // The final turn outlasts the walk. The normal action is requested once, when the turn has
    // ended.
    if (angleAfterMovement && !State()->IsRotating()) {
        RequestNormalAction(false);
        angleAfterMovement.reset();
    }
    return false;
}

bool RemoteObjectController::IsLeftInTheAir()
{
    if (!objectData->IsEnable || !MovesByCollider() || objectData->IsGravityNeglect || objectData->IsEventSceneHide())
        return false;
    const Vec3 place = transform.Position();
    const auto ground = GroundUnder(place, groundRayLift);
    // Without any ground below, a walk couldn't bring the object down.
    if (!ground) return false;
    // The steeper a slope, the higher the capsule's round end rests above the ground below its middle.
    const Mover& body = *objectData->CharacterCtrl;
    // On flat ground normal.y is 1 and the result is 0. With radius and skin of 0.5 together and a
    // normal.y of 0.8 it is 0.5 * (1.25 - 1) = 0.125. The minimum of 0.1 keeps a vertical face
    // from dividing by zero.
    const float rest = (body.radius + body.skin) * (1 / std::max(ground->normal.y, 0.1f) - 1);
    return place.y - ground->point.y > hoverLimit + rest;
}

void RemoteObjectController::UpdateBasicMove(float delta)
{
    if (IsSwallowed(*objectData)) return;
    const Vec3 position = transform.Position(), distances = glm::abs(moveTarget - position);
    const bool isReached = IsOverWayPoint(distances) && (distances.y <= reachedWithinHeight || !MovesByCollider());
    // IsStuck is called first because its timer has to run on every update. After the last point
    // nothing more may be done here, as a move request would replace the action that NextWayPoint
    // has just chosen.
    if ((IsStuck(distances, delta) || isReached) && !NextWayPoint()) return;
    ApplyStep(position, StepToward(position, moveSpeed * delta), delta);
    RequestMoveAction();
}

void RemoteObjectController::UpdateFineMove(float delta)
{
    const Vec3 position = transform.Position();
    // Once the object slows down, it is already on the way to the last point and no way points are
    // checked.
    if (!fine.isDecelerate && !AdvanceFineMove(position, delta)) return;
    const float frames = delta * framesPerSecond;
    fine.frames += frames;
    const bool hasSetOff = fine.frames >= startDelayFrames;
    // During the start delay the object stays in place, but ApplyStep still runs, so that gravity
    // keeps acting on a collider.
    const Vec3 next = hasSetOff ? StepToward(position, fine.speed * fine.scale * delta) : position;
    if (fine.isDecelerate) {
        // At a full speed of 3 this takes off 0.1 per frame, which gives 30 frames to a stop.
        fine.speed -= moveSpeed / stopFrames * frames;
        if (fine.speed <= 0) {
            // Resets speed, scale and isDecelerate. The path can end here because slowing down
            // begins only on the way to its last point.
            fine = {.frames = fine.frames};
            NextWayPoint();
            return;
        }
    } else if (hasSetOff) {
        // Full speed is reached after 20 frames: at 3 it grows by 0.15 per frame.
        fine.speed = std::min(fine.speed + moveSpeed / startFrames * frames, moveSpeed);
    }
    ApplyStep(position, next, delta);
    if (!fine.isDecelerate) RequestMoveAction();
}

bool RemoteObjectController::AdvanceFineMove(Vec3 position, float delta)
{
    const float distance = glm::distance(position, moveTarget);
    if (targetIndex + 1 >= path.size() && fine.speed >= 0.8f * moveSpeed && distance <= StopDistance(moveSpeed)) {
        // Stretches or shrinks the steps to end near the target. At full speed 6 the stop takes
        // 1.55, so with 1.5 left the scale is about 0.97.
        fine.scale = distance / StopDistance(fine.speed);
        fine.isDecelerate = true;
        // Requested while the object still glides, so that the motion changes as it slows down.
        RequestNormalAction(true);
        return true;
    }
    const Vec3 distances = glm::abs(moveTarget - position);
    // A stuck object gives up this point, however far away it is.
    if (IsStuck(distances, delta)) return NextWayPoint();
    if (!IsOverWayPoint(distances)) return true;
    if (!MovesByCollider() || distances.y <= reachedWithinHeight) return NextWayPoint();
    // If the object is far above or below the point, it continues ahead.
    moveTarget += Horizontal(transform.Forward()) * 2.0f;
    return true;
}

bool RemoteObjectController::IsStuck(Vec3 distances, float delta)
{
    if (!MovesByCollider()) return false;
    // Compares with the last progress rather than with the last frame, in which a slow walk changes little.
    if (glm::any(glm::greaterThanEqual(glm::abs(distances - stuckAt), Vec3(reachedWithin)))) {
        // The timer starts again whenever a distance has changed by 0.05 on some axis, even if it
        // grew.
        stuckAt = distances;
        stuckTime = 0;
        return false;
    }
    stuckTime += delta;
    if (stuckTime < stuckSeconds) return false;
    // Gives the next way point its full two seconds.
    stuckTime = 0;
    return true;
}

bool RemoteObjectController::NextWayPoint()
{
    if (targetIndex + 1 < path.size()) {
        SetMoveTarget(targetIndex + 1);
        return true;
    }
    ObjectStateController& state = *State();
    // If an angle is given, the object turns to it now. Otherwise a turn still under way is
    // remembered, so that IsWalking requests the normal action when it ends.
    if (angleAfterMovement)
        state.SetFreeRotateAngle(*angleAfterMovement);
    else if (state.IsRotating())
        angleAfterMovement = state.GetObjectAngle();
    const Vec3 end = objectData->IsGravityNeglect ? moveTarget : GroundPoint(moveTarget, true);
    // A collider stays where its own movement has left it; other objects are put exactly on the
    // end.
    if (!MovesByCollider()) transform.SetPosition(end);
    ResetMove(end);
    // Not forced to idle, because a subscriber may have started the next path during ResetMove.
    RequestNormalAction(false);
    return false;
}

void RemoteObjectController::ResetMove(Vec3 end)
{
    // The speed survives, so that a path started right on arrival can go on at a run.
    fine = {.speed = fine.speed};
    moveTarget = end;
    if (ObjectStateController* state = State()) {
        state->MoveVector = Vec3(0);
        state->MoveSpeed = 0;
    }
    Arrive(); // last, because a subscriber may start the next path
}

void RemoteObjectController::Arrive()
{
    // Raises the event once per path. hasArrived is true until StartPath has run, so an incomplete
    // object returns here before objectData is used.
    if (std::exchange(hasArrived, true)) return;
    FieldCameraControl* camera = objectData->IsSelf() ? FieldCameraControl::Current() : nullptr;
    if (camera) camera->CancelResetCameraTransform();
    onMoveArrived();
}

Vec3 RemoteObjectController::StepToward(Vec3 position, float length) const
{
    // With a collider the height is left to gravity and the ground in MoveCollider, so the step is
    // horizontal.
    return MoveTowards(position, MovesByCollider() ? Vec3(moveTarget.x, position.y, moveTarget.z) : moveTarget, length);
}

void RemoteObjectController::ApplyStep(Vec3 current, Vec3 next, float delta)
{
    if (MovesByCollider()) return MoveCollider(current, next, delta);
    if (objectData->IsMoveCharacter() && !objectData->IsGravityNeglect) {
        rayCastTime -= delta;
        if (rayCastTime < 0) {
            next = GroundPoint(next, true);
            rayCastTime = RayCastWaitTime();
        } else {
            // Between two searches the object keeps its height, because the target's height says
            // nothing about the ground on the way.
            next.y = current.y;
        }
    }
    transform.SetPosition(next);
}

void RemoteObjectController::MoveCollider(Vec3 current, Vec3 next, float delta)
{
    if (isClientMasterMove) next = BeforeWalls(PhysicsOf(object.GetScene()), current, next);
    Mover& body = *objectData->CharacterCtrl;
    const Vec3 move(next.x - current.x, -objectData->FallVelocity * FramesIn(delta), next.z - current.z);
    body.Move(move);

    // With the step at height 2 and the ground ahead at 1.2 the drop is 0.8, enough for a step
    // down. If no ground is found, GroundPoint returns the point itself and the drop is at most
    // 0.5, which is too little.
    const float drop = next.y - GroundPoint(next + Normalized(move) * stepDownLookAhead, false).y;
    Vec3 place = transform.Position();
    // The body must also have sunk since the last step, so an object that merely stands at an edge
    // doesn't play the motion.
    if (drop >= stepDownHeight && prevPosition.y - place.y > 0.01f) {
        if (objectData->ActionCtrl) objectData->ActionCtrl->StartAction(ACTION_ID::F_STEP_DOWN_LP);
    } else {
        LeaveStepDown();
    }
    if (drop < -sunkLimit) {
        // Only upwards: on a slope the capsule rests above the ground below its middle, and would be pushed back.
        const auto ground = GroundUnder(place + Vec3(body.center), body.height / 2);
        if (ground && ground->point.y > place.y) {
            place.y = ground->point.y;
            transform.SetPosition(place);
        }
    }
    // Stored after the correction, so that being lifted out of the ground isn't taken for a
    // descent later.
    prevPosition = place;
}

void RemoteObjectController::LeaveStepDown()
{
    // Entering the active state anew replaces the looping motion. The test matters because
    // MoveCollider calls this on nearly every step.
    if (objectData->MotionCtrl && objectData->MotionCtrl->IsNowPlayingMotion(MOTION_ID::F_STEP_DOWN_LP))
        State()->ForceChangeStateAndUpdate(State()->GetActiveState());
}

Vec3 RemoteObjectController::GroundPoint(Vec3 point, bool setGroundInfo)
{
    const auto ground = GroundUnder(point, groundRayLift);
    // Without ground the point keeps its height.
    if (!ground) return point;
    // Set only for places the object is about to take, not for way points or the look ahead.
    if (setGroundInfo) objectData->GroundInfo->Set(*ground);
    return {point.x, ground->point.y, point.z};
}

/// Seconds until the next search for the ground. Objects that are far away or out of view search less often.
float RemoteObjectController::RayCastWaitTime() const
{
    float factor = 1;
    if (const Camera* camera = Camera::Main()) {
        const Vec3 fromCamera = transform.Position() - camera->transform.Position(),
                   ahead = camera->transform.Forward();
        const float distance = glm::length(fromCamera);
        factor = distance > 150 ? 8 : distance > 80 ? 4 : distance > 50 ? 2 : distance > 30 ? 1 : 0.5f;
        if (glm::dot(fromCamera, ahead) < 0)
            factor *= 4;
        else if (std::abs(DeltaAngle(YawOf(ahead), YawOf(fromCamera))) < camera->fieldOfView + 20)
            factor *= objectData->IsPlayer() ? 0.2f : 0.5f;
        else
            factor *= 2;
    }
    // With a wait of 0.25 seconds, a player in view 20 units away has the factor 0.5 * 0.2 = 0.1
    // and searches every 0.025 seconds. An object 100 units away behind the camera has 4 * 4 = 16,
    // and its 4 seconds are cut to 2.5.
    return std::clamp(rayCastWaitTime * factor, 0.01f, 2.5f);
}

void RemoteObjectController::RequestMoveAction()
{
    // Walking must not replace the crossing, which SetMoveTarget ends at a normal segment.
    if (!State()->IsInOrRequested(CROSS_RIVER)) Enter(MOVE_REMOTE);
}

void RemoteObjectController::RequestNormalAction(bool isForceIdle)
{
    ObjectStateController& state = *State();
    // An object that is still moving goes on with its move action unless idle is forced.
    if (!isForceIdle && state.IsMoving()) return RequestMoveAction();
    if (state.IsRotating()) {
        if (state.GetActiveState() != ROTATION_REMOTE) state.RequestState(ROTATION_REMOTE);
    } else if (!state.IsAppearing()) {
        Enter(IDLE);
    }
}

void RemoteObjectController::Enter(OBJECT_STATE wanted)
{
    ObjectStateController& state = *State();
    // The flag is used up by the first state entered after the path began; later ones are ordinary
    // requests.
    if (!std::exchange(IsForceMoveRequest, false))
        state.RequestState(wanted);
    else if (state.GetActiveState() != wanted)
        state.ForceChangeState(wanted);
}

void RemoteObjectController::UpdatePositionC2A(float delta)
{
    const auto& field = FieldManager::GetInstance();
    const Vec3 position = transform.Position();
    if (!field || GameMainObject::IsOfflineMode()) return;
    if (SquaredDistance(reportedPosition, position) < field->ManagerInfo.C2AMoveUpdateLength) return;
    // Runs only while the object is far enough from the last reported position, so one that stands
    // still sends nothing.
    reportTimer -= delta;
    if (reportTimer > 0) return;
    reportTimer = field->ManagerInfo.C2AMoveUpdateInterval;
    reportedPosition = position;
    Sender().Send(C2A_block_update_position{c3sVectorDirection(position, TruncateTo<int>(objectData->Yaw()))});
}

} // namespace yondel

/*
 * Moves a yondel after its player, on the ground or through the air. OnUpdate chooses between
 * StepAside, when a character stands too close, and Follow; both turn the yondel with WalkAlong
 * and pass the new point through OverGround, which sets the height and alone switches between
 * walking, jumping and gliding. A target position outranks both the player and the avoiding. While
 * the REACTION state is active, which RequestWarpAction asks for, OnUpdate doesn't move the
 * yondel.
 */
#include "field/objects/data/yondel_move_controller.h"

#include "characters/models/actions/action_id.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/ground.h"
#include "field/objects/states/object_state_controller.h"

namespace yondel {
namespace {

constexpr float glideSpeed = 8, turnSpeed = 3, gravity = 9.8f;
constexpr float jumpMaxHeight = 15, jumpTime = 0.5f;
constexpr float idleMotionTime = 0.5f; // seconds for which the walking motion continues after a stop
constexpr float warpActionWaitTime = 3.5f;

constexpr float Square(float value) { return value * value; }
float SquaredHorizontalDistance(Vec3 a, Vec3 b) { return SquaredDistance(Horizontal(a), Horizontal(b)); }

} // namespace

void YondelMoveController::OnUpdate()
{
    if (!targetCharacter || !yondelFieldData || !yondelFieldData->StateCtrl) return;
    const float delta = object.GetScene().time.delta;
    if (!inTheWay) {
        // While someone is in the way no search runs and the time stands still, so after StepAside
        // lets go, the next search comes about a second later.
        if (searchTimeLate <= 0) SearchCharacterInTheWay();
        searchTimeLate -= delta;
    }
    if (yondelFieldData->StateCtrl->GetActiveState() == OBJECT_STATE::REACTION) return;
    const bool flies = moveState != MOVE_STATE::WALK; // a flying yondel doesn't disturb characters below it
    if (inTheWay && !targetPosition && !flies)
        StepAside(delta);
    else
        Follow(delta);
}

void YondelMoveController::SearchCharacterInTheWay()
{
    searchTimeLate = 1;
    const auto& field = FieldManager::GetInstance();
    if (!field) return;
    // With a body radius of 0.5 this finds characters closer than 3 units, while StepAside is
    // content with 1. One found at 2.5 is therefore let go without a move.
    float nearest = 2 * yondelFieldData->BodyRadius + 2;
    for (const auto& [id, character] : field->CharacterList) {
        if (!character || character->IsSelf()) continue;
        const float distance = HorizontalDistance(character->Position(), transform.Position());
        if (distance >= nearest) continue;
        nearest = distance;
        inTheWay = character;
    }
}

void YondelMoveController::Follow(float delta)
{
    ObjectStateController& state = *yondelFieldData->StateCtrl;
    Vec3 place = transform.Position();
    const Vec3 goal = targetPosition.value_or(targetCharacter->Position());
    const float distanceSquared = SquaredHorizontalDistance(place, goal);
    // The limits are squares: 0.1 is about 0.32 units from a target position, and a start distance
    // of 3 becomes 9.
    const float nearSquared =
        targetPosition ? 0.1f : Square(OrEmpty(yondelFieldData->YondelLevelData).movementStartDistance);
    if (moveState != MOVE_STATE::WALK || distanceSquared > nearSquared) {
        const float speed = moveState == MOVE_STATE::WALK ? yondelFieldData->ActualMoveSpeed() : glideSpeed;
        WalkAlong(goal - place, delta);
        place = MoveTowards(place, Vec3(goal.x, place.y, goal.z), speed * delta);
    } else {
        place = targetPosition.value_or(place);
        // Counts down only while another state is active. WalkAlong refills it on the ground, so a
        // short halt doesn't break off the walking motion.
        if (state.GetActiveState() != OBJECT_STATE::IDLE && (idleCountdown -= delta) < 0)
            state.RequestState(OBJECT_STATE::IDLE);
    }
    transform.SetPosition(OverGround(place, distanceSquared));
}

void YondelMoveController::StepAside(float delta)
{
    const Vec3 place = transform.Position(), away = Horizontal(place - inTheWay->Position());
    const float distance = glm::length(away);
    if (distance >= 2 * yondelFieldData->BodyRadius) {
        inTheWay = nullptr;
        return;
    }
    // At the same position as the character, any direction will do.
    const Vec3 escape = (Near(away, Vec3(0)) ? transform.Forward() : away / distance) - upAxis * (gravity * delta);
    WalkAlong(escape, delta);
    transform.SetPosition(OverGround(place + escape * (yondelFieldData->ActualMoveSpeed() * delta), distance));
}

void YondelMoveController::WalkAlong(Vec3 direction, float delta)
{
    if (moveState == MOVE_STATE::WALK) idleCountdown = idleMotionTime;
    // At 60 frames a second the share is 3 / 60 = 0.05 of the remaining turn per frame.
    if (!Near(Horizontal(direction), Vec3(0)))
        transform.SetRotation(Slerp(transform.Rotation(), LookAlong(Horizontal(direction)), turnSpeed * delta));
    yondelFieldData->StateCtrl->RequestState(OBJECT_STATE::MOVE_REMOTE);
}

Vec3 YondelMoveController::OverGround(Vec3 point, float distanceValue)
{
    const auto ground = GroundUnder(point, yondelFieldData->Height);
    // Without ground the old height stays, and the jump or glide doesn't advance.
    if (!ground) return {point.x, transform.Position().y, point.z};
    const YondelLevelTableData& level = OrEmpty(yondelFieldData->YondelLevelData);
    const float jumpAt = Square(level.jumpStartDistance), landAt = Square(level.landingDistance);
    float flight = 0; // share of the greatest height
    switch (moveState) {
    case MOVE_STATE::WALK:
        if (distanceValue > jumpAt) moveState = MOVE_STATE::JUMP;
        break;
    case MOVE_STATE::JUMP:
        flight = riseTime / jumpTime;
        if (riseTime > jumpTime) {
            riseTime = 0;
            moveState = MOVE_STATE::GLIDE;
        }
        riseTime += object.GetScene().time.delta;
        break;
    case MOVE_STATE::GLIDE:
        // Landing at 3 and jumping at 10 give the squares 9 and 100: a value of 54.5 lies half way
        // and means 7.5 units above the ground. So the yondel sinks as it comes nearer.
        flight = InverseLerp(landAt, jumpAt, distanceValue);
        if (distanceValue < landAt) moveState = MOVE_STATE::WALK;
        break;
    }
    return {point.x, ground->point.y + Lerp(0.0f, jumpMaxHeight, flight), point.z};
}

void YondelMoveController::SetWarpPosition(Vec3 point)
{
    if (!yondelFieldData) return;
    const float distance = glm::distance(transform.Position(), point);
    // The distance has to be measured before this move. The move itself matters when OverGround
    // finds no ground, because it then keeps the transform's height, which is now that of the
    // point.
    transform.SetPosition(point);
    transform.SetPosition(OverGround(point, distance));
}

Routine YondelMoveController::RequestWarpAction()
{
    if (yondelFieldData && yondelFieldData->StateCtrl)
        yondelFieldData->StateCtrl->RequestState(OBJECT_STATE::REACTION, ReactionExtend{ACTION_ID::F_YONDEL_JUMP});
    // The wait runs even if no reaction could be requested, so the caller's timing is the same.
    co_await Seconds(warpActionWaitTime);
}

} // namespace yondel

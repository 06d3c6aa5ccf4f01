/*
 * Runs each fighter state on a countdown. OnStartState() plays the state's animation and loads
 * timeLeft, OnUpdateState() counts it down and requests the follow-up state from the controller,
 * and OnStateEnd() takes back the rush power. All three read the controller's CurrentState, so it
 * must already hold the new state at the start and still hold the old one at the end.
 */
#include "yondel/battle/driving/object_states.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/yondel_battle_manager.h"

namespace yondel {

namespace {

using State = YONDELBATTLE_OBJECT_STATE;

constexpr float jumpStartTime = 0.15f, jumpTime = 0.65f;
constexpr float insert_pool_time = 3;
constexpr float default_rush_speed = 20, defual_rush_time = 1.5f;

// ActionOfYondels: yondels play the action, monsters the motion
enum class Plays { Nothing, Motion, Action, ActionOfYondels };

struct StateRow {
    Plays plays = Plays::Nothing;
    MOTION_ID motion{};
    float seconds = 0; // 0: unlimited, or set in OnStartState()
};

// States that fall to the default get no animation here: MOVE chooses its own in UpdateMove(),
// ATTACK_MOTION takes it from the request. A state with 0 seconds simply counts below zero, which
// matters only to the states that OnUpdateState() lists.
StateRow RowOf(State state)
{
    switch (state) {
    case State::IDLE:
    case State::POOL:
        return {Plays::Action, B_IDLE};
    case State::JUMP:
        return {Plays::Motion, CB_JUMP_START, jumpTime};
    case State::ADS_START:
        return {Plays::Motion, CB_BATTERY_MODE_START, 1};
    case State::ADS_IDLE:
        return {Plays::Motion, CB_BATTERY_MODE_IDLE};
    case State::ADS_FIRE:
        return {Plays::Motion, CB_BATTERY_MODE_FIRE, 2};
    case State::DEAD:
        return {Plays::ActionOfYondels, B_DEATH_ST};
    case State::DEAD_LOOP:
        return {Plays::ActionOfYondels, B_DEATH_LP, insert_pool_time};
    case State::AWAKENING:
        return {Plays::Motion, B_AWAKENING};
    case State::FRENZY:
        return {Plays::Motion, B_FRENZY};
    default:
        return {};
    }
}

// RoleData tells yondels from monsters. A fighter without the matching controller plays nothing;
// there is no fallback to the other one.
void Play(const YondelBattleBattleData& fighter, const StateRow& row)
{
    const bool isAction =
        row.plays == Plays::Action || (row.plays == Plays::ActionOfYondels && static_cast<bool>(fighter.RoleData));
    if (isAction && fighter.ActionCtrl)
        fighter.ActionCtrl->StartAction(row.motion);
    else if (!isAction && row.plays != Plays::Nothing && fighter.MotionCtrl)
        fighter.MotionCtrl->RequestMotion(row.motion);
}

MOTION_ID MoveMotion(const YondelBattleBattleData& fighter, Vec3 direction)
{
    if (!fighter.RoleData) return B_RUN;
    switch (AnalyseDirection4(direction)) {
    case YondelBattleMoveDirectionEnum::Left:
        return CB_WALK_LEFT;
    case YondelBattleMoveDirectionEnum::Right:
        return CB_WALK_RIGHT;
    case YondelBattleMoveDirectionEnum::Back:
        return CB_WALK_BACK;
    default:
        return B_RUN;
    }
}

void UpdateMove(YondelBattleFieldCharacterController& controller)
{
    if (!controller.IsMoving()) controller.RequestChangeState(State::IDLE);
    const auto& motion = controller.BattleData->MotionCtrl;
    const MOTION_ID wanted = MoveMotion(*controller.BattleData, controller.GetCurrentInputLocalMoveDirection());
    // Requested only on a change, or the motion would be asked for anew each frame.
    if (motion && !motion->IsNowPlayingMotion(wanted)) motion->RequestMotion(wanted);
}

} // namespace

// Gives only four of the eight values. (0.5, 0, -0.8) is Back, and a zero vector counts as Right.
YondelBattleMoveDirectionEnum AnalyseDirection4(Vec3 direction)
{
    using enum YondelBattleMoveDirectionEnum;
    if (std::abs(direction.z) <= std::abs(direction.x)) return direction.x >= 0 ? Right : Left;
    return direction.z > 0 ? Forward : Back;
}

void YondelBattleObjectStates::OnStartState(YondelBattleFieldCharacterController& controller)
{
    const YondelBattleBattleData& fighter = *controller.BattleData;
    const YONDELBATTLEREQUESTSTATE& current = controller.CurrentState;
    const StateRow row = RowOf(current.state);
    Play(fighter, row);
    timeLeft = row.seconds;
    hasJumped = false;
    // Without a motion controller the length is 0, so DEAD passes on to DEAD_LOOP at the next
    // update.
    const auto lengthOf = [&](MOTION_ID motion) {
        return fighter.MotionCtrl ? fighter.MotionCtrl->GetMotionTime(motion) : 0;
    };
    switch (current.state) {
    case State::RUSH:
        controller.PotentialRushPower = default_rush_speed;
        timeLeft = defual_rush_time;
        // The rush lasts just long enough to cover the skill's range: 80 at a speed of 40 takes 2
        // s. The check for a positive speed also guards the division.
        if (current.skill && current.skill->bulletSpeed > 0) {
            controller.PotentialRushPower = current.skill->bulletSpeed;
            timeLeft = current.skill->damageRange / current.skill->bulletSpeed;
        }
        break;
    case State::DEAD:
        timeLeft = lengthOf(B_DEATH_ST);
        break;
    case State::ATTACK_MOTION:
        timeLeft = lengthOf(current.motionID);
        // A positive time implies that MotionCtrl exists, as lengthOf() gives 0 without it.
        if (timeLeft > 0) fighter.MotionCtrl->RequestMotion(current.motionID);
        break;
    case State::AWAKENING:
    case State::FRENZY:
        controller.IsDisabledHate = false;
        break;
    default:
        break;
    }
}

void YondelBattleObjectStates::OnUpdateState(YondelBattleFieldCharacterController& controller, float seconds)
{
    const State state = controller.CurrentState.state;
    timeLeft -= seconds;
    if (state == State::MOVE) return UpdateMove(controller);
    // The take-off comes 0.15 s into the jump, when timeLeft has dropped from 0.65 to 0.5.
    // hasJumped keeps later frames from setting the power again.
    if (state == State::JUMP && !hasJumped && timeLeft <= jumpTime - jumpStartTime) {
        hasJumped = true;
        controller.SetupJumpPower(0);
    }
    if (timeLeft > 0) return;
    switch (state) {
    case State::ADS_START:
    case State::ADS_FIRE:
        controller.RequestChangeState(State::ADS_IDLE);
        break;
    case State::DEAD:
        controller.RequestChangeState(State::DEAD_LOOP);
        break;
    case State::ATTACK_MOTION:
        // The attack ran on the motion controller, while IDLE starts an action on the other one,
        // so the motion is set back here.
        if (const auto& motion = controller.BattleData->MotionCtrl) motion->RequestMotion(B_IDLE);
        [[fallthrough]];
    case State::JUMP:
    case State::RUSH:
        controller.RequestChangeState(State::IDLE, nullptr, true);
        break;
    case State::DEAD_LOOP: {
        const auto& battle = YondelBattleManager::GetInstance();
        const std::uint32_t id = controller.BattleData->ObjectID;
        // Only AI fighters go to the pool. Others stay in DEAD_LOOP, and this check repeats on
        // each update.
        if (!battle || !battle->IsAICharacter(id)) break;
        controller.RequestChangeState(State::POOL);
        battle->MoveAIToPool(id);
        break;
    }
    default:
        break;
    }
}

// If this were skipped, Move() would go on adding the rush to every step.
void YondelBattleObjectStates::OnStateEnd(YondelBattleFieldCharacterController& controller)
{
    if (controller.CurrentState.state == State::RUSH) controller.PotentialRushPower = 0;
}

} // namespace yondel

/*
 * Drives one fighter frame by frame: movement first, then its state, then a check for falling out
 * of the world. Inputs and server messages don't switch the state themselves; they leave a request
 * in RequestState, which OnUpdateState() carries out and announces through events.
 * RequestChangeState() holds requests to the priorities unless forced, whereas several methods
 * write RequestState directly to get past them. OnUpdate() does nothing until SetupBattleData()
 * has supplied BattleData and the mover.
 */
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"

#include "engine/physics/mover.h"
#include "engine/scene.h"
#include "input_sound/sound/sound_manager.h"
#include "net/vectors.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/yondel_battle_manager.h"

namespace yondel {

using State = YONDELBATTLE_OBJECT_STATE;

namespace {

constexpr float lowest_height = -100;

} // namespace

void YondelBattleFieldCharacterController::SetupBattleData(YondelBattleBattleData& battleData)
{
    BattleData = &battleData;
    battleData.IsCharacterDead = [self = Ref(this)] { return !self || self->IsDead(); };
    mover = object.Get<Mover>();
    RequestChangeState(State::IDLE); // without a state the yondel would play its walking motion on the spot
}

// The table is indexed by the state's numeric value, so it has to be kept in step with the order
// of YONDELBATTLE_OBJECT_STATE. Priorities don't simply rise with the index: the last three
// entries, 4, 2 and 3, rank between the 1 and the 5 near the start.
int YondelBattleFieldCharacterController::GetStatePriority(State state)
{
    constexpr int priorities[] = {0, 1, 1, 5, 10, 50, 51, 51, 60, 100, 101, 999, 4, 2, 3};
    return priorities[static_cast<int>(state)];
}

// Equal priorities may replace each other: 51 gives way to another 51, but 50 can't replace 51.
bool YondelBattleFieldCharacterController::CanStateOverride(State current, State requested)
{
    return GetStatePriority(requested) >= GetStatePriority(current);
}

// The new state has to equal or outrank both the pending request and the running state, so a weak
// request can't push out a stronger one that still waits for the update.
bool YondelBattleFieldCharacterController::CanChangeState(State state, bool allowSame) const
{
    if (!allowSame && (state == RequestState.state || state == CurrentState.state)) return false;
    return CanStateOverride(RequestState.state, state) && CanStateOverride(CurrentState.state, state);
}

bool YondelBattleFieldCharacterController::RequestChangeState(
    State state, Row<YondelBattleSkillData> skill, bool force, bool allowSame)
{
    if (!force && !CanChangeState(state, allowSame)) return false;
    RequestState.state = state;
    RequestState.skill = skill;
    return true;
}

bool YondelBattleFieldCharacterController::RequestJump(bool force)
{
    const bool isAccepted = RequestChangeState(State::JUMP, nullptr, force);
    if (isAccepted) speedInAir = worldSpeed;
    return isAccepted;
}

// Starting to aim is subject to the priorities; ending it is not, and overwrites whatever request
// is pending.
bool YondelBattleFieldCharacterController::RequestChangeToAdsMode(bool active)
{
    if (active) return RequestChangeState(State::ADS_START);
    RequestState.state = State::IDLE;
    return true;
}

void YondelBattleFieldCharacterController::RequestAttackMotion(MOTION_ID id)
{
    RequestState.state = State::ATTACK_MOTION;
    RequestState.motionID = id;
}

// Asking has an effect: a positive answer also queues MOVE. The same state is allowed because a
// fighter that keeps driving is already in MOVE and would otherwise be refused.
bool YondelBattleFieldCharacterController::CanHorizonalMoveByHumanInput()
{
    if (IsDead() || RequestState.state == State::JUMP) return false;
    return RequestChangeState(State::MOVE, nullptr, false, true);
}

bool YondelBattleFieldCharacterController::IsDead() const
{
    // A death that is only requested counts at once, so driving input is refused before the update
    // carries it out.
    if (RequestState.state == State::DEAD) return true;
    return CurrentState.state >= State::DEAD && CurrentState.state <= State::POOL;
}

bool YondelBattleFieldCharacterController::IsAdsMode() const
{
    return CurrentState.state >= State::ADS_START && CurrentState.state <= State::ADS_FIRE;
}

void YondelBattleFieldCharacterController::OnUpdate()
{
    if (!BattleData || !mover) return;
    const float seconds = object.GetScene().time.delta;
    if (isLocal)
        MoveLocally(seconds);
    else
        FollowRemote(seconds);
    OnUpdateState();
    if (transform.Position().y < lowest_height) ResetPosition();
}

void YondelBattleFieldCharacterController::OnUpdateState()
{
    if (RequestState.state != State::NONE) {
        // The old state ends while CurrentState still holds it. The request is emptied before the
        // new state starts, so a request made by OnStartState() or by an event's listener is kept
        // for the next update.
        YondelBattleObjectStates::OnStateEnd(*this);
        const State previous = CurrentState.state;
        CurrentState = std::exchange(RequestState, {});
        states.OnStartState(*this);
        OnStateChanged(previous, CurrentState.state);
    }
    if (BattleData) states.OnUpdateState(*this, object.GetScene().time.delta);
}

void YondelBattleFieldCharacterController::OnStateChanged(State previous, State current)
{
    switch (current) {
    case State::IDLE:
        if (std::exchange(hasAimed, false)) onADSModeOff(); // a rush cuts aiming short, too
        if (previous >= State::DEAD && previous <= State::POOL) {
            onRevival();
            mover->SetEnabled(true);
            if (BattleData->IsSelf()) SoundManager::ChangeMixerSnapshot("Default", 0.1f);
        }
        break;
    case State::JUMP:
        Report(UpdateType::jump);
        break;
    case State::ADS_START:
        hasAimed = true;
        onAdsModeStart();
        break;
    case State::ADS_IDLE:
        onADSModeOn();
        break;
    case State::DEAD:
        mover->SetEnabled(false);                        // shots no longer hit the dead fighter
        if (!isLocal) localSpeed = worldSpeed = Vec3(0); // the dead fighter's client won't report a stop
        if (BattleData->IsSelf()) SoundManager::ChangeMixerSnapshot("Qvx_Test", 1);
        // Cleared because onADSModeOff is raised here in any case, and IDLE after the revival must
        // not raise it again.
        hasAimed = false;
        onADSModeOff();
        break;
    default:
        break;
    }
}

void YondelBattleFieldCharacterController::RequestHorizonalRotate(float degrees)
{
    if (!IsRushing()) requestingRotation = WrapAngle(requestingRotation + degrees);
}

void YondelBattleFieldCharacterController::LookAtTarget(Vec3 target)
{
    const Vec3 way = Horizontal(target - transform.Position());
    if (!IsRushing() && way != Vec3(0)) SyncEulerRotateYaw(YawOf(way));
}

void YondelBattleFieldCharacterController::SyncEulerRotateYaw(float yaw)
{
    requestingRotation = WrapAngle(yaw);
    transform.SetLocalRotation(Turn({0, requestingRotation, 0}));
}

// The yaw takes effect at once, but without `applyImmediatly` the position is only stored in
// remotePosition and the transform stays where it is.
void YondelBattleFieldCharacterController::SyncPositionAndRotation(Vec3 position, float yaw, bool applyImmediatly)
{
    remotePosition = position;
    SyncEulerRotateYaw(yaw);
    if (applyImmediatly) transform.SetPosition(position);
}

void YondelBattleFieldCharacterController::Sync(Vec3 position, float yaw, bool applyImmediatly)
{
    forwardInput = sidewaysInput = false;
    inputPower = worldSpeed = Vec3(0);
    SyncPositionAndRotation(position, yaw, applyImmediatly);
}

void YondelBattleFieldCharacterController::ResetPosition()
{
    Sync(DefaultPosition, requestingRotation, true);
    // Going to IDLE from a dead state would count as a revival, so a dead fighter is only moved.
    if (!IsDead()) RequestState.state = State::IDLE;
    Report(UpdateType::move);
}

void YondelBattleFieldCharacterController::OnRecvObjectSync(const yondelbattle_baseinformation_struct& information)
{
    Sync(s4cVector3(information.position), information.position.w, true);
    // Written past the priorities, so this also revives a dead fighter.
    RequestState.state = State::IDLE;
}

void YondelBattleFieldCharacterController::OnRecvPosition(const yondelbattle_object_position_sturct& received)
{
    namespace update = enum_yondelbattle_object_update_type;
    const Vec3 position = s4cVector3(received.position);
    const float yaw = received.position.w;
    // A sync keeps the previous value: after movestop and then sync it is still true, after move
    // and then sync it is false.
    isRemoteStopped = received.type == update::movestop || received.type == update::shootingmode ||
                      (received.type == update::sync && isRemoteStopped);
    // Late messages from before the destruction must not revive a destroyed fighter.
    if (IsDead() && received.type != update::sync) {
        // Report() sends a zero position with a rotation, which must not be taken for the
        // fighter's place.
        if (received.type != update::rotate) SyncPositionAndRotation(position, yaw, false);
        return;
    }
    switch (received.type) {
    case update::sync:
        Sync(position, yaw, true);
        RequestState.state = State::IDLE;
        break;
    case update::movestop:
        Sync(position, yaw, false);
        // A stop doesn't end aiming, jumping or rushing. Awakening and frenzy have to be ended here, since nothing else
        // ends them.
        RequestChangeState(State::IDLE, nullptr, CurrentState.state >= State::AWAKENING);
        break;
    case update::move:
        worldSpeed = s4cVector3(received.vec);
        RequestChangeState(State::MOVE);
        [[fallthrough]];
    case update::flowing:
    case update::touchground:
        SyncPositionAndRotation(position, yaw, false);
        break;
    case update::blowoff:
        SyncPositionAndRotation(position, yaw, false);
        RequestState.state = State::IDLE;
        break;
    case update::jump:
        // The jump takes over the worldSpeed known so far; the position in this message is not
        // used.
        RequestJump(true);
        break;
    case update::rotate:
        SyncEulerRotateYaw(yaw);
        break;
    case update::shootingmode:
        SyncPositionAndRotation(position, yaw, true);
        RequestState.state = received.state == 1 ? State::ADS_START : State::IDLE;
        break;
    default:
        break;
    }
}

void YondelBattleFieldCharacterController::Report(UpdateType type, Vec3 speed) const
{
    const auto& battle = YondelBattleManager::GetInstance();
    if (!isLocal || !battle) return;
    const Vec3 position = type == UpdateType::rotate ? Vec3(0) : transform.Position();
    battle->C2T_yondelbattle_update_position(
        BattleData->ObjectID, position, Angles(transform.LocalRotation()).y, speed, type, 0);
}

} // namespace yondel

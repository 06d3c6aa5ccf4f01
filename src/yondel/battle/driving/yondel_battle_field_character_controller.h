#pragma once
#include "core/yondel_behaviour.h"
#include "protocol/enums.h"
#include "protocol/structs.h"
#include "yondel/battle/driving/object_states.h"

#include "engine/event.h"
#include "engine/physics/physics.h"

namespace engine {
class Mover;
}

namespace yondel {

class YondelBattleBattleData;

/// Moves a fighter of a yondel battle and holds its state. Those of this client are driven here and reported to the
/// server; all others follow what that says.
class YondelBattleFieldCharacterController final : public YondelBehaviour {
public:
    using State = YONDELBATTLE_OBJECT_STATE;
    using UpdateType = enum_yondelbattle_object_update_type::type;

    void SetupBattleData(YondelBattleBattleData& battleData);
    Ref<YondelBattleBattleData> BattleData;
    /// Whether this client drives it.
    void SetAsLocalUpdate(bool local) { isLocal = local; }
    /// Where it goes back to when it falls out of the world.
    void SetupDefualtPosition(Vec3 position) { DefaultPosition = position; }
    Vec3 DefaultPosition{0};

    bool IsLockedOn = false;     // the player's aim is on it
    bool IsDisabledHate = false; // no AI goes for it

    // States.
    YONDELBATTLEREQUESTSTATE CurrentState, RequestState;
    /// Answers whether it is accepted; with `force` it always is.
    bool RequestChangeState(
        State state, Row<YondelBattleSkillData> skill = nullptr, bool force = false, bool allowSame = false);
    bool CanChangeState(State state, bool allowSame = false) const;
    static bool CanStateOverride(State current, State requested);
    static int GetStatePriority(State state);
    bool RequestJump(bool force);
    bool RequestChangeToAdsMode(bool active);
    void RequestAttackMotion(MOTION_ID id);
    /// Asks for the state in which it drives.
    bool CanHorizonalMoveByHumanInput();

    bool IsDead() const;
    bool IsAdsMode() const;
    bool IsChangingToAdsMode() const { return CurrentState.state == State::ADS_START; }
    /// It is on the ground or close to it.
    bool IsGroundActionLevel() const { return ground != Ground::None; }
    /// It floats, or has been in the air for a moment.
    bool IsFlowing() const;
    bool IsMoving() const { return localSpeed != Vec3(0); }
    /// Along its own axes.
    Vec3 GetCurrentInputLocalMoveDirection() const { return localSpeed; }
    float PotentialRushPower = 0; // speed that a rush adds
    /// It leaves the ground with the next step.
    void SetupJumpPower(float jumpExtend);

    // Driving.
    /// One frame's input, each -1, 0 or 1.
    void OnAddInputForce(int forward, int horizonal, bool fullSpeed);
    void RequestHorizonalRotate(float degrees);
    void LookAtTarget(Vec3 target);
    void SyncPositionAndRotation(Vec3 position, float yaw, bool applyImmediatly);
    /// Back to its default position.
    void ResetPosition();

    // What the server says of one that somebody else drives.
    void OnRecvPosition(const yondelbattle_object_position_sturct& position);
    void OnRecvObjectSync(const yondelbattle_baseinformation_struct& information);

    Event<> onAdsModeStart, onADSModeOn, onADSModeOff, onRevival;
    Event<std::uint64_t> onDead; // seconds until it comes back

private:
    enum class Ground { None, Close, Touching };
    struct Below {
        Vec3 point{0}, normal{0};
        float distance = 0; // from the feet
    };

    void OnUpdate() override;
    void OnUpdateState();
    void OnStateChanged(State previous, State current);
    bool IsRushing() const { return CurrentState.state == State::RUSH || RequestState.state == State::RUSH; }
    void Sync(Vec3 position, float yaw, bool applyImmediatly);
    void SyncEulerRotateYaw(float yaw);

    // Movement.
    void MoveLocally(float seconds);
    void FollowRemote(float seconds);
    void Accelerate(float seconds);
    void UpdateGravity(float seconds);
    void UpdateFloatingHeight(float seconds);
    void Land();
    std::optional<Below> BodyGround(float lift) const;
    void PushOffSlope(const std::optional<Hit>& straight, const Below& body, float seconds);
    void ApplyRotation();
    /// Gravity or floating, and a rush, on top of the way along the ground.
    void Move(Vec3 way, float seconds);
    void Report(UpdateType type, Vec3 speed = Vec3(0)) const;
    void ReportMovement(float seconds);

    Ref<Mover> mover;
    YondelBattleObjectStates states;
    bool isLocal = false;
    bool hasAimed = false; // and has yet to put the weapon down

    // x is to the right, z forward.
    Vec3 inputPower{0}; // -1 to 1
    bool forwardInput = false, sidewaysInput = false;
    Vec3 localSpeed{0}, worldSpeed{0};
    Vec3 speedInAir{0}; // with which it left the ground
    Vec3 slidingSpeed{0};
    float jumpPower = 0, fallSpeed = 0, floatStep = 0;
    Ground ground = Ground::None;
    float flowingTime = 0; // since it was on the ground
    float requestingRotation = 0, reportedYaw = 0;
    float untilReport = 0;
    bool hasToStop = false; // the others have yet to hear that it has come to rest

    Vec3 remotePosition{0};
    bool isRemoteStopped = false;
};

} // namespace yondel

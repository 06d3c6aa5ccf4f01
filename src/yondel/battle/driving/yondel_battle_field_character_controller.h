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

/// Moves a fighter of a yondel battle and holds its state. Fighters of this client are driven here and reported to the
/// server; all others follow the server's messages.
class YondelBattleFieldCharacterController final : public YondelBehaviour {
public:
    using State = YONDELBATTLE_OBJECT_STATE;
    using UpdateType = enum_yondelbattle_object_update_type::type;

    void SetupBattleData(YondelBattleBattleData& battleData);
    Ref<YondelBattleBattleData> BattleData;
    /// `local` means that this client drives the fighter.
    void SetAsLocalUpdate(bool local) { isLocal = local; }
    /// The fighter is put back there if it falls out of the world.
    void SetupDefualtPosition(Vec3 position) { DefaultPosition = position; }
    Vec3 DefaultPosition{0};

    bool IsLockedOn = false;     // the player's auto-aim has locked on to the fighter
    bool IsDisabledHate = false; // AIs don't attack the fighter

    // The fighter's present state, and requests for another one.
    YONDELBATTLEREQUESTSTATE CurrentState, RequestState;
    /// Returns whether the request is accepted; with `force` it always is.
    bool RequestChangeState(
        State state, Row<YondelBattleSkillData> skill = nullptr, bool force = false, bool allowSame = false);
    bool CanChangeState(State state, bool allowSame = false) const;
    static bool CanStateOverride(State current, State requested);
    static int GetStatePriority(State state);
    bool RequestJump(bool force);
    bool RequestChangeToAdsMode(bool active);
    void RequestAttackMotion(MOTION_ID id);
    /// Requests the driving state and returns whether the fighter can drive.
    bool CanHorizonalMoveByHumanInput();

    bool IsDead() const;
    bool IsAdsMode() const;
    bool IsChangingToAdsMode() const { return CurrentState.state == State::ADS_START; }
    /// Whether the fighter is on the ground or close to it.
    bool IsGroundActionLevel() const { return ground != Ground::None; }
    /// Whether the fighter floats, or has been in the air for a moment.
    bool IsFlowing() const;
    bool IsMoving() const { return localSpeed != Vec3(0); }
    /// In the fighter's local axes.
    Vec3 GetCurrentInputLocalMoveDirection() const { return localSpeed; }
    float PotentialRushPower = 0; // additional speed during a rush
    /// The fighter leaves the ground in the next frame.
    void SetupJumpPower(float jumpExtend);

    // Inputs that drive the fighter.
    /// The input of one frame; each axis is -1, 0 or 1.
    void OnAddInputForce(int forward, int horizonal, bool fullSpeed);
    void RequestHorizonalRotate(float degrees);
    void LookAtTarget(Vec3 target);
    void SyncPositionAndRotation(Vec3 position, float yaw, bool applyImmediatly);
    /// Puts the fighter back to its default position.
    void ResetPosition();

    // Messages from the server. OnRecvPosition() is called only for fighters that other clients drive.
    void OnRecvPosition(const yondelbattle_object_position_sturct& position);
    void OnRecvObjectSync(const yondelbattle_baseinformation_struct& information);

    Event<> onAdsModeStart, onADSModeOn, onADSModeOff, onRevival;
    Event<std::uint64_t> onDead; // seconds until the respawn

private:
    enum class Ground { None, Close, Touching };
    struct Below {
        Vec3 point{0}, normal{0};
        float distance = 0; // from the fighter's feet to the ground
    };

    void OnUpdate() override;
    void OnUpdateState();
    void OnStateChanged(State previous, State current);
    bool IsRushing() const { return CurrentState.state == State::RUSH || RequestState.state == State::RUSH; }
    void Sync(Vec3 position, float yaw, bool applyImmediatly);
    void SyncEulerRotateYaw(float yaw);

    // Steps of the fighter's movement in each frame.
    void MoveLocally(float seconds);
    void FollowRemote(float seconds);
    void Accelerate(float seconds);
    void UpdateGravity(float seconds);
    void UpdateFloatingHeight(float seconds);
    void Land();
    std::optional<Below> BodyGround(float lift) const;
    void PushOffSlope(const std::optional<Hit>& straight, const Below& body, float seconds);
    void ApplyRotation();
    /// Moves along the ground by `way`, and adds gravity or floating and the speed of a rush.
    void Move(Vec3 way, float seconds);
    void Report(UpdateType type, Vec3 speed = Vec3(0)) const;
    void ReportMovement(float seconds);

    Ref<Mover> mover;
    YondelBattleObjectStates states;
    bool isLocal = false;
    bool hasAimed = false; // still aiming, so that onADSModeOff has to follow

    // x points to the right, z forward.
    Vec3 inputPower{0}; // from -1 to 1
    bool forwardInput = false, sidewaysInput = false;
    Vec3 localSpeed{0}, worldSpeed{0};
    Vec3 speedInAir{0}; // the speed at which the fighter left the ground
    Vec3 slidingSpeed{0};
    float jumpPower = 0, fallSpeed = 0, floatStep = 0;
    Ground ground = Ground::None;
    float flowingTime = 0; // seconds since the last contact with the ground
    float requestingRotation = 0, reportedYaw = 0;
    float untilReport = 0;
    bool hasToStop = false; // other clients haven't been told yet that the fighter is at rest

    Vec3 remotePosition{0};
    bool isRemoteStopped = false;
};

} // namespace yondel

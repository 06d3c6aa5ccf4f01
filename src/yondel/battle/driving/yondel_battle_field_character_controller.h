#pragma once
#include "core/yondel_behaviour.h"
#include "protocol/forward.h"
#include "yondel/battle/driving/object_states.h"

#include "engine/event.h"

namespace yondel {

class YondelBattleBattleData;

/// Moves a fighter of a yondel battle and holds its state. Those of this client are driven here and reported; all
/// others follow what the server says.
class YondelBattleFieldCharacterController : public YondelBehaviour {
public:
    using Controller = YondelBattleFieldCharacterController;
    using State = YONDELBATTLE_OBJECT_STATE;

    void SetupBattleData(YondelBattleBattleData& battleData);
    Ref<YondelBattleBattleData> BattleData;
    /// Whether this client drives it.
    void SetAsLocalUpdate(bool local);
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
    bool CanChangeState(State state) const;
    static bool CanStateOverride(State current, State requested);
    static int GetStatePriority(State state);
    bool RequestJump(bool force);
    bool RequestChangeToAdsMode(bool active);
    void RequestAttackMotion(MOTION_ID id);
    bool CanHorizonalMoveByHumanInput();

    bool IsDead() const;
    bool IsAdsMode() const;
    bool IsChangingToAdsMode() const;
    /// It is on the ground or close to it.
    bool IsGroundActionLevel() const;
    /// It floats, or has been in the air for a moment.
    bool IsFlowing() const;
    bool IsMoving() const;
    /// Along its own axes.
    Vec3 GetCurrentInputLocalMoveDirection() const;

    // Driving.
    /// One frame's input, each -1, 0 or 1.
    void OnAddInputForce(int forward, int horizonal, bool fullSpeed);
    /// Degrees per second.
    void RequestHorizonalRotate(float yawRate);
    void LookAtTarget(Vec3 target);
    void SyncPositionAndRotation(Vec3 position, float yaw, bool applyImmediatly);
    /// Back to its default position.
    void ResetPosition();

    // What the server says of one that somebody else drives.
    void OnRecvPosition(const yondelbattle_object_position_sturct& position);
    void OnRecvObjectSync(const yondelbattle_baseinformation_struct& information);

    Event<> onAdsModeStart, onADSModeOn, onADSModeOff, onRevival;
    Event<std::uint64_t> onDead; // seconds until it comes back
};

} // namespace yondel

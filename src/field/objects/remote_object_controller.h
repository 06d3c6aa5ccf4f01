#pragma once
#include "core/yondel_behaviour.h"
#include "protocol/structs.h"

#include "engine/event.h"

namespace yondel {

class BattleObjectData;
class ObjectStateController;
class YondelObjectData;
enum class OBJECT_STATE;

/// Applies the servers' messages about an object: walks, skills, hits and its death. It also moves the player's own
/// character, and reports its position.
class RemoteObjectController : public YondelBehaviour {
public:
    using Path = std::vector<vector3_struct>;  // the first point is the start
    using States = std::vector<std::uint32_t>; // enum_battle_move_state of each segment; missing states mean normal
    static constexpr float MoveSpeedLimit = 100;

    /// Walks the path so that the object arrives at this server time.
    void OnRecvMoveNotify(std::uint64_t time, const Path& positions, bool forceStateChange, bool isClientMasterMove);
    void OnRecvMoveNotify(std::uint64_t time, const States& states, const Path& positions, bool forceStateChange,
        bool isClientMasterMove);
    /// Walks the path in `moveTime` seconds.
    void OnColosseumReplayMove(float moveTime, const States& states, const Path& positions, bool forceStateChange);
    /// Walks to the point at the object's own speed, and then turns in the point's direction.
    void OnRecvMoveCancelNotify(const vector3_direction_struct& point);
    void OnRecvTeleport(Vec3 position);
    /// Stops the object where it is.
    void ResetMoveAndRotate();
    void OnSetUpStartPosition();

    // Both methods store a move for an object that isn't complete yet, until the object starts or Renotify is called.
    void StackMoveData(std::uint64_t moveTime, const States& states, const Path& positions, bool forceStateChange);
    void StackReplayMoveData(float moveTime, const States& states, const Path& positions, bool forceStateChange);
    void Renotify();

    bool isArrived() const { return hasArrived; }
    Event<> onMoveArrived;
    std::uint32_t ObjectID() const;
    bool IsUseCollision = true; // only the player's own character has collisions
    bool IsForceMoveRequest = false;
    std::optional<float> angleAfterMovement;

    // Messages from the server during a battle.
    void OnRecvUseSkillNotify(const battle_skill_struct& skill, YondelObjectData* target);
    void OnRecvSkillAction(const battle_skillaction_struct& skillAction, YondelObjectData* target);
    void OnRecvSkillRetarget(
        const battle_skillaction_struct& skillAction, YondelObjectData* target, std::uint64_t nextHitTime);
    void RequestCancelSkill();
    void OnRecvDamageNotify(const battle_damage_struct& damage);
    void OnRecvConditionDamage(const battle_condition_damage_struct& damage);
    void Dead(BattleObjectData& battleData, Vec3 targetPosition);

protected:
    void OnStart() override;
    void OnUpdate() override;

private:
    /// Null until the object is complete.
    ObjectStateController* State();
    void StartPath(float moveTime, std::optional<float> afterAngle, States states, Path positions, bool force);
    void StartFineMove(Vec3 direction);
    void WalkTo(const vector3_direction_struct& point);
    void SetMoveTarget(std::size_t index);
    bool IsWalking();
    bool IsLeftInTheAir();
    void UpdateBasicMove(float delta);
    void UpdateFineMove(float delta);
    /// False if the path has ended.
    bool AdvanceFineMove(Vec3 position, float delta);
    bool NextWayPoint();
    void ResetMove(Vec3 end);
    void Arrive();
    bool IsStuck(Vec3 distances, float delta);
    bool MovesByCollider() const;
    Vec3 StepToward(Vec3 position, float length) const;
    void ApplyStep(Vec3 current, Vec3 next, float delta);
    void MoveCollider(Vec3 current, Vec3 next, float delta);
    void LeaveStepDown();
    Vec3 GroundPoint(Vec3 point, bool setGroundInfo);
    float RayCastWaitTime() const;
    void RequestMoveAction();
    void RequestNormalAction(bool isForceIdle);
    void Enter(OBJECT_STATE wanted);
    void UpdatePositionC2A(float delta);

    struct Damage;
    void OnDamage(BattleObjectData& battleData, const Damage& damage);

    Ref<YondelObjectData> objectData;
    Path path;
    States pathStates;
    std::size_t targetIndex = 0;
    Vec3 moveTarget{0};
    float moveSpeed = 0;
    bool hasArrived = true, isArrivedGroundCheck = false;
    float rayCastWaitTime = 0.5f, rayCastTime = 0;

    struct {
        float frames = 0; // sixtieths of a second since the start of the run
        float speed = 0, scale = 1;
        bool isDecelerate = false;
    } fine;

    // The following values are used only for the player's own character.
    bool isClientMasterMove = false;
    float reportTimer = 0, stuckTime = 0;
    Vec3 reportedPosition{0}, prevPosition{0}, stuckAt{0};

    struct Retained {
        std::uint64_t time = 0;
        float replayTime = 0;
        States states;
        Path positions;
        bool forceStateChange = false;
    };
    std::optional<Retained> retained;
};

/// For the parts of a yondel, which never move by themselves.
class RemoteObjectYondelController final : public RemoteObjectController {
private:
    void OnUpdate() override {}
};

} // namespace yondel

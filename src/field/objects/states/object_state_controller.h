#pragma once
#include "core/yondel_behaviour.h"
#include "field/objects/states/object_state.h"

#include "engine/event.h"

#include <map>
#include <memory>

namespace yondel {

class ObjectStateBase;
class SkillAction;

/// Holds the current state of an object, and turns it in the requested direction. Requests are collected during a
/// frame; the one with the highest priority is entered at the start of the next update.
class ObjectStateController : public YondelBehaviour {
public:
    ObjectStateController();
    ~ObjectStateController() override;

    /// Must be called before the controller starts.
    void AddObjectState(OBJECT_STATE id) { setupStates.push_back(id); }
    bool IsExistState(OBJECT_STATE id) const { return states.contains(id); }
    std::optional<OBJECT_STATE> FirstState;
    /// For an object from a pool: starts again in the next frame.
    virtual void Restart();
    void OnRecycleState();

    void RequestState(OBJECT_STATE id, ObjectStateExtend extend = {});
    /// Changes the state whatever its priority.
    void ForceChangeState(OBJECT_STATE id, ObjectStateExtend extend = {}) { request = {id, std::move(extend)}; }
    /// Ignores priorities, and enters the state at once.
    void ForceChangeStateAndUpdate(OBJECT_STATE id, ObjectStateExtend extend = {});
    /// Ends the state if it is active, and drops a request for it.
    void RequestStateEnd(OBJECT_STATE id);
    void InitStateRequest() { request = {}; }
    /// Requests the moving or the idle state, depending on whether the object is moving or turning.
    void RequestNormalAction();
    virtual void OnActiveStateRestart();
    void ActiveStateRestart() { OnActiveStateRestart(); }
    void UpdateActiveState();
    Event<ObjectStateController&, OBJECT_STATE, const ObjectStateExtend&> OnChangeState;

    /// NONE also if the active state is done.
    OBJECT_STATE GetActiveState() const;
    OBJECT_STATE GetRequestedState() const { return request.state; }
    /// Returns the active state even if it is done.
    ObjectStateBase* ActiveState() const { return active; }
    bool IsInOrRequested(OBJECT_STATE id) const { return GetActiveState() == id || request.state == id; }
    bool IsAppearing() const;
    bool IsDead() const { return IsInOrRequested(OBJECT_STATE::DEAD) || IsInOrRequested(OBJECT_STATE::DEAD_BLOWOFF); }
    static bool CanChangeState(OBJECT_STATE now, OBJECT_STATE next);

    void OnResetModel();
    void OnModelSwitch();
    void HideStateCharacter(bool isHide);
    void ResetTransformCallback(const SceneObject& reset);
    virtual void RequestSuperArmorCondition(bool /*request*/) {}
    virtual void OnFinishOfDeadState() {}
    bool isRecvServerDead = false;
    Event<> OnDead;
    std::shared_ptr<SkillAction> ObjectStateSkillCache;

    Vec3 MoveVector{0}, TotalMoveVector{0};
    float MoveSpeed = 0;
    bool IsMoving() const;

    // The direction in which the object is turned. Angles are in degrees.
    void SetFreeRotateAngle(float angle);
    void SetFreeRotateSpeed(float speed) { freeRotateSpeed = speed; }
    float FreeRotateSpeed() const { return freeRotateSpeed; }
    /// The requested direction, from 0 to below 360.
    float GetObjectAngle() const { return wantedYaw; }
    /// Whether another direction was requested since the last update.
    bool IsChangedFreeRotateAngle() const { return wantedYaw != previousYaw; }
    /// Whether at least `threshold` degrees of the turn are left.
    bool IsRotating(float threshold = 0.001f) const;
    void DirectRotate(float angle);
    void DelayDirectRotate(float angle, float delay);
    void UpdateFreeRotate(float delta);

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnFixedUpdate() override;
    /// Enters the first state and shows the object.
    virtual void PostStart();
    Ref<YondelObjectData> objectData;

private:
    static constexpr float usualRotateSpeed = 360;
    void UpdateState();

    struct Request {
        OBJECT_STATE state = OBJECT_STATE::NONE;
        ObjectStateExtend extend;
    } request;
    std::vector<OBJECT_STATE> setupStates;
    std::map<OBJECT_STATE, std::unique_ptr<ObjectStateBase>> states;
    ObjectStateBase* active = nullptr;
    float wantedYaw = 0, previousYaw = 0, freeRotateSpeed = usualRotateSpeed;
    bool startsAgain = false;
};

/// Removes dead objects from the field.
class FieldObjectStateController final : public ObjectStateController {
public:
    void OnFinishOfDeadState() override;
};

/// Rotates its object continuously.
class ObjectRotator final : public Component {
public:
    Field<Vec3> Axis{"Axis", upAxis};
    Field<float> AnglePerSeconds{"AnglePerSeconds"};
    void Set(Vec3 axis, float anglePerSeconds);
    /// Rotates the object by `turn` in each second.
    void Set(Quat turn);
    void Set(Vec3 eulerAngles) { Set(Turn(eulerAngles)); }

private:
    void OnUpdate() override;
};

} // namespace yondel

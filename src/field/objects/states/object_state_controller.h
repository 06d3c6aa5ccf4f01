#pragma once
#include "core/yondel_behaviour.h"
#include "field/objects/states/object_state.h"

#include "engine/event.h"

#include <map>
#include <memory>

namespace yondel {

class ObjectStateBase;
class SkillAction;

/// Keeps an object in one of its states, and turns it toward where it is to look. Requests are collected during a
/// frame; the one of the highest priority is entered at the start of the next update.
class ObjectStateController : public YondelBehaviour {
public:
    ObjectStateController();
    ~ObjectStateController() override;

    /// Before it starts.
    void AddObjectState(OBJECT_STATE id) { setupStates.push_back(id); }
    bool IsExistState(OBJECT_STATE id) const { return states.contains(id); }
    std::optional<OBJECT_STATE> FirstState;
    /// For an object out of a pool: it starts again in the next frame.
    virtual void Restart();
    void OnRecycleState();

    void RequestState(OBJECT_STATE id, ObjectStateExtend extend = {});
    /// Whatever the priorities are.
    void ForceChangeState(OBJECT_STATE id, ObjectStateExtend extend = {}) { request = {id, std::move(extend)}; }
    /// The same, at once.
    void ForceChangeStateAndUpdate(OBJECT_STATE id, ObjectStateExtend extend = {});
    /// Ends it, or drops the request for it.
    void RequestStateEnd(OBJECT_STATE id);
    void InitStateRequest() { request = {}; }
    /// Moving or idle, whichever it is.
    void RequestNormalAction();
    virtual void OnActiveStateRestart();
    void ActiveStateRestart() { OnActiveStateRestart(); }
    void UpdateActiveState();
    Event<ObjectStateController&, OBJECT_STATE, const ObjectStateExtend&> OnChangeState;

    /// NONE also when it is done.
    OBJECT_STATE GetActiveState() const;
    OBJECT_STATE GetRequestedState() const { return request.state; }
    /// Also one that is done.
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

    // Turning, in degrees.
    void SetFreeRotateAngle(float angle);
    void SetFreeRotateSpeed(float speed) { freeRotateSpeed = speed; }
    float FreeRotateSpeed() const { return freeRotateSpeed; }
    /// The yaw that it turns to, from 0 to below 360.
    float GetObjectAngle() const { return wantedYaw; }
    /// Since its last step.
    bool IsChangedFreeRotateAngle() const { return wantedYaw != previousYaw; }
    /// While at least so much of the turn is left.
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

/// In the field the dead are taken away.
class FieldObjectStateController final : public ObjectStateController {
public:
    void OnFinishOfDeadState() override;
};

/// Spins its object for ever.
class ObjectRotator final : public Component {
public:
    Field<Vec3> Axis{"Axis", upAxis};
    Field<float> AnglePerSeconds{"AnglePerSeconds"};
    void Set(Vec3 axis, float anglePerSeconds);
    /// This turn in every second.
    void Set(Quat turn);
    void Set(Vec3 eulerAngles) { Set(Turn(eulerAngles)); }

private:
    void OnUpdate() override;
};

} // namespace yondel

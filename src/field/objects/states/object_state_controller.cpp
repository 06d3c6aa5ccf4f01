/*
 * Runs the state machine of an object and turns the object towards a wanted yaw. Requests share a
 * single slot: RequestState fills it unless the active or the pending state outranks the new one,
 * and the next UpdateState ends the active state, restarts the requested one and empties the slot.
 * The active state and then the rotation are updated in the same frame. The states are created in
 * OnStart and live in a map, into which the active pointer points.
 */
#include "field/objects/states/object_state_controller.h"

#include "characters/models/rig/character_model_switch_controller.h"
#include "characters/models/rig/range_switch_model_controller.h"
#include "core/object_helpers.h"
#include "field/objects/field_manager.h"
#include "field/objects/states/object_state_base.h"
#include "field/objects/yondel_object_data.h"

#include "engine/scene.h"

namespace yondel {
namespace {

using enum OBJECT_STATE;
bool IsDeath(OBJECT_STATE state) { return state == DEAD || state == DEAD_BLOWOFF; }
float LocalYaw(const Transform& transform) { return YawOf(transform.LocalRotation() * forwardAxis); }

} // namespace

ObjectStateController::ObjectStateController() = default;
ObjectStateController::~ObjectStateController() = default;

void ObjectStateController::OnCreate() { objectData = object.Get<YondelObjectData>(); }

void ObjectStateController::OnStart()
{
    if (!objectData) objectData = object.Get<YondelObjectData>();
    if (!objectData) return;
    if (!objectData->StateCtrl) objectData->StateCtrl = this;
    // Ids without a state class are skipped, so later requests for them are ignored. For a
    // duplicate id try_emplace keeps the first state.
    for (const OBJECT_STATE id : std::exchange(setupStates, {})) {
        if (auto state = ObjectStateBase::MakeObjectState(*objectData, id)) states.try_emplace(id, std::move(state));
    }
    PostStart();
}

void ObjectStateController::PostStart()
{
    // The first state is entered and gets its first update here, before the object may be shown.
    if (const auto first = std::exchange(FirstState, std::nullopt); first && IsExistState(*first)) {
        RequestState(*first);
        UpdateState();
        UpdateActiveState();
    }
    if (!IsAppearing()) HideStateCharacter(false);
}

void ObjectStateController::Restart()
{
    MoveVector = TotalMoveVector = Vec3(0);
    MoveSpeed = wantedYaw = 0;
    freeRotateSpeed = usualRotateSpeed;
    isRecvServerDead = false;
    // The old state is dropped without a call of onStateEnd; OnRecycleState is what lets it end in
    // order.
    active = nullptr;
    request = {};
    // A new first state has to be set after this call, and is entered by PostStart in the next
    // update.
    FirstState.reset();
    startsAgain = true;
}

void ObjectStateController::OnUpdate()
{
    if (std::exchange(startsAgain, false)) PostStart();
    UpdateState();
    UpdateActiveState();
    UpdateFreeRotate(object.GetScene().time.smoothDelta);
}

void ObjectStateController::OnFixedUpdate()
{
    if (active) active->OnFixedUpdate();
}

bool ObjectStateController::CanChangeState(OBJECT_STATE now, OBJECT_STATE next)
{
    // Equal priorities pass, so the later of FAINT and SLEEP (both 6) wins.
    return ObjectStateBase::GetObjectStatePriority(next) >= ObjectStateBase::GetObjectStatePriority(now);
}

void ObjectStateController::RequestState(OBJECT_STATE id, ObjectStateExtend extend)
{
    if (!IsExistState(id)) return;
    const OBJECT_STATE now = GetActiveState();
    if (id == now) {
        // A repeated death cancels a pending RESURRECTION, but not a pending death of the other
        // kind.
        if (IsDeath(id) && !IsDeath(request.state)) request = {};
        const bool isPlainIdle = id == IDLE && std::holds_alternative<std::monostate>(extend);
        if (IsDeath(id) || id == MOVE_REMOTE || isPlainIdle) return;
    }
    // NONE is left out, since its priority 0 would shut out the states with -1.
    for (const OBJECT_STATE rival : {now, request.state})
        if (rival != NONE && !CanChangeState(rival, id)) return;
    request = {id, std::move(extend)};
}

void ObjectStateController::ForceChangeStateAndUpdate(OBJECT_STATE id, ObjectStateExtend extend)
{
    ForceChangeState(id, std::move(extend));
    UpdateState();
    UpdateActiveState();
}

void ObjectStateController::UpdateState()
{
    const auto next = request.state == NONE ? states.end() : states.find(request.state);
    if (next == states.end()) return;
    // A state may request IDLE when it ends. The request that has ended it takes precedence.
    const Request entered = request;
    // The ending state learns its successor, which may be itself: a BLOWOFF that is hit again in
    // the air keeps its height.
    if (active) active->onStateEnd(entered.state);
    // OnActiveStateRestart reads the data from the slot, which onStateEnd may have overwritten.
    request = entered;
    active = next->second.get();
    OnActiveStateRestart();
    OnChangeState(*this, entered.state, entered.extend);
    // This also drops requests made during the restart or by listeners of OnChangeState.
    request = {};
}

void ObjectStateController::OnActiveStateRestart()
{
    if (active) active->Restart(request.extend);
}
void ObjectStateController::UpdateActiveState()
{
    if (active) active->Update();
}

void ObjectStateController::OnRecycleState()
{
    if (active) active->onStateEnd(std::nullopt);
    active = nullptr;
}

void ObjectStateController::RequestStateEnd(OBJECT_STATE id)
{
    // A state that is done counts as NONE here, so it isn't ended a second time.
    if (id == GetActiveState()) OnRecycleState();
    if (id == request.state) request = {};
}

void ObjectStateController::RequestNormalAction()
{
    if (IsMoving() || IsRotating())
        RequestState(MOVE_REMOTE);
    else if (!IsAppearing())
        RequestState(IDLE);
}

OBJECT_STATE ObjectStateController::GetActiveState() const
{
    return active && !active->IsDone() ? active->StateType : NONE;
}
bool ObjectStateController::IsAppearing() const { return GetActiveState() == ADVENT || GetActiveState() == POP_ADVENT; }
bool ObjectStateController::IsMoving() const { return glm::dot(MoveVector, MoveVector) >= 0.00001f; }

void ObjectStateController::OnResetModel()
{
    if (active && !active->IsDone()) active->OnResetModel();
}
void ObjectStateController::OnModelSwitch()
{
    if (active) active->OnModelSwitch();
}

void ObjectStateController::HideStateCharacter(bool isHide)
{
    if (objectData && objectData->RangeSwithModelCtrl)
        objectData->RangeSwithModelCtrl->OnHideStateCharacter(isHide);
    else if (objectData && objectData->ModelSwitchCtrl)
        objectData->ModelSwitchCtrl->OnHideStateCharacter(isHide);
    else
        SetActiveForChildren(&object, !isHide);
}

void ObjectStateController::ResetTransformCallback(const SceneObject& reset)
{
    if (&reset == &object) MoveVector = Vec3(0);
}

void ObjectStateController::SetFreeRotateAngle(float angle)
{
    // The old angle is kept until the next UpdateFreeRotate, so that IsChangedFreeRotateAngle can
    // report the change meanwhile.
    previousYaw = std::exchange(wantedYaw, WrapAngle(angle));
}

bool ObjectStateController::IsRotating(float threshold) const
{
    return std::abs(DeltaAngle(LocalYaw(transform), wantedYaw)) >= threshold;
}

void ObjectStateController::DirectRotate(float angle)
{
    previousYaw = wantedYaw = WrapAngle(angle);
    transform.SetLocalRotation(TurnAbout(upAxis, wantedYaw));
}

void ObjectStateController::DelayDirectRotate(float angle, float delay)
{
    Delay(*this, delay, [this, angle] { DirectRotate(angle); });
}

void ObjectStateController::UpdateFreeRotate(float delta)
{
    previousYaw = wantedYaw;
    if (!IsRotating()) return;
    // At 360 degrees per second a frame of 0.02 s turns by up to 7.2 degrees: from 350 towards 10
    // it reaches 357.2.
    const float yaw = MoveTowardsAngle(LocalYaw(transform), wantedYaw, freeRotateSpeed * delta);
    transform.SetLocalRotation(TurnAbout(upAxis, yaw));
    // The finished turn ends ROTATION_REMOTE. IDLE has the same priority (1), so the request
    // passes, and it is entered in the next update.
    if (GetActiveState() == ROTATION_REMOTE && !IsRotating()) RequestState(IDLE);
}

void FieldObjectStateController::OnFinishOfDeadState()
{
    if (const auto& field = FieldManager::GetInstance()) field->RequestDestoryCharacter(objectData->ObjectID);
}

void ObjectRotator::Set(Vec3 axis, float anglePerSeconds)
{
    Axis = axis;
    AnglePerSeconds = anglePerSeconds;
}
// The angle from glm is in radians, while AnglePerSeconds is in degrees.
void ObjectRotator::Set(Quat turn) { Set(glm::axis(turn), glm::degrees(glm::angle(turn))); }

void ObjectRotator::OnUpdate()
{
    const Quat step = TurnAbout(Axis, AnglePerSeconds * object.GetScene().time.delta);
    // Multiplying on the right turns about the object's own axis. Normalizing keeps rounding
    // errors from adding up over the frames.
    transform.SetLocalRotation(glm::normalize(transform.LocalRotation() * step));
}

} // namespace yondel

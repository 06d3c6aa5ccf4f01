/*
 * Gives the object states their priorities and factories from one table, and runs the life cycle
 * that they share. Restart marks a state as fresh and hands it the request's data; the following
 * Update calls go once to OnFirstUpdate and then to OnStateUpdate, until the state is done. The
 * action helpers note the last started action in nowActionID, so that a state can ask for the same
 * action in each frame without restarting it.
 */
#include "field/objects/states/object_state_base.h"

#include "battle/objects/damage_state.h"
#include "characters/models/actions/action_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "field/objects/states/state_makers.h"
#include "field/objects/yondel_object_data.h"
#include "story/drama/drama_emotion_state.h"

#include "engine/scene.h"

namespace yondel {
namespace {

struct StateRow {
    OBJECT_STATE state;
    int priority;
    StateMaker* make;
};
using enum OBJECT_STATE;
// A request needs at least the priority of the active and of the pending state: KNOCKBACK (7) is
// refused during IMMOBILIZED (8). VICTORY's -1 loses even to IDLE.
constexpr StateRow stateRows[] = {
    {NONE, 0, nullptr},
    {IDLE, 1, MakeIdleState},
    {MOVE_REMOTE, 1, MakeMovingState},
    {DAMAGE, 4, MakeDamageState},
    {DOWN, 6, nullptr},
    {FAINT, 6, MakeConditionState},
    {ACTION, -1, nullptr},
    {STATIONARY, 6, MakeConditionState},
    {KNOCKBACK, 7, MakeKnockbackState},
    {NO_MOTION_KNOCKBACK, 7, MakeKnockbackState},
    {BLOWOFF, 9, MakeBlowOffState},
    {DEAD, 15, MakeDeadState},
    {DEAD_BLOWOFF, 15, MakeDeadBlowOffState},
    {DEAD_LOOP, 15, MakeDeadLoopState},
    {SP_ATK_REMOTE, 4, MakeSkillState},
    {SP_ATK_FAIL, 4, MakeSkillFailState},
    {RESURRECTION, 20, MakeResurrectionState},
    {ADVENT, 10, MakeAdventState},
    {POP_ADVENT, 10, MakeAdventState},
    {REACTION, 1, MakeReactionState},
    {STONE, 11, MakeConditionState},
    {FROZEN, 11, MakeConditionState},
    {CRYSTAL, 11, MakeConditionState},
    {SLEEP, 6, MakeConditionState},
    {RESTRICTION, -1, MakeConditionState},
    {PARALYSIS, 6, MakeConditionState},
    {PREDATION, 6, MakeConditionState},
    {BE_PREDATION, 11, MakeBePredationState},
    {IMMOBILIZED, 8, MakeConditionState},
    {INVINCIBLE, 20, MakeConditionState},
    {DRAMA_EMOTION, 20, MakeDramaEmotionState},
    {REPEAT_SWING, 2, MakeRepeatSwingState},
    {VICTORY, -1, MakeVictoryState},
    {ROTATION_REMOTE, 1, MakeMovingState},
    {CROSS_RIVER, 9, MakeCrossRiverState},
    {STOP, 11, MakeConditionState},
};
// RowOf uses the id as an index, so a row out of the enum's order must not compile.
static_assert(std::ranges::all_of(
    stateRows, [](const StateRow& row) { return &row - stateRows == static_cast<int>(row.state); }));

const StateRow* RowOf(OBJECT_STATE state)
{
    const auto index = static_cast<std::size_t>(state);
    return index < std::size(stateRows) ? &stateRows[index] : nullptr;
}

} // namespace

std::unique_ptr<ObjectStateBase> ObjectStateBase::MakeObjectState(YondelObjectData& ownerData, OBJECT_STATE state)
{
    const StateRow* row = RowOf(state);
    return row && row->make ? row->make(ownerData, state) : nullptr;
}

int ObjectStateBase::GetObjectStatePriority(OBJECT_STATE id)
{
    const StateRow* row = RowOf(id);
    return row ? row->priority : -1;
}

void ObjectStateBase::Restart(const ObjectStateExtend& extend)
{
    // Both flags are set before OnEnter, so that a state may end itself there.
    isDone = false;
    isFresh = true;
    // Without this, ChangeAction would skip an action that the previous run of this state started
    // last.
    nowActionID.reset();
    OnEnter(extend);
}

void ObjectStateBase::Update()
{
    if (isDone) return;
    // The flag is cleared before the call, so a Restart from within OnFirstUpdate takes effect in
    // the next update.
    if (std::exchange(isFresh, false))
        OnFirstUpdate();
    else
        OnStateUpdate();
}

bool ObjectStateBase::ExistAction(std::uint32_t id) const
{
    return owner.ActionCtrl && owner.ActionCtrl->ExistAction(id);
}
bool ObjectStateBase::PlayAction(std::uint32_t id)
{
    // The id is kept even if the start fails, so ChangeAction doesn't try again in each frame.
    nowActionID = id;
    return owner.ActionCtrl && owner.ActionCtrl->StartAction(id);
}
bool ObjectStateBase::IsPlayingAction(std::uint32_t id) const
{
    return owner.ActionCtrl && owner.ActionCtrl->IsNowPlayingAction(id);
}
void ObjectStateBase::KeepPlaying(std::uint32_t id)
{
    // Unlike ChangeAction, this starts an action again once it has run out.
    if (!IsPlayingAction(id)) PlayAction(id);
}
void ObjectStateBase::ChangeAction(std::uint32_t id)
{
    if (nowActionID != id) PlayAction(id);
}

float ObjectStateBase::Delta() const { return owner.object.GetScene().time.delta; }
float ObjectStateBase::SmoothDelta() const { return owner.object.GetScene().time.smoothDelta; }
ObjectStateController& ObjectStateBase::Controller() const { return *owner.StateCtrl; }

} // namespace yondel

/*
 * Provides the states in which an object stands, walks, appears, reacts or celebrates. Most of
 * them choose an action on entry or in the first update and then check in each update whether it
 * still runs, to repeat it, go on to the next one or end. Model changes need care, since a new
 * model has to be given its action again. Advent also listens to the motion controller, and
 * Reaction may load motions before it starts.
 */
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "core/ui_utility.h"
#include "field/objects/states/object_state_controller.h"
#include "field/objects/states/state_makers.h"
#include "field/objects/yondel_object_data.h"

#include "engine/routine_polling.h"

namespace yondel {
namespace {

/// Plays a single action, and starts it again when the model changes.
class OneActionState : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;
    void OnResetModel() override { PlayAction(Action()); }
    void OnModelSwitch() override { PlayAction(Action()); }

protected:
    // Asked again at each model change, so an override may return a different action than before.
    virtual std::uint32_t Action() const = 0;
    void OnFirstUpdate() override { PlayAction(Action()); }
};

class Idle final : public OneActionState {
public:
    using OneActionState::OneActionState;

private:
    std::uint32_t Action() const override { return action; }
    // Taken once on entry. A later change of the owner's idle action shows when the state is
    // entered again.
    void OnEnter(const ObjectStateExtend&) override { action = owner.IdleActionID; }
    std::uint32_t action = 0;
};

/// Walking, or turning on the spot.
class Moving final : public OneActionState {
public:
    using OneActionState::OneActionState;

private:
    // One class serves several states: MOVE_REMOTE walks, and others turn on the spot.
    bool Walks() const { return StateType == OBJECT_STATE::MOVE_REMOTE; }
    // Read from the owner each time, unlike in Idle, so a new walking action takes effect during
    // the walk.
    std::uint32_t Action() const override { return Walks() ? owner.MoveActionID : owner.RotationActionID; }
    void OnStateUpdate() override
    {
        // While the step down motion is playing, the walking action is not renewed, as that would
        // cut the fall short.
        const bool falls =
            Walks() && owner.MotionCtrl && owner.MotionCtrl->IsNowPlayingMotion(MOTION_ID::F_STEP_DOWN_LP);
        if (!falls) KeepPlaying(Action());
    }
};

/// Keeps the object hidden until its first motion begins.
class Advent final : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;
    void OnResetModel() override { OnFirstUpdate(); }
    void OnModelSwitch() override
    {
        // An advent that is over must not begin again because the model was switched.
        if (!IsDone()) OnFirstUpdate();
    }
    void onStateEnd(std::optional<OBJECT_STATE>) override
    {
        requestEndState();
        ListenTo(nullptr);
        // Makes sure that the owner is visible even if no motion ever began, for instance when the
        // state is cut short.
        Show();
        Controller().RequestState(OBJECT_STATE::IDLE);
    }

private:
    std::uint32_t Action() const
    {
        if (StateType == OBJECT_STATE::ADVENT) return owner.IsBattleData() ? ACTION_ID::B_ADVENT : ACTION_ID::F_ADVENT;
        // A character's own summoning action takes precedence, and 0 means that they have none.
        const std::uint32_t own = OrEmpty(owner.PersonData()).summonAnim;
        return own != 0 ? own : ACTION_ID::B_POP_ADVENT;
    }
    void OnEnter(const ObjectStateExtend&) override { isViewed = false; }
    void OnFirstUpdate() override
    {
        // Has to come before the action is played, or the start of its motion could be missed and
        // the owner would stay hidden.
        ListenTo(owner.MotionCtrl);
        KeepPlaying(Action());
    }
    void OnStateUpdate() override
    {
        if (!IsPlayingAction(Action())) requestEndState();
    }
    void ListenTo(const Ref<MotionController>& model)
    {
        // Leaves the old controller before taking the new one, so the state listens to at most
        // one. A null argument just stops listening.
        if (motions) motions->OnPlayMotion.RemoveAll(*this);
        motions = model;
        if (motions) motions->OnPlayMotion.Add<&Advent::Show>(*this);
    }
    void Show()
    {
        // Several motions may begin during one advent, but the owner is revealed once. OnEnter
        // resets the mark.
        if (!std::exchange(isViewed, true)) Controller().HideStateCharacter(false);
    }

    Ref<MotionController> motions;
    bool isViewed = false;
};

/// Plays an emotion or a similar action, whose motions may have to be loaded first.
class Reaction final : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;
    void requestEndState() override
    {
        // Drops a preload that is still running, so that it can't start the action after the end.
        loading = {};
        ObjectStateBase::requestEndState();
        Controller().RequestState(OBJECT_STATE::IDLE);
    }
    void OnModelSwitch() override
    {
        if (!IsDone()) Restart(reaction);
    }
    void OnResetModel() override
    {
        Restart(reaction);
        // Updates right away, so the new model doesn't wait for the next update. If motions still
        // have to be loaded, the idle action fills the time.
        Update();
        if (step == Step::Load && !IsDone()) PlayAction(owner.IdleActionID);
    }

private:
    void OnEnter(const ObjectStateExtend& extend) override { reaction = ExtendAs<ReactionExtend>(extend); }
    void OnFirstUpdate() override
    {
        // Without its start action there is nothing to show, and the state ends at once. A missing
        // loop action is less serious: the start action is repeated instead.
        if (!ExistAction(reaction.startAction)) return requestEndState();
        if (reaction.loopAction && !ExistAction(*reaction.loopAction)) reaction.loopAction = reaction.startAction;
        missing.clear();
        NeedMotionOf(reaction.startAction);
        if (reaction.loopAction) NeedMotionOf(*reaction.loopAction);
        step = Step::Load;
        // The list has entries only if there is a motion controller, as NeedMotionOf checks it, so
        // the pointer can be used here.
        loading = missing.empty() ? Routine() : owner.MotionCtrl->motionLoader.PreloadMotionAsync(missing);
        if (missing.empty()) Begin();
    }
    void NeedMotionOf(std::uint32_t action)
    {
        // Relies on the check by ExistAction in OnFirstUpdate, because the result is dereferenced
        // directly.
        const MOTION_ID motion = owner.ActionCtrl->FindActionData(action)->motionID;
        if (owner.MotionCtrl && !owner.MotionCtrl->IsExistMotionClip(motion)) missing.push_back(motion);
    }
    void Begin()
    {
        // Loaded motions must be registered with the controller before the action that uses them
        // is played.
        for (const MOTION_ID motion : missing)
            if (!owner.MotionCtrl || !owner.MotionCtrl->RegisterMotion(motion))
                Controller().RequestState(OBJECT_STATE::IDLE);
        PlayAction(reaction.startAction);
        step = Step::Start;
    }
    void OnStateUpdate() override
    {
        if (step == Step::Load) {
            // Poll returns false when the loading is finished.
            if (!Poll(loading)) Begin();
        } else if (step == Step::Loop) {
            KeepPlaying(*reaction.loopAction);
        } else if (IsPlayingAction(reaction.startAction)) {
            return;
        } else if (reaction.loopAction) {
            // Reached when the start action has run out. From here on the loop repeats until
            // something else ends the state.
            PlayAction(*reaction.loopAction);
            step = Step::Loop;
        } else if (!reaction.keepActionEndStatusFlg) {
            requestEndState();
        }
    }

    enum class Step { Load, Start, Loop } step = Step::Load;
    ReactionExtend reaction;
    std::vector<MOTION_ID> missing;
    Routine loading;
};

/// Shows a character of the field as being in a battle: waits for a while, swings the weapon three times, and begins
/// again.
class RepeatSwing final : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;

private:
    void OnEnter(const ObjectStateExtend& extend) override
    {
        const auto* chosen = std::get_if<RepeatSwingExtend>(&extend);
        // Without its own extend the state begins with the waiting pose.
        action = chosen ? chosen->actionId : ACTION_ID::F_ATK_IDLE;
        DrawWait();
    }
    void OnStateUpdate() override
    {
        if (!owner.IsFieldData()) return;
        if (action == ACTION_ID::F_ATK_IDLE) {
            wait -= Delta();
            // A wait of 3 s at 0.02 s per update takes about 150 updates before the first swing.
            if (wait <= 0)
                Swing(ACTION_ID::F_ATK_1);
            else if (ExistAction(action))
                KeepPlaying(action);
        } else if (!IsPlayingAction(action)) {
            // Goes from the first swing to the second, the third and back to the waiting pose. An
            // action outside this chain also leads to the waiting pose.
            Swing(action == ACTION_ID::F_ATK_1   ? ACTION_ID::F_ATK_2
                  : action == ACTION_ID::F_ATK_2 ? ACTION_ID::F_ATK_3
                                                 : ACTION_ID::F_ATK_IDLE);
        }
    }
    void Swing(std::uint32_t next)
    {
        // A model that lacks the second swing returns to the waiting pose after the first. If it
        // lacks that pose too, the action stays unchanged and the next update tries again.
        if (!ExistAction(next)) next = ACTION_ID::F_ATK_IDLE;
        if (!ExistAction(next)) return;
        // Drawn for each action, but counted down just in the waiting pose, so the swings
        // themselves last as long as their actions.
        DrawWait();
        PlayAction(action = next);
    }
    void DrawWait() { wait = UIUtility::Random(2.0f, 4.0f); }

    std::uint32_t action = 0;
    float wait = 0;
};

class Victory final : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;

private:
    void OnFirstUpdate() override
    {
        // Remembered for the whole state, so a model without the cheer repeats the idle action and
        // isn't asked for the loop.
        cheers = ExistAction(ACTION_ID::B_VICTORY_ST);
        PlayAction(cheers ? ACTION_ID::B_VICTORY_ST : ACTION_ID::B_IDLE);
    }
    void OnStateUpdate() override
    {
        // If the action controller is gone after the cheer was chosen, the state ends instead of
        // going on to the loop.
        if (nowActionID == ACTION_ID::B_VICTORY_ST && !owner.ActionCtrl) return requestEndState();
        if (!IsPlayingAction()) PlayAction(cheers ? ACTION_ID::B_VICTORY_LP : ACTION_ID::B_IDLE);
    }
    bool cheers = false;
};

class CrossRiver final : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;
    void onStateEnd(std::optional<OBJECT_STATE>) override
    {
        // The closing action is started here, as the state gets no further updates of its own to
        // do so.
        PlayAction(ACTION_ID::B_CROSS_RIVER_ED);
        requestEndState();
    }

private:
    void OnEnter(const ObjectStateExtend&) override { PlayAction(ACTION_ID::B_CROSS_RIVER_ST); }
    void OnStateUpdate() override
    {
        // Takes over when the start action has run out.
        if (!IsPlayingAction()) ChangeAction(ACTION_ID::B_CROSS_RIVER_LP);
    }
};

} // namespace

std::unique_ptr<ObjectStateBase> MakeIdleState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<Idle>(owner, state);
}
// Used for walking as well as for turning; the state passed in decides which.
std::unique_ptr<ObjectStateBase> MakeMovingState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<Moving>(owner, state);
}
// The state passed in also decides between the ordinary advent and that of a summoned character.
std::unique_ptr<ObjectStateBase> MakeAdventState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<Advent>(owner, state);
}
std::unique_ptr<ObjectStateBase> MakeReactionState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<Reaction>(owner, state);
}
std::unique_ptr<ObjectStateBase> MakeRepeatSwingState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<RepeatSwing>(owner, state);
}
std::unique_ptr<ObjectStateBase> MakeVictoryState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<Victory>(owner, state);
}
std::unique_ptr<ObjectStateBase> MakeCrossRiverState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<CrossRiver>(owner, state);
}

} // namespace yondel

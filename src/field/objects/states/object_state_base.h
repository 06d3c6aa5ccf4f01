#pragma once
#include "field/objects/states/object_state.h"

#include <memory>

namespace protocol {
struct battle_skillaction_struct;
}

namespace yondel {

class ObjectStateController;

/// One thing that an object does. It is made once for its owner, and entered anew for every request.
class ObjectStateBase : public Tracked {
public:
    /// None for the ids that nobody can be in.
    static std::unique_ptr<ObjectStateBase> MakeObjectState(YondelObjectData& ownerData, OBJECT_STATE state);
    /// A request loses against a higher one.
    static int GetObjectStatePriority(OBJECT_STATE id);

    ObjectStateBase(YondelObjectData& owner, OBJECT_STATE type) : StateType(type), owner(owner) {}
    virtual ~ObjectStateBase() = default;
    const OBJECT_STATE StateType;

    bool IsDone() const { return isDone; }
    void Restart(const ObjectStateExtend& extend);
    void Update();
    /// It is left, also after it was done; `next` takes its place.
    virtual void onStateEnd(std::optional<OBJECT_STATE> /*next*/) { requestEndState(); }
    virtual void requestEndState() { isDone = true; }

    virtual bool IsImmobilized() const { return false; }
    virtual bool IsStationary() const { return false; }
    virtual void OnFixedUpdate() {}
    virtual void OnResetModel() {}
    virtual void OnModelSwitch() {}
    virtual void OnSkillActionUpdate(const battle_skillaction_struct&, YondelObjectData* /*target*/) {}
    virtual void OnUpdateSkillTarget(
        const battle_skillaction_struct&, YondelObjectData* /*target*/, std::uint64_t /*nextHitTime*/)
    {
    }

protected:
    virtual void OnEnter(const ObjectStateExtend&) {}
    /// In the first frame after it was entered, in place of OnStateUpdate.
    virtual void OnFirstUpdate() { OnStateUpdate(); }
    /// Each frame, until it is done.
    virtual void OnStateUpdate() {}

    // Without an action controller nothing exists and nothing plays.
    bool ExistAction(std::uint32_t id) const;
    bool PlayAction(std::uint32_t id);
    bool IsPlayingAction(std::uint32_t id) const;
    /// The one that this state started last.
    bool IsPlayingAction() const { return nowActionID && IsPlayingAction(*nowActionID); }
    /// Starts it unless it plays.
    void KeepPlaying(std::uint32_t id);
    /// Starts it unless it is the one that this state started last.
    void ChangeAction(std::uint32_t id);
    float Delta() const;
    float SmoothDelta() const;
    ObjectStateController& Controller() const;

    YondelObjectData& owner;
    std::optional<std::uint32_t> nowActionID;

private:
    bool isDone = true, isFresh = false;
};

} // namespace yondel

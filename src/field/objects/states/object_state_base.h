#pragma once
#include "field/objects/states/object_state.h"

#include <memory>

namespace protocol {
struct battle_skillaction_struct;
}

namespace yondel {

class ObjectStateController;

/// Base of the states of an object. Each state is created once for its owner, and entered again for each request.
class ObjectStateBase : public Tracked {
public:
    /// Null for ids without a state class.
    static std::unique_ptr<ObjectStateBase> MakeObjectState(YondelObjectData& ownerData, OBJECT_STATE state);
    /// A request is ignored if the current state has a higher priority.
    static int GetObjectStatePriority(OBJECT_STATE id);

    ObjectStateBase(YondelObjectData& owner, OBJECT_STATE type) : StateType(type), owner(owner) {}
    virtual ~ObjectStateBase() = default;
    const OBJECT_STATE StateType;

    bool IsDone() const { return isDone; }
    void Restart(const ObjectStateExtend& extend);
    void Update();
    /// Called when another state (`next`) replaces this one, even if this one was done, or without `next` when the
    /// object only ends this one.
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
    /// Called instead of OnStateUpdate in the first frame after the state was entered.
    virtual void OnFirstUpdate() { OnStateUpdate(); }
    /// Called in each frame until the state is done.
    virtual void OnStateUpdate() {}

    // If the owner has no action controller, no action exists and none is playing.
    bool ExistAction(std::uint32_t id) const;
    bool PlayAction(std::uint32_t id);
    bool IsPlayingAction(std::uint32_t id) const;
    /// Whether the action that this state started last is playing.
    bool IsPlayingAction() const { return nowActionID && IsPlayingAction(*nowActionID); }
    /// Starts the action unless it is playing.
    void KeepPlaying(std::uint32_t id);
    /// Starts the action unless this state started it last.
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

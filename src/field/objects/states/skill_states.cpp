/*
 * Connects the object state machine with SkillAction. Entering the state obtains the caster's
 * SkillAction, the first update fires it, and later updates advance it until it is done. Server
 * notices are handed to it in between. Whichever way the state ends, requestEndState releases and
 * disposes of it.
 */
#include "battle/battle_object_data.h"
#include "field/objects/states/object_state_controller.h"
#include "field/objects/states/skill_action.h"
#include "field/objects/states/state_makers.h"
#include "net/vectors.h"

namespace yondel {
namespace {

/// Active while the skill that the server has announced is running.
class Skill final : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;
    void OnSkillActionUpdate(const battle_skillaction_struct& notice, YondelObjectData* target) override
    {
        // action is null if the owner can't cast skills, if no skill was given or once the state
        // has ended.
        if (!action) return;
        action->SkillActionUpdate(notice.skillcode, notice.skillactioncode, static_cast<int>(notice.skillactionindex),
            target, s3cVector(notice.targetpos));
    }
    void OnUpdateSkillTarget(
        const battle_skillaction_struct& notice, YondelObjectData* target, std::uint64_t nextHitTime) override
    {
        if (!action) return;
        action->UpdateSkillTarget(
            notice.skillcode, notice.skillactioncode, target, s3cVector(notice.targetpos), nextHitTime);
    }
    void onStateEnd(std::optional<OBJECT_STATE> next) override
    {
        // Must come before requestEndState, which lets go of action.
        if (action && next == OBJECT_STATE::DEAD) action->RemoveActionEffect();
        requestEndState();
    }
    void requestEndState() override
    {
        // Clearing the member first makes a repeated call harmless: onStateEnd may follow an end
        // that OnStateUpdate has already requested. The object itself lives on in the caster's
        // cache.
        if (const auto ended = std::exchange(action, nullptr)) ended->Dispose();
        ObjectStateBase::requestEndState();
    }

private:
    void OnEnter(const ObjectStateExtend& extend) override
    {
        const auto use = ExtendAs<SkillExtend>(extend);
        auto* caster = dynamic_cast<BattleObjectData*>(&owner);
        action = caster && use.skill ? SkillAction::CreateSkillAction(*caster, use) : nullptr;
        // Doesn't depend on action, so parts report the attack even if no skill was given.
        if (caster && caster->IsYondelParts() && use.target) caster->OnAttackAction(*use.target);
    }
    void OnFirstUpdate() override
    {
        if (action) action->FireSkillAction();
        // Updating at once lets a skill without steps end in this same update, and offline steps
        // due at time 0 start without waiting a frame.
        OnStateUpdate();
    }
    void OnStateUpdate() override
    {
        // Checked before the update, so a skill that finishes inside onUpdate ends the state one
        // update later.
        if (!action || action->IsDone()) return requestEndState();
        action->onUpdate(Delta());
    }

    std::shared_ptr<SkillAction> action;
};

/// A failed skill ends at once and shows nothing.
class SkillFail final : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;

private:
    void OnEnter(const ObjectStateExtend&) override { requestEndState(); }
};

} // namespace

std::unique_ptr<ObjectStateBase> MakeSkillState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<Skill>(owner, state);
}
std::unique_ptr<ObjectStateBase> MakeSkillFailState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<SkillFail>(owner, state);
}

} // namespace yondel

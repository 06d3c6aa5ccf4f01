/*
 * Runs the states around death, from the fall to the removal of the object or its return to life.
 * DeathState sets the immobilizing flag on entry and clears it at the end, and its hasVanished
 * tells whether the owner has to be shown again. Dead goes through its steps one update at a time,
 * while DeadBlowOff hides the owner at once and waits for the server. DeadLoop and Resurrection
 * stand apart and deal with actions alone.
 */
#include "battle/battle_manager.h"
#include "characters/models/actions/action_id.h"
#include "colosseum/colosseum_inventory_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/field_scene.h"
#include "field/objects/field_manager.h"
#include "field/objects/states/object_state_controller.h"
#include "field/objects/states/state_makers.h"
#include "field/objects/yondel_object_data.h"

#include "engine/physics/mover.h"

namespace yondel {
namespace {

/// Immobilizes its owner. If they have vanished, they are shown again when the state ends.
class DeathState : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;
    void onStateEnd(std::optional<OBJECT_STATE>) override
    {
        // The exchange clears the mark, so a second call doesn't show the owner again.
        if (std::exchange(hasVanished, false)) owner.SetVisible(true);
        owner.ImmobilizedFlag.Off(YondelObjectData::immobilizedByDeath);
        requestEndState();
    }

protected:
    void OnEnter(const ObjectStateExtend&) override
    {
        hasVanished = false;
        owner.ImmobilizedFlag.On(YondelObjectData::immobilizedByDeath);
    }
    bool hasVanished = false;
};

/// Monsters, gimmicks and summoned characters vanish with an effect and are removed, as do all characters but yondels
/// in the colosseum. Others stay on the ground.
class Dead final : public DeathState {
public:
    using DeathState::DeathState;
    void onStateEnd(std::optional<OBJECT_STATE> next) override
    {
        // Has to come before the base class, which clears hasVanished.
        if (hasVanished) Controller().HideStateCharacter(false);
        // Lie turns the collider off just for owners who stay on the ground. Erased ones keep
        // theirs, so there is nothing to restore.
        if (!IsErased()) EnableCollider(true);
        DeathState::onStateEnd(next);
    }

private:
    static constexpr float deleteWait = 1;
    bool IsErased() const { return owner.IsMob() || owner.IsGimmick() || owner.IsSummon; }
    void EnableCollider(bool enable)
    {
        if (owner.CharacterCtrl) owner.CharacterCtrl->SetEnabled(enable);
    }
    void OnEnter(const ObjectStateExtend& extend) override
    {
        DeathState::OnEnter(extend);
        death = ExtendAs<DeadExtend>(extend);
        goneFor = 0;
    }
    void OnFirstUpdate() override
    {
        Controller().MoveVector = Vec3(0);
        // An owner who was already dead when set up skips the falling action and goes on to lie
        // down. Those who are to be erased go through the fall in either case.
        step = IsErased() || !death.isInitializeDead ? Step::Begin : Step::Fall;
    }
    void OnStateUpdate() override
    {
        switch (step) {
        case Step::Begin:
            PlayAction(ACTION_ID::B_DEATH_ST);
            step = Step::Fall;
            break;
        case Step::Fall:
            // Waits for the falling action to run out before the owner lies down.
            if (!IsPlayingAction()) Lie();
            break;
        // Comes one update after Lie has asked for the effect, so the owner is hidden after the
        // request and not before it.
        case Step::Vanish:
            Controller().HideStateCharacter(true);
            hasVanished = true;
            step = Step::Gone;
            break;
        case Step::Gone:
            goneFor += Delta();
            // The wait must be exceeded, not just reached: with updates of 0.25 s the sum is
            // exactly 1 after four, and the fifth asks for the removal.
            if (goneFor > deleteWait) AskForRemoval();
            break;
        case Step::Rest:
            break;
        }
    }
    void Lie()
    {
        PlayAction(ACTION_ID::B_DEATH_LP);
        const bool bursts = IsErased() || (FieldScene::IsInColosseum() && owner.IsBattleData() && !owner.IsYondel());
        step = bursts ? Step::Vanish : Step::Rest;
        // A body that stays must not block the way, so its collider goes off. It comes back in
        // onStateEnd.
        if (!bursts) return EnableCollider(false);
        if (death.effectID == 0 || !owner.EffectRoot) return;
        // Placed at the middle of the body: an owner of height 2 standing at y = 0 gets the effect
        // at y = 1.
        owner.EffectRoot->CreateEffectToController(
            {.id = static_cast<int>(death.effectID), .pos = owner.Position() + upAxis * (owner.Height / 2)},
            EffectLoadNotification(*owner.effectOwner));
    }
    void AskForRemoval()
    {
        // Set first, so the removal is requested once and not again in each later update.
        step = Step::Rest;
        if (FieldScene::IsInColosseum()) return ColosseumInventoryController::RemoveCreatedCharacter(owner);
        // The battle and the field are asked separately, each just for its own kind of object and
        // while its manager exists.
        if (const auto& battle = BattleManager::GetInstance(); battle && owner.IsBattleData())
            battle->RequestDestoryCharacter(owner.ObjectID);
        if (const auto& field = FieldManager::GetInstance(); field && owner.IsFieldData())
            field->RequestDestoryCharacter(owner.ObjectID);
    }

    enum class Step { Begin, Fall, Vanish, Gone, Rest } step = Step::Rest;
    DeadExtend death;
    float goneFor = 0;
};

/// The owner vanishes at once. The controller removes the object when the server has confirmed the death.
class DeadBlowOff final : public DeathState {
public:
    using DeathState::DeathState;

private:
    void OnFirstUpdate() override
    {
        owner.SetVisible(false);
        // Makes DeathState::onStateEnd show the owner again if the state is left.
        hasVanished = true;
        hasTold = false;
    }
    void OnStateUpdate() override
    {
        // The order of the operands matters: hasTold is not set until the server's confirmation is
        // there, and from then on it blocks further calls.
        if (Controller().isRecvServerDead && !std::exchange(hasTold, true)) Controller().OnFinishOfDeadState();
    }
    bool hasTold = false;
};

// For an owner who is already lying. A model without the action is left as it is.
class DeadLoop final : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;

private:
    void OnStateUpdate() override
    {
        if (ExistAction(ACTION_ID::B_DEATH_LP)) KeepPlaying(ACTION_ID::B_DEATH_LP);
    }
};

class Resurrection final : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;

private:
    void OnFirstUpdate() override
    {
        // A model that can't get up goes to the idle action and finishes in the same update.
        // Otherwise OnStateUpdate waits for the action to end.
        const bool getsUp = ExistAction(ACTION_ID::B_DEATH_ED);
        PlayAction(getsUp ? ACTION_ID::B_DEATH_ED : ACTION_ID::B_IDLE);
        if (!getsUp) Finish();
    }
    void OnStateUpdate() override
    {
        if (!IsPlayingAction()) Finish();
    }
    void Finish()
    {
        // The state marks itself as ending before it forces the change to IDLE.
        requestEndState();
        Controller().ForceChangeState(OBJECT_STATE::IDLE);
    }
};

} // namespace

std::unique_ptr<ObjectStateBase> MakeDeadState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<Dead>(owner, state);
}
std::unique_ptr<ObjectStateBase> MakeDeadBlowOffState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<DeadBlowOff>(owner, state);
}
std::unique_ptr<ObjectStateBase> MakeDeadLoopState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<DeadLoop>(owner, state);
}
std::unique_ptr<ObjectStateBase> MakeResurrectionState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<Resurrection>(owner, state);
}

} // namespace yondel

/*
 * Controls how a battle condition holds an object and how it looks meanwhile. The table
 * conditionRows maps each state to a hold, a look and a material, and Condition acts on its row.
 * Entering plays the start action and turns the look on, updates repeat the loop action, and
 * ending turns the look off again. BePredation builds on this and also moves, shrinks and hides
 * its owner in the fixed update.
 */
#include "battle/battle_manager.h"
#include "battle/conditions/condition_controller.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/materials/chara_material_changer.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/ground.h"
#include "field/objects/states/object_state_controller.h"
#include "field/objects/states/state_makers.h"
#include "field/objects/yondel_object_data.h"

#include "engine/scene.h"

namespace yondel {
namespace {

// The values grow stricter: Immobilized also counts as stationary, while Stationary does not count
// as immobilized.
enum class Hold { Free, Stationary, Immobilized };
/// Material and Negative also pause the motion.
enum class Look { Usual, Material, Negative, Shining };
struct ConditionRow {
    OBJECT_STATE state;
    Hold hold;
    Look look = Look::Usual;
    CharaMaterialChanger::MaterialType material{};
};
using enum OBJECT_STATE;
// Rows that give no look get Look::Usual, which changes nothing. The material matters just for
// Look::Material.
constexpr ConditionRow conditionRows[] = {
    {PARALYSIS, Hold::Free},
    {INVINCIBLE, Hold::Free, Look::Shining},
    {STATIONARY, Hold::Stationary},
    {FAINT, Hold::Stationary},
    {SLEEP, Hold::Stationary},
    {IMMOBILIZED, Hold::Immobilized},
    {PREDATION, Hold::Immobilized},
    {BE_PREDATION, Hold::Immobilized},
    {STONE, Hold::Immobilized, Look::Material, CharaMaterialChanger::MaterialType::Stone},
    {RESTRICTION, Hold::Immobilized, Look::Material, CharaMaterialChanger::MaterialType::Stone},
    {FROZEN, Hold::Immobilized, Look::Material, CharaMaterialChanger::MaterialType::Frozen},
    {CRYSTAL, Hold::Immobilized, Look::Material, CharaMaterialChanger::MaterialType::Crystal},
    {STOP, Hold::Immobilized, Look::Negative},
};

/// Plays the actions of the battle condition that affects its owner.
class Condition : public ObjectStateBase {
public:
    // The state must have a row in the table, because the result of the search is dereferenced
    // directly. The row is held by reference, which is fine as the table lives as long as the
    // program.
    Condition(YondelObjectData& owner, OBJECT_STATE state)
        : ObjectStateBase(owner, state), row(*std::ranges::find(conditionRows, state, &ConditionRow::state))
    {
    }
    bool IsStationary() const override { return row.hold != Hold::Free; }
    bool IsImmobilized() const override { return row.hold == Hold::Immobilized; }
    void onStateEnd(std::optional<OBJECT_STATE>) override
    {
        // Asked for before the look is undone, because the callback in ShowLook tests IsDone to
        // decide whether it may still pause the motion.
        requestEndState();
        ShowLook(false);
        // A shining owner gets no end action, although the start and loop actions are played for
        // them too.
        if (actions && row.look != Look::Shining) PlayAction(actions->endActionID);
    }

protected:
    void OnEnter(const ObjectStateExtend&) override
    {
        // Kept in the state, so onStateEnd can play the end action without asking the condition
        // controller again.
        actions = owner.ConditionCtrl ? owner.ConditionCtrl->Actions() : std::nullopt;
        if (actions) PlayAction(actions->startActionID);
        if (IsStationary()) Controller().MoveVector = Vec3(0);
        ShowLook(true);
    }
    void OnStateUpdate() override
    {
        // Takes over when the start action is done, and starts the loop action again each time it
        // runs out.
        if (actions && owner.ActionCtrl && owner.ActionCtrl->IsActionDone()) PlayAction(actions->loopActionID);
    }
    void Freeze(bool freezes)
    {
        if (!owner.ActionCtrl) return;
        if (freezes)
            owner.ActionCtrl->PauseAction();
        else
            owner.ActionCtrl->RestartAction();
    }

private:
    void ShowLook(bool shows)
    {
        switch (row.look) {
        case Look::Usual:
            break;
        case Look::Material:
            // The pause waits for the new material, so the owner keeps moving in the usual look
            // until then. WhileAlive ties the callback to this state.
            if (shows) {
                // The material may be loaded after the condition has ended.
                owner.MaterialChanger->ChangeMaterial(row.material, WhileAlive(*this, [this] {
                    if (!IsDone()) Freeze(true);
                }));
            } else {
                // Undone even if the material never arrived. Freeze(false) then restarts the
                // action.
                owner.MaterialChanger->Reset();
                Freeze(false);
            }
            break;
        case Look::Negative:
            owner.MaterialChanger->ApplyMaterialParamater("_Negative", shows ? 1 : 0);
            Freeze(shows);
            break;
        case Look::Shining:
            if (!owner.ColorCtrl) break;
            if (shows)
                owner.ColorCtrl->Add(CharacterMaterialColorID::Invincible);
            else
                owner.ColorCtrl->Delete(CharacterMaterialColorID::Invincible);
            break;
        }
    }

    const ConditionRow& row;
    std::optional<ConditionController::ConditionActions> actions;
};

/// The owner shrinks while they are being swallowed, and later returns to their old position.
class BePredation final : public Condition {
public:
    using Condition::Condition;
    // Replaces the end of Condition completely, so no end action is played. The owner gets back
    // the position and size saved on entry, except that they are not moved while the battle result
    // is shown.
    void onStateEnd(std::optional<OBJECT_STATE>) override
    {
        requestEndState();
        step = Step::Inside;
        if (!BattleManager::IsShowingResult()) owner.transform.SetPosition(position);
        owner.transform.SetLocalScale(scale);
        owner.SetVisible(true);
        Freeze(false);
    }
    void OnFixedUpdate() override
    {
        if (step == Step::Inside) return;
        // The owner is hidden one fixed update after reaching the mouth. If there is no swallower,
        // they are hidden right where they are.
        if (step == Step::Arrived || !swallower) {
            owner.SetVisible(false);
            step = Step::Inside;
            return;
        }
        timer += owner.object.GetScene().time.fixedDelta;
        // The share grows with time. At a rate of 2 it would be 0.5 after 0.25 s, with the owner
        // halfway there and at half size.
        const float share = timer * GameSettingsHelper::BattleBePredationAnimationSpeedRate;
        // Read anew each time, so the path follows a swallower who moves.
        const Vec3 mouth = swallower->Position();
        // Interpolates from the saved start and not from the current position; otherwise the steps
        // would build on each other and the speed would change.
        owner.transform.SetPosition(Lerp(position, mouth, share));
        owner.transform.SetLocalScale(Lerp(scale, Vec3(0), share));
        // The distance is squared, so this means closer than about 0.32 units.
        if (SquaredDistance(owner.Position(), mouth) < 0.1f) step = Step::Arrived;
    }

private:
    void OnEnter(const ObjectStateExtend& extend) override
    {
        // The base class plays the start action first. Freeze below then pauses it, and the owner
        // shrinks in a fixed pose.
        Condition::OnEnter(extend);
        swallower = ExtendAs<ConditionExtend>(extend).source;
        position = owner.Position();
        scale = owner.transform.LocalScale();
        timer = 0;
        step = Step::OnTheWay;
        Freeze(true);
    }

    // Inside means that the fixed update has nothing to do, so it also serves as the value before
    // entry and after the end.
    enum class Step { OnTheWay, Arrived, Inside } step = Step::Inside;
    Ref<YondelObjectData> swallower;
    Vec3 position{0}, scale{1};
    float timer = 0;
};

} // namespace

std::unique_ptr<ObjectStateBase> MakeConditionState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<Condition>(owner, state);
}
std::unique_ptr<ObjectStateBase> MakeBePredationState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<BePredation>(owner, state);
}

} // namespace yondel

// The part of RemoteObjectController for battles: skills, hits and deaths.
#include "field/objects/remote_object_controller.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/conditions/barrier_controller.h"
#include "battle/conditions/condition_controller.h"
#include "battle/find_fighter.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "colosseum/colosseum_inventory_controller.h"
#include "colosseum/colosseum_manager.h"
#include "core/settings/game_config.h"
#include "field/field_scene.h"
#include "field/objects/states/object_state_base.h"
#include "field/objects/states/object_state_controller.h"
#include "masterdata/helpers/condition_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "masterdata/logger.h"
#include "net/vectors.h"

#include "engine/text.h"
#include "engine/transform.h"

namespace yondel {
namespace {

/// False for other players of the party if the player has switched their effects off.
bool ShowsEffectsOf(const YondelObjectData* fighter)
{
    // The setting is tested first, so with effects switched on nobody is filtered. A null fighter
    // counts as shown, which lets callers pass an attacker that is absent.
    return Config::GetGameConfig().BattleAnotherPlayerEffect || !fighter || !fighter->IsFriendPlayer();
}

/// An attacker with all elements hits with the one that beats the target's element.
ATTRIBUTE ElementOfHit(ATTRIBUTE attacker, ATTRIBUTE target)
{
    using enum ATTRIBUTE;
    // This test comes first, so a target with ATTRIBUTE_MAX gets NORMAL whatever the attacker has.
    // Otherwise a single-element attacker keeps its own element, and only an ATTRIBUTE_MAX
    // attacker reaches the switch: against FIRE it hits with WATER.
    if (target == ATTRIBUTE_MAX) return NORMAL;
    if (attacker != ATTRIBUTE_MAX) return attacker;
    switch (target) {
    case EARTH:
        return WIND;
    case WATER:
        return EARTH;
    case FIRE:
        return WATER;
    case WIND:
        return FIRE;
    default:
        return NORMAL;
    }
}

/// The position and appearance of a hit.
struct Impact {
    Vec3 point{0};
    // Stays empty when the hit has no attacker, as there is then nothing to face.
    std::optional<Vec3> lookAt;
    ATTRIBUTE element{};
    int skillEffect = 0;
    DAMAGE_SIDE side = DAMAGE_SIDE::FRONT;
};

// Starts from values that need only the victim, then refines them if there is an attacker. Without
// one, the impact keeps the victim's own element, the friend effect, the unshifted point and the
// FRONT side.
Impact ImpactOn(const BattleObjectData& victim, const BattleObjectData* attacker, const SkillActionData& action)
{
    const Transform& body = victim.CollisionRootTransform();
    Impact impact{.element = victim.ElementAttribute, .skillEffect = action.friendHitEffectID};
    // Without a target bone the point is half the victim's height above its collision root.
    impact.point = victim.TargetBoneTransform() ? victim.TargetBoneTransform()->Position()
                                                : body.Position() + upAxis * (victim.Height / 2);
    if (!attacker) return impact;

    impact.element = ElementOfHit(attacker->ElementAttribute, victim.ElementAttribute);
    // An enemy effect ID of 0 means there is no separate one, so the friend effect set above
    // stays.
    if (!attacker->IsSelf() && action.enemyHitEffectID != 0) impact.skillEffect = action.enemyHitEffectID;
    const Vec3 from = attacker->CollisionRootTransform().Position(), toAttacker = from - body.Position();
    // Moves the point from the middle of the body to its surface on the attacker's side. With a
    // BodyRadius of 2, an attacker 5 away shifts it by 2, but one standing inside the radius, 1
    // away, shifts it by only 0.5.
    impact.point += Normalized(toAttacker) * (glm::length(toAttacker) < victim.BodyRadius ? 0.5f : victim.BodyRadius);
    // A negative dot product means the attacker is more than 90 degrees off the victim's forward
    // direction. Exactly sideways still counts as FRONT.
    if (glm::dot(toAttacker, body.Forward()) < 0) impact.side = DAMAGE_SIDE::BACK;
    const Vec3 chest = from + upAxis * (attacker->Height / 2);
    // lookAt is a position, not a direction: the line from the impact to the attacker's middle is
    // turned about the up axis, then added back to the point. An angle of 0 faces the attacker
    // directly.
    impact.lookAt = impact.point + TurnAbout(upAxis, action.hitEffectAngleY) * (chest - impact.point);
    return impact;
}

// Creates up to three effects at the same point: the hit or miss, the skill's own, and the
// weakness. The skill's effect also appears on a miss.
void ShowImpact(BattleManager& battle, const Impact& impact, const battle_damage_struct& hit, WeakType weakType)
{
    const auto show = [&](int effect) {
        if (effect != 0) battle.CreateHitEffect(effect, impact.point, impact.lookAt);
    };
    const bool isMiss = hit.damage.condition_coe <= 0 || hit.damage.height_coe <= 0;
    show(isMiss ? BattleManager::GetMissHitEffectID()
                : BattleManager::GetHitEffectID(hit.damage.resist_hit_type, hit.damagetype, impact.element));
    show(impact.skillEffect);
    // Relies on the order of WeakType: values up to Normal have no weakness effect.
    if (weakType <= WeakType::Normal || !Config::GetGameConfig().BattleWeakEffect) return;
    show(weakType == WeakType::WeakResist ? BattleManager::GetHitWeakEffectID()
                                          : BattleManager::GetElementWeakEffectID(impact.element));
}

// Turns the server's reaction into a state request. Reactions not listed, such as dead, request
// nothing here; death is handled afterwards by OnDamage.
void React(ObjectStateController& state, const battle_damage_struct& hit, DAMAGE_SIDE side)
{
    const battle_reaction_struct& reaction = hit.reaction;
    // The states get the displacement between the two server positions, not the destination.
    const Vec3 way = s3cVector(reaction.position_move_to) - s3cVector(reaction.position_move_from);
    switch (reaction.id) {
    case enum_reaction::knockback:
    case enum_reaction::knockback_half:
        return state.RequestState(OBJECT_STATE::KNOCKBACK, KnockbackExtend{way, reaction.time, side});
    case enum_reaction::nomotion_knockback:
        return state.RequestState(OBJECT_STATE::NO_MOTION_KNOCKBACK, KnockbackExtend{way, reaction.time, side});
    case enum_reaction::blowoff:
    case enum_reaction::blowoff_half:
        return state.RequestState(OBJECT_STATE::BLOWOFF,
            BlowOffExtend{way, reaction.time, reaction.reaction_time, reaction.reaction_down_time, side});
    // Only physical and magic hits play the damage state, so recovery and condition damage don't
    // interrupt the object.
    case enum_reaction::done:
        if (hit.damagetype == enum_damage_type::physics || hit.damagetype == enum_damage_type::magic)
            state.RequestState(OBJECT_STATE::DAMAGE, DamageExtend{side});
    }
}

} // namespace

// What OnDamage needs from either kind of damage message. Both callers fill it by position, so the
// order of the fields matters; condition damage gives only the first four and relies on the
// defaults for the rest. hp is what the victim has left, not what it lost.
struct RemoteObjectController::Damage {
    std::uint32_t hp = 0, type = 0;
    std::int32_t value = 0;
    Vec3 position{0};
    WeakType weakType = WeakType::FlyingHit;
    bool isDead = false;
    BattleObjectData* attacker = nullptr;
};

void RemoteObjectController::OnRecvUseSkillNotify(const battle_skill_struct& skill, YondelObjectData* target)
{
    if (!State()) return;
    const auto data = SkillTableHelper::GetSkillData(skill.skillcode);
    if (!data)
        return Logger::CriticalError(Format("OnRecvUseSkillNotify : server skill id not found : {0}", skill.skillcode));
    WalkTo(skill.position);
    // An actiontime of 0 selects the failed variant of the skill state. RequestCancelSkill must
    // know both states used here.
    State()->ForceChangeStateAndUpdate(skill.actiontime != 0 ? OBJECT_STATE::SP_ATK_REMOTE : OBJECT_STATE::SP_ATK_FAIL,
        SkillExtend{data, target, s3cVector(skill.targetpos)});
}

void RemoteObjectController::OnRecvSkillAction(const battle_skillaction_struct& skillAction, YondelObjectData* target)
{
    if (State() && State()->ActiveState()) State()->ActiveState()->OnSkillActionUpdate(skillAction, target);
}

void RemoteObjectController::OnRecvSkillRetarget(
    const battle_skillaction_struct& skillAction, YondelObjectData* target, std::uint64_t nextHitTime)
{
    if (State() && State()->ActiveState())
        State()->ActiveState()->OnUpdateSkillTarget(skillAction, target, nextHitTime);
}

void RemoteObjectController::RequestCancelSkill()
{
    // NONE stands in for a missing controller and matches neither skill state, so State() is not
    // dereferenced below. Other states, such as a knockback, are left running.
    const OBJECT_STATE now = State() ? State()->GetActiveState() : OBJECT_STATE::NONE;
    if (now == OBJECT_STATE::SP_ATK_REMOTE || now == OBJECT_STATE::SP_ATK_FAIL)
        State()->ForceChangeState(OBJECT_STATE::IDLE);
}

// Shows the impact, then requests the reaction, and applies HP and death last, so that a forced
// DEAD state follows the reaction's request instead of being followed by it.
void RemoteObjectController::OnRecvDamageNotify(const battle_damage_struct& hit)
{
    auto* victim = object.Get<BattleObjectData>();
    if (!victim) return;
    const WeakType weakType =
        BattleManager::GetWeakType(hit.damage.resist_coe, hit.damage.attr_coe, hit.damage.height_coe);
    // An ID of 0 means the hit has no attacker.
    BattleObjectData* attacker = hit.fromobjectid == 0 ? nullptr : FindFighter(hit.fromobjectid);
    DAMAGE_SIDE side = DAMAGE_SIDE::FRONT;
    const auto action = hit.skillactioncode ? SkillActionTableHelper::GetSkillActionData(hit.skillactioncode) : nullptr;
    if (action && ShowsEffectsOf(attacker)) {
        const Impact impact = ImpactOn(*victim, attacker, *action);
        side = impact.side;
        // The impact needs both fighters' effects to be shown, while the reaction and the damage
        // below are applied regardless.
        if (const auto& battle = BattleManager::GetInstance(); battle && ShowsEffectsOf(victim))
            ShowImpact(*battle, impact, hit, weakType);
    }
    if (State()) React(*State(), hit, side);
    OnDamage(*victim, {hit.targetobjecthp, hit.damagetype, hit.damage.value, s3cVector(hit.targetobjectpostion),
                          weakType, hit.reaction.id == enum_reaction::dead, attacker});
}

void RemoteObjectController::OnRecvConditionDamage(const battle_condition_damage_struct& damage)
{
    auto* victim = object.Get<BattleObjectData>();
    if (!victim) return;
    const auto& battle = BattleManager::GetInstance();
    if (battle && damage.condition_type != 0 && ShowsEffectsOf(victim)) {
        const auto effect = ConditionTableHelper::GetConditionEffectData(damage.condition_type);
        if (effect && effect->code != 0) battle->CreateConditionDamageEffect(effect->damamgeEffectId, *victim);
    }
    // Uses the victim's root position, and leaves out the attacker and the death flag, so a death
    // from a condition is recognised by the remaining HP alone.
    OnDamage(*victim,
        {damage.targetobjecthp, damage.damagetype, damage.damage, victim->CollisionRootTransform().Position()});
}

// The common end of both damage messages: shows the number, takes over the HP, tints the model and
// starts the death if needed. A type that neither hurts nor heals shows no number but still
// updates the HP.
void RemoteObjectController::OnDamage(BattleObjectData& victim, const Damage& damage)
{
    using Type = enum_damage_type::type;
    IsForceMoveRequest = false;
    const bool hurts = damage.type == Type::physics || damage.type == Type::magic || damage.type == Type::condition;
    const bool heals = damage.type == Type::recover || damage.type == Type::condition_recover;
    if (FieldScene::IsInColosseum()) {
        if (hurts) ColosseumInventoryController::MakeDamage(damage.value, damage.weakType, damage.position, victim);
        if (heals) ColosseumInventoryController::MakeRecovery(damage.value, damage.position, victim);
    } else if (const auto& battle = BattleManager::GetInstance()) {
        if (hurts)
            battle->MakeDamage(
                damage.value, 0, damage.weakType, ATTRIBUTE::NORMAL, damage.position, victim, damage.attacker);
        if (heals) battle->MakeRecovery(damage.value, damage.position, victim);
    }
    // The HP is set to the server's value rather than reduced by the damage.
    victim.SetNowHp(damage.hp);
    // The tint marks a loss, so the sign is read by type: a hit of 30 or a recovery of -30 tints
    // the model, a recovery of 30 or a hit of 0 doesn't.
    if ((heals ? damage.value < 0 : damage.value > 0) && victim.ColorCtrl)
        victim.ColorCtrl->Add(CharacterMaterialColorID::Damage);
    if (damage.isDead || victim.NowHp() < 1) Dead(victim, damage.position);
}

// Clears HP, conditions and barriers before checking the state, so this also happens for an object
// that has no DEAD state or is already dead. The check then keeps a repeated message from
// restarting the death.
void RemoteObjectController::Dead(BattleObjectData& battleData, Vec3 targetPosition)
{
    battleData.SetNowHp(0);
    if (battleData.ConditionCtrl) battleData.ConditionCtrl->ClearCondition();
    if (battleData.BarrierCtrl) battleData.BarrierCtrl->ClearBarrier();
    // An object can also die while it is being revived.
    if (!State() || !State()->IsExistState(OBJECT_STATE::DEAD) || State()->IsDead()) return;
    ResetMoveAndRotate(); // the body doesn't slide on along the path, nor does a revived fighter walk on
    State()->ForceChangeState(OBJECT_STATE::DEAD, DeadExtend{targetPosition, battleData.DeathEffectId()});
}

} // namespace yondel

/*
 * Drives one fighter: carries out the server's orders, steers it along its way and decides by hate
 * which enemy to attack. AttachCharacter must come first, as it sets the character and the fire
 * control that the rest uses. In each frame the current action runs, the fighter is pushed towards
 * its destination, the fire control acts, and then a newly arrived order is taken. Orders set
 * canFireToTarget and canChasePlayer, which the hate analysis reads before it gives the fire
 * control a target or begins a chase.
 */
#include "yondel/battle/ai/yondel_battle_ai_base.h"

#include "core/ui_utility.h"
#include "protocol/enums.h"
#include "yondel/battle/ai/ai_fire_control.h"
#include "yondel/battle/ai/yondel_battle_ai_commands.h"
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"

#include "engine/world/navigation.h"

namespace yondel {
namespace {

constexpr float arrive_check_distance = 3;

int SignOf(float value) { return (value > 0) - (value < 0); }

} // namespace

YondelBattleAIBase::YondelBattleAIBase() = default;
YondelBattleAIBase::~YondelBattleAIBase() = default;

void YondelBattleAIBase::AttachCharacter(YondelBattleFieldCharacterBase& newCharacter, NavAgent& newAgent)
{
    character = &newCharacter;
    const bool isFloating = newCharacter.BattleData->IsFloatingCharacter();
    // A floating fighter has no agent, and the null pointer is what makes the driving methods
    // below head straight for the destination.
    agent = isFloating ? nullptr : &newAgent;
    newAgent.SetEnabled(!isFloating);
    newCharacter.OnConditionRateUpdated.Add<&YondelBattleAIBase::OnConditionRateUpdated>(*this);
    if (const auto& bullets = YondelBattleBulletManager::GetInstance())
        bullets->onBulletCreated.Add<&YondelBattleAIBase::OnAnyBodyFired>(*this);
    RequestInitializeFireControl();
}

void YondelBattleAIBase::RequestInitializeFireControl()
{
    fireControl = std::make_unique<YondelBattleAIFireControl>(*this, *character);
}

void YondelBattleAIBase::StopAI()
{
    RequestIdle();
    SetEnabled(false);
}

bool YondelBattleAIBase::IsLocal() const
{
    return character && character->IsLocalCharacter && character->BattleData && !character->IsDead();
}

void YondelBattleAIBase::OnUpdate()
{
    if (!IsLocal() || !YondelBattleManager::GetInstance()->IsRoundStart()) return;
    // The copy keeps the action alive while it runs, since it may replace ActingAction from within
    // its own update.
    if (const auto acting = ActingAction) acting->OnUpdate(*this, object.GetScene().time.delta);
    CheckArrival();
    Steer();
    fireControl->OnUpdateSkillControll();
    // Taken out of the field, so that the order runs once. The action it sets is first updated in
    // the next frame.
    if (const auto order = std::exchange(character->RequestOrderInfo, nullptr)) ExcuteOrder(*order);
    Look();
}

// Driving: the agent plans the way, and the AI steers towards its next corner like a player with the move pad.

void YondelBattleAIBase::CheckArrival()
{
    if (!isMoving) return;
    // The agent measures along its path. Without one the straight horizontal distance counts, so a
    // difference in height does not prevent arrival.
    const float left = agent ? agent->Remaining() : HorizontalDistance(currentMovePosition, transform.Position());
    if (left > arrive_check_distance) return;
    isMoving = false;
    currentMovePosition = transform.Position();
    if (agent) agent->stopped = true;
}

void YondelBattleAIBase::Steer()
{
    if (!agent && !isMoving) return; // floating characters without a destination stay where they are
    const Vec3 way =
        transform.LocalDirection((agent ? agent->NextCorner() : currentMovePosition) - transform.Position());
    // Only the signs are used: a corner 5 ahead and 0.2 to one side gives the same input as one 5
    // ahead and 5 to that side.
    const int forward = SignOf(way.z), sideways = SignOf(way.x);
    auto& controller = *character->BattleCharacterController;
    if ((forward != 0 || sideways != 0) && character->BattleData->MaxSpeed() > 0 &&
        controller.CanHorizonalMoveByHumanInput())
        controller.OnAddInputForce(forward, sideways, false);
}

void YondelBattleAIBase::Look()
{
    if (!isLookAtPosition) return;
    if (currentLookAtTransform) currentLookAtPosition = currentLookAtTransform->Position();
    character->BattleCharacterController->LookAtTarget(currentLookAtPosition);
}

void YondelBattleAIBase::SetDestination(Vec3 place)
{
    isMoving = true;
    currentMovePosition = place;
    if (agent) {
        agent->SetDestination(place);
        agent->stopped = false;
    }
    // A followed target keeps the look, so the fighter can drive one way and face another.
    if (currentLookAtTransform) return;
    currentLookAtPosition = place;
    isLookAtPosition = true;
}

void YondelBattleAIBase::MoveStop()
{
    isMoving = false;
    currentMovePosition = transform.Position();
    if (agent) agent->stopped = true;
    FreeLookAt();
}

void YondelBattleAIBase::SetLookAtTransform(Transform& target, bool canFire)
{
    isLookAtPosition = true;
    currentLookAtTransform = &target;
    canFireToTarget = canFire;
}

void YondelBattleAIBase::FreeLookAt()
{
    isLookAtPosition = false;
    currentLookAtTransform = nullptr;
}

// The server's orders to the AI.

void YondelBattleAIBase::ResumeOrder()
{
    // The copy is needed because ExcuteOrder replaces ExcutingOrder while it still reads the order
    // passed to it.
    if (const auto order = ExcutingOrder) ExcuteOrder(*order);
}

void YondelBattleAIBase::ExcuteOrder(const YondelBattleFieldAIOrderInfo& order)
{
    ExcutingOrder = std::make_shared<const YondelBattleFieldAIOrderInfo>(order);
    constexpr float default_patrol_distance = 30;
    switch (order.OrderType) {
        using enum YondelBattleAIOrderType;
    case None:
        return;
    case Free:
        // The centre is where the fighter is now, so resuming a Free order after a fight patrols
        // around the new place.
        ActingAction = AIActions::AreaPatrol(transform.Position(), default_patrol_distance);
        canFireToTarget = canChasePlayer = true;
        return;
    case MoveOnce:
        ActingAction = AIActions::MoveOnce(*this, order.TargetPosition);
        canFireToTarget = canChasePlayer = false;
        return;
    case AttackToPoint:
        ActingAction = AIActions::MoveOnce(*this, order.TargetPosition);
        canFireToTarget = canChasePlayer = true;
        return;
    case PatrolPoint:
        ActingAction = AIActions::AreaPatrol(order.TargetPosition, order.Distance);
        canFireToTarget = true;
        return;
    case KeepPosition:
        RequestIdle();
        canFireToTarget = true;
        canChasePlayer = false;
        return;
    case ChargeFront:
        // Old hate is reset before the analysis, so that it does not carry over into the new
        // values. No action is set here; the approach comes from the chase that ChooseTarget
        // requests.
        ClearHateMap();
        AnalyseTargetHate();
        canFireToTarget = canChasePlayer = true;
        // makes this enemy the target of the next analysis
        if (!hateMap.empty()) hateMap.front().HateValue = max_target_hate;
        return;
    case KeepConquestArea:
        RequestFindConquestAreaAndMove();
        canFireToTarget = true;
        canChasePlayer = false;
        return;
    }
}

void YondelBattleAIBase::RequestFindConquestAreaAndMove()
{
    const YondelBattleConquestArea* nearest = nullptr;
    const auto distance = [&](const YondelBattleConquestArea& area) {
        return glm::distance(area.Position, transform.Position());
    };
    for (const auto& area : YondelBattleManager::GetInstance()->conquestAreas)
        if (area->El.active && (!nearest || distance(*area) < distance(*nearest))) nearest = area.get();
    // If no area is active, the earlier action goes on.
    if (nearest) ActingAction = AIActions::AreaPatrol(nearest->Position, nearest->El.scale.z);
}

void YondelBattleAIBase::RequestChasePlayer(Transform& target, float distance)
{
    // A chase of the same target is left running, because ChooseTarget can request it again in
    // each analysis and it would otherwise start anew each time.
    if (canChasePlayer && (!ActingAction || ActingAction->Target() != &target))
        ActingAction = AIActions::Chase(target, distance);
}

// Hate: how much the AI wants to attack each enemy.

YondelBattleAIBase::HateInfo& YondelBattleAIBase::FindHateInfo(std::uint32_t objectId)
{
    const auto found = std::ranges::find(hateMap, objectId, &HateInfo::ObjectId);
    // A new entry can move the whole vector, so a reference from here is reliable only until the
    // next call.
    return found == hateMap.end() ? hateMap.emplace_back(objectId) : *found;
}

void YondelBattleAIBase::UpdateTargetHate(std::uint32_t objectId, int change)
{
    HateInfo& info = FindHateInfo(objectId);
    info.HateValue = std::clamp(info.HateValue + change, 0, max_target_hate);
}

// Stable, so enemies with equal hate keep their order and the front does not alternate between
// them.
void YondelBattleAIBase::SortHateMap() { std::ranges::stable_sort(hateMap, std::greater(), &HateInfo::HateValue); }

void YondelBattleAIBase::AnalyseTargetHate()
{
    if (!character || !character->BattleData) return;
    const auto& battle = YondelBattleManager::GetInstance();
    std::erase_if(hateMap, [&](const HateInfo& info) { return !battle->GetFieldCharacter(info.ObjectId); });

    constexpr int out_of_serach_range_decrease_value = 30, in_search_range_increase_value = 5;
    const auto range = static_cast<float>(character->AITargetSearchRangeSqr);
    battle->ForEachCharacter([&](const YondelBattleFieldCharacterBase& other) {
        if (!other.BattleData || other.BattleData->TeamId == character->BattleData->TeamId) return;
        if (other.IsDead() || other.BattleCharacterController->IsDisabledHate) {
            FindHateInfo(other.ObjectId).HateValue = 0;
            return;
        }
        const Vec3 way = other.BattleData->Position() - transform.Position();
        // Squared, to be compared with the squared range. With a range of 60, an enemy at 30 has
        // 900 / 3600 * 10 = 2.5, cut to 2, and gains 5 * (10 - 2) = 40. At the very edge the gain
        // is 0, and beyond it 30 is taken away.
        const float distance = glm::dot(way, way);
        if (distance > range)
            UpdateTargetHate(other.ObjectId, -out_of_serach_range_decrease_value);
        else
            UpdateTargetHate(
                other.ObjectId, in_search_range_increase_value * (10 - TruncateTo<int>(distance / range * 10)));
    });
    if (canFireToTarget) ChooseTarget();
}

void YondelBattleAIBase::ChooseTarget()
{
    constexpr int marked_hate_increase_value = 5;
    constexpr float fire_near_distance_scale = 0.8f;
    const auto markable = static_cast<int>(character->AITargetMarkableHate);
    const auto chasable = static_cast<int>(character->AITargetChasableHate);

    Ref<YondelBattleFieldCharacterBase> target = fireControl->FireTargetCharacter;
    if (target && (target->IsDead() || target->BattleCharacterController->IsDisabledHate)) target = nullptr;
    // The present target gains a little in each analysis, which keeps the AI from switching
    // between enemies of nearly equal hate.
    if (target) UpdateTargetHate(target->ObjectId, marked_hate_increase_value);
    if (hateMap.empty()) return;
    SortHateMap();
    // A copy, because FindHateInfo below may add an entry and move the vector.
    const HateInfo top = hateMap.front();
    if (!target || top.HateValue > FindHateInfo(target->ObjectId).HateValue) {
        // A first target needs more hate than markable; replacing one needs only more hate than
        // the present target has.
        if (!target && top.HateValue <= markable) return;
        auto* marked = YondelBattleManager::GetInstance()->GetFieldCharacter(top.ObjectId);
        if (marked && marked->BattleData) fireControl->SetupFireTarget(*marked);
        return;
    }
    const int hate = FindHateInfo(target->ObjectId).HateValue;
    // Between the two limits the target is kept, but no chase is requested. With a shortest range
    // of 20 the chase distance is 16, which leaves some room before the target is out of reach.
    if (hate > chasable)
        RequestChasePlayer(
            target->BattleData->transform, fireControl->GetNearestFireSlotFarRange() * fire_near_distance_scale);
    else if (hate < markable)
        fireControl->ReleaseFireTarget();
}

void YondelBattleAIBase::OnAnyBodyFired(YondelBattleBulletBase& bullet)
{
    if (!IsLocal() || bullet.TeamId == character->BattleData->TeamId) return;
    constexpr float bullet_damage_range_bonus_rate = 2, straight_bullet_hit_check_deg = 15;
    constexpr int attacked_hate_increase_value = 100, attacked_hate_kill_value = 10 * attacked_hate_increase_value;
    const auto agility = static_cast<float>(character->AIAgility);
    const Vec3 place = transform.Position();
    if (bullet.SkillData->bulletType == YondelBattleBulletType::Parabola) {
        // An agility of 50 and a damageRange of 4 give 0.5 * 4 * 2 = 4. A more agile AI reacts to
        // shots that land farther away.
        const float near = agility / 100 * bullet.SkillData->damageRange * bullet_damage_range_bonus_rate;
        if (glm::distance(bullet.targetPosition, place) >= near) return;
        fireControl->UseActionSkill();
        return UpdateTargetHate(bullet.OwnerObjectId, attacked_hate_increase_value);
    }
    // A straight shot counts as aimed at the AI if the AI is less than 15 degrees off its line and
    // nearer than its range.
    const Vec3 toAI = place + YondelBattleSights::visable_check_world_offset - bullet.startPosition;
    if (AngleBetween(bullet.targetPosition - bullet.startPosition, toAI) >= straight_bullet_hit_check_deg ||
        glm::length(toAI) >= bullet.Range())
        return;
    // Agility is the chance in percent of trying to evade. The hate grows even without a jump.
    if (static_cast<float>(UIUtility::Random(0, 99)) < agility) fireControl->UseActionSkill();
    // Without a target the shooter gains up to 1000 instead of 100, while nearness gives at most
    // 50 in an analysis, so the AI tends to turn on whoever fires at it.
    UpdateTargetHate(bullet.OwnerObjectId,
        fireControl->FireTargetCharacter ? attacked_hate_increase_value : attacked_hate_kill_value);
}

// Blindness resets the AI's hate of all enemies to 0.
void YondelBattleAIBase::OnConditionRateUpdated(const YondelBattleConditionInfo& info)
{
    using enum enum_yondelbattle_condition_effect_type::type;
    accuracyModifier = info.CurrentConditionRate(blind);
    for (const auto& condition : info.actingConditionList)
        for (const auto& effect : condition->conditionEffectList)
            if (effect.effectType == blind) ClearHateMap();
}

float YondelBattleAIBase::EffectiveAccuracy() const
{
    // AIAccuracy counts in thousandths: 750 with a modifier of 0.5 gives 0.375.
    return accuracyModifier * static_cast<float>(character->AIAccuracy) / 1000;
}

} // namespace yondel

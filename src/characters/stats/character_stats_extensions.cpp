/*
 * Turns an AbilityItems value into the name and value of an ability for a character, a summons or
 * a piece of armor. One table, indexed by the item, holds the name key, the armor status and the
 * summons field; ToDisplayName, ToValue and the summons overload of ToDisplayValue read it.
 * Character values go through switches instead, since they come from different objects and
 * formats. The functions keep no state, and each has a result for items it does not cover:
 * Unknown, an empty text or 0.
 */
#include "characters/stats/character_stats_extensions.h"

#include "characters/character_inventory_info.h"
#include "characters/character_parameter_info.h"
#include "items/skills/summons/summons_parameter_info.h"
#include "masterdata/types.h"
#include "protocol/structs.h"

#include "engine/field_types.h"
#include "engine/numbers.h"
#include "engine/text.h"

namespace yondel {
namespace {

constexpr const char* unknown = "Unknown";

// An empty status means that ToValue gives 0 for the ability, and a null ofSummons that a summons
// has no value to show.
struct Ability {
    std::string_view nameKey;
    std::optional<STATUS> status{};
    std::string SummonsParameterInfo::* ofSummons = nullptr;
};

using Summons = SummonsParameterInfo;
// The rows must follow the order of AbilityItems, because AbilityOf uses the item's number as the
// index.
constexpr Ability abilities[] = {
    {"DIC_PARAM_HP", STATUS::MAX_HP, &Summons::HP},
    {"DIC_PARAM_PHYSICS_ATTACK", STATUS::ATK, &Summons::PhysicalAttack},
    {"DIC_PARAM_MAGIC_ATTACK", STATUS::MATK, &Summons::MagicAttack},
    {"DIC_PARAM_PHYSICS_DEFENSE", STATUS::DEF, &Summons::PhysicalDefense},
    {"DIC_PARAM_MAGIC_DEFENSE", STATUS::MDEF, &Summons::MagicDefense},
    {"DIC_PARAM_MOVEMENT", {}, &Summons::Speed},
    {"DIC_PARAM_INTELLIGENCE", STATUS::INT, &Summons::Intelligence},
    {"DIC_PARAM_GAVE_DAMAGE_RATE", STATUS::GAVE_DAMAGE_RATE},
    {"DIC_PARAM_DAMAGE_RATE", STATUS::DAMAGE_RATE},
    {"DIC_PARAM_STAMINA", {}, &Summons::Stamina},
    {"DIC_PARAM_COST", {}, &Summons::DuelCost},
    {"DIC_PARAM_SUMMON_STATUS_UP_RATE", STATUS::SUMMON_STATUS_UP_RATE},
    {"DIC_PARAM_AI_TARGET"},
};
// Catches a missing or extra row but not two swapped ones.
static_assert(std::size(abilities) == static_cast<std::size_t>(AbilityItems::NumOfAbilityItems));

const Ability* AbilityOf(AbilityItems item)
{
    // The unsigned conversion turns a negative number into a huge one, so one comparison rejects
    // both ends.
    const auto place = static_cast<std::size_t>(item);
    return place < std::size(abilities) ? &abilities[place] : nullptr;
}

} // namespace

std::string CharacterStatsExtensions::ToDisplayName(AbilityItems item)
{
    const Ability* ability = AbilityOf(item);
    return ability ? TextOf(ability->nameKey) : unknown;
}

std::string CharacterStatsExtensions::ToDisplayValue(
    const CharacterParameterInfo& parameters, const CharacterInventoryInfo& character, AbilityItems item)
{
    switch (item) {
    case AbilityItems::HP:
        return std::to_string(parameters.Hp);
    case AbilityItems::PhysicalAttack:
        return std::to_string(parameters.PhysicsAttack);
    case AbilityItems::MagicAttack:
        return std::to_string(parameters.MagicAttack);
    case AbilityItems::PhysicalDefense:
        return std::to_string(parameters.PhysicsDefense);
    case AbilityItems::MagicDefense:
        return std::to_string(parameters.MagicDefense);
    case AbilityItems::Speed:
        return Format("{0}", parameters.Speed);
    case AbilityItems::Intelligence:
        return std::to_string(parameters.Intellect);
    case AbilityItems::Stamina:
        // Servers know only the stamina of owned characters.
        return std::to_string(
            character.Stamina.Max() != 0 ? character.Stamina.Max() : OrEmpty(OrEmpty(character.Data()).stamina).max);
    case AbilityItems::DuelCost:
        return std::to_string(OrEmpty(character.Data()).colosseumCost);
    case AbilityItems::AiTarget:
        // The number in the row picks the text: type 2 reads DIC_PARAM_AI_TARGET_DESC_2.
        return TextOf(Format("DIC_PARAM_AI_TARGET_DESC_{0}", OrEmpty(character.Data()).aiTargetType));
    // DamageIncrease and DamageDecrease end here; UIAbilityBasicInfo::SetUp handles them before it
    // would call this function.
    default:
        return unknown;
    }
}

std::string CharacterStatsExtensions::ToDisplayValue(AbilityItems item, const SummonsParameterInfo& summons)
{
    const Ability* ability = AbilityOf(item);
    // AiTarget has a table row for its name only. Other rows without a summons field give an empty
    // text below.
    if (!ability || item == AbilityItems::AiTarget) return unknown;
    return ability->ofSummons ? summons.*ability->ofSummons : "";
}

std::int32_t CharacterStatsExtensions::ToIndividualValue(const CharacterInventoryInfo& character, AbilityItems item)
{
    const individual_value_struct& values = character.IndividualValue;
    switch (item) {
    case AbilityItems::HP:
        // Drops the fraction, so a bonus of 0.9 counts as 0 and is not shown.
        return TruncateTo<std::int32_t>(values.hp);
    case AbilityItems::PhysicalAttack:
        return TruncateTo<std::int32_t>(values.physics_attack);
    case AbilityItems::MagicAttack:
        return TruncateTo<std::int32_t>(values.magic_attack);
    case AbilityItems::PhysicalDefense:
        return TruncateTo<std::int32_t>(values.physics_defense);
    case AbilityItems::MagicDefense:
        return TruncateTo<std::int32_t>(values.magic_defense);
    default:
        return 0;
    }
}

std::int32_t CharacterStatsExtensions::ToValue(const ArmorParam& armorParam, AbilityItems item)
{
    const Ability* ability = AbilityOf(item);
    // Abilities without a status, such as movement, give 0, which leaves a sum over equipment
    // unchanged.
    return ability && ability->status ? armorParam.Get(*ability->status) : 0;
}

} // namespace yondel

/*
 * Works out how a battle's rules change a character's parameters and cap its skill levels.
 * GetRegulationList finds the rules through the battle's row in the master data. Combine then
 * merges those that pass a test into one ratio and one level limit, and its callers differ in the
 * test they hand it. IsSkillLimited reads the list without Combine, so neither priority nor
 * category matters to it.
 */
#include "items/inventory_windows/parameter_regulation_helper.h"

#include "characters/character_inventory_info.h"
#include "items/libraries/character_library_model.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/lookup.h"
#include "masterdata/types.h"

#include <algorithm>

namespace yondel {
namespace {

using Rule = BattleRegulationParameterData;
using RegulationInfo = ParameterRegulationHelper::RegulationInfo;

enum Category : std::uint32_t { Everybody = 0, BySpecies = 1, ByAttribute = 2, ByBeingMonster = 101 };
constexpr std::uint32_t whenDifferent = 1;

// The comparison type flips the result: with target 2 and whenDifferent, value 2 gives false and
// value 3 gives true.
bool Matches(const Rule& rule, std::int64_t value)
{
    return (value == rule.categoryTarget) != (rule.compareType == whenDifferent);
}

template <class Applies>
RegulationInfo Combine(ParameterRegulationHelper::Rules rules, std::uint32_t highestSkillLevel, Applies applies)
{
    // The limit starts at the character's own highest level, so rules can only lower it: a rule
    // with level 9 leaves a highest level of 5 as it is.
    const RegulationInfo untouched{.SkillLevelLimit = highestSkillLevel, .HighestSkillLevel = highestSkillLevel};
    RegulationInfo info = untouched;
    std::uint32_t priority = 0;
    for (const Rule& rule : rules) {
        if (rule.priority < priority || !applies(rule)) continue;
        // A higher priority than before discards what the lower ones added, so the result doesn't
        // depend on the order of the rules. Rules of equal priority add up: rates 1.25 and 0.5
        // turn 100 into 62.5.
        if (std::exchange(priority, rule.priority) < rule.priority) info = untouched;
        info.ParameterRatio *= rule.parameterRate;
        info.SkillLevelLimit = std::min(info.SkillLevelLimit, rule.skillLevel);
    }
    return info;
}

std::uint32_t HighestSkillLevel(const CharacterInventoryInfo& character)
{
    // The last decimal digit of a skill code is taken as its level. Among the active skills the
    // largest code decides, not the largest digit: 209 and 305 give 5.
    const auto& active = character.Skill.activeSkillCodeList;
    auto level = static_cast<std::uint32_t>(
        std::max(character.Skill.defaultSkillCode % 10, active.empty() ? 0 : std::ranges::max(active) % 10));
    for (const auto& skill : character.GetPassiveSkillDataListAfterAnimaEnhance())
        level = std::max<std::uint32_t>(level, OrEmpty(skill).skillLevel);
    return level;
}

} // namespace

ParameterRegulationHelper::Rules ParameterRegulationHelper::GetRegulationList(std::uint32_t battleCode)
{
    const std::uint32_t code =
        battleCode == 0 ? 0 : FindOrEmpty(Master().BattleTable, battleCode).parameterRegulationCode;
    return code == 0 ? Rules() : FindOrEmpty(Master().PartialData->BattleRegulationParameterTable, code);
}

RegulationInfo ParameterRegulationHelper::GetRegulationInfo(const CharacterInventoryInfo& character, Rules rules)
{
    // Without rules both levels stay 0. If there are rules but none applies, both are the
    // character's highest skill level.
    if (rules.empty()) return {};
    const CharacterData& data = OrEmpty(character.Data());
    return Combine(rules, HighestSkillLevel(character), [&](const Rule& rule) {
        switch (rule.categoryType) {
        case Everybody:
            return true;
        case BySpecies:
            return Matches(rule, data.species);
        case ByAttribute:
            return Matches(rule, data.attribute);
        case ByBeingMonster:
            return Matches(rule, CharacterTableHelper::IsMonster(data.baseCharacterCode));
        // An unknown category compares its target with 0, so it applies to everybody or to nobody.
        default:
            return Matches(rule, 0);
        }
    });
}

bool ParameterRegulationHelper::IsSkillLimited(std::uint32_t battleCode)
{
    return std::ranges::any_of(GetRegulationList(battleCode), [](const Rule& rule) { return rule.skillLevel != 0; });
}

float ParameterRegulationHelper::GetParameterRatioByAttribute(std::uint32_t battleCode, std::uint32_t attribute)
{
    // The 0 stands in for the skill level, which doesn't matter here because only the ratio is
    // returned.
    const auto applies = [=](const Rule& rule) { return rule.categoryType == ByAttribute && Matches(rule, attribute); };
    return Combine(GetRegulationList(battleCode), 0, applies).ParameterRatio;
}

float ParameterRegulationHelper::GetParameterRatioBySpecies(std::uint32_t battleCode, std::uint32_t species)
{
    // No character is at hand here, so the species number itself decides whether a rule about
    // monsters applies.
    const bool isBeast = species >= static_cast<std::uint32_t>(CharacterLibraryModel::Species::BeastMin);
    const auto applies = [=](const Rule& rule) {
        return rule.categoryType == BySpecies ? Matches(rule, species)
                                              : rule.categoryType == ByBeingMonster && Matches(rule, isBeast);
    };
    return Combine(GetRegulationList(battleCode), 0, applies).ParameterRatio;
}

} // namespace yondel

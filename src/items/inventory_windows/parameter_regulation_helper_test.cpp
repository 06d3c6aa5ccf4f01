/*
 * Checks how priorities, categories and inverted comparisons combine, first with rules passed in
 * directly for one character, then with the same rules looked up through a battle.
 */
#include "characters/character_inventory_info.h"
#include "items/inventory_windows/parameter_regulation_helper.h"
#include "masterdata/testing/test_master.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using Rule = BattleRegulationParameterData;

TEST(ParameterRegulationTest, OfTheRulesThatApplyOnlyThoseWithTheHighestPriorityCount)
{
    constexpr std::uint64_t code = 60'000'000'101;
    TestMaster master;
    master.Set(&YondelDatabase::CharacterTable, {{code, {.code = code, .species = 3, .attribute = 2}}});
    CharacterInventoryInfo dwarf;
    dwarf.ItemCode = code;
    // The highest level is 5, from code 305. It is the limit expected when no rule applies.
    dwarf.Skill = {.defaultSkillCode = 102, .activeSkillCodeList = {209, 305}};

    const Rule everybody{.priority = 1, .parameterRate = 1.25f, .skillLevel = 9};
    const Rule dwarves{.categoryType = 1, .categoryTarget = 3, .priority = 1, .parameterRate = 0.5f, .skillLevel = 3};
    // The character has attribute 2, so this rule never applies to it, although its priority is
    // the highest.
    const Rule notWater{.categoryType = 2, .categoryTarget = 2, .compareType = 1, .priority = 5, .parameterRate = 0.1f};
    const Rule heroes{.categoryType = 101, .categoryTarget = 0, .priority = 2, .parameterRate = 2};
    const struct {
        std::vector<Rule> rules;
        float ratio;
        // In the third case 100 * 0.5 * 1.25 is 62.5 and the lowest level is 3. In the last, the
        // rule with priority 2 replaces both rules with priority 1. It sets no level, which counts
        // as a limit of 0.
        std::uint32_t limit;
    } cases[] = {{{}, 100, 0}, {{notWater}, 100, 5}, {{dwarves, everybody}, 62.5f, 3},
        {{dwarves, heroes, everybody, notWater}, 200, 0}};
    for (const auto& each : cases) {
        const auto info = ParameterRegulationHelper::GetRegulationInfo(dwarf, {each.rules.data(), each.rules.size()});
        EXPECT_EQ(std::pair(info.ParameterRatio, info.SkillLevelLimit), std::pair(each.ratio, each.limit));
    }

    master.Set(&YondelDatabase::BattleTable, {{7, {.parameterRegulationCode = 4}}});
    master.Set(&YondelDatabasePartial::BattleRegulationParameterTable,
        {{4, master.Rows({everybody, dwarves, heroes, notWater})}});
    EXPECT_TRUE(ParameterRegulationHelper::IsSkillLimited(7));
    // Species 19 still counts as no monster and gets the doubled rate, while 20 is the first that
    // doesn't.
    EXPECT_EQ(ParameterRegulationHelper::GetParameterRatioBySpecies(7, 19), 200);
    EXPECT_EQ(ParameterRegulationHelper::GetParameterRatioBySpecies(7, 20), 100);
    // Attribute 1 differs from the rule's target 2, so the rate 0.1 applies. Attribute 2 equals
    // it, so the ratio stays at 100.
    EXPECT_EQ(ParameterRegulationHelper::GetParameterRatioByAttribute(7, 1), 10);
    EXPECT_EQ(ParameterRegulationHelper::GetParameterRatioByAttribute(7, 2), 100);
}

} // namespace

} // namespace yondel

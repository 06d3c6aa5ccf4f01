/*
 * Checks the ability lines through the text of their labels. Each test opens a component on the
 * stage, sets it up and reads the labels by field name; master data is filled in first where names
 * or values come from tables.
 */
#include "characters/ability_items.h"
#include "characters/character_display.h"
#include "characters/character_inventory_info.h"
#include "characters/stats/ability_info.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct AbilityInfoTest : testing::Test, ServerStage {};

TEST_F(AbilityInfoTest, ShowsTheBonusFromEvolutions)
{
    master.Set(&YondelDatabase::StringTable,
        {{"DIC_PARAM_PHYSICS_ATTACK", "Attack"}, {"DIC_PARAM_INDIVIDUAL_FORMAT", "(+{0})"}});
    CharacterInventoryInfo character;
    // The fraction is cut off, not rounded, so 12.9 shows as +12.
    character.IndividualValue.physics_attack = 12.9f;
    auto& line = Open<UIAbilityBasicInfo>();
    line.SetUp(AbilityItems::PhysicalAttack, character);
    EXPECT_EQ(Text("labelText") + Text("extendValueText"), "Attack(+12)");
    // The same line is set up again for a stat without a bonus, so the label just shown must hide.
    line.SetUp(AbilityItems::HP, character);
    EXPECT_FALSE(Shows("extendValueText"));
}

TEST_F(AbilityInfoTest, ShowsTheUsualStaminaOfACharacterThatThePlayerDoesNotOwnYet)
{
    constexpr std::uint64_t ann = 60000000001;
    master.Set(&YondelDatabase::CharacterTable,
        {{ann, {.code = ann, .stamina = master.One(CharacterData::Stamina{.max = 100})}}});
    auto& line = Open<UIAbilityBasicInfo>();
    line.SetUp(AbilityItems::Stamina, *MakeDummyCharacterInfo(ann, 0));
    // The 100 is set only in the table row above.
    EXPECT_EQ(Text("valueText"), "100");
}

TEST_F(AbilityInfoTest, PercentagesIgnoreEvolutionAndAnimaBonuses)
{
    auto& block = Open<UIAbilityDetailedInfo>();
    block.SetUp({.characterName = "Ann",
        .characterAbilityValue = "1000",
        .EvolutionBonusAbilityValue = "500",
        .EquipmentAbilityValue2 = "200",
        .AnimaEnhanceValue = "700",
        .AccessoryAbilities = {{"Ring", "34"}, {"Locked", ""}}});
    block.SetAnimaEnhanceValue();
    // The base is 1000 + 200 + 34 = 1234, where the empty accessory counts as 0; the 500 and 700
    // stay out.
    block.UpdateCharacterPassiveSkill(0, "Rage", false, 10);
    block.UpdateCharacterPassiveSkill(1, "Grit", true, 45.9);
    block.UpdateCharacterPassiveSkill(-1, "None", true, 1);
    EXPECT_EQ(Texts("valueText"), "1000, 500, 200, 700, 123, 45");
    // A second SetUp starts over and drops the six earlier lines.
    block.SetUp({.CostumeAbilityValue = "9"});
    EXPECT_EQ(Texts("valueText"), "9");
}

} // namespace

} // namespace yondel

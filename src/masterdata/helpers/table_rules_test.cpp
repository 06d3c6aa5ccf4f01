/*
 * Checks the rules of the master data helpers on small tables made by hand. A test that needs
 * tables creates a TestMaster and sets just the rows it uses; the static helpers then read them
 * through Master(). Fields that a row leaves out matter too, as several cases depend on their
 * defaults. Some rows are wrong on purpose, with codes that lead nowhere or back to the start, to
 * show that the helpers leave them out or stop.
 */
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/condition_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "masterdata/helpers/voice_table_helper.h"
#include "masterdata/helpers/yondel_facility_talk_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "masterdata/testing/test_master.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(Codes, TheDigitsOfItemAndSkillCodesHoldKindAndRank)
{
    // The trailing 123 has no influence on the kind. The way back gives the code with zeros after
    // the kind.
    EXPECT_EQ(DataUtility::ToCodeToken(10'000'000'123), enum_item_code_token::gold);
    EXPECT_EQ(DataUtility::TokenToCode(enum_item_code_token::character), 60'000'000'000u);
    // The tens digit holds the rank and the last digit the level. 203 becomes 253 at rank 5 and
    // 263 at rank 6, and the way back gives 203 again, with level 3 kept throughout. The base code
    // does the opposite: it keeps the rank and sets the level to 1, so 263 becomes 261.
    EXPECT_EQ(DataUtility::SkillCodeToRank5SkillCode(1'000'203), 1'000'253u);
    EXPECT_EQ(DataUtility::SkillCodeToRank6SkillCode(1'000'253), 1'000'263u);
    EXPECT_EQ(DataUtility::HighRankSkillCodeToSkillCode(1'000'263), 1'000'203u);
    EXPECT_EQ(DataUtility::SkillCodeToBaseSkillCode(1'000'263), 1'000'261u);
    EXPECT_EQ(DataUtility::GenerateFeedId(1, 26, 0), 295'698'447u);
}

TEST(Characters, EachGenderOfACharacterCanHaveItsOwnNameAndSkills)
{
    TestMaster master;
    // Leaves leaderSkillCode and counterSkill unset, which the checks on the female form rely on.
    const auto skill = [&](std::uint64_t normal, std::initializer_list<std::uint64_t> active) {
        return master.One(
            CharacterGenderData::Skill{.defaultSkillCode = normal, .activeSkillCodeList = master.Rows(active)});
    };
    // Both characters belong to base 50. Only character 5 gets gender forms below; character 6 has
    // the lower rarity.
    master.Set(&YondelDatabase::CharacterTable,
        {{5, {.code = 5,
                 .baseCharacterCode = 50,
                 .name = "Both",
                 .gender = GENDER::UNDECIDED,
                 .rarity = 3,
                 .skill =
                     master.One(CharacterData::Skill{.defaultSkillCode = 1, .leaderSkillCode = 9, .counterSkill = 8})}},
            {6, {.code = 6, .baseCharacterCode = 50, .rarity = 2}}});
    // The inner keys 1 and 2 are the genders that GetCharacterData takes as its second argument.
    // The male form has one active skill fewer than the female one.
    master.Set(&YondelDatabase::CharacterGenderTable,
        {{5, master.Entries<std::uint32_t, CharacterGenderData>(
                 {{1, {.code = 5, .gender = GENDER::MALE, .name = "He", .skill = skill(101, {201, 301})}},
                     {2, {.code = 5,
                             .gender = GENDER::FEMALE,
                             .name = "She",
                             .skill = skill(111, {211, 311, 411}),
                             .personData = master.One(PersonTableData{.series = 77})}}})}});
    const auto she = CharacterTableHelper::GetCharacterData(5, 2);
    EXPECT_EQ(she->name, "She");
    // The gender row has no rarity, so this one is the character's.
    EXPECT_EQ(she->rarity, 3);
    EXPECT_EQ(she->skill->defaultSkillCode, 111u);
    // The leader skill 9 comes from the character, since the gender row has none. The character's
    // counter skill 8 isn't taken over in the same way: the result is 0.
    EXPECT_EQ(she->skill->leaderSkillCode, 9u);
    EXPECT_EQ(she->skill->counterSkill, 0u);
    EXPECT_EQ(she, CharacterTableHelper::GetCharacterData(5, 2));
    // Without a gender, or with one that has no row, the character itself is returned.
    EXPECT_EQ(CharacterTableHelper::GetCharacterData(5)->name, "Both");
    EXPECT_EQ(CharacterTableHelper::GetCharacterData(5, 3)->name, "Both");
    // Series 77 stands only in the person data of the female form, so the search has to look into
    // the gender rows to get to base 50.
    EXPECT_EQ(CharacterTableHelper::GetBaseCodeBySeries(77), 50u);
    // Gives the rarity of character 6, although character 5 comes first in the table.
    EXPECT_EQ(CharacterTableHelper::GetFirstRarityByBaseCode(50), 2);

    // A skill is matched by its place in the form, whatever its level: 113 is level 3 of the
    // normal skill 111 and becomes 101, and 312 belongs to the second active skill and becomes
    // 301. The level isn't carried over. A third active skill falls back to the first male one,
    // 201.
    EXPECT_EQ(DataUtility::ConvertToMaleSkillCode(5, 113), 101u);
    EXPECT_EQ(DataUtility::ConvertToMaleSkillCode(5, 312), 301u);
    EXPECT_EQ(DataUtility::ConvertToMaleSkillCode(5, 411), 201u); // the male form has only two active skills
    // Codes that can't be converted come back unchanged: 999 belongs to no skill of character 5,
    // and character 6 has no gender forms.
    EXPECT_EQ(DataUtility::ConvertToMaleSkillCode(5, 999), 999u);
    EXPECT_EQ(DataUtility::ConvertToMaleSkillCode(6, 111), 111u);
}

TEST(Characters, AnOrbCanBeRestrictedToAnAttributeOrAGender)
{
    TestMaster master;
    // Makes a group with a single rule.
    const auto rule = [&](OrbGroupType type, std::uint32_t value) {
        return master.Rows<CharacterOrbGroupData>({{.group_type = type, .value = value}});
    };
    // UINT32_MAX is what an attribute of -1 turns into as an unsigned number. Group 2 makes sure
    // that a character with attribute -1 doesn't pass by that equality.
    master.Set(&YondelDatabasePartial::CharacterOrbGroupTable,
        {{1, rule(OrbGroupType::Attribute, 4)}, {2, rule(OrbGroupType::Attribute, UINT32_MAX)},
            {3, rule(OrbGroupType::Gender, 2)}, {4, rule(OrbGroupType::None, 0)}});
    const CharacterData hero{.gender = GENDER::FEMALE, .attribute = 4}, other{.attribute = -1};
    EXPECT_TRUE(CharacterOrbGroupTableHelper::CanUseOrb(1, &hero));
    EXPECT_FALSE(CharacterOrbGroupTableHelper::CanUseOrb(2, &other));
    EXPECT_TRUE(CharacterOrbGroupTableHelper::CanUseOrb(3, &hero));
    // A rule of type None admits nobody, and neither does an unknown group or a null character.
    EXPECT_FALSE(CharacterOrbGroupTableHelper::CanUseOrb(4, &hero));
    EXPECT_FALSE(CharacterOrbGroupTableHelper::CanUseOrb(9, &hero));
    EXPECT_FALSE(CharacterOrbGroupTableHelper::CanUseOrb(1, nullptr));
}

TEST(Skills, FindsTheLevelsActionsAndConditionsOfASkill)
{
    TestMaster master;
    const auto calls = [&](std::initializer_list<SkillData::InvocationAction> actions) { return master.Rows(actions); };
    // Level 5002 evolves to 7000, which doesn't exist, and action 99 is missing from the action
    // table. No evolution leads to 5003, yet it counts as a level because its code follows 5002.
    master.Set(&YondelDatabase::SkillTable,
        {{5001, {.code = 5001,
                    .evolutionCode = 5002,
                    .skillActions = calls({{.skillActionCode = 1}, {.skillActionCode = 99}})}},
            {5002, {.code = 5002, .evolutionCode = 7000}}, {5003, {.code = 5003}}});
    // Action 1 starts action 2 when it hits, and a delayed one, 98, that doesn't exist.
    master.Set(&YondelDatabase::SkillActionTable, {{1, {.code = 1,
                                                           .selfConditionCode = 6,
                                                           .conditionCode = 5,
                                                           .hitAsyncActionCode = 2,
                                                           .hitAsyncActionDelayCode = 98}},
                                                      {2, {.code = 2, .selfConditionCode = 6}}});
    // This table is a plain list in which a code can repeat: 5 stands for two conditions.
    master.Set(&YondelDatabase::ConditionTable,
        {{.code = 5, .effectType = 50}, {.code = 6, .effectType = 60}, {.code = 5, .effectType = 51}});
    const auto skill = SkillTableHelper::GetSkillData(5001);
    EXPECT_EQ(SkillTableHelper::GetSkillMaxLevel(skill), 3u);
    EXPECT_EQ(SkillTableHelper::GetEnhancedSkillData(5001, 1)->code, 5002u);
    EXPECT_FALSE(SkillTableHelper::GetEnhancedSkillData(5001, 2));
    // 5001 without its last digit is 5000. Adding 3 gives 5003, which exists; adding 4 gives 5004,
    // which doesn't, so the original code is returned.
    EXPECT_EQ(SkillTableHelper::ConvertSkillLevel(5001, 3), 5003u);
    EXPECT_EQ(SkillTableHelper::ConvertSkillLevel(5001, 4), 5001u);
    const auto actions = SkillActionTableHelper::GetAllSkillActionData(skill); // unknown actions are left out
    // Actions 1 and 2 remain, the second directly after the one that starts it; 99 and 98 are
    // dropped.
    ASSERT_EQ(actions.size(), 2u);
    EXPECT_EQ(actions[1]->code, 2u);
    // Action 1 brings condition 6 and the two rows of code 5, action 2 brings condition 6 again,
    // which makes 4. The lookup by skill code gives 3, so condition 6 counts once there.
    EXPECT_EQ(ConditionTableHelper::GetAllConditionData(actions).size(), 4u);
    EXPECT_EQ(AbnormalConditionTableHelper::GetConditionDatas(5001).size(), 3u);
}

TEST(Skills, PassiveSkillsThatReferToEachOtherInACycleAreListedOnce)
{
    TestMaster master;
    // The additional codes lead from 1 to 2, from 2 to 3 and from 3 back to 1.
    master.Set(&YondelDatabase::PassiveSkillTable, {{1, {.code = 1, .effectType = 1500, .addititonalCode = 2}},
                                                       {2, {.code = 2, .effectType = 3, .addititonalCode = 3}},
                                                       {3, {.code = 3, .effectType = 1999, .addititonalCode = 1}}});
    const auto passive = [](std::uint32_t code) { return PassiveSkillTableHelper::GetPassiveSkillData(code); };
    // Starting at 2, the chain adds 3 and 1 and stops when it gets back to 2. Skill 1, the second
    // one passed in, is already listed by then and isn't added again.
    EXPECT_EQ(AbnormalConditionTableHelper::GetPassiveSkillIncludingAdditionalCode({passive(2), passive(1)}),
        (std::vector{passive(2), passive(3), passive(1)}));
    // Only passive skill 1 is listed here; 2 and 3 are reached through its additional codes. The
    // effect type 3 of skill 2 is left out of the result, and 1500 appears once although the chain
    // returns to skill 1.
    master.Set(&YondelDatabasePartial::AbnormalConditionSkillTable,
        {{50, {.acquisitionPassiveSkillList = master.Rows<PassiveSkillData>({*passive(1)})}}});
    EXPECT_EQ(
        AbnormalConditionTableHelper::GetAllResistanceEffectTypeList(50), (std::vector<std::uint32_t>{1500, 1999}));
}

TEST(Items, CodesAreLookedUpInTheTableOfTheirKind)
{
    TestMaster master;
    // Two kinds of codes, starting with 1 and with 12, share this table and the group 4.
    master.Set(&YondelDatabase::ItemTable, {{1'000'000'001, {.code = 1'000'000'001, .groupId = 4}},
                                               {12'000'000'000, {.code = 12'000'000'000, .groupId = 4}}});
    master.Set(&YondelDatabase::YondelTable, {{20'000'000'001, {.code = 20'000'000'001}}});
    master.Set(&YondelDatabase::CharacterTable,
        {{60'000'000'100, {.code = 60'000'000'100, .baseCharacterCode = 77, .name = "Nia"}}});
    EXPECT_TRUE(ItemTableHelper::GetItemData(1'000'000'001).As<ItemData>());
    EXPECT_TRUE(ItemTableHelper::GetItemData(12'000'000'000).As<ItemData>());
    EXPECT_EQ(
        ItemTableHelper::GetItemData(20'999'999'999).Code, 20'000'000'001u); // unknown bodies become the default one
    // A code starting with 62 ends in a base character code. 77 is the base of Nia, so the item
    // gets her name but keeps the code that was asked for. No character has base 78, so that code
    // finds nothing.
    EXPECT_EQ(ItemTableHelper::GetItemData(62'000'000'077).Name, "Nia");
    EXPECT_EQ(ItemTableHelper::GetItemData(62'000'000'077).Code, 62'000'000'077u);
    EXPECT_FALSE(ItemTableHelper::GetItemData(62'000'000'078));
    EXPECT_FALSE(ItemTableHelper::GetItemData(7'000'000'001));
    EXPECT_FALSE(ItemTableHelper::ExistItemData(8'000'000'001));
    EXPECT_EQ(ItemTableHelper::GetItemData(8'000'000'001, true).Name, "not found : 8000000001");
    // Both items have group 4, but it is listed once.
    EXPECT_EQ(ItemTableHelper::GetEquipmentsGroupID(), std::vector<std::uint64_t>{4});
    EXPECT_TRUE(ItemTableHelper::GetCharacterEquippableItems(1234).empty());
}

TEST(Items, ScalesStatsInAuxiliarySlotsAndMultipliesRatesWhenAddingStats)
{
    TestMaster master;
    // Items of rarity 3 pass on their stats at a rate of 1.5; rarity 9 has no rate.
    master.Set(&YondelDatabasePartial::AuxiliaryEquipmentRateTable, {{3, 1.5f}});
    const ArmorParam base{.atk = 3, .agility = 7, .atk_rate = 2};
    const ItemData item{.rarity = 3, .baseParam = &base}, unknown{.rarity = 9, .baseParam = &base};
    const ArmorParam auxiliary = ItemTableHelper::GetAuxiliaryArmorParam(&item);
    // 3 times 1.5 is 4.5, which becomes 5. Agility isn't scaled, and the rate of 2 is replaced by
    // 1, which changes nothing when rates are multiplied.
    EXPECT_EQ(auxiliary.atk, 5);
    EXPECT_EQ(auxiliary.agility, 7);
    EXPECT_EQ(auxiliary.atk_rate, 1);
    // Without a rate for its rarity, an item adds no attack.
    EXPECT_EQ(ItemTableHelper::GetAuxiliaryArmorParam(&unknown).atk, 0);
    const ArmorParam sum = ItemTableHelper::AddArmorParam(base, {.atk = 4, .atk_rate = 1.5f, .damage_rate = 0.5f});
    // Plain stats are added, 3 + 4, and rates are multiplied, 2 times 1.5. The base sets no
    // damage_rate, and the result of 0.5 shows that its default acts as 1.
    EXPECT_EQ(sum.atk, 7);
    EXPECT_EQ(sum.atk_rate, 3);
    EXPECT_EQ(sum.damage_rate, 0.5f);
    // Subtracting divides the rates again: 3 / 2 is 1.5.
    EXPECT_EQ(ItemTableHelper::SubtractArmorParam(sum, base).atk_rate, 1.5f);
}

TEST(Items, FindsTheRuleThatConvertsOneItemGroupIntoAnother)
{
    TestMaster master;
    // Both rules lead to group 5, and the second names a catalyst but no amount of it.
    master.Set(&YondelDatabase::StackedItemConvertTable,
        {{1, {.inGroupId = 1, .outGroupId = 5, .requiredNumber = 3, .price = 7, .successRate = 80}},
            {2, {.inGroupId = 2, .outGroupId = 5, .catalystId = 9}}});
    master.Set(&YondelDatabase::YondelPartsConvertTable, {{4, {.inGroupId = 4, .outGroupId = 6}}});
    using Items = StackedItemConvertTableHelper;
    EXPECT_TRUE(Items::IsConvertableItem(2));
    EXPECT_EQ(Items::GetOutgoingId(1), 5u);
    // Two groups turn into 5; the one of the first rule is returned.
    EXPECT_EQ(Items::GetIngoingId(5), 1u);
    // 3 items, a price of 7 and a success rate of 80 make 90. For a group without a rule, the
    // numbers are 0.
    EXPECT_EQ(Items::GetRequiredNumber(1) + Items::GetPrice(1) + Items::GetSuccessRate(1), 90u);
    EXPECT_EQ(Items::GetPrice(99), 0u);
    EXPECT_FALSE(Items::IsUseCatalystItem(2)); // the conversion takes 0 of the catalyst
    EXPECT_EQ(YondelPartsConvertTableHelper::GetIngoingId(6), 4u);
    // Group 1 has a rule only in the other table, so the parts helper answers 0.
    EXPECT_EQ(YondelPartsConvertTableHelper::GetOutgoingId(1), 0u);
}

TEST(Lotteries, CountsTheDrawsOfAllSteps)
{
    TestMaster master;
    // Lotteries 1, 2 and 3 form a run, linked backwards by prevStepLotteryCode. 9 stands alone,
    // and 11 and 12 each name the other as the previous step.
    master.Set(&YondelDatabase::LotteryTable,
        {{1, {.lotteryCode = 1, .canBuy = 1}},
            {2, {.lotteryCode = 2, .canBuy = 2, .isStepUpGacha = true, .prevStepLotteryCode = 1}},
            {3, {.lotteryCode = 3, .isStepUpGacha = true, .prevStepLotteryCode = 2}},
            {9, {.lotteryCode = 9, .canBuy = 5}},
            {11, {.lotteryCode = 11, .canBuy = 1, .isStepUpGacha = true, .prevStepLotteryCode = 12}},
            {12, {.lotteryCode = 12, .canBuy = 1, .isStepUpGacha = true, .prevStepLotteryCode = 11}}});
    using Helper = LotteryTableHelper;
    // Lottery 1 isn't marked as a step itself; it counts as one because 2 follows it.
    EXPECT_TRUE(Helper::IsStepUpGacha(1));
    EXPECT_FALSE(Helper::IsStepUpGacha(9));
    // The total is the same from the middle of the run as from its start. The count of previous
    // steps includes the lottery itself, so the first one gives 1; the count of next steps
    // doesn't, and 1 + 2 make the 3.
    EXPECT_EQ(Helper::GetTotalStepCount(2), 3u);
    EXPECT_EQ(Helper::GetTotalPrevStepCount(1), 1u);
    EXPECT_EQ(Helper::GetTotalNextStepCount(1), 2u);
    // Lottery 3 ends the run and leaves canBuy unset, which makes the last step endless. 9 sets
    // canBuy and isn't endless.
    EXPECT_TRUE(Helper::IsLastStepInfinity(1));
    EXPECT_FALSE(Helper::IsLastStepInfinity(9));
    // From 11 the walk reaches 12 and has to stop there, since the next step would be 11 again.
    EXPECT_EQ(Helper::GetTotalNextStepCount(11), 1u); // the steps form a cycle
    EXPECT_FALSE(Helper::IsLastStepInfinity(11));
}

TEST(Equipment, SortsBoardSlotsAndDerivesAccessoryLevelsFromExperience)
{
    TestMaster master;
    master.Set(&YondelDatabase::EquipmentBoardTable,
        {{1, master.Rows<EquipmentBoardData>({{.slotCode = 3}, {.slotCode = 1}, {.slotCode = 2}})}});
    // The helper returns the slots sorted, while the table itself keeps its order of 3, 1, 2.
    EXPECT_EQ(EquipmentBoardTableHelper::GetEquipmentBoardData(1).front()->slotCode, 1u);
    EXPECT_EQ(Master().EquipmentBoardTable.Find(1)->front().slotCode, 3u);

    master.Set(&YondelDatabasePartial::AccessoryAbilityTable,
        {{1, {.name = "攻撃Ⅱ", .effectType = 1}}, {2, {.name = "Odd one", .effectType = 2}},
            {3, {.name = "Two Ⅰ", .effectType = 3}}});
    // The rank at the end of the first name is cut off, but "Two Ⅰ" stays whole, as does a name
    // without a rank. An unknown ability has an empty name.
    EXPECT_EQ(AccessoryAbilityTableHelper::GetAbilityName(1), "攻撃");
    EXPECT_EQ(AccessoryAbilityTableHelper::GetAbilityName(2), "Odd one");
    EXPECT_EQ(AccessoryAbilityTableHelper::GetAbilityName(3), "Two Ⅰ");
    EXPECT_EQ(AccessoryAbilityTableHelper::GetAbilityName(4), "");

    using Level = AccessoryLevelHelper;
    // This has to come before the levels are set: without a level table, the progress counts as
    // full.
    EXPECT_EQ(Level::GetExpProgressRate(5), 1);
    master.Set(&YondelDatabasePartial::AccessoryLevelTable,
        {{1, {.level = 1, .totalExp = 0}}, {2, {.level = 2, .totalExp = 100}}, {3, {.level = 3, .totalExp = 300}}});
    // 150 lies between the 100 of level 2 and the 300 of level 3. The difference is the whole
    // step, 300 - 100 = 200, not the 150 still to be gained, and the progress is (150 - 100) / 200
    // = 0.25.
    EXPECT_EQ(Level::GetLevel(150), 2u);
    EXPECT_EQ(Level::GetNextLevelNeedDiffExp(150), 200u);
    EXPECT_EQ(Level::GetExpProgressRate(150), 0.25f);
    // 300 already reaches the highest level, so none follows, and experience beyond it keeps the
    // progress at 1.
    EXPECT_FALSE(Level::GetNextLevelData(300));
    EXPECT_EQ(Level::GetExpProgressRate(400), 1);
}

TEST(Persons, FindsTheModelSettingsOfACostume)
{
    TestMaster master;
    // Costume and person are connected only by the model: the costume has modelId 300, and person
    // 1232 has it as defaultAllModel.
    master.Set(&YondelDatabase::CostumeTable, {{41'000'000'007, {.modelId = 300}}});
    master.Set(&YondelDatabase::PersonTable, {{1232, {.code = 1232, .defaultAllModel = 300}}});
    EXPECT_EQ(PersonTableHelper::GetPersonDataByCostumeCode(41'000'000'007)->code, 1232u);
    EXPECT_FALSE(PersonTableHelper::GetPersonDataByCostumeCode(62'000'000'007));
    // The base code is the person's code without its last digit: 1232 belongs to 123.
    EXPECT_EQ(PersonTableHelper::GetFirstPersonDataByBasePersonCode(123)->code, 1232u);
    using Category = CHARA_MODEL_PART_CATEGORY;
    // Without a person, defaults decide: category 20 is shown and FACE_2 is hidden.
    EXPECT_TRUE(PersonTableHelper::IsShowPartCategory(nullptr, Category{20}));
    EXPECT_FALSE(PersonTableHelper::IsShowPartCategory(nullptr, Category::FACE_2));
}

TEST(Voices, VoiceNamesContainTheCharacterTheStoryAndTheRarity)
{
    TestMaster master;
    // All three episodes use flag index 7 and differ in value. The second has another type and no
    // base character.
    master.Set(&YondelDatabase::CharacterStoryTable,
        {{50, master.Rows<CharacterStoryData>({{.baseCharacterCode = 50, .orderNo = 4, .index = 7, .value = 20},
                  {.orderNo = 9, .index = 7, .value = 16, .type = 1},
                  {.baseCharacterCode = 50, .orderNo = 3, .index = 7, .value = 10}})}});
    master.Set(&YondelDatabase::CharacterTable, {{5, {.baseCharacterCode = 50, .name = "Nia"}}});
    master.Set(&YondelDatabasePartial::PlayVoiceStrTable,
        {{1, "</character_name>, episode </story>"}, {2, "</rarity> stars"}});
    // _param2 is the flag index and _param3 the value that an episode must reach. With 15, the
    // value 10 is too low. 16 would be the nearest, but that episode is of type 1 and has no base
    // character, so the one with value 20 and order number 4 is named.
    PlayVoiceData voice{.voiceNameKey = 1,
        .releaseType = PlayVoiceData::ReleaseType::MinUserFlagValue,
        ._param1 = 1,
        ._param2 = 7,
        ._param3 = 15,
        .baseCharacterCode = 50};
    EXPECT_EQ(PlayVoiceTableExtensions::VoiceName(voice), "Nia, episode 4");
    // No episode reaches 25, so a question mark takes the place of its number. The serial number 2
    // is then put directly behind the name; the first check left it unset and got no suffix.
    voice._param3 = 25;
    voice.sameVoiceNameSerialNumber = 2;
    EXPECT_EQ(PlayVoiceTableExtensions::VoiceName(voice), "Nia, episode ?2");
    // A text that isn't in the table is replaced by its own key.
    EXPECT_EQ(PlayVoiceTableExtensions::GetString(99, voice), "99");
    // For this release type, _param1 holds the rarity. The row has neither a voiceNameKey nor a
    // baseCharacterCode, and it isn't valid, though its text can still be filled in.
    const PlayVoiceData rare{.releaseType = PlayVoiceData::ReleaseType::MinRarity, ._param1 = 7};
    EXPECT_EQ(PlayVoiceTableExtensions::GetString(2, rare), "7 stars");
    EXPECT_FALSE(PlayVoiceTableExtensions::IsValidData(rare));
    EXPECT_TRUE(PlayVoiceTableExtensions::IsValidData(voice));
    // The first number is padded to four digits; the second is longer than that and stays whole.
    EXPECT_EQ(SoundSyncFadeTableHelper::GetKey(12, 12345), "0012-12345");
}

TEST(Quests, TheLevelOfAWeeklyMissionIsItsRankByValue)
{
    TestMaster master;
    // Quest 3 is listed before quest 1 on purpose, as the levels must follow lowerValue and not
    // the order of the table: 10 is level 1 and 30 is level 2.
    master.Set(&YondelDatabasePartial::WeeklyMissionQuestTable,
        {{3, {.questCode = 3, .category = 1, .lowerValue = 30}}, {1, {.questCode = 1, .category = 1, .lowerValue = 10}},
            {9, {.questCode = 9, .category = 2}}});
    EXPECT_EQ(WeeklyMissionTableHelper::GetCurrentLevel(1, 3), 2u);
    EXPECT_TRUE(WeeklyMissionTableHelper::HasNextQuest(1, 1));
    EXPECT_FALSE(WeeklyMissionTableHelper::HasNextQuest(1, 3));
    // Quest 9 is in category 2 but sets no lowerValue, and it gets no level.
    EXPECT_EQ(WeeklyMissionTableHelper::GetCurrentLevel(2, 9), std::nullopt);
}

TEST(YondelTalks, RemembersWhichTalksAreNoLongerNew)
{
    using Talks = YondelFacilityTalkTableHelper;
    // The flags are kept by the helper and not by a TestMaster, so they outlast a test. Clearing
    // them first makes the result independent of what ran before.
    Talks::ClearTalkFlagData();
    EXPECT_TRUE(Talks::IsNewTalk(5));
    Talks::SetToOldTalk(5);
    Talks::SetToOldTalk(9);
    // Marking a talk a second time must not save it twice.
    Talks::SetToOldTalk(5);
    EXPECT_EQ(Talks::GetSavedDataList(), (std::vector<std::uint32_t>{5, 9}));
    // Clearing also makes talks new again that were already marked.
    Talks::ClearTalkFlagData();
    EXPECT_TRUE(Talks::IsNewTalk(5));
}

} // namespace
} // namespace yondel

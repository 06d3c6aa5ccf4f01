/*
 * Checks how the server's records and messages turn into stats, skills, stamina, favorability and
 * training state. The fixture loads a small set of master data, and Ann() makes the record that
 * the tests then vary. The tests of stats build characters directly, while the others go through
 * the inventory and the models, which receive simulated server messages. The numbers are chosen so
 * that a different rounding or order of calculation gives a different result.
 */
#include "battle/formations/battle_power_utility.h"
#include "characters/auto_training_model.h"
#include "characters/character_favorability_model.h"
#include "characters/character_inventory_info.h"
#include "items/testing/inventory_test.h"
#include "protocol/items.h"
#include "ui/window/communication_waiting.h"

#include "engine/device_clock.h"

namespace yondel {
namespace {

using enum enum_effecttype::type;
constexpr std::uint64_t hero = Code(enum_item_code_token::character, 1), wolf = Code(enum_item_code_token::monster, 2),
                        sword = Code(enum_item_code_token::equipment, 1);

// Master data for one hero and one monster. The hero's HP and attack are odd, so that a rate of
// 50% ends in a half.
struct CharacterRecordTest : InventoryTest {
    CharacterRecordTest()
    {
        // The initial skill 9 is not in the skill table on purpose: it has no effect, but it makes
        // the list non-empty, and without an initial skill CharacterPassiveSkills() would ignore
        // the skills that the tests send.
        master.Set(&YondelDatabase::CharacterTable,
            {{hero, {.code = hero,
                        .baseCharacterCode = 1,
                        .name = "Ann",
                        .limitBreakTableCode = 1,
                        .skill = master.One(CharacterData::Skill{.passiveSkillCodeList = master.Rows({9u})}),
                        .glowCode = 1,
                        .statusParam = master.One(CharacterData::StatusParam{
                            .hp = 1001, .physicsAttack = 3, .intellect = 150, .speed = 4.2f})}},
                {wolf, {.code = wolf, .baseCharacterCode = 2}}});
        // Growth exists for levels 1 and 2 only; level 3 is used as the missing one.
        master.Set(&YondelDatabase::CharacterGlowTable,
            {{1, master.Entries<std::uint32_t, CharacterGlowData>(
                     {{1, {.glowHp = 1, .glowPhysicsAtk = 1}}, {2, {.glowHp = 1.5f, .glowPhysicsAtk = 1.9f}}})}});
        // The highest level is 2, after one limit break, which is what previews are limited to.
        master.Set(&YondelDatabase::LimitBreakTable,
            {{1, master.Entries<std::uint32_t, LimitBreakData>(
                     {{0, {.maxLevel = 1}}, {1, {.limitBreakLevel = 1, .maxLevel = 2}}})}});
        master.Set(&YondelDatabase::ItemTable,
            {{sword, {.code = sword, .baseParam = &*master.One(ArmorParam{.vitality = 99})}}});
        // Skill 1 evolves into 3, and 3 and 4 refer to each other. Skill 6 levels up the skill at
        // position 1. Skills 9 and 77 are missing.
        master.Set(&YondelDatabase::PassiveSkillTable,
            {{1, {.code = 1, .effectType = rate_hp, .effectValue = 10, .evolutionCode = 3}},
                {2, {.code = 2, .effectType = add_hp, .effectValue = 0.6}},
                {3, {.code = 3, .effectType = rate_hp, .effectValue = 50, .addititonalCode = 4}},
                {4, {.code = 4, .effectType = rate_physics_attack, .effectValue = 50, .addititonalCode = 3}},
                {5, {.code = 5, .effectType = add_hp, .effectValue = 50, .sourceType = 1}},
                {6, {.code = 6, .effectType = sp_passive_skill_levelup, .effectValue = 1}},
                {7, {.code = 7, .effectType = add_move_speed, .effectValue = 0.3}}});
    }

    // Has no name, skills or equipment, so the name and skills come from the master data.
    static characterinformation_struct Ann(std::uint32_t level = 1)
    {
        return {.serial = 1, .code = hero, .level = {.level = level}};
    }
};

TEST_F(CharacterRecordTest, RoundsStatsLikeTheServer)
{
    const struct {
        const char* what;
        std::uint32_t level;
        std::vector<std::uint32_t> skills;
        std::uint64_t worn;
        std::uint32_t bonus;
        std::int32_t hp, attack;
    } cases[] = {
        {"growth is truncated", 2, {}, 0, 0, 1501, 5},
        {"each adder is truncated separately", 1, {2, 2}, 0, 0, 1001, 3},
        {"rates add up, and scale equipment", 1, {1, 1}, sword, 0, 1320, 3},
        {"halves round to even; a cyclic chain of skills counts once", 1, {3}, 0, 0, 1502, 4},
        {"the evolution bonus is not scaled", 1, {3}, sword, 10, 1660, 4},
        {"skills of another source and unknown ones do nothing", 1, {5, 77}, 0, 0, 1001, 3},
        {"a level without growth", 3, {}, sword, 0, 99, 0},
    };
    for (const auto& each : cases) {
        auto told = Ann(each.level);
        told.passiveskill = each.skills;
        told.equipment = {{.itemcode = each.worn}};
        told.individualvalue.hp = each.bonus;
        // Has to be a copy: the getter returns a reference into the temporary character, which is
        // gone after this statement.
        const CharacterParameterInfo stats = CharacterInventoryInfo(told).AnimaEnhanceInvokedParameterInfo();
        EXPECT_EQ(std::pair(stats.Hp, stats.PhysicsAttack), std::pair(each.hp, each.attack)) << each.what;
    }
    // The battle power is (HP 1001 / 5 + attack 3) x 1.05 x 5.
    EXPECT_EQ(BattlePowerUtility::GetCharacterBattlePower(CharacterInventoryInfo(Ann())), 1066u);
}

TEST_F(CharacterRecordTest, AnimaEnhancementLevelsUpPassiveSkillsAndAddsNewOnes)
{
    auto told = Ann();
    told.passiveskill = {1};
    // Checkpoint 10 evolves skill 1 into skill 3. Checkpoint 11 is sent twice but may add its
    // speed only once.
    told.anima_enhance_checkpoints = {{10, 6}, {11, 7}, {11, 7}};
    const CharacterInventoryInfo ann(told);
    // The evolved skill already belongs to this set: 1001 x 1.5, rounded to 1502. The difference
    // below therefore shows only the speed.
    EXPECT_EQ(ann.PassiveSkillInvokedParameterInfo().Hp, 1502);
    EXPECT_EQ(ann.AnimaEnhanceValueDic(), (std::map<AbilityItems, std::string>{{AbilityItems::Speed, "0.3"}}));
}

TEST_F(CharacterRecordTest, LimitsEffectsAcrossAccessoriesAndIgnoresLockedAbilities)
{
    constexpr std::uint64_t ring = 5;
    master.Set(&YondelDatabasePartial::AccessoryEquipmentTable, {{ring, {.code = ring, .maxLevel = 9}}});
    master.Set(&YondelDatabasePartial::AccessoryLevelTable, {{1, {.level = 1}}});
    master.Set(&YondelDatabasePartial::AccessorySlotUnlockTable, {1, 2});
    master.Set(&YondelDatabasePartial::AccessoryAbilityTable,
        {{1, {.code = 1, .effectType = add_hp}}, {2, {.code = 2, .effectType = add_physics_attack}}});
    master.Set(&YondelDatabasePartial::AccessoryAbilityLimitTable, {{add_hp, 10}, {add_physics_attack, 10}});
    auto told = Ann();
    const accessory_item_struct worn{.itemcode = ring, .effects = {{1, 6}, {2, 6}}};
    // The empty slot in the middle must keep its place, since the second ring is read at index 2
    // below.
    told.accessories = {worn, {}, worn};
    const CharacterInventoryInfo ann(told);
    // The rings have 6 each, but the limit allows 10 in total: 1001 + 10.
    EXPECT_EQ(ann.AnimaEnhanceInvokedParameterInfo().Hp, 1011);
    // The second ability of each ring is still locked, so the attack doesn't grow.
    EXPECT_EQ(ann.AnimaEnhanceInvokedParameterInfo().PhysicsAttack, 3);
    EXPECT_TRUE(ann.IsOverLimitAccessoryAbility(ann.Accessories[0]->Abilities[0]));
    // The first ring has used 6 of the 10.
    EXPECT_EQ(ann.GetAccessoryAbilityAvailableEffectValue(ann.Accessories[2]->Abilities[0]), 4);

    told.accessories.clear();
    // These add up to exactly 10 on paper, but as floats to slightly more. That must not count as
    // over the limit.
    for (const float effect : {1.1f, 7.3f, 1.6f})
        told.accessories.push_back({.itemcode = ring, .effects = {{1, effect}}});
    const CharacterInventoryInfo atLimit(told);
    EXPECT_FALSE(atLimit.IsOverLimitAccessoryAbility(atLimit.Accessories[0]->Abilities[0]));
}

TEST_F(CharacterRecordTest, UpdatesChangeTheOwnedCharacterAndPreviewsDont)
{
    SetCharacters({Ann()});
    const auto ann = Inventory().GetCharacterFromSerial(1);
    // Reading the stats first fills the caches, so the clone starts with copies of them and has to
    // drop them when it changes.
    EXPECT_EQ(ann->EquipedParameterInfo().Hp, 1001);
    const auto preview = ann->Clone();
    preview->SetEquipment(*Find(Master().ItemTable, sword), 0);
    // 99 is reduced to the highest level, 2, so the next step up changes nothing.
    EXPECT_TRUE(preview->SetLevel(99));
    EXPECT_FALSE(preview->AdjustLevel(1));
    // 1501 at level 2, and 99 from the sword.
    EXPECT_EQ(preview->EquipedParameterInfo().Hp, 1600);
    EXPECT_EQ(ann->EquipedParameterInfo().Hp, 1001);
    // The update must reach the object that `ann` already refers to and drop its cached stats.
    SetCharacters({Ann(2)});
    EXPECT_EQ(ann->EquipedParameterInfo().Hp, 1501);
}

TEST_F(CharacterRecordTest, StaminaRecoversInStepsUpToItsMaximum)
{
    constexpr std::uint64_t minute = 60'000, start = 1'000'000 * minute;
    // Holds the device's time still while the cases set the server's time.
    const ManualClock clock{DateTime{}};
    const struct {
        std::uint64_t now, unit, interval;
        std::uint32_t stamina;
        bool isMax;
        std::int64_t rest;
    } cases[] = {
        {start + 12 * minute, 10, 5 * minute, 60, false, 3 * minute},
        {start + 31 * minute, 11, 5 * minute, 100, true, 4 * minute},
        {start - 6 * minute, 10, 5 * minute, 40, false, 11 * minute},
        {start + 12 * minute, 0, 5 * minute, 40, false, 0},
        {start + 12 * minute, 10, 0, 40, false, 0},
    };
    for (const auto& each : cases) {
        ServerClock::GetInstance().Set(each.now);
        const CharacterStamina stamina({40, 100, start, each.unit, each.interval});
        EXPECT_EQ(std::tuple(stamina.Now(), stamina.IsMax(), stamina.RestInterval().milliseconds),
            std::tuple(each.stamina, each.isMax, each.rest));
    }
    // The clock is shared, so other tests would see the last case's time otherwise.
    ServerClock::GetInstance().Reset();
}

TEST_F(CharacterRecordTest, AFavorabilityUpdateAppliesToAllMonstersOfTheSameKind)
{
    auto& model = CharacterFavorabilityModel::Get();
    model.OnSetupReceiver();
    SetCharacters({Ann(), {.serial = 2, .code = wolf}, {.serial = 3, .code = wolf}});
    // This read makes the character store 0, so the test also shows that later messages replace a
    // stored value.
    EXPECT_EQ(Inventory().GetCharacterFromSerial(2)->Favorability(), 0u);
    Send(A2C_response_monster_favorability{{{.basecode = 2, .favorability = 3}}});
    Send(A2C_response_monster_favorability_up{{.basecode = 2, .favorability = 4}});
    // The second message has to change the existing entry instead of adding another for the same
    // base code.
    EXPECT_EQ(model.BeastFloorData->size(), 1u);
    // A repeated request that has no answer yet must not lose the known values.
    model.SendRequestMonsterFavorability();
    const auto beasts = model.GetBeastByFavorabilitySorted({}, 9);
    // Both wolves are listed although the message named only their base code. Ann is no monster
    // and is left out.
    ASSERT_EQ(beasts.size(), 2u);
    for (const auto& beast : beasts) EXPECT_EQ(beast->Favorability(), 4u);
}

TEST_F(CharacterRecordTest, CharacterTrainsUntilTheTrainingIsCollected)
{
    auto& model = AutoTrainingModel::Get();
    model.OnSetupReceiver();
    // A nonzero result is a refusal: it shows a dialog and starts no training.
    Send(A2C_response_use_training_facility{.result = 1, .facility_serial = 7, .characterserial = 1});
    EXPECT_FALSE(model.HasTrainingCharacter(7));
    EXPECT_TRUE(stage.DialogText().ends_with("DIC_REFUSED"));

    Send(A2C_response_use_training_facility{
        .facility_serial = 7, .characterserial = 1, .started_at = 5, .expired_at = 900});
    // Taken before the next messages, to check at the end that they update this same object.
    const auto training = model.TrainingInProgressInfo(7);
    Send(A2C_response_active_training_facility{.facility_serial = 7});
    Send(A2C_response_training_shortening{.facility_serial = 7, .endat = 300});
    AutoTrainingModel::SendRequestTrainingShortening(7, StackItemInventoryInfo(stack_item_struct{1, 1}), 1);
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    // A refusal has to end the waiting as well, but its end time of 6 must not be taken over.
    Send(A2C_response_training_shortening{.result = 1, .facility_serial = 7, .endat = 6});
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(training->ExpiredAt, 300u);

    bool wasStillThere = false;
    // Listeners have to be told before the training is removed, so that they can still look it up.
    model.OnNotifyAutoTrainingComplete.Add(
        *this, [&](auto, std::uint32_t serial, auto) { wasStillThere = model.IsCharacterInTrainingProgress(serial); });
    Send(A2C_response_take_training_facility{.facility_serial = 7, .characterserial = 1});
    EXPECT_TRUE(wasStillThere);
    EXPECT_FALSE(model.IsCharacterInTrainingProgress(1));
}

} // namespace

} // namespace yondel

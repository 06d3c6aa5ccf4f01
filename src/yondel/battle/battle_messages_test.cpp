/*
 * Checks how a running battle reacts to messages from the server, from shots and damage to scores,
 * round time and status effects. The fixture fills the master data tables and then places three
 * fighters; most tests then hand over messages with Receive and read the battle's state. Where a
 * change needs time to take effect, Pass lets the battle run on first. Several messages mix valid
 * records with ones for unknown ids, to show that a bad record is skipped alone.
 */
#include "masterdata/testing/test_master.h"
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/testing/yondel_battle_stage.h"

#include "engine/device_clock.h"
#include "engine/platform/platform.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

constexpr std::uint64_t shot = 5, poison = 6, haste = 7, unknown = 99;

struct YondelBattleMessagesTest : testing::Test, YondelBattleStage {
    YondelBattleMessagesTest()
    {
        master.Set(&YondelDatabasePartial::YondelBattleSkilltable,
            {{shot, {.code = shot, .bulletType = YondelBattleBulletType::Straight}}});
        master.Set(&YondelDatabasePartial::YondelBattleConditiontable,
            {{poison, {.code = poison}}, {haste, {.code = haste, .conditionEffectList = {&faster, 1}}}});
        Join(1, 1, Vec3(0));
        Join(2, 2, {0, 0, 20});
        Join(3, 1, {20, 0, 0});
    }
    std::uint32_t HpOf(std::uint32_t id) const { return battle.GetFieldCharacter(id)->BattleData->NowHp(); }

    // The haste entry in master holds this object's address, so it is declared before master and
    // outlives it.
    const QvxConditionEffectData faster{.effectType = 5, .effectValue0 = 0.5f};
    TestMaster master;
};

TEST_F(YondelBattleMessagesTest, InvalidRecordDoesNotAffectTheOthersInItsMessage)
{
    const auto by = [](std::uint32_t id, std::uint64_t skill, float x = 0) {
        return yondelbattle_action_struct{.objectid = id, .position_begin = {x, 1, 0, 0}, .skillcode = skill};
    };
    int bullets = 0;
    YondelBattleBulletManager::GetInstance()->onBulletCreated.Add(battle, [&](auto&) { ++bullets; });
    // Of the six records, the last two create bullets. The others name the player's own fighter, a
    // skill without a table entry, a position that isn't a number and a fighter that doesn't
    // exist.
    Receive(T2C_yondelbattle_action_notify{
        {by(1, shot), by(2, unknown), by(2, shot, std::nanf("")), by(77, shot), by(2, shot), by(3, shot)}});
    EXPECT_EQ(bullets, 2) << "the player's own shot isn't shown twice";

    const auto hit = [](std::uint32_t id, std::uint64_t skill, std::uint32_t hp) {
        return yondelbattle_damage_notifiy_struct{.objectid = id, .skillcode = skill, .damage = 10, .lasthp = hp};
    };
    // Fighter 2 keeps its 1000 points because the skill in its record is unknown, although that
    // record would have set them to 2.
    Receive(T2C_yondelbattle_update_damage_notify{{hit(77, shot, 1), hit(2, unknown, 2), hit(3, shot, 990)}});
    EXPECT_EQ(HpOf(2), 1000u);
    EXPECT_EQ(HpOf(3), 990u);
    std::uint32_t loss = 0;
    battle.SelfBattleCharacter->onSelfYondelDamaged.Add(battle, [&](auto, std::uint32_t amount) { loss = amount; });
    // Condition damage arrives as a negative amount, here -5, while the event passes on the
    // positive loss of 5.
    Receive(T2C_yondelbattle_update_conditiondamage_notify{{{1, unknown, -5, 3}, {1, poison, -5, 995}}});
    EXPECT_EQ(HpOf(1), 995u);
    EXPECT_EQ(loss, 5u);
}

TEST_F(YondelBattleMessagesTest, JoiningPlayersAreListedOnceAndLeavingPlayersTakeTheirYondelsAlong)
{
    // Player 102 is listed already, so its message adds no entry, and 104 brings the list from two
    // to three.
    battle.players = {{.accountid = 7}, {.accountid = 102}};
    Receive(T2C_yondelbattle_join_battleplayer{{.accountid = 102, .name = "Ann"}, {}});
    Receive(T2C_yondelbattle_join_battleplayer{{.accountid = 104, .name = "Bea"}, {}});
    EXPECT_EQ(battle.players.size(), 3u);
    EXPECT_EQ(battle.FindFieldPlayer(104).name, "Bea");
    EXPECT_EQ(battle.FindFieldPlayer(105).accountid, 0u);

    Receive(T2C_yondelbattle_leave_battleplayer{99, {2}});
    EXPECT_TRUE(battle.GetFieldCharacter(2)) << "player 99 isn't in the battle";
    // The reference turns empty once the data is destroyed, which the test awaits with a short
    // Pass after the fighter has left.
    const Ref<YondelBattleBattleData> gone = battle.GetFieldCharacter(2)->BattleData;
    Receive(T2C_yondelbattle_leave_battleplayer{102, {2, 55}});
    EXPECT_FALSE(battle.GetFieldCharacter(2));
    Pass(0.1f);
    EXPECT_FALSE(gone);
}

TEST_F(YondelBattleMessagesTest, DestroyedMonsterIsReusedAndOneOfAnUnknownKindIsSkipped)
{
    master.Set(&YondelDatabasePartial::YondelBattleAICharacterTable, {{aiCharacter.code, aiCharacter}});
    const Ref<YondelBattleFieldCharacterBase> monster = &Release(8, 2, {0, 0, -20});
    Receive(T2C_yondelbattle_object_destruction{{{0, 8, 0}}});
    Pass(4);
    EXPECT_FALSE(battle.GetFieldCharacter(8));
    ASSERT_EQ(battle.FieldAIYondelCharactersPool.size(), 1u);
    EXPECT_FALSE(monster->BattleData->object.ActiveSelf());

    const auto npc = [](std::uint32_t id, std::uint32_t code) {
        return yondelbattle_npc_struct{{.objectid = id,
            .teamid = 2,
            .ai_information = {.ai_controller = 7, .ai_charactercode = code},
            .position = {5, 0, 5, 90},
            .hp = 70,
            .maxhp = 80}};
    };
    // The spawn record of monster 9 says 70 hit points, but this earlier update says 60 and has to
    // win. It must therefore be kept until the monster exists.
    Receive(T2C_yondelbattle_update_object{{{.objectid = 9, .position = {5, 0, 5, 90}, .hp = 60, .maxhp = 80}}});
    // Kind 99 isn't in the table, so monster 10 is left out. It stands before monster 9 to show
    // that the rest of the list is still handled.
    Receive(T2C_yondelbattle_pop_yondelobject{{}, {npc(10, 99), npc(9, aiCharacter.code)}});
    Pass(0.5f);
    EXPECT_FALSE(battle.GetFieldCharacter(10));
    EXPECT_EQ(battle.GetFieldCharacter(9), monster);
    EXPECT_FALSE(monster->IsDead());
    EXPECT_TRUE(monster->IsLocalCharacter);
    EXPECT_EQ(monster->BattleData->NowHp(), 60u) << "the update that arrived before the monster";
    EXPECT_NEAR(monster->BattleData->Position().x, 5, 0.5f);
}

TEST_F(YondelBattleMessagesTest, AComputerDrivenYondelHasItsOwnName)
{
    aiCharacter.characterName = "Rusty Rover";
    EXPECT_EQ(ReleaseYondel(8, 2, {0, 0, -20}, {}).BattleData->Name, "Rusty Rover");
    aiCharacter.characterName = "";
    EXPECT_NE(ReleaseYondel(9, 2, {0, 0, -30}, {}).BattleData->Name, "") << "a world without names for its yondels";
}

TEST_F(YondelBattleMessagesTest, RoundTimeAlsoRunsInTheBackgroundAndIsShorterForLatePlayers)
{
    // The span is 180,999 ms, yet 180 seconds are expected within half a second, so the fraction
    // is dropped. Starting 12 seconds late leaves 168.
    Receive(T2C_yondelbattle_update_gametime{1000, 181'999});
    EXPECT_NEAR(battle.RoundTimeLeft, 180, 0.5f);
    battle.OnRoundStart(-12);
    EXPECT_NEAR(battle.RoundTimeLeft, 168, 0.5f);
    ManualClock clock;
    Platform::Current().Pause(true);
    clock.Pass({30'000});
    Platform::Current().Pause(false);
    EXPECT_NEAR(battle.RoundTimeLeft, 138, 0.5f) << "the round goes on while the app is in the background";
    battle.RoundTimeLeft = 0.5f;
    Pass(1);
    EXPECT_EQ(battle.RoundTimeLeft, 0);
}

TEST_F(YondelBattleMessagesTest, ScoresAreKeptByTeamAndNoticesForOtherTeamsAreIgnored)
{
    // The enemy score is the highest one among the other teams, here 30 out of 30 and 10.
    Receive(T2C_yondelbattle_update_score{{{2, 30}, {1, 50}, {4, 10}}});
    EXPECT_EQ(battle.SelfTeamScore(), 50u);
    EXPECT_EQ(battle.EnemyTeamScore(), 30u);
    Receive(T2C_yondelbattle_update_score{{{4, 70}}});
    EXPECT_EQ(battle.EnemyTeamScore(), 70u) << "the player's team has lost against the best of the others";
    std::vector<std::uint32_t> icons;
    battle.onRecvSystemNotify.Add(battle, [&](const auto& notice) { icons.push_back(notice.iconCode); });
    for (const std::uint32_t team : {0u, 1u, 2u}) Receive(T2C_yondelbattle_systemmessage_notify{team, team + 10});
    EXPECT_EQ(icons, (std::vector{10u, 11u}));
}

TEST_F(YondelBattleMessagesTest, StatusEffectsAddUpInAnyOrder)
{
    auto& self = *battle.SelfBattleCharacter;
    int changes = 0;
    self.OnConditionRateUpdated.Add(battle, [&](const auto&) { ++changes; });
    // Haste is in both lists and each entry adds 0.5, which gives 1 + 0.5 + 0.5 = 2.
    Receive(
        T2C_yondelbattle_update_object_condition{{{1, {.normal = {{haste, 1}, {poison, 1}}, .extra = {{haste, 2}}}}}});
    EXPECT_EQ(self.BattleData->SpeedBuffRate, 2);
    EXPECT_EQ(self.BattleData->MaxSpeed(), 20);
    // The same effects in another order leave the rate at 2, so the event must not be raised
    // again.
    Receive(
        T2C_yondelbattle_update_object_condition{{{1, {.normal = {{poison, 1}, {haste, 1}}, .extra = {{haste, 2}}}}}});
    EXPECT_EQ(changes, 1);
    Receive(T2C_yondelbattle_update_object_condition{{{1, {}}}});
    EXPECT_EQ(self.BattleData->SpeedBuffRate, 1);
}

} // namespace
} // namespace yondel

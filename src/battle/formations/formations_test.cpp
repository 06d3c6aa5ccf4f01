/*
 * Tests the rules of teams, battle powers, stored teams and recommended teams on the shared stage
 * of characters. Teams are written as text: a letter is a character whose serial is that letter's
 * character code, a star follows the leader, and a dash is an empty place. Most tests feed the
 * models through Have, HaveTeams or Receive and then compare the written teams or the numbers. The
 * tests build on the state of their own earlier steps, so the order of the lines matters.
 */
#include "battle/formations/battle_memories_manager.h"
#include "battle/formations/battle_power_notification_model.h"
#include "battle/formations/battle_power_utility.h"
#include "battle/formations/player_prefs_formation_controller.h"
#include "battle/formations/recommended_formations.h"
#include "battle/testing/formation_stage.h"
#include "core/player_prefs.h"
#include "core/scope_exit.h"

namespace yondel {
namespace {

using FormationsTest = FormationStage;
using Power = BattlePowerUtility;

TEST_F(FormationsTest, TeamOverItsLimitLosesItsLastMembersButNeverItsLeader)
{
    // Four members with a limit of 3: the last one, 'D', has to go.
    EXPECT_EQ(Written(Team("BA*C-D-", 3)), "BA*C---");
    // Here the leader stands last, so 'E' before it is removed instead.
    EXPECT_EQ(Written(Team("VBCDEA*", 5)), "VBCD-A*");
    EXPECT_EQ(Written(Team("VBCDEA*")), "VBCDEA*");
}

TEST_F(FormationsTest, MissingAndDuplicateSlotNumbersAreRepaired)
{
    const auto numbers = [](const BattleFormationTeam& team) {
        std::string text;
        for (const auto& slot : team.FormationSlots) text += std::to_string(slot.Slot);
        return text;
    };
    // The second number is the slot. Ordered by it, 1, 2, 2, 7 gives C, B, E, A, where 'B' stays
    // ahead of 'E' because it came first; then they are numbered 1 to 4.
    BattleFormationTeam team({.slots = {{1, 7, 'A'}, {1, 2, 'B'}, {1, 1, 'C'}, {1, 2, 'E'}}}, 0);
    EXPECT_TRUE(team.CheckAndRepairInValidSlot());
    EXPECT_EQ(numbers(team) + Written(team), "1234CBEA");
    // Fills the team up to six places.
    team.CheckNullSlot();
    EXPECT_EQ(numbers(team), "123456");
    // A repaired team has nothing left to repair.
    EXPECT_FALSE(team.CheckAndRepairInValidSlot());
}

TEST_F(FormationsTest, OpponentsSerialIsNeverLookedUpInThePlayersInventory)
{
    // The player owns an 'A' too, but the data handed in for that serial is that of 'E'. The
    // result must follow the data handed in.
    const BattleFormationTeam team(Struct("A*B"), {{'A', Owned('E')->Data(), 30}});
    EXPECT_FALSE(team.Slot(0)->InventoryInfo());
    EXPECT_EQ(team.Slot(0)->CharacterData()->code, CodeOf('E'));
    EXPECT_EQ(team.Slot(0)->Level, 30u);
    // Nothing was handed in for 'B', so it has no data although the player owns such a character.
    EXPECT_FALSE(team.Slot(1)->CharacterData());
}

TEST_F(FormationsTest, LeaderIsKeptWhenAnUpdateHasNoActiveTeam)
{
    const auto& model = BattleFormationModel::Get();
    EXPECT_FALSE(model.GetActiveFormationTeam());
    // The second argument is the id of the active team, the one led by 'B'.
    HaveTeams({"A*-----", "-CB*---"}, 2);
    EXPECT_EQ(model.LeaderCharaInfo(), Owned('B'));
    // two characters of level 1 and rarity 3: 2 * (1 + 2 * 15) / 6 places, rounded up
    EXPECT_EQ(model.PlayerTeamLevel(), 11);
    // No team has id 9. The list is still replaced and the active power falls to 0, but the known
    // leader stays.
    HaveTeams({"A*-----"}, 9);
    EXPECT_EQ(model.BattleFormationInfo().FormationTeams.size(), 1u);
    EXPECT_EQ(model.LeaderCharaInfo(), Owned('B'));
    EXPECT_EQ(Power::GetActivePartyBattlePower(), 0u);
}

TEST_F(FormationsTest, BattlePowersAreRoundedLikeTheServers)
{
    EXPECT_EQ(Power::GetPartyBattlePower(10000, 500, 110), 11099u);
    master.Set(&YondelDatabase::YondelLevelTable, {{2, {.level = 2, .hp = 500, .physicsAttack = 400}}});
    master.Set(&YondelDatabase::YondelPartsTable,
        {{1, {.category = 1, .magicAttack = 300, .level = 3}}, {2, {.category = 2, .level = 5}},
            {3, {.category = 3, .magicDefense = 210, .level = 9}}});
    // Part 4 has no row in the table and must not disturb the sum.
    EXPECT_EQ(Power::GetYondelBattlePower(2, {{.code = 1}, {.code = 2}, {.code = 3}, {.code = 4}}), 1123u);

    HaveTeams({"E*-----", "A*B-X--"});
    EXPECT_EQ(Power::GetPartyBattlePowerForProfile(), 1801u); // 1700 times a value slightly below 1.06
    EXPECT_EQ(Power::GetTotalBattlePowerForProfile(), 5500u);
    EXPECT_EQ(Power::GetCharacterBattlePowerForProfile(), std::pair(std::uint32_t('V'), 1000u));
    // The first call reports all seven characters; later calls report only those whose power has
    // changed.
    EXPECT_EQ(Power::GetUpdateCharacterBp().size(), 7u);
    Have({Character('A', CodeOf('A'), 2)});
    EXPECT_EQ(Power::GetUpdateCharacterBp(), (std::map<std::uint32_t, std::uint32_t>{{'A', 1800}}));
}

TEST_F(FormationsTest, OnlyChangesOfKnownBattlePowersAreAnnounced)
{
    auto& model = BattlePowerNotificationModel::Instance();
    std::string told;
    model.OnBattlePowerNotify.Add(model, [&](const BattlePowerNotificationInfo& info) {
        told += Format("{0}:{1} ", info.CurrentBattlePowerString(0.5f), info.DiffBattlePowerString());
    });
    // Lets three frames pass so that delayed notices arrive, then returns the collected text and
    // empties it for the next check.
    const auto notices = [&] { return Frames(3), std::exchange(told, ""); };
    HaveTeams({"A*-----", "B*-----"});
    // Neither the first call for a character nor a repeat with the same power may announce
    // anything.
    model.NotifyCharacter('A');
    model.NotifyCharacter('A');
    EXPECT_EQ(notices(), "");

    model.NotifyCharacterDelayed('B');
    model.NotifyCharacterDelayed('A');
    Have({Character('A', CodeOf('A'), 2), Character('B', CodeOf('B'), 2)});
    // 'A' rises from 900 to 1800, so the text is 1350 half way and the difference is 900. 'B'
    // gains a level as well, but no notice comes for it.
    EXPECT_EQ(notices(), "1350:900 ");
    Have({Character('A', CodeOf('A'), 3)});
    // A gain that nobody asked to announce stays silent.
    EXPECT_EQ(notices(), "");

    model.UpdateEntity();
    model.NotifyTeamForBattleResult();
    EXPECT_EQ(notices(), "");
    model.NotifyTeam(Teams({"E*-----", "C*-----"}), 1);
    // The 1 is an index from 0, so 'B' gives way to 'C' in the second team. The power falls from
    // 1695 to 741, which is 1218 half way.
    EXPECT_EQ(notices(), "1218:-954 ");
}

TEST_F(FormationsTest, StoredTeamsKeepTheirFormatAndDropCharactersThatThePlayerNoLongerOwns)
{
    const PlayerPrefsFormationController store("tower.formation");
    store.Save({5, "old", Team("E*")});
    store.Save({7, "", Team("-B")});
    // Replaces the first entry with serial code 5 and moves it to the front of the list.
    store.Save({5, "new", Team("A*W")});
    // Names and order of the fields are fixed here, because teams already stored on devices must
    // stay readable. 65 is 'A' and 87 is 'W'.
    EXPECT_TRUE(YondelPlayerPrefs::GetString("tower.formation")
            .starts_with(R"({"target":[{"SerialCode":5,"Name":"new","Slots":[{"FormationId":1,"Slot":1,"Serial":65},)"
                         R"({"FormationId":1,"Slot":2,"Serial":87}],"FormationId":1,"FormationCode":110,)"
                         R"("LeaderSerial":65},{"SerialCode":7,)"));
    EXPECT_EQ(store.FormationDataList().size(), 2u);
    EXPECT_FALSE(store.GetValidFormation(7)); // has no leader
    // Takes 'W' out of the inventory; its place in the stored team must then read as empty.
    Receive(A2C_update_inventory{{}, {{.itemcode = CodeOf('W'), .serial = 'W'}}});
    EXPECT_EQ(Written(*store.GetValidFormation(5).value().Team(5)), "A*-");

    HaveTeams({"B*C"});
    BattleMemoriesManager::SaveFormationData(3, Team("E*A"));
    EXPECT_EQ(Written(*BattleMemoriesManager::GetFormationData(3).Team(0)), "E*A");
    // Nothing is stored under 4, so the player's current team is returned.
    EXPECT_EQ(Written(*BattleMemoriesManager::GetFormationData(4).Team(0)), "B*C");
    // Unreadable text counts as nothing stored.
    YondelPlayerPrefs::SetString("tower.formation", "{broken");
    EXPECT_FALSE(store.GetFormationData(5));
}

TEST_F(FormationsTest, TeamsStoredForTheWholeDeviceMoveToTheFirstAccountThatReadsThem)
{
    // The account is global state and would otherwise leak into the tests that follow.
    const ScopeExit logOut([] { YondelPlayerPrefs::SetAccount(""); });
    const PlayerPrefsFormationController raids("raid.formation"), towers("tower.formation");
    for (const auto* store : {&raids, &towers})
        MyPlayerPrefs::SetString(store->PrefsKey, R"({"target":[{"SerialCode":4}]})");
    YondelPlayerPrefs::SetAccount("first");
    EXPECT_TRUE(raids.GetFormationData(4));
    EXPECT_TRUE(towers.GetFormationData(4));
    raids.DeleteAllFormationData();
    // The shared copy was removed by the move, so deleting the account's copy can't bring it back.
    EXPECT_FALSE(raids.GetFormationData(4));
    YondelPlayerPrefs::SetAccount("second");
    // The first account has already taken the teams by reading them.
    EXPECT_FALSE(towers.GetFormationData(4));
}

TEST_F(FormationsTest, RecommendedTeamsUseTheStrongestCharactersAndOneStyleOfEachHero)
{
    using Recommend = RecommendedFormations;
    const auto written = [](const Recommend::Teams& teams) {
        std::string text;
        for (const auto& team : teams) text += Format("{0}:{1} ", team.FormationId, Written(team));
        return text;
    };
    HaveTeams({"A*-----"});
    Receive(A2C_response_battleformationlist{{wall, wedge}});
    // 'B' and 'D' are still free, yet the sixth place of the first team stays empty: a second
    // style of a hero isn't taken even to fill a gap.
    EXPECT_EQ(written(Recommend::AutoCreateRecommandBattleFormationByBP(2, true)), "1:A*VWCE- 2:B*D---- ");
    // Nine teams are asked for, but five is the most that come back.
    EXPECT_EQ(Recommend::AutoCreateRecommandBattleFormationByBP(9, false).size(), 5u);

    // Large enough that rate times power needs more than 32 bits.
    const auto rates = [&](std::uint32_t healer) {
        // For example, 5,000,000 times a power of 1000 is 5,000,000,000, above the 32-bit limit of
        // 4,294,967,295.
        return master.Entries<CharacterRole, std::uint32_t>(
            {{CharacterRole::Attacker, 5'000'000}, {CharacterRole::Healer, healer}});
    };
    master.Set(&YondelDatabasePartial::RecommendFormationDeckTable, {{1, {1, 2}}});
    // The slots are out of order on purpose and must be placed by their number. The fifth has
    // neither a character nor rates and stays empty, and the seventh lies beyond the six places.
    master.Set(&YondelDatabasePartial::RecommendFormationSlotTable,
        {{1, master.Rows<RecommendFormationSlotData>({{1, 2, 0, rates(1)}, {1, 1, 'D'}, {1, 3, 0, rates(20'000'000)},
                 {1, 4, 'C'}, {1, 5, 0, {}}, {1, 6, 0, rates(1)}, {1, 7, 'B'}})}});
    const auto team = Recommend::GetRecommendFormationOrigin(1, {'W'}, 4).value();
    EXPECT_EQ(written({team}), "4:DA*EV-B ");
    EXPECT_EQ(team.FormationCode, wall);
    // With these five characters ruled out, no team can be made; the next line asks for a deck
    // that doesn't exist.
    EXPECT_FALSE(Recommend::GetRecommendFormationOrigin(1, {'A', 'B', 'C', 'D', 'E'}, 1));
    EXPECT_FALSE(Recommend::GetRecommendFormationOrigin(2, {}, 1));

    master.Set(&YondelDatabasePartial::ArenaDefenseSlotTable,
        {{1, master.Rows<ArenaDefenseSlotData>({{1, 1, 'C'}, {1, 2, 0, rates(1)}})}});
    // Three teams are asked for, but only two can be made without 'A'. Their ids go on after the 2
    // that is passed in.
    const auto teams = Recommend::AutoCreateRecommandBattleFormationForArena({1, 1, 1}, {'A'}, 2, false);
    EXPECT_EQ(written(teams), "3:----C*B 4:----E*D ");
    EXPECT_EQ(teams.front().FormationCode, wedge);
}

TEST(FormationCharacterHpData, GaugeShowsWholeTenthsAndIsNeverEmptyForLivingCharacters)
{
    // 5 percent is raised to 0.1, 57 percent is cut to 0.5, and only 0 shows an empty gauge.
    for (const auto& [percent, share] : {std::pair{0.f, 0.f}, {5, 0.1f}, {57, 0.5f}, {100, 1}})
        EXPECT_FLOAT_EQ((FormationCharacterHpData{1, percent}.HunderedFloorHPRate()), share);
}

} // namespace
} // namespace yondel

/*
 * Tests how tower progress is read, which species a floor's window shows and how a battle start
 * that gets no answer is reported. The fixture registers the components, sets the clock and
 * creates a single beast tower with one floor; a test adds the further tables it needs.
 */
#include "items/icons/ui_item_data_icon.h"
#include "items/register.h"
#include "modes/register.h"
#include "modes/tower/tower_floor_windows.h"
#include "modes/tower/tower_manager.h"
#include "protocol/battle.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include "engine/device_clock.h"

#include <gtest/gtest.h>

namespace yondel {

namespace {

constexpr auto beasts = std::uint32_t(TowerType::Beast);

struct BeastTower : testing::Test, ServerStage {
    BeastTower()
    {
        RegisterItemComponents();
        RegisterModeComponents();
        // The clock takes milliseconds and the schedule below uses seconds. At 1,700,000,000
        // seconds the tower, which begins at 1,800,000,000, is still to come.
        ServerClock::GetInstance().Set(1'700'000'000'000);
        master.Set(&YondelDatabase::TowerTable, {{.code = 3}});
        master.Set(&YondelDatabase::TowerScheduleTable,
            {{.towerCode = 3, .eventType = beasts, .beginAt = 1'800'000'000, .endAt = 1'900'000'000}});
        master.Set(&YondelDatabase::TowerFloorTable, {{.towerCode = 3, .floor = 1, .battleCode = 5}});
    }
};

TEST_F(BeastTower, ProgressInAnUnknownTowerIsNotUsedForTheNextOne)
{
    // Tower 99 has no row, so the constructor looks for a beast tower and finds 3. The floors 8
    // and 4 become 0, for which the table has neither a floor nor a goal.
    const TowerStructData tower({.towercode = 99, .event_type = beasts, .highest_floor = 8, .floor = 4});
    EXPECT_EQ(tower.TowerCode, 3u);
    EXPECT_EQ(tower.HightestFloorCode, 0u);
    EXPECT_FALSE(tower.FloorData() || tower.SkipGoal());
}

TEST_F(BeastTower, AFloorShowsTheSpeciesThatItDoesNotWeaken)
{
    constexpr std::uint32_t bySpecies = 1, beastPages = 2;
    master.Set(&YondelDatabase::BattleTable, {{5, {.parameterRegulationCode = 5}}});
    master.Set(&YondelDatabasePartial::BattleRegulationParameterTable,
        {{5, master.Rows<BattleRegulationParameterData>(
                 {{.code = 5, .categoryType = bySpecies, .categoryTarget = 21, .parameterRate = 0.5f}})}});
    // Species 21 is weakened to 0.5 and species 22 has no tab, so only 20 and 23 are shown. They
    // take icons 0 and 1, and icon 2 stays hidden.
    master.Set(&YondelDatabase::LibraryTabTable,
        {{beastPages, master.Rows<LibraryTabData>({{.species = 20}, {.species = 21}, {.species = 23}})}});
    TowerManager towers;
    TowerManager::SetInstance(towers);
    towers.Current.emplace(tower_playerdata_struct{.towercode = 3, .event_type = beasts, .floor = 1});

    Open<UITowerRestrictedFloorDetailWindow>().Setup(towers.GetCurrentFloorData());
    Frames(2);
    EXPECT_TRUE(Shows("beastIcons1"));
    EXPECT_FALSE(Shows("beastIcons2") || Shows("attributeGrid"));
}

TEST_F(BeastTower, ABattleStartWithoutAReplyIsReportedUnlessTheBattleBegins)
{
    TowerManager towers;
    towers.InitializeManager();
    // The case without a dialog has to run first, because the other one leaves its dialog open.
    // After 31 seconds an unanswered request has been given up.
    for (const bool comes : {true, false}) {
        towers.RequestTowerBattleStart(beasts, {});
        if (comes) Receive(A2C_battle_initialize{});
        Seconds(31);
        EXPECT_EQ(DialogKey(), comes ? "" : "DIC_ERROR_COMMUNICATION");
    }
    towers.FinalizeManager();
}

} // namespace

} // namespace yondel

/*
 * Plays the towers as a player would, through windows, labels and buttons, against the server that
 * TowerWorld imitates. The tests compare what the windows show, what TowerManager holds and the
 * requests that Watch has recorded. They steer the server through its public state, `towers` and
 * `refusal`, which must be set before the step that depends on it. Many expected numbers follow
 * from TowerWorld::HavePast, so a change there moves them too.
 */
#include "characters/menu/character_window.h"
#include "modes/tower/tower_manager.h"
#include "modes/tower/ui_tower_table_cell.h"
#include "testworld/items/purse.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/modes/tower_world.h"

namespace yondel {

namespace {

constexpr auto menu = WindowIndex::TowerMenu, start = WindowIndex::TowerBattleStartWindow;

class PlayingTower : public PlayingMode {
protected:
    void SetUp() override
    {
        // The flag must be set before the field is entered, since TowerWorld::Describe adds the
        // gatekeeper only while it fills in the area.
        Server().hasGatekeeper = true;
        EnterField();
    }
    TowerWorld& Server() { return world.Piece<TowerWorld>(); }
    /// The label of the floor that shows this mark.
    static std::string FloorWith(std::string_view mark)
    {
        return Ref(Seen(menu, mark).at(0)->Above<UITowerTableCell>()->object.FirstBelow<UILabel>())->Text();
    }
    static std::vector<float> Gauges(WindowIndex window, std::string_view grid)
    {
        std::vector<float> values;
        for (const auto* bar : Seen(window, grid).at(0)->Below<UIProgressBar>())
            if (bar->object.name == "hpBar") values.push_back(bar->Value());
        return values;
    }
    // Sends the touch to the server directly, so the player needn't walk to the gatekeeper. The
    // answers are the children of `lineUp`: 0 leads to the towers, 1 and 2 to the bosses.
    void AnswerGatekeeper(std::size_t answer)
    {
        Sender().Send(C2A_block_objecttouch{.toobjectid = TowerWorld::gatekeeper});
        ASSERT_TRUE(Shows("lineUp/OnClick"));
        Wait(1);
        stage->Tap(stage->Find("lineUp").transform.Children().at(answer)->object);
    }
    void ChooseTower(std::size_t which)
    {
        ASSERT_TRUE(Opens(WindowIndex::TowerSelectWindow));
        Picture("tower_select");
        Press(WindowIndex::TowerSelectWindow, "OnClickCell", which);
    }
};

TEST_F(PlayingTower, ThePlayerSkipsFloorsWinsABattleAndReturnsToTheTowersMenu)
{
    const auto& skips = Watch<C2A_request_tower_skip_floor>();
    const auto& starts = Watch<C2A_request_tower_battlestart_customteam>();
    AnswerGatekeeper(0);
    ChooseTower(3);
    EXPECT_EQ(Read(), "This tower is closed just now.");
    ChooseTower(0);
    ASSERT_TRUE(Opens(menu));
    EXPECT_FALSE(IsOpen(WindowIndex::TowerSelectWindow));
    EXPECT_EQ(TowerManager::GetCheckedTowerList(), std::vector<std::uint32_t>{1});
    EXPECT_EQ(FloorWith("currentFloorEffect"), "Floor 4");
    // The player's 125,000 points from HavePast equal the board's own line, so nobody's place
    // shifts and they are seventh.
    EXPECT_EQ(stage->Text("myRankLabel"), "No. 7");
    EXPECT_EQ(Texts(menu, "detailLabel", 1), "Floors cleared: 10");
    Picture("tower_menu");
    Press(menu, "guildTab");
    EXPECT_EQ(Texts(menu, "nameLabel", 1), "Lantern Keepers");

    Tap("battleButton");
    ASSERT_TRUE(Opens(start));
    // The stored health of the two enemies on floor 4 is 40 and 100 per cent.
    EXPECT_EQ(Gauges(start, "mobGrid"), (std::vector{0.4f, 1.0f}));
    Picture("tower_start");
    Tap("floorSkipButton");
    // Read also accepts the question, for the skip follows without another tap. Floor 4 and a skip
    // count of 2 make 6.
    EXPECT_EQ(Read(), "Skip to floor 6?");
    ASSERT_TRUE(Until([] { return TowerManager::GetInstance()->Current->FloorCode == 6; }, 5));
    EXPECT_EQ(skips.at(0).skipcount, 2u);
    ASSERT_TRUE(Opens(menu));
    Tap("battleButton");
    Tap("floorSkipButton");
    EXPECT_EQ(Read(), "There are no floors that you could skip.");

    // Set only now, since the same field would also have refused the skip above. Fight then
    // answers with the error and returns before a battle is made.
    Server().refusal = enum_result_state::error_tower_all_character_dead;
    Tap("OnClickBattleStart");
    EXPECT_EQ(Read(), "All of this team have fallen.");
    Server().refusal = 0;
    ASSERT_TRUE(Opens(menu));
    Tap("battleButton");
    Tap("OnClickBattleStart");
    ASSERT_TRUE(BattleBegins());
    EXPECT_EQ(Dialog(), "");
    ASSERT_EQ(starts.size(), 2u);
    EXPECT_NE(starts[1].customteam.slots.at(0).serial, 0u);
    constexpr std::uint64_t leaf = 2'000'540'011;
    // Counted before the victory, because the reward is added to what the purse already holds.
    const std::uint32_t leaves = world.Piece<Purse>().Count(leaf);
    Strike(3);
    ASSERT_TRUE(Shows("itemTable/itemDataIcon(Clone)"));
    EXPECT_EQ(world.Piece<Purse>().Count(leaf), leaves + 12) << "the reward of the sixth floor";
    EXPECT_TRUE(Shows("achievedQuestNameLabel"));
    Wait(0.5f);
    Picture("tower_result");
    Tap("OnCloseButton");
    ASSERT_TRUE(Until([] { return IsOpen(menu); }, 40));
    ASSERT_TRUE(Opens(menu));
    EXPECT_EQ(FloorWith("currentFloorEffect"), "Floor 7");

    Tap("OnClickRewardButton");
    ASSERT_TRUE(Opens(WindowIndex::TowerRewardWindow));
    // These are 125,000 points from before and 8,000 for the battle; the two skipped floors
    // brought none.
    EXPECT_EQ(stage->Text("currentScoreLabel"), "133,000 points");
    Press(WindowIndex::TowerRewardWindow, "floorViewToggle");
    EXPECT_TRUE(stage->Shows("activeSymbol") && stage->Shows("clearedSymbol"));
    Picture("tower_rewards");
    WindowManager::Close(WindowIndex::TowerRewardWindow);
    Press(menu, "OnClickInformation", 2);
    ASSERT_TRUE(Opens(WindowIndex::TowerFloorDetailWindow));
    EXPECT_EQ(Seen(WindowIndex::TowerFloorDetailWindow, "itemDataIcon(Clone)").size(), 2u);
}

TEST_F(PlayingTower, AfterADefeatTheSameFloorIsNext)
{
    TowerManager::OpenTowerMenu(0);
    Tap("battleButton");
    Tap("OnClickBattleStart");
    ASSERT_TRUE(BattleBegins());
    // A lost battle sends only its result and leaves the tower's record alone, so floor 4 stays
    // next.
    world.Piece<BattleWorld>().Lose();
    ASSERT_TRUE(Shows("loseTitle"));
    EXPECT_FALSE(stage->Shows("rewardGrid"));
    Tap("OnCloseButton");
    ASSERT_TRUE(Until([] { return IsOpen(menu); }, 40) && Opens(menu));
    EXPECT_EQ(FloorWith("currentFloorEffect"), "Floor 4");
}

TEST_F(PlayingTower, AFloorOfAnEventTowerCanBeChosenAndItsEnemiesHaveFullHealth)
{
    const auto& starts = Watch<C2A_request_tower_select_floor_start>();
    world.Ignore<C2A_request_tower_select_floor_start>();
    TowerManager::OpenTowerMenu(1);
    ASSERT_TRUE(Opens(menu));
    EXPECT_TRUE(stage->Shows("noPlayerRankDataLabel"));
    Press(menu, "OnClickInformation");
    ASSERT_TRUE(Opens(WindowIndex::TowerRestrictedFloorDetailWindow));
    EXPECT_EQ(Seen(WindowIndex::TowerRestrictedFloorDetailWindow, "attributeIcons").size(), 2u);
    Picture("tower_rules");
    WindowManager::Close(WindowIndex::TowerRestrictedFloorDetailWindow);
    Press(menu, "OnClickRewardButton");
    EXPECT_FALSE(stage->Shows("selectViewToggle"));
    EXPECT_EQ(Texts(WindowIndex::TowerRewardWindow, "stepLabel"), "Floor 3, Floor 2, Floor 1");
    WindowManager::Close(WindowIndex::TowerRewardWindow);

    // Rows run from the top floor down, as the reward steps do, so index 2 is floor 1. The choice
    // must outlast the visit to the character window.
    Press(menu, "OnClickFloor", 2);
    Press(menu, "formationButton");
    ASSERT_TRUE(Opens(WindowIndex::CharacterWindow));
    CharacterWindow::Active()->OnClickClose();
    ASSERT_TRUE(Opens(menu));
    EXPECT_EQ(FloorWith("selectFloorEffect"), "Floor 1");
    Picture("tower_event");
    Tap("battleButton");
    ASSERT_TRUE(Opens(start));
    EXPECT_EQ(Gauges(start, "mobGrid"), (std::vector{1.0f, 1.0f}));
    // A fresh reply about the tower arrives while the start window is open; the wait lets it come
    // in before the button is pressed.
    TowerManager::GetInstance()->RequestTowerPlayerData(1);
    Wait(1);
    Tap("OnClickBattleStart");
    ASSERT_TRUE(Until([&] { return !starts.empty(); }, 5)) << "the reply about the tower has disabled the button";
    EXPECT_EQ(starts[0].floor, 1u);
    // No reply will come, so the client must give up waiting by itself within 35 seconds.
    EXPECT_TRUE(Until([] { return !CommunicationWaiting::IsWaiting(); }, 35)) << "the server keeps silent";
}

TEST_F(PlayingTower, TheGatekeeperAlsoOpensTheMenusOfLegendaryAndAreaBosses)
{
    // Both answers open the same window, so only the mark tells which boss menu came. Closing it
    // must bring back the field, where the next answer begins.
    for (const auto& [answer, mark] : {std::pair{1u, "myLegendaryRankCell"}, {2u, "areaLayout"}}) {
        AnswerGatekeeper(answer);
        ASSERT_TRUE(Shows(mark));
        Wait(1);
        Press(WindowIndex::DailyBossMenu, "OnClickClose");
        EXPECT_TRUE(Shows("OnClickGameMenu"));
    }
}

TEST_F(PlayingTower, TheMenuOfOtherFeaturesLeadsToTheTowerTheDailyBossAndTheRaids)
{
    using enum WindowIndex;
    // The game menu is opened once, before the loop: closing each feature must lead back to where
    // `OnClickOthers` can be tapped.
    Tap("OnClickGameMenu");
    for (const auto& [entry, window, mark] : {std::tuple{"OnClickTower", TowerMenu, "currentFloorEffect"},
             {"OnClickDailyBoss", DailyBossMenu, "ownRankCell"},
             {"OnClickRaidInformation", RaidBossListMenu, "bountyButton"}}) {
        Tap("OnClickOthers");
        ASSERT_TRUE(Opens(OthersPopupMenuWindow));
        Tap(entry);
        ASSERT_TRUE(Opens(window) && Shows(mark)) << entry;
        Press(window, "OnClickClose");
        EXPECT_FALSE(IsOpen(window));
    }
}

TEST_F(PlayingTower, AClearedTowerOffersNoBattleAndAClosedOneShowsANotice)
{
    Server().towers[0] = {.towercode = 1, .highest_floor = 10, .floor = 10, .clear_top_floor = true};
    TowerManager::OpenTowerMenu(0);
    ASSERT_TRUE(Opens(menu));
    EXPECT_FALSE(stage->Get<UIButton>("battleButton").Enabled() || stage->Shows("currentFloorEffect"));
    // TowerWorld has no event type 3 and answers with a schedule error. The menu that was open for
    // tower 0 must be gone afterwards.
    TowerManager::OpenTowerMenu(3);
    EXPECT_EQ(Read(), "This tower is closed just now.");
    EXPECT_FALSE(IsOpen(menu));
}

} // namespace

} // namespace yondel

/*
 * Plays through the arena's menus and battles as a user would, with ArenaWorld giving the server's
 * answers. The tests press buttons, wait for windows, then compare the labels on screen and the
 * requests that were sent. They set up the server's state before the step that asks for it, and
 * start watching a request before the step that should send it. One flag in ArenaModel, which
 * decides whether the list of opponents reopens after a battle, links several of them.
 */
#include "characters/menu/character_window.h"
#include "field/field_scene.h"
#include "modes/arena/arena_model.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/purse.h"
#include "testworld/modes/arena_world.h"
#include "testworld/modes/playing_mode.h"

namespace yondel {

namespace {

using enum WindowIndex;

class PlayingArena : public PlayingMode {
protected:
    // GoogleTest builds a new fixture for each test, so the arena is open before any test body
    // runs.
    PlayingArena() { Server().isOpen = true; }
    ArenaWorld& Server() { return world.Piece<ArenaWorld>(); }
};

TEST_F(PlayingArena, TheArenaMenuLeadsToRankingsRewardsAndOpponentsAndExplainsARefusedAttack)
{
    // These references stay live: the same list is read again later and has grown by then.
    const auto& uploads = Watch<C2A_request_arena_update_self_defense_deck>();
    const auto& offers = Watch<C2A_request_arena_enemy_decks>();
    const auto& starts = Watch<C2A_request_arena_battle_start>();
    ArenaModel::RequestOpenArenaTopMenu();
    ASSERT_TRUE(Opens(ArenaTopMenu));
    Picture("arena_menu");
    // Just the start is compared, because the seconds keep running down.
    EXPECT_TRUE(Texts(ArenaTopMenu, "currentStateTimeLeftLabel").starts_with("25:46:"));
    EXPECT_EQ(Texts(ArenaTopMenu, "rankLabel", 4), "No. 1, No. 2, No. 3, No. 3");

    const auto& rankings = Watch<C2A_request_arena_ranking>();
    // The second round shows that switching back and forth gives the same scores and that the last
    // season's ranking is not requested again.
    for (int look = 0; look < 2; ++look) {
        Press(ArenaTopMenu, "OnClickDisplayType");
        if (look == 0) Picture("arena_last_season");
        EXPECT_EQ(Texts(ArenaTopMenu, "selfScoreLabe"), "1020") << "the points of attack and defence together";
        EXPECT_EQ(Texts(ArenaTopMenu, "nameLabel", 2), "Aldous, Brynja");
        EXPECT_TRUE(Seen(ArenaTopMenu, "startButton").empty());
        Press(ArenaTopMenu, "OnClickDisplayType");
        EXPECT_EQ(Texts(ArenaTopMenu, "selfScoreLabe"), "340");
    }
    EXPECT_EQ(std::ranges::count(rankings, 2u, &C2A_request_arena_ranking::arena_code), 1);

    Press(ArenaTopMenu, "OnClickRewarWindow");
    ASSERT_TRUE(Opens(ArenaRewardWindow));
    Picture("arena_rewards");
    EXPECT_EQ(Seen(ArenaRewardWindow, "stepLabel").size(), 3u);
    EXPECT_EQ(Seen(ArenaRewardWindow, "clearedSymbol").size(), 1u);
    stage->Back();
    ASSERT_TRUE(Opens(ArenaTopMenu));
    Press(ArenaTopMenu, "OnClickOpenArenaShop");
    // The shop takes the menu's place instead of lying on top of it, and closing it brings the
    // menu back.
    ASSERT_TRUE(Opens(ShopWindow) && !IsOpen(ArenaTopMenu));
    Press(ShopWindow, "OnClickClose");
    ASSERT_TRUE(Opens(ArenaTopMenu));
    ASSERT_EQ(uploads.size(), 1u) << "the battle power is sent only with the first answer";
    EXPECT_EQ(uploads[0].battle_power.size(), 2u);

    // The opponents can be opened even while the colosseum's menu is locked.
    UserFlagModel::GetInstance().Set(UserFlagKey::CategoryMenuItem, UserFlagKey::IndexMenuFieldColosseum, 1);
    Press(ArenaTopMenu, "OnClickOpenOpponentWindow");
    ASSERT_TRUE(Opens(ArenaOpponentWindow));
    Picture("arena_opponents");
    EXPECT_EQ(Texts(ArenaOpponentWindow, "defeatScorelabel"), "80, 50, 10");
    // Opening the list and refreshing at once make a single request in total. After the wait of 9
    // a refresh asks again, which makes two.
    Press(ArenaOpponentWindow, "OnClickRefesh");
    EXPECT_EQ(offers.size(), 1u);
    Wait(9);
    Press(ArenaOpponentWindow, "OnClickRefesh");
    EXPECT_EQ(offers.size(), 2u);

    // The refusal has to be in place before the start is pressed, since it is the answer to that
    // request.
    Server().refusal = enum_result_state::error_arena_deck_updated;
    Press(ArenaOpponentWindow, "OnClickBattle");
    ASSERT_TRUE(Opens(ArenaBattleConfirmationWindow));
    Press(ArenaBattleConfirmationWindow, "OnClickStart");
    ASSERT_EQ(starts.size(), 1u);
    // The request names the chosen deck and the time of its last change, so both must match what
    // the list offered.
    EXPECT_EQ(starts[0].target_deck_id, 2u);
    EXPECT_EQ(starts[0].deck_updated_at, 1002u);
    EXPECT_TRUE(starts[0].is_challenge);
    EXPECT_NE(starts[0].formation.leader_serial, 0u);
    EXPECT_EQ(Read(), "The opponent has changed their team.");
    EXPECT_FALSE(ArenaModel::Get().ReopenArenaOpponentWnd);
    // The list closes and the waiting sign goes away some time after the message, hence the
    // polling.
    EXPECT_TRUE(Until([] { return !IsOpen(ArenaOpponentWindow) && !CommunicationWaiting::IsWaiting(); }, 3));
}

TEST_F(PlayingArena, AfterAnArenaBattleTheListOfOpponentsReopens)
{
    ArenaModel::RequestOpenArenaTopMenu();
    ASSERT_TRUE(Opens(ArenaTopMenu));
    Press(ArenaTopMenu, "OnClickOpenOpponentWindow");
    ASSERT_TRUE(Opens(ArenaOpponentWindow));
    Press(ArenaOpponentWindow, "OnClickBattle");
    // Here at(0) throws if the button is not there, so the test fails instead of tapping nothing.
    stage->Tap(*Seen(ArenaBattleConfirmationWindow, "OnClickStart").at(0));
    ASSERT_TRUE(BattleBegins());
    EXPECT_FALSE(IsOpen(ArenaBattleConfirmationWindow) || CommunicationWaiting::IsWaiting());
    // A fighter has no battle data until it has been set up, so a null result means to keep
    // waiting.
    const auto isThere = [](std::uint32_t id) { return BattleManager::GetInstance()->GetBattleData(id) != nullptr; };
    EXPECT_TRUE(Until([&] { return isThere(BattleWorld::imp) && isThere(BattleWorld::imp + 2); }, 5));
    Picture("arena_battle");
    Strike(9);
    ASSERT_TRUE(Shows("scoreEarnedLabel"));
    Picture("arena_battle_won");
    // The menu's score of 340 and the 80 points of the first opponent listed make 420.
    EXPECT_EQ(stage->Text("scoreTotalLabel"), "420");
    Tap("OnCloseButton");
    ASSERT_TRUE(Until([] { return IsOpen(ArenaOpponentWindow); }, 30));
    EXPECT_EQ(ArenaModel::Get().ParticipatedCharacaterList.size(), 6u);

    stage->Back();
    ASSERT_TRUE(Opens(ArenaTopMenu));
    Press(ArenaTopMenu, "OnClickHisotry");
    ASSERT_TRUE(Opens(ArenaBattleHistoryWindow));
    Picture("arena_history");
    EXPECT_EQ(Texts(ArenaBattleHistoryWindow, "nameLabel"), "Mira, Brynja");
    EXPECT_EQ(Seen(ArenaBattleHistoryWindow, "charaIcon").size(), 9u) << "six of the player's heroes against three";
}

TEST_F(PlayingArena, TheListOfOpponentsDoesNotReopenIfANoticeFollowsTheBattle)
{
    Purse& purse = world.Piece<Purse>();
    // Full stables are what brings up the notice on the return to the field, so they must be
    // filled before the battle.
    purse.FillStables(*purse.Character(imp));
    ArenaModel::RequestOpenArenaTopMenu();
    ASSERT_TRUE(Opens(ArenaTopMenu));
    Press(ArenaTopMenu, "OnClickOpenOpponentWindow");
    ASSERT_TRUE(Opens(ArenaOpponentWindow));
    Press(ArenaOpponentWindow, "OnClickBattle");
    stage->Tap(*Seen(ArenaBattleConfirmationWindow, "OnClickStart").at(0));
    ASSERT_TRUE(BattleBegins());
    Strike(9);
    ASSERT_TRUE(Shows("scoreEarnedLabel"));
    Tap("OnCloseButton");
    // The message about the defeat has to arrive while the field is still being entered, so the
    // test waits for that moment before sending it.
    ASSERT_TRUE(Until([] { return FieldScene::GetInstance()->IsEntering(); }, 10));
    world.area.Send(A2C_show_information_window{enum_information_window::battle_lose});
    ASSERT_TRUE(Until([] { return IsOpen(MonsterInventoryFullWindow); }, 30));
    // Gives an unwanted window time to open. Without this pause the checks for absence could pass
    // too early.
    Wait(1);
    EXPECT_FALSE(IsOpen(InformationFromBattleDefeat)) << "this window is only about battles in the field";
    EXPECT_FALSE(IsOpen(ArenaOpponentWindow));
    EXPECT_FALSE(ArenaModel::Get().ReopenArenaOpponentWnd) << "otherwise the arena would open at a later return";
}

TEST_F(PlayingArena, TheLastSeasonsResultIsShownAndADefenceTeamThatTheServerRefusesIsRestored)
{
    // Set before the menu is requested, so that the result window comes first and the menu opens
    // once it is closed. The last number is the rank shown.
    Server().lastSeason = {{1, 105, 1234}};
    ArenaModel::RequestOpenArenaTopMenu();
    ASSERT_TRUE(Shows("buttonList", 25));
    Picture("arena_result");
    EXPECT_EQ(Texts(ArenaSeasonResultWindow, "rankLabel"), "1234");
    Press(ArenaSeasonResultWindow, "OnClickClose");
    ASSERT_TRUE(Opens(ArenaTopMenu));

    // Changed only after the menu has opened normally, so that the refusal meets the edited team.
    Server().refusal = 1;
    Server().endTime = 1000;
    Press(ArenaTopMenu, "OnClickEditDefenseTeam");
    Tap("RemoveAll");
    // Removing all still leaves one slot filled. The edit is local until the window closes, and
    // the refusal then brings back the three from before.
    EXPECT_EQ(ArenaModel::Get().EditDefenseTeam->value().Team(0)->FilledSlotCount(), 1u);
    // Watching starts here, so the request from the first opening of the menu is not counted.
    const auto& asked = Watch<C2A_request_arena_top_information>();
    yondel::CharacterWindow::Active()->OnClickClose();
    EXPECT_EQ(Read(), "The defence teams could not be changed.");
    EXPECT_EQ(ArenaModel::Get().EditDefenseTeam->value().Team(0)->FilledSlotCount(), 3u);
    // The pauses add up to 7, so all three repeats fit into this wait. If the next one doubled to
    // 8 it would end at 15, well after the count is taken.
    Wait(10);
    EXPECT_EQ(asked.size(), 4u) << "for the menu, and after pauses of 1, 2 and 4 seconds";
}

} // namespace

} // namespace yondel

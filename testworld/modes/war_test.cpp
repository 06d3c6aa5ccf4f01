/*
 * Plays the wars between groups as a player would, from the entry in the war menu over the battles
 * at the front to the results of a round and of a season. WarWorld takes the server's part, and
 * the tests set its phase, round and refusal before the step that depends on them. Some steps go
 * past it and send a server message themselves, so that an exact update reaches the client. The
 * outcome is checked in the texts of the windows, in the client's war models and in the requests
 * recorded by Watch.
 */
#include "characters/menu/character_window.h"
#include "input_sound/sound/sound_manager.h"
#include "menus/game_menu/ui_game_menu.h"
#include "modes/arena/arena_model.h"
#include "modes/war/menu/war_ranking_model.h"
#include "modes/war/ui_war_field_effect_list_window.h"
#include "modes/war_models.h"
#include "protocol/field.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/modes/war_world.h"
#include "testworld/social/party_world.h"
#include "testworld/texts_seen.h"

namespace yondel {

namespace {

using enum WindowIndex;

// A war is open from the constructor on, which the test framework runs before SetUp. OpenMenu asks
// for the menu anew each time, so a test calls it again after it has changed the phase.
class PlayingWar : public PlayingMode {
protected:
    PlayingWar() { Server().isOpen = true; }
    WarWorld& Server() { return world.Piece<WarWorld>(); }
    bool OpenMenu()
    {
        WarModel::Get().RequestWarMenuOpen();
        return Opens(WarMenuWindow);
    }
    void Back()
    {
        stage->Back();
        Wait(0.5f);
    }
};

TEST_F(PlayingWar, ThePlayerEntersAWarEditsTheirDefenceAndGoesToTheFront)
{
    const auto& decks = Watch<C2A_request_war_update_defense_deck>();
    WarModel& war = WarModel::Get();
    ASSERT_TRUE(OpenMenu());
    Press(WarMenuWindow, "OnClickEntry");
    Picture("war_entry");
    ASSERT_EQ(decks.size(), 1u);
    ASSERT_EQ(decks[0].deck_data.size(), 2u);
    EXPECT_NE(decks[0].deck_data[1].leader_serial, 0u);
    EXPECT_EQ(Texts(WarMenuWindow, "entryButtonLabel"), "Entered");

    // The server refuses from here on, which is set after the entry so that the entry itself
    // succeeds. Closing the character window sends the changed teams.
    Server().refusal = enum_result_state::error_war_not_season;
    Press(WarMenuWindow, "OnClickEditDefenseTeam");
    Tap("RemoveAll");
    yondel::CharacterWindow::Active()->OnClickClose();
    EXPECT_EQ(Read(), "The entry has closed.");
    ASSERT_EQ(decks.size(), 2u);
    // Serial 0 is an empty slot. The request carries the emptied team, but after the refusal the
    // client must hold the old one again, so that has more than one filled slot.
    EXPECT_EQ(std::ranges::count(decks[1].deck_data[0].character_serial, 0u), 5);
    EXPECT_GT(war.EditDefenseTeam->value().Team(0)->FilledSlotCount(), 1u);

    Server().phase = enum_war_phase::battle;
    PartyWorld& parties = world.Piece<PartyWorld>();
    // Being in a party makes the client ask before it goes to war. Read accepts the question, and
    // the party id 0 below shows that the player has left.
    ASSERT_TRUE(parties.Join(PartyWorld::travellersParty, PartyWorld::self));
    ASSERT_TRUE(OpenMenu());
    Press(WarMenuWindow, "OnClickStart");
    EXPECT_EQ(Read(), "To go to war you must leave your party. Leave it?");
    ASSERT_TRUE(Until([&] { return war.IsNowWarMode() && IsInField() && stage->Shows("collectEnemy"); }, 30));
    EXPECT_EQ(parties.PartyOf(PartyWorld::self).id, 0u);
    Wait(1);
    Picture("war_field");
    EXPECT_EQ(stage->Text("collectEnemy/remainingLabel"), "8 of 15 left");
    EXPECT_EQ(war.GetEnemyGroupPlayerByObjectID(WarWorld::firstDefender)->BpRankingWithInGroup, 5);
    // The count is unsigned: 5 - 8 must end at 0 and not wrap round to a huge number.
    EXPECT_EQ(war.AllyGroupPlayerList.at(0).RemainingBattleCount, 0u)
        << "this ally has fought 8 battles, more than the 5 allowed";

    constexpr std::uint32_t hardyDefender = 10 * WarWorld::woodFolk + 1;
    world.area.Send(A2C_war_update_field_enemy_information{{{.defense_player_id = hardyDefender,
        .objectid = WarWorld::firstDefender + 1,
        .chara_count_info = {1, 3},
        .bp = 4050,
        .record = {3, 2, 2},
        .display_number = 2}}});
    world.area.Send(
        A2C_war_update_field_effect{{{.defense_player_id = hardyDefender, .passive_code = 3401, .enable = true}}});
    world.area.Send(A2C_war_update_round_situation{{enum_war_situation::behind}});
    Wait(0.5f);
    // The second defender now shows the 1 of 3 from the message above. Only the beginning is
    // compared, because other texts of the war can follow.
    EXPECT_TRUE(TextsSeen(*stage, "war").starts_with("0 of 3 left, 1 of 3 left, 2 of 3 left"));
    EXPECT_EQ(SoundManager::GetInstance()->PlayBGMID(), 1742);
    WindowManager::CreateAndOpen<&UIWarFieldEffectListWindow::Setup>();
    ASSERT_TRUE(Opens(WarFieldEffectListWindow));
    Picture("war_effects");
    EXPECT_EQ(Texts(WarFieldEffectListWindow, "effectName"), "Hardy, Hardy");
    EXPECT_EQ(Seen(WarFieldEffectListWindow, "arrowSprite").size(), 2u)
        << "one effect has been active since the server's update";
    Back();

    // The server doesn't act on the team, so no battle begins and the client stays at the front
    // for the next steps, while Watch still records what was sent.
    world.Ignore<C2A_response_war_team_confirm>();
    const auto& answers = Watch<C2A_response_war_team_confirm>();
    const std::uint32_t leader = war.GetAttackFormation().FormationTeams.at(0).LeaderSerial;
    // The server reports the first team's leader as used, so starting with this team must bring a
    // notice. The recommended team has to do without the leader, which the loop over the sent
    // slots checks.
    world.area.Send(A2C_war_update_self_information{{.used_chara_serial = {leader}, .battle_count = {2, 5}}});
    Sender().Send(C2A_block_objecttouch{.toobjectid = WarWorld::firstDefender + 1});
    ASSERT_TRUE(Opens(WarBattleConfirmationWindow));
    Picture("war_confirmation");
    Press(WarBattleConfirmationWindow, "OnClickStart");
    EXPECT_EQ(Read(), "Some in this team have already fought in this round.");
    ASSERT_TRUE(war.SetRecommandTeamDeck());
    ASSERT_TRUE(war.RequestStartBattle(enum_response_war_team_confirm::single_start));
    ASSERT_TRUE(Until([&] { return answers.size() == 1; }, 3));
    for (const auto& slot : answers[0].customteam.slots) EXPECT_NE(slot.serial, leader);
    // Touching the defender makes the server ask for a team again.
    Sender().Send(C2A_block_objecttouch{.toobjectid = WarWorld::firstDefender + 1});
    Wait(1);
    Press(WarBattleConfirmationWindow, "OnClickClose");
    EXPECT_FALSE(WindowManager::IsActiveWindow(WarBattleConfirmationWindow)) << "the player can close this window";

    war.RequestExitWarArea();
    EXPECT_TRUE(Until([&] { return !war.IsNowWarMode() && IsInField(); }, 30));
}

TEST_F(PlayingWar, TheWarMenuLeadsToRankingsMembersRewardsTheMapAndHistory)
{
    const auto& rankings = Watch<C2A_request_war_ranking>();
    const auto& logs = Watch<C2A_request_war_battle_log>();
    ArenaModel::RequestOpenArenaTopMenu();
    EXPECT_EQ(Read(), "The arena is not open to you yet.");
    WarModel::Get().RequestEntry();
    Server().phase = enum_war_phase::battle;
    ASSERT_TRUE(OpenMenu());
    Picture("war_menu");
    ASSERT_EQ(rankings.size(), 1u);
    EXPECT_EQ(rankings[0].round, 1u);

    // Two rankings are requested at once, and each answer is stored as its own kind.
    WarRankingModel::Get().RequestRanking(enum_war_ranking_type::guild);
    WarRankingModel::Get().RequestRanking(enum_war_ranking_type::friends);
    ASSERT_TRUE(Opens(WarMenuWindow));
    Press(WarMenuWindow, "guildRankingTab");
    // One request came from opening the menu and two from the calls above; the tab sends none, for
    // it shows the stored answer.
    EXPECT_EQ(rankings.size(), 3u);
    EXPECT_EQ(Texts(WarMenuWindow, "nameLabel", 1), world.Piece<RankingBoard>().guilds.at(0).name);
    Press(WarMenuWindow, "playerRankingTab");
    Press(WarMenuWindow, "rankingOptionPopupList");
    Tap("PopupList/Orcs");
    Wait(0.8f);
    EXPECT_EQ(rankings.back().request_ranking_type, std::uint32_t(enum_war_ranking_type::ork));

    Press(WarMenuWindow, "OnClickEnemyMembers");
    ASSERT_TRUE(Opens(WarPlayerListWindow));
    Picture("war_members");
    EXPECT_EQ(Texts(WarPlayerListWindow, "aliveCharacterCountLabel", 2), "0 of 3 left, 2 of 3 left");
    Press(WarPlayerListWindow, "OnClickCell");
    ASSERT_TRUE(Opens(TeamFormationViewWindow));
    EXPECT_EQ(Texts(TeamFormationViewWindow, "enemyCharacterRemainingLabel"), "2 of 3 left");
    Back();
    Back();

    Press(WarMenuWindow, "OnClickReward");
    ASSERT_TRUE(Opens(WarRewardWindow));
    Press(WarRewardWindow, "playerTab");
    Picture("war_rewards");
    EXPECT_EQ(Texts(WarRewardWindow, "stepLabel"), "No. 1, No. 2 to 7, No. 8 to 100");
    EXPECT_EQ(Seen(WarRewardWindow, "activeSymbol").size(), 1u) << "rank 7 still belongs to \"No. 2 to 7\"";
    Back();

    Press(WarMenuWindow, "OnClickFieldSituation");
    ASSERT_TRUE(Opens(WarFieldSituationWindow));
    Picture("war_situation");
    EXPECT_EQ(Seen(WarFieldSituationWindow, "iconSprite").size(), 8u);
    Press(WarFieldSituationWindow, "OnClickEnemyMemberDetail");
    ASSERT_TRUE(Opens(WarFieldSituationListWindow));
    EXPECT_EQ(Seen(WarFieldSituationListWindow, "playerName").size(), 5u);
    Back();
    Back();

    Press(WarMenuWindow, "OnClickHistory");
    ASSERT_TRUE(Opens(WarHistoryWindow));
    Picture("war_history");
    Press(WarHistoryWindow, "round3Tab");
    EXPECT_EQ(Texts(WarHistoryWindow, "roundLabel"), "Round 3");
    Press(WarHistoryWindow, "round1Tab");
    // Opening the history and pressing two tabs shows a round three times, but only two requests
    // may go out.
    EXPECT_EQ(logs.size(), 2u);
    Press(WarHistoryWindow, "OnClickOpenAllyPlayerSelectWindow");
    ASSERT_TRUE(Opens(WarHistoryPlayerSelectWindow));
    EXPECT_EQ(Seen(WarHistoryPlayerSelectWindow, "nameLabel").size(), 2u);
    Press(WarHistoryPlayerSelectWindow, "OnClickRow");
    ASSERT_TRUE(Opens(WarPlayerHistoryWindow));
    EXPECT_EQ(Seen(WarPlayerHistoryWindow, "timeLabel").size(), 2u);
    Press(WarPlayerHistoryWindow, "defenseTab");
    EXPECT_EQ(logs.back().filter, 1u);
    EXPECT_EQ(logs.back().round, 1u) << "the round that is shown, not the war's current round";
    for (int window = 0; window < 3; ++window) Back();

    Press(WarMenuWindow, "OnClickHelp");
    ASSERT_TRUE(Until([&] { return stage->Shows("WebViewWindow/OnClickClose"); }, 10));
    Tap("WebViewWindow/OnClickClose");
    Press(WarMenuWindow, "OnClickPointShop");
    ASSERT_TRUE(Opens(ShopWindow));
    EXPECT_EQ(Texts(ShopWindow, "nameLabel"), "Stamina Potion, Lottery Ticket");
    Back();
    EXPECT_TRUE(Opens(WarMenuWindow));
}

TEST_F(PlayingWar, EachWonBattleLeadsBackToTheFrontAndTheLastOneToTheSeasonsResult)
{
    WarModel& war = WarModel::Get();
    const auto& answers = Watch<C2A_response_war_team_confirm>();
    // The player doesn't enter through the client in this test; defence, phase and round are given
    // to the server directly.
    Server().defense = {{}};
    Server().phase = enum_war_phase::battle;
    Server().round = 3;
    ASSERT_TRUE(OpenMenu());
    Press(WarMenuWindow, "OnClickStart");
    // Wins one battle, from the front to the closing of its result. ASSERT_TRUE returns from this
    // function only, so after a failure in here the test goes on behind the call.
    const auto win = [&](std::uint32_t defender) {
        ASSERT_TRUE(Until([&] { return war.IsNowWarMode() && IsInField(); }, 30));
        Wait(1);
        Sender().Send(C2A_block_objecttouch{.toobjectid = WarWorld::firstDefender + defender});
        ASSERT_TRUE(Until([] { return IsOpen(WarBattleConfirmationWindow); }, 20));
        const std::size_t fights = answers.size();
        // Aimed as soon as the window is open, as by a player who was still tapping the field.
        // Such a tap must not start a fight, and the longer wait after it gives a wrong request
        // time to be recorded.
        const Vec2 attack = stage->PointOn(*Seen(WarBattleConfirmationWindow, "OnClickStart").at(0));
        stage->Down(attack);
        Wait(0.1f);
        stage->Up(attack);
        Wait(1);
        EXPECT_EQ(answers.size(), fights) << "the tap was meant for the field";
        ASSERT_TRUE(Opens(WarBattleConfirmationWindow));
        // Heroes who have already fought in a round are refused, so the team is put together anew
        // before each fight.
        Press(WarBattleConfirmationWindow, "OnClickAutoReorganizeSelfDeck");
        Read();
        SceneObject& start = *Seen(WarBattleConfirmationWindow, "OnClickStart").at(0);
        stage->Tap(start);
        // The first tap has to disable the button at once, or a double tap could ask for two
        // fights.
        EXPECT_THROW(stage->Tap(start), Error) << "the player has only so many fights";
        ASSERT_TRUE(BattleBegins());
        Picture("war_battle");
        Strike(3);
        ASSERT_TRUE(Shows("hpDecreaseLabel"));
        Picture("war_battle_won");
        Tap("OnCloseButton");
    };
    win(1);
    // Both victories lead to a round's result, but after the first the client is still in the war,
    // and after the second it has left.
    ASSERT_TRUE(Until([] { return IsOpen(WarRoundResultWindow); }, 40));
    EXPECT_TRUE(war.IsNowWarMode());
    EXPECT_EQ(war.EnemyGroup.CharacterCount, 4u) << "allies of the player have beaten another hero";
    EXPECT_EQ(war.AttackCount, 2u);
    Press(WarRoundResultWindow, "OnClickSkip");
    EXPECT_EQ(Texts(WarRoundResultWindow, "messageLabel"), "We are ahead");
    Press(WarRoundResultWindow, "OnClickClose");
    win(4);
    ASSERT_TRUE(Until([] { return IsOpen(WarRoundResultWindow); }, 40));
    EXPECT_FALSE(war.IsNowWarMode());
    Press(WarRoundResultWindow, "OnClickSkip");
    Press(WarRoundResultWindow, "OnClickClose");
    EXPECT_TRUE(Opens(WarSeasonResultWindow));
}

TEST_F(PlayingWar, TheLastRoundsResultIsFollowedByTheSeasonsResult)
{
    const auto own = Server().Group(WarWorld::hillFolk), enemy = Server().Group(WarWorld::woodFolk);
    UIGameMenu::Show(&UIGameMenu::OpenInterior);
    ASSERT_TRUE(Opens(YondelFacilityEdit));
    // The groups are passed as enemy, own here and as own, enemy in the season's message; the
    // verdicts are "behind" here and "victory" there. The interior editor, still open, must give
    // way to the result.
    world.area.Send(A2C_response_war_round_interval_result{enemy, own});
    ASSERT_TRUE(Opens(WarRoundResultWindow));
    EXPECT_FALSE(IsOpen(YondelFacilityEdit));
    Press(WarRoundResultWindow, "OnClickSkip");
    EXPECT_EQ(Texts(WarRoundResultWindow, "messageLabel"), "We are behind");
    EXPECT_TRUE(Seen(WarRoundResultWindow, "OnClickRanking").empty());
    Press(WarRoundResultWindow, "OnClickClose");

    world.area.Send(A2C_notify_war_round_end{});
    world.area.Send(A2C_response_war_season_result{{{2, 9100, 1}, {1, 8400, 2}, {4, 500, 3}, {3, 0, 4}}, own, enemy,
        500, {{"Ann", 300}, {"Mira", 500}, {"Bob", 700}}});
    ASSERT_TRUE(Shows("finishButtons"));
    Picture("war_round_result");
    EXPECT_EQ(Texts(WarRoundResultWindow, "messageLabel"), "Victory!") << "survivors count before the score";
    Press(WarRoundResultWindow, "OnClickRanking");
    // Sorted by points, 700, 500, 300, although they were sent in another order. The entry with
    // 500 appears twice, and just one line has the player's mark.
    EXPECT_EQ(Texts(WarRoundResultWindow, "nameLabel"), "Bob, Mira, Mira, Ann");
    EXPECT_EQ(Seen(WarRoundResultWindow, "ownMark").size(), 1u);
    Press(WarRoundResultWindow, "OnClickClose");
    ASSERT_TRUE(Shows("selfPlaceLabel"));
    Picture("war_season_result");
    EXPECT_EQ(Texts(WarSeasonResultWindow, "selfPlaceLabel"), "No. 2");
    // The points are in the order of the groups' numbers 1 to 4, not of their places: the message
    // lists group 2 with 9,100 first and group 1 with 8,400 second. The place 2 checked above is
    // thus that of group 1.
    EXPECT_EQ(Texts(WarSeasonResultWindow, "pointLabel"), "8400, 9100, 0, 500");
}

} // namespace

} // namespace yondel

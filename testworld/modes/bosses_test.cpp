/*
 * Plays whole visits to the boss menus and checks what the player sees, what the client requests
 * and what the test server records. A test usually prepares BossWorld, opens a menu, presses its
 * buttons and strikes until the battle ends. Watch has to come before the action whose requests it
 * should collect, and its list grows as the test goes on. The server's values must also be set
 * before the step that reads them.
 */
#include "battle/formations/editor/ui_character_cell_team_formation.h"
#include "battle/formations/views/ui_team_formation_list.h"
#include "characters/menu/character_window.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/objects/field_manager.h"
#include "modes/bosses/daily_boss_manager.h"
#include "modes/bosses/ui_daily_boss_menu.h"
#include "modes/shared/reward_ladder.h"
#include "protocol/social.h"
#include "testworld/items/purse.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/modes/boss_world.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/modes/ranking_board.h"

namespace yondel {

namespace {

constexpr auto menu = WindowIndex::DailyBossMenu, preparation = WindowIndex::LegendaryBossPartyPreparationWindow;
namespace Status = enum_legendaryboss_team_member_status;

// Server is the side that answers, Bosses is the client's manager under test. Several tests
// compare the two, since each keeps a score of its own.
class PlayingBoss : public PlayingMode {
protected:
    BossWorld& Server() { return world.Piece<BossWorld>(); }
    static DailyBossManager& Bosses() { return *DailyBossManager::GetInstance(); }
    void OpenMenu(BossType type)
    {
        WindowManager::CreateAndOpen<&UIDailyBossMenu::SetUp>(type, BossDifficulty::Easy, BossWorld::legendaryBoss);
        // A failed ASSERT leaves just this helper, not the test that called it.
        ASSERT_TRUE(Opens(menu));
    }
    /// Makes a party with Aldous, who brings this character.
    void JoinParty(std::uint32_t leader, std::uint64_t character)
    {
        field_party_struct party{.id = 5, .leaderid = leader};
        party.members = {{.accountid = RankingBoard::ownId, .name = "Mira", .level = 12},
            {.accountid = 1001, .name = "Aldous", .level = 9}};
        for (auto& member : party.members) member.icon.charactercode = character;
        world.area.Send(A2C_update_party{party});
        // Keeps the player and drops earlier companions, so a second call wouldn't list Aldous
        // twice. The client's field party and the server's boss party are separate records and
        // both need him.
        Server().party.resize(1);
        Server().party.push_back({1001, Status::ready_wait, {380101, {{character, 7}}}});
        Wait(0.5f);
    }
};

TEST_F(PlayingBoss, ThePlayerSetsATeamForTheDailyBossAndPaysStonesToFightAgain)
{
    const auto& ranges = Watch<C2A_request_dailyboss_user_ranking_range>();
    const auto& starts = Watch<C2A_request_dailyboss_battlestart_customteam>();
    OpenMenu(BossType::Daily);
    EXPECT_EQ(
        stage->Text("bossNameLabel") + ", " + stage->Text("damagePointLabel"), "Emberhorn (easy), Not fought yet");
    EXPECT_EQ(Texts(menu, "remainingTimeLabel"), "Days left: 2");
    ASSERT_EQ(ranges.size(), 1u);
    EXPECT_EQ(ranges[0].dailybosstype, 5u) << "the number of the schedule";
    EXPECT_EQ(ranges[0].end_pos, 100u);
    EXPECT_EQ(Texts(menu, "nameLabel", 2), "Aldous, Brynja");
    EXPECT_EQ(stage->Text("ownRankCell/pointLabel"), "No points");
    Picture("daily_boss_menu");
    Press(menu, "guildTab");
    EXPECT_EQ(Texts(menu, "nameLabel", 1), "Lantern Keepers");
    Press(menu, "friendTab");
    EXPECT_TRUE(stage->Shows("noDataSymbol"));

    // The boss menu is closed while the player changes the team in the editor, which saves it.
    Press(menu, "teamEditButton");
    ASSERT_TRUE(Opens(WindowIndex::CharacterWindow));
    auto& editor = *Ref(CharacterWindow::Active()->object.FirstBelow<UITeamFormation>());
    for (const int slot : {0, 1}) stage->Tap(editor.GetSelectedTeamFormationPageList()->Cell(slot)->object);
    // This is a copy of the team before the editor saves it. The two taps have swapped the first
    // two slots, so the battle request below must have in slot 0 what this copy has in slot 1.
    const battleformation_struct before = *Bosses().teams.ToSend(BossWorld::dailyBoss);
    CharacterWindow::Active()->OnClickClose();
    ASSERT_TRUE(Opens(menu));

    Server().refusal = enum_result_state::error_dailyboss_limit_trycount;
    Press(menu, "battleButton");
    EXPECT_EQ(Read(), "You have no tries left today.") << "the refusal is shown although the menu has closed";
    Server().refusal = 0;
    OpenMenu(BossType::Daily);
    stage->Tap("battleButton");
    ASSERT_TRUE(BattleBegins());
    EXPECT_EQ(Dialog(), "");
    // The refused request counts too, so the accepted one is the second.
    ASSERT_EQ(starts.size(), 2u);
    EXPECT_EQ(starts[1].difficulty, 1u);
    EXPECT_EQ(starts[1].customteam.slots.at(0).serial, before.slots.at(1).serial);
    // A strike does 100 damage. Two of them give 200 * 1.5 = 300 points, and the third defeats the
    // boss at 450.
    Strike(2);
    EXPECT_EQ(stage->Text("scoreLabel"), "300") << "each point of damage counts one and a half";
    EXPECT_TRUE(Bosses().battle.IsTimerEnabled);
    Picture("daily_boss_battle");
    Strike(1);
    ASSERT_TRUE(Shows("maxPointLabel"));
    EXPECT_FALSE(Bosses().battle.IsTimerEnabled);
    Tap("OnCloseButton");
    ASSERT_TRUE(Until(IsInField, 40));

    // Enough for one more try at 50 stones, not for two. The free try was used by the battle
    // above.
    world.Piece<Purse>().Set(Purse::stone, 70);
    OpenMenu(BossType::Daily);
    EXPECT_EQ(stage->Text("damagePointLabel"), "450 points");
    EXPECT_EQ(stage->Text("ownRankCell/rankLabel"), "No. 1") << "nobody has more points than a victory gives";
    EXPECT_TRUE(stage->Shows("challengedIcon"));
    Press(menu, "battleButton");
    EXPECT_EQ(Texts(WindowIndex::CommonPurchaseDialog, "descriptionLabel"),
        "Fight again? Price in stones: 50. Tries left today: 2");
    Tap("OnClickBuy");
    ASSERT_TRUE(BattleBegins());
    EXPECT_EQ(Dialog(), "");
    EXPECT_FALSE(IsOpen(menu));
    // The best result of 450 belongs to the menu. The new battle has to count from zero.
    EXPECT_EQ(Bosses().battle.BattleTotalScore, 0u);
}

TEST_F(PlayingBoss, APaidAttemptWhoseBattleNeverBeganIsntChargedAgain)
{
    // The free try is gone, so the client has to offer a paid one.
    Server().daily.trycount = 1;
    world.Piece<Purse>().Set(Purse::stone, 200);
    // The server stays silent after the payment, which leaves the client with a paid try but no
    // battle.
    world.Ignore<C2A_request_dailyboss_battlestart_customteam>();
    OpenMenu(BossType::Daily);
    Press(menu, "battleButton");
    Tap("OnClickBuy");
    Wait(17);
    EXPECT_NE(Read(), "") << "the player is told that no battle begins";
    // The menu may have closed while the client waited, and the test accepts either outcome.
    if (!IsOpen(menu)) OpenMenu(BossType::Daily);
    Wait(1);
    Press(menu, "battleButton");
    Wait(1);
    EXPECT_FALSE(IsOpen(WindowIndex::CommonPurchaseDialog));
    // 200 less one price of 50. A second charge would leave 100.
    EXPECT_EQ(world.Piece<Purse>().Count(Purse::stone), 150u);
}

TEST_F(PlayingBoss, ABattleWhoseClockRunsOutEndsAsTimeUpAndTheDamageCounts)
{
    OpenMenu(BossType::Daily);
    Tap("battleButton");
    ASSERT_TRUE(BattleBegins());
    Strike(1);
    // This is the whole time limit that the server sets in BossWorld::Fight, so the battle ends
    // although the boss still has HP.
    clock.Pass({120'000});
    ASSERT_TRUE(Shows("maxPointLabel"));
    const auto plays = [this](int effect) {
        return std::ranges::count(stage->scene.All<EffectController>(), effect, &EffectController::EffectId) > 0;
    };
    // Defeat and time-up both end without a victory, so the test makes sure that the right effect
    // plays and the other one doesn't.
    EXPECT_TRUE(plays(EffectID::DailyBossTimeUp) && !plays(EffectID::DailyBossLose));
    EXPECT_EQ(stage->Text("damagePointLabel"), "150 points");
    EXPECT_EQ(Server().daily.damagepoint, 150u);
    Picture("daily_boss_time_up");
}

TEST_F(PlayingBoss, DefeatingTheWeeklyBossScoresItsHitPointsWhateverTheDamage)
{
    const auto& starts = Watch<C2A_request_dailyboss_battlestart_customteam>();
    Server().weeklyScore = BattleWorld::impHp; // after a victory
    OpenMenu(BossType::Weekly);
    EXPECT_EQ(stage->Text("ownRankCell/rankLabel"), "No. 1") << "nobody has more points than a victory gives";
    Tap("battleButton");
    ASSERT_TRUE(BattleBegins());
    EXPECT_EQ(starts.at(0).dailybosstype, 1u);
    // Sent directly instead of through Strike, because the blow has to be larger than the boss's
    // HP. The client must count the HP that the boss really had, not the 5000.
    world.area.Send(A2C_battle_damage{{{.damage = {.value = 5000},
        .skillcode = BattleWorld::strike,
        .fromobjectid = BattleWorld::hero,
        .targetobjectid = BattleWorld::imp,
        .targetobjecthp = 0,
        .reaction = {.id = enum_reaction::dead}}}});
    Wait(1);
    EXPECT_EQ(Bosses().battle.BattleTotalScore, BattleWorld::impHp);
}

TEST_F(PlayingBoss, TheBossMenuListsEarlierRankingsAndOffersNoBattleWithoutAttemptsLeft)
{
    const auto& ranges = Watch<C2A_request_dailyboss_user_ranking_range>();
    // One free try and two paid ones are all used up.
    Server().daily.trycount = 3;
    Server().daily.damagepoint = 450;
    OpenMenu(BossType::Daily);
    EXPECT_FALSE(stage->Get<UIButton>("battleButton").Enabled());

    constexpr auto history = WindowIndex::DailyBossRankingHistory;
    // Removes the player from the board after the menu has loaded its ranking. The history window
    // asks anew and finds no points, while the menu must keep the line it already shows. ownRank
    // counts from 1, hence the subtraction.
    world.Piece<RankingBoard>().players.erase(world.Piece<RankingBoard>().players.begin() + RankingBoard::ownRank - 1);
    Press(menu, "rankingHistoryButton");
    ASSERT_TRUE(Opens(history));
    EXPECT_EQ(ranges.size(), 2u) << "once for the menu, once for this window";
    EXPECT_TRUE(Texts(history, "pointLabel").ends_with("No points"));
    EXPECT_EQ(Texts(menu, "pointLabel").find("No points"), std::string::npos);
    Picture("daily_boss_history");
    Press(history, "OnClickSelectButton", 0);
    Press(history, "OnClickSelectButton", 1);
    // The two presses together cause one request. It is for a number from 1,000,000 upwards, which
    // BossWorld::Players treats as a weekly boss.
    ASSERT_EQ(ranges.size(), 3u);
    EXPECT_EQ(ranges[2].dailybosstype, 1000001u);
    EXPECT_EQ(ranges[2].end_pos, 20u);
    WindowManager::Close(history);

    // Nothing is pressed after this. The open menu has to notice the new time by itself and ask
    // for schedule 6.
    ServerClock::GetInstance().Set(1'700'200'000'500);
    ASSERT_TRUE(Until([&] { return ranges.back().dailybosstype == 6; }, 5)) << "the next schedule has begun";
    WindowManager::CreateAndOpen<&UIDailyBossMenu::SetUp>(BossType::Weekly, BossDifficulty::Hell, 0u);
    EXPECT_EQ(Read(), "This boss can't be fought just now.");
    EXPECT_FALSE(IsOpen(menu));
}

TEST_F(PlayingBoss, APlayerWithoutAPartyPreparesForTheLegendaryBossAndFightsIt)
{
    const auto& teams = Watch<C2A_request_legendaryboss_use_formation>();
    OpenMenu(BossType::Legendary);
    // The clear time made in BossWorld::Parties for the third place: 120,000 + 3 * 5999 = 137,997
    // milliseconds, cut to whole seconds.
    EXPECT_EQ(stage->Text("myLegendaryRankCell/clearTimeLabel"), "02:17");
    EXPECT_FALSE(stage->Get<UIButton>("libraryButton").Enabled()) << "the player has never met this boss";
    Picture("legendary_boss_menu");
    FieldManager::GetInstance()->UpdateBattlePower();
    Wait(1);
    EXPECT_FALSE(IsOpen(preparation)) << "this request for the battle power didn't come from the menu";

    constexpr auto rewards = WindowIndex::LegendaryBossRewardWindow;
    Press(menu, "rewardButton");
    ASSERT_TRUE(Opens(rewards));
    // With the 1500 points that HavePast gives, seven parties stand above the player's, from 3700
    // down to 1600 points.
    EXPECT_EQ(Texts(rewards, "rankLabel"), "No. 8");
    const SceneObject& next = *Seen(rewards, "activeSymbol").at(0);
    EXPECT_EQ(next.Above<RewardLadderCell>()->object.FirstBelow<UILabel>()->Text(), "2,000 points");
    EXPECT_TRUE(next.Above<UIPanel>()->Shows(next.transform.Position())) << "the list opens at the next reward";
    Picture("legendary_boss_rewards");
    Press(rewards, "OnClickClose");
    EXPECT_EQ(Texts(menu, "rankLabel", 2), "No. 1, No. 2") << "the answer about one rank was not for this list";

    Press(menu, "battleButton");
    ASSERT_TRUE(Opens(preparation));
    // Opening the window already sends the player's team, without any press on a button there.
    EXPECT_EQ(teams.size(), 1u);
    EXPECT_EQ(Texts(preparation, "characterNameLabel"), "Mira");
    Server().refusal = enum_result_state::error_dailyboss_unkown;
    Press(preparation, "readyButtonObj");
    EXPECT_TRUE(Read().starts_with("The battle can't begin"));
    Server().refusal = 0;
    // Both values are read when the battle starts, so they are set after the refusal and before
    // the next press. The old best of 800 lies below the rewards that this battle should earn.
    Server().legendaryScore = 800;
    Server().legendaryHp = 600;
    Tap("readyButtonObj");
    ASSERT_TRUE(BattleBegins());
    Strike(1);
    EXPECT_EQ(Bosses().battle.BattleTotalScore, 200u);
    // Six strikes make 600 damage, all the HP set above. At two points each that gives 1200, and
    // the boss returns with 600 + 300 = 900 HP.
    Strike(5);
    EXPECT_EQ(Server().legendaryScore, 1200u);
    EXPECT_EQ(Server().legendaryHp, 900u);
    // Rewards count when they lie above 800 and not above 1200.
    EXPECT_EQ(world.Piece<RewardsWorld>().presents.size(), 2u) << "the rewards for 900 and for 1000 points";
}

TEST_F(PlayingBoss, APartyMemberPreparesAfterTheLeaderAndCantBringTheSameHeroAsAnotherMember)
{
    const auto& changes = Watch<C2A_request_legendaryboss_change_status>();
    JoinParty(1001, 61420000101);
    WindowManager::CreateAndOpen<&UIDailyBossMenu::SetUpAreaBoss>(BossWorld::legendaryBoss);
    ASSERT_TRUE(Opens(menu));
    EXPECT_EQ(Seen(menu, "itemDataIcon(Clone)").size(), 3u);
    Picture("area_boss_menu");
    Press(menu, "battleButton");
    // The player isn't the leader here, and nobody has prepared for this boss yet.
    EXPECT_EQ(Read(), "Your party's leader has to prepare for this boss first.");

    // as the party's leader would
    DailyBossManager::RequestLegendaryBossBeginReady(BossWorld::legendaryBoss, BossDifficulty::Easy);
    Tap("battleButton");
    ASSERT_TRUE(Opens(preparation));
    // The leader is listed first, although the server's party begins with the player.
    EXPECT_EQ(Texts(preparation, "characterNameLabel"), "Aldous, Mira");
    Press(preparation, "readyButtonObj");
    EXPECT_EQ(changes.at(0).nextstatus, Status::ready);
    EXPECT_FALSE(stage->Get<UIButton>("changeFormationButton").Enabled());
    // The second press takes the first one back. This matters below, where the formation button
    // has to work again.
    Press(preparation, "readyButtonObj");

    // The player's formation is filled when the preparation window opens, so this can't be done
    // earlier. Aldous now brings the player's second character.
    Server().party[1].formation.characters[0].code = Server().party[0].formation.characters.at(1).code;
    Server().TellParty();
    Wait(0.8f);
    // Both members with the same hero are marked, not just one of them.
    EXPECT_EQ(Seen(preparation, "formationMemberWarning").size(), 2u);
    Picture("legendary_boss_party");
    Press(preparation, "readyButtonObj");
    EXPECT_NE(Read(), "");
    // Still the two changes from before: the press with a doubled hero was stopped in the client
    // and sent nothing.
    EXPECT_EQ(changes.size(), 2u);
    Tap("changeFormationButton");
    ASSERT_TRUE(Opens(WindowIndex::CharacterWindow));
    CharacterWindow::Active()->OnClickClose();

    Server().party[1].status = Status::no_joinarea;
    Server().TellParty();
    EXPECT_EQ(Read(), "Your party's leader is somewhere else.");
    EXPECT_FALSE(IsOpen(preparation));
}

TEST_F(PlayingBoss, APlayerWhoRejoinsABossBattleKeepsTheirScoreAndOnlyDamageToTheBossCounts)
{
    BattleWorld& battles = world.Piece<BattleWorld>();
    // The battle is put together by hand instead of through BossWorld::Fight, as the player
    // returns to one that is already running. The second monster, with id 22, isn't the boss.
    A2C_battle_initialize start = battles.Start();
    start.battle_base.battlecode = 4202;
    start.battle_base.objects.monsters[0].code = 42020;
    start.battle_base.objects.monsters.push_back(BattleWorld::Imp(22, {3, 0, 3, 180}));
    const auto hit = [this](std::uint32_t target, int damage, std::uint64_t skill) {
        world.area.Send(A2C_battle_damage{{{.damage = {.value = damage},
            .skillcode = skill,
            .fromobjectid = BattleWorld::hero,
            .targetobjectid = target,
            .targetobjecthp = 200}}});
    };
    // An absolute time, 90 seconds from now, not a duration.
    const std::uint64_t end = GameTime::Now().time + 90'000;
    battles.Begin(start);
    world.area.Send(A2C_battle_player_return{{.content_type = enum_battle_content_type::dailyboss,
        .remaining_time = end,
        .score_target_code = 1,
        .difficulty = 2,
        .damage_point = 500}});
    hit(BattleWorld::imp, 10, BattleWorld::strike); // the fighters haven't been made yet
    hit(BattleWorld::imp, 77, 0);
    ASSERT_TRUE(BattleBegins());
    hit(22, 50, BattleWorld::strike);
    hit(BattleWorld::imp, -5, BattleWorld::strike);
    // The pause carries a different time on purpose. It has to stop the timer and leave the known
    // end of the battle as it was.
    world.area.Send(A2C_dailyboss_timer_pause{0, end - 5000});
    Wait(1);
    // The 500 damage from before and the early hit of 10 count double: 510 * 2 = 1020. The hit
    // without a skill, the one on the other monster and the negative one add nothing.
    EXPECT_EQ(Bosses().battle.BattleTotalScore, 1020u);
    EXPECT_EQ(Bosses().battle.BattleEndTime, end);
    EXPECT_FALSE(Bosses().battle.IsTimerEnabled);
}

} // namespace

} // namespace yondel

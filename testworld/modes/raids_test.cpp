/*
 * Plays raids through the client's windows by taps and field actions, while the test server
 * answers from records that the tests change between the steps. The fixture supplies the way to
 * the boss: it has to be met before it is touched, because its object exists on the client only
 * from then on. A change to the server's `info` is seen by the client once a phase is sent or the
 * raid is asked for, whereas a refusal works from the next request until it is set back to 0. The
 * expected numbers follow from the server's past raids and from blows of 100 points each.
 */
#include "characters/models/character_object_root_controller.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "modes/raids/raid_manager.h"
#include "modes/raids/raid_presentation.h"
#include "modes/raids/ui_debug_raid.h"
#include "modes/raids/ui_raid_boss_list_menu.h"
#include "modes/shared/ranking_list.h"
#include "social/feed/cells/ui_active_feed.h"
#include "social/feed/feed_model.h"
#include "testworld/items/purse.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/modes/raid_world.h"

#include "engine/ui/plain_template.h"
#include "engine/ui/ui_popup_list.h"

namespace yondel {

namespace {

using enum WindowIndex;
namespace Phase = enum_raid_phase_status;
// The item that the raid with the ticket code costs.
constexpr std::uint64_t ticket = 2000540014;

// Each test begins in the field without a boss, with one raid lost and one won whose reward still
// waits.
class PlayingRaid : public PlayingMode {
protected:
    RaidWorld& Server() { return world.Piece<RaidWorld>(); }
    static RaidManager& Raids() { return *RaidManager::GetInstance(); }
    /// Turns the camera until the boss is in view, and taps its plate.
    void TapPlate()
    {
        // Find() throws while there is no plate; that counts as out of sight, just like a plate
        // without a point on the screen.
        const auto isInSight = [this] {
            try {
                return stage->PointOn(stage->Find("OnClickDisplayScoreBoard")) != Vec2(0);
            } catch (const Error&) {
                return false;
            }
        };
        // Each turn drags 250 pixels to the left, in steps with pauses so that the camera gets to
        // follow. After twelve turns the tap is tried anyway, and the test fails there if the
        // plate is still out of sight.
        for (int turn = 0; turn < 12 && !isInSight(); ++turn) {
            stage->Down({1700, 500});
            for (const float x : {1650.f, 1550.f, 1450.f}) {
                stage->Move({x, 500});
                Wait(0.1f);
            }
            stage->Up({1450, 500});
            Wait(0.5f);
        }
        Tap("OnClickDisplayScoreBoard");
    }
    void MeetBoss()
    {
        Server().Appear();
        // The object and the phase arrive in separate messages, and later steps need both. A
        // failed ASSERT in a helper leaves only the helper; the test itself goes on.
        ASSERT_TRUE(Until([] { return Raids().RaidBossData() && RaidManager::CurrentPhase() == Phase::battle; }, 10));
    }
    void TouchBoss()
    {
        // Touches the boss directly, without walking there, so it works from anywhere in the
        // field.
        FieldManager::GetInstance()->SendBlockObjectTouchCore(*Raids().RaidBossData());
        ASSERT_TRUE(Opens(RaidBattleConfirmWindow));
    }
    /// Touches the boss of the same raid in its next phase.
    void TouchAgain()
    {
        // Closing comes first, or the window that is still open would pass for the new one.
        // SetPhase() then carries any change of `info` to the client, which gets half a second to
        // take it in.
        WindowManager::Close(RaidBattleConfirmWindow);
        Server().SetPhase(Phase::battle);
        Wait(0.5f);
        TouchBoss();
    }
    // Counts everything that stands in the field, the player included, so only differences between
    // two counts mean something.
    static std::size_t Figures()
    {
        return FieldManager::GetInstance()->characterRoot->object.Below<FieldObjectData>().size();
    }
};

TEST_F(PlayingRaid, TouchingTheRaidBossStartsItsBattleWhichLeadsBackToTheField)
{
    // Watching starts before the first tap, so that the lists hold every request of the test.
    const auto& details = Watch<C2A_request_raid_history_detail>();
    const auto& joins = Watch<C2A_request_join_raidbattle>();
    MeetBoss();
    ASSERT_TRUE(Shows("coreHPBar"));
    Wait(1);
    // 1600 of 2500 hp.
    EXPECT_FLOAT_EQ(stage->Get<UIProgressBar>("coreHPBar").Value(), 0.64f);
    EXPECT_TRUE(stage->Shows("levelSyncSprite"));
    Picture("raid_field");

    TouchBoss();
    EXPECT_EQ(stage->Text("labelActiveRaidName"), "Lv 1 Bramble Colossus");
    // The phase lasts 95 minutes, and a few seconds of them have passed: 1:34 and some seconds.
    EXPECT_TRUE(stage->Text("labelActiveRaidTime").starts_with("1:34:"));
    // Two of the three joins are used up: one is left now and none after this raid.
    EXPECT_EQ(stage->Text("labelActiveRaidLastCount") + " " + stage->Text("labelActiveRaidNextCount"), "1/3 0/3");
    // The server reports 12 as the last number of joins, and this raid would take one.
    EXPECT_EQ(stage->Text("labelActiveRaidLimitNextCount"), "11/20");
    Picture("raid_confirmation");

    // Refuses the request for the details first and, as it is still set, the join as well.
    Server().refusal = enum_result_state::error_injustice_param;
    Tap("OnClickRaidBattleStart");
    ASSERT_TRUE(Opens(CharacterWindow)) << "a player without a score may join all the same";
    EXPECT_EQ(details.back().raid_id, RaidWorld::raidId);
    Picture("raid_team");

    Tap("sallyButton");
    EXPECT_EQ(Read(), "The boss is no longer there.");
    Server().refusal = 0;
    Tap("sallyButton");
    ASSERT_TRUE(BattleBegins());
    // The refused join was sent too, so the accepted one is the second.
    ASSERT_EQ(joins.size(), 2u);
    EXPECT_EQ(joins[1].objectid, RaidWorld::bossObject);
    EXPECT_NE(joins[1].customteam.leader_serial, 0u);
    // Joining has also stored the chosen team for the next time.
    EXPECT_TRUE(PlayerPrefsFormationController("raid.formation").GetFormationData(1'000'001));

    // Two blows leave the core with 1400 hp, so the battle goes on until it is lost below.
    Strike(2);
    EXPECT_EQ(stage->Text("scoreLabel"), "200");
    // News of another player's feat, sent in the middle of the battle, have to replace the name
    // shown before.
    world.area.Send(A2C_raid_battle_award_notify{{{1002, "Brynja", enum_raid_award_type::destruction_parts}}});
    ASSERT_TRUE(
        Until([&] { return stage->Shows("playerNameLabel") && stage->Text("playerNameLabel") == "Brynja"; }, 10));
    Wait(0.6f);
    Picture("raid_battle");
    world.Piece<BattleWorld>().Lose();
    ASSERT_TRUE(Shows("battleRaidBossWindow"));
    Wait(1);
    Tap("OnClose");
    ASSERT_TRUE(Until(IsInField, 40));
    EXPECT_TRUE(Shows("coreHPBar")) << "the boss comes with the area, before its phase is known";
    // The damage of the lost battle stays: 1600 - 200 = 1400 of 2500 hp.
    EXPECT_TRUE(Until([&] { return stage->Get<UIProgressBar>("coreHPBar").Value() == 0.56f; }, 5));
}

TEST_F(PlayingRaid, TheRaidIsWonWhenTheCoreHasNoHpLeftAndThenTheBossIsGone)
{
    // Without the past, the running raid starts at 0 points and the reward collected below can
    // only be its own.
    Server().history.clear();
    Server().scores.clear();
    // Enough for four blows of 100.
    Server().info.raid_base.hp = 400;
    MeetBoss();
    // Skips the confirmation and the choice of a team.
    RaidManager::SendRequestJoinRaidBattle(RaidWorld::raidId);
    ASSERT_TRUE(BattleBegins());
    Strike(3);
    // After three blows 100 of 2500 hp are left, which is 0.04. The battle must not be over yet,
    // so the fourth blow is shown to decide it.
    const UIProgressBar& warning = stage->Get<UIProgressBar>("m_warningBar");
    EXPECT_TRUE(Until([&] { return std::abs(warning.Value() - 0.04f) < 0.01f; }, 3))
        << "the bar belongs to the boss's core";
    EXPECT_FALSE(stage->Shows("battleRaidBossWindow"));
    Strike(1);
    ASSERT_TRUE(Shows("battleRaidBossWindow"));
    Wait(1);
    Picture("raid_result");
    Tap("OnClose");
    ASSERT_TRUE(Until(IsInField, 40));
    Wait(2);
    // The area is described without the boss after a victory; the wait gives it time to show up if
    // it were still there.
    EXPECT_FALSE(stage->Shows("coreHPBar"));
    EXPECT_FALSE(WindowManager::GetInstance()->object.FirstBelow<UIActiveRaidFeed>());
    EXPECT_TRUE(FeedModel::GetInstance().GetFeedInfo(enum_feed_type::info_raid_get_bounty))
        << "the news lead to the reward";
    WindowManager::CreateAndOpen(RaidBossListMenu);
    ASSERT_TRUE(Opens(RaidBossListMenu));
    Picture("raid_won");
    constexpr std::uint64_t azureLeaf = 2000540013;
    const std::uint32_t before = world.Piece<Purse>().Count(azureLeaf);
    Tap("bountyButton");
    EXPECT_TRUE(Opens(RaidGetRewardWindow));
    // The victory brought 400 points for damage and 170 in bonuses, enough for the first place.
    EXPECT_EQ(world.Piece<Purse>().Count(azureLeaf), before + 10) << "five for the victory, five for the first place";
    // The raid was appended to an empty history, so the last entry is its result.
    EXPECT_EQ(Server().history.back().player_status, enum_raid_history_reward_status::completed);
}

TEST_F(PlayingRaid, ThePlayerStopsInFrontOfTheBossAndNotInsideIt)
{
    MeetBoss();
    Transform& self = FieldManager::GetInstance()->Self->transform;
    FieldObjectData& boss = *Raids().RaidBossData();
    // Six units in front of the boss, so there is a way to walk.
    self.SetPosition(boss.Position() - Vec3(0, 0, 6));
    AutoMoveModel::Get().RequestAutoMove(boss, false);
    // The window opens on arrival, so the distance is measured where the walk has ended.
    ASSERT_TRUE(Opens(RaidBattleConfirmWindow));
    // The body's radius applies to the unscaled model and has to be multiplied by its scale.
    EXPECT_GT(HorizontalDistance(self.Position(), boss.Position()), boss.BodyRadius * boss.ModelScale);
}

TEST_F(PlayingRaid, ADeclinedRaidIsNotOfferedAgainWhileThePlayerStandsAtTheBoss)
{
    MeetBoss();
    FieldManager& field = *FieldManager::GetInstance();
    FieldObjectData& boss = *Raids().RaidBossData();
    // Standing on the boss and having it in focus opens the window without a touch. The player
    // doesn't move afterwards, so the same conditions hold when it is closed.
    field.Self->transform.SetPosition(boss.Position());
    field.SetFocusedCharacter(&boss);
    ASSERT_TRUE(Opens(RaidBattleConfirmWindow));
    WindowManager::Close(RaidBattleConfirmWindow);
    Wait(1);
    EXPECT_FALSE(IsOpen(RaidBattleConfirmWindow));
}

TEST_F(PlayingRaid, TheRaidConfirmationShowsThePriceOrWhyThePlayerCantJoin)
{
    MeetBoss();
    // Set on the client: all three joins of the first counter type are used up, so the window
    // offers to buy more instead of the start.
    FieldManager::GetInstance()->Self->PlayerInfo.raid_join_num = {3};
    // One stone less than the price of 30.
    world.Piece<Purse>().Set(Purse::stone, 29);
    TouchBoss();
    EXPECT_FALSE(stage->Shows("OnClickRaidBattleStart"));
    Tap("OnClickHeal");
    Tap("OnClickBuy");
    ASSERT_TRUE(Until([&] { return !Dialog().empty(); }, 5));
    EXPECT_EQ(Dialog(), "You need more stones. Price: 30, yours: 29. Get more?");
    CommonDialogManager::ForceClose();
    // The server says that the day has changed, and the client has to count the joins from the
    // start again: 3/3 below.
    world.area.Send(A2C_response_join_raidbattle{.result = enum_result_state::error_time_expired});
    EXPECT_TRUE(Read().starts_with("A new day"));
    TouchAgain();
    EXPECT_EQ(stage->Text("labelActiveRaidLastCount"), "3/3");

    // Only the code changes; TouchAgain() sends it to the client.
    Server().info.raid_base.code = RaidWorld::ticketRaidCode;
    world.Piece<Purse>().Set(ticket, 0);
    TouchAgain();
    EXPECT_TRUE(stage->Text("labelNonMainInfo").starts_with("You need a"));
    world.Piece<Purse>().Set(ticket, 5);
    TouchAgain();
    // Two labels read as one text: 5 tickets before the raid and 4 after it.
    EXPECT_EQ(stage->Text("labelBeforeCurrency") + stage->Text("labelAfterCurrency"), "54");
    Picture("raid_ticket");

    // Takes back the permission that the server gives on entering.
    world.area.Send(A2C_request_flag{.flagcategory = 7, .flags = {{.index = 1, .value = 1 << 2}}});
    TouchAgain();
    EXPECT_EQ(stage->Text("labelNonMainInfo"), "You can't join raids yet.");
    // The permission is still missing here, so the message also shows that a raid already fought
    // is reported before it.
    Server().info.join_battle = false;
    TouchAgain();
    EXPECT_EQ(stage->Text("labelNonMainInfo"), "You have already fought in this raid.");
}

TEST_F(PlayingRaid, TheNpcWhoAnnouncesARaidAppearsOnceAndDisappearsWithTheBoss)
{
    // Counted before the first phase, as the npc may come before the boss does.
    const std::size_t before = Figures();
    Server().SetPhase(Phase::appearance);
    // The same phase twice must not bring a second npc.
    Server().SetPhase(Phase::appearance);
    MeetBoss();
    ASSERT_TRUE(Until([] { return Raids().presentation->Enigma(); }, 15));
    Wait(1);
    // The boss and the npc.
    EXPECT_EQ(Figures(), before + 2);

    Server().SetPhase(Phase::destroy);
    // In this phase the boss is only switched off; its object is still there to be asked. The
    // figures go with the phase after it.
    ASSERT_TRUE(Until([] { return !Raids().RaidBossData()->IsEnable; }, 15));
    EXPECT_FALSE(stage->Shows("coreHPBar"));
    Server().SetPhase(Phase::finish);
    ASSERT_TRUE(Until([&] { return Figures() == before; }, 10));
    // 0 stands for no raid at all.
    EXPECT_EQ(RaidManager::CurrentPhase(), 0u);

    // The player leaves the block while the objects of the next raid are being made.
    Server().SetPhase(Phase::appearance);
    ASSERT_TRUE(Until([] { return RaidManager::CurrentPhase() != 0; }, 5));
    Raids().ResetNowBlockRaidData();
    Raids().DeleteEffectAll();
    // Long enough for objects still being made to turn up, although the raid they belong to has
    // been dropped.
    Wait(12);
    EXPECT_EQ(Figures(), before);
}

TEST_F(PlayingRaid, TheBosssNamePlateOpensTheScoreBoardWhichLeadsToScoresRewardsAndTheTeam)
{
    MeetBoss();
    TapPlate();
    ASSERT_TRUE(Opens(RaidBossDetailWindow));
    ASSERT_TRUE(Shows("partName"));
    EXPECT_EQ(stage->Text("bossCoreHpRateLabel"), "64.00 %");
    // The left part has 666 of 1000 hp, rounded to 67%; the right one is destroyed.
    EXPECT_EQ(Texts(RaidBossDetailWindow, "partsHpPercentLabel"), "67%, 0%");
    // Two players tie for the third rank, so the fourth is skipped.
    EXPECT_EQ(Texts(RaidBossDetailWindow, "rankLabel", 5), "No. 1, No. 2, No. 3, No. 3, No. 5");
    // The player has 250 points from earlier in this raid.
    EXPECT_EQ(stage->Text("myRankLabel"), "You are no. 7");
    Picture("raid_score_board");
    Press(RaidBossDetailWindow, "toggleGuildTab");
    EXPECT_EQ(Texts(RaidBossDetailWindow, "nameLabel", 1), "Lantern Keepers");
    EXPECT_EQ(stage->Text("myRankLabel"), "You are in no guild");

    Tap("OnClickDetailScore");
    ASSERT_TRUE(Opens(RaidScoreInfoWindow));
    // One of the points that the server's past gives this raid, whose total is 250.
    EXPECT_EQ(stage->Text("scoreDmgCoreLabel"), "116");
    Picture("raid_score");
    WindowManager::Close(RaidScoreInfoWindow);

    Tap("OnClickLookBonus");
    ASSERT_TRUE(Opens(RaidRewardDetailWindow));
    // The symbol marks the row that applies to the player; the first label beside it tells which
    // one that is.
    const auto marked = [] {
        return Ref(Seen(RaidRewardDetailWindow, "activeSymbol").at(0)->transform.Parent()->object.FirstBelow<UILabel>())
            ->Text();
    };
    // Rank 7 lies in this row.
    EXPECT_EQ(marked(), "No. 2 to 10");
    Picture("raid_rewards");
    Press(RaidRewardDetailWindow, "toggleScoreTab");
    // The highest limit that 250 points have reached.
    EXPECT_EQ(marked(), "200 points");
    Press(RaidRewardDetailWindow, "itemDataIcon(Clone)");
    EXPECT_EQ(Texts(QuestRewardDetailWindow, "nameLabel"), "Verdant Leaf");
    WindowManager::Close(QuestRewardDetailWindow);
    Press(RaidRewardDetailWindow, "itemIconWin");
    ASSERT_TRUE(Opens(SimpleGetItemWindow));
    // The preview lists what each draw of the pack can bring, while the server pays only the last
    // draw.
    EXPECT_EQ(Seen(SimpleGetItemWindow, "itemIcon").size(), 3u) << "the rewards of both draws";
    WindowManager::Close({SimpleGetItemWindow, RaidRewardDetailWindow});

    Press(RaidBossDetailWindow, "OnClickShop");
    ASSERT_TRUE(Opens(ShopWindow));
    EXPECT_EQ(Texts(ShopWindow, "nameLabel"), "Stamina Potion, Lottery Ticket");
    Press(ShopWindow, "OnClickClose");
    // Closing the shop has to lead back to the score board and not to the field.
    ASSERT_TRUE(Opens(RaidBossDetailWindow));

    Tap("OnClickTeamSet");
    ASSERT_TRUE(Opens(CharacterWindow));
    // The same button that joins a raid from the confirmation only stores the team here and
    // returns.
    Tap("sallyButton");
    ASSERT_TRUE(Opens(RaidBossDetailWindow));
    EXPECT_TRUE(PlayerPrefsFormationController("raid.formation").GetFormationData(1'000'001));
    Press(RaidBossDetailWindow, "OnClickClose");
    EXPECT_TRUE(Until(IsInField, 5));
    EXPECT_TRUE(Shows("OnClickGameMenu"));
}

TEST_F(PlayingRaid, ARewardCountsAsCollectedOnlyWhenTheServerHasGivenIt)
{
    const auto& collected = Watch<C2A_request_raid_reward>();
    // The badge is hidden by shrinking it to nothing, so its scale is what tells.
    const auto hasBadge = [this] {
        return stage->Get<UINotificationBadgeController>("badgeToday").Badge()->transform.LocalScale().x > 0;
    };
    WindowManager::CreateAndOpen(RaidBossListMenu);
    ASSERT_TRUE(Opens(RaidBossListMenu));
    // The newest raid comes first, the reverse of the server's order.
    EXPECT_EQ(Texts(RaidBossListMenu, "columnResultLabel"), "Won, Lost");
    EXPECT_EQ(Texts(RaidBossListMenu, "countLabels"), "1/3");
    EXPECT_TRUE(hasBadge());
    Picture("raid_list");

    // While the server refuses, the reward stays open: the badge remains and the next tap sends a
    // new request.
    Server().refusal = enum_result_state::error_injustice_param;
    Tap("bountyButton");
    EXPECT_EQ(Read(), "That is not possible.");
    EXPECT_TRUE(hasBadge());
    Server().refusal = 0;
    constexpr std::uint64_t leaf = 2'000'540'013;
    const std::uint32_t leaves = world.Piece<Purse>().Count(leaf);
    Tap("bountyButton");
    ASSERT_TRUE(Opens(RaidGetRewardWindow));
    EXPECT_GT(world.Piece<Purse>().Count(leaf), leaves);
    // The refused request and the accepted one.
    ASSERT_EQ(collected.size(), 2u);
    EXPECT_EQ(collected[1].raid_id, RaidWorld::wonRaidId);
    EXPECT_EQ(Seen(RaidGetRewardWindow, "itemDataIcon(Clone)").size(), 4u)
        << "the pack's last draw, the score's, the rank's";
    EXPECT_EQ(Seen(RaidGetRewardWindow, "noneItems").size(), 1u);
    Picture("raid_reward");
    WindowManager::Close(RaidGetRewardWindow);
    // No other raid has a reward waiting, so the badge goes with this one.
    EXPECT_FALSE(hasBadge());
    Press(RaidBossListMenu, "informationButton");
    ASSERT_TRUE(Opens(RaidBossDetailWindow));
    EXPECT_FALSE(stage->Shows("lastTimeLabel")) << "the raid is over";
}

TEST_F(PlayingRaid, PastRaidsAndTheWeeklyRaidEventShowTheirRankings)
{
    const auto& asked = Watch<C2A_request_raid_user_history_ranking_range>();
    const auto& checks = Watch<C2A_request_raid_event_reward_check>();
    // Opens the list on the weekly tab; the two buttons come only with the server's answer, so the
    // wait covers both.
    WindowManager::CreateAndOpen<&UIRaidBossListMenu::CallTabWeekly>();
    ASSERT_TRUE(
        Until([] { return IsOpen(RaidBossListMenu) && Seen(RaidBossListMenu, "OnClickRanking").size() == 2; }, 10));
    Wait(0.5f);
    EXPECT_EQ(Texts(RaidBossListMenu, "labelRanking"), "Ranking, Collect")
        << "the scores of the first raid are still being counted";
    Picture("raid_weekly");
    Server().refusal = enum_result_state::error_injustice_param;
    // The second button belongs to the event that has ended.
    Press(RaidBossListMenu, "OnClickRanking", 1);
    EXPECT_EQ(Read(), "That is not possible.");
    Server().refusal = 0;
    Wait(0.5f);
    Press(RaidBossListMenu, "OnClickRanking", 1);
    ASSERT_TRUE(Opens(SimpleGetItemWindow));
    WindowManager::Close(SimpleGetItemWindow);
    // Once the reward is taken, the same button opens the ranking.
    Press(RaidBossListMenu, "OnClickRanking", 1);
    ASSERT_TRUE(Opens(RaidWeeklyHistoryWindow));
    EXPECT_EQ(stage->Text("labelMyRank"), "-") << "the player's raids were all in the week after this event";
    WindowManager::Close(RaidWeeklyHistoryWindow);
    Press(RaidBossListMenu, "OnClickRanking");
    ASSERT_TRUE(Opens(RaidWeeklyHistoryWindow));
    // Two raids ended in the running week. Only the best of each guild is listed, so the player
    // stands sixth here.
    EXPECT_EQ(stage->Text("labelMyRank") + " " + stage->Text("labelKill"), "No. 6 2");
    EXPECT_EQ(Texts(RaidWeeklyHistoryWindow, "rankLabel"), "No. 1, No. 2, No. 3, No. 3, No. 5, No. 6");
    EXPECT_TRUE(Texts(RaidWeeklyHistoryWindow, "nameLabel").ends_with(", " + world.Visitor().name));
    EXPECT_EQ(Texts(RaidWeeklyHistoryWindow, "guildLabel", 1), "Lantern Keepers");
    Picture("raid_weekly_ranking");
    WindowManager::Close(RaidWeeklyHistoryWindow);
    Press(RaidBossListMenu, "OnClickReward");
    EXPECT_EQ(stage->Text("scheduleLabel"), "Counted from 11/9 until 11/16, 9:00") << "the week of the test's clock";
    WindowManager::Close(RaidWeeklyRwardWindow);

    Press(RaidBossListMenu, "toggleTabHistory");
    Picture("raid_records");
    Press(RaidBossListMenu, "OnClickDetailsInfo");
    ASSERT_TRUE(Opens(RaidBossHistoryWindow));
    // The best score equals that of the usual seventh player.
    EXPECT_EQ(stage->Text("labelScore") + " " + stage->Text("labelMyRank"), "2,500 No. 7");
    // One for each monster that the player has a record of.
    EXPECT_EQ(Seen(RaidBossHistoryWindow, "objsAttribute").size(), 2u);
    Picture("raid_record");
    // Scrolls to the end, so that the last rows of the list are shown.
    Seen(RaidBossHistoryWindow, "ranking").at(0)->FirstBelow<UIScrollView>()->SetDragAmount(0, 1);
    Wait(0.3f);
    EXPECT_TRUE(Texts(RaidBossHistoryWindow, "rankLabel").ends_with("No. 30"));
    // From here on the server leaves these requests unanswered, and the window has to cope with a
    // ranking that doesn't come.
    world.Ignore<C2A_request_raid_user_history_ranking_range>();
    Press(RaidBossHistoryWindow, "objsAttribute", 1);
    EXPECT_EQ(stage->Text("labelName") + " " + stage->Text("labelMyRank"), "Lv 1 Smouldering Colossus -");
    Press(RaidBossHistoryWindow, "objsAttribute", 0);
    // One request for each monster; going back to the first sends none.
    EXPECT_EQ(asked.size(), 2u) << "the first ranking is kept";
    // The player has no record at this level, so the name stays empty.
    stage->Get<UIPopupList>("popLevel").SetValue("Level 2");
    EXPECT_EQ(stage->Text("labelName"), "");
    Press(RaidBossHistoryWindow, "OnClickClose");
    EXPECT_FALSE(IsOpen(RaidBossHistoryWindow)) << "the window closes although an answer is missing";
    Press(RaidBossListMenu, "toggleTabWeekly");
    // Switching back to the tab uses the answer that is already there; opening the window again,
    // as below, asks anew.
    ASSERT_EQ(checks.size(), 1u);
    EXPECT_EQ(checks[0].raid_event_codes, (std::vector<std::uint32_t>{11, 12}));

    WindowManager::Close(RaidBossListMenu);
    WindowManager::CreateAndOpen<&UIRaidBossListMenu::CallTabWeekly>();
    EXPECT_TRUE(Until([&] { return checks.size() == 2; }, 10)) << "an event may have ended since the last look";
}

TEST_F(PlayingRaid, ThePlayerPagesThroughRaidsAndABossAboutToAppearIsNotNamed)
{
    MeetBoss();
    Wait(2);
    stage->Tap(Ref(WindowManager::GetInstance()->object.FirstBelow<UIActiveRaidFeed>())
            ->object.FirstBelow<UIButton>()
            ->object);
    ASSERT_TRUE(Opens(RaidBattleFeedWindow));
    EXPECT_EQ(stage->Text("labelRaidName") + ", " + stage->Text("labelMapName"), "Bramble Colossus, Greenhollow");
    EXPECT_TRUE(stage->Shows("lastLabelTicketObj"));
    Picture("raid_feed");
    // The other raid in the news is only about to appear: its name stays hidden and the way there
    // is closed.
    Press(RaidBattleFeedWindow, "OnClickArrowL");
    EXPECT_EQ(stage->Text("labelRaidName") + ", " + stage->Text("labelActiveRaidTime"),
        "An unknown boss, It is about to appear");
    EXPECT_FALSE(stage->Get<UIButton>("btnWarp").Enabled());
    // With two raids in the news, one step back returns to the first.
    Press(RaidBattleFeedWindow, "OnClickArrowR");
    EXPECT_EQ(stage->Text("labelRaidName"), "Bramble Colossus");
    // Once the news hold no raid, the window has nothing to show and closes by itself.
    world.area.Send(A2C_notify_raid_feed_information{});
    EXPECT_TRUE(Until([] { return !IsOpen(RaidBattleFeedWindow); }, 5));
}

TEST_F(PlayingRaid, TheFirstTapOnTheDebugPageRequestsTheRaidAndTheSecondJoinsIt)
{
    const auto& joins = Watch<C2A_request_join_raidbattle>();
    // The join is only recorded; without an answer no battle starts.
    world.Ignore<C2A_request_join_raidbattle>();
    // Set directly instead of calling Appear(), which would tell the client about the raid before
    // the first tap. The server merely answers the request with success.
    Server().isInField = true;
    auto& page = Template<UIDebugRaid>(PlainTemplate(*ComponentTypeOf<UIDebugRaid>()))
                     .Make(&WindowManager::GetInstance()->transform);
    // The page isn't opened by the window manager, so its opening has to be called by hand.
    page.OnOpen();
    page.OnRaidBattleClick();
    // The second tap joins only once the client knows the raid, hence the wait for the answer.
    ASSERT_TRUE(Until([&] { return stage->Text("raidNowPhaseLabel") == "battle"; }, 5));
    page.OnRaidBattleClick();
    ASSERT_TRUE(Until([&] { return !joins.empty(); }, 5));
    // The page sends the raid's id in this field, where a touch in the field sends the id of the
    // boss's object.
    EXPECT_EQ(joins[0].objectid, RaidWorld::raidId);
}

} // namespace

} // namespace yondel

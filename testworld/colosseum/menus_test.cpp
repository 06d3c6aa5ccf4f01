/*
 * Plays through the colosseum's menus as a player would, against a simulated server: the tests
 * open windows, press widgets by their names and compare the texts on the screen and the requests
 * that were sent. `Server()` and `world` prepare what the server knows or does, mostly before a
 * window opens. `Watch` returns a list that grows as requests arrive, so a test takes it before
 * the step that sends them. Where a later step needs a window, an ASSERT ends the test if it is
 * missing.
 */
#include "battle/formations/battle_power_utility.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/colosseum_model.h"
#include "colosseum/menus/colosseum_stamina.h"
#include "colosseum/menus/guild_colosseum_windows.h"
#include "colosseum/menus/matching/matching_windows.h"
#include "colosseum/menus/notices/duel_banners.h"
#include "colosseum/menus/rankings/ui_bp_ranking_window.h"
#include "core/settings/game_config.h"
#include "field/objects/manager/field_notice.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/game_menu/ui_game_menu.h"
#include "modes/shared/ranking_list.h"
#include "protocol/battle.h"
#include "protocol/items.h"
#include "social/feed/ui_active_feed_list.h"
#include "testworld/colosseum/playing_colosseum.h"
#include "testworld/modes/dungeon_world.h"
#include "testworld/social/guild_world.h"

namespace yondel {

namespace {

using enum WindowIndex;

TEST_F(PlayingColosseum, ThePlayerStartsADuelFromTheGameMenu)
{
    UIGameMenu::Show([](UIGameMenu& gameMenu) { gameMenu.OnClickColosseum(); });
    ASSERT_TRUE(Opens(ColosseumPopupMenuWindow));
    Picture("colosseum_popup");
    Press(ColosseumPopupMenuWindow, "OnClickDuel");
    // Without open duels the button leads to a notice. The same button is pressed again after
    // `AllowDuels`, which shows that the answer isn't kept from the first time.
    EXPECT_EQ(Read(), "This is not open yet.");
    AllowDuels();
    // Watched from here on, so the refused attempt isn't part of the count.
    const auto& rankings = Watch<C2A_request_new_colosseum_get_season_ranking>();
    Press(ColosseumPopupMenuWindow, "OnClickDuel");
    ASSERT_TRUE(Opens(menu));
    Picture("colosseum_menu");
    ASSERT_EQ(rankings.size(), 1u);
    EXPECT_EQ(rankings[0].seasonid, 2u);
    EXPECT_EQ(Texts(menu, "classNameLabel"), "Silver");
    EXPECT_EQ(Texts(menu, "myRankLabel"), "No. 7");
    EXPECT_EQ(Seen(menu, "staminaIcons").size(), 3u);
    Press(menu, "friendTab");
    // The friends' list includes the player, who is No. 7, between two others.
    EXPECT_EQ(Texts(menu, "rankLabel"), "No. 6, No. 7, No. 8");

    // Stays empty through the two attempts below that are broken off. The single entry at the end
    // thus also proves that neither of them reached the server.
    const auto& connects = Watch<C2A_request_colosseum_connect>();
    Press(menu, "OnClickStart");
    EXPECT_EQ(Dialog(), "Decks of fewer than 8 heroes are filled up with rented ones.");
    CommonDialogManager::ForceClose(); // closed, as by the start of a battle
    // The flag holds back changes of the deck while a battle is being requested. A dialog that is
    // closed without an answer must release it, too, or the player could no longer switch decks.
    EXPECT_FALSE(ColosseumManager::GetInstance()->IsStopChangeTeam);
    Press(menu, "OnClickStart");
    Tap("CommonDialog/foot/buttons/CANCEL");
    Wait(0.5f);
    Press(menu, "leftButton");
    EXPECT_EQ(Server().activeTeam, 5u) << "the server hears of changes to the decks again";
    // This deck starts without the question about rented heroes.
    Press(menu, "OnClickPage", 1);
    Press(menu, "OnClickStart");
    ASSERT_EQ(connects.size(), 1u);
    EXPECT_EQ(connects[0].type, enum_colosseum_type::duel);
}

TEST_F(PlayingColosseum, WithoutStaminaThePlayerCanBuyMore)
{
    // Empties the stamina of each type, so that both menus below run into the shortage.
    Server().stamina.assign(4, 0);
    const auto& refills = Watch<C2A_request_colosseum_recovery_stamina>();
    OpenMenu(Type::Duel);
    Press(menu, "OnClickStart");
    ASSERT_TRUE(Opens(ColosseumStaminaShortageWindow));
    // Stamina for duels can't be bought: the window opens without the button. For the colosseum,
    // further down, the same window offers it.
    EXPECT_TRUE(Seen(ColosseumStaminaShortageWindow, "OnClickRecovery").empty());
    WindowManager::Delete(ColosseumStaminaShortageWindow); // closed, as by the start of a battle
    EXPECT_FALSE(ColosseumManager::GetInstance()->IsStopChangeTeam);

    OpenMenu(Type::Colosseum);
    Press(menu, "OnClickStart");
    Press(ColosseumStaminaShortageWindow, "OnClickRecovery");
    // The flag has to stay set while the purchase is being confirmed, and is released once the
    // server has replied.
    EXPECT_TRUE(ColosseumManager::GetInstance()->IsStopChangeTeam);
    Press(ColosseumStaminaRecoveryWindow, "OnClickYes");
    ASSERT_EQ(refills.size(), 1u);
    EXPECT_EQ(refills[0].type, enum_colosseum_type::colosseum);
    EXPECT_FALSE(ColosseumManager::GetInstance()->IsStopChangeTeam);
    EXPECT_EQ(ColosseumStamina::Of(Type::Colosseum).count, 5u);

    // It is 11:30 in Japan, so the 90 minutes lead to 13:00. The empty `ColosseumStamina` has no
    // recovery time of its own, which makes the event's answer 0 rather than negative.
    const DateTime noon = Calendar(2023, 11, 15, 11, 30).Instant(Zone::Japan);
    EXPECT_EQ(ColosseumStamina{}.MinutesToRecovery(Type::Duel, noon), 90) << "the time until the next duels open";
    EXPECT_EQ(ColosseumStamina{}.MinutesToRecovery(Type::ColosseumEvent, noon), 0)
        << "the time of recovery is long past";
    // 86,700,000 milliseconds are a day of 86,400,000 and five minutes. Units that are zero are
    // left out, unless nothing else remains: 40 seconds become "0 min".
    EXPECT_EQ(UIColosseumMenu::GetTimeString({86'700'000}), "1 d 5 min");
    EXPECT_EQ(UIColosseumMenu::GetTimeString({10'800'000}), "3 h");
    EXPECT_EQ(UIColosseumMenu::GetTimeString({40'000}), "0 min");
}

TEST_F(PlayingColosseum, ThePlayersOfTheRankingAndOfDungeonsHaveProfiles)
{
    OpenMenu(Type::Colosseum);
    Press(menu, "OnClickRow");
    ASSERT_TRUE(Opens(UserInformationTeamWindow));
    Picture("colosseum_other_deck");
    // The way back from the deck leads to the profile of the same player, not to the menu.
    stage->Back();
    ASSERT_TRUE(Opens(UserInformation));
    Picture("colosseum_other_player");
    // Joins the two labels, so that one comparison covers both the name and the score.
    EXPECT_EQ(Texts(UserInformation, "accountNameLabel") + Texts(UserInformation, "colosseumScoreLabel"), "Aldous1550");
    EXPECT_EQ(Texts(UserInformation, "guildNameLabel"), "Lantern Keepers");
    // Checks the test world itself: a member whom `NameOf` doesn't know would have a profile
    // without a name.
    for (const auto& [id, room] : world.Piece<DungeonWorld>().rooms)
        for (const auto& member : room.members) EXPECT_NE(world.Piece<GuildWorld>().NameOf(member.account_id), "");
}

TEST_F(PlayingColosseum, StaminaReturnsWhenTheCountdownEnds)
{
    // duels open twice a day
    for (const Type type : {Type::Colosseum, Type::Duel, Type::Duel, Type::ColosseumEvent, Type::DuelEvent}) {
        // Moves the clock on and opens the menu anew, then returns the stamina and the minutes
        // that are left until it recovers. The menu is closed again so that the next call starts
        // from the same state.
        const auto staminaAfter = [&](std::int64_t minutes) {
            clock.Pass(TimeSpan{minutes * 60'000});
            OpenMenu(type);
            const ColosseumStamina stamina = ColosseumStamina::Of(type);
            const std::int64_t left = stamina.MinutesToRecovery(type, GameTime::DateTimeNow());
            WindowManager::Close(menu);
            Wait(1);
            return std::pair(stamina.count, left);
        };
        // The round before has filled the stamina up, so each round empties it first. The clock
        // isn't set back, which is why the second round for duels meets another opening.
        Server().stamina.assign(4, 0);
        const std::int64_t left = staminaAfter(0).second;
        // Looks two minutes before the end of the countdown and two minutes after it. With 90
        // minutes left that is after 88 and after 92; the margin covers the seconds that the menus
        // take. A colosseum event gives back one point, the other types all five.
        EXPECT_EQ(staminaAfter(left - 2).first, 0u) << static_cast<int>(type);
        EXPECT_EQ(staminaAfter(4).first, type == Type::ColosseumEvent ? 1 : 5) << static_cast<int>(type);
    }
}

TEST_F(PlayingColosseum, AStaminaPurchaseBlocksTheMenuUntilTheServerReplies)
{
    Server().stamina.assign(4, 0);
    const auto& refills = Watch<C2A_request_colosseum_recovery_stamina>();
    // The request is still recorded, but gets no answer, so the game keeps waiting.
    world.Ignore<C2A_request_colosseum_recovery_stamina>();
    OpenMenu(Type::Colosseum);
    Press(menu, "OnClickStart");
    ASSERT_TRUE(Opens(ColosseumStaminaShortageWindow));
    Press(ColosseumStaminaShortageWindow, "OnClickRecovery");
    Press(ColosseumStaminaRecoveryWindow, "OnClickYes");
    Wait(0.5f);
    EXPECT_EQ(refills.size(), 1u);
    // `Press` throws when something covers the button. A second purchase or a battle can't be
    // started in the meantime.
    EXPECT_THROW(Press(menu, "OnClickStart"), Error) << "the waiting indicator covers the menu";
}

TEST_F(PlayingColosseum, DuelRoomsNeedAPassword)
{
    const auto& joins = Watch<C2A_request_join_duelroom>();
    OpenMenu(Type::Duel);
    Press(menu, "OnClickCreateDuelRoom");
    Press(ColosseumConfirmDuelRoomWindow, "OnClickJoin");
    // Spaces alone count as no password. The window says so itself and sends nothing, as the
    // single request further down shows.
    Write(ColosseumJoinDuelRoomWindow, "  ");
    Press(ColosseumJoinDuelRoomWindow, "OnClickOK");
    EXPECT_EQ(Read(), "Enter a password first.");
    Wait(0.5f);
    Write(ColosseumJoinDuelRoomWindow, " plum ");
    Press(ColosseumJoinDuelRoomWindow, "OnClickOK");
    ASSERT_EQ(joins.size(), 1u);
    // The spaces around the password are removed before it is sent.
    EXPECT_EQ(joins[0].password, "plum");
    EXPECT_EQ(Read(), TextOf("DIC_COLOSSEUM_DUEL_ROOM_NO_ROOM_SAME_PASSWORD"));
    Wait(0.5f);

    // A reference, so the checks below see what each round has stored.
    const auto& record = ColosseumManager::GetInstance()->IDAndFlag;
    constexpr auto create = ColosseumCreateDuelRoomWindow;
    // The record outlives the window, so one press of the toggle per round turns the limit on, off
    // and on again. A limit that is off is stored as 0.
    for (const std::uint32_t level : {2u, 0u, 2u}) { // switching the limit off and on keeps the chosen class
        Press(menu, "OnClickCreateDuelRoom");
        Press(ColosseumConfirmDuelRoomWindow, "OnClickNew");
        Press(create, "towerRankToggle");
        if (Texts(create, "classNameLabel") == "Bronze") Press(create, "OnClickIncreaseTowerLevel");
        Picture("colosseum_room");
        stage->Tap(*Seen(create, "OnClickOK").at(0));
        EXPECT_EQ(record.TowerLevel, level);
        // Nobody has typed this password into the window for new rooms: it is the one from the
        // attempt to join.
        EXPECT_EQ(record.Password, "plum");
        Read();
        Wait(0.5f);
    }
}

TEST_F(PlayingColosseum, MatchingCountsDownAndHidesThePassword)
{
    // Puts the password into the record directly, so the waiting window can be tested without
    // creating a room.
    ColosseumManager::GetInstance()->IDAndFlag.Password = "plum";
    WindowManager::CreateAndOpen<&UIColosseumWaitDuelRoomWindow::Initialize>();
    WindowManager::CreateAndOpen<&UIColosseumMatchingWindow::Initialize>();
    ASSERT_TRUE(Opens(ColosseumMatchingWindow));
    auto& matching = *WindowManager::GetWindow<UIColosseumMatchingWindow>();
    // The button to cancel stays hidden until it is switched on, which the next line does.
    EXPECT_TRUE(Seen(ColosseumMatchingWindow, "OnClickCancel").empty());
    matching.SetActiveCnacelButton(true);
    matching.StartMatchingTimer();
    matching.PlayLoopAnim("Searching");
    Wait(1.5f);
    EXPECT_EQ(Texts(ColosseumMatchingWindow, "matchingTimeLabel"), "28");
    EXPECT_EQ(Texts(ColosseumMatchingWindow, "matchingMessageLabel"), "Searching..");
    Picture("colosseum_matching");
    // One star per letter until the player asks to see the password.
    EXPECT_EQ(Texts(ColosseumWaitDuelRoomWindow, "passwordLabel"), "****");
    Press(ColosseumWaitDuelRoomWindow, "OnClickDisplayPassword");
    EXPECT_EQ(Texts(ColosseumWaitDuelRoomWindow, "passwordLabel"), "plum");
    // Shortens the wait to one second, so that the 1.5 seconds below are enough to run out of
    // time.
    matching.SetMatchingTime(1);
    Wait(1.5f);
    EXPECT_EQ(Dialog(), "No opponent was found.");
}

TEST_F(PlayingColosseum, ThePlayerReadsRewardsAndRankingsAndReturnsToTheColosseumMenu)
{
    constexpr auto rewards = ColosseumRankingReward;
    // Finds the text of the marked row: from the symbol up to its parent, then to the first label
    // below that. If no row is marked, `at` throws.
    const auto current = [] {
        return Ref(Seen(rewards, "activeSymbol").at(0)->transform.Parent()->object.FirstBelow<UILabel>())->Text();
    };
    // Holds the server's answers back, so that there is a gap between the menu's closing and the
    // arrival of the rewards.
    world.delay = {2000};
    OpenMenu(Type::Duel);
    Ref(WindowManager::GetWindow<UIColosseumMenu>())->OnClickRanking();
    bool isFieldBare = false;
    EXPECT_TRUE(Until([&] {
        // Collected at every look while waiting, because the final state wouldn't show that both
        // windows were gone for a moment.
        isFieldBare |= !IsOpen(menu) && !IsOpen(rewards);
        return IsOpen(rewards);
    }));
    EXPECT_FALSE(isFieldBare) << "the field's buttons flash between the two windows";
    world.delay = {};
    EXPECT_TRUE(Until([] { return Texts(rewards, "classNameLabel") == "Silver"; }, 5)) << "the scores come late";
    Picture("colosseum_rewards");
    EXPECT_EQ(current(), "Silver  From 1000 points");
    Press(rewards, "orderToggle");
    EXPECT_EQ(current(), "No. 2 to 10");
    Press(rewards, "achievedToggle");
    EXPECT_EQ(current(), "A score of 200");
    // Changing the tabs has to move the mark; a second one left over from another tab would fail
    // here.
    EXPECT_EQ(Seen(rewards, "activeSymbol").size(), 1u);
    Press(rewards, "OnClickClose");
    ASSERT_TRUE(Opens(menu));
    Press(menu, "OnClickQuestion");
    ASSERT_TRUE(Opens(HelpWindow));
    Press(HelpWindow, "OnClickClose");

    // In this notation the sign is reversed: minus means east of Greenwich, so local time is 5:30
    // ahead of UTC and midnight UTC reads as 5:30. `tzset` makes the C library take over the
    // change.
    setenv("TZ", "IST-5:30", 1);
    tzset();
    OpenMenu(Type::ColosseumEvent);
    EXPECT_EQ(Texts(menu, "openTimeLabel"), "From 10/26 5:30 to 11/23 5:30") << "India's time";
    // The zone belongs to the whole process and would change the times in later tests. The check
    // above is an EXPECT, so a wrong text doesn't skip this.
    unsetenv("TZ");
    tzset();
    Press(menu, "OnClickEventRanking");
    ASSERT_TRUE(Opens(ColosseumEventRankingWindow));
    EXPECT_EQ(Texts(ColosseumEventRankingWindow, "rankLabel", 2), "No. 1, No. 2");
    Press(ColosseumEventRankingWindow, "OnClickClose");
    ASSERT_TRUE(Opens(menu));
    // The deck with which a duel can be started is refused here, because the event has rules of
    // its own.
    Press(menu, "OnClickPage", 1);
    Press(menu, "OnClickStart");
    EXPECT_EQ(Read(), "Your deck doesn't meet the rules of this battle.");
}

TEST_F(PlayingColosseum, TheRewardOfAnEndedSeasonIsShownAndLeadsToThePresentBox)
{
    // Set before the menu opens, so that the season is already over when the player arrives.
    Server().endedSeasons = {{.season_id = 2, .score = 1234, .highest_matchingrate = 2100, .rank = 7}};
    OpenMenu(Type::Duel);
    ASSERT_TRUE(Shows("OnClickPresentBox", 20));
    Wait(0.5f);
    Picture("colosseum_season");
    EXPECT_EQ(Texts(ColosseumSeasonReward, "classNameLabel"), "Gold");
    // The label shows the score of the season, not the highest rate, which is 2100.
    EXPECT_EQ(Texts(ColosseumSeasonReward, "scoreLabel"), "1234");
    Press(ColosseumSeasonReward, "OnClickPresentBox");
    EXPECT_TRUE(Opens(PresentBoxWindow));
    // The way to the present box closes the menu as well, not just the reward.
    EXPECT_FALSE(IsOpen(menu));
}

TEST_F(PlayingColosseum, ASeasonRewardThatCouldNotBeClaimedOfflineIsClaimedLater)
{
    const auto& claims = Watch<C2A_request_new_colosseum_get_reward>();
    OpenMenu(Type::Duel);
    Wait(1);
    // The season ends only after the menu has opened; otherwise the reward could be claimed while
    // the player is still online.
    Server().endedSeasons = {{.season_id = 2, .score = 1234, .highest_matchingrate = 2100, .rank = 7}};
    platform.device.connection = Network::None;
    // Sent by hand, as the game can't ask for it while offline. The window must open nonetheless,
    // but without a claim.
    world.area.Send(A2C_response_new_colosseum_reward_season_info{Server().endedSeasons});
    ASSERT_TRUE(Opens(ColosseumSeasonReward));
    Wait(1);
    EXPECT_TRUE(claims.empty());
    WindowManager::Close(ColosseumSeasonReward);
    platform.device.connection = Network::Local;
    // Asking again once the connection is back leads to exactly one claim, so the failed attempt
    // didn't mark the reward as claimed.
    ColosseumManager::GetInstance()->RequestRewardSeasonInfo();
    EXPECT_TRUE(Until([&] { return claims.size() == 1; }, 10));
}

TEST_F(PlayingColosseum, ALateBattlePowerRankingIsntShownUnderAnotherTab)
{
    constexpr auto window = BPRankingWindow;
    WindowManager::CreateAndOpen<&UIBPRankingWindow::SetUp>();
    ASSERT_TRUE(Opens(window));
    Picture("battle_power_ranking");
    EXPECT_EQ(Texts(window, "myRankLabel"), "You are No. 7");
    // Expects the list to show the same battle power that the game computes for the player's
    // profile.
    SeekText<RankingCell>(std::to_string(BattlePowerUtility::GetCharacterBattlePowerForProfile().second));
    const auto& asked = Watch<C2A_request_battle_power_team_ranking_select>();
    Press(window, "guildTab");
    Press(window, "teamButton");
    ASSERT_EQ(asked.size(), 1u);
    // The tab chosen before goes along with the request: 2 stands for the guild here.
    EXPECT_EQ(asked[0].optiondata, 2u);
    world.area.Send(
        A2C_response_battle_power_team_ranking{2, {{40, 500, 1, "Mira"}, {9, 900, 2, "Ann"}, {12, 900, 3, "Bo"}}});
    // Two answers that come too late: one for teams but with another option, one with the right
    // option but for users. If the window compared just one of the two, "Late" would replace the
    // list.
    world.area.Send(A2C_response_battle_power_team_ranking{1, {{1, 999, 4, "Late"}}});
    world.area.Send(A2C_response_battle_power_user_ranking{2, {{1, 999, 4, "Late"}}});
    Wait(0.5f);
    // The answer isn't sorted. The two entries with 900 share the first place, so the one with 500
    // is No. 3 and not No. 2; it is the player's own, as the next line shows.
    EXPECT_EQ(Texts(window, "rankLabel"), "No. 1, No. 1, No. 3");
    EXPECT_EQ(Texts(window, "myRankLabel"), "You are No. 3");
}

TEST_F(PlayingColosseum, AGuildDuelIsRequestedWithADeckAndAComment)
{
    constexpr auto setting = GuildColosseumSettingWindow;
    const auto& connects = Watch<C2A_request_colosseum_connect>();
    // as after a request for a duel during which the player was moved elsewhere
    ColosseumManager::GetInstance()->StopRequest();
    WindowManager::CreateAndOpen(setting);
    ASSERT_TRUE(Opens(setting));
    Picture("colosseum_guild");
    Press(setting, "OnClickTeamEdit");
    ASSERT_TRUE(Opens(editor));
    // The tabs share one name, so the third deck is found by its label.
    for (SceneObject* tab : Seen(editor, "OnClickPage"))
        if (tab->FirstBelow<UILabel>()->Text() == "3") stage->Tap(*tab);
    Press(editor, "closeButton");
    // The window must take over the deck that was chosen in the editor.
    EXPECT_EQ(Texts(setting, "averageCostLabel"), "3");
    Write(setting, " Anyone? ");
    Press(setting, "OnClickOK");
    ASSERT_EQ(connects.size(), 1u);
    EXPECT_EQ(connects[0].type, enum_colosseum_type::guild);
    // The spaces around the comment are removed before it is sent.
    EXPECT_EQ(connects[0].comment, "Anyone?");
}

TEST_F(PlayingColosseum, ThePlayerAcceptsAGuildMembersDuelInTheGuildLog)
{
    const auto& connects = Watch<C2A_request_colosseum_connect>();
    GuildWorld& guilds = world.Piece<GuildWorld>();
    // The player needs a guild before its log can be filled, and the log has to be ready before
    // the guild window opens.
    guilds.Join(GuildWorld::lanterns, GuildWorld::self);
    guilds.GuildOf(GuildWorld::self)->history = {{.history_id = 901,
        .account_id = GuildWorld::ilse,
        .keyword = {"Who dares?"},
        .type = enum_guild_log_type::duel,
        .created_at = 1'699'999'000}};
    Tap("OnClickGameMenu");
    Tap("OnClickGuild");
    ASSERT_TRUE(Opens(GuildWindow));
    Press(GuildWindow, "historyTab");
    Picture("colosseum_guild_call");
    Press(GuildWindow, "OnClickGuildColosseum");
    ASSERT_TRUE(Opens(GuildColosseumMenuWindow));
    Picture("colosseum_guild_answer");
    Press(GuildColosseumMenuWindow, "OnClickStartButton");
    ASSERT_EQ(connects.size(), 1u);
    // The request names the member who wrote the entry, so that the server can bring the two
    // together. The cast gives both pairs the same type.
    EXPECT_EQ(std::pair(connects[0].type, connects[0].targetaccountid),
        std::pair(std::uint32_t(enum_colosseum_type::guild), GuildWorld::ilse));
}

TEST_F(PlayingColosseum, ANewPlayerMayDuelSoonButIsNotInvitedDuringTheFirstLesson)
{
    // Both are set before the area is sent, so the player enters again as a newcomer while duels
    // exist.
    Server().hasDuels = world.Visitor().isNew = true;
    world.SendArea();
    ASSERT_TRUE(EntersAgain());
    EXPECT_FALSE(ColosseumModel::IsDuelAvailable());
    // Duels become available within the time limit. Only then does the next check mean something,
    // since before that an invitation couldn't be expected anyway.
    EXPECT_TRUE(Until(&ColosseumModel::IsDuelAvailable, 20));
    EXPECT_FALSE(Shows("neverAgainToggle", 5));
}

TEST_F(PlayingColosseum, ANoticeAndABannerOpenTheDuelMenu)
{
    AllowDuels();
    // Done after `AllowDuels`, so that the feed can contain the banner for duels that is tapped at
    // the end.
    UIActiveFeedList::Current()->UpdateAllFeedInfo();
    // Earlier duels have been announced already. The notice of the next ones must survive a new field menu, as after a
    // battle.
    ColosseumModel::Get().hasAnnouncedDuel = true;
    UIFieldMenu::CreateReserveDuelHeldNotification(3);
    // Replaces the field menu while the notice is still pending. A notice that belonged to the old
    // menu would be lost with it.
    WindowManager::Delete(FieldMenu);
    WindowManager::ShowFieldMenu();
    ASSERT_TRUE(Shows("neverAgainToggle"));
    Wait(0.5f);
    AddFieldNotice("DIC_MENU_NOTIFICATION_AUTOMOVE_SET");
    ASSERT_TRUE(Shows("notificationWindow"));
    Wait(0.5f);
    // Compares the upper edge of the notice with the lower edge of the button, so the two may not
    // overlap even a little.
    Picture("duel_notice");
    EXPECT_LT(stage->Get<UIWidget>("notificationWindow").WorldCorners()[2].y,
        stage->Get<UIWidget>("OnClickBtnYes").WorldCorners()[0].y)
        << "a notice doesn't lie over the answers";
    // The choice is made together with the answer "yes": the menu still opens, but the notice
    // reserved below must not appear any more.
    Tap("neverAgainToggle");
    Tap("OnClickBtnYes");
    ASSERT_TRUE(Opens(menu));
    EXPECT_EQ(Texts(menu, "titleLabel"), "Duel");
    Press(menu, "crossButton");
    UIFieldMenu::CreateReserveDuelHeldNotification(1);
    EXPECT_FALSE(Shows("neverAgainToggle", 5));
    // The refusal concerns the notices only; the banner in the feed still leads to the menu.
    stage->Tap(Ref(UIActiveFeedList::Current()->object.FirstBelow<UIBannerDuel>())->object);
    EXPECT_TRUE(Opens(menu));
}

} // namespace

} // namespace yondel

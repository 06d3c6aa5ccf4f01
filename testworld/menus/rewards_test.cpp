/*
 * Tests the rewards, achievements, banners, news and login bonuses as the player meets them in the
 * client. RewardsWorld plays the server: a test sets its state or sends a message, taps through
 * windows, and then checks texts, client models and the requests recorded by Watch. world.SendArea
 * makes the player arrive again, and deleting a model beforehand makes the client forget what it
 * has already shown. Tests of late answers use world.delay or Ignore to hold the server back.
 */
#include "core/settings/game_config.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/achievements/achievement_model.h"
#include "menus/announcements/login_bonus_model.h"
#include "menus/campaigns/banner_errands.h"
#include "menus/campaigns/banners.h"
#include "menus/campaigns/ui_world_challenge_window.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/presents/present_model.h"
#include "menus/tutorials/tutorial_manager.h"
#include "modes/buffs/daily_buff_model.h"
#include "player/user_info_model.h"
#include "protocol/colosseum.h"
#include "protocol/dungeons.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/raids.h"
#include "protocol/social.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/shop/lottery_world.h"
#include "testworld/social/feed_world.h"

namespace yondel {

namespace {

using enum WindowIndex;

class RewardsTest : public PlayingMode {
protected:
    void SetUp() override
    {
        // Set before entering, so that the festival is already on at the player's first arrival.
        Rewards().hasFestival = true;
        EnterField();
    }

    RewardsWorld& Rewards() { return world.Piece<RewardsWorld>(); }
    std::string TextOn(const std::string& name) { return stage->Text(name); }
    // Reads the client's inventory, not the server's, so it shows what the client has been told.
    static std::uint32_t Owned(std::uint64_t code) { return ItemInventoryModel::Get().GetPossessionCount(code); }

    void TapInBar(const char* button)
    {
        // The menu may still be open from an earlier step, and then its button isn't tapped again.
        if (!UIFieldMenu::Current()->IsOpenedFieldMenu()) Tap("OnClickGameMenu");
        Tap(button);
    }
    void GoFromOthers(const char* entry)
    {
        // The popup can stay open beneath a window that was started from it, as after the present
        // box, so it is opened only when needed.
        if (!IsOpen(OthersPopupMenuWindow)) TapInBar("OnClickOthers");
        // A failed ASSERT leaves this helper but not the test that called it.
        ASSERT_TRUE(Opens(OthersPopupMenuWindow));
        Tap(entry);
    }
    void TapBanner(const char* text)
    {
        // The banners take turns by sliding, so a matching text isn't enough: the cell also has to
        // be within 1 of the middle.
        const auto isIn = [&](UIBannerCell* cell) {
            const auto* label = cell->object.FirstBelow<UILabel>();
            return label && label->Text() == text && std::abs(cell->transform.LocalPosition().x) < 1;
        };
        for (UIBannerManager* banners : stage->scene.All<UIBannerManager>()) {
            const auto cells = banners->object.Below<UIBannerCell>();
            // Banner managers with another number of cells are passed over. The helper is meant
            // for the one with two.
            if (cells.size() != 2) continue;
            ASSERT_TRUE(Until([&] { return std::ranges::any_of(cells, isIn); }, 10)) << text;
            // The tap goes to the background that the cells share, which is why the right banner
            // must be in the middle first. Returning here means that the failure below is reached
            // when no manager fits.
            return stage->Tap(*Utility::FindSceneObject(banners->object, "backgroundSprite"));
        }
        FAIL() << "no banners";
    }
};

TEST_F(RewardsTest, TheSameRefusalShowsTheSameTextForEveryRequest)
{
    constexpr std::uint32_t refused = enum_result_state::error_less_item;
    const auto tell = [this](const auto& refusal) {
        // Returns an empty text when no dialog appears within 2 seconds, so a refusal that the
        // client ignores shows up as a difference in the comparison.
        world.area.Send(refusal);
        return Until([this] { return !Dialog().empty(); }, 2) ? Read() : "";
    };
    const std::string told = tell(A2C_response_use_stackeditem{.result = refused});
    // Without this check the test would pass if no refusal showed anything, because all the texts
    // would be equally empty.
    EXPECT_NE(told, "");
    // The elements of a braced list are evaluated from left to right, so the refusals are sent and
    // read one after another.
    const std::string answers[] = {tell(A2C_response_achievement_reward{.result = refused}),
        tell(A2C_response_adventurer_guide_bounty{.result = refused}),
        tell(A2C_response_story_quest_bounty{.result = refused}),
        tell(A2C_response_receive_reward_bookshelf{.result = refused}),
        tell(A2C_response_get_reward_mapfog{.result = refused}), tell(A2C_response_get_dailypresent{.result = refused}),
        tell(A2C_response_equipment_product_shortening{.result = refused}),
        tell(A2C_response_cancel_evolution{.result = refused}),
        tell(A2C_response_herotap_regist_favorite{.result = refused}),
        tell(A2C_add_blacklist_result{.result = refused}), tell(A2C_remove_blacklist_result{.result = refused}),
        tell(A2C_remove_friend_result{.result = refused}), tell(A2C_response_title_equip{.result = refused}),
        tell(A2C_response_character_equipment{.result = refused}), tell(A2C_request_remove_rune{.result = refused}),
        tell(A2C_response_equipment_board_remove{.result = refused}),
        tell(A2C_response_set_yondel_parts{.result = refused}),
        tell(A2C_response_set_yondel_parts_favorite{.result = refused}),
        tell(A2C_response_guild_member_auth_update{.result = refused}),
        tell(A2C_guild_response_master_transfer{.result = refused}), tell(A2C_request_friend_result{.result = refused}),
        tell(A2C_response_request_friend_result{.result = refused}),
        tell(A2C_cancel_request_friend_result{.result = refused}),
        tell(A2C_response_join_raidbattle{.result = refused}), tell(A2C_response_colosseum_connect{.result = refused}),
        tell(A2C_response_error_enigma_start{.result = refused})};
    // The pointer difference is the index in the list, printed on a failure: 0 is the
    // achievement's refusal and 4 the map fog's.
    for (const std::string& answer : answers) EXPECT_EQ(answer, told) << &answer - answers;
}

TEST_F(RewardsTest, TheFirstLoginOfADayShowsALoginStampAndNewsAndPresentsCanBeClaimed)
{
    Rewards().Fill();
    // The 6 belongs with the seven days that the stamp card and the announcement speak of below.
    Rewards().Greet(6);
    Database::GetInstance().DeleteModel("LoginBonusModel"); // as on the next day, when the client is new
    Database::GetInstance().DeleteModel("DailyAnnounceModel");
    world.SendArea();
    for (const char* line : {"Seven days, and you came on each!", "This is for you.", "Come again tomorrow."}) {
        // Waiting for the line as well as the tap area keeps a tap from landing while the previous
        // line is still shown.
        ASSERT_TRUE(Until([&] {
            return stage->Shows("OnScreenTapped") && TextOn("UIEventBonusWindow/messageLabel") == line;
        })) << line;
        Wait(2);
        // The first letter tells the lines apart: "Seven" takes no picture, "This" takes the stamp
        // card and "Come" the card for tomorrow.
        if (line[0] != 'S') Picture(line[0] == 'T' ? "stamp_card" : "stamp_card_tomorrow");
        Tap("OnScreenTapped");
    }
    ASSERT_TRUE(Shows("contentContainer"));
    EXPECT_EQ(TextOn("contentContainer/textLabel"), "You have come for 7 days in a row.\n");
    Tap("OnClickAnnounceOk");
    ASSERT_TRUE(Shows("itemContainer"));
    Picture("daily_items");
    Tap("OnClickAnnounceOk");
    ASSERT_TRUE(Until(IsInField));
    // Three presents can be claimed as far as the client knows. One of them turns out below to
    // have expired.
    EXPECT_EQ(PresentModel::Get().ReceivablePresentCount, 3);

    // Watching starts before the window opens, so that its first request is counted. These are
    // references because the lists grow while the test goes on.
    const auto& pages = Watch<C2A_request_presentbox_get_chunk>();
    const auto& taken = Watch<C2A_request_get_presents>();
    // Read before claiming, because the check below is about the difference of 5 leaves and not
    // about a total.
    const std::uint32_t leaves = Owned(RewardsWorld::leaf);
    GoFromOthers("OnClickPresentBox");
    ASSERT_TRUE(Opens(PresentBoxWindow) && Shows("OnReceiveAllButton"));
    Picture("present_box");
    ASSERT_EQ(pages.size(), 3u) << "two pages and the log";
    EXPECT_EQ(pages[2].current_mailid, 2u);
    Press(PresentBoxWindow, "limitedTab");
    EXPECT_EQ(Seen(PresentBoxWindow, "receiveButton").size(), 2u);
    Press(PresentBoxWindow, "allTab");
    stage->Tap("OnReceiveAllButton");
    // Nothing may let time pass between the two taps: once the answer had come, this one would
    // test something else.
    EXPECT_THROW(stage->Tap("OnReceiveAllButton"), Error) << "the game waits for the answer";
    EXPECT_EQ(Read(), "Presents received: 2");
    EXPECT_EQ(Read(), "A present had expired and is gone.");
    ASSERT_EQ(taken.size(), 1u);
    // The client asks for all three presents, newest id first, and the server's answer sorts out
    // the expired one.
    EXPECT_EQ(taken[0].mailids, (std::vector<std::uint64_t>{3, 2, 1}));
    // The expired present has to leave the count as well, or the player would still be told of
    // something to claim.
    EXPECT_EQ(PresentModel::Get().ReceivablePresentCount, 0);
    EXPECT_EQ(Owned(RewardsWorld::leaf), leaves + 5);
    EXPECT_TRUE(stage->Shows("noPresentLabel"));
    Press(PresentBoxWindow, "logTab");
    Picture("present_log");
    EXPECT_EQ(Seen(PresentBoxWindow, "receivedDateLabel").size(), 3u);
    Press(PresentBoxWindow, "OnClickClose");
    // Closing the box leads back to the menu it was opened from.
    EXPECT_TRUE(IsOpen(OthersPopupMenuWindow));
}

TEST_F(RewardsTest, AnAchievementGivesATitleToWear)
{
    using Status = AchievementModel::AchievementItemStatus;
    Rewards().Unlock(RewardsWorld::firstWin);
    ASSERT_TRUE(Shows("achivementLabel"));
    Picture("achievement_notice");
    // Reaching one step starts the next: tenWins becomes Running after firstWin, while hundredWins
    // has no status yet.
    ASSERT_TRUE(
        Until([] { return AchievementModel::Get().ActiveStatus(RewardsWorld::tenWins) == Status::Running; }, 5));
    EXPECT_EQ(AchievementModel::Get().ActiveStatus(RewardsWorld::hundredWins), Status::None);

    TapInBar("OnClickAchievement");
    ASSERT_TRUE(Opens(AchievementWindow));
    // The server refuses the first claim. The reward must stay claimable, so that the same button
    // works once the refusal is lifted.
    Rewards().refusal = 1;
    Press(AchievementWindow, "OnClickReward");
    EXPECT_NE(Read(), "");
    EXPECT_EQ(Texts(AchievementWindow, "receiptLabel", 1), TextOf("DIC_CMN_RECEIVE")) << "a refused reward still waits";
    Picture("achievements");
    Rewards().refusal = 0;
    Press(AchievementWindow, "OnClickReward");
    EXPECT_EQ(AchievementModel::Get().ActiveStatus(RewardsWorld::firstWin), Status::Receipt);
    Press(AchievementWindow, "OnClickClose");

    GoFromOthers("OnClickProfile");
    ASSERT_TRUE(Opens(UserInformation));
    Press(UserInformation, "OnClickHonorTitle");
    ASSERT_TRUE(Opens(HonorInformationWindow));
    ASSERT_EQ(Seen(HonorInformationWindow, "OnClickColumn").size(), 2u);
    // The index counts from 0, so this picks the second of the two titles.
    Press(HonorInformationWindow, "OnClickColumn", 1);
    Picture("titles");
    Press(HonorInformationWindow, "OnClickDecideButton");
    // The title code changes when the server has answered, hence the wait.
    EXPECT_TRUE(Until([] { return UserInfoModel::Get().HonorTitleCode == RewardsWorld::title; }, 5));
    EXPECT_EQ(Texts(UserInformation, "honorName"), "Imp Chaser");

    Press(UserInformation, "OnClickChangeName");
    Picture("new_name");
    stage->Get<UIInput>("nameInput").SetValue("Mirabel");
    Press(AccountChangeNameWindow, "OnClickSend");
    EXPECT_EQ(Read(), "Your name has been changed.");
    // The new name is read in the profile, which was already open, so this also shows that an open
    // window takes over the change.
    EXPECT_EQ(Texts(UserInformation, "accountNameLabel"), "Mirabel");
}

TEST_F(RewardsTest, AnAchievementCountsItsDeedsAndIsAnnouncedAtTheLast)
{
    Rewards().Begin();
    // Nine of the ten deeds: the window has to show the progress, and the achievement isn't
    // reached yet.
    Rewards().Count(RewardsWorld::greetings, 9);
    TapInBar("OnClickAchievement");
    ASSERT_TRUE(Opens(AchievementWindow));
    EXPECT_TRUE(Until([] { return Texts(AchievementWindow, "progressNowLabel", 1) == "9"; }, 5));
    Press(AchievementWindow, "OnClickClose");
    // The tenth deed completes the count and brings the announcement.
    Rewards().Count(RewardsWorld::greetings);
    ASSERT_TRUE(Shows("achivementLabel"));
    EXPECT_EQ(TextOn("achivementLabel"), "\"Say ten things in the chat\" is achieved.");
}

TEST_F(RewardsTest, BannersTakeTurnsAndLeadToAFestivalAndAWorldChallenge)
{
    TapBanner("Festival of leaves");
    ASSERT_TRUE(Opens(EventInfo) && Shows("arrowRightObj"));
    // The arrows show where the player is among the pages: only the right one on the first, and
    // only the left one on the last.
    EXPECT_FALSE(stage->Shows("arrowLeftObj"));
    Press(EventInfo, "arrowRightObj");
    Picture("festival");
    EXPECT_TRUE(stage->Shows("arrowLeftObj"));
    EXPECT_FALSE(stage->Shows("arrowRightObj"));
    Press(EventInfo, "OnClickClose");

    const auto& asked = Watch<C2A_request_worldchallengeinfo>();
    // The delay leaves time to look at the client before the scores arrive and to slip in an
    // answer for another challenge ahead of the real one.
    world.delay = {200};
    TapBanner("World challenge");
    ASSERT_TRUE(Until([&] { return !asked.empty(); }, 5));
    EXPECT_FALSE(stage->Shows("viewFrames")) << "no view is chosen before the scores are known";
    // a late answer for another challenge
    world.area.Send(A2C_response_worldchallengeinfo{.code = RewardsWorld::challenge + 1, .user_score = 7});
    ASSERT_TRUE(Opens(WorldChallenge));
    // Lifted again, so that the steps below aren't slowed down.
    world.delay = {};
    Tap("OnClickSkipButton");
    EXPECT_TRUE(stage->Shows("objStamp"));
    Picture("world_challenge");
    // Index 1 is the second view, whose score has to replace the first one's in the label.
    Press(WorldChallenge, "OnClickViewButton", 1);
    EXPECT_TRUE(Until([&] { return TextOn("UIWorldChallengeWindow/labelScore") == "20,000,001"; }, 5));
    // The third number is the score from the label above without its separators.
    EXPECT_EQ(Config::GetGameConfig().WorldChallengeJson.Value(), "60,250,20000001,0");
    Press(WorldChallenge, "OnClickClose");
    // The festival's banner must come round again after the other one was followed.
    TapBanner("Festival of leaves");
    ASSERT_TRUE(Opens(EventInfo));
    Press(EventInfo, "OnClickClose");

    // The size is compared rather than the content, so the test holds whatever presents were there
    // before.
    const std::size_t presents = Rewards().presents.size();
    Rewards().OnGather(RewardsWorld::leaf, 50);
    EXPECT_EQ(Rewards().presents.size(), presents + 1) << "the reward for 300 leaves";
    // A year in milliseconds is 31,536,000,000, which is too large for 32 bits, so the product
    // starts from a long long.
    constexpr std::int64_t year = 365ll * 86'400'000;
    clock.Pass({76 * year});
    EXPECT_TRUE(Until([&] { return stage->scene.All<UIBannerManager>().empty(); }, 15)) << "all events are over";
}

TEST_F(RewardsTest, ALoginStampThatComesLateIsShownAtTheNextArrival)
{
    Rewards().Fill();
    Database::GetInstance().DeleteModel("LoginBonusModel"); // as on the next day, when the client is new
    // The server stays silent on this request, so that the test can send the answer itself, long
    // after the client has stopped waiting.
    world.Ignore<C2A_request_get_event_bonus>();
    const auto& requests = Watch<C2A_request_get_event_bonus>();
    world.SendArea();
    ASSERT_TRUE(Until([&] { return !requests.empty(); }, 10));
    // Long enough for the client to give up on the stamp and let the player go on.
    Wait(15);
    world.area.Send(A2C_response_get_event_bonus{.next = 86'400, .info_list = {{.code = 60, .arrival_number = 1}}});
    Wait(1);
    EXPECT_FALSE(IsOpen(EventBonusWindow)) << "the player has gone on";
    world.SendArea();
    EXPECT_TRUE(Until([&] { return stage->Shows("OnScreenTapped"); }, 10));
    // Still one request: the second arrival shows the answer that came late and doesn't ask again.
    EXPECT_EQ(requests.size(), 1u);
}

TEST_F(RewardsTest, PrizesNewsAndHelpOfWhichASlowServerTellsLateAreShownAtTheNextArrival)
{
    // Three things are waiting for the player, each from another part of the server: a daily draw,
    // help that others received, and news.
    world.Piece<LotteryWorld>().hasDailyDraw = true;
    world.Piece<FeedWorld>().helpReceived = {
        {.leader_character = {60134000303, 0, 12}, .name = "Ilse", .type = 2, .category = 1, .helptime = 3600}};
    Rewards().hasNews = true;
    Database::GetInstance().DeleteModel("DailyAnnounceModel"); // as on the next day, when the client is new
    UserInfoModel::Get().OnLogined();
    // Both lists are checked at the end, to show that late answers are used and not asked for
    // again.
    const auto& draws = Watch<C2A_request_get_login_bonus>();
    const auto& questions = Watch<C2A_request_support_history>();
    world.delay = {15'000};
    world.SendArea();
    // The client goes through its requests with slow answers, so reaching the one for the support
    // history may take much longer than a single delay.
    ASSERT_TRUE(Until([&] { return !questions.empty(); }, 60));
    // Twice the delay, so the late answers have arrived by the time the windows are checked.
    Wait(30);
    for (const WindowIndex window : {LotteryResult, DailyAnnounceWindow, SupportResultWindow})
        EXPECT_FALSE(IsOpen(window)) << "the player has gone on";
    world.delay = {};
    world.SendArea();
    // The windows come in a fixed order: the draw with its two taps, then the news, then the help.
    Tap("OnClickAllSkipButton");
    Tap("OnTapReturnButton");
    Tap("OnClickAnnounceOk");
    EXPECT_TRUE(Until([] { return IsOpen(SupportResultWindow); }, 10));
    // One request each over both arrivals.
    EXPECT_EQ(draws.size(), 1u);
    EXPECT_EQ(questions.size(), 1u);
}

TEST_F(RewardsTest, BannersOfEachKindOpenTheirWindow)
{
    using enum EventBannerType;
    // Calls the errand directly, so each kind can be tested without waiting for its banner to
    // slide in.
    const auto follow = [](EventBannerType type) {
        BannerErrands::Follow({.eventType = type, .param1 = "https://example.com/news"});
    };
    // Four kinds lead to the quest list, so the loop below has to close each window before the
    // next kind is followed. One left open would pass for the next.
    const std::pair<EventBannerType, WindowIndex> ways[] = {{ColosseumEvent, ColosseumMenu}, {Quest, QuestList},
        {Mission, QuestList}, {LimitedEvent, QuestList}, {ReproductionEvent, QuestList}, {ImportantInfo, WebViewWindow},
        {LiveInfo, YoutubeWebViewWindow}, {GuildEvent, GuildWindow}};
    for (const auto& [type, window] : ways) {
        follow(type);
        EXPECT_TRUE(Opens(window)) << int(type);
        WindowManager::Close(window);
        Wait(0.5f);
    }
    // Following the banners must not leave the menu's tutorials switched off.
    EXPECT_FALSE(TutorialManager::GetInstance()->DisableMenuTutorial);

    follow(DuelEvent);
    EXPECT_EQ(Read(), "This is not open yet.") << "the player hasn't played the duels' tutorial";
    Wait(0.5f);
    follow(BrackenwardLive);
    // The broadcast asks first, so nothing has been opened while its question is still on the
    // screen.
    EXPECT_TRUE(platform.device.opened.empty());
    EXPECT_EQ(Read(), "Watch the broadcast in your browser?");
    follow(Infomation);
    // The address is there twice: once from the broadcast, after its question, and once from the
    // last kind, which opens it without asking.
    EXPECT_EQ(platform.device.opened, (std::vector<std::string>(2, "https://example.com/news")));
}

TEST_F(RewardsTest, TheMenuOfOtherFeaturesLeadsToBonusesBoostsAndSeasonRewards)
{
    Rewards().Greet(39);
    // Watched before the menu is used, because the number of requests is checked after all the
    // bonus windows have been seen.
    const auto& views = Watch<C2A_request_view_event_bonus>();
    GoFromOthers("OnClickEventBonus");
    // Each line belongs to a stamp of its own, and a tap leads from one to the next.
    for (const char* line : {"Come again tomorrow.", "There is more tomorrow."}) {
        ASSERT_TRUE(Until([&] {
            return stage->Shows("OnScreenTapped") && TextOn("UIEventBonusWindow/messageLabel") == line;
        })) << line;
        // IsView stays true through the stamps and becomes false after the last of the windows is
        // closed.
        EXPECT_TRUE(LoginBonusModel::Get().IsView());
        Wait(1);
        Tap("OnScreenTapped");
    }
    ASSERT_TRUE(Opens(GotEventBonusWindow));
    Picture("bonus_summary");
    EXPECT_EQ(Seen(GotEventBonusWindow, "arrivelNumberLabel").size(), 7u + 1u);
    Press(GotEventBonusWindow, "toggle");
    Press(GotEventBonusWindow, "OnClick");
    // The toggle and the confirmation together switch the summary off, and the choice is stored in
    // the config.
    EXPECT_FALSE(Config::GetGameConfig().IsShowGotAllEventBonus);

    ASSERT_TRUE(Opens(SimpleGetItemWindow));
    Picture("total_bonus");
    // The stamps, the summary and the total are all shown from a single answer.
    EXPECT_EQ(views.size(), 1u);
    Press(SimpleGetItemWindow, "OnClickClose");
    EXPECT_FALSE(LoginBonusModel::Get().IsView());

    // The buff is marked as new until the player has opened the anniversary window, and the check
    // below expects the mark to be gone.
    ASSERT_TRUE(DailyBuffModel::Get().IsShow());
    GoFromOthers("OnClickBookshelf");
    ASSERT_TRUE(Opens(BookShelfMainWindow));
    Press(BookShelfMainWindow, "OnClickAnniversary");
    ASSERT_TRUE(Opens(AnniversaryInfoWindow));
    Picture("anniversary");
    EXPECT_EQ(Texts(AnniversaryInfoWindow, "dateLabel"), "11/14");
    EXPECT_EQ(Texts(AnniversaryInfoWindow, "titleLabel"), "Linnea's day");
    EXPECT_TRUE(stage->Shows("restTimeLabel"));
    EXPECT_FALSE(DailyBuffModel::Get().IsShow());
    Press(AnniversaryInfoWindow, "OnClickClose");
    ASSERT_TRUE(Opens(BookShelfMainWindow));
    Press(BookShelfMainWindow, "OnClickClose");

    GoFromOthers("OnClickContentsReward");
    ASSERT_TRUE(Opens(ContentsRewardWindow));
    Picture("season_rewards");
    ASSERT_EQ(Seen(ContentsRewardWindow, "OnTapButton").size(), 5u);
    // The first row belongs to a mode that isn't open to this player, so a message appears in
    // place of a reward.
    Press(ContentsRewardWindow, "OnTapButton", 0);
    EXPECT_EQ(Read(), "This is not open yet.") << "the player hasn't played the duels' tutorial";
    Wait(0.5f);
    // A refused claim gives a message of its own and must leave the row claimable, because the
    // same button is pressed again below.
    Rewards().refusal = 1;
    Press(ContentsRewardWindow, "OnTapButton", 2);
    EXPECT_EQ(Read(), "There was nothing to receive.");
    Wait(0.5f);
    Rewards().refusal = 0;
    Press(ContentsRewardWindow, "OnTapButton", 2);
    ASSERT_TRUE(Opens(ContentsRewardResultWindow) && Shows("UIContentsRewardResultWindow/buttonList"));
    Picture("season_reward");
    // The texts are joined in the order of the rows. The third is the one claimed here, and the
    // refused try left no trace in it.
    EXPECT_EQ(Texts(ContentsRewardWindow, "rewardStatusLabel"),
        "Not taken part, Received, Received, Not taken part, Not taken part");
    Press(ContentsRewardResultWindow, "OnClickPresentBox");
    EXPECT_TRUE(Opens(PresentBoxWindow));
    EXPECT_EQ(Texts(PresentBoxWindow, "itemDescriptionLabel"), "For a season in the tower.");
    // Going on to the present box closes the result, but the list of season rewards stays open
    // beneath it.
    EXPECT_FALSE(IsOpen(ContentsRewardResultWindow));
    // the home button, which other servers' templates show in front of these windows
    UIFieldMenu::Current()->OnClickGameMenu();
    // Both windows have to close, not just the one in front.
    EXPECT_TRUE(Until([] { return !IsOpen(PresentBoxWindow) && !IsOpen(ContentsRewardWindow); }, 5));
}

} // namespace

} // namespace yondel

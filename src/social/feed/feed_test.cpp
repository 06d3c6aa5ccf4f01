/*
 * Tests the feeds from the server's messages to the cells on screen, with a simulated server,
 * master data and clocks. The fixture prepares four quests and the models; a test then usually
 * sends feeds with Show, taps or moves time, and compares the cells, the requests sent or the
 * stored settings. Flags for missions, raids and the tutorial are set inside the tests, because
 * they decide which cells appear. Show replaces the whole list of feeds each time but keeps the
 * same window.
 */
#include "core/game_time.h"
#include "core/platform/local_push_manager.h"
#include "core/player_prefs.h"
#include "core/settings/game_config.h"
#include "field/map/navigation/auto_move_model.h"
#include "masterdata/helpers/data_utility.h"
#include "menus/campaigns/banners.h"
#include "menus/field_menu/menu_settings_model.h"
#include "player/user_flag_model.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "social/feed/cells/ui_active_quest_feed.h"
#include "social/feed/feed_model.h"
#include "social/feed/feed_timers.h"
#include "social/feed/ui_active_feed_list.h"
#include "social/register.h"
#include "story/quests/quest_model.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include "engine/device_clock.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using Type = enum_feed_type::type;
// The quest codes in the master data below. Code 13 is also entered there as the daily quest of a
// dungeon, so its feed gets no cell.
constexpr std::uint32_t mainQuest = 10, sideQuest = 11, mission = 12, daily = 13;
// The server's time at the start of each test, in milliseconds.
constexpr std::uint64_t start = 1'000'000;

feed_struct Feed(Type type, std::uint32_t serial = 1, std::uint64_t code = 0, std::uint64_t end = 0)
{
    // The range check needs the support types to lie side by side in the enum. Quest feeds get the
    // information category as well, which is enough here because MakeRecord goes by the type.
    const bool isSupport = type >= Type::support_strength_yondel_facility && type <= Type::support_educate_character;
    const auto category = isSupport ? enum_feed_category::support : enum_feed_category::information;
    // The id depends on category, type and serial only. Two calls with the same type and serial
    // name the same feed, even with another code or end.
    return {{DataUtility::GenerateFeedId(category, type, serial), enum_feed_status::running}, serial, code, start, end};
}

feed_struct Deleted(feed_struct feed)
{
    feed.feed_base.status = enum_feed_status::deleted;
    return feed;
}

struct FeedTest : testing::Test, ServerStage {
    FeedTest()
    {
        RegisterSocialWindows();
        Config::Renew();
        // The server clock is shared by the whole process, so the destructor has to reset it for
        // the next test.
        ServerClock::GetInstance().Set(start);
        const auto texts = [&](auto... text) { return master.Rows<std::string_view>({text...}); };
        // The tests refer to these numbers when they set flags: menu items are category 4, and the
        // raid flag is entry 1, bit 3 of category 7, hence Update(1, 8).
        master.Set(&YondelDatabase::GameSettings,
            {{"FLAG_CATEGORY_SINARIO", texts("1")}, {"FLAG_CATEGORY_TUTORIAL", texts("2")},
                {"FLAG_TUTORIAL_WARP_POINT", texts("1")}, {"FLAG_CATEGORY_MENU_ITEM", texts("4")},
                {"FLAG_CATEGORY_GAMESETTING", texts("7")}, {"FLAG_MENU_FEED_MISSION", texts("1")},
                {"FLAG_MENU_FEED_DAILY", texts("1")}, {"FLAG_FIELD_YONDEL_STATUS", texts("1")},
                {"FLAG_GAMESETTING_CAN_RAID", texts("1", "3")}, {"INSTANCE_DUNGEON_DAILY_QUEST_CODE", texts("13")}});
        master.Set(&YondelDatabase::QuestTable,
            {Quest(mainQuest, enum_quest_category::main_quest, quest_clear_type::talk),
                Quest(sideQuest, enum_quest_category::sub_quest, quest_clear_type::talk),
                Quest(mission, enum_quest_category::mission, quest_clear_type::shop_buy),
                Quest(daily, enum_quest_category::daily, quest_clear_type::battle_count_win)});
        // The models have to listen before the first message, and the quests have to arrive before
        // any feed, since feeds of unknown quests are dropped.
        QuestModel::Get().OnSetupReceiver();
        FeedModel::GetInstance().OnSetupReceiver();
        A2C_response_quest_list quests;
        for (const std::uint32_t code : {mainQuest, sideQuest, mission, daily})
            quests.quests.push_back({code, quest_list_flag::order, 0, {1}});
        Receive(quests);
    }
    ~FeedTest() override { ServerClock::GetInstance().Reset(); }

    static Entry<std::uint32_t, QuestData> Quest(std::uint32_t code, std::uint32_t category, std::uint32_t clearType)
    {
        QuestData quest;
        quest.code = code;
        quest.category = category;
        quest.clearType = clearType;
        // The goal of a counting quest: three times.
        quest.clearParam1 = 3;
        quest.autoMove = 1;
        return {code, quest};
    }
    void Show(std::vector<feed_struct> feeds)
    {
        // The window opens at the first call, so flags that it should see from the beginning have
        // to be set before that.
        if (!list) list = &Open<UIActiveFeedList>();
        // The message names no automatic feed, which sets AutoFeedId back to 0.
        Receive(A2C_send_feed_info{std::move(feeds)});
    }
    /// The types of the cells; a dash for an empty slot.
    std::string Cells()
    {
        std::string cells;
        for (const auto& cell : list->activeFeedCells)
            cells += cell->BaseInfo ? std::to_string(cell->BaseInfo->FeedType) + " " : "- ";
        return cells;
    }
    UIActiveFeed& Cell(Type type)
    {
        for (const auto& cell : list->activeFeedCells)
            if (cell->BaseInfo && cell->BaseInfo->FeedType == type) return *cell;
        // Throwing ends the test with a clear message instead of going on with a cell that isn't
        // there.
        throw Error(ErrorKind::None, "no such cell");
    }
    void Press(Type type)
    {
        // The tap is followed by an exchange with the simulated server, so that the caller can
        // check the requests at once.
        Cell(type).OnClickActiveFeedButton();
        Exchange();
    }

    ManualClock clock;
    Ref<UIActiveFeedList> list;
};

TEST_F(FeedTest, OnlyRunningFeedsOfKnownTypesAndQuestsAreKept)
{
    const FeedModel& model = FeedModel::GetInstance();
    const feed_struct work = Feed(Type::equip_product, 1, 0, start + 9000), war = Feed(Type::info_war_start);
    // Three of the seven feeds stay: the main quest, the equipment and the war. Quest 99 is
    // unknown, info_quest and 200 have no record, and the last one isn't running.
    Receive(A2C_send_feed_info{{Feed(Type::active_quest, 1, mainQuest), Feed(Type::active_quest, 2, 99), work, war,
                                   Feed(Type::info_quest), Feed(Type(200)), Deleted(Feed(Type::educate_character))},
        5});
    EXPECT_EQ(model.FeedBaseInfos.size(), 3u);
    // The feed was sent as active_quest and became active_main because quest 10 is a main quest.
    EXPECT_TRUE(model.GetFeedInfo(Type::active_main));
    const auto timer = dynamic_cast<FeedTimeFacilityBaseInfo&>(*model.GetFeedInfo(Type::equip_product)).FeedTimerInfo;

    // The first list holds the updates, the second the newly created feeds.
    Receive(A2C_update_feed{{Feed(Type::equip_product, 1, 0, start + 4000), Deleted(war)}, {}});
    EXPECT_EQ(timer->ExpiredAt, start + 4000) << "a timer that other code holds is updated";
    EXPECT_FALSE(model.GetFeedInfo(Type::info_war_start));
    // The same id is deleted and created in one message; the created feed must win.
    Receive(A2C_update_feed{{Deleted(work)}, {work}});
    EXPECT_TRUE(model.GetFeedInfo(Type::equip_product));
    // The notice chooses feed 8, but the field still holds the 5 of the full list.
    Receive(A2C_update_feed_auto{8});
    EXPECT_EQ(model.AutoFeedId, 5u);
}

TEST_F(FeedTest, AStoredOrderOfTimersIsReadOrRepaired)
{
    constexpr const char* usual = R"({"target":[5,7,8]})";
    // Each pair is the stored text and the text expected afterwards. The third has the older
    // numbers, one too high; the last three are unreadable, incomplete, and out of range with a
    // duplicate.
    const std::pair<const char*, const char*> cases[] = {{"", usual},
        {R"({"target":[8,5,7]})", R"({"target":[8,5,7]})"}, {R"({"target":[9,6,8]})", R"({"target":[8,5,7]})"},
        {"{oops", usual}, {R"({"target":[7]})", usual}, {R"({"target":[-2147483648,5,5]})", usual}};
    for (const auto& [stored, kept] : cases) {
        YondelPlayerPrefs::SetString("Feed.Order", stored);
        // The order is read only in the model's constructor, so the model has to be made anew.
        Database::GetInstance().DeleteModel("FeedModel");
        // Type 8 is last in the usual order and first in the other one. The comparison is between
        // pointers, so a case that expects the usual order must name the variable and not repeat
        // its text.
        EXPECT_EQ(FeedModel::GetInstance().GetFeedOrderIndex(Type::educate_character), kept == usual ? 3 : 1) << stored;
        EXPECT_EQ(YondelPlayerPrefs::GetString("Feed.Order"), kept);
    }
}

TEST_F(FeedTest, FeedsAreSortedByKindAndTimersByThePlayersOrder)
{
    Show({});
    // Type 26 is the main quest, which is listed although no feed was sent for it. The dash is an
    // empty quest slot.
    EXPECT_EQ(Cells(), "26 - ");
    // Switches on the cells of missions, which the flags of category 4 hide by default.
    UserFlagModel::GetCategory(4).Update(1, 1);
    const std::vector feeds{Feed(Type::educate_character), Feed(Type::equip_product),
        Feed(Type::strength_yondel_facility), Feed(Type::info_raid_get_bounty), Feed(Type::info_enigma_result),
        Feed(Type::support_equip_product), Feed(Type::support_educate_character), Feed(Type::info_war_start_entry),
        Feed(Type::info_war_start), Feed(Type::active_daily, 1, daily), Feed(Type::active_mission, 1, mission),
        Feed(Type::active_quest, 1, sideQuest)};
    Show(feeds);
    // Of the timers, 7 and 8 are there in the default order, while the facility, type 5, is still
    // missing.
    EXPECT_EQ(Cells(), "26 1 2 - 17 11 24 4 7 8 ")
        << "no daily quest of a dungeon, and during the tutorial no facility";
    MenuSettingsModel::Get().MenuStruct.mode = 2;

    Open(WindowIndex::OptionFeedOrderWindow);
    Tap("OnClickCellUp");
    // The tap has moved the equipment above the facility, which turns 5, 7, 8 into 7, 5, 8.
    EXPECT_LT(Texts("nameLabel").find("equip_product"), Texts("nameLabel").find("yondel_facility"));
    Tap("OnClickClose");
    // The cells follow the new order as soon as the window is closed, without another message from
    // the server.
    EXPECT_EQ(Cells(), "26 1 2 - 17 11 24 4 7 5 8 ");
    EXPECT_EQ(YondelPlayerPrefs::GetString("Feed.Order"), R"({"target":[7,5,8]})");

    const auto& selected = Watch<C2A_select_feed>();
    Show({Feed(Type::info_war_round_interval_result)});
    Press(Type::info_war_round_interval_result);
    ASSERT_EQ(selected.size(), 1u);
    // A tap on this news only dismisses it: the request carries the feed's id and the number of
    // the status deleted, 3.
    EXPECT_EQ(std::pair(selected[0].feed_id, selected[0].update_status),
        std::pair(Feed(Type::info_war_round_interval_result).feed_base.id, 3u));
}

TEST_F(FeedTest, AMainQuestWithoutAFeedIsListedAsLongAsItLasts)
{
    Show({});
    const auto tell = [&](std::uint32_t state) {
        Receive(A2C_update_order_quest{{{mainQuest, state, 0, {1}}}});
        Frames(3);
    };
    // No feed is involved here: the cell comes and goes with the state of the quest.
    tell(quest_list_flag::cleared);
    EXPECT_EQ(Cells(), "- ");
    tell(quest_list_flag::order);
    EXPECT_EQ(Cells(), "26 - ");
}

TEST_F(FeedTest, OnlyTheQuestThatThePlayerWalksToIsHighlighted)
{
    const auto& walks = Watch<C2A_request_start_auto_questtarget_move>();
    const feed_struct side = Feed(Type::active_quest, 2, sideQuest);
    const auto lit = [&] {
        return std::pair(
            Cell(Type::active_main).Face() == "feed_auto_on01", Cell(Type::active_quest).Face() == "feed_auto_on01");
    };
    Show({side});
    Press(Type::active_main);
    // Even an empty update makes the list fill its cells again, which is where the highlight could
    // get lost.
    Receive(A2C_update_feed{});
    EXPECT_EQ(lit(), std::pair(true, false)) << "the feed stays lit in its new cell";
    // Choosing another quest moves the highlight and sends a second request to walk.
    list->ReActiveQuestFeed(sideQuest);
    Exchange();
    EXPECT_EQ(lit(), std::pair(false, true));
    ASSERT_EQ(walks.size(), 2u);
    EXPECT_EQ(walks[1].questcode, sideQuest);
    auto& cell = dynamic_cast<UIActiveQuestFeed&>(Cell(Type::active_quest));
    EXPECT_TRUE(cell.ShowsAutoButtonEffect());
    list->ShowAutoButtonEffect(false);
    EXPECT_FALSE(cell.ShowsAutoButtonEffect());
    // A tap on the highlighted quest stops the walk, so nothing is lit and no quest is set for
    // automatic movement.
    Press(Type::active_quest);
    EXPECT_EQ(lit(), std::pair(false, false));
    EXPECT_FALSE(AutoMoveModel::Get().autoQuestId());

    // The server can choose a feed before it has sent that feed. The choice then waits for the feed's cell.
    Show({});
    Receive(A2C_update_feed_auto{side.feed_base.id});
    // The tap on the main quest comes while the choice is still waiting. The side quest must be
    // lit all the same once its feed arrives.
    Cell(Type::active_main).OnClickActiveFeedButton();
    Show({side});
    EXPECT_EQ(lit(), std::pair(false, true));
}

TEST_F(FeedTest, AMissionCountsUpToItsGoalAndThenOffersItsReward)
{
    const auto& claims = Watch<C2A_request_quest_clear>();
    UserFlagModel::GetCategory(4).Update(1, 1);
    Show({Feed(Type::active_mission, 1, mission)});
    EXPECT_EQ(Cell(Type::active_mission).Face(), "feed_menu_off01");
    // The count stops at the goal: 4 of 3 is shown as 3.
    for (const auto& [count, shown] : {std::pair(2u, "2"), {3u, "3"}, {4u, "3"}}) {
        Receive(A2C_update_order_quest{{{mission, quest_list_flag::order, 0, {count}}}});
        EXPECT_EQ(Texts("currentCountLabel"), shown);
    }
    Receive(A2C_achievement_quest{mission, true});
    EXPECT_EQ(Cell(Type::active_mission).Face(), "feed_reward_btn01");
    EXPECT_EQ(Cell(Type::active_mission).object.Below<UINumberBadge>().at(0)->Number(), 1);
    // The cell shows its lines in turn, so the line about the reward appears only after a few
    // seconds.
    Seconds(3.1f);
    EXPECT_NE(Texts("overviewLabel").find("DIC_FEED_QUEST_GET_BOUNTY"), std::string::npos);
    // With the goal reached, the same button claims the reward instead of starting a walk.
    Press(Type::active_mission);
    ASSERT_EQ(claims.size(), 1u);
    EXPECT_EQ(claims[0].questcode, mission);
}

TEST_F(FeedTest, AWaitingRewardIsCountedAlsoWhenNoQuestIsTracked)
{
    UserFlagModel::GetCategory(4).Update(1, 1);
    Show({});
    Receive(A2C_achievement_quest{mission, true});
    int waiting = 0;
    // Adds up all badges of the empty cells, so a reward that is counted twice would fail as well.
    for (const auto* kind : list->object.Below<UIActiveFeedQuestEmpty>())
        for (const auto* badge : kind->object.Below<UINumberBadge>()) waiting += badge->Number();
    EXPECT_EQ(waiting, 1);
}

TEST_F(FeedTest, AFinishedTimerDoesNotReplaceTheDeviceNotificationOfARunningOne)
{
    Config::GetGameConfig().LocalPushOptionFlag = 126;
    // The device's clock stands in 2021 and the server's near 1970. The delay must therefore come
    // from the time left on the server, 90,000 ms, which gives 90 seconds.
    clock.now = Calendar(2021, 6, 1, 12, 0).Instant(Zone::Local);
    LocalPushManager push{{.text = [](const char* key) { return std::string(key); }}};
    LocalPushManager::SetInstance(push);
    // Both timers share one kind of notification. The second ended 1 ms ago and must not overwrite
    // that of the first.
    Show({Feed(Type::educate_character, 1, 0, start + 90'000), Feed(Type::educate_character, 2, 0, start - 1)});
    EXPECT_EQ(platform.notifications.scheduled.at(int(LocalPushManager::pushType::Experience)).delay.count(), 90);

    UIActiveFeed& cell = Cell(Type::educate_character);
    EXPECT_TRUE(!cell.IsComplite && cell.GetAutoButton()->object.Active());
    // One millisecond past the end: the work counts as finished, and the button for speeding it up
    // disappears.
    clock.Pass({90'001});
    Frames(2);
    EXPECT_TRUE(cell.IsComplite && !cell.GetAutoButton()->object.Active());
}

TEST_F(FeedTest, TheDeviceDoesNotAnnounceTheEndOfWorkThatThePlayerHasEndedEarlier)
{
    Config::GetGameConfig().LocalPushOptionFlag = 126;
    LocalPushManager push{{.text = [](const char* key) { return std::string(key); }}};
    LocalPushManager::SetInstance(push);
    const feed_struct work = Feed(Type::equip_product, 1, 0, start + 90'000);
    Show({work});
    // Hiding and showing the list must not cancel the notification, because nothing has been heard
    // from the server in between.
    list->object.SetActive(false);
    list->object.SetActive(true);
    Frames(2);
    EXPECT_EQ(platform.notifications.scheduled.size(), 1u) << "the server hasn't sent the feeds again yet";
    Receive(A2C_update_feed{{Deleted(work)}, {}});
    EXPECT_TRUE(platform.notifications.scheduled.empty());
}

TEST_F(FeedTest, RaidBannersShareARowAndASpecialRaidIsMarkedForOneAnnouncement)
{
    auto& status = Config::GetGameConfig().SpecialRaidEffectStatus;
    const feed_struct raid = Feed(Type::info_raid_appearance), doom = Feed(Type::info_doom_raid_appearance);
    const auto top = [&] { return Cell(Type::active_main).transform.Position().y; };
    Show({doom, raid});
    EXPECT_EQ(Cells(), "26 - ") << "the player can't raid yet";
    // The main quest's height without a banner, used below to check that the banner takes exactly
    // this place and pushes the quest down.
    const float withoutBanner = top();

    UserFlagModel::GetCategory(1).Update(1, 1);
    UserFlagModel::GetCategory(7).Update(1, 8);
    Show({doom, raid});
    EXPECT_EQ(Cells(), "14 15 26 - ");
    EXPECT_LT(top(), withoutBanner);
    EXPECT_FLOAT_EQ(Cell(Type::info_raid_appearance).transform.Position().y, withoutBanner);
    EXPECT_EQ(int{status}, 1);
    // Both banners lie in one row, so the arrow swaps which of them is active.
    Tap("rightArrow");
    Seconds(0.5f);
    EXPECT_TRUE(Cell(Type::info_doom_raid_appearance).object.Active());
    EXPECT_FALSE(Cell(Type::info_raid_appearance).object.Active());

    status = 2;
    // The cases run in this order on one status. It stays at 2 with the doom raid and with no raid
    // at all, and falls back to 0 when only the normal raid is listed.
    for (const auto& [feeds, after] : {std::pair(std::vector{doom}, 2), {{}, 2}, {{raid}, 0}}) {
        Show(feeds);
        EXPECT_EQ(int{status}, after);
    }
}

TEST_F(FeedTest, BannersArePlacedByTheirGroupAndASpecialWeatherIsShownDuringItsPeriod)
{
    // The period from 1969 to 2000 covers the server's time, so both news banners show throughout
    // the test.
    const auto news = [](std::uint32_t group) {
        return EventBannerTableData{.eventType = EventBannerType::ImportantInfo,
            .groupId = group,
            .startYear = 1969,
            .startMonth = 1,
            .startDay = 1,
            .endYear = 2000,
            .endMonth = 1,
            .endDay = 1};
    };
    master.Set(&YondelDatabase::EventBannerTable, {news(35), news(10)});
    // Converts server milliseconds to a date in Japanese time, nine hours ahead; one millisecond
    // is 10,000 ticks. For start + 60,000 this gives 09:17:40 on the first day of 1970.
    const auto at = [](std::int64_t milliseconds) {
        constexpr std::int64_t japan = 9 * 3'600'000;
        return Date{(milliseconds + japan) * 10'000 + Date::ticksAt1970};
    };
    master.Set(&YondelDatabasePartial::SpecialWeatherTable,
        {{1, {.startTime = at(start + 60'000), .endTime = at(start + 120'000)}}});
    UserFlagModel::GetCategory(1).Update(1, 1);
    UserFlagModel::GetCategory(7).Update(1, 8);
    UserFlagModel::GetCategory(2).Update(1, 1);
    Show({Feed(Type::info_raid_appearance)});
    const auto rows = [&] {
        Seconds(3.3f);
        std::string names;
        // A row that is neither news nor a raid is taken for the weather.
        for (const Transform* row : Get<UIGrid>("bannerGrid").GetChildList())
            names += row->object.Get<UIBannerManager>()      ? "news "
                     : row->object.Get<FeedBannerRotation>() ? "raid "
                                                             : "weather ";
        return names;
    };
    // One news group lands above the raids and the other below; the names don't tell which.
    EXPECT_EQ(rows(), "news raid news ");
    // Enters the weather's period, which begins 60 seconds after the start. The next step of 61
    // seconds goes beyond its end at 120.
    clock.Pass({60'000});
    EXPECT_EQ(rows(), "news raid news weather ");
    clock.Pass({61'000});
    EXPECT_EQ(rows(), "news raid news ");
}

} // namespace
} // namespace yondel

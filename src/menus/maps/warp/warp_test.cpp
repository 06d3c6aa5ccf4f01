/*
 * Drives the warp model and its windows from the server's side and the player's side. Server
 * messages go in through Receive, taps and answers through Tap and Answer; the results are read
 * from the model, the labels, the dialogs and the requests that Watch collects. The tests share
 * six warp points and a limit of three favourites from the fixture, and each adds the further
 * records it needs, such as region chains, areas or texts.
 */
#include "masterdata/helpers/string_table_helper.h"
#include "menus/maps/register.h"
#include "menus/maps/warp/developer_lists.h"
#include "menus/maps/warp/event_countdown.h"
#include "menus/maps/warp/ui_warp_scene_change_window.h"
#include "menus/maps/warp/warp_point_model.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/field.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using Codes = std::vector<std::uint32_t>;

struct WarpTest : testing::Test, ServerStage {
    WarpTest()
    {
        RegisterMaps();
        master.Settings({{"FAVORITE_YONDEL_WARP_POST_MAX", "3"}});
        // Region and distance disagree here on purpose: 1003 and 1004 have small positions (5 and
        // 1) but lie in regions 3 and 4, while 1001 in region 1 is at 90. Changing a position or
        // region changes the expected orders below.
        master.Set(&YondelDatabase::WarpPointTable,
            {{1000, {.id = 1000, .name = "Test hall", .worldAreaCode = 1, .regionCode = 1, .insteadWarpPointId = 1002}},
                {1001, {.id = 1001, .name = "Mill", .worldAreaCode = 1, .mapPosX = 90, .regionCode = 1}},
                {1002, {.id = 1002, .name = "Ford", .worldAreaCode = 2, .mapPosX = 50, .regionCode = 2}},
                {1003, {.id = 1003, .name = "Far hall", .worldAreaCode = 2, .mapPosX = 5, .regionCode = 3}},
                {1004, {.id = 1004, .name = "Isle", .worldAreaCode = 2, .mapPosX = 1, .regionCode = 4}},
                {1005, {.id = 1005, .name = "Gate", .mapPosX = 70, .regionCode = 1, .ignoreOpenFlag = true}}});
        model.OnSetupReceiver();
    }
    void Activate(const Codes& codes)
    {
        // Each entry costs 7 mana, which tells it apart from points opened by a notice with
        // another cost.
        A2C_response_areamove_candidate_list list;
        for (const std::uint32_t code : codes) list.candidatelist.push_back({code, 7});
        Receive(list);
    }
    WarpPointModel& model = WarpPointModel::Get();
};

// Codes without a record, 77 in the list and 78 in a notice, are dropped. Of the four notices only
// the first one for 1002 is announced: 1001 is already open from the list, and the second 1002 is
// a repeat.
TEST_F(WarpTest, UnknownWarpPointsAreSkippedAndEachPointIsAnnouncedOnce)
{
    Codes opened;
    model.OnReceiveAddWarpPoint.Add(model, [&](const WarpPointData& point) { opened.push_back(point.id); });
    Activate({1001, 77});
    for (const std::uint32_t code : {1001, 1002, 1002, 78}) Receive(A2C_open_warppost{code, 99});
    EXPECT_EQ(opened, Codes{1002});
    ASSERT_EQ(model.ActiveWarpPoints().size(), 2u);
    // Still 7 from the list: the notice for 1001 with 99 doesn't overwrite an open point.
    EXPECT_EQ(model.ActiveWarpPoints()[0].needMana, 7u);
    // 1002 lies in area 2 but is returned for area 1, because 1000 in area 1 names it as its
    // insteadWarpPointId.
    ASSERT_EQ(model.GetActiveInsteadWarpPointListByAreaCode(1).size(), 1u);
    EXPECT_EQ(model.GetActiveInsteadWarpPointListByAreaCode(1)[0].data->id, 1002u);
}

TEST_F(WarpTest, TheNearestWarpPointIsSearchedInTheSameRegionAndThenInConnectedOnes)
{
    master.Set(&YondelDatabasePartial::RegionChainTable, {{1, 2}, {2, 1}, {2, 3, 9, 1, 66}, {1, 4, 9, 1, 3}});
    // This flag opens the chain from region 2 to 3. The one from region 1 to 4 depends on a flag
    // that stays unset, so 1004 is missing from the order below.
    UserFlagModel::GetCategory(9).Update(1, 0b100);
    Codes order;
    for (const auto point : model.PointsNearestTo(1000)) order.push_back(point->id);
    // 1002, 1005 and 1001 follow by position (50, 70, 90). 1003 comes last in spite of its
    // position 5, because region 3 is reached only through region 2.
    EXPECT_EQ(order, (Codes{1000, 1002, 1005, 1001, 1003}));

    Activate({1005, 1001, 1003, 1004});
    // 1005 at 70 would be nearer than 1001 at 90, but the point with ignoreOpenFlag isn't given as
    // an answer, not even when it is itself the target.
    EXPECT_EQ(model.GetNearestActiveWarpPointId(1000), 1001u);
    EXPECT_EQ(model.GetNearestActiveWarpPointId(1005), 1001u);
    // An opened target is its own nearest point, although no open chain leads to its region. An
    // unknown target gives 0.
    EXPECT_EQ(model.GetNearestActiveWarpPointId(1004), 1004u);
    EXPECT_EQ(model.GetNearestActiveWarpPointId(77), 0u);
}

TEST_F(WarpTest, TheAreaDecidesWhetherThePlayerMustConfirmLeaving)
{
    using Button = CommonDialog::ButtonType;
    // A leavePermissionState matters only together with a time limit: 60 alone or state 2 alone
    // lets the player go unasked. With both, state 1 asks and state 2 only tells the player that
    // leaving isn't possible. A dungeonType of 1 asks without any time limit.
    const struct {
        WorldAreaData area;
        std::string question;
        Button answer;
        bool leaves;
    } cases[] = {
        {{.limitTime = 60}, "", {}, true},
        {{.leavePermissionState = 2}, "", {}, true},
        {{.limitTime = 60, .leavePermissionState = 1}, "DIC_FIELD_AREA_LEAVE_CONFIRM_MESSAGE_FORMAT1", Button::YES,
            true},
        {{.limitTime = 60, .leavePermissionState = 2}, "DIC_FIELD_AREA_LEAVE_NOT_ALLOWABLE_MESSAGE", Button::OK, false},
        {{.dungeonType = 1}, "DIC_FIELD_ELITE_AREA_LEAVE_CONFIRM_MESSAGE", Button::NO, false},
    };
    // The cases are taken by value, so that the area can be given its code although the array is
    // const. The same code goes to the player's current area and to the record, which makes
    // ConfirmWarp find this case's area.
    for (std::uint32_t code = 0; auto [area, question, answer, leaves] : cases) {
        UserInfoModel::Get().MasterAreaCode = area.code = ++code;
        master.Set(&YondelDatabase::WorldAreaTable, {{code, area}});
        // Stays empty if the callback is never called, and an empty optional equals neither true
        // nor false, so a missing answer fails the check too.
        std::optional<bool> result;
        WarpPointModel::ConfirmWarp([&](bool goes) { result = goes; });
        Frames(3);
        EXPECT_EQ(DialogKey(), question);
        if (!question.empty()) Answer(answer);
        EXPECT_EQ(result, leaves) << code;
    }
}

TEST_F(WarpTest, FavouritesAreLimitedAndTheirRequestTimesOut)
{
    const auto& entries = Watch<C2A_warppost_favorite_entry>();
    Receive(A2C_response_warppost_favorite{{{1001, 0}, {77, 1}, {1002, 2}}});
    // 1003 isn't a favourite yet, so this leaves the count alone. 77 has no record and isn't
    // counted either, hence 2 of 3, with room for exactly one more.
    model.RequestFavoriteUnRegister(1003);
    EXPECT_EQ(model.GetWarpPointLimitCountString(), "2/ 3");
    EXPECT_TRUE(model.RequestFavoriteRegister(1003));
    EXPECT_FALSE(model.RequestFavoriteRegister(1004));
    Exchange();
    EXPECT_EQ(DialogKey(), "DIC_FAVORITE_POST_STACK_FULL");
    Answer();
    // Only 1003 was sent: a refused registration shows the dialog and makes no request.
    ASSERT_EQ(entries.size(), 1u);
    EXPECT_EQ(entries[0].warppost_code, 1003u);

    platform.device.connection = Network::None;
    // Without a connection the change is refused before the list is touched, so 1001 remains a
    // favourite.
    EXPECT_FALSE(model.RequestFavoriteUnRegister(1001));
    Exchange();
    EXPECT_EQ(DialogKey(), "DIC_ERROR_COMMUNICATION");
    Answer();
    EXPECT_TRUE(model.IsFavorite(1001));

    platform.device.connection = Network::Local;
    model.RequestFavoriteWarpPostInfo();
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    // No reply is given to the request, so the waiting display has to end by itself within these
    // 31 seconds and report the error.
    Seconds(31);
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(DialogKey(), "DIC_ERROR_COMMUNICATION");
}

TEST_F(WarpTest, FavouritesCanBeReorderedEvenIfTheirOrderNumbersHaveGaps)
{
    const auto& changes = Watch<C2A_warppost_favorite_change_order_num>();
    // The reply is unsorted and has gaps. By order number it reads 1001 (2), 1002 (5), 1003 (9),
    // which is Mill, Ford, Far hall.
    const A2C_response_warppost_favorite favorites{{{1003, 9}, {1001, 2}, {1002, 5}}};
    Open(WindowIndex::FavoriteWarpPointListWindow);
    Receive(A2C_response_warppost_favorite{});
    EXPECT_TRUE(Shows("noExistWarpPointObject"));
    Tap("OnClickEditButton");
    Receive(favorites);
    EXPECT_EQ(Texts("warpPointNameLabel"), "Mill, Ford, Far hall");
    const auto hasButton = [this](int row, const char* name) {
        return Utility::FindSceneObject(Find("cellTable").transform.Child(row).object, name)->Active();
    };
    // The first row can't move up and the last can't move down.
    EXPECT_FALSE(hasButton(0, "upperButtonObject") || hasButton(2, "lowerButtonObject"));

    // The first row has no active up button, so the tap reaches the second row, Ford. The two
    // neighbours swap their numbers: Mill gets 5, Ford gets 2, and Far hall keeps 9. That takes
    // two requests, with no renumbering of the rest.
    Tap("upperButtonObject");
    EXPECT_EQ(Texts("warpPointNameLabel"), "Ford, Mill, Far hall");
    ASSERT_EQ(changes.size(), 2u);
    EXPECT_EQ((Codes{changes[0].favorite.warppost_code, changes[0].favorite.order_num,
                  changes[1].favorite.warppost_code, changes[1].favorite.order_num}),
        (Codes{1001, 5, 1002, 2}));

    // Ford is now the first row. Removing it needs a YES, but the row stays in the list with an
    // empty star, so the next tap adds it again without a question.
    Tap("OnClickFavoriteButton");
    Answer(CommonDialog::ButtonType::YES);
    EXPECT_FALSE(model.IsFavorite(1002));
    EXPECT_EQ(Text("limitFavoriteWarpPointMolecularLabel"), "2");
    EXPECT_EQ(Get<UISprite>("favoriteIconSprite").SpriteName(), "notfav_star");
    Tap("OnClickFavoriteButton");
    EXPECT_TRUE(model.IsFavorite(1002));
}

TEST_F(WarpTest, TheWarpIsRequestedWhenTheScreenIsDarkAndARefusalFadesBackIn)
{
    const auto& moves = Watch<C2A_request_areamove>();
    auto& window = Open<UIWarpSceneChangeWindow>();
    window.StartFadeOut(1001);
    // The fade is still running after 0.7 seconds, so nothing may have been sent yet. After 2 more
    // seconds the filter is opaque and exactly one request is out.
    Seconds(0.7f);
    Exchange();
    EXPECT_TRUE(moves.empty());
    Seconds(2);
    Exchange();
    ASSERT_EQ(moves.size(), 1u);
    EXPECT_EQ(moves[0].code, 1001u);
    EXPECT_EQ(Get<UISprite>("filter").Alpha(), 1);
    // The window treats this reply as a refusal: it fades back in and closes within a second.
    Receive(A2C_response_areamove{});
    Seconds(1);
    EXPECT_FALSE(window.IsOpen());
}

TEST_F(WarpTest, AnEventsRemainingTimeIsShownInTheLargestUnitThatFits)
{
    master.Set(&YondelDatabase::StringTable,
        {{"DIC_YONDEL_EVENT_WARP_TIME_END", "over"}, {"DIC_YONDEL_EVENT_WARP_TIME_SECOND", "{0:f0} s"},
            {"DIC_YONDEL_EVENT_WARP_TIME_MINUTE", "{0:f0} min"}, {"DIC_YONDEL_EVENT_WARP_TIME_HOUR", "{0:f0} h"},
            {"DIC_YONDEL_EVENT_WARP_TIME_DAY", "{0} d"}});
    // The limits belong to the smaller unit: 60 is still seconds, 3600 still minutes, 86400 still
    // hours. Minutes and hours are the whole units plus one, so 3600 / 60 + 1 = 61 min and 86400 /
    // 3600 + 1 = 25 h. Days are whole units only: 86401 gives 1 d.
    for (const auto& [seconds, text] : std::map<int, std::string>{
             {0, "over"}, {60, "60 s"}, {61, "2 min"}, {3600, "61 min"}, {86400, "25 h"}, {86401, "1 d"}})
        EXPECT_EQ(EventCountdown::TextFor({seconds * 1000ll}), text);
}

TEST_F(WarpTest, DevelopersCanListAndSearchWarpPointsAndMaps)
{
    master.Set(&YondelDatabase::WorldAreaTable, {{1, {.code = 1, .name = "Vale", .mapRegionCode = 1}}});
    master.Set(&YondelDatabase::MapRegionTable, {{1, {.code = 1, .name = "North"}}});
    auto& points = Open<UIWarpSelectWindow>();
    EXPECT_EQ(Texts("nameLabel"), "デバッグ, North");
    // Hides the debug row, which makes North the first row for the next tap, and also leaves Test
    // hall out of North's points.
    points.HideDebugPoints(true);
    Tap("selectButton");
    EXPECT_TRUE(Texts("nameLabel").ends_with("BACK, Mill"));
    // The search goes beyond the open region and the hidden points: it finds Test hall as well as
    // Far hall.
    points.SearchInput()->SetValue("hall");
    Frames(2);
    EXPECT_TRUE(Texts("nameLabel").ends_with("BACK, Test hall, Far hall"));
    // The first row is now BACK, which leads to the regions again.
    Tap("selectButton");
    EXPECT_EQ(Texts("nameLabel"), "North");
    points.CreateWarpPointsList(1);
    points.GetWarpSelectCell(1001)->OnClickCell();
    EXPECT_FALSE(points.IsOpen());

    master.Set(&YondelDatabase::MapTable, {{.id = 120}, {.id = 321}});
    // Only map 120 has a block, and its names come from the block, the area and the region. Map
    // 321 has none and shows placeholders.
    master.Set(&YondelDatabase::BlockTable, {{1, {.code = 1, .areaCode = 1, .mapId = 120, .blockName = "Yard"}}});
    auto& maps = Open<UIFindWayMapList>();
    std::uint32_t chosen = 0;
    maps.OnSelectedMap = [&](Row<MapInfo> map) { chosen = map->id; };
    EXPECT_EQ(Texts("mapCodeLabel"), "120 North Vale Yard, 321 ???リジョン ???エリア ???ブロック");
    // Only the map's number is searched, not the names beside it. The next search starts from all
    // maps again, and "21" matches a part of 321.
    maps.SearchMapCode("North");
    EXPECT_EQ(Texts("mapCodeLabel"), "");
    maps.SearchMapCode("21");
    Tap("OnClickFind");
    EXPECT_EQ(chosen, 321u);
}

} // namespace
} // namespace yondel

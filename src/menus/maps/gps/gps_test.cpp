/*
 * Tests the GPS windows with a fixed clock, a location service whose state is set by hand and
 * server messages that the tests send themselves. Locate opens the search window on one small map
 * and can feed it a position. The tests then tap handlers by name and check dialogs, labels,
 * requests and the flag's place.
 */
#include "items/icons/ui_item_data_icon.h"
#include "menus/maps/gps/ui_gps_hint_window.h"
#include "menus/maps/gps/ui_gps_list_menu.h"
#include "menus/maps/gps/ui_gps_window.h"
#include "menus/maps/register.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct GpsTest : testing::Test, ServerStage {
    // Both are in milliseconds, now counting from 1970.
    static constexpr std::int64_t now = 1'700'000'000'000, hour = 3'600'000;
    // Latitude falls from 11 at the top to 10 at the bottom, and longitude rises from 20 to 21.
    // One degree therefore spans 800 units across and 400 down.
    static constexpr GpsListTableData town{.code = 1,
        .mapId = 1,
        .mapLtLatitude = 11,
        .mapLtLongitude = 20,
        .mapRbLatitude = 10,
        .mapRbLongitude = 21,
        .mapWidth = 800,
        .mapHeight = 400};

    GpsTest()
    {
        RegisterMaps();
        ServerClock::GetInstance().Set(now);
    }
    // The clock is shared, so it must not stay fixed for the tests that follow.
    ~GpsTest() override { ServerClock::GetInstance().Reset(); }

    // A tick is 100 nanoseconds, so a millisecond is 10'000 of them. The added 9 hours make In(0)
    // the moment `now` as a clock at UTC+9 shows it.
    static Date In(int hours) { return {Date::ticksAt1970 + (now + (9 + hours) * hour) * 10'000}; }
    UIGpsWindow& Locate(std::optional<Location::Position> position)
    {
        auto& window = Open<UIGpsWindow>();
        window.SetUp(&town);
        // These frames let the window start a stopped service before the running state and
        // position are put in place. With a failed service the window already closes here.
        Frames(2);
        if (position) {
            platform.location.status = Location::Status::Running;
            platform.location.position = *position;
        }
        Frames(3);
        return window;
    }
};

TEST_F(GpsTest, ClosingTheWindowInAnyWayEndsTheSearchForThePosition)
{
    const auto& requests = Watch<C2A_request_gps_get_bonus>();
    UIGpsWindow& window = Locate({});
    Tap("OnConfirm");
    EXPECT_TRUE(requests.empty());
    Tap("OnCancel");
    EXPECT_FALSE(window.IsOpen());
    EXPECT_EQ(platform.location.status, Location::Status::Stopped);

    // A disabled service is refused in SetUp, while an enabled one that failed is noticed in
    // OnUpdate. Both ways have to end alike.
    for (const bool isEnabled : {true, false}) {
        platform.location.enabled = isEnabled;
        platform.location.status = Location::Status::Failed;
        Locate({});
        EXPECT_EQ(DialogKey(), "DIC_GPS_MAIN_ORDER_GPS_ON");
        Answer();
        EXPECT_FALSE(window.IsOpen());
        EXPECT_EQ(platform.location.status, Location::Status::Stopped);
    }
}

TEST_F(GpsTest, TheWaitForAGiftEndsWhenTheServerGrantsNoneOrDoesNotAnswer)
{
    const auto& requests = Watch<C2A_request_gps_get_bonus>();
    // Two results other than 0, a 0 with empty lists and no answer at all must lead to the same
    // dialog.
    for (const std::optional<std::uint32_t> result : {std::optional(160u), std::optional(5u), std::optional(0u), {}}) {
        UIGpsWindow& window = Locate({{10.25f, 20.5f}});
        Tap("OnConfirm");
        EXPECT_TRUE(CommunicationWaiting::IsWaiting());
        // Without a result, 31 seconds pass so that the wait runs out by itself.
        if (result)
            Receive(A2C_response_gps_get_bonus{*result});
        else
            Seconds(31);
        EXPECT_FALSE(CommunicationWaiting::IsWaiting() || window.IsOpen());
        EXPECT_EQ(DialogKey(), "DIC_GPS_MAIN_RESPONSE_FAILE");
        Answer();
    }
    // One request for each round shows that SetUp lets a newly opened window ask again.
    ASSERT_EQ(requests.size(), 4u);
    EXPECT_EQ(std::pair(requests[0].latitude, requests[0].longitude), std::pair(10.25f, 20.5f));
}

TEST_F(GpsTest, APointerAtTheMapsEdgeShowsAPositionOutsideOfIt)
{
    Locate({{10.25f, 20.5f}});
    const Transform& flag = Find("spriteFlagRoot").transform;
    EXPECT_EQ(Vec2(flag.LocalPosition()), Vec2(400, -300));
    EXPECT_TRUE(Shows("spriteFlag"));
    // Longitude 25 would lie at x = 800 * 5 = 4000. The flag is held at 830, which is 30 beyond
    // the map's width.
    platform.location.position = {10.25f, 25};
    Frames();
    EXPECT_EQ(Vec2(flag.LocalPosition()), Vec2(830, -300));
    EXPECT_TRUE(Shows("spriteFlagBg") && !Shows("spriteFlag"));
    // The pointer's tip is at its lower end, so its down direction has to face right.
    EXPECT_TRUE(Near(-flag.Up(), rightAxis, 0.001f));
}

TEST_F(GpsTest, EventsAndHintsShowTheirPeriodsAndAnEventWithoutAPageCanStillBeClosed)
{
    const auto event = [](const char* title, int listedUntil, int from, int until) {
        return GpsListTableData{.title = title,
            .viewType = 1,
            .viewStartAt = In(-9),
            .viewEndAt = In(listedUntil),
            .getStartAt = In(from),
            .getEndAt = In(until)};
    };
    // "Gone" left the list an hour ago and must be missing although its reward period still runs.
    // "Soon" starts in an hour and "Past" ended an hour ago.
    master.Set(&YondelDatabasePartial::GpsListTable,
        {event("Soon", 9, 1, 2), event("Gone", -1, 0, 9), event("Past", 9, -2, -1)});
    Open<UIGpsListMenu>();
    EXPECT_EQ(Texts("labelTitle"), "Soon, Past");
    EXPECT_EQ(
        Texts("labelInfo"), TextOf("DIC_GPS_LISTCELL_INFO_BEFORE") + ", " + TextOf("DIC_GPS_LISTCELL_INFO_AFTER"));
    Tap("OnClickMe");
    Tap("OnClose");
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::GpsDetailInfoBase));

    const auto hint = [](std::uint32_t spot, std::uint32_t viewType, int from) {
        return GpsHintTableData{.gpsListCode = 1,
            .gpsGiveCode = spot,
            .viewType = viewType,
            .getStartAt = In(from),
            .getEndAt = In(from + 2)};
    };
    // Spot 1 is received and spot 2 is running without dates, so neither shows a limit. Spot 3
    // shows the general text, spot 4 its start, and the last row belongs to another event.
    master.Set(&YondelDatabasePartial::GpsHintTable,
        {hint(1, 1, -1), hint(2, 0, -1), hint(3, 0, 1), hint(4, 1, 1), {.gpsListCode = 2}});
    Open<UIGpsHintWindow>().Setup(&town);
    Receive(A2C_response_gps_give_list{{1}});
    EXPECT_EQ(Texts("objGot"), "Found");
    EXPECT_EQ(
        Texts("labelLimit"), TextOf("DIC_GPS_HINT_CELL_LIMIT") + ", " + TextOf("DIC_GPS_HINT_CELL_NOT_START_TIME"));
}

} // namespace
} // namespace yondel

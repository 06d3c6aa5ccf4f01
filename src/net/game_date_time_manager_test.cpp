/*
 * Checks how server time becomes a game calendar and when the client asks for that time again. The
 * first test hands times to the manager directly. The second runs it frame by frame against a test
 * server, whose answers put the calendar at a known minute.
 */
#include "net/game_date_time_manager.h"

#include "core/game_time.h"
#include "engine/scene.h"
#include "engine/text.h"
#include "net/messages.h"
#include "net/test_server.h"
#include "protocol/session.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

std::string Shown(const GameDateTimeManager& calendar)
{
    return Format("{0}/{1}/{2} {3:00}:{4:00}", calendar.NowYear(), calendar.NowMonth(), calendar.NowDay(),
        calendar.NowHour(), calendar.NowMinute());
}

TEST(GameDateTimeManager, ConvertsRealTimeToGameTimeByTheLengthOfAGameMinute)
{
    GameDateTimeManager calendar;
    EXPECT_EQ(Shown(calendar), "1/1/1 00:00");
    // Elapsed milliseconds divided by the minute rate give whole game minutes: 1'800'000 / 2500 =
    // 720, which is 12:00. 518'400'000 / 1000 = 518'400 minutes fill 360 days, so a year is twelve
    // months of 30 days. A rate of zero leaves the calendar at its start.
    const struct {
        std::uint64_t minuteRate, elapsed;
        const char* shown;
    } cases[] = {
        {2500, 1'800'000, "1/1/1 12:00"},
        {1000, 1'439'999, "1/1/1 23:59"},
        {1000, 1'440'000, "1/1/2 00:00"},
        {1000, 518'400'000 - 1, "1/12/30 23:59"},
        {1000, 518'400'000, "2/1/1 00:00"},
        {0, 5000, "1/1/1 00:00"},
    };
    for (const auto& [minuteRate, elapsed, shown] : cases) {
        calendar.SyncServerDateTime({.servertime = 7000, .minuterate = minuteRate}, 7000 + elapsed);
        EXPECT_EQ(Shown(calendar), shown);
    }
    calendar.SyncServerDateTime({.servertime = 0, .minuterate = 1000}, 999'999'999);
    // Set drops the date reached by the synchronization, so 6:30 plus 2:00 minus 0:45 is 7:45 on
    // the first day.
    calendar.Set(6, 30);
    calendar.AddHour(2);
    calendar.SubtractMinutes(45);
    EXPECT_EQ(Shown(calendar), "1/1/1 07:45");
}

TEST(GameDateTimeManager, RequestsTheTimeEveryTenSecondsUnlessPaused)
{
    TestServer server;
    server.Connect();
    int requests = 0;
    server.On<C2A_request_gametime>([&](const auto&) {
        ++requests;
        server.Send(A2C_response_gametime{{.servertime = GameTime::Now().time - 60'000, .minuterate = 1000}});
    });
    Scene scene;
    GameDateTimeManager calendar;
    calendar.InitializeManager();
    const auto frames = [&](int count) {
        while (count-- > 0) {
            scene.Frame(0.25f);
            calendar.Update();
        }
        server.Exchange();
        return std::exchange(requests, 0);
    };
    EXPECT_EQ(frames(4), 0) << "nothing is requested before the first synchronization";
    calendar.SendRequestGametime();
    server.Exchange();
    EXPECT_EQ(Shown(calendar), "1/1/1 01:00");
    requests = 0;
    EXPECT_EQ(frames(1), 1);
    // 40 frames of 0.25 seconds make exactly ten seconds, which isn't enough yet; the next frame
    // requests.
    EXPECT_EQ(frames(40), 0);
    EXPECT_EQ(frames(1), 1);
    calendar.SendRequestGametime();
    calendar.Pause = true; // before the server answers
    const std::uint64_t before = calendar.MilliSeconds();
    // In 25 seconds only the explicit request arrives, and its answer doesn't move the paused
    // calendar.
    EXPECT_EQ(frames(100), 1);
    EXPECT_EQ(calendar.MilliSeconds(), before);
}

} // namespace
} // namespace yondel

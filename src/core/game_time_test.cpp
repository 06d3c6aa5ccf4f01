/*
 * Checks the clocks with a manual device clock, whose uptime and date can be moved separately.
 */
#include "core/game_time.h"

#include "engine/device_clock.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(GameTime, FollowsTheServersClockEvenIfTheDevicesDateChanges)
{
    ManualClock clock;
    ServerClock& server = ServerClock::GetInstance();
    server.Reset();
    EXPECT_FALSE(server.HasInitialized());
    server.Set(1'000'000);
    clock.Pass({1500});
    // Moves the date but not the uptime, so only the 1500 ms above may count.
    clock.now = clock.now + TimeSpan{3'600'000}; // the player changes the device's date
    EXPECT_EQ(GameTime::Now(), GameTime(1'001'500));
    // The unsigned difference wraps around, and the cast to signed turns it into -2500 ms.
    EXPECT_EQ((GameTime(1000) - GameTime(3500)).TotalSeconds(), -2.5);
}

TEST(GameTime, BattleTimeCanRunFasterThanTheServersClockButNotSlower)
{
    ManualClock clock;
    ServerClock::GetInstance().Set(1'000'000);
    // In the first case 10 s have passed since the timestamp, and doubling adds another 10 s. A
    // scale of 0.5 would take time away, which AddSeconds ignores.
    const struct {
        std::uint64_t timestamp;
        float scale;
        std::uint64_t expected;
    } cases[] = {
        {990'000, 2.0f, 1'010'000}, {990'000, 0.5f, 1'000'000}, {990'000, 1.0f, 1'000'000}, {0, 2.0f, 1'000'000},
        {1'000'050, 2.0f, 1'000'000}, // the faster time has begun on the server, but not yet on our clock
    };
    for (const auto& [timestamp, scale, expected] : cases) {
        GameTime::SetBattleTimeScaler(timestamp, scale);
        EXPECT_EQ(GameTime::BattleNow().time, expected) << timestamp << " x" << scale;
    }
    // The scale is shared by the whole program and would carry over into other tests.
    GameTime::SetBattleTimeScaler(0, 1);
}

TEST(GameTime, AddsOnlyPositiveAmountsAndLimitsUnixSecondsTo32Bits)
{
    GameTime time(5000);
    // Nothing for -5, then 1000 ms with the half cut off, then 30,000 ms.
    EXPECT_EQ(time.AddSeconds(-5).AddSeconds(1.0005).AddMinuites(0.5).time, 36'000u);
    EXPECT_EQ(GameTime::DateToUnix(Calendar(1969, 12, 31, 23).Instant(Zone::Utc)), 0u);
    EXPECT_EQ(GameTime::DateToUnix(Calendar(2200, 1, 1).Instant(Zone::Utc)), UINT32_MAX);
}

TEST(LocalTime, RunsOnFromAnAdjustedTimeUntilItIsReset)
{
    ManualClock clock(DateTime{5000});
    // Stores a shift of 95,000 ms, which is added to the running clock: 6000 becomes 101,000.
    LocalTime::AdjustTime(DateTime{100'000});
    clock.Pass({1000});
    EXPECT_EQ(LocalTime::Now(), DateTime{101'000});
    LocalTime::ResetAdjustTime();
    EXPECT_EQ(LocalTime::Now(), DateTime{6000});
}

} // namespace
} // namespace yondel

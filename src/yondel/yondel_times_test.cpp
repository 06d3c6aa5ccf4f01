/*
 * Checks the time arithmetic behind content reminders, feeding jobs and mana recovery at its
 * borders. Times are in milliseconds, and expected values are worked out from fixed instants, so
 * the results do not depend on when the tests run.
 */
#include "masterdata/testing/test_master.h"
#include "yondel/content_reminders.h"
#include "yondel/parts/feed_timer_info.h"
#include "yondel/yondel_mana.h"
#include <gtest/gtest.h>

namespace yondel {

namespace {

constexpr std::uint64_t hour = 3'600'000, day = 24 * hour;

TEST(ContentReminders, DaysBeginAtMidnightInTheServersTimeZone)
{
    TestMaster master;
    master.Settings({{"TIME_DIFFERENCE_TO_GREENWICH", "9"}});
    constexpr int wednesday = 3;
    const auto midnight = static_cast<std::uint64_t>(Calendar(2023, 11, 15).Instant(Zone::Japan).milliseconds);
    // The next day or Wednesday is strictly later than now: one millisecond before midnight gives
    // that midnight, while midnight itself gives the following day and the following week.
    const struct {
        std::uint64_t now, nextDay, nextWednesday;
    } cases[] = {{midnight - 1, midnight, midnight}, {midnight, midnight + day, midnight + 7 * day},
        {midnight + 23 * hour, midnight + day, midnight + 7 * day}, {midnight - 3 * day, midnight - 2 * day, midnight}};
    for (const auto& [now, nextDay, nextWednesday] : cases) {
        EXPECT_EQ(ContentReminders::FindNextDay(now), nextDay) << now;
        EXPECT_EQ(ContentReminders::FindNextDate(now, wednesday, 0), nextWednesday) << now;
    }
    // At one o'clock on Wednesday, five o'clock is still ahead, so the same day counts.
    EXPECT_EQ(ContentReminders::FindNextDate(midnight + hour, wednesday, 5), midnight + 5 * hour);
}

TEST(FeedTimerInfo, JobCompletesAfterItsEndAndStaysComplete)
{
    FeedTimerInfo timer(1000, 3000, 2000);
    EXPECT_EQ(timer.LerpTime(999), 0);
    // 500 of 2000 milliseconds have passed.
    EXPECT_EQ(timer.LerpTime(1500), 0.25f);
    EXPECT_EQ(timer.LerpTime(3000), 1);
    EXPECT_FALSE(timer.IsCompleted);
    // Completion needs a time after the end; 3000 itself was not enough. New times set afterwards
    // must not undo it.
    timer.LerpTime(3001);
    timer.UpdateFeedTimeInfo(9000, 1000);
    timer.LerpTime(3002);
    EXPECT_TRUE(timer.IsCompleted);
    // A job without duration counts as fully elapsed, with no division by zero.
    EXPECT_EQ(FeedTimerInfo(5, 5, 0).LerpTime(5), 1);
}

TEST(YondelMana, ManaRecoversEvenlyUpToItsMaximum)
{
    ServerClock::GetInstance().Set(100 * day);
    const auto now = [](std::uint32_t stored, std::uint64_t from, std::uint64_t until) {
        YondelMana mana;
        mana.Set({.mana = stored, .maxmana = 120, .based_at = from, .recovery_time = until});
        return mana.Now();
    };
    // Day 100 is halfway from 99 to 101, so half of the missing 100 is added to 20.
    EXPECT_EQ(now(20, 99 * day, 101 * day), 70u);
    EXPECT_EQ(now(20, 98 * day, 99 * day), 120u);
    // An end time of 0 lies in the past and therefore means fully recovered.
    EXPECT_EQ(now(20, 99 * day, 0), 120u);
    EXPECT_EQ(now(150, 99 * day, 101 * day), 150u);
    EXPECT_EQ(now(20, 101 * day, 102 * day), 20u) << "this device's idea of the servers' time may lag behind them";
    // Keeps the fixed clock from reaching other tests.
    ServerClock::GetInstance().Reset();
}

} // namespace

} // namespace yondel

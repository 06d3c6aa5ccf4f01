/*
 * Checks conversions between zones, including summer time and instants before 1970, and that
 * parsing refuses malformed or impossible dates.
 */
#include "engine/date_time.h"

#include <cstdlib>
#include <ctime>
#include <gtest/gtest.h>

namespace engine {
namespace {

constexpr auto pattern = "yyyy/MM/dd HH:mm:ss";

TEST(Calendar, ConvertsAnInstantToTheLocalTimeOfEachZone)
{
    // Five hours behind UTC, with summer time from the second Sunday of March to the first of
    // November; the result then doesn't depend on the machine's own zone.
    setenv("TZ", "EST5EDT,M3.2.0,M11.1.0", 1);
    tzset();
    const DateTime instant = Calendar(2020, 1, 1).Instant(Zone::Japan);
    EXPECT_EQ(instant, Calendar(2019, 12, 31, 15).Instant(Zone::Utc));
    EXPECT_EQ(Calendar(instant, Zone::Local).Text(pattern), "2019/12/31 10:00:00");
    // 1 January 2020 was a Wednesday.
    EXPECT_EQ(Calendar(instant, Zone::Japan).dayOfWeek, 3);
    const DateTime summer = Calendar(2040, 7, 1, 12).Instant(Zone::Local);
    EXPECT_EQ(Calendar(summer, Zone::Utc).Text(pattern), "2040/07/01 16:00:00");
    EXPECT_EQ(Calendar(DateTime{-1}, Zone::Utc).Text(pattern), "1969/12/31 23:59:59");
    unsetenv("TZ");
    tzset();
}

TEST(Calendar, ParsesOnlyValidDates)
{
    EXPECT_EQ(Calendar::Parse("202002291305", "yyyyMMddHHmm")->Text(pattern), "2020/02/29 13:05:00");
    // In turn: no leap year, month 13, too short, a space for a digit, too long, hour 24 with
    // minute 60.
    for (const char* wrong :
        {"202102291305", "202013011305", "2020010113", "20200101 305", "2020010113055", "202001012460"})
        EXPECT_FALSE(Calendar::Parse(wrong, "yyyyMMddHHmm")) << wrong;
}

} // namespace
} // namespace engine

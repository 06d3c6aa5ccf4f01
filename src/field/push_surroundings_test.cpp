/*
 * Checks the two callbacks that depend on master data: the opening hours of duels and the dated
 * notices. Both tests fill a TestMaster with a few rows and read them back through
 * PushSurroundings. The duel test also moves the server's clock and sets a user flag, so the order
 * of its steps matters.
 */
#include "field/push_surroundings.h"

#include "core/game_time.h"
#include "masterdata/testing/test_master.h"
#include "player/user_flag_model.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

/// A time in Japan in March 2020, of which the 3rd is a Tuesday.
DateTime At(int day, int hour, int minute = 0) { return Calendar(2020, 3, day, hour, minute).Instant(Zone::Japan); }

TEST(PushSurroundings, PushNotificationsKnowWhenDuelsAreOpenOrOpenNext)
{
    using Slot = DuelOpenHourDefaultTableData::DuelOpenTimeData;
    TestMaster master;
    const auto row = [&](std::string_view key, std::initializer_list<std::string_view> texts) {
        return masterdata::Entry<std::string_view, List<std::string_view>>{key, master.Rows<std::string_view>(texts)};
    };
    // The 30 and 4 are the same numbers that UpdateBit gets below; this row leads the tutorial's
    // key to that bit.
    master.Set(&YondelDatabase::GameSettings,
        {row(UserFlagKey::CategorySnario, {"1"}), row(UserFlagKey::IndexAndKeyTutorialDuel, {"30", "4"})});
    const auto slots = [&](std::initializer_list<Slot> list) { return master.Rows<Slot>(list); };
    // The expectations below use the first row on Tuesday the 3rd, from 12 to 14, and the second
    // on Wednesday the 4th, from 9 to 10.
    master.Set(&YondelDatabase::DuelOpenHourDefaultTable,
        {{.dayKind = 2, .duelOpenTimes = slots({{12, 14}})}, {.dayKind = 3, .duelOpenTimes = slots({{9, 10}})}});
    // Replaces the weekly hours on Thursday the 5th.
    master.Set(&YondelDatabase::DuelOpenHourDayTable,
        {{.year = 2020, .month = 3, .day = 5, .duelOpenTimes = slots({{20, 21}})}});
    // The season covers the 1st to the 6th, so the 10th lies outside it.
    master.Set(&YondelDatabasePartial::NewDuelSeasonTable, {{1, {.seasonId = 1,
                                                                    .colosseumType = 2,
                                                                    .startYear = 2020,
                                                                    .startMonth = 3,
                                                                    .startDay = 1,
                                                                    .endYear = 2020,
                                                                    .endMonth = 3,
                                                                    .endDay = 6}}});

    const LocalPushManager::Surroundings game = PushSurroundings();
    // Sets the server's clock to `now` and turns the answer into a short text: "03 12" means that
    // the next opening is on the 3rd at 12 in Japan.
    const auto opening = [&](DateTime now, bool isEvent = false) -> std::string {
        ServerClock::GetInstance().Set(static_cast<std::uint64_t>(now.milliseconds));
        const auto duel = game.duel(isEvent);
        if (!duel) return "no duels";
        if (duel->isOpen) return "open";
        return duel->next ? Calendar(*duel->next, Zone::Japan).Text("dd HH") : "not known";
    };
    // Must run before the flag is set in the next line.
    EXPECT_EQ(opening(At(3, 12)), "no duels") << "the tutorial comes first";
    UserFlagModel::GetCategory(UserFlagKey::CategorySnario).UpdateBit(30, 4, true);
    EXPECT_EQ(opening(At(3, 12)), "open");
    EXPECT_EQ(opening(At(3, 11)), "03 12");
    // The closing hour no longer counts as open, so at 14 the answer is already the next day's
    // opening.
    EXPECT_EQ(opening(At(3, 14)), "04 09");
    EXPECT_EQ(opening(At(4, 12)), "05 20") << "a date with hours of its own";
    EXPECT_EQ(opening(At(5, 9)), "05 20");
    // The last slot of the 5th is over, and the tables have no hours for the 6th, though the
    // season still runs.
    EXPECT_EQ(opening(At(5, 22)), "not known");
    EXPECT_EQ(opening(At(10, 12)), "not known") << "no season";
    EXPECT_EQ(opening(At(3, 12), true), "not known") << "the event has hours of its own";
    ServerClock::GetInstance().Reset();
    // The tutorial's flag is still set here, so the missing time alone causes the empty result.
    EXPECT_FALSE(game.duel(false)) << "the server's time is still unknown";
}

TEST(PushSurroundings, PushNotificationsIncludeTheDatedOnesOfTheMasterData)
{
    const LocalPushManager::Surroundings game = PushSurroundings();
    // Must come before the TestMaster is made: without master data the result is nullopt instead
    // of an empty list.
    EXPECT_FALSE(game.dayNotices());
    TestMaster master;
    master.Set(&YondelDatabase::DayLocalPushTable, {{.badge_num = 3,
                                                       .title = "Hi",
                                                       .description = "x",
                                                       .year = 2020,
                                                       .month = 3,
                                                       .day = 4,
                                                       .hour = 5,
                                                       .minite = 6}});
    const auto notices = game.dayNotices();
    ASSERT_EQ(notices.value().size(), 1u);
    EXPECT_EQ(notices->front().title, "Hi");
    // The due time keeps the numbers of the row as they are, without a shift between time zones.
    EXPECT_EQ(notices->front().due.Text("yyyy/MM/dd HH:mm"), "2020/03/04 05:06");
}

} // namespace
} // namespace yondel

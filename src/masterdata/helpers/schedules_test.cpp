/*
 * Checks how the master data helpers choose rows by time and how they work out rates, remaining
 * times and rankings. Each test builds its own TestMaster, fills the tables it needs with Set and
 * then calls static helpers, which read the data through Master(). On produces the dates stored in
 * the tables and At the instants to ask for, so a period that starts On(5) is compared with At(5).
 * Many checks sit exactly on a boundary, because the helpers differ in whether the end still
 * belongs to a period.
 */
#include "masterdata/dates.h"
#include "masterdata/helpers/arena_table_helper.h"
#include "masterdata/helpers/boss_table_helper.h"
#include "masterdata/helpers/campaign_table_helper.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/testing/test_master.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

/// A date in March 2020, as the master data holds it.
Date On(int day, int hour = 0)
{
    // A tick is 100 nanoseconds, so a millisecond has 10,000. Utc keeps the clock reading
    // unshifted in the stored value; the helpers then read it as Japanese time, which is why On(2,
    // 20) comes back as At(2, 20).
    return {Date::ticksAt1970 + (Calendar(2020, 3, day, hour).Instant(Zone::Utc).milliseconds) * 10'000};
}
/// The instant of a date and time in March 2020 in Japan.
DateTime At(int day, int hour = 0, int minute = 0, int second = 0)
{
    // Japan is nine hours ahead of UTC, so At(1, 12) is 03:00 UTC on the 1st.
    return Calendar(2020, 3, day, hour, minute, second).Instant(Zone::Japan);
}

TEST(Campaigns, AdjacentPeriodsWithTheSameRateCountAsOne)
{
    TestMaster master;
    // Campaigns 1 and 2 agree in type, rate and value, so their periods may be joined. Campaign 3
    // differs only in its value and campaign 4 in its type.
    master.Set(
        &YondelDatabasePartial::CampaignTable, {{.Code = 1, .Type = CampaignType::Skill, .Rate = 50, .Value = 7},
                                                   {.Code = 2, .Type = CampaignType::Skill, .Rate = 50, .Value = 7},
                                                   {.Code = 3, .Type = CampaignType::Skill, .Rate = 50, .Value = 8},
                                                   {.Code = 4, .Type = CampaignType::Duel, .Rate = 50}});
    const auto endAt = [](int day, int hour, std::uint64_t value = 7) {
        return CampaignTableHelper::GetCampaignEndTime(At(day, hour), 50, CampaignType::Skill, value);
    };
    // The rows are deliberately out of order: the period that continues campaign 1 stands before
    // it, so joining can't rely on the table's order.
    master.Set(&YondelDatabasePartial::CampaignScheduleTable,
        {{.Code = 2, .ActivateAt = On(1, 20), .ExpiredAt = On(2, 20)},
            {.Code = 1, .ActivateAt = On(1, 10), .ExpiredAt = On(1, 20)},
            {.Code = 1, .ActivateAt = On(5), .ExpiredAt = On(9)}, {.Code = 2, .ActivateAt = On(6), .ExpiredAt = On(7)},
            {.Code = 1, .ActivateAt = On(9, 1), .ExpiredAt = On(10)}});
    EXPECT_EQ(endAt(1, 12), At(2, 20)); // the second period begins as the first ends
    // The first instant of a period already counts.
    EXPECT_EQ(endAt(1, 10), At(2, 20));
    // The final instant still counts too, unlike in the duel and guild mission tests below.
    EXPECT_EQ(endAt(2, 20), At(2, 20));
    EXPECT_EQ(endAt(3, 0), std::nullopt);
    // the period until the 7th lies within this one; the last begins an hour too late
    EXPECT_EQ(endAt(6, 12), At(9));
    EXPECT_EQ(endAt(1, 12, 8), std::nullopt); // campaign 3 has no schedule
    // Joining affects only the end time. The list still holds campaigns 1 and 2 separately, as
    // both are running at noon on the 6th.
    EXPECT_EQ(CampaignTableHelper::GetNowCampaignDataList(At(6, 12)).size(), 2u);
}

TEST(Campaigns, ApplyRatesWithoutOverflowAndShowTheDiscountAndTheRemainingTime)
{
    EXPECT_EQ(CampaignTableHelper::GetRateAppliedValue(1234u, 50), 617u);
    // 3,000,000,000 times 100 doesn't fit in 32 bits, so the product needs a wider type than the
    // argument.
    EXPECT_EQ(CampaignTableHelper::GetRateAppliedValue(3'000'000'000u, 100), 3'000'000'000u);
    // The exact result is -3.5; the fraction is dropped towards zero, not rounded down to -4.
    EXPECT_EQ(CampaignTableHelper::GetRateAppliedValue(std::int64_t{-7}, 50), -3);
    // Even 64 bits are too few for this product, yet a rate of 100 must return the value
    // unchanged.
    EXPECT_EQ(CampaignTableHelper::GetRateAppliedValue(~std::uint64_t{0}, 100), ~std::uint64_t{0});

    TestMaster master;
    master.Set(&YondelDatabase::StringTable,
        {{"DIC_COLOSSEUMMENU_DAYS", "{0}d"}, {"DIC_COLOSSEUMMENU_HOURS", "{0}h"}, {"DIC_COLOSSEUMMENU_MINUTES", "{0}m"},
            {"DIC_CAMPAIGN_TIME_LIMIT_OVER", "over"}, {"DIC_CAMPAIGN_DISCOUNT", "{0}.{1}"}});
    // Only the largest unit is shown, rounded down: 97,200 seconds are 27 hours and give "1d",
    // while 10,799 are one second short of three hours and give "2h". Less than a minute is still
    // "0m"; only zero and negative times are over.
    const struct {
        int seconds;
        const char* text;
    } cases[] = {{97'200, "1d"}, {10'799, "2h"}, {119, "1m"}, {45, "0m"}, {0, "over"}, {-90'000, "over"}};
    for (const auto& one : cases) EXPECT_EQ(CampaignTableHelper::GetTimeLimitString({one.seconds * 1000}), one.text);
    // The rate is the percentage that remains to be paid. 75 leaves a discount of 25, whose two
    // digits fill the two placeholders.
    EXPECT_EQ(CampaignTableHelper::GetDiscountString(75), "2.5");
}

TEST(Duels, FindsTheCurrentPreviousAndNextSeason)
{
    TestMaster master;
    const auto season = [](std::uint32_t id, int startDay, int endDay, int endHour) {
        return NewDuelSeasonData{.seasonId = id,
            .colosseumType = 2,
            .startYear = 2020,
            .startMonth = 3,
            .startDay = startDay,
            .startHour = 12,
            .endYear = 2020,
            .endMonth = 3,
            .endDay = endDay,
            .endHour = endHour};
    };
    // The first two seasons overlap from the 5th to the 6th. Season 14 has another type and no
    // dates, so it must not turn up in the queries for type 2.
    master.Set(&YondelDatabasePartial::NewDuelSeasonTable,
        {{1, season(11, 1, 10, 0)}, {2, season(12, 5, 6, 18)}, {3, season(13, 20, 25, 0)},
            {4, {.seasonId = 14, .colosseumType = 6}}});
    using Helper = NewDuelSeasonTableHelper;
    // A missing row becomes an empty record, so an id of 0 below means that no season was found.
    const auto id = [](Row<NewDuelSeasonData> row) { return OrEmpty(row).seasonId; };
    EXPECT_EQ(id(Helper::GetNowSeason(At(1, 11, 59, 59), 2)), 0u);
    EXPECT_EQ(id(Helper::GetNowSeason(At(1, 12), 2)), 11u);
    EXPECT_EQ(id(Helper::GetNowSeason(At(10, 23, 59, 59), 2)), 11u); // hour 0 is the end of the day
    EXPECT_EQ(id(Helper::GetNowSeason(At(11), 2)), 0u);
    // Seasons 11 and 12 are both running at this instant; the one with the later start is
    // expected.
    EXPECT_EQ(id(Helper::GetBeforeSeason(At(6), 2)), 12u);
    EXPECT_EQ(id(Helper::GetNextSeason(At(6), 2)), 13u);
    // A season still counts as the next one at the very instant it starts, although GetNowSeason
    // includes that instant as well.
    EXPECT_EQ(id(Helper::GetNextSeason(At(20, 12), 2)), 13u);
    EXPECT_EQ(id(Helper::GetNextSeason(At(21), 2)), 0u);
}

TEST(Duels, OpeningHoursOfADateReplaceThoseOfTheWeekday)
{
    using Slot = DuelOpenHourDefaultTableData::DuelOpenTimeData;
    TestMaster master;
    const auto slots = [&](std::initializer_list<Slot> list) { return master.Rows<Slot>(list); };
    // The 3rd of March 2020 is a Tuesday.
    master.Set(
        &YondelDatabase::DuelOpenHourDefaultTable, {{.dayKind = 2, .duelOpenTimes = slots({{5, 5}, {20, 0}, {12, 14}})},
                                                       {.dayKind = 3, .duelOpenTimes = slots({{4, 4}, {9, 10}})}});
    // The 10th is a Tuesday and the 11th a Wednesday, so both dates compete with a default row
    // above.
    master.Set(&YondelDatabase::DuelOpenHourDayTable,
        {{.year = 2020, .month = 3, .day = 10, .duelOpenTimes = slots({{5, 5}, {8, 9}})},
            {.year = 2020, .month = 3, .day = 11, .duelOpenTimes = slots({{0, 0}})}});
    constexpr auto duel = enum_colosseum_type::duel, event = enum_colosseum_type::duel_event;
    DateTime until, next;

    EXPECT_TRUE(DuelOpenHourDefaultTableHelper::GetOpenTime(At(3, 12), until, next, duel));
    // The reported end is the last open second, not the full hour at which the period from 12 to
    // 14 closes.
    EXPECT_EQ(until, At(3, 13, 59, 59));
    EXPECT_FALSE(DuelOpenHourDefaultTableHelper::GetOpenTime(At(3, 4), until, next, duel));
    // The period from 20 to 0 is listed before this one, so the next opening is the earliest by
    // time rather than the first in the list.
    EXPECT_EQ(next, At(3, 12)); // a period from 5 to 5 is never open
    EXPECT_FALSE(DuelOpenHourDefaultTableHelper::GetOpenTime(At(3, 14), until, next, duel));
    EXPECT_EQ(next, At(3, 20));
    // An end hour of 0 stands for midnight at the end of the day, so the period that starts at 20
    // includes the last second.
    EXPECT_TRUE(DuelOpenHourDefaultTableHelper::GetOpenTime(At(3, 23, 59, 59), until, next, duel));
    EXPECT_FALSE(DuelOpenHourDefaultTableHelper::GetOpenTime(At(4, 12), until, next, duel));
    EXPECT_EQ(next, At(4, 12)); // no opening left today
    // The hours that open duels at this same instant don't open the event.
    EXPECT_FALSE(DuelOpenHourDefaultTableHelper::GetOpenTime(At(3, 12), until, next, event));
    EXPECT_TRUE(DuelOpenHourDefaultTableHelper::GetTomorrowData(At(3, 23), next, duel));
    // The search for tomorrow skips Wednesday's empty period from 4 to 4 as well.
    EXPECT_EQ(next, At(4, 9));
    // Tomorrow is a Thursday here, for which the table has no row.
    EXPECT_FALSE(DuelOpenHourDefaultTableHelper::GetTomorrowData(At(4, 1), next, duel));

    EXPECT_TRUE(DuelOpenHourDayTableHelper::GetTodayData(At(10), duel));
    EXPECT_FALSE(DuelOpenHourDayTableHelper::GetTodayData(At(9, 23, 59, 59), duel));
    EXPECT_FALSE(DuelOpenHourDayTableHelper::GetOpenTime(At(10, 4), until, next, duel));
    EXPECT_EQ(next, At(10, 8));
    EXPECT_TRUE(DuelOpenHourDayTableHelper::GetTomorrowData(At(9, 1), next, duel));
    EXPECT_EQ(next, At(10, 8));
    // By 22:00 the 10th has no opening left, and the 11th has its own row without usable hours.
    // The default Wednesday opening at 9 must not be offered, so the time asked for comes back.
    EXPECT_EQ(DuelHours::At(At(10, 22), duel).until, At(10, 22)) << "the date's hours replace those of the Wednesday";
}

TEST(Bosses, FindsRunningBossesAndTowersAndTheRewardForTheHighestScore)
{
    TestMaster master;
    // The code decides the type: 999,999 is still found as a daily boss, while 1,000,000 is found
    // as an area boss.
    master.Set(&YondelDatabase::DailyBossScheduleTable,
        {{.code = 10, .dailybosscode = 1, .beginAt = 100, .endAt = 200},
            {.code = 999'999, .dailybosscode = 2, .beginAt = 150, .endAt = 200},
            {.code = 1'000'000, .dailybosscode = 1, .beginAt = 0, .endAt = 500},
            {.code = 20, .dailybosscode = 1, .beginAt = 300, .endAt = 400}});
    using Daily = DailyBossTableHelper;
    // Two daily schedules include 200, their shared last instant; the one that began later is
    // expected.
    EXPECT_EQ(Daily::GetCurrentScheduleData(200, BossType::Daily)->code, 999'999u);
    EXPECT_EQ(Daily::GetCurrentScheduleData(100, BossType::Daily)->code, 10u);
    EXPECT_FALSE(Daily::GetCurrentScheduleData(201, BossType::Daily));
    EXPECT_EQ(Daily::GetCurrentScheduleData(201, BossType::Area)->code, 1'000'000u);
    EXPECT_EQ(Daily::GetPreviousScheduleData(160, 1, BossType::Daily)->code, 20u);
    EXPECT_FALSE(Daily::GetPreviousScheduleData(250, 1, BossType::Daily)); // no schedule is running

    using Show = TowerScheduleData::ShowType;
    master.Set(&YondelDatabase::TowerScheduleTable,
        {{.towerCode = 1, .eventType = 7, .beginAt = 500, .endAt = 600, .showType = Show::InSession},
            {.towerCode = 2, .eventType = 7, .showType = Show::AlwaysShow},
            {.towerCode = 3, .eventType = 7, .beginAt = 100, .endAt = 200},
            {.towerCode = 4, .eventType = 8, .beginAt = 100, .endAt = 200, .showType = Show::AlwaysHide}});
    // A running period isn't enough to be shown: towers 3 and 4 are both running at 150 but are
    // left out, while tower 2 appears without any dates.
    const auto shown = TowerTableHelper::GetAllTowerScheduleData(150);
    ASSERT_EQ(shown.size(), 1u);
    EXPECT_EQ(shown[0]->towerCode, 2u);
    EXPECT_EQ(TowerTableHelper::FindTowerCodeByEventType(7, 500), 1u);
    // 501 lies within tower 1's period and still finds nothing, so the time has to equal beginAt.
    EXPECT_EQ(TowerTableHelper::FindTowerCodeByEventType(7, 501), 0u);

    master.Set(&YondelDatabasePartial::LegendaryBossTable, {{.legendaryBossCode = 1, .achievedRewardCode = 5}});
    master.Set(
        &YondelDatabasePartial::LegendaryBossScheduleTable, {{.legendaryBossCode = 1, .beginAt = 100, .endAt = 200}});
    // Replaces the rewards and returns the position of the chosen row, or -1 for none. The score
    // alone couldn't tell which of two equal rows was picked.
    const auto most = [&](std::initializer_list<LegendaryBossAchiRewardData> rewards) {
        master.Set(&YondelDatabasePartial::LegendaryBossAchiRewardTable, rewards);
        const auto reward = LegendaryBossTableHelper::GetAchievedRewardDataMostScoreRequired(150, 1);
        return reward ? reward.Get() - Master().PartialData->LegendaryBossAchiRewardTable.begin() : -1;
    };
    const auto score = [](std::uint32_t value) { return LegendaryBossAchiRewardData{.rewardCode = 5, .score = value}; };
    EXPECT_EQ(most({score(100), score(300), score(300), score(200)}), 1);
    // Ties depend on position: equal scores side by side gave the first of them, but with a lower
    // score in between the later one is expected.
    EXPECT_EQ(most({score(100), score(300), score(200), score(300)}), 3);
    EXPECT_EQ(most({}), -1);
}

TEST(Arena, FindsTheNextSeasonAndTheOpponentsPowerLevel)
{
    TestMaster master;
    master.Set(&YondelDatabasePartial::ArenaTable,
        {{1, {.code = 1, .battleStartTime = On(1)}}, {2, {.code = 2, .battleStartTime = On(9)}},
            {3, {.code = 3, .battleStartTime = On(5)}}, {4, {.code = 4, .battleStartTime = On(1)}}});
    // Season 3 starts on the 5th, before season 2 on the 9th, so the start time decides and not
    // the code. Season 4 starts together with season 1 and isn't a successor.
    EXPECT_EQ(ArenaTableHelper::GetNextSeasonData(1)->code, 3u);
    EXPECT_FALSE(ArenaTableHelper::GetNextSeasonData(2));

    using Helper = ArenaTableHelper;
    // This must run before the rows are set, as it covers the empty table.
    EXPECT_FALSE(Helper::GetPowerLevelDataByBp(100));
    master.Set(&YondelDatabasePartial::ArenaSelectEnemyDeckTable,
        {{1, {.code = 1, .colorCode = "#ff8000", .rateFrom = 50, .rateTo = 90}},
            {2, {.code = 2, .colorCode = "?", .rateFrom = 110, .rateTo = 150}}});
    const auto level = [](Row<ArenaSelectEnemyDeckData> row) { return OrEmpty(row).code; };
    EXPECT_EQ(level(Helper::GetPowerLevelDataByBp(30)), 1u);
    // rateTo is exclusive, so 90 falls into the gap between the two levels. Values below or above
    // all ranges get the nearest level instead, as 30 and 500 show.
    EXPECT_EQ(level(Helper::GetPowerLevelDataByBp(90)), 0u);
    EXPECT_EQ(level(Helper::GetPowerLevelDataByBp(500)), 2u);
    // The second power is taken as a percentage of the first: 230 of 200 is 115, which lies
    // between 110 and 150.
    EXPECT_EQ(level(Helper::GetPowerLevelDataByBp(200, 230)), 2u);
    // Nothing can be divided by a first power of 0; any opponent with power then ranks at the top
    // level, but 0 against 0 has no level.
    EXPECT_EQ(level(Helper::GetPowerLevelDataByBp(0, 1)), 2u);
    EXPECT_EQ(level(Helper::GetPowerLevelDataByBp(0, 0)), 0u);
    EXPECT_TRUE(Helper::IsChallengeBattle(110));
    EXPECT_EQ(Helper::GetPowerLevelEffectColor(1), Color::OfBytes(255, 128, 0));
    // A colour code that can't be read gives a colour with all components 0.
    EXPECT_EQ(Helper::GetPowerLevelEffectColor(2), (Color{0, 0, 0, 0}));
}

TEST(GuildMissions, OpenMissionsAreSortedByLatestStart)
{
    TestMaster master;
    // A mission is displayed from one day before it starts, which is how mission 4 can be
    // displayable on the 5th without being open.
    const auto mission = [](std::uint32_t id, int from, int to) {
        return GuildMissionData{.seasonId = id,
            .startTime = On(from),
            .endTime = On(to),
            .displayStartTime = On(from - 1),
            .displayEndTime = On(to)};
    };
    master.Set(
        &YondelDatabase::GuildMissionSeasonTable, {{1, mission(1, 2, 9)}, {2, mission(2, 3, 9)}, {3, mission(3, 3, 9)},
                                                      {4, mission(4, 6, 9)}, {5, mission(5, 2, 5)}});
    // The mission helpers take no time argument and use this shared clock, so it has to be set
    // before they are called.
    ServerClock::GetInstance().Set(UnixTime::Convert(At(5)));
    const auto ids = [](const std::vector<Row<GuildMissionData>>& missions) {
        std::vector<std::uint32_t> all;
        for (const auto one : missions) all.push_back(one->seasonId);
        return all;
    };
    // Missions 2 and 3 start together and keep their table order. Mission 5 ends exactly now and
    // is no longer open.
    EXPECT_EQ(ids(GuildMissionSeasonTableHelper::GetOpenMissions()), (std::vector<std::uint32_t>{2, 3, 1}));
    EXPECT_EQ(ids(GuildMissionSeasonTableHelper::GetDisplayableMissions()), (std::vector<std::uint32_t>{4, 2, 3, 1}));
    // The clock outlives this test, so a fixed time would carry over into later ones.
    ServerClock::GetInstance().Reset();
    // The result is the amount taken off, not the price that remains: 10 percent of 290 is 29.
    EXPECT_EQ(GuildPrivilegeTableHelper::Discount(10, 290), 29u);
    EXPECT_EQ(GuildPrivilegeTableHelper::Discount(53, 100), 53u);
}

TEST(Quests, RerunEventsAreAvailableUntilTheyExpire)
{
    TestMaster master;
    // The expiration holds the digits of a date and time, here noon on 5 March 2020. Quest 2 has
    // no expiration and quest 3 another category; neither may keep the result true after noon.
    master.Set(&YondelDatabase::QuestTable, {{1, {.category = 7, .expiration = 20200305120000}}, {2, {.category = 7}},
                                                {3, {.category = 1, .expiration = 20990101000000}}});
    EXPECT_TRUE(QuestTableHelper::HasReproductionEvents(At(5, 11, 59, 59)));
    EXPECT_FALSE(QuestTableHelper::HasReproductionEvents(At(5, 12)));
}

} // namespace
} // namespace yondel

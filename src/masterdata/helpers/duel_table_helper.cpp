/*
 * Decides which duel season applies and when duels are open by turning calendar columns into
 * instants and comparing them with `now`. Opening hours are first gathered as a list of slots,
 * from the date tables or the weekday tables, and IsOpen and OpensOn then treat both kinds alike.
 * DuelHours::At joins the two: it picks the table for today and looks at tomorrow only when
 * nothing more opens today. Dates and weekdays are taken in Japan time, whatever the zone of the
 * device.
 */
#include "masterdata/helpers/duel_table_helper.h"

#include "masterdata/dates.h"

namespace yondel {
namespace {

/// The last second before `endHour`, as ConvertEndHour reads it.
DateTime EndAt(int year, int month, int day, int endHour)
{
    // An end hour of 0 or 24 gives 23:59:59 on the given date, so a period can run to midnight
    // without naming the next day.
    return InstantOf(Calendar(year, month, day, NewDuelSeasonTableHelper::ConvertEndHour(endHour), 59, 59));
}

std::vector<Row<NewDuelSeasonData>> SeasonsOf(std::uint32_t colosseumType)
{
    return All(Master().PartialData->NewDuelSeasonTable, Is(&NewDuelSeasonData::colosseumType, colosseumType));
}

using Slot = DuelOpenHourDefaultTableData::DuelOpenTimeData;
using Slots = std::vector<Row<Slot>>;

// Japan has no daylight saving time, so adding 24 hours lands on the next date there.
constexpr TimeSpan oneDay{86'400'000};

Calendar JapanToday(DateTime now) { return Calendar(now, Zone::Japan); }

template <class T> void AddSlots(Slots& slots, const List<T>& rows, const auto&... test)
{
    for (const auto row : All(rows, test...)) {
        for (const Slot& slot : row->duelOpenTimes) {
            // Equal hours mark an unused slot. Without this test, 0 to 0 would count as open from
            // 0:00 to 23:59:59. The stored pointer refers into the table row, so the slots must
            // not outlive the tables.
            if (slot.startHour != slot.endHour) slots.push_back(&slot);
        }
    }
}

auto IsOn(const Calendar& date)
{
    // The date is captured by value because the returned test outlives the parameter.
    return [=](const DuelOpenHourDayTableData& row) {
        return row.year == date.year && row.month == date.month && row.day == date.day;
    };
}

Slots SlotsOnDate(const Calendar& date, enum_colosseum_type::type type)
{
    Slots slots;
    AddSlots(slots,
        type == enum_colosseum_type::duel_event ? Master().PartialData->CarnivalOpenHourDayTable
                                                : Master().DuelOpenHourDayTable,
        IsOn(date));
    return slots;
}

Slots SlotsOnWeekday(const Calendar& date, enum_colosseum_type::type type)
{
    Slots slots;
    // dayKind is compared directly with dayOfWeek, so both must number the weekdays in the same
    // way.
    AddSlots(slots,
        type == enum_colosseum_type::duel_event ? Master().PartialData->CarnivalOpenHourDefaultTable
                                                : Master().DuelOpenHourDefaultTable,
        Is(&DuelOpenHourDefaultTableData::dayKind, date.dayOfWeek));
    return slots;
}

bool IsOpen(const Slots& slots, DateTime now, DateTime& openTime, DateTime& nextOpenTime)
{
    const Calendar today = JapanToday(now);
    std::optional<DateTime> next;
    nextOpenTime = now;
    for (const auto slot : slots) {
        const DateTime start = InstantOf(Calendar(today.year, today.month, today.day, slot->startHour));
        const DateTime end = EndAt(today.year, today.month, today.day, slot->endHour);
        // Both ends are inclusive, which fits an end that is the last second of the slot.
        if (start <= now && now <= end) {
            openTime = end;
            return true;
        }
        // Slots may come in any order: at 10:00, starts at 20 and 12 give first 20 and then 12.
        if (now < start) next = std::min(start, next.value_or(start));
    }
    openTime = now;
    // Returning `now` tells DuelHours::At that nothing more opens today.
    nextOpenTime = next.value_or(now);
    return false;
}

bool OpensOn(const Calendar& date, const Slots& slots, DateTime& opens)
{
    // `opens` stays untouched here, so callers set it to `now` beforehand.
    if (slots.empty()) return false;
    opens = InstantOf(Calendar(date.year, date.month, date.day, slots.front()->startHour));
    return true;
}

} // namespace

DateTime NewDuelSeasonTableHelper::StartOf(const NewDuelSeasonData& season)
{
    return InstantOf(Calendar(season.startYear, season.startMonth, season.startDay, season.startHour));
}

DateTime NewDuelSeasonTableHelper::EndOf(const NewDuelSeasonData& season)
{
    return EndAt(season.endYear, season.endMonth, season.endDay, season.endHour);
}

Row<NewDuelSeasonData> NewDuelSeasonTableHelper::GetNowSeason(DateTime now, std::uint32_t colosseumType)
{
    for (const auto season : SeasonsOf(colosseumType)) {
        // If seasons overlap, the first one in table order is returned.
        if (StartOf(*season) <= now && now <= EndOf(*season)) return season;
    }
    return nullptr;
}

Row<NewDuelSeasonData> NewDuelSeasonTableHelper::GetBeforeSeason(DateTime now, std::uint32_t colosseumType)
{
    Row<NewDuelSeasonData> latest;
    for (const auto season : SeasonsOf(colosseumType)) {
        // The end is not checked, so a finished season qualifies too. Of seasons with the same
        // start, the first in the table stays.
        if (StartOf(*season) <= now && (!latest || StartOf(*season) > StartOf(*latest))) latest = season;
    }
    return latest;
}

Row<NewDuelSeasonData> NewDuelSeasonTableHelper::GetNextSeason(DateTime now, std::uint32_t colosseumType)
{
    Row<NewDuelSeasonData> earliest;
    for (const auto season : SeasonsOf(colosseumType)) {
        // A season that starts exactly at `now` still counts as next, although GetNowSeason can
        // return it as well.
        if (StartOf(*season) < now || EndOf(*season) < now) continue;
        if (!earliest || StartOf(*season) < StartOf(*earliest)) earliest = season;
    }
    return earliest;
}

bool DuelOpenHourDayTableHelper::GetOpenTime(
    DateTime now, DateTime& openTime, DateTime& nextOpenTime, enum_colosseum_type::type type)
{
    return IsOpen(SlotsOnDate(JapanToday(now), type), now, openTime, nextOpenTime);
}

bool DuelOpenHourDayTableHelper::GetTodayData(DateTime now, enum_colosseum_type::type type)
{
    // Only the row's existence counts. A date whose slots are all unused therefore keeps the duel
    // closed instead of falling back to the weekday's hours.
    return Any(type == enum_colosseum_type::duel_event ? Master().PartialData->CarnivalOpenHourDayTable
                                                       : Master().DuelOpenHourDayTable,
        IsOn(JapanToday(now)));
}

bool DuelOpenHourDayTableHelper::GetTomorrowData(DateTime now, DateTime& res, enum_colosseum_type::type type)
{
    res = now;
    const Calendar tomorrow = JapanToday(now + oneDay);
    return OpensOn(tomorrow, SlotsOnDate(tomorrow, type), res);
}

bool DuelOpenHourDefaultTableHelper::GetOpenTime(
    DateTime now, DateTime& openTime, DateTime& nextOpenTime, enum_colosseum_type::type type)
{
    return IsOpen(SlotsOnWeekday(JapanToday(now), type), now, openTime, nextOpenTime);
}

bool DuelOpenHourDefaultTableHelper::GetTomorrowData(DateTime now, DateTime& res, enum_colosseum_type::type type)
{
    res = now;
    const Calendar tomorrow = JapanToday(now + oneDay);
    return OpensOn(tomorrow, SlotsOnWeekday(tomorrow, type), res);
}

DuelHours DuelHours::At(DateTime now, enum_colosseum_type::type type)
{
    using Day = DuelOpenHourDayTableHelper;
    using Default = DuelOpenHourDefaultTableHelper;
    DateTime end, next;
    // The date's hours replace the weekday's entirely; the two are never merged.
    if ((Day::GetTodayData(now, type) ? Day::GetOpenTime : Default::GetOpenTime)(now, end, next, type))
        return {true, end};
    // A later opening today is strictly after `now`, so equality can only mean that there is none.
    if (next == now) {
        // Tomorrow's table is chosen separately from today's. GetTomorrowData adds the day itself,
        // so it gets the unshifted `now`.
        if (Day::GetTodayData(now + oneDay, type))
            Day::GetTomorrowData(now, next, type);
        else
            Default::GetTomorrowData(now, next, type);
    }
    return {false, next};
}

std::vector<Row<ColosseumPopMessageData>> ColosseumPopMessageTableHelper::GetNowData(DateTime now)
{
    // The end hour is used as it stands, without ConvertEndHour: 18 ends the message at 18:00:00,
    // not at 17:59:59.
    return All(Master().PartialData->ColosseumPopMessageTable, [&](const ColosseumPopMessageData& row) {
        return InstantOf(Calendar(row.startYear, row.startMonth, row.startDay, row.startHour)) <= now &&
               now <= InstantOf(Calendar(row.endYear, row.endMonth, row.endDay, row.endHour));
    });
}

} // namespace yondel

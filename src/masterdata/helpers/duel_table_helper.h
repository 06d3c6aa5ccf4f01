#pragma once
#include "masterdata/lookup.h"

#include "engine/date_time.h"
#include "protocol/enums.h"

namespace yondel {

/// The seasons of each kind of colosseum.
struct NewDuelSeasonTableHelper {
    static Row<NewDuelSeasonData> GetSeasonData(std::uint32_t seasonId)
    {
        return First(Master().PartialData->NewDuelSeasonTable, Is(&NewDuelSeasonData::seasonId, seasonId));
    }
    static Row<NewDuelSeasonData> GetNowSeason(DateTime now, std::uint32_t colosseumType);
    /// The one that started last, also while it runs.
    static Row<NewDuelSeasonData> GetBeforeSeason(DateTime now, std::uint32_t colosseumType);
    static Row<NewDuelSeasonData> GetNextSeason(DateTime now, std::uint32_t colosseumType);
    static DateTime StartOf(const NewDuelSeasonData& season);
    /// Its last second.
    static DateTime EndOf(const NewDuelSeasonData& season);
    /// A time that ends at an hour lasts until the last second before it; 0 is the end of the day.
    static constexpr std::int32_t ConvertEndHour(std::int32_t endHour)
    {
        return endHour > 0 ? endHour - 1 : endHour + 23;
    }
};

// On some dates (Day) and else by the day of the week (Default), the duel and its event are open for some hours.
//     GetOpenTime: whether one is open now, and until when; else when the next one opens today, or `now`.
//     GetTomorrowData: whether one opens tomorrow, and when the first does.

struct DuelOpenHourDayTableHelper {
    static bool GetOpenTime(DateTime now, DateTime& openTime, DateTime& nextOpenTime, enum_colosseum_type::type type);
    /// Whether today is such a date.
    static bool GetTodayData(DateTime now, enum_colosseum_type::type type);
    static bool GetTomorrowData(DateTime now, DateTime& res, enum_colosseum_type::type type);
};

struct DuelOpenHourDefaultTableHelper {
    static bool GetOpenTime(DateTime now, DateTime& openTime, DateTime& nextOpenTime, enum_colosseum_type::type type);
    static bool GetTomorrowData(DateTime now, DateTime& res, enum_colosseum_type::type type);
};

/// What both tables say together.
struct DuelHours {
    bool isOpen = false;
    /// When that changes; `now` when no duel opens today or tomorrow.
    DateTime until;

    static DuelHours At(DateTime now, enum_colosseum_type::type type);
};

struct ColosseumPopMessageTableHelper {
    static std::vector<Row<ColosseumPopMessageData>> GetNowData(DateTime now);
};

} // namespace yondel

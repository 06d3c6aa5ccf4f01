#pragma once
#include "masterdata/lookup.h"

#include "engine/date_time.h"
#include "protocol/enums.h"

namespace yondel {

/// Looks up the seasons of each type of colosseum.
struct NewDuelSeasonTableHelper {
    static Row<NewDuelSeasonData> GetSeasonData(std::uint32_t seasonId)
    {
        return First(Master().PartialData->NewDuelSeasonTable, Is(&NewDuelSeasonData::seasonId, seasonId));
    }
    static Row<NewDuelSeasonData> GetNowSeason(DateTime now, std::uint32_t colosseumType);
    /// The season that started last, even when it is still running.
    static Row<NewDuelSeasonData> GetBeforeSeason(DateTime now, std::uint32_t colosseumType);
    static Row<NewDuelSeasonData> GetNextSeason(DateTime now, std::uint32_t colosseumType);
    static DateTime StartOf(const NewDuelSeasonData& season);
    /// The last second of the season.
    static DateTime EndOf(const NewDuelSeasonData& season);
    /// Converts the hour at which a period ends to its last full hour: 18 becomes 17 (until 17:59:59), 0 becomes 23.
    static constexpr std::int32_t ConvertEndHour(std::int32_t endHour)
    {
        return endHour > 0 ? endHour - 1 : endHour + 23;
    }
};

// Opening hours of the duel or, depending on `type`, the duel event. Hours for a date (Day) replace those for its
// weekday (Default).
//     GetOpenTime: whether the duel is open now, and until when; otherwise when it next opens today, or `now`.
//     GetTomorrowData: whether the duel opens tomorrow, and when its first listed opening begins.

struct DuelOpenHourDayTableHelper {
    static bool GetOpenTime(DateTime now, DateTime& openTime, DateTime& nextOpenTime, enum_colosseum_type::type type);
    /// Whether today's date has hours of its own.
    static bool GetTodayData(DateTime now, enum_colosseum_type::type type);
    static bool GetTomorrowData(DateTime now, DateTime& res, enum_colosseum_type::type type);
};

struct DuelOpenHourDefaultTableHelper {
    static bool GetOpenTime(DateTime now, DateTime& openTime, DateTime& nextOpenTime, enum_colosseum_type::type type);
    static bool GetTomorrowData(DateTime now, DateTime& res, enum_colosseum_type::type type);
};

/// Whether the duel is open, from both tables.
struct DuelHours {
    bool isOpen = false;
    /// When the duel closes or opens next; `now` when it opens neither today nor tomorrow.
    DateTime until;

    static DuelHours At(DateTime now, enum_colosseum_type::type type);
};

struct ColosseumPopMessageTableHelper {
    static std::vector<Row<ColosseumPopMessageData>> GetNowData(DateTime now);
};

} // namespace yondel

/*
 * Looks up guild data: daily entries and rewards, flags, item requests, level privileges and
 * mission seasons. The first four helpers treat a key of 0 as no entry and otherwise search a
 * table by one field. Privileges are found by level range. Seasons are judged by game time,
 * through the free functions at the end, which the list getters also use.
 */
#pragma once
#include "masterdata/dates.h"
#include "masterdata/lookup.h"

#include "core/game_time.h"
#include "engine/numbers.h"

namespace yondel {

struct GuildDailyTableHelper {
    static const auto& GuildDailyTable() { return Master().GuildDailyTable; }
    static Row<GuildDailyData> Get(std::uint64_t serial)
    {
        // A serial of 0 gives null at once, even if a row with that serial were in the table.
        return serial == 0 ? nullptr : First(GuildDailyTable(), Is(&GuildDailyData::serial, serial));
    }
};

struct GuildDailyRewardTableHelper {
    static const auto& GuildDailyRewardTable() { return Master().GuildDailyRewardTable; }
    static Row<GuildDailyRewardData> Get(std::uint64_t serial)
    {
        return serial == 0 ? nullptr : First(GuildDailyRewardTable(), Is(&GuildDailyRewardData::serial, serial));
    }
};

struct GuildFlagTableHelper {
    static const auto& GuildFlagTable() { return Master().GuildFlagTable; }
    static Row<GuildFlagData> Get(std::uint64_t id)
    {
        return id == 0 ? nullptr : First(GuildFlagTable(), Is(&GuildFlagData::code, id));
    }
};

struct GuildItemRequestTableHelper {
    static const auto& GuildItemRequestTable() { return Master().GuildItemRequestTable; }
    static Row<GuildItemRequestData> Get(std::uint64_t id)
    {
        // The id is the code of the requested stackable item, not a number of the request itself.
        return id == 0 ? nullptr : First(GuildItemRequestTable(), Is(&GuildItemRequestData::stackedItemCode, id));
    }
};

/// Benefits of a guild's level, mostly discounts for its members.
struct GuildPrivilegeTableHelper {
    static const auto& GuildPrivilegeTable() { return Master().GuildPrivilegeTable; }
    static Row<GuildPrivilegeData> Get(std::uint32_t guildLevel)
    {
        // Each row holds from its lowerLevelLimit up to the next row's. With limits of 1, 5 and
        // 10, level 7 gets the row of 5. Rows must be in rising order for this.
        return Last(GuildPrivilegeTable(), UpTo(&GuildPrivilegeData::lowerLevelLimit, guildLevel));
    }
    /// The amount by which a discount of `percent` lowers the price.
    static std::uint32_t Discount(std::uint32_t percent, std::uint32_t price)
    {
        // The fraction is dropped: 15 percent of 250 is 37.5, which gives 37.
        return WholePart<std::uint32_t>(static_cast<float>(percent) / 100 * static_cast<float>(price));
    }
};

struct GuildMissionSeasonTableHelper {
    static const auto& GuildMissionSeasonTable() { return Master().GuildMissionSeasonTable; }
    static Row<GuildMissionData> Get(std::uint32_t seasonId) { return Find(GuildMissionSeasonTable(), seasonId); }
    // Uses the game's clock, so the lists agree with the default `now` of IsOpened and
    // IsDisplayable.
    static DateTime DateTimeNow() { return GameTime::DateTimeNow(); }
    // These lists are sorted by start, latest first.
    static std::vector<Row<GuildMissionData>> GetOpenMissions();
    static std::vector<Row<GuildMissionData>> GetDisplayableMissions();
};

namespace GuildMissionSeasonTableExtensions {

inline bool IsOpened(Row<GuildMissionData> mission, DateTime now = GameTime::DateTimeNow())
{
    // The start belongs to the season and the end does not, so of two seasons that meet at one
    // moment only the later is open then. The mission must not be null.
    return InstantOf(mission->startTime) <= now && now < InstantOf(mission->endTime);
}
// Same rule as IsOpened, but for the display period, which has its own two dates and is not
// compared with the season's.
inline bool IsDisplayable(Row<GuildMissionData> mission, DateTime now = GameTime::DateTimeNow())
{
    return InstantOf(mission->displayStartTime) <= now && now < InstantOf(mission->displayEndTime);
}
// Times in the player's own time zone, except for ToLogString, which uses Japan's.
std::string StartTimeString(Row<GuildMissionData> mission);
std::string EndTimeString(Row<GuildMissionData> mission);
std::string ScheduleDateString(Row<GuildMissionData> mission);
std::string ToLogString(Row<GuildMissionData> mission);

} // namespace GuildMissionSeasonTableExtensions

} // namespace yondel

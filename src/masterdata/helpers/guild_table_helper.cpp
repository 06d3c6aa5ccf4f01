/*
 * Selects guild mission seasons by the current time and turns their dates into text. Both list
 * getters pass a time test to LatestFirst, which filters and sorts the season table. The text for
 * players takes its patterns from the string table, while the log text has a fixed pattern.
 */
#include "masterdata/helpers/guild_table_helper.h"

#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/row_json.h"

#include "engine/text.h"

namespace yondel {
namespace {

template <class Test> std::vector<Row<GuildMissionData>> LatestFirst(const Test& test)
{
    // std::greater turns the sort around, so the latest startTime comes first.
    return SortedBy<std::greater<>>(All(Master().GuildMissionSeasonTable, test), &GuildMissionData::startTime);
}

std::string LocalTimeText(Date date, const char* patternKey)
{
    // patternKey is the key of a string table entry, not the pattern itself.
    return Calendar(InstantOf(date), Zone::Local).Text(StringTableHelper::Get(patternKey));
}

} // namespace

std::vector<Row<GuildMissionData>> GuildMissionSeasonTableHelper::GetOpenMissions()
{
    // The time is read once and kept in the lambda, so all rows are judged at the same moment.
    return LatestFirst([now = DateTimeNow()](const GuildMissionData& row) {
        return GuildMissionSeasonTableExtensions::IsOpened(&row, now);
    });
}

std::vector<Row<GuildMissionData>> GuildMissionSeasonTableHelper::GetDisplayableMissions()
{
    return LatestFirst([now = DateTimeNow()](const GuildMissionData& row) {
        return GuildMissionSeasonTableExtensions::IsDisplayable(&row, now);
    });
}

std::string GuildMissionSeasonTableExtensions::StartTimeString(Row<GuildMissionData> mission)
{
    return LocalTimeText(mission->startTime, "DIC_GUILD_MISSION_START_TIME_FORMAT");
}

std::string GuildMissionSeasonTableExtensions::EndTimeString(Row<GuildMissionData> mission)
{
    return LocalTimeText(mission->endTime, "DIC_GUILD_MISSION_END_TIME_FORMAT");
}

std::string GuildMissionSeasonTableExtensions::ScheduleDateString(Row<GuildMissionData> mission)
{
    // The pattern receives two finished texts, the start as {0} and the end as {1}.
    return Format(StringTableHelper::Get("DIC_GUILD_MISSION_SCHEDULE_DATE_FORMAT"), StartTimeString(mission),
        EndTimeString(mission));
}

std::string GuildMissionSeasonTableExtensions::ToLogString(Row<GuildMissionData> mission)
{
    const auto text = [](Date date) { return Calendar(InstantOf(date), Zone::Japan).Text("yyyy/MM/dd HH:mm:ss"); };
    // The whole row is written as JSON, followed by the four dates in the order in which they are
    // tested: display start, start, end, display end.
    return Format("{0} ds:{1} s:{2} e:{3} de:{4}", ToJson(*mission).Dump(), text(mission->displayStartTime),
        text(mission->startTime), text(mission->endTime), text(mission->displayEndTime));
}

} // namespace yondel

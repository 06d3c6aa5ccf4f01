/*
 * Turns the separate year, month, day, hour and minute columns of a banner's period into two
 * instants, which are handed back through the reference parameters.
 */
#include "masterdata/helpers/season_table_helper.h"

namespace yondel {

void InfoBannerTableHelper::CreateDateTime(const EventBannerTableData& data, DateTime& startTime, DateTime& endTime)
{
    const auto instant = [](auto... parts) { return InstantOf(Calendar(static_cast<int>(parts)...)); };
    startTime = instant(data.startYear, data.startMonth, data.startDay, data.startHour, data.startMinite);
    endTime = instant(data.endYear, data.endMonth, data.endDay, data.endHour, data.endMinite);
}

} // namespace yondel

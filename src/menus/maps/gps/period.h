#pragma once
#include "core/game_time.h"
#include "masterdata/dates.h"

namespace yondel {

enum class GpsPeriod { Before, Now, After };

/// Both `start` and `end` are inside the period.
inline GpsPeriod PeriodOf(Date start, Date end)
{
    const DateTime now = GameTime::DateTimeNow();
    return now < InstantOf(start) ? GpsPeriod::Before : now > InstantOf(end) ? GpsPeriod::After : GpsPeriod::Now;
}

} // namespace yondel

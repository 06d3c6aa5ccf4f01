/*
 * Turns the start and the end of a job into a share for a progress display and into a label with
 * the time left.
 */
#include "yondel/parts/feed_timer_info.h"

#include "masterdata/helpers/string_table_helper.h"

#include "engine/text.h"

namespace yondel {

float FeedTimerInfo::LerpTime(std::uint64_t now)
{
    IsCompleted = IsCompleted || ExpiredAt < now;
    // Also catches an end at or before the start, where the division below would divide by zero or
    // the unsigned difference would wrap.
    if (ExpiredAt <= std::max(now, StartedAt)) return 1;
    // A time before the start counts as the start and gives 0. From 1000 to 4000, a `now` of 2500
    // gives 0.5.
    return static_cast<float>(now - std::min(now, StartedAt)) / static_cast<float>(ExpiredAt - StartedAt);
}

std::string FeedTimerInfo::CreateComplateTimeLabel(std::uint64_t now)
{
    IsCompleted = IsCompleted || ExpiredAt < now;
    // Clamped, so that a late `now` gives 0 instead of wrapping. Parts of a second are dropped:
    // 3,725,900 ms become 3725 s, shown as 1 hour, 02 and 05.
    const std::uint64_t left = (ExpiredAt - std::min(now, ExpiredAt)) / 1000;
    const std::string minutes = Format("{0:d2}", left / 60 % 60), seconds = Format("{0:d2}", left % 60);
    return left >= 3600 ? TextOf("DIC_CMN_TIME_HMS_FORMAT", left / 3600, minutes, seconds)
                        : TextOf("DIC_CMN_TIME_FORMAT", minutes, seconds);
}

} // namespace yondel

/*
 * Counts down to an end time and writes the rest into a label about every three seconds; once the
 * end is seen, the label keeps its final text.
 */
#include "menus/maps/warp/event_countdown.h"

#include "core/game_time.h"
#include "masterdata/helpers/string_table_helper.h"

#include "engine/ui/ui_label.h"

namespace yondel {

void EventCountdown::Start(DateTime end)
{
    endTime = end;
    // Zero makes the next Update write the text at once.
    timer = 0;
    isOver = false;
}

bool EventCountdown::Update(UILabel& label, float seconds)
{
    timer -= seconds;
    if (!isOver && timer <= 0) {
        timer = updateTime;
        const TimeSpan left = endTime - GameTime::DateTimeNow();
        label.SetText(TextFor(left));
        isOver = left <= TimeSpan{};
    }
    return !isOver;
}

// The first limit that holds picks the unit: 90 seconds are 1.5 minutes, more than a minute but
// less than an hour, so the minute text gets 2.5.
std::string EventCountdown::TextFor(TimeSpan left)
{
    if (left <= TimeSpan{}) return TextOf("DIC_YONDEL_EVENT_WARP_TIME_END");
    if (left.TotalMinutes() <= 1) return TextOf("DIC_YONDEL_EVENT_WARP_TIME_SECOND", left.TotalSeconds());
    if (left.TotalHours() <= 1) return TextOf("DIC_YONDEL_EVENT_WARP_TIME_MINUTE", left.TotalMinutes() + 1);
    if (left.TotalDays() <= 1) return TextOf("DIC_YONDEL_EVENT_WARP_TIME_HOUR", left.TotalHours() + 1);
    return TextOf("DIC_YONDEL_EVENT_WARP_TIME_DAY", left.Days());
}

} // namespace yondel

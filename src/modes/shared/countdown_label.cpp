/*
 * Writes the time left until an end into a label and calls back once when it is over. Start gives
 * the label and a Style to the time control, Update drives that control and checks for the end,
 * and Stop drops the callback.
 */
#include "modes/shared/countdown_label.h"

#include "masterdata/helpers/string_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

CountdownLabel::Style CountdownLabel::Clock(std::string key)
{
    // Days are folded into the hours: 1 day, 2 hours and 5 minutes give 26, 5 and 0.
    return [key = std::move(key)](
               TimeSpan left) { return TextOf(key, left.Days() * 24 + left.Hours(), left.Minutes(), left.Seconds()); };
}

CountdownLabel::Style CountdownLabel::LargestUnit(
    std::string daysKey, std::string hoursKey, std::string minutesKey, std::string secondsKey)
{
    return [=](TimeSpan left) {
        // The first unit above 0 wins, so 2 days and 5 hours show only 2 days. With nothing left,
        // the seconds text gets 0.
        if (left.Days() > 0) return TextOf(daysKey, left.Days());
        if (left.Hours() > 0) return TextOf(hoursKey, left.Hours());
        return left.Minutes() > 0 ? TextOf(minutesKey, left.Minutes()) : TextOf(secondsKey, left.Seconds());
    };
}

void CountdownLabel::Start(Ref<UILabel> label, GameTime end, Style style, std::function<void()> onEnd)
{
    constexpr float interval = 0.25f; // short enough to show every second
    atEnd = std::move(onEnd);
    control.Init([label, style = std::move(style)](
                     TimeSpan left) { UIUtility::SetLabelText(label, style(std::max(left, TimeSpan{}))); },
        interval);
    control.Set(end);
}

void CountdownLabel::Stop()
{
    control.DeleteUpdateAction();
    atEnd = nullptr;
}

void CountdownLabel::Update()
{
    control.Update();
    if (!atEnd || !control.IsComplete()) return;
    control.UpdateTime();
    // The callback is taken out before it runs, so it may call Start with a new `onEnd` without
    // losing it.
    std::exchange(atEnd, nullptr)();
}

} // namespace yondel

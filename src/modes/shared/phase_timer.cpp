/*
 * Runs a routine that counts down to a phase's end, blanks the label, waits and then asks for the
 * next phase.
 */
#include "modes/shared/phase_timer.h"

#include "masterdata/helpers/string_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

std::string PhaseTimer::FullClock(TimeSpan left)
{
    return CountdownLabel::Clock("DIC_WAR_MENU_REMAINING_TIME_FORMAT_H")(left);
}

std::string PhaseTimer::ShortClock(TimeSpan left)
{
    // From one hour upwards the full clock is used; 5 minutes and 3 seconds give 5 and 3, and 42
    // seconds just "42".
    if (left.Days() > 0 || left.Hours() > 0) return FullClock(left);
    return left.Minutes() > 0 ? TextOf("DIC_WAR_MENU_REMAINING_TIME_FORMAT_M", left.Minutes(), left.Seconds())
                              : std::to_string(left.Seconds());
}

void PhaseTimer::Start(
    Component& window, Ref<UILabel> label, GameTime end, CountdownLabel::Style style, std::function<void()> askAnew)
{
    Stop();
    // Only a different end resets the pause; the same end keeps the grown one.
    if (std::exchange(phaseEnd, end) != end) pause = 1;
    running = window.StartRoutine(Run(label, std::move(style), std::move(askAnew)));
}

Routine PhaseTimer::Run(Ref<UILabel> label, CountdownLabel::Style style, std::function<void()> askAnew)
{
    constexpr float longestPause = 60;
    CountdownLabel countdown;
    countdown.Start(label, phaseEnd, std::move(style));
    for (; GameTime::Now() < phaseEnd; co_await NextFrame()) countdown.Update();
    UIUtility::SetLabelText(label, "");
    co_await Seconds(pause);
    // Requests for an unchanged end wait 1, 2, 4, 8, 16, 32 and then 60 seconds. The pause grows
    // before `askAnew`, so that a Start from within it can still reset it to 1.
    pause = std::min(pause * 2, longestPause);
    askAnew();
}

} // namespace yondel

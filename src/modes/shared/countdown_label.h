#pragma once
#include "core/remaining_time_control.h"
#include "ui/forward.h"

#include "engine/tracked.h"

namespace yondel {

/// Keeps a label at the time that is left. Whoever has it calls Update in every frame.
///     timeLeft.Start(timeLabel, GameTime(raid.expired_at), CountdownLabel::Clock("DIC_RAID_HISTORY_TIME_LAST"));
class CountdownLabel {
public:
    /// The text for a time left, which is never below 0.
    using Style = std::function<std::string(TimeSpan)>;
    /// Fills in all the hours, also beyond a day, then minutes and seconds.
    static Style Clock(std::string key);
    /// Fills only the largest unit that is left into its text.
    static Style LargestUnit(std::string daysKey, std::string hoursKey, std::string minutesKey, std::string secondsKey);

    CountdownLabel() = default;
    CountdownLabel(const CountdownLabel&) = delete;

    /// `onEnd` runs once, from Update: never within this call, even if the time is over already.
    void Start(Ref<UILabel> label, GameTime end, Style style, std::function<void()> onEnd = {});
    /// The label stays as it is, and there will be no end.
    void Stop();
    void Update();

private:
    RemainingTimeControl control;
    std::function<void()> atEnd;
};

} // namespace yondel

#pragma once
#include "core/remaining_time_control.h"
#include "ui/forward.h"

#include "engine/tracked.h"

namespace yondel {

/// Shows the time left in a label. The owner must call Update in every frame.
///     timeLeft.Start(timeLabel, GameTime(raid.expired_at), CountdownLabel::Clock("DIC_RAID_HISTORY_TIME_LAST"));
class CountdownLabel {
public:
    /// Makes the text for the time left, which is never below 0.
    using Style = std::function<std::string(TimeSpan)>;
    /// Fills hours (more than 24 if necessary), minutes and seconds into the text.
    static Style Clock(std::string key);
    /// Fills only the largest unit that isn't 0 into the text for that unit.
    static Style LargestUnit(std::string daysKey, std::string hoursKey, std::string minutesKey, std::string secondsKey);

    CountdownLabel() = default;
    CountdownLabel(const CountdownLabel&) = delete;

    /// `onEnd` is called once, from Update: never from within Start, even if the time is already over.
    void Start(Ref<UILabel> label, GameTime end, Style style, std::function<void()> onEnd = {});
    /// The label keeps its text, and `onEnd` won't be called.
    void Stop();
    void Update();

private:
    RemainingTimeControl control;
    std::function<void()> atEnd;
};

} // namespace yondel

#pragma once
#include "engine/component.h"
#include "engine/routine.h"
#include "modes/shared/countdown_label.h"

namespace yondel {

/// Counts down to the end of a season's phase, and then requests the next phase from the server. While the server keeps
/// sending the same end, it is asked at growing intervals.
class PhaseTimer {
public:
    /// Hours, minutes and seconds, without leading units that are 0.
    static std::string ShortClock(TimeSpan left);
    static std::string FullClock(TimeSpan left);

    /// Runs for as long as `window` is open.
    void Start(Component& window, Ref<UILabel> label, GameTime end, CountdownLabel::Style style,
        std::function<void()> askAnew);
    void Stop() { running.Stop(); }

private:
    Routine Run(Ref<UILabel> label, CountdownLabel::Style style, std::function<void()> askAnew);

    Running running;
    GameTime phaseEnd;
    float pause = 1; // seconds until the next request
};

} // namespace yondel

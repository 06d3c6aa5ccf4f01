#pragma once
#include <functional>

namespace yondel {

/// Counts time up to an interval, again and again, and reports its progress in finer steps.
class ColosseumTimer {
public:
    ColosseumTimer() = default;
    /// `onInterval` is called at the end of each interval; `onStep` gets the seconds since the interval began.
    ColosseumTimer(float interval, float step, std::function<void()> onInterval, std::function<void(float)> onStep)
        : interval(interval), addInterval(step), Excute(std::move(onInterval)), AddIntervalExcute(std::move(onStep))
    {
    }

    /// Calls `onStep` at most once per frame, and always in the first frame of an interval.
    void OnUpdate(float seconds)
    {
        counter += seconds;
        if (AddIntervalExcute && counter >= addIntervalCounter) {
            AddIntervalExcute(counter);
            addIntervalCounter += addInterval;
        }
        if (counter < interval) return;
        ForceAllClearing();
        if (Excute) Excute();
    }
    void ForceAllClearing() { counter = addIntervalCounter = 0; }

private:
    float interval = 0, addInterval = 0, counter = 0, addIntervalCounter = 0;
    std::function<void()> Excute;
    std::function<void(float)> AddIntervalExcute;
};

} // namespace yondel

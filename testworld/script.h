#pragma once
#include "engine/device_clock.h"

#include <algorithm>
#include <functional>
#include <list>

namespace yondel {

/// Actions that a feature of the small world carries out a little later.
class Script {
public:
    void Later(std::int64_t milliseconds, std::function<void()> step)
    {
        steps.push_back({engine::DeviceNow() + engine::TimeSpan{milliseconds}, std::move(step)});
    }
    /// Runs the actions that are due, the earliest first; called in every frame of the world. An action may plan
    /// others, or clear them all.
    void Run()
    {
        while (!steps.empty()) {
            const auto next = std::ranges::min_element(steps, {}, &Step::due);
            if (next->due > engine::DeviceNow()) return;
            const auto run = std::move(next->run);
            steps.erase(next);
            run();
        }
    }
    void Clear() { steps.clear(); }

private:
    struct Step {
        engine::DateTime due;
        std::function<void()> run;
    };
    std::list<Step> steps;
};

} // namespace yondel

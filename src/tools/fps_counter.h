#pragma once
#include "core/common.h"
#include "engine/component.h"
#include <limits>

namespace yondel {

/// Measures the frame rate over intervals of half a second. Switching it on starts a new measurement.
class FPSCounter final : public Component, public MonoInstance<FPSCounter> {
public:
    static bool Active() { return isValid(); }
    static void SetActive(bool active);

    // The results of the completed intervals.
    float CurrentFps = 0;
    float MaxFps = std::numeric_limits<float>::lowest(), MinFps = std::numeric_limits<float>::max();
    float AverageFps() const { return total.Mean(); }

private:
    static constexpr float updateInterval = 0.5f;
    struct Rates {
        float sum = 0;
        // starts at 1: the first interval counts one frame too many and the average two, as in the results of earlier
        // versions
        int frames = 1;
        float Mean() const { return frames > 0 ? sum / static_cast<float>(frames) : 0; }
    };

    void OnCreate() override { SetInstance(*this); }
    void OnUpdate() override;

    Rates interval, total;
    float timeleft = updateInterval;
};

} // namespace yondel

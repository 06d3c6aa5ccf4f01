#pragma once
#include "engine/date_time.h"

namespace engine {

/// What the device's clock says. The player can set it: for dates that he reads, never for measuring.
DateTime DeviceNow();
/// How long the device has been running, its sleep included. Nobody can set it.
TimeSpan DeviceUptime();

/// Takes the place of the device's clocks as long as it exists; time then passes by hand.
class ManualClock {
public:
    explicit ManualClock(DateTime now = {});
    ~ManualClock();
    ManualClock(const ManualClock&) = delete;
    void Pass(TimeSpan span);

    DateTime now;
    TimeSpan uptime{1};
};

} // namespace engine

#pragma once
#include "engine/date_time.h"

namespace engine {

/// The time on the device's clock. The player can change it, so use it for dates that the player reads, never for
/// measuring.
DateTime DeviceNow();
/// The time since the device was started, sleep included. Changing the device's clock doesn't affect it.
TimeSpan DeviceUptime();

/// For tests: replaces the device's clocks while it exists; time passes only by Pass.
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

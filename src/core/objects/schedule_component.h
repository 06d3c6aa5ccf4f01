#pragma once
#include "core/common.h"

#include "engine/component.h"
#include "engine/event.h"

namespace yondel {

/// Calls its subscribers once after a delay or at an interval. It uses real time, independent of the time scale, and
/// calls at most once per frame. While it is disabled the time goes on, but the calls are skipped.
class ThreadingScheduleComponent final : public Component {
public:
    Event<ThreadingScheduleComponent&> OnTimeout;
    bool IsRepeating = false;

    // Times are in milliseconds. A time-out calls its subscribers once and drops them.
    void SetTimeout(std::uint32_t timeout) { Schedule(false, timeout, timeout); }
    void SetInterval(std::uint32_t interval) { Schedule(true, interval, interval); }
    /// The first call comes after `offset`.
    void SetInterval(std::uint32_t interval, std::uint32_t offset) { Schedule(true, interval, offset); }
    void Stop() { running = false; }

    void OnEnable() override { SkipPassed(); }
    void OnUpdate() override;

private:
    void Schedule(bool repeating, std::uint32_t interval, std::uint32_t delay);
    /// Whether a call has become due since the last check. The next one is then in the future.
    bool SkipPassed();

    bool running = false;
    double due = 0, period = 0; // seconds
};

} // namespace yondel

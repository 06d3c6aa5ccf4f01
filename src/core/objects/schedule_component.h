#pragma once
#include "core/common.h"

#include "engine/component.h"
#include "engine/event.h"

namespace yondel {

/// Calls its subscribers after a time, or again and again: in real time, which no time scale touches, and at most once
/// per frame. Switched off, it is silent and the time runs on.
class ThreadingScheduleComponent final : public Component {
public:
    Event<ThreadingScheduleComponent&> OnTimeout;
    bool IsRepeating = false;

    // In milliseconds. A time-out forgets its subscribers once it has called them.
    void SetTimeout(std::uint32_t timeout) { Schedule(false, timeout, timeout); }
    void SetInterval(std::uint32_t interval) { Schedule(true, interval, interval); }
    /// The first call comes after `offset`.
    void SetInterval(std::uint32_t interval, std::uint32_t offset) { Schedule(true, interval, offset); }
    void Stop() { running = false; }

    void OnEnable() override { SkipPassed(); }
    void OnUpdate() override;

private:
    void Schedule(bool repeating, std::uint32_t interval, std::uint32_t delay);
    /// Whether a time has passed since the last look; the next one then lies ahead.
    bool SkipPassed();

    bool running = false;
    double due = 0, period = 0; // seconds
};

} // namespace yondel

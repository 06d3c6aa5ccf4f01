/*
 * Turns a delay and a period into a due time on the scene's real clock, which each frame update
 * compares with the present.
 */
#include "core/objects/schedule_component.h"

#include "engine/scene.h"

namespace yondel {

void ThreadingScheduleComponent::Schedule(bool repeating, std::uint32_t interval, std::uint32_t delay)
{
    IsRepeating = repeating;
    running = true;
    period = interval / 1000.0;
    due = object.GetScene().time.realNow + delay / 1000.0;
}

bool ThreadingScheduleComponent::SkipPassed()
{
    const double now = object.GetScene().time.realNow;
    if (!running || now < due) return false;
    running = period > 0;
    // Passes over all missed periods at once: with due 10, period 2 and now 15, floor(2.5) + 1 = 3
    // periods give 16.
    if (running) due += period * (std::floor((now - due) / period) + 1);
    return true;
}

void ThreadingScheduleComponent::OnUpdate()
{
    if (!SkipPassed() || OnTimeout.Empty()) return;
    // The copy is called after the clearing, so a handler can subscribe and schedule anew without
    // losing that.
    const auto handlers = OnTimeout;
    if (!IsRepeating) {
        OnTimeout.Clear();
        Stop();
    }
    handlers(*this);
}

} // namespace yondel

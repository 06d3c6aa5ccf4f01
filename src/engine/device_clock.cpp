/*
 * Reads the system's wall clock and its time since boot in milliseconds, unless a ManualClock
 * exists and supplies both.
 */
#include "engine/device_clock.h"

#include <ctime>

namespace engine {
namespace {
ManualClock* manual = nullptr;

std::int64_t Read(clockid_t clock)
{
    std::timespec time{};
    clock_gettime(clock, &time);
    return std::int64_t{time.tv_sec} * 1000 + time.tv_nsec / 1'000'000;
}
} // namespace

DateTime DeviceNow() { return manual ? manual->now : DateTime{Read(CLOCK_REALTIME)}; }
TimeSpan DeviceUptime() { return manual ? manual->uptime : TimeSpan{Read(CLOCK_BOOTTIME)}; }

// The constructor replaces the pointer and the destructor clears it without restoring an earlier
// one, so have one ManualClock at a time.
ManualClock::ManualClock(DateTime now) : now(now) { manual = this; }
ManualClock::~ManualClock() { manual = nullptr; }

void ManualClock::Pass(TimeSpan span)
{
    now = now + span;
    uptime = uptime + span;
}

} // namespace engine

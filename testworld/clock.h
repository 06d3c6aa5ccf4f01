#pragma once
#include "engine/device_clock.h"

namespace yondel {

// The current time in the form that the small world's messages use.

/// In milliseconds.
inline std::uint64_t Now() { return static_cast<std::uint64_t>(engine::DeviceNow().milliseconds); }
inline std::uint64_t In(std::int64_t milliseconds) { return Now() + static_cast<std::uint64_t>(milliseconds); }
inline std::uint64_t NowInSeconds() { return Now() / 1000; }
/// When the season ends that runs now: the same for whoever looks again, until the next one has begun.
inline std::uint64_t EndOfSeason(std::uint64_t days = 7)
{
    const std::uint64_t length = days * 86'400'000;
    return (Now() / length + 1) * length;
}

} // namespace yondel

#pragma once
#include "engine/device_clock.h"

namespace yondel {

// The current time in the form that the small world's messages use.

/// In milliseconds.
inline std::uint64_t Now() { return static_cast<std::uint64_t>(engine::DeviceNow().milliseconds); }
inline std::uint64_t In(std::int64_t milliseconds) { return Now() + static_cast<std::uint64_t>(milliseconds); }
inline std::uint64_t NowInSeconds() { return Now() / 1000; }
/// The end of the current season, in milliseconds. Seasons of this length follow each other without a gap.
inline std::uint64_t EndOfSeason(std::uint64_t days = 7)
{
    const std::uint64_t length = days * 86'400'000;
    return (Now() / length + 1) * length;
}

} // namespace yondel

#pragma once
#include "engine/device_clock.h"

namespace yondel {

// The current time in the form that the small world's messages use.

/// In milliseconds.
inline std::uint64_t Now() { return static_cast<std::uint64_t>(engine::DeviceNow().milliseconds); }
inline std::uint64_t In(std::int64_t milliseconds) { return Now() + static_cast<std::uint64_t>(milliseconds); }
inline std::uint64_t NowInSeconds() { return Now() / 1000; }

} // namespace yondel

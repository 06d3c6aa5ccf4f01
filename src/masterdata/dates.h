#pragma once
#include "masterdata/types.h"

#include "engine/date_time.h"

// Every date in the master data is what clocks in Japan show. These turn it into the instant that is meant, which is
// what all times are compared by.
namespace masterdata {

constexpr engine::DateTime InstantOf(Date date)
{
    constexpr std::int64_t ticksPerMillisecond = 10'000, aheadOfUtc = 9 * 3'600'000;
    return {(date.ticks - Date::ticksAt1970) / ticksPerMillisecond - aheadOfUtc};
}
inline engine::DateTime InstantOf(const engine::Calendar& date) { return date.Instant(engine::Zone::Japan); }
/// From the decimal digits yyyyMMddHHmmss.
engine::DateTime InstantOfDigits(std::uint64_t digits);

} // namespace masterdata

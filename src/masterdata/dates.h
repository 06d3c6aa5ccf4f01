#pragma once
#include "masterdata/types.h"

#include "engine/date_time.h"

// Dates in the master data are local time in Japan. These functions convert them to instants, which can be compared
// with the server's time.
namespace masterdata {

constexpr engine::DateTime InstantOf(Date date)
{
    constexpr std::int64_t ticksPerMillisecond = 10'000, aheadOfUtc = 9 * 3'600'000;
    return {(date.ticks - Date::ticksAt1970) / ticksPerMillisecond - aheadOfUtc};
}
inline engine::DateTime InstantOf(const engine::Calendar& date) { return date.Instant(engine::Zone::Japan); }
/// `digits` are the decimal digits yyyyMMddHHmmss.
engine::DateTime InstantOfDigits(std::uint64_t digits);

} // namespace masterdata

/*
 * Converts a date written as one decimal number into an instant.
 */
#include "masterdata/dates.h"

namespace masterdata {

engine::DateTime InstantOfDigits(std::uint64_t digits)
{
    const auto take = [&](std::uint64_t below) {
        const auto part = static_cast<int>(digits % below);
        digits /= below;
        return part;
    };
    // Takes parts from the right, so seconds must come first: 19700101120000 gives 0, 0, 12, 1, 1
    // and leaves 1970.
    const int second = take(100), minute = take(100), hour = take(100), day = take(100), month = take(100);
    return InstantOf(engine::Calendar(take(10000), month, day, hour, minute, second));
}

} // namespace masterdata

#pragma once
#include "engine/date_time.h"

#include <cstdint>
#include <string>

namespace yondel {

// What shops and lotteries write on their offers.

/// The master data have them as two decimal digits: 1 is new, 10 recommended, 11 both.
struct PickupMarks {
    explicit constexpr PickupMarks(std::uint32_t pickupState)
        : isNew(pickupState % 10 == 1), isRecommended(pickupState / 10 % 10 == 1)
    {
    }
    bool isNew, isRecommended;
};

/// In days, in hours or in minutes, whichever is the largest that it has.
std::string RemainingSaleTimeText(engine::TimeSpan left);

} // namespace yondel

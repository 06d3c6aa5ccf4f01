#pragma once
#include "engine/date_time.h"

#include <cstdint>
#include <string>

namespace yondel {

// Marks and times that shops and lotteries show on their offers.

/// Reads two decimal digits of the master data: 1 is new, 10 recommended, 11 both.
struct PickupMarks {
    explicit constexpr PickupMarks(std::uint32_t pickupState)
        : isNew(pickupState % 10 == 1), isRecommended(pickupState / 10 % 10 == 1)
    {
    }
    bool isNew, isRecommended;
};

/// In days, hours or minutes: the largest unit that isn't 0.
std::string RemainingSaleTimeText(engine::TimeSpan left);

} // namespace yondel

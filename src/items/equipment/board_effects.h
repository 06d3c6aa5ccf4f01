#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// One kind of thing that an open slot of a board gives.
struct BoardEffect {
    std::uint32_t code;
    std::string_view nameKey; // empty: it goes without a name
    bool isPercent = false;
    // What its value goes into; some kinds change no stat.
    std::int32_t ArmorParam::* amount = nullptr;
    float ArmorParam::* addedRate = nullptr;
    float ArmorParam::* factor = nullptr;

    /// Of a slot that raises the awakening value.
    static constexpr std::uint32_t awakening = 0;
    /// An unknown code is a kind without name and effect.
    static BoardEffect Of(std::uint32_t effectCode);
    ArmorParam Bonus(float value) const;
};

} // namespace yondel

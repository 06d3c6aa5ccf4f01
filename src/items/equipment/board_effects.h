#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// The kinds of effects that an open slot of a board can have.
struct BoardEffect {
    std::uint32_t code;
    std::string_view nameKey; // empty for an effect without a name
    bool isPercent = false;
    // The fields of ArmorParam that the effect changes; some effects change none.
    std::int32_t ArmorParam::* amount = nullptr;
    float ArmorParam::* addedRate = nullptr;
    float ArmorParam::* factor = nullptr;

    /// The effect code of slots that raise the awakening value.
    static constexpr std::uint32_t awakening = 0;
    /// For an unknown code: an effect without a name that changes nothing.
    static BoardEffect Of(std::uint32_t effectCode);
    ArmorParam Bonus(float value) const;
};

} // namespace yondel

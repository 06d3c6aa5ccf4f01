#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// How full the gauge is in a level that begins at so much experience and takes so much more. One that takes none is
/// the last, and full.
float GaugeFraction(std::uint64_t exp, std::uint64_t levelBegins, std::uint64_t levelTakes);
float GaugeFraction(std::uint64_t exp, const YondelLevelTableData& level);

struct LevelAndGauge {
    std::uint32_t level = 0;
    float gauge = 0;
};
/// Where so much experience takes a character; full from the beginning of its last level on.
LevelAndGauge LevelReachedWith(std::uint64_t exp, std::uint32_t expCode, std::uint32_t maxLevel);
/// The least experience at this level; 0 when the table lacks it.
std::uint32_t ExperienceOfLevel(std::uint32_t expCode, std::uint32_t level);

} // namespace yondel

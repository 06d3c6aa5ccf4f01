#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// How full the gauge is, in a level that begins at `levelBegins` and takes `levelTakes` experience. The last level
/// takes none and is full.
float GaugeFraction(std::uint64_t exp, std::uint64_t levelBegins, std::uint64_t levelTakes);
float GaugeFraction(std::uint64_t exp, const YondelLevelTableData& level);

struct LevelAndGauge {
    std::uint32_t level = 0;
    float gauge = 0;
};
/// The level that a character has with this much experience. The gauge is full from the beginning of the last level.
LevelAndGauge LevelReachedWith(std::uint64_t exp, std::uint32_t expCode, std::uint32_t maxLevel);
/// The least experience at this level; 0 if the table lacks it.
std::uint32_t ExperienceOfLevel(std::uint32_t expCode, std::uint32_t level);

} // namespace yondel

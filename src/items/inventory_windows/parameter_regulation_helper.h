#pragma once
#include <cstdint>

namespace yondel {

class CharacterInventoryInfo;

/// Battles that make some characters weaker or stronger.
struct ParameterRegulationHelper {
    struct RegulationInfo {
        float ParameterRatio = 100; // in percent
        /// -1 weaker, 1 stronger.
        int RestrictionState() const { return ParameterRatio < 100 ? -1 : ParameterRatio > 100 ? 1 : 0; }
    };
    static RegulationInfo GetRegulationInfo(const CharacterInventoryInfo& character, std::uint32_t battleCode);
};

} // namespace yondel

#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

class CharacterInventoryInfo;

/// Battles that make some characters weaker or stronger, or hold their skills at a level. Of the rules that apply to
/// somebody only those of the highest priority count.
struct ParameterRegulationHelper {
    static constexpr float DefaultRatio = 100;
    using Rules = List<BattleRegulationParameterData>;

    struct RegulationInfo {
        float ParameterRatio = DefaultRatio; // in percent
        std::uint32_t SkillLevelLimit = 0, HighestSkillLevel = 0;
        /// -1 weaker, 1 stronger.
        int RestrictionState() const
        {
            return ParameterRatio < DefaultRatio ? -1 : ParameterRatio > DefaultRatio ? 1 : 0;
        }
    };

    /// Empty for a battle without any.
    static Rules GetRegulationList(std::uint32_t battleCode);
    static RegulationInfo GetRegulationInfo(const CharacterInventoryInfo& character, Rules rules);
    static RegulationInfo GetRegulationInfo(const CharacterInventoryInfo& character, std::uint32_t battleCode)
    {
        return GetRegulationInfo(character, GetRegulationList(battleCode));
    }
    static bool IsSkillLimited(std::uint32_t battleCode);

    // Rules for everybody don't count in these.
    static float GetParameterRatioByAttribute(std::uint32_t battleCode, std::uint32_t attribute);
    static float GetParameterRatioBySpecies(std::uint32_t battleCode, std::uint32_t species);
};

} // namespace yondel

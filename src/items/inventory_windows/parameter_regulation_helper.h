#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

class CharacterInventoryInfo;

/// The rules of battles that weaken or strengthen some characters, or limit their skill levels. Of the rules that apply
/// to a character only those with the highest priority count.
struct ParameterRegulationHelper {
    static constexpr float DefaultRatio = 100;
    using Rules = List<BattleRegulationParameterData>;

    struct RegulationInfo {
        float ParameterRatio = DefaultRatio; // in percent
        std::uint32_t SkillLevelLimit = 0, HighestSkillLevel = 0;
        /// -1: weakened, 1: strengthened.
        int RestrictionState() const
        {
            return ParameterRatio < DefaultRatio ? -1 : ParameterRatio > DefaultRatio ? 1 : 0;
        }
    };

    /// Empty if the battle has no such rules.
    static Rules GetRegulationList(std::uint32_t battleCode);
    static RegulationInfo GetRegulationInfo(const CharacterInventoryInfo& character, Rules rules);
    static RegulationInfo GetRegulationInfo(const CharacterInventoryInfo& character, std::uint32_t battleCode)
    {
        return GetRegulationInfo(character, GetRegulationList(battleCode));
    }
    static bool IsSkillLimited(std::uint32_t battleCode);

    // The ratios by attribute and by species ignore rules that apply to everybody.
    static float GetParameterRatioByAttribute(std::uint32_t battleCode, std::uint32_t attribute);
    static float GetParameterRatioBySpecies(std::uint32_t battleCode, std::uint32_t species);
};

} // namespace yondel

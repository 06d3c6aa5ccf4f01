#pragma once
#include "characters/ability_items.h"
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

class CharacterInventoryInfo;
struct CharacterParameterInfo;
struct SummonsParameterInfo;

/// The names and values of abilities as the player reads them; "Unknown" where there is none.
struct CharacterStatsExtensions {
    static std::string ToDisplayName(AbilityItems item);
    static std::string ToDisplayValue(
        const CharacterParameterInfo& parameters, const CharacterInventoryInfo& character, AbilityItems item);
    static std::string ToDisplayValue(AbilityItems item, const SummonsParameterInfo& summons);
    /// The bonus that evolutions add to this stat.
    static std::int32_t ToIndividualValue(const CharacterInventoryInfo& character, AbilityItems item);
    static std::int32_t ToValue(const ArmorParam& armorParam, AbilityItems item);
};

} // namespace yondel

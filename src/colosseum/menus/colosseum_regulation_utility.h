#pragma once
#include <cstdint>

namespace yondel {

class CharacterInventoryInfo;

/// What the rules of a colosseum or a duel mean for a character.
struct ColosseumRegulationUtility {
    static bool IsBuffTake(std::uint64_t regulationId, const CharacterInventoryInfo& character);
    /// He may take part.
    static bool IsSafeRegulation(std::uint64_t regulationId, const CharacterInventoryInfo& character);
};

} // namespace yondel

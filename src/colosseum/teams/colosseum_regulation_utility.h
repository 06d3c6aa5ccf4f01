#pragma once
#include <cstdint>

namespace yondel {

class CharacterInventoryInfo;
struct ColosseumFormationTeam;

/// Applies the rules of a colosseum or a duel to characters. Regulation 0, or one without rows, has no effect.
struct ColosseumRegulationUtility {
    /// A value that marks unused arguments of a row.
    static constexpr std::uint64_t BlankCode = 99'999'999'999;

    static bool IsBuffTake(std::uint64_t regulationId, const CharacterInventoryInfo& character);
    /// Whether the character may take part: it is enough if one row admits them.
    static bool IsSafeRegulation(std::uint64_t regulationId, const CharacterInventoryInfo& character);
    static bool IsSafeRegulation(std::uint64_t regulationId, const ColosseumFormationTeam& team);
    static bool IsLimitParam(std::uint64_t regulationId);
};

} // namespace yondel

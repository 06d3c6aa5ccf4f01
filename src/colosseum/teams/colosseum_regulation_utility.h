#pragma once
#include <cstdint>

namespace yondel {

class CharacterInventoryInfo;
struct ColosseumFormationTeam;

/// What the rules of a colosseum or a duel mean for a character. Regulation 0, like one without rows, says nothing.
struct ColosseumRegulationUtility {
    /// Fills up the arguments of a row.
    static constexpr std::uint64_t BlankCode = 99'999'999'999;

    static bool IsBuffTake(std::uint64_t regulationId, const CharacterInventoryInfo& character);
    /// He may take part: one row that admits him is enough.
    static bool IsSafeRegulation(std::uint64_t regulationId, const CharacterInventoryInfo& character);
    static bool IsSafeRegulation(std::uint64_t regulationId, const ColosseumFormationTeam& team);
    static bool IsLimitParam(std::uint64_t regulationId);
};

} // namespace yondel

#pragma once
#include "battle/formations/battle_formation_team.h"

namespace yondel {

/// Puts teams together from the player's strongest characters. No team gets two styles of the same hero.
struct RecommendedFormations {
    using Serials = std::vector<std::uint32_t>;
    using Teams = std::vector<BattleFormationTeam>;

    /// Returns one team for each of the strongest heroes, in the formation of the player's first team.
    static Teams AutoCreateRecommandBattleFormationByBP(std::uint32_t requestTeamCount, bool useMonster);
    /// Follows a pattern of the master data. None when the pattern doesn't exist or no hero is available.
    static std::optional<BattleFormationTeam> GetRecommendFormationOrigin(
        std::uint32_t recommendDeckCode, const Serials& excludeList, std::uint32_t formationId);
    /// Returns one team for each pattern as long as heroes are available, with ids from `startIndex` + 1 on.
    static Teams AutoCreateRecommandBattleFormationForArena(const std::vector<std::uint32_t>& deckCodeList,
        const Serials& excludeCharacterlist, int startIndex, bool useMonster);
    /// The player's level of this formation. If they don't own it: of the formation that everybody starts with, or else
    /// the formation of their first team.
    static std::uint64_t GetRecommandFormationCode(std::uint32_t formationGroupCode);
};

} // namespace yondel

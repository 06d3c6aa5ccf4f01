#pragma once
#include "battle/formations/battle_formation_team.h"

namespace yondel {

/// Teams that the client puts together for the player, of his strongest characters. No team gets two styles of a hero.
struct RecommendedFormations {
    using Serials = std::vector<std::uint32_t>;
    using Teams = std::vector<BattleFormationTeam>;

    /// One team for each of the strongest heroes, in the formation of the player's first team.
    static Teams AutoCreateRecommandBattleFormationByBP(std::uint32_t requestTeamCount, bool useMonster);
    /// After a pattern of the master data. None without that pattern, or without a hero.
    static std::optional<BattleFormationTeam> GetRecommendFormationOrigin(
        std::uint32_t recommendDeckCode, const Serials& excludeList, std::uint32_t formationId);
    /// One team for each pattern as long as there are heroes, with ids from `startIndex` + 1 on.
    static Teams AutoCreateRecommandBattleFormationForArena(const std::vector<std::uint32_t>& deckCodeList,
        const Serials& excludeCharacterlist, int startIndex, bool useMonster);
    /// The player's level of this formation, or else of the one with which everybody begins, or else what he uses.
    static std::uint64_t GetRecommandFormationCode(std::uint32_t formationGroupCode);
};

} // namespace yondel

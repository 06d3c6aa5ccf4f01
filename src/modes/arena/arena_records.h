#pragma once
#include "battle/formations/battle_formation_team.h"

namespace yondel {

struct ArenaPlayerRankInfo {
    std::string AccountName, GuildName;
    std::uint32_t Rank = 0;
    Row<GuildFlagData> FlagData;
};

/// The arena of this season.
struct ArenaInfo {
    ArenaPlayerRankInfo SelfRankInfo;
    std::uint32_t SelfAttackScore = 0;
    Row<PassiveSkillData> EnemyPasssiveSkillData;
    List<ArenaDefenseDeckSetData> DefenseDeckSetDataList;
};

struct ArenaOpponentDeckInfo : ArenaPlayerRankInfo {
    std::uint32_t Score = 0, DefeatScore = 0, Bp = 0;
    BattleFormationTeam Team;
};

} // namespace yondel

#pragma once
#include "modes/shared/ranking_requests.h"

namespace yondel {

struct LegendaryBossRankingTeamMemberData {
    std::string PlayerName, GuildName;
};

/// A party in the ranking of a legendary boss.
struct LegendaryBossAllPlayerRankingInventory {
    std::uint32_t Rank = 0;
    std::uint64_t ClearTime = 0; // milliseconds
    std::uint32_t DamagePoint = 0;
    std::vector<LegendaryBossRankingTeamMemberData> TeamMemberData;
};

/// Requests the rankings of daily and legendary bosses.
class BossRankings {
public:
    using Team = LegendaryBossAllPlayerRankingInventory;
    using OnTeams = std::function<void(const std::vector<Team>&, const std::optional<Team>& own)>;
    BossRankings();

    /// Keys are the codes of schedules, sent as `dailybosstype`.
    RankingRequests daily;
    /// Rankings of guilds and friends; keys are the codes of bosses. Guilds and friends without a rank are left out.
    RankingRequests legendary;
    /// Legendary bosses rank parties rather than single players. Every reply includes the player's own party.
    void RequestLegendaryTeams(std::uint32_t bossCode, RankRange ranks, OnTeams onTeams) const;
};

} // namespace yondel

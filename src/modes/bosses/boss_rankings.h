#pragma once
#include "modes/shared/ranking_requests.h"
#include "net/hearing.h"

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

/// The rankings of the bosses.
class BossRankings : public Listening {
public:
    using Team = LegendaryBossAllPlayerRankingInventory;
    using TeamAskers = Askers<std::vector<Team>, std::optional<Team>>;
    BossRankings();

    /// By the code of a schedule, which travels as `dailybosstype`.
    RankingRequests daily;
    /// By the code of the boss, for guilds and friends. Those without a rank are left out.
    RankingRequests legendary;
    /// In the place of single players. The player's own party comes with every answer.
    void RequestLegendaryTeams(std::uint32_t bossCode, RankRange ranks, TeamAskers::Callback onTeams);

private:
    void Listen() override;
    void RcvLegendaryBossAllUserRanking(const A2C_response_legendaryboss_team_ranking_range& reply);

    TeamAskers ofTeams;
};

} // namespace yondel

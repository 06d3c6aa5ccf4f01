#include "modes/bosses/boss_rankings.h"

#include "protocol/raids.h"

namespace yondel {

namespace {

template <class Reply> RankingRows PlayersOf(const Reply& reply)
{
    return RankingRowsOf(reply.rankdata, [](const auto& line) {
        return RankingRow::OfPlayer(line.rank, line.accountid, line.name, line.damagepoint, line.guildinfo);
    });
}

template <class Reply> RankingRows GuildsOf(const Reply& reply)
{
    return RankingRowsOf(reply.rankdata,
        [](const auto& line) { return RankingRow::OfGuild(line.rank, line.damagepoint, line.guildinfo); });
}

RankingRows OnlyRanked(RankingRows rows)
{
    std::erase_if(rows, [](const RankingRow& row) { return row.Rank == 0; });
    return rows;
}

std::optional<BossRankings::Team> TeamOf(const legendaryboss_ranking_teamdata_struct& line)
{
    if (line.rank == 0) return std::nullopt;
    BossRankings::Team team{line.rank, line.cleartime, line.damagepoint, {}};
    for (const auto& member : line.members) team.TeamMemberData.push_back({member.name, member.guildinfo.guild_name});
    return team;
}

} // namespace

BossRankings::BossRankings()
    : daily(RankingSender::Of<C2A_request_dailyboss_user_ranking_range, C2A_request_dailyboss_user_ranking_select>(),
          RankingSender::Of<C2A_request_dailyboss_guild_ranking_range, C2A_request_dailyboss_guild_ranking_select>()),
      legendary(RankingSender::Of<C2A_request_legendaryboss_user_ranking_range,
                    C2A_request_legendaryboss_user_ranking_select>(),
          RankingSender::Of<C2A_request_legendaryboss_guild_ranking_range,
              C2A_request_legendaryboss_guild_ranking_select>())
{
}

void BossRankings::Listen()
{
    Hear<A2C_response_dailyboss_user_ranking>(
        [this](const auto& reply) { daily.OnPlayers(RankingOption(reply.optiondata), PlayersOf(reply)); });
    Hear<A2C_response_dailyboss_guild_ranking>([this](const auto& reply) { daily.OnGuilds(GuildsOf(reply)); });
    Hear<A2C_response_legendaryboss_user_ranking>([this](const auto& reply) {
        if (const RankingOption option{reply.optiondata};
            option == RankingOption::All || option == RankingOption::SpecificId)
            legendary.OnPlayers(RankingOption::SpecificId, OnlyRanked(PlayersOf(reply)));
    });
    Hear<A2C_response_legendaryboss_guild_ranking>(
        [this](const auto& reply) { legendary.OnGuilds(OnlyRanked(GuildsOf(reply))); });
    Hear<&BossRankings::RcvLegendaryBossAllUserRanking>();
}

void BossRankings::RequestLegendaryTeams(std::uint32_t bossCode, RankRange ranks, TeamAskers::Callback onTeams)
{
    ofTeams.Add(std::move(onTeams));
    Sender().Send(C2A_request_legendaryboss_team_ranking_range{
        bossCode, std::uint32_t(RankingOption::All), ranks.begin, ranks.end});
}

void BossRankings::RcvLegendaryBossAllUserRanking(const A2C_response_legendaryboss_team_ranking_range& reply)
{
    std::vector<Team> teams;
    for (const auto& line : reply.rankdata)
        if (auto team = TeamOf(line)) teams.push_back(std::move(*team));
    std::ranges::stable_sort(teams, {}, &Team::Rank);
    ofTeams.Tell(teams, TeamOf(reply.selfrank));
}

} // namespace yondel

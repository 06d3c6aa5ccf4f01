/*
 * Converts the server's boss rankings into rows and teams. For players and guilds, the constructor
 * joins a request for a range and one for selected entries with the function that converts their
 * replies. Parties go another way: a coroutine sends the request, converts and sorts the lines,
 * and hands them to the callback. The legendary conversions drop lines of rank 0, which the daily
 * ones here don't do.
 */
#include "modes/bosses/boss_rankings.h"

#include "boot/game_main_object.h"
#include "modes/shared/ranking_source.h"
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
    // Rank 0 marks a line without a rank: of the ranks 0, 1 and 2, the last two stay.
    std::erase_if(rows, [](const RankingRow& row) { return row.Rank == 0; });
    return rows;
}

RankingRows RankedPlayersOf(const A2C_response_legendaryboss_user_ranking& reply)
{
    return OnlyRanked(PlayersOf(reply));
}

RankingRows RankedGuildsOf(const A2C_response_legendaryboss_guild_ranking& reply)
{
    return OnlyRanked(GuildsOf(reply));
}

// None for an unranked party. The same conversion thus skips lines in the list and reports that
// the player's own party has no rank.
std::optional<BossRankings::Team> TeamOf(const legendaryboss_ranking_teamdata_struct& line)
{
    if (line.rank == 0) return std::nullopt;
    BossRankings::Team team{line.rank, line.cleartime, line.damagepoint, {}};
    for (const auto& member : line.members) team.TeamMemberData.push_back({member.name, member.guildinfo.guild_name});
    return team;
}

// Takes the request by value, since the coroutine goes on after its caller has returned and a
// reference to the caller's temporary would dangle.
Routine AskForTeams(C2A_request_legendaryboss_team_ranking_range request, BossRankings::OnTeams onTeams)
{
    const auto reply = co_await AnswerTo<A2C_response_legendaryboss_team_ranking_range>(request);
    // Without a reply `onTeams` isn't called, so a caller can't count on it to end a waiting
    // state.
    if (!reply) co_return;
    std::vector<BossRankings::Team> teams;
    for (const auto& line : reply->rankdata)
        if (auto team = TeamOf(line)) teams.push_back(std::move(*team));
    // A stable sort keeps parties of equal rank in the server's order.
    std::ranges::stable_sort(teams, {}, &BossRankings::Team::Rank);
    SafeInvoke(onTeams, teams, TeamOf(reply->selfrank));
}

} // namespace

BossRankings::BossRankings()
    : daily(RankingSourceOf<C2A_request_dailyboss_user_ranking_range, C2A_request_dailyboss_user_ranking_select,
                &PlayersOf<A2C_response_dailyboss_user_ranking>>(),
          RankingSourceOf<C2A_request_dailyboss_guild_ranking_range, C2A_request_dailyboss_guild_ranking_select,
              &GuildsOf<A2C_response_dailyboss_guild_ranking>>()),
      legendary(RankingSourceOf<C2A_request_legendaryboss_user_ranking_range,
                    C2A_request_legendaryboss_user_ranking_select, &RankedPlayersOf>(),
          RankingSourceOf<C2A_request_legendaryboss_guild_ranking_range, C2A_request_legendaryboss_guild_ranking_select,
              &RankedGuildsOf>())
{
}

void BossRankings::RequestLegendaryTeams(std::uint32_t bossCode, RankRange ranks, OnTeams onTeams) const
{
    // The coroutine holds the request and the callback but not this object. Whatever the callback
    // captures must still be valid when the reply comes.
    GameMainObject::StartCoroutineFromOutside(
        AskForTeams({bossCode, std::uint32_t(RankingOption::All), ranks.begin, ranks.end}, std::move(onTeams)));
}

} // namespace yondel

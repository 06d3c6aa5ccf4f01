#pragma once
#include "core/common.h"
#include "protocol/forward.h"

#include <optional>
#include <string>
#include <vector>

namespace protocol {
struct guild_display_information_struct;
}

namespace yondel {

/// A player's or a guild's line in any ranking.
struct RankingRow {
    std::uint32_t Rank = 0; // 0: none
    std::string Name{};     // empty in a guild's row
    std::uint64_t Score = 0;
    std::string GuildName{};
    std::uint32_t AccountId = 0; // only in a player's row
    std::uint32_t GuildId = 0;   // only in a guild's row
    std::uint64_t GuildFlagId = 0;
    std::string Detail{};                     // what the mode tells beside the score
    std::optional<std::uint32_t> AuthLevel{}; // in a ranking of a guild's members

    static RankingRow OfPlayer(std::uint32_t rank, std::uint32_t accountId, std::string name, std::uint64_t score,
        const guild_display_information_struct& guild);
    static RankingRow OfGuild(std::uint32_t rank, std::uint64_t score, const guild_display_information_struct& guild);
    /// The player himself, for a ranking that he is not in.
    static RankingRow Unranked();

    /// It is the player's, or his guild's.
    bool IsOwn() const;
};

using RankingRows = std::vector<RankingRow>;

/// The best first; equal ranks keep their order.
RankingRows SortedByRank(RankingRows rows);

/// The lines of an answer, sorted by rank.
template <class Line, class ToRow> RankingRows RankingRowsOf(const std::vector<Line>& lines, ToRow toRow)
{
    RankingRows rows;
    for (const Line& line : lines) rows.push_back(toRow(line));
    return SortedByRank(std::move(rows));
}

/// The player's guild as others see it; empty without one.
guild_display_information_struct OwnGuildDisplay();

} // namespace yondel

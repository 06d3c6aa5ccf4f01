#pragma once
#include "core/common.h"
#include "protocol/structs_forward.h"

#include <optional>
#include <string>
#include <vector>

namespace yondel {

/// The row of a player or of a guild in any ranking.
struct RankingRow {
    std::uint32_t Rank = 0; // 0: no rank
    std::string Name{};     // empty in a guild's row
    std::uint64_t Score = 0;
    std::string GuildName{};
    std::uint32_t AccountId = 0; // 0 in a guild's row
    std::uint32_t GuildId = 0;   // 0 in a player's row
    std::uint64_t GuildFlagId = 0;
    std::string Detail{};                     // an additional text beside the score
    std::optional<std::uint32_t> AuthLevel{}; // only in a ranking of a guild's members

    static RankingRow OfPlayer(std::uint32_t rank, std::uint32_t accountId, std::string name, std::uint64_t score,
        const guild_display_information_struct& guild);
    static RankingRow OfGuild(std::uint32_t rank, std::uint64_t score, const guild_display_information_struct& guild);
    /// The row of the player, for a ranking that doesn't include them.
    static RankingRow Unranked();

    /// Whether this is the row of the player or of the player's guild.
    bool IsOwn() const;
};

using RankingRows = std::vector<RankingRow>;

/// Best rank first; equal ranks keep their order.
RankingRows SortedByRank(RankingRows rows);

/// Converts the lines of a reply to rows, sorted by rank.
template <class Line, class ToRow> RankingRows RankingRowsOf(const std::vector<Line>& lines, ToRow toRow)
{
    RankingRows rows;
    for (const Line& line : lines) rows.push_back(toRow(line));
    return SortedByRank(std::move(rows));
}

/// The name and flag of the player's guild; empty if the player has none.
guild_display_information_struct OwnGuildDisplay();

} // namespace yondel

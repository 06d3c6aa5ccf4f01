#pragma once
#include "protocol/structs.h"
#include "testworld/world_piece.h"

namespace yondel {

/// One ranking for all modes of the small world: 30 players in five guilds. The player is the seventh, and in no guild;
/// the third and the fourth player are tied.
///     for (const auto& line : board.Players(request.begin_pos, request.end_pos)) reply.rankdata.push_back({...});
class RankingBoard : public WorldPiece {
public:
    struct Line {
        std::uint32_t rank = 0, id = 0; // the id of the account or guild
        std::string name;
        std::uint32_t score = 0;
        guild_display_information_struct guild{};
    };
    using Lines = std::vector<Line>;
    static constexpr std::uint32_t ownId = 1, ownRank = 7;

    explicit RankingBoard(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;

    /// The lines from place `begin` to place `end`, both included; places count from 1.
    Lines Players(std::uint32_t begin, std::uint32_t end) const { return Between(players, begin, end); }
    Lines Guilds(std::uint32_t begin, std::uint32_t end) const { return Between(guilds, begin, end); }
    Lines Players(const std::vector<std::uint32_t>& ids) const { return With(players, ids); }
    Lines Guilds(const std::vector<std::uint32_t>& ids) const { return With(guilds, ids); }
    const Line& Own() const { return players.at(ownRank - 1); }
    /// The ranking of a mode in which the player has this many points. The others' points are scaled so that
    /// `usual` points lead to the seventh place.
    Lines Standings(std::uint32_t points, std::uint32_t usual) const;

    /// Sorts the lines by score and sets their ranks.
    static Lines Ranked(Lines lines);
    static Lines Between(const Lines& lines, std::uint32_t begin, std::uint32_t end);
    static Lines With(Lines lines, const std::vector<std::uint32_t>& ids);

    Lines players, guilds;
};

} // namespace yondel

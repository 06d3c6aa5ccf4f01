#pragma once
#include "modes/shared/ranking_row.h"

#include "engine/routine.h"

#include <functional>

namespace yondel {

enum class RankingType : std::uint32_t { None, User, Guild, Friend };
/// Sent as `optiondata`, and returned in the reply.
enum class RankingOption : std::uint32_t { None, All, SpecificId, Own };

/// Both ends are included.
struct RankRange {
    std::uint32_t begin = 1, end = 100;
};

/// Sends a mode's requests for its ranking of players, or for that of guilds; see RankingSourceOf.
struct RankingSource {
    /// None if no reply comes.
    using Rows = RoutineOf<std::optional<RankingRows>>;
    Rows (*range)(std::uint32_t key, RankingOption, RankRange);
    Rows (*select)(std::uint32_t key, RankingOption, std::vector<std::uint32_t> ids);
};

/// Requests the rankings of one mode, and passes each reply to the callback of its request.
///     rankings.Request(RankingType::Guild, towerCode, {},
///         WhileAlive(WhileOpen(), [this](const RankingRows& rows) { ShowRows(rows); }));
class RankingRequests {
public:
    using OnRows = std::function<void(const RankingRows&)>;
    RankingRequests(RankingSource players, RankingSource guilds) : players(players), guilds(guilds) {}

    /// For players and guilds, requests these ranks; for friends, all of them. `key` selects one of the mode's
    /// rankings.
    void Request(RankingType type, std::uint32_t key, RankRange ranks, OnRows onRows) const;
    /// Requests only the player's own row; the result may be empty.
    void RequestOwn(std::uint32_t key, OnRows onRows) const;

private:
    RankingSource players, guilds;
};

} // namespace yondel

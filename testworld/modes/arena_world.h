#pragma once
#include "protocol/battle.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/world_piece.h"

namespace yondel {

/// A season of the arena with three opponents: a weak one, an even one and a strong one.
class ArenaWorld : public WorldPiece {
public:
    explicit ArenaWorld(TestWorld& world);
    void OnEnter() override;
    void Keep(Memory& memory) override;
    void HavePast() override;

    /// Off in all tests but the arena's.
    bool isOpen = false;
    static constexpr std::uint32_t firstScore = 340;
    std::uint32_t phase = enum_arena_season_phase::battle, score = 0;
    std::optional<std::uint64_t> endTime; // none: the season ends with the week
    /// The server's answer to requests for a battle and to changes of the defence teams; 0 is success.
    std::uint32_t refusal = 0;
    std::vector<std::uint32_t> used;
    std::vector<battleformation_struct> defense;
    /// The results of the last season, which are sent once.
    std::vector<arena_season_result_information_struct> lastSeason;

private:
    /// The players of the ranking and the player's friends.
    RankingBoard::Lines Standings() const;
    RankingBoard::Lines Ranking(std::uint32_t type) const;
    RankingBoard::Line Standing(std::uint32_t account) const;
    arena_enemy_deck_information Deck(std::uint32_t place, std::uint32_t power) const;
    void Fight(const C2A_request_arena_battle_start& request);
    std::vector<arena_battle_history_struct> History(std::uint32_t type) const;
    void Remember(const battleformation_struct& team, const arena_enemy_deck_information& rival, bool hasWon);

    // The points that the player's defence has won, and the points and the rank of the last season.
    std::uint32_t defended = 0, lastAttacks = 0, lastDefended = 0, lastRank = 0;
    std::vector<arena_battle_history_struct> attacks; // those of the player, the latest first
};

} // namespace yondel

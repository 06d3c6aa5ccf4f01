#pragma once
#include "protocol/war.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/script.h"
#include "testworld/world_piece.h"

#include <set>

namespace yondel {

/// A war of two groups of five players. Its area is the meadow, where the enemy's defenders stand. With each defender
/// whom the player beats, the player's friends beat another one; when none is left the round ends, and with the third
/// round the season.
class WarWorld : public WorldPiece {
public:
    static constexpr std::uint32_t hillFolk = 1, woodFolk = 2, firstDefender = 5801;
    explicit WarWorld(TestWorld& world);
    void OnEnter() override;
    void Update() override { script.Run(); }
    void HavePast() override;
    war_group_information_struct Group(std::uint32_t id) const;

    /// Off in all tests but the war's.
    bool isOpen = false;
    std::uint32_t phase = enum_war_phase::entry;
    /// Whether the round begins when the menu of a player who has joined the war next asks for its state. An open menu
    /// does so every half minute.
    bool movesOn = false;
    std::optional<std::uint64_t> endTime; // the end of the phase; none: in an hour
    /// The server's answer to changes of the defence teams; 0 is success.
    std::uint32_t refusal = 0;
    std::vector<war_battle_defense_deck_struct> defense; // empty: the player hasn't entered
    std::uint32_t round = 2;
    std::set<std::uint32_t> fallen{0}; // the beaten defenders

private:
    static constexpr std::uint32_t firstScore = 840;
    /// All players by score.
    RankingBoard::Lines Ranking() const;
    /// The player's victories, defeats and rank.
    war_player_record_struct Record() const;
    std::vector<war_group_member_struct> Members(std::uint32_t group) const;
    war_mini_map_information_struct MapOf(std::uint32_t group) const;
    void ServeMenu();
    void ServeField();
    void SendWarArea(const A2C_area_initialize& meadow) const;
    bool IsAtTheFront() const;
    void Fight(const battleformation_struct& team);
    void OnWin();
    void Report();
    void EndRound();

    Script script;
    std::uint32_t wins = 0, losses = 0;
    std::uint64_t score = 0;
    war_battle_count_struct battles{0, 5};
    std::vector<std::uint32_t> used; // the characters who have led a team
    std::uint32_t attacked = 0;      // the defender whom the player fights
    bool hasNews = false;
};

} // namespace yondel

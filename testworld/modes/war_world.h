#pragma once
#include "protocol/war.h"
#include "testworld/script.h"
#include "testworld/world_piece.h"

#include <set>

namespace yondel {

/// A war of two groups of five players. Its area is the meadow, where the enemy's defenders stand. With each one whom
/// the player beats, another falls to his friends; when none is left the round ends, and with the third the season.
class WarWorld : public WorldPiece {
public:
    static constexpr std::uint32_t hillFolk = 1, woodFolk = 2, firstDefender = 5801;
    explicit WarWorld(TestWorld& world);
    void OnEnter() override;
    void Update() override { script.Run(); }
    war_group_information_struct Group(std::uint32_t id) const;

    /// Off in tests but its own.
    bool isOpen = false;
    std::uint32_t phase = enum_war_phase::entry;
    /// Once the player has entered, the round begins when he looks again.
    bool movesOn = false;
    std::optional<std::uint64_t> endTime; // of the phase; none: in an hour
    /// The result for changes of the defence.
    std::uint32_t refusal = 0;
    std::vector<war_battle_defense_deck_struct> defense; // none: he has not entered
    std::uint32_t round = 2;
    std::set<std::uint32_t> fallen{0}; // of the defenders

private:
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
    war_player_record_struct record;
    std::uint64_t score = 840;
    war_battle_count_struct battles{1, 5};
    std::vector<std::uint32_t> used; // who have led a team
    std::uint32_t attacked = 0;      // one of the defenders
    bool hasNews = false;
};

} // namespace yondel

#pragma once
#include "protocol/war.h"
#include "testworld/world_piece.h"

namespace yondel {

/// A war of two groups of five players. Its area is the meadow, where the enemy's defenders stand.
class WarWorld : public WorldPiece {
public:
    static constexpr std::uint32_t hillFolk = 1, woodFolk = 2, firstDefender = 5801;
    explicit WarWorld(TestWorld& world);
    void OnEnter() override;
    static war_group_information_struct Group(std::uint32_t id);

    /// Off in tests but its own.
    bool isOpen = false;
    std::uint32_t phase = enum_war_phase::entry;
    /// Once the player has entered, the round begins when he looks again.
    bool movesOn = false;
    std::optional<std::uint64_t> endTime; // of the phase; none: in an hour
    /// The result for changes of the defence.
    std::uint32_t refusal = 0;
    std::vector<war_battle_defense_deck_struct> defense; // none: he has not entered

private:
    std::vector<war_group_member_struct> Members(std::uint32_t group) const;
    war_mini_map_information_struct MapOf(std::uint32_t group) const;
    void ServeMenu();
    void ServeField();
    void SendWarArea();

    bool isAtTheFront = false;
};

} // namespace yondel

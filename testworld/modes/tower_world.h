#pragma once
#include "protocol/raids.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/world_piece.h"

#include <map>

namespace yondel {

/// The permanent tower of ten floors, a small one whose floors can be played again, and one for beasts.
class TowerWorld : public WorldPiece {
public:
    static constexpr std::uint32_t gatekeeper = 142;

    explicit TowerWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void Keep(Memory& memory) override;
    void HavePast() override;

    /// Whether a gatekeeper in the meadow leads to the towers and the great bosses. Off in tests, which count the
    /// meadow's objects.
    bool hasGatekeeper = false;
    std::map<std::uint32_t, tower_playerdata_struct> towers; // by event type
    /// The server's answer to requests to play or skip a floor; 0 is success.
    std::uint32_t refusal = 0;

private:
    void ServeRankings();
    RankingBoard::Lines Players() const;
    void Fight(std::uint32_t eventType, std::uint32_t floor);

    std::uint64_t began = 0; // when the battle began
};

} // namespace yondel

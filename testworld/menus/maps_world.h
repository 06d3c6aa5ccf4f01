#pragma once
#include "testworld/world_piece.h"

#include <set>
#include <vector>

namespace yondel {

/// Warp points, one of which the player opens by touching the warp post at the pond; a second area; the reward for
/// clearing the meadow's fog; and a bonus for visiting a real place.
class MapsWorld : public WorldPiece {
public:
    static constexpr std::uint32_t meadow = 1, mistyMeadow = 2, coast = 4301, pond = 4302, fair = 4303; // warp points
    static constexpr std::uint32_t coastArea = 4301, post = 4300;
    explicit MapsWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void Keep(Memory& memory) override;

    std::vector<std::uint32_t> favorites;

private:
    void AnswerWarps();
    void AnswerFavorites();
    void AnswerFogs();
    void AnswerGps();

    std::set<std::uint32_t> opened{meadow, mistyMeadow, coast, fair};
    bool isAtCoast = false, hasFogReward = false, hasGpsBonus = false;
};

} // namespace yondel

#pragma once
#include "testworld/world_piece.h"

namespace yondel {

/// Adds a warp gate under the arch of each block. `glow` is the effect that the master data give Old Tamsin.
class EffectsWorld : public WorldPiece {
public:
    static constexpr std::uint32_t gate = 30; // the event location of the gate
    static constexpr int glow = 30005400;

    using WorldPiece::WorldPiece;
    void Describe(A2C_area_initialize& start) override;
};

} // namespace yondel

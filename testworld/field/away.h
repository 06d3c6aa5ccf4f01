#pragma once
#include "protocol/field.h"
#include "testworld/world_piece.h"

#include <functional>

namespace yondel {

/// Keeps the player in an area of a mode, also over its battles. It looks like the meadow, with nobody in it.
class Away : public WorldPiece {
public:
    using WorldPiece::WorldPiece;
    /// Fills the area and sends it, each time that he comes into it.
    using Send = std::function<void(A2C_area_initialize&)>;
    void Go(std::uint32_t areaCode, Send send);
    void Return();
    /// The same, but only with the next area: after a battle.
    void ReturnLater() { area = 0; }
    std::uint32_t Area() const { return area; }
    /// False while he isn't away.
    bool Sends(A2C_area_initialize& start) const;

private:
    std::uint32_t area = 0;
    Send fillAndSend;
};

} // namespace yondel

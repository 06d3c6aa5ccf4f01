#pragma once
#include "protocol/field.h"
#include "testworld/world_piece.h"

#include <functional>

namespace yondel {

/// Keeps the player in an area of a mode, also after its battles. The area looks like the meadow, with nobody in it.
class Away : public WorldPiece {
public:
    using WorldPiece::WorldPiece;
    /// Fills the area's message and sends it, each time that the player enters the area.
    using Send = std::function<void(A2C_area_initialize&)>;
    void Go(std::uint32_t areaCode, Send send);
    void Return();
    /// Makes the next change of area, such as after a battle, lead back to the field.
    void ReturnLater() { area = 0; }
    std::uint32_t Area() const { return area; }
    /// Adds the mode's area to the message and sends it. Returns false while the player isn't in one.
    bool Sends(A2C_area_initialize& start) const;

private:
    std::uint32_t area = 0;
    Send fillAndSend;
};

} // namespace yondel

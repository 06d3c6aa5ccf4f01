#pragma once
#include <cstdint>

namespace yondel {

/// Plays what persons say to the player.
class UIDrama {
public:
    /// From this part of the drama on; the player stands still meanwhile.
    static void Play(std::int32_t code, std::int32_t index);
};

} // namespace yondel

#pragma once
#include <cstdint>

namespace yondel {

/// Asks whether the player wants to warp to a place.
class UIYondelWarpWindow {
public:
    static void OpenYondelWarpWindow(std::uint32_t warpPointId);
};

} // namespace yondel

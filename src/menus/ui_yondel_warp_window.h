#pragma once
#include <cstdint>

namespace yondel {

/// Asks whether the player wants to warp to a place.
class UIYondelWarpWindow {
public:
    enum class eTitleType { Normal, Auto };
    static void OpenYondelWarpWindow(std::uint32_t warpPointId, eTitleType titleType = eTitleType::Normal);
};

} // namespace yondel

#pragma once

namespace yondel {

/// Switches that a developer sets before the game starts.
struct DebugSettings {
    static inline bool IsDebugBlockRectShow = false, DebugShowTimeoutDisplay = false, DebugPurchaseForceTrip = false,
                       IsDebugWorldEntrance = false;
};

} // namespace yondel

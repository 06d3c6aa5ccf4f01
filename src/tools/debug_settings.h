#pragma once

namespace yondel {

/// A developer's switches, which he sets before the game starts.
struct DebugSettings {
    static inline bool IsDebugBlockRectShow = false, DebugShowTimeoutDisplay = false, DebugPurchaseForceTrip = false,
                       IsDebugWorldEntrance = false;
};

} // namespace yondel

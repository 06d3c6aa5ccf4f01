#pragma once

namespace yondel {

/// The large map.
class UIExpandMap {
public:
    enum class MapType { Field, Area };
    /// Field also while it is closed.
    static MapType GetCurrentExpandMapType();
    static void OpenWorldMap();
    static void OpenEliteDungeonMap();
    static void OpenForAutoPatrol();
};

} // namespace yondel

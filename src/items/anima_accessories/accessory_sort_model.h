#pragma once
#include "items/inventory/accessory_inventory.h"

namespace yondel {

/// The order of accessories in lists.
struct AccessorySortModel {
    enum class Key { Default, Rarity, RarityDesc, Level, LevelDesc, None };
    /// `Rarity` and `Level` put the highest first, their twins the lowest. The default is by slot id.
    static void Sort(AccessoryInfos& accessories, Key key);
    /// By how well they fit the player's filter.
    static void FilterSort(AccessoryInfos& accessories);
};

} // namespace yondel

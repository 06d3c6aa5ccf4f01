#pragma once
#include "items/inventory/accessory_inventory.h"

namespace yondel {

/// The order of accessories in lists.
struct AccessorySortModel {
    enum class Key { Default, Rarity, RarityDesc, Level, LevelDesc, None };
    /// By how well they fit the player's filter.
    static void FilterSort(AccessoryInfos& accessories);
};

} // namespace yondel

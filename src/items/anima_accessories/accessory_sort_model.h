#pragma once
#include "items/inventory/accessory_inventory.h"

namespace yondel {

/// The order of accessories in lists.
struct AccessorySortModel {
    enum class Key { Default, Rarity, RarityDesc, Level, LevelDesc, None };
    /// `Rarity` and `Level` put the highest first, `RarityDesc` and `LevelDesc` the lowest. `Default` sorts by slot id.
    static void Sort(AccessoryInfos& accessories, Key key);
    /// Puts first what fits the player's filter best.
    static void FilterSort(AccessoryInfos& accessories);
};

} // namespace yondel

#pragma once
#include "core/lent.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/inventory_entry.h"
#include "items/inventory_windows/inventory_tabs.h"

namespace yondel {

/// What each tab of the inventory lists: filtered as the player has chosen, in the order of a key. Rarity, Level and
/// Count put the highest first, GetedAt the oldest; a key that a tab doesn't know is its default order.
struct InventoryLists {
    static InventoryEntries EntriesOf(InventoryTabs::InventoryTabType tab, CharacterSorting::InventorySortKey key);

    /// For the label over a list.
    struct Fullness {
        std::uint32_t now = 0;
        std::optional<std::uint32_t> max{};
    };
    static Fullness FullnessOf(InventoryTabs::InventoryTabType tab, const InventoryEntries& listed);

    // Whoever opens the inventory for a purpose shapes its lists of stacked items.
    /// Comes first in the default order.
    static inline Lent<std::optional<std::uint64_t>> TemporarilyPickupStackItemCode;
    // These last until the inventory closes.
    static inline std::function<void(StackItemInfos&)> TemporarilyFilterAction, TemporarilyDefaultSortAction;
    static inline std::function<bool(const StackItemInventoryInfo&)> TemporarilyDisableItemAction;
    static bool IsTemporarilyDisabled(const InventoryEntry& entry);
};

} // namespace yondel

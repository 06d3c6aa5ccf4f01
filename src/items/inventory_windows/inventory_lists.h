#pragma once
#include "core/lent.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/inventory_entry.h"
#include "items/inventory_windows/inventory_tabs.h"

namespace yondel {

/// The entries of each tab of the inventory, filtered as the player has chosen and sorted by a key. Rarity, Level and
/// Count put the highest first, GetedAt the oldest. A tab ignores keys that it doesn't support.
struct InventoryLists {
    static InventoryEntries EntriesOf(InventoryTabs::InventoryTabType tab, CharacterSorting::InventorySortKey key);

    /// The count and limit in the label above a list.
    struct Fullness {
        std::uint32_t now = 0;
        std::optional<std::uint32_t> max{};
    };
    static Fullness FullnessOf(InventoryTabs::InventoryTabType tab, const InventoryEntries& listed);

    // Settings for an inventory that is opened for a purpose. They affect only stacked items.
    /// This item comes first in the default order.
    static inline Lent<std::optional<std::uint64_t>> TemporarilyPickupStackItemCode;
    // These callbacks are reset when the inventory closes.
    static inline std::function<void(StackItemInfos&)> TemporarilyFilterAction, TemporarilyDefaultSortAction;
    static inline std::function<bool(const StackItemInventoryInfo&)> TemporarilyDisableItemAction;
    static bool IsTemporarilyDisabled(const InventoryEntry& entry);
};

} // namespace yondel

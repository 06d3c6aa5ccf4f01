#pragma once
#include "boot/show_inventory.h"
#include "items/inventory/item_inventory_model.h"

namespace yondel {

/// Opens the inventory on one of the yondel's tabs. The items that the yondel wears are marked in both modes of the
/// inventory.
inline void ShowYondelWarehouse(
    const Tracked& editor, InventoryTabs::InventoryTabType tab, std::function<void(UIInventoryWindowBase&)> onOpen = {})
{
    const auto mark = [](UIInventoryWindowBase&) { ItemInventoryModel::Get().UpdateAllYondelEquipmentStatuses(); };
    ShowInventory({.category = InventoryTabs::InventoryWindowCategory::Yondel,
        .type = tab,
        .onInventoryOpen = std::move(onOpen),
        .onPreSetup = WhileAlive(editor, [&editor, mark](UIInventoryWindowBase& inventory) {
            mark(inventory);
            inventory.OnChangedInventoryMode.RemoveAll(editor);
            inventory.OnChangedInventoryMode.Add(editor, mark);
        })});
}

} // namespace yondel

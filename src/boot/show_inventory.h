#pragma once
#include "items/inventory_windows/ui_inventory_window_base.h"

#include <optional>

namespace yondel {

/// How the game's menus open the inventory: in the window that the player prefers, with this tab.
struct InventoryOpening {
    UIInventoryWindowBase::InventoryWindowCategory category{};
    UIInventoryWindowBase::InventoryTabType type{};
    std::function<void(UIInventoryWindowBase&)> onInventoryOpen{}, onPreSetup{};
    bool executeToggleEvent = true, resetAllTab = true;
    std::optional<std::uint64_t> showItemCode{}; // selected as soon as its cell exists
};
void ShowInventory(InventoryOpening opening);

} // namespace yondel

/*
 * Shows the standard inventory as rows. The base picks the entries of a tab and passes them to
 * ShowEntries, which gives them to the carousel together with SetUpCell, the callback that
 * prepares a row. Use, composition and enhancement buttons lead back to the base's methods, while
 * selling many items is left to the advanced window, reached through SwitchMode.
 */
#include "items/inventory_windows/ui_inventory_window.h"

#include "items/anima_accessories/accessory_inventory_info.h"
#include "items/inventory_windows/cells/ui_inventory_item_cell.h"
#include "items/inventory_windows/inventory_entry.h"
#include "items/inventory_windows/ui_advanced_inventory_window.h"
#include "masterdata/helpers/yondel_table_helper.h"

#include <algorithm>

namespace yondel {

void UIInventoryWindow::ShowEntries(InventoryTabType tab, InventoryEntries entries, bool fromStart)
{
    if (tab == InventoryTabType::YondelFacility) {
        const auto rowOf = [](const InventoryEntry& entry) {
            return YondelFacilityTableHelper::GetItem(entry->ItemCode);
        };
        // Entries without a table row have to go before the sort, which dereferences the row of
        // each remaining entry. The sort is stable, so facilities with equal orderInList stay in
        // the order in which they came.
        std::erase_if(entries, [&](const InventoryEntry& entry) { return !rowOf(entry); });
        std::ranges::stable_sort(entries, {}, [&](const InventoryEntry& entry) { return rowOf(entry)->orderInList; });
    }
    const auto setUp = std::bind_front(&UIInventoryWindow::SetUpCell, this);
    if (fromStart)
        cells.Fill(tableView, inventoryCell, std::move(entries), setUp);
    else
        cells.Refill(tableView, inventoryCell, std::move(entries), setUp);
}

void UIInventoryWindow::SetUpCell(UIInventoryItemCell& cell, const InventoryEntry& entry)
{
    cell.Initialize(entry, IsTemporarilyDisabled(entry));
    cell.OnUseAction = [this](const InventoryEntry& item) { OnItemUse(item); };
    if (const auto accessory = entry.As<AccessoryInventoryInfo>()) {
        cell.OnClickdAccessoryMergeItem = [this, accessory] { OpenAccessoryComposition(accessory); };
        cell.OnClickdEnhanceItem = [this, accessory] { OpenAccessoryEnhancement(accessory); };
    }
}

UIInventoryItemCell* UIInventoryWindow::GetItemCell(std::uint64_t itemCode, bool scrollToTop)
{
    // The redraw goes first because the search below looks through the cells, not through the
    // entries.
    if (scrollToTop) UpdateCurrentTabDisplay(true);
    UIInventoryItemCell* found = nullptr;
    cells.ForEachCell([&](UIInventoryItemCell& cell) {
        if (!found && cell.ItemCode() == itemCode) found = &cell;
    });
    return found;
}

void UIInventoryWindow::FocusItem(std::uint64_t itemCode)
{
    if (CurrentTabType() == InventoryTabType::YondelFacility) ScrollTo(itemCode);
}

void UIInventoryWindow::ScrollTo(std::uint64_t itemCode)
{
    const InventoryEntries& entries = cells.Entries();
    const auto found = std::ranges::find(entries, itemCode, &InventoryEntry::Code);
    // The index in the list is the scroll position: the third entry gives 2. A code that isn't
    // listed leaves the position as it is.
    if (found != entries.end())
        tableView->FocusScrollPosition(itemsScroll.Get(), static_cast<int>(found - entries.begin()));
}

void UIInventoryWindow::OnClickSellManyWindow()
{
    if (!CheckSellManySupported()) return;
    // The cast to a reference would throw for another type of window. It holds because OtherMode
    // names the advanced window when IsAdvanced is false.
    SwitchMode(
        [](UIInventoryWindowBase& other) { dynamic_cast<UIAdvancedInventoryWindow&>(other).OpenSellManyWindow(true); });
}

} // namespace yondel

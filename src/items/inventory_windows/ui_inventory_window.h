#pragma once
#include "items/inventory_windows/ui_inventory_window_base.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

class UIInventoryItemCell;

/// The inventory as a list of rows with buttons.
class UIInventoryWindow : public UIInventoryWindowBase {
public:
    /// For tutorials. None while the item is scrolled out of view.
    UIInventoryItemCell* GetItemCell(std::uint64_t itemCode, bool scrollToTop);
    /// The row is visible from the next frame on.
    void ScrollTo(std::uint64_t itemCode);

    /// Switches to the advanced window for the sale, which switches back afterwards.
    void OnClickSellManyWindow();

private:
    bool IsAdvanced() const override { return false; }
    void ShowEntries(InventoryTabType tab, InventoryEntries entries, bool fromStart) override;
    void FocusItem(std::uint64_t itemCode) override;
    void RefreshCells() override { cells.Refresh(); }
    void SetUpCell(UIInventoryItemCell& cell, const InventoryEntry& entry);

    Field<Template<UIInventoryItemCell>> inventoryCell{"InventoryCell"};
    Handlers<&UIInventoryWindow::OnClickSellManyWindow> handlers;

    CarouselList<UIInventoryItemCell, InventoryEntry> cells;
};

} // namespace yondel

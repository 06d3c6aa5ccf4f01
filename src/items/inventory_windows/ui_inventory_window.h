#pragma once
#include "items/inventory_windows/ui_inventory_window_base.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

class UIInventoryItemCell;

/// The inventory as a list, with each item's buttons in its row.
class UIInventoryWindow : public UIInventoryWindowBase {
public:
    /// For tutorials; none while the item isn't in sight.
    UIInventoryItemCell* GetItemCell(std::uint64_t itemCode, bool scrollToTop);
    /// It is in sight from the next frame on.
    void ScrollTo(std::uint64_t itemCode);

    /// That is done in the advanced window, which then leads back here.
    void OnClickSellManyWindow();

private:
    bool IsAdvanced() const override { return false; }
    void ShowEntries(InventoryTabType tab, InventoryEntries entries, bool fromStart) override;
    void FocusItem(std::uint64_t itemCode) override;
    void RefreshCells() override { cells.Refresh(); }
    void SetUpCell(UIInventoryItemCell& cell, const InventoryEntry& entry);

    Field<Template<UIInventoryItemCell>> inventoryCell{"inventoryCell"};
    Handlers<&UIInventoryWindow::OnClickSellManyWindow> handlers;

    CarouselList<UIInventoryItemCell, InventoryEntry> cells;
};

} // namespace yondel

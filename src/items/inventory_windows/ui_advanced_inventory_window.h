#pragma once
#include "items/inventory_windows/ui_inventory_window_base.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

class UIAccessoryDetailWindow;
class UIAdvancedInventoryItemCell;
class UIAnimaDetailWindow;
class UIEquipmentDetailWindow;
class UIMaterialDetailWindow;
class UISellManyWindow;
class UIYondelBodyDetailWindow;
class UIYondelCoverDetailWindow;
class UIYondelFacilityDetailWindow;
class UIYondelPartsDetailWindow;

/// The inventory as a grid of icons, beside the details of the selected item. The player can also tick several items
/// here to sell them together.
class UIAdvancedInventoryWindow : public UIInventoryWindowBase {
public:
    UIAdvancedInventoryWindow();
    /// Opens the sale list, or closes it when it is open.
    void OpenSellManyWindow(bool changeWindowOnClose);
    // Used by UISellManyWindow.
    /// True until the last of several sale requests is sent: the grid isn't updated meanwhile, so that the ticks stay.
    bool IsSellManyProcess = false;
    void ManuallyDeselectAll();

    void OnClickOpenSellManyWindow() { OpenSellManyWindow(false); }
    void OnClickClose() override;
    void Close() override;

private:
    bool IsAdvanced() const override { return true; }
    void OnAppear() override;
    void ShowEntries(InventoryTabType tab, InventoryEntries entries, bool fromStart) override;
    void FocusItem(std::uint64_t itemCode) override;
    void RefreshCells() override { cells.Refresh(); }
    bool CanUpdateInventoryInfo() const override { return !(isSellManyMode && IsSellManyProcess); }

    void SetUpCell(UIAdvancedInventoryItemCell& cell, const InventoryEntry& entry);
    void OnClickCell(const InventoryEntry& entry);
    InventoryEntry FirstToShow(InventoryTabType tab, const InventoryEntries& entries, bool isAnotherList) const;
    void ShowDetail(const InventoryEntry& entry);
    template <class View> View& ShowView(const Template<View>& from);
    void ShowAccessoryDetail(const Shared<AccessoryInventoryInfo>& accessory);
    void OpenAccessorySynthesis(const Shared<AccessoryInventoryInfo>& accessory);

    void OnSellManyOpened(UISellManyWindow& window, bool changeWindowOnClose);
    bool CloseSellManyWindow();
    void SetSellManyMode(bool isOn);
    void ToggleTick(std::uint64_t itemCode);

    Field<Template<UIAdvancedInventoryItemCell>> inventoryCell{"InventoryCell"};
    Field<Ref<SceneObject>> inventoryRightArea{"inventoryRightArea"}, tabArea{"tabArea"};
    Field<Template<UIEquipmentDetailWindow>> equipmentDetail{"equipmentDetail"};
    Field<Template<UIMaterialDetailWindow>> materialDetail{"materialDetail"};
    Field<Template<UIAnimaDetailWindow>> animaDetail{"animaDetail"};
    Field<Template<UIAccessoryDetailWindow>> accessoryDetail{"accessoryDetail"};
    Field<Template<UIYondelFacilityDetailWindow>> facilityDetail{"facilityDetail"};
    Field<Template<UIYondelPartsDetailWindow>> partsDetail{"partsDetail"};
    Field<Template<UIYondelBodyDetailWindow>> bodyDetail{"bodyDetail"};
    Field<Template<UIYondelCoverDetailWindow>> coverDetail{"coverDetail"};
    Field<Ref<UILabel>> sellManyButtonLabel{"sellManyButtonLabel"};
    Handlers<&UIAdvancedInventoryWindow::OnClickOpenSellManyWindow> handlers;

    CarouselList<UIAdvancedInventoryItemCell, InventoryEntry> cells;
    InventoryEntry activeItemInfo;
    Ref<SceneObject> shownView;

    Ref<UISellManyWindow> sellManyWindow;
    bool isSellManyMode = false;
    std::vector<std::uint64_t> selectingItemCodeList; // in the order of ticking
};

} // namespace yondel

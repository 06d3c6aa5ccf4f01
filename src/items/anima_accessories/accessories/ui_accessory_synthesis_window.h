/*
 * Declares the synthesis window and the cell for one of its material places. Both read the shared
 * model whenever they are drawn, and changes go back into it, so the cells need no callbacks to
 * the window.
 */
#pragma once
#include "items/inventory/accessory_inventory.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// One material of the synthesis, or an empty place for one.
class UIAccessorySynthesisMaterialCell : public YondelBehaviour {
public:
    // `place` is an index into the model's materials and may lie beyond their end.
    void Setup(std::size_t place);
    void OnClickCell();

private:
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> posessionNumLabel{"posessionNumLabel"};
    Field<Ref<SceneObject>> addMark{"addMark"}, countsRoot{"countsRoot"};
    Handlers<&UIAccessorySynthesisMaterialCell::OnClickCell> handlers;
    std::size_t Index = 0;
    // Null for an empty place; OnClickCell uses this to decide between removing a material and
    // picking one.
    Shared<AccessoryInventoryInfo> item;
};

/// Shows AccessorySynthesisModel, which keeps the materials while the player picks another one in the inventory.
class UIAccessorySynthesisWindow : public FieldWindow {
public:
    // Adds the accessory to the materials already in the model and does not replace them.
    void Setup(const Shared<AccessoryInventoryInfo>& accessory);
    void OnClickConfirm();
    void OnClickClose() override;

private:
    void OnAppear() override;
    // Redraws everything from the model and the inventory, so it can run at any event while the
    // window is shown.
    void RefreshAll();

    Field<Ref<UITable>> materialTable{"materialTable"}, destItemTable{"destItemTable"};
    Field<Template<UIAccessorySynthesisMaterialCell>> materialCellPrefab{"materialCellPrefab"};
    Field<Template<UIItemDataIcon>> baseDestCell{"baseDestCell"};
    Field<Ref<UIItemDataIcon>> priceIcon{"priceIcon"};
    Field<Ref<UILabel>> priceLabel{"priceLabel"}, currencyLabel{"currencyLabel"}, requireNumLabel{"requireNumLabel"},
        currencyNumLabel{"currencyNumLabel"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Handlers<&UIAccessorySynthesisWindow::OnClickConfirm> handlers;
    CellList<UIAccessorySynthesisMaterialCell> materialCells;
    CellList<UIItemDataIcon> destCells;
};

} // namespace yondel

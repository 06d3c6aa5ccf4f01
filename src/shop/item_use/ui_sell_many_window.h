/*
 * Declares the two windows of a combined sale: one holds the list, the other confirms and carries
 * out the selling. The first creates the second when needed and hands it a list of SellData, and
 * the second keeps a reference to its owner to report progress. The inventory window is given
 * through Setup and is told while a sale is under way.
 */
#pragma once
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIAdvancedInventoryWindow;
class UISellManyCell;
class UISellManyConfirmCell;
// Declared ahead because the list window refers to it before its definition, which in turn uses
// SellData from the list window.
class UISellManyConfirmWindow;

/// The list of items that the player has ticked in the inventory to sell them together.
class UISellManyWindow : public FieldWindow {
public:
    // Holds the item data itself and the chosen count, so the confirm window doesn't depend on the
    // list's cells.
    struct SellData {
        IYondelItemData data;
        std::uint32_t count = 0;
    };

    void Setup(UIAdvancedInventoryWindow& inventory);
    void AddToList(std::uint64_t itemCode);
    // Removes the first cell with this code, and does nothing if there is none.
    void DiscardFromList(std::uint64_t itemCode);
    void OnClickSell();

    /// While `isUnderWay` is set, the inventory window isn't refreshed.
    void SetSellProcess(bool isUnderWay);
    // Called when the selling loop ends, also after it stopped early. Clears the list and
    // deselects everything in the inventory window.
    void OnCompleteSellProcess();

private:
    void OnAppear() override;
    void OnDisappear() override;
    void ClearAll();
    // Needed after each change to cellList: it updates the layout and the empty note, and then the
    // price.
    void OnUpdateList();
    void UpdateSellPriceStatus();

    Field<Ref<UITable>> cellTable{"cellTable"};
    Field<Ref<UIScrollView>> cellScrollView{"cellScrollView"};
    Field<Template<UISellManyCell>> cellTemplate{"cellTemplate"};
    Field<Ref<SceneObject>> noSellItemDescriptionObject{"noSellItemDescriptionObject"},
        overLimitDescriptionObject{"overLimitDescriptionObject"};
    Field<Ref<UILabel>> totalSellPriceLabel{"totalSellPriceLabel"};
    Field<Ref<UIButton>> sellConfirmButton{"sellConfirmButton"};
    Field<Template<UISellManyConfirmWindow>> confirmTemplate{"confirmTemplate"};
    Field<Color> sellLabelNormalColor{"sellLabelNormalColor", {0.5333f, 0.345f, 0.1647f, 1}},
        sellLabelLimitWarningColor{"sellLabelLimitWarningColor", {1, 0, 0, 1}};
    Handlers<&UISellManyWindow::OnClickSell> handlers;

    // Unset until Setup; the methods that use it check for that.
    Ref<UIAdvancedInventoryWindow> inventoryWindow;
    // Unset until the first press of the sell button, then kept for later sales.
    Ref<UISellManyConfirmWindow> confirmWindow;
    std::vector<Ref<UISellManyCell>> cellList;
};

/// Asks before the sale, then sells the items one after the other.
class UISellManyConfirmWindow : public FieldWindow {
public:
    using SellData = UISellManyWindow::SellData;
    // Has to run before OnClickConfirm, since Sell uses the owner without checking it.
    void Setup(std::vector<SellData> sellList, UISellManyWindow& owner);
    void OnClickConfirm();

private:
    // Added up in 64 bits from the sorted list at each call, so it follows the list of the latest
    // Setup.
    std::uint64_t TotalPrice() const;
    Routine Sell();
    /// False if the server hasn't answered.
    RoutineOf<bool> SellOne(SellData sale);

    Field<Ref<UITable>> table{"table"};
    Field<Template<UISellManyConfirmCell>> cellTemplate{"cellTemplate"};
    Field<Ref<SceneObject>> warningVisibleObject{"warningVisibleObject"};
    Field<Ref<UILabel>> sellPriceLabel{"sellPriceLabel"};
    Field<Color> normalSellPriceLabelColor{"normalSellPriceLabelColor"},
        overflowSellPriceLabelColor{"overflowSellPriceLabelColor", {1, 0, 0, 1}};
    Handlers<&UISellManyConfirmWindow::OnClickConfirm> handlers;

    Ref<UISellManyWindow> sellManyWindow;
    std::vector<SellData> sortedSellList;
    CellList<UISellManyConfirmCell> cells;
    // The sale in progress. OnClickConfirm starts a new one only when this is done.
    Running selling;
};

} // namespace yondel

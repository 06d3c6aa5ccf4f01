#pragma once
#include "protocol/structs_forward.h"
#include "shop/shop_tab_line_up_item_info.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIPackagePurchaseCurrencyCell;
class UIPackagePurchaseItemCell;

/// Lists the offers that the player has picked in a shop, and buys them with one request.
class UIPurchaseItemListWindow : public FieldWindow {
public:
    void Setup(std::uint32_t newShopCode, const LineUp& itemList);
    void OnClickPuchaseButton();

private:
    using Cell = UIPackagePurchaseItemCell;

    void OnAppear() override;
    void OnCountChanged();
    /// Refreshes the prices. Returns whether the player has chosen something and can pay for it.
    bool CalculateTotalCurrencyCost();
    /// The cell of the offer's previous step, if the package contains it.
    const Cell* PredecessorOf(const Cell& cell) const;
    /// The cells with a count above 0. The steps of one offer are in their order.
    std::vector<const Cell*> CellsToBuy() const;
    void Buy();
    void ShowResultWindow(const std::vector<shopbuylineupitem_result_struct>& results);

    Field<Ref<UITable>> itemTable{"itemTable"}, currencyTable{"currencyTable"};
    Field<Template<Cell>> basePurchaseItemCell{"basePurchaseItemCell"};
    Field<Template<UIPackagePurchaseCurrencyCell>> baseCurrencyCell{"baseCurrencyCell"};
    Field<Ref<SceneObject>> enabledPurchaseLabel{"enabledPurchaseLabel"}, disabledPuchaseLabel{"disabledPuchaseLabel"};
    Field<Ref<UIButton>> purchaseButton{"purchaseButton"};
    Handlers<&UIPurchaseItemListWindow::OnClickPuchaseButton> handlers;

    std::uint32_t shopCode = 0;
    CellList<Cell> purchaseItemCellList;
    CellList<UIPackagePurchaseCurrencyCell> currencyCellList;
};

} // namespace yondel

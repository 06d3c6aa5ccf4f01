/*
 * Keeps the counts, prices and purchase button of a package in step, and sends the purchase. A
 * changed count first locks or unlocks the later steps of an offer and then renews the totals. The
 * same totals decide whether the button works and, after the player has confirmed, whether the
 * request may go out. The server's results end in one dialog, which leads back to the shop.
 */
#include "shop/package/ui_purchase_item_list_window.h"

#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "shop/package/package_purchase_cells.h"
#include "shop/shop_model.h"
#include "shop/ui_shop_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

#include <algorithm>

namespace yondel {

void UIPurchaseItemListWindow::OnAppear()
{
    // A change in the inventory alters what the player can pay, even if no count has changed.
    Hear<&UIPurchaseItemListWindow::CalculateTotalCurrencyCost>(
        ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
}

void UIPurchaseItemListWindow::Setup(std::uint32_t newShopCode, const LineUp& itemList)
{
    shopCode = newShopCode;
    purchaseItemCellList.Fill(itemTable, basePurchaseItemCell, itemList, &Cell::Setup);
    // Added after Fill, because the Setup of each cell removes its listeners.
    for (const auto& cell : purchaseItemCellList)
        cell->OnCurrentCountChanged.Add<&UIPurchaseItemListWindow::OnCountChanged>(*this);
    currencyCellList.Clear();
    // The starting counts were set before anyone listened, so the locks and totals are worked out
    // once here.
    OnCountChanged();
}

const UIPackagePurchaseItemCell* UIPurchaseItemListWindow::PredecessorOf(const Cell& cell) const
{
    // The cell itself is left out, so an offer that names itself as its previous step isn't locked
    // by its own count.
    for (const auto& other : purchaseItemCellList)
        if (other.Get() != &cell && other->ShopItemCode() == cell.StepShopItemCode()) return other.Get();
    return nullptr;
}

// Locks pass down a chain of steps. If A, B and C follow each other and A drops from its limit of
// 3 to 2, B is locked and set to 0, and C is locked in turn if B's limit is above 0.
void UIPurchaseItemListWindow::OnCountChanged()
{
    // The next step of an offer can be bought only together with all of the previous step.
    for (const auto& cell : purchaseItemCellList)
        if (const Cell* before = PredecessorOf(*cell)) cell->SetSliderActive(before->IsAtPurchaseLimit());
    CalculateTotalCurrencyCost();
}

bool UIPurchaseItemListWindow::CalculateTotalCurrencyCost()
{
    struct Total {
        std::uint64_t currency, cost;
    };
    std::vector<Total> totals;
    for (const auto& cell : purchaseItemCellList) {
        // One total for each currency, in the order of first use: offers of 100 x 1 and 200 x 2 in
        // the same currency make one total of 500.
        auto total = std::ranges::find(totals, cell->CostItemCode(), &Total::currency);
        if (total == totals.end()) total = totals.insert(total, {cell->CostItemCode(), 0});
        // Adds at most what still fits, so a huge sum stays at the maximum instead of wrapping
        // round to a small, payable one.
        total->cost += std::min(cell->Cost(), UINT64_MAX - total->cost);
    }
    currencyCellList.Refill(currencyTable, baseCurrencyCell, totals,
        [](UIPackagePurchaseCurrencyCell& cell, const Total& total) { cell.Setup(total.currency, total.cost); });
    // Reads the currency cells, so they must be refilled first. A package with all counts at 0 has
    // totals of 0, which all_of alone would accept.
    const bool canBuy = std::ranges::any_of(totals, &Total::cost) &&
                        std::ranges::all_of(currencyCellList, [](const auto& cell) { return cell->IsPurchasable(); });
    UIUtility::SetActive(enabledPurchaseLabel, canBuy);
    UIUtility::SetActive(disabledPuchaseLabel, !canBuy);
    UIUtility::EnableButton(purchaseButton, canBuy);
    return canBuy;
}

void UIPurchaseItemListWindow::OnClickPuchaseButton()
{
    CommonDialogManager::Open_TwoEditedText(TextOf("DIC_SHOP_PACKAGEBUY_MESSAGE_CONFIRM"),
        TextOf("DIC_SHOP_PACKAGEBUY_BUTTON_OK"), TextOf("DIC_SHOP_PACKAGEBUY_BUTTON_CANCEL"),
        WhileAlive(WhileOpen(), [this] { Buy(); }), {}, true);
}

std::vector<const UIPackagePurchaseItemCell*> UIPurchaseItemListWindow::CellsToBuy() const
{
    std::vector<const Cell*> ordered;
    for (const auto& listed : purchaseItemCellList) {
        const auto place = std::ssize(ordered);
        // Walks back through the previous steps and inserts each at the same place, before the one
        // that follows it. From a list C, A, B the first pass makes C, then B C, then A B C; the
        // later passes find their cells already there. The count check also ends the walk if steps
        // refer to each other in a circle.
        for (const Cell* cell = listed.Get(); cell && std::ranges::count(ordered, cell) == 0;
            cell = PredecessorOf(*cell))
            ordered.insert(ordered.begin() + place, cell);
    }
    std::erase_if(ordered, [](const Cell* cell) { return !cell->IsPurchasable(); });
    return ordered;
}

void UIPurchaseItemListWindow::Buy()
{
    std::vector<shopbuylineupitem_struct> items;
    // Worked out again, since the inventory may have changed while the confirmation was open.
    const bool canPay = CalculateTotalCurrencyCost();
    for (const Cell* cell : CellsToBuy()) {
        const Cell* before = PredecessorOf(*cell);
        // A step that the shop still has locked is accepted if this package also buys all that
        // remains of the step before it.
        const bool isReached = !cell->Info().IsDeactivated || (before && before->IsAtPurchaseLimit());
        // One refused offer stops the whole package before anything is sent.
        if (!canPay || !isReached || !ShopModel::PackagePurchasePaymentValidation(cell->CostItemCode()))
            return Tell("DIC_SHOP_PACKAGEBUY_ERROR", {.commonLayer = true}, cell->Info().Data->name);
        items.push_back(cell->ToBuyItemStruct());
    }
    ShopModel::Get().PackagePurchaseItems(
        shopCode, items, WhileAlive(WhileOpen(), [this](const auto& results) { ShowResultWindow(results); }));
}

void UIPurchaseItemListWindow::ShowResultWindow(const std::vector<shopbuylineupitem_result_struct>& results)
{
    bool hasFailed = false;
    std::string names;
    for (const auto& [result, item] : results) {
        if (result == enum_result_state::success) continue;
        hasFailed = true;
        // An offer missing from the table adds no name, but the dialog still reports the failure.
        if (const auto offer = ShopTabLineUpItemTableHelper::Get(item.shopitemcode))
            names.append(names.empty() ? "" : "\n").append(offer->name);
    }
    // Used after success and failure alike, as both end the package purchase in the shop.
    const auto backToShop = WhileAlive(WhileOpen(), [this] {
        Close();
        if (auto* shop = WindowManager::GetWindow<UIShopWindow>()) shop->EndPackagePurchase();
    });
    CommonDialogManager::Open_Ok(
        hasFailed ? TextOf("DIC_SHOP_PACKAGEBUY_ERROR", names) : TextOf("DIC_SHOP_PACKAGEBUY_SUCCESS"), backToShop,
        true, hasFailed);
}

} // namespace yondel

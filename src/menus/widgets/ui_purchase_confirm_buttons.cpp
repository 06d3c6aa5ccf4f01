/*
 * Shows the price of a number of items against what the player owns, and turns the buy button into
 * a way to get more when that falls short. Both Setup methods end in ShowPossession, which reads
 * the inventory and goes on to UpdateItemTotalCost. A change in the inventory takes the same path,
 * so the labels and the button follow it.
 */
#include "menus/widgets/ui_purchase_confirm_buttons.h"

#include "items/spending/ui_sell_gold_item_window.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/widgets/cost_views.h"
#include "shop/ui_purchase_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

/// A currency of which the player can get more right away.
struct PurchaseWindowCurrencyInfo {
    enum_item_code_token::type token;
    std::string_view currencyName;
    bool showPopupWindow;
    // Receives how much the player still needs. The entry for stones ignores it.
    void (*onClickOpenDialog)(std::uint64_t missing);
};
constexpr PurchaseWindowCurrencyInfo currencies[] = {
    {enum_item_code_token::stone, "DIC_CMN_STONE", true,
        [](std::uint64_t) { UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType::Stone, true, [] {}, false); }},
    {enum_item_code_token::gold, "DIC_CMN_GOLD", false, UISellGoldItemWindow::OpenSellGoldItemWindow},
};

// Null for an item outside the table; the button then has no way to more of it to offer.
const PurchaseWindowCurrencyInfo* CurrencyOf(const IYondelItemData& item)
{
    const auto* found =
        std::ranges::find(currencies, DataUtility::ToCodeToken(item.Code), &PurchaseWindowCurrencyInfo::token);
    return found == std::end(currencies) ? nullptr : found;
}

} // namespace

UIPurchaseConfirmButtons::UIPurchaseConfirmButtons() = default;

void UIPurchaseConfirmButtons::OnAppear()
{
    Hear<&UIPurchaseConfirmButtons::ShowPossession>(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
}

void UIPurchaseConfirmButtons::Setup(
    std::uint64_t costItemCode, std::uint32_t cost, std::optional<ItemInventoryModel::CurrencyType> currency)
{
    // Has to be stored before the other Setup runs, since that already reads the possession
    // through it.
    currencyType = currency;
    Setup(ItemTableHelper::GetItemData(costItemCode), cost);
}

void UIPurchaseConfirmButtons::Setup(const IYondelItemData& costItemData, std::uint32_t cost)
{
    CostItemData = costItemData;
    itemCost = cost;
    count = 1;
    ShowPossession();
}

void UIPurchaseConfirmButtons::ShowPossession()
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    const std::uint32_t items = inventory.GetPossessionCount(CostItemData.Code);
    // Shortfall and GetMaxPurchasesCount work from this number, so it is set before
    // UpdateItemTotalCost is called below.
    currencyPossessionCount = currencyType ? inventory.GetCurrecyCount(*currencyType) : items;
    UIUtility::SetLabelText(itemNameLabel, std::string(CostItemData.Name));
    UIUtility::SetLabelText(itemPossessionCountLabel, std::to_string(currencyPossessionCount));
    costView->SetCostIcon(CostItemData.Icon);
    costView->SetPossessionIcon(CostItemData.Icon);
    costView->SetPossessionNum(items);
    UpdateItemTotalCost(count);
}

void UIPurchaseConfirmButtons::UpdateItemTotalCost(std::uint32_t newCount)
{
    count = newCount;
    // The product of two 32-bit numbers can exceed the signed 64-bit range, and without the limit
    // it would show as negative.
    costView->SetCostNum(static_cast<std::int64_t>(std::min<std::uint64_t>(Total(), INT64_MAX)));
    const bool lacks = Shortfall() != 0;
    const PurchaseWindowCurrencyInfo* more = lacks ? CurrencyOf(CostItemData) : nullptr;
    UIUtility::SetLabelText(confirmLabel,
        lacks ? TextOf("DIC_PURCHASE_CONFIRM_NOT_HAVE_FORMAT", Shortfall()) : TextOf("DIC_PURCHASE_CONFIRM_HAVE"));
    // With a cost of 100, a count of 3 and 250 owned, 50 are missing, and the button works only if
    // the currency is in the table. With 300 owned it needs just a count other than 0.
    UIUtility::EnableButton(buyItemButton, lacks ? more != nullptr : count != 0);
    SetTextKey(buyItemButtonLabel, more ? more->currencyName : "DIC_CMN_OK");
}

void UIPurchaseConfirmButtons::OnClickBuyItemButton()
{
    const std::uint64_t missing = Shortfall();
    const PurchaseWindowCurrencyInfo* more = missing != 0 ? CurrencyOf(CostItemData) : nullptr;
    if (!more) return OnSelectedBuyItem();
    // Keeps the missing amount by value, so the question and the window opened after it use the
    // same number.
    const auto getMore = [this, more, missing] {
        more->onClickOpenDialog(missing);
        OnSelectedBuyCurrency();
    };
    if (!more->showPopupWindow) return getMore();
    // The answer comes later and getMore uses this widget, hence WhileAlive.
    Ask("DIC_SHOP_NOT_ENOUGH_CURRENCY_MESSAGE_FORMAT", WhileAlive(*this, getMore), TextOf(more->currencyName),
        currencyPossessionCount, missing);
}

} // namespace yondel

/*
 * Weighs the cost of a chosen number of items against what the player owns, and reports the
 * player's choice through events; the purchase itself is left to the listeners. Total and
 * Shortfall are computed at each call, so no stored sum can go stale when the count or the
 * possession changes.
 */
#pragma once
#include "items/inventory/item_inventory_model.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

class UICostView;

/// The lower part of a purchase dialog. While the player lacks gold or stones, the button leads to getting more.
class UIPurchaseConfirmButtons : public UIView {
public:
    UIPurchaseConfirmButtons();
    // Both Setup methods set the count to 1.
    void Setup(
        std::uint64_t costItemCode, std::uint32_t cost, std::optional<ItemInventoryModel::CurrencyType> currency);
    void Setup(const IYondelItemData& costItemData, std::uint32_t cost);
    void UpdateItemTotalCost(std::uint32_t newCount);
    /// -1 if the item is free.
    std::int64_t GetMaxPurchasesCount() const
    {
        // Rounds down: 250 owned at a cost of 100 allow 2.
        return itemCost == 0 ? std::int64_t{-1} : currencyPossessionCount / itemCost;
    }

    // OnSelectedBuyCurrency follows the opening of the window for more currency, and doesn't mean
    // that any was bought.
    Event<> OnSelectedBuyCurrency, OnSelectedBuyItem, OnSelectedCancel;
    IYondelItemData CostItemData;
    UIButton* BuyItemButton() const { return buyItemButton.Get(); }
    void OnClickBuyItemButton();
    void OnClickCancelButton() { OnSelectedCancel(); }

private:
    void OnAppear() override;
    void ShowPossession();
    // Widened before the multiplication, as 100000 times 100000 wouldn't fit into 32 bits.
    std::uint64_t Total() const { return std::uint64_t{count} * itemCost; }
    // Subtracts at most the total, so owning 300 against a total of 250 gives 0 and not a wrapped
    // number.
    std::uint64_t Shortfall() const { return Total() - std::min<std::uint64_t>(Total(), currencyPossessionCount); }

    Field<Ref<UICostView>> costView{"costView"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, itemPossessionCountLabel{"itemPossessionCountLabel"},
        confirmLabel{"confirmLabel"};
    Field<Ref<UIButton>> buyItemButton{"buyItemButton"};
    Field<Ref<UILabel>> buyItemButtonLabel{"buyItemButtonLabel"};
    Handlers<&UIPurchaseConfirmButtons::OnClickBuyItemButton, &UIPurchaseConfirmButtons::OnClickCancelButton> handlers;

    std::uint32_t itemCost = 0, count = 1, currencyPossessionCount = 0;
    std::optional<ItemInventoryModel::CurrencyType> currencyType;
};

} // namespace yondel

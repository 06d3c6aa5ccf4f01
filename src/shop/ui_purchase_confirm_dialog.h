#pragma once
#include "items/inventory/item_inventory_model.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Asks how many of an offer to buy.
class UIPurchaseConfirmDialog : public WindowBase {
public:
    void SetUp(const ShopTabLineUpItemData& shopData, std::uint32_t buyCount,
        std::optional<ItemInventoryModel::CurrencyType> currencyType);
    std::function<void(std::uint32_t count)> OnConfirm;
};

} // namespace yondel

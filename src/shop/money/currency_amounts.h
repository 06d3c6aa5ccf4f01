#pragma once
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/data_utility.h"

namespace yondel {

/// Gold and stones each consist of two items: the free amount, and the amount bought with real money.
struct CurrencyAmounts {
    explicit CurrencyAmounts(DataUtility::ItemKind currency)
        : freeItem(ItemInventoryModel::Get().FindStackItem(DataUtility::TokenToCode(currency))),
          paidItem(ItemInventoryModel::Get().FindStackItem(DataUtility::TokenToCode(currency) + 1))
    {
    }
    std::uint32_t Free() const { return freeItem ? freeItem->Count : 0; }
    std::uint32_t Paid() const { return paidItem ? paidItem->Count : 0; }
    std::uint64_t Total() const { return std::uint64_t{Free()} + Paid(); }

    Shared<StackItemInventoryInfo> freeItem, paidItem;
};

} // namespace yondel

#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/forward.h"

namespace yondel {

/// An offer, and how often the player has bought it.
struct ShopTabLineUpItemInfo {
    Row<ShopTabLineUpItemData> Data;
    std::uint32_t BuyCount = 0;
    bool IsDeactivated = false; // it is a step whose predecessor is still on sale

    std::uint32_t Code() const { return Data->shopItemCode; }
    bool IsSoldOut() const { return Data->sellLimit != 0 && BuyCount >= Data->sellLimit; }
    /// None without a limit.
    std::optional<std::uint32_t> Remaining() const;
    bool IsVisible() const { return Data->hideIfSoldout == 0 || !IsSoldOut(); }
    bool CanBoughtItem() const { return !(IsDeactivated && Data->stepShopCode != 0) && !IsSoldOut(); }
};
using LineUp = std::vector<ShopTabLineUpItemInfo>;

/// Without those that the master data don't know.
LineUp MakeLineUp(const std::vector<shopitem_struct>& items);
/// As shops list them: what is new or recommended first.
LineUp SortedForList(LineUp offers);

} // namespace yondel

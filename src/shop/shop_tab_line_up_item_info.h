#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/structs_forward.h"

namespace yondel {

/// An offer of a shop, and how often the player has bought it.
struct ShopTabLineUpItemInfo {
    Row<ShopTabLineUpItemData> Data;
    std::uint32_t BuyCount = 0;
    bool IsDeactivated = false; // the previous step of this offer isn't sold out yet

    std::uint32_t Code() const { return Data->shopItemCode; }
    bool IsSoldOut() const { return Data->sellLimit != 0 && BuyCount >= Data->sellLimit; }
    /// None if there is no limit.
    std::optional<std::uint32_t> Remaining() const;
    bool IsVisible() const { return Data->hideIfSoldout == 0 || !IsSoldOut(); }
    bool CanBoughtItem() const { return !(IsDeactivated && Data->stepShopCode != 0) && !IsSoldOut(); }
};
using LineUp = std::vector<ShopTabLineUpItemInfo>;

/// Leaves out offers that the master data don't have.
LineUp MakeLineUp(const std::vector<shopitem_struct>& items);
/// In the order of shop lists: new and recommended offers first.
LineUp SortedForList(LineUp offers);

} // namespace yondel

#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// An offer, and how often the player has bought it.
struct ShopTabLineUpItemInfo {
    Row<ShopTabLineUpItemData> Data;
    std::uint32_t BuyCount = 0;

    bool CanBoughtItem() const;
};

} // namespace yondel

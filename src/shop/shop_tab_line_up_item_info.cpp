/*
 * Turns the offers in a server reply into rows joined with master data, and sorts them for
 * display.
 */
#include "shop/shop_tab_line_up_item_info.h"

#include "masterdata/helpers/shop_table_helper.h"
#include "protocol/structs.h"

#include <algorithm>

namespace yondel {

std::optional<std::uint32_t> ShopTabLineUpItemInfo::Remaining() const
{
    if (Data->sellLimit == 0) return std::nullopt;
    // Capping BuyCount keeps the unsigned difference from wrapping: 7 bought of 5 leaves 0.
    return Data->sellLimit - std::min(BuyCount, Data->sellLimit);
}

LineUp MakeLineUp(const std::vector<shopitem_struct>& items)
{
    LineUp offers;
    for (const shopitem_struct& item : items)
        if (const auto row = ShopTabLineUpItemTableHelper::Get(static_cast<std::uint32_t>(item.shopitemcode)))
            offers.push_back({row, item.buy_count});
    return offers;
}

LineUp SortedForList(LineUp offers)
{
    // Descending: state 1 at place 9 gives 991, before state 0 at place 2 with -2. Ties keep their
    // order.
    std::ranges::stable_sort(offers, std::greater(), [](const ShopTabLineUpItemInfo& offer) {
        return std::int64_t{offer.Data->pickupState} * 1000 - offer.Data->orderInList;
    });
    return offers;
}

} // namespace yondel

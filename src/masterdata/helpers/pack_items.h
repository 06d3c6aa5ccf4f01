#pragma once
#include "masterdata/helpers/shop_table_helper.h"

namespace yondel {

/// What a pack holds, as codes with their counts: all prizes of all draws of the lottery that has its code, each item
/// once, in the order in which they first come.
inline std::vector<std::pair<std::uint64_t, std::uint32_t>> PackItems(std::uint64_t packCode)
{
    std::vector<std::pair<std::uint64_t, std::uint32_t>> items;
    for (const auto& draw : OrEmpty(LotteryTableHelper::GetLotteryData(packCode)).lotteryDrawList) {
        for (const LotteryItemData& prize : LotteryTableHelper::GetLotteryItemList(draw.lotteryItemDataCode)) {
            const auto known = std::ranges::find(items, prize.itemCode, [](const auto& item) { return item.first; });
            (known != items.end() ? *known : items.emplace_back(prize.itemCode, 0)).second += prize.itemCount;
        }
    }
    return items;
}

} // namespace yondel

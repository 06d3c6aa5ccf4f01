#pragma once
#include "masterdata/helpers/shop_table_helper.h"

namespace yondel {

/// The contents of a pack as item codes with counts: all prizes of the lottery with the same code, each item once, in
/// the order of the tables.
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

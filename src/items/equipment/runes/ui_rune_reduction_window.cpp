/*
 * Turns a map of counts by item code into a list, handed over in ascending code order.
 */
#include "items/equipment/runes/ui_rune_reduction_window.h"

namespace yondel {

void UIRuneReductionWindow::Setup(const std::map<std::uint64_t, std::uint32_t>& countsByItemCode)
{
    std::vector<ItemCountData> items;
    for (const auto& [code, count] : countsByItemCode) items.push_back({code, count});
    itemCountList->Setup(items);
}

} // namespace yondel

/*
 * Fills one cell with an item's icon, count and pickup mark; an item code of 0 hides the whole
 * cell, and the next real item shows it again.
 */
#include "field/map/auto_search/ui_auto_search_detail_cell.h"

#include "core/ui_utility.h"
#include "items/icons/ui_item_data_icon.h"

namespace yondel {

UIAutoSearchDetailCell::UIAutoSearchDetailCell() = default;

void UIAutoSearchDetailCell::Setup(const AutoSearchLotteryData& data)
{
    object.SetActive(data.itemCode != 0);
    if (data.itemCode == 0) return;
    icon->Show(data.itemCode, {.receiveCount = data.itemCount});
    UIUtility::SetActive(pickupObject, data.isPickup);
}

} // namespace yondel

/*
 * Fills one prize cell from an item code and passes a tap on with that code, as long as clicks are
 * enabled and the code was found in the item tables.
 */
#include "shop/lottery/results/ui_lottery_result_item_cell.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

void UILotteryResultItemCell::Setup(std::uint64_t code, std::uint32_t count, bool showRarity)
{
    itemCode = code;
    ItemData = ItemTableHelper::GetItemData(code);
    UIUtility::SetActive(filter, !ItemData);
    if (!ItemData) return icon->Clear();
    icon->Show(ItemData, {.receiveCount = count});
    icon->ShowRarity(showRarity);
}

void UILotteryResultItemCell::OnClickCell()
{
    if (IsEnableClick && ItemData) OnTapCell(itemCode);
}

} // namespace yondel

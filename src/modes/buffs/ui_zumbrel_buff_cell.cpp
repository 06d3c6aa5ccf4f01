/*
 * Fills a cell with the stone count, text and icon of a boost, given either its record or its
 * code.
 */
#include "modes/buffs/ui_zumbrel_buff_cell.h"

#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

void UIZumbrelBuffCell::Setup(const ZumbrelBuffData& data)
{
    stoneCountLabel->SetText(std::to_string(data.stone));
    descriptionLabel->SetText(std::string(data.description));
    buffIcon->Set(OrEmpty(data.activeIcon));
}

void UIZumbrelBuffCell::Setup(std::uint32_t buffCode)
{
    const auto data = First(Master().ZumbrelBuffTable, Is(&ZumbrelBuffData::code, buffCode));
    if (!data) return;
    Setup(*data);
    // Must follow the other Setup, which sets the boost's active icon; this call replaces it with
    // the item's.
    buffIcon->Set(OrEmpty(StackedItemTableHelper::GetStackItem(data->itemCode, true)->icon));
}

} // namespace yondel

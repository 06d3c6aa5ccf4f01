/*
 * Fills the cells for selling several items at once: one with a count picker and a price, and one
 * that only shows an icon with a warning mark.
 */
#include "items/inventory_windows/cells/sell_many_cells.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/count_picker.h"
#include "items/spending/item_sale.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

#include <algorithm>

namespace yondel {

void UISellManyCell::Setup(std::uint64_t itemCode, std::function<void()> onUpdatePrice)
{
    const std::uint32_t owned = ItemInventoryModel::Get().GetPossessionCount(itemCode);
    ItemCode = itemCode;
    ItemData = ItemTableHelper::GetItemData(itemCode, true);
    icon->Show(ItemData);
    itemNameLabel->SetText(std::string(ItemData.Name));
    itemPossessionCountLabel->SetText(std::to_string(owned));
    // Has to come last: the picker calls `onUpdatePrice` during its setup, and a listener that
    // asks for `SellPrice` needs the new `ItemData`. The start is 1, or 0 when the player owns
    // none.
    countPicker->Setup(
        {.least = 1, .most = owned, .slidesToZero = true}, std::min(owned, 1u), std::move(onUpdatePrice));
}

std::uint32_t UISellManyCell::ItemSellCount() const { return countPicker->Count(); }
std::uint64_t UISellManyCell::SellPrice() const { return ItemSale::PriceOf(ItemData, ItemSellCount()); }

void UISellManyConfirmCell::Setup(const IYondelItemData& item, bool isDisplayWarning)
{
    icon->Show(item);
    icon->ShowWarningObject(isDisplayWarning);
}

} // namespace yondel

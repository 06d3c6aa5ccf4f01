/*
 * Fills a grid with cells that show an item's picture and count and pass taps on together with the
 * item's data.
 */
#include "items/icons/ui_item_count_list.h"

#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

void UIItemCountListCell::Setup(const ItemCountData& item, Action onIconClick)
{
    itemCountData = item;
    onIconClickAction = std::move(onIconClick);
    button->SetEnabled(bool(onIconClickAction));
    countLabel->SetText(std::to_string(item.count));
    const auto tint = [color = item.count > 0 ? Color{} : Color{0.5f, 0.5f, 0.5f}](
                          UIIconSettings& picture) { picture.SetColor(color); };
    // The tint goes along with the new picture and is also applied to the settings already there,
    // so a reused cell doesn't keep its former colour.
    icon->Set(ItemTableHelper::GetItemData(item.code, true).Icon, tint);
    if (auto* picture = icon->IconSettings()) tint(*picture);
}

void UIItemCountList::Setup(
    const std::vector<ItemCountData>& orderedData, const UIItemCountListCell::Action& onIconClick)
{
    // Each cell gets its own copy of the action.
    cells.Fill(grid, cellTemplate, orderedData,
        [&](UIItemCountListCell& cell, const ItemCountData& item) { cell.Setup(item, onIconClick); });
}

} // namespace yondel

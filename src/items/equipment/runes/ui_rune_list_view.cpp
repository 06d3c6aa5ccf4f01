/*
 * Feeds the rune rows of the item table to a carousel, whose cells look up the possession count
 * while they are set up; only Setup clears the list first.
 */
#include "items/equipment/runes/ui_rune_list_view.h"

#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"

namespace yondel {

void UIRuneListView::Setup()
{
    items.Clear();
    UpdateCount();
}

void UIRuneListView::UpdateCount()
{
    items.Refill(
        grid, itemTemplate, StackedItemTableHelper::GetRuneItems(), [](UIItemCountListCell& item, Row<StackItem> rune) {
            item.Setup({rune->id, ItemInventoryModel::Get().GetPossessionCount(rune->id)}, {});
        });
}

} // namespace yondel

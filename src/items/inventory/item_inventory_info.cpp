/*
 * Copies item data from the server's structs into inventory records and back, and looks up a
 * record's master data by item code on each call.
 */
#include "items/inventory/item_inventory_info.h"

#include "masterdata/helpers/item_table_helper.h"
#include "protocol/structs.h"

namespace yondel {

// Leaves Serial at 0, because stacked items are identified by code alone.
void StackItemInventoryInfo::Set(const stack_item_struct& item)
{
    ItemCode = item.itemcode;
    Count = item.count;
}

stack_item_struct StackItemInventoryInfo::ReturnStruct() const { return {.itemcode = ItemCode, .count = Count}; }

Row<StackItem> StackItemInventoryInfo::Data() const { return StackedItemTableHelper::GetStackItem(ItemCode, true); }

void OtherItemInventoryInfo::Set(const item_struct& item)
{
    Serial = item.serial;
    ItemCode = item.itemcode;
    Count = item.count;
    EvolutionExpirdAt = item.evolution_expird_at;
}

IYondelItemData OtherItemInventoryInfo::Data() const { return ItemTableHelper::GetItemData(ItemCode, true); }

} // namespace yondel

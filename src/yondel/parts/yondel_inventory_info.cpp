/*
 * Fills part entries from protocol data and looks up master data rows by item code on request, so
 * the entries hold no rows themselves.
 */
#include "yondel/parts/yondel_inventory_info.h"

#include "masterdata/database_asset.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "protocol/structs.h"

namespace yondel {

void YondelPartsInventoryInfo::Set(const yondel_parts_struct& parts)
{
    // IsEquip and Count are not part of the struct; they keep their values when an existing entry
    // is set again.
    Serial = parts.serial;
    ItemCode = parts.code;
    EvolutionExpirdAt = parts.evolution_expird_at;
    IsFavorite = parts.favorite != 0;
}

Row<YondelPartsData> YondelPartsInventoryInfo::Data() const
{
    return DatabaseAsset::GetInstance().GetYondelPartsData(ItemCode);
}

YondelBodyInventoryInfo::YondelBodyInventoryInfo(const item_struct& item)
    : ItemInventoryInfo(item.serial, item.itemcode)
{
}

Row<YondelTableData> YondelBodyInventoryInfo::Data() const
{
    return DatabaseAsset::GetInstance().GetYondelTableData(ItemCode);
}

Row<YondelCoverData> YondelCoverInventoryInfo::Data() const
{
    return YondelCoverTableHelper::GetYondelCoverData(ItemCode);
}

} // namespace yondel

#include "items/anima_accessories/accessory_inventory_info.h"

#include "masterdata/helpers/equipment_table_helper.h"
#include "protocol/structs.h"

namespace yondel {

Row<AccessoryAbilityData> AccessoryInventoryAbilityModel::Data() const
{
    return Find(AccessoryAbilityTableHelper::Table(), Code);
}

AccessoryInventoryInfo::AccessoryInventoryInfo(const accessory_item_struct& item)
    : ItemInventoryInfo(item.inventoryslotid, item.itemcode), GetedAt(item.geted_at), favorite(item.favorite != 0),
      Exp(item.experience)
{
    Abilities.reserve(item.effects.size());
    for (const accessory_ability_struct& ability : item.effects) {
        if (ability.accessoryabilitycode != 0)
            Abilities.push_back(
                {ability.accessoryabilitycode, ability.effectvalue, static_cast<std::uint32_t>(Abilities.size())});
    }
}

Row<AccessoryEquipmentData> AccessoryInventoryInfo::Data() const
{
    return AccessoryEquipmentTableHelper::GetItem(ItemCode);
}

} // namespace yondel

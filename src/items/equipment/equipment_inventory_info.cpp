#include "items/equipment/equipment_inventory_info.h"

#include "masterdata/helpers/item_table_helper.h"
#include "protocol/structs.h"

#include "engine/log.h"

namespace yondel {

void EquipmentInventoryInfo::Set(std::uint64_t itemCode, std::uint32_t count)
{
    ItemCode = itemCode;
    Count = count;
    Level = 0;
}

void EquipmentInventoryInfo::Set(const stack_item_struct& item) { Set(item.itemcode, item.count); }

Row<ItemData> EquipmentInventoryInfo::Data() const { return ItemTableHelper::GetItem(ItemCode); }

bool EquipmentInventoryInfo::IsEquippableItem(Row<CharacterData> characterData, std::uint8_t slot) const
{
    return characterData && ItemTableHelper::IsEquippableItem(Data(), characterData->baseCharacterCode, slot);
}

bool EquipmentInventoryInfo::IsEquippableItem(Row<CharacterData> characterData) const
{
    return characterData && ItemTableHelper::IsEquippableItem(Data(), characterData->baseCharacterCode);
}

void EquipmentInventoryInfo::SetCharacterInfo(const CharacterInventoryInfo&) { NOT_BUILT_YET(); }

ArmorParam EquipmentInventoryInfo::NowArmorParam() const
{
    const auto data = Data();
    return data ? ItemTableHelper::GetTotalArmorParam(data) : ArmorParam();
}

} // namespace yondel

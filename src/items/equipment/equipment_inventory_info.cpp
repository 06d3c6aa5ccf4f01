/*
 * Describes one item by its code and count and, when a character wears it, by the state copied
 * from that character. `Set` has to come before `SetCharacterInfo`, because the worn entry is
 * looked up by item code. The copied level, auxiliary stats and board then feed the awakening
 * values and the total stats. They are a snapshot: after the character's equipment changes,
 * `UpdateCharacterInfo` copies them again.
 */
#include "items/equipment/equipment_inventory_info.h"

#include "characters/character_inventory_info.h"
#include "items/equipment/equipment_board_info.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/structs.h"

namespace yondel {

void EquipmentInventoryInfo::Set(std::uint64_t itemCode, std::uint32_t count)
{
    ItemCode = itemCode;
    Count = count;
    // The level belongs to a worn item, so it stays 0 until `TakeWornState` copies the limit break
    // count.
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

void EquipmentInventoryInfo::SetCharacterInfo(const CharacterInventoryInfo& characterInfo)
{
    // The cast is needed because a const character only hands out a pointer to const. If no shared
    // pointer owns the character, the lock gives null and no wearer is kept, but the worn state is
    // still taken through the reference.
    wearer = std::const_pointer_cast<CharacterInventoryInfo>(characterInfo.weak_from_this().lock());
    TakeWornState(characterInfo);
}

void EquipmentInventoryInfo::UpdateCharacterInfo()
{
    // Does nothing once the wearer is gone; the last copied state remains.
    if (const auto character = CharacterInfo()) TakeWornState(*character);
}

void EquipmentInventoryInfo::TakeWornState(const CharacterInventoryInfo& character)
{
    const auto worn = std::ranges::find(character.Equipments, ItemCode, &equip_item_struct::itemcode);
    if (worn == character.Equipments.end()) return;
    Level = worn->limitbreakcount;
    // Cleared first, since the loop adds to it and this method runs again at each update.
    AuxiliaryArmorsParam = {};
    for (const aux_equipment_item_struct& auxiliary : worn->aux_equipment) {
        // Entries whose code has no item add nothing.
        if (const auto item = ItemTableHelper::GetItem(auxiliary.itemcode))
            AuxiliaryArmorsParam =
                ItemTableHelper::AddArmorParam(AuxiliaryArmorsParam, ItemTableHelper::GetAuxiliaryArmorParam(item));
    }
    // Builds a new board from the server's flags, so slots opened for a preview on the old one
    // aren't carried over.
    equipmentBoardInfo = Shared<EquipmentBoardInfo>::Make(*worn);
}

void EquipmentInventoryInfo::UpdateEquipmentBoardInfo(std::uint32_t baseBoradCode, std::uint32_t extraBoardCode,
    std::uint32_t recommendation, std::vector<std::uint64_t> openslot, std::vector<std::uint64_t> extraslot)
{
    equipmentBoardInfo = Shared<EquipmentBoardInfo>::Make(
        baseBoradCode, extraBoardCode, recommendation, std::move(openslot), std::move(extraslot));
}

// Keeps the board codes and the recommendation and replaces only the flags. Without a board there
// is nothing to keep, so the call has no effect.
void EquipmentInventoryInfo::UpdateEquipmentBoardInfo(const equipboardslot_struct& openSlots)
{
    if (const auto board = equipmentBoardInfo)
        UpdateEquipmentBoardInfo(
            board->baseBoardCode, board->extraBoardCode, board->recommendation, openSlots.normal, openSlots.extra);
}

std::uint32_t EquipmentInventoryInfo::CurrentAwakeningValue() const
{
    return equipmentBoardInfo ? equipmentBoardInfo->AwakeCount() : 0;
}

// Without a wearer the extra part is 0, and an unknown item adds no default level.
std::uint32_t EquipmentInventoryInfo::MaxAwakeningValue() const
{
    const auto character = CharacterInfo();
    const auto extra = static_cast<std::uint32_t>(character ? character->ExtraEquipmentLimitBreakCount : 0);
    return extra + Level + OrEmpty(Data()).defaultAwakeLevel;
}

ArmorParam EquipmentInventoryInfo::BaseArmorParam() const
{
    const auto data = Data();
    return data ? ItemTableHelper::GetTotalArmorParam(data) : ArmorParam();
}

// Auxiliary and board stats are both added before anything is read out, so flat attack from either
// also gains from the rates: 100 + 3 + 12 = 115, and with two factors of 1.1 that is 139.15, read
// as 139.
ArmorParam EquipmentInventoryInfo::NowArmorParam() const
{
    const ArmorParam withAuxiliary = ItemTableHelper::AddArmorParam(BaseArmorParam(), AuxiliaryArmorsParam);
    return equipmentBoardInfo ? ItemTableHelper::AddArmorParam(withAuxiliary, equipmentBoardInfo->armorParam())
                              : withAuxiliary;
}

} // namespace yondel

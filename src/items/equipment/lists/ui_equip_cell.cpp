/*
 * Fills a cell with an item's name, icon, awakening value and stats. SetUp() is the common base:
 * the board preview and the candidate cell call it first and then overwrite the stat rows with
 * their own figures. For that reason the order of these calls matters.
 */
#include "items/equipment/lists/ui_equip_cell.h"

#include "characters/character_display.h"
#include "core/ui_utility.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

void UIEquipCell::OnCreate() { AddSwipeSound(statsScrollView); }

void UIEquipCell::SetUp(const Equipment& equipment, const Character& wearer, std::uint8_t equipSlot)
{
    equipInfo = equipment;
    characterInfo = wearer;
    slot = equipSlot;

    // An item without master data is shown as an empty one instead of failing.
    const ItemData& item = OrEmpty(equipment->Data());
    nameLabel->SetText(std::string(item.name));
    equipIcon->Show(item);
    // The icon is optional, and a slot beyond the configured sprites leaves its sprite as it was.
    if (slotIcon && item.equipSlot < slotSpriteNames.size()) slotIcon->SetSpriteName(slotSpriteNames[item.equipSlot]);
    UIUtility::SetLabelText(nowLevelLabel, std::to_string(equipment->CurrentAwakeningValue()));
    UIUtility::SetLabelText(maxLevelLabel, "/" + std::to_string(equipment->MaxAwakeningValue()));
    UIUtility::SetActiveObjects(fullAwakeningMarks, IsAwakeningMax());
    UIUtility::SetActiveObjects(notFullMarks, !IsAwakeningMax());
    SetCharacterParameterLabel(equipment->NowArmorParam());
    // With no former stats given, the difference equals the full value, as against an empty slot.
    SetEquipmentParameterLabel(equipment->NowArmorParam());
}

void UIEquipCell::SetUpByEquipmentBoard(
    const Equipment& equipment, const Character& wearer, const ArmorParam& newArmorParam)
{
    SetUp(equipment, wearer, 0);
    // Comes after SetUp(), which has just written the current values into the same rows.
    for (const auto& row : statRows) row->ShowPlannedTotal(equipment->NowArmorParam(), newArmorParam);
}

bool UIEquipCell::IsAwakeningMax() const
{
    // Without board information the item never counts as full. With a default level of 3 and Level
    // 2, the mark appears from an awakening value of 5.
    return equipInfo->equipmentBoardInfo &&
           equipInfo->CurrentAwakeningValue() >= OrEmpty(equipInfo->Data()).defaultAwakeLevel + equipInfo->Level;
}

SceneObject& UIEquipCell::GetEquipIconCell() const { return equipIcon->object; }

void UIEquipCell::SetCharacterParameterLabel(const ArmorParam& param)
{
    for (const auto& row : statRows) row->ShowValue(param);
}

void UIEquipCell::SetEquipmentParameterLabel(const ArmorParam& param, const ArmorParam& former)
{
    // Widened to 64 bits before subtracting, so a worse item gives a negative number: 10 against
    // 113 is -103.
    for (const auto& row : statRows) row->ShowDifference(std::int64_t{row->ValueIn(param)} - row->ValueIn(former));
}

void UIEquipmentSelectCell::SetupSelectCell(const std::optional<ArmorParam>& currentArmorParam,
    const Equipment& equipmentInfo, bool isAuxiliary, bool isOnlyShowEquipmentInfo)
{
    SetUp(equipmentInfo, {}, 0);
    const ArmorParam offered =
        isAuxiliary ? ItemTableHelper::GetAuxiliaryArmorParam(equipmentInfo->Data()) : equipmentInfo->NowArmorParam();
    // Replaces the values from SetUp(), which are wrong for an auxiliary place, where the item's
    // separate auxiliary stats count.
    SetCharacterParameterLabel(offered);
    UIUtility::SetLabelText(countLabel, std::to_string(equipmentInfo->Count));
    UIUtility::SetActive(setEquipmentButton, !isOnlyShowEquipmentInfo);
    // No current stats means an empty place, so the candidate is compared with zero.
    if (!isOnlyShowEquipmentInfo) SetEquipmentParameterLabel(offered, currentArmorParam.value_or(ArmorParam()));
}

} // namespace yondel

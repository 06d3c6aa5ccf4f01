/*
 * Fills the side panel with an item's cell, level and runes, and makes the character window
 * invisible while the panel is shown. Setup and UpdateStatus both store the item in EquipInfo
 * before they call SetMaterialCell, which reads the board from there. A click on the item button
 * switches between the two rune lists.
 */
#include "items/equipment/board/ui_equipment_board_info.h"

#include "items/equipment/equipment_board_info.h"
#include "items/equipment/lists/ui_equip_cell.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIEquipmentBoardInfo::SetCharacterWindowAlpha(float alpha)
{
    // The alpha hides the window without closing it; with no active window, or no panel on it,
    // nothing happens.
    const WindowBase* window = WindowManager::GetActiveCharacterWindow();
    if (auto* panel = window ? window->object.Get<UIPanel>() : nullptr) panel->SetAlpha(alpha);
}

void UIEquipmentBoardInfo::Setup(const Equipment& equipInfo)
{
    EquipInfo = equipInfo;
    if (equipCell) equipCell->SetUp(equipInfo, equipInfo->CharacterInfo(), 0);
    SetMaterialCell();
    const std::string level = std::to_string(equipInfo->Level);
    UIUtility::SetLabelText(levelLabel, TextOf("DIC_EQUIP_BOARD_LEVEL_LABEL_MSG") + level);
    UIUtility::SetLabelText(nowLevelLabel, level);
}

void UIEquipmentBoardInfo::UpdateStatus(const Equipment& equipInfo, const EquipmentBoardInfo& newEquipmentBoardInfo)
{
    EquipInfo = equipInfo;
    // The cell shows the item's base stats plus those of the given board, in place of its present
    // board's.
    if (equipCell)
        equipCell->SetUpByEquipmentBoard(equipInfo, equipInfo->CharacterInfo(),
            ItemTableHelper::AddArmorParam(equipInfo->BaseArmorParam(), newEquipmentBoardInfo.armorParam()));
    SetMaterialCell();
}

void UIEquipmentBoardInfo::SetMaxLevelLabel(std::uint32_t maxLevel)
{
    UIUtility::SetLabelText(maxLevelLabel, "/" + std::to_string(maxLevel));
}

void UIEquipmentBoardInfo::OnClickItemButton()
{
    showOwnerdItem = !showOwnerdItem;
    SetTextKey(
        itemButtonTitleLabel, showOwnerdItem ? "DIC_EQUIP_BOARD_ALL_ITEM_MSG" : "DIC_EQUIP_BOARD_OWNERD_ITEM_MSG");
    if (EquipInfo) SetMaterialCell();
}

void UIEquipmentBoardInfo::SetMaterialCell()
{
    const EquipmentBoardInfo& board = *EquipInfo->equipmentBoardInfo;
    // One list has the runes of all slots with the player's counts, the other what the closed
    // slots need: if they need 2 of a rune and the player has 5, it shows 5 or 2.
    auto runes = MaterialsOf(showOwnerdItem ? board.Slots() : board.ClosedSlots());
    if (showOwnerdItem)
        for (ItemCountData& rune : runes) rune.count = ItemInventoryModel::Get().GetPossessionCount(rune.code);
    // Comes after the counts are replaced, so runes that the player doesn't have drop out, too.
    std::erase_if(runes, [](const ItemCountData& rune) { return rune.count == 0; });
    materialCells.Fill(materialCellTable, materialCellBase, runes, [this](UIMaterialCell& cell, const auto& rune) {
        const auto item = StackedItemTableHelper::GetStackItem(rune.code, true);
        if (showOwnerdItem)
            cell.SetUpEquipmentBoardOwnerdItem(item, rune.count);
        else
            cell.SetUpEquipmentBoardRequiredMaterialItem(item, rune.count);
    });
}

} // namespace yondel

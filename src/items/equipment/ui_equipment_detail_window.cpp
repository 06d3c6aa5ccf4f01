/*
 * Fills the detail view from one piece of equipment and reacts to its three buttons. Initialize
 * stores the piece, then derives labels, stats, smithing materials, buttons and skills from it and
 * its master data. What can be made or merged is decided by the smithing and synthesis models,
 * which are asked at that moment, so a later change in them shows only after another Initialize.
 */
#include "items/equipment/ui_equipment_detail_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory_windows/details/ui_inventory_item_info.h"
#include "items/skills/ui_skill_info_cell.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/smithing/forge/material_windows.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widget/grey_button.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

// Defaulted here, where the included headers complete the cell types that the class header only
// declares.
UIEquipmentDetailWindow::UIEquipmentDetailWindow() = default;

void UIEquipmentDetailWindow::Initialize(const Shared<EquipmentInventoryInfo>& equipment)
{
    itemInfo = equipment;
    const ItemData& item = OrEmpty(equipment->Data());
    itemIcon->Show(item);
    itemNameLabel->SetText(std::string(item.name));
    itemDescription->SetText(UITextAnalysis::Analysis(item.description));
    itemCount->SetText(std::to_string(equipment->Count));
    for (const auto& row : statRows) row->ShowValue(equipment->BaseArmorParam());
    SetUpSmithingMaterials(item);
    SetUpButtons(item);
    // The result tells whether there were skills to show; if not, noSkill appears in their place.
    SetActive(noSkill, !ShowEquipmentSkills(skillCells, skillGrid, skillInfoCellTemplate, item));
}

void UIEquipmentDetailWindow::SetUpSmithingMaterials(const ItemData& item)
{
    const bool canProduce = EquipSmithingModel::CheckCanProduce(item.equipBaseCharacterCode, item.code);
    SetActive(smithingObj, canProduce);
    SetActive(cantSmitingObj, !canProduce);
    // The cells keep what an earlier item put into them, since an item that can't be produced has
    // no materials to list.
    if (!canProduce) return;
    const EquipSmithingCharacterPositionInfo smithing(
        CharacterTableHelper::GetBaseCharacterData(item.equipBaseCharacterCode));
    // With three cells and two materials, the first two cells are filled and the third is hidden.
    // The index advances only on a used cell, so it stays at 2 and hides all that follow.
    // Materials beyond the last cell aren't shown.
    for (std::size_t place = 0; const auto& cell : smithingMaterialTypeCells) {
        const bool isUsed = place < smithing.MaterialInfos.size();
        SetActive(cell, isUsed);
        if (isUsed) cell->SetupBaseInfo(smithing.MaterialInfos[place++]);
    }
}

void UIEquipmentDetailWindow::SetUpButtons(const ItemData& item)
{
    const SynthesisModel& synthesis = SynthesisModel::Get();
    SetActive(sellItemButton, item.sellable);

    SetActive(createEquipmentButton, !WindowManager::IsActiveWindow(WindowIndex::EquipSmithingCraftWindow));
    // Greyed as well in synthesis mode, which OpenEquipmentSmithingWindow tests again so that it
    // can tell the player the reason.
    GreyButton(createEquipmentButton,
        !EquipSmithingModel::Get().ValidateFacilityFunction(false) || synthesis.IsInventorySynthesisMode);

    const bool isSynthesizable = StackedItemConvertTableHelper::IsConvertableItem(item.groupId);
    SetActive(mergeItemButton, isSynthesizable);
    SetActive(notSynthesizableObj, !isSynthesizable);
    if (isSynthesizable) GreyButton(mergeItemButton, !synthesis.ValidateEuipmentSynthesisFacilityFunction(item, false));
}

void UIEquipmentDetailWindow::OpenEquipmentSmithingWindow()
{
    if (SynthesisModel::Get().IsInventorySynthesisMode) return Tell("DIC_EQUIP_SMITHING_NOT_FROM_SYNTHESIS_MODE");
    EquipSmithingModel::Get().OpenEquipSmithingWindow();
}

void UIEquipmentDetailWindow::OnClickSellItem()
{
    WindowManager::CreateAndOpen<&UIInventoryItemInfo::SetUp>(InventoryEntry(itemInfo), false, itemInfo->Count);
}

void UIEquipmentDetailWindow::OnClickMergeItem()
{
    // Synthesis starts from the master data of the item, not from this particular piece.
    SynthesisModel::Get().OpenSynthesisWindow(itemInfo->Data(), {}, {});
}

} // namespace yondel

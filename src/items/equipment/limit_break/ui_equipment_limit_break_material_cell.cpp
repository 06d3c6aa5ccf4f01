/*
 * Shows one item that can be staked, hands taps to the owner's callback and marks the cell when
 * chosen. Setup clears the marks, so ShowChoice has to come after it.
 */
#include "items/equipment/limit_break/ui_equipment_limit_break_material_cell.h"

#include "core/ui_utility.h"
#include "items/icons/ui_item_data_icon.h"

namespace yondel {

void UIEquipmentLimitBreakMaterialCell::Setup(
    const EquipmentInventoryInfo& equipInfo, bool showsPossessionCount, std::function<void()> onClick)
{
    code = equipInfo.ItemCode;
    clickAction = std::move(onClick);
    icon->Show(
        equipInfo.Data(), {.possessionCount = showsPossessionCount ? std::optional(equipInfo.Count) : std::nullopt});
    ShowChoice(false, false);
}

void UIEquipmentLimitBreakMaterialCell::ShowChoice(bool isSelected, bool isProtected)
{
    UIUtility::SetActive(selectFrame, isSelected);
    // Protection marks the chosen cell alone; with isSelected false, the frame, lock and warning
    // are all off.
    UIUtility::SetActive(lockIcon, isSelected && isProtected);
    icon->ShowWarningObject(isSelected && !isProtected);
}

} // namespace yondel

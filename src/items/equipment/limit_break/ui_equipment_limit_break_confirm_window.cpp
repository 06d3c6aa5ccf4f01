/*
 * Asks the player to confirm an unprotected attempt and runs the caller's action on OK. Setup
 * decides whether the box is needed, and MayConfirm applies that decision to both the button and
 * the click.
 */
#include "items/equipment/limit_break/ui_equipment_limit_break_confirm_window.h"

#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "ui/widgets.h"

namespace yondel {

void UIEquipmentLimitBreakConfirmWindow::Setup(const EquipmentInventoryInfo& costItem, std::function<void()> onConfirm)
{
    const std::uint32_t preciousRarity = GameSettingsHelper::EquipmentLimitBreakCheckBoxMinimumRarity;
    OnClickConfirmAction = std::move(onConfirm);
    materialIcon->Setup(costItem, false);
    materialIcon->ShowChoice(true, false);
    // The threshold itself counts as precious: with a minimum of 3, rarity 3 needs the tick and
    // rarity 2 doesn't.
    isNeedCheckPreciousItem = std::cmp_greater_equal(OrEmpty(costItem.Data()).rarity, preciousRarity);
    SetTextKey(preciousItemCheckBoxLabel, "DIC_EQUIP_LIMITBREAK_CHECKBOX_MESSAGE_FORMAT", preciousRarity);
    UIUtility::SetActive(preciousItemCheckBoxToggle, isNeedCheckPreciousItem);
    preciousItemCheckBoxToggle->SetValue(false, false);
    // Comes last, because the button's state depends on the rarity flag and the cleared box.
    OnCheckBoxChange();
}

bool UIEquipmentLimitBreakConfirmWindow::MayConfirm() const
{
    return !isNeedCheckPreciousItem || preciousItemCheckBoxToggle->Value();
}

void UIEquipmentLimitBreakConfirmWindow::OnCheckBoxChange() { confirmButton->SetEnabled(MayConfirm()); }

void UIEquipmentLimitBreakConfirmWindow::OnClickOk()
{
    if (MayConfirm()) SafeInvoke(OnClickConfirmAction);
}

} // namespace yondel

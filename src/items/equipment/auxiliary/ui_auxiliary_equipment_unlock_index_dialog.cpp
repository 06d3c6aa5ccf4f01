/*
 * Shows the price of the next place and passes on the player's consent. Setup stores and draws the
 * price, inventory updates draw it again, and a click checks it once more before the callback
 * runs.
 */
#include "items/equipment/auxiliary/ui_auxiliary_equipment_unlock_index_dialog.h"

#include "ui/widgets.h"

namespace yondel {

using UnlockDialog = UIAuxiliaryEquipmentUnlockIndexDialog;

void UnlockDialog::OnAppear()
{
    goldCost.Connect(goldAmountLabel, unlockButtonLabel, "DIC_EQUIP_AUXILIARY_UNLOCK_INDEX_UNLOCK_BUTTON");
    Hear<&UnlockDialog::UpdateCostDisplay>(ItemInventoryModel::Get().OnInventoryUpdated);
}

void UnlockDialog::Setup(const AuxiliaryEquipmentUnlockIndexModel& unlock, std::function<void()> onUnlock)
{
    model = unlock;
    onSelectUnlock = std::move(onUnlock);
    UpdateCostDisplay();
}

void UnlockDialog::UpdateCostDisplay()
{
    // An inventory update can come before Setup has given a price.
    if (!model) return;
    requirementItemCells.Refill(costItemGrid, costCellTemplate, model->CostItems,
        [](UIRequirementItemCell& cell, const RequirementItemModel& cost) {
            cell.SetUp(cost.ItemData, cost.PossessionCount(), cost.RequireCount, false);
        });
    goldCost.Show(model->CostGold, model->IsUnlockableIgnoreGold());
    // Missing items disable the button, but missing gold does not: EnsureGold deals with that on
    // the click.
    unlockButton->SetEnabled(model->IsUnlockableIgnoreGold());
}

void UnlockDialog::OnClickUnlock()
{
    if (!model || !model->IsUnlockableIgnoreGold() || !goldCost.EnsureGold()) return;
    Close();
    SafeInvoke(onSelectUnlock);
}

} // namespace yondel

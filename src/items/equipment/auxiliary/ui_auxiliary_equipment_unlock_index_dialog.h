/*
 * Declares the dialog between a click on a locked place and the unlock request. It keeps its own
 * copy of the price and sends nothing itself; the callback does that.
 */
#pragma once
#include "items/equipment/auxiliary/auxiliary_equipment_model.h"
#include "items/spending/gold_cost.h"
#include "items/spending/requirement_cells.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Asks before the next place for auxiliary equipment is unlocked, and shows the price.
class UIAuxiliaryEquipmentUnlockIndexDialog : public FieldWindow {
public:
    // `onUnlock` runs only after a click that passes the checks of items and gold, once the dialog
    // has been told to close.
    void Setup(const AuxiliaryEquipmentUnlockIndexModel& unlock, std::function<void()> onUnlock);
    void OnClickUnlock();

private:
    void OnAppear() override;
    void UpdateCostDisplay();

    Field<Ref<UIButton>> unlockButton{"unlockButton"};
    Field<Ref<UILabel>> unlockButtonLabel{"unlockButtonLabel"}, goldAmountLabel{"goldAmountLabel"};
    Field<Ref<UITable>> costItemGrid{"costItemGrid"};
    Field<Template<UIRequirementItemCell>> costCellTemplate{"costCellTemplate"};
    Handlers<&UIAuxiliaryEquipmentUnlockIndexDialog::OnClickUnlock> handlers;

    // None until Setup; without it the display and the click do nothing.
    std::optional<AuxiliaryEquipmentUnlockIndexModel> model;
    std::function<void()> onSelectUnlock;
    CellList<UIRequirementItemCell> requirementItemCells;
    GoldCost goldCost;
};

} // namespace yondel

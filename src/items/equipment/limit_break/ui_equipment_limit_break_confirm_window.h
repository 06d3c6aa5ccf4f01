#pragma once
#include "items/equipment/limit_break/ui_equipment_limit_break_material_cell.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Asks before an item is risked without protection. For a rare item the player also has to tick a box.
class UIEquipmentLimitBreakConfirmWindow : public FieldWindow {
public:
    void Setup(const EquipmentInventoryInfo& costItem, std::function<void()> onConfirm);
    void OnCheckBoxChange();
    void OnClickOk();

private:
    bool MayConfirm() const;

    Field<Ref<UIEquipmentLimitBreakMaterialCell>> materialIcon{"materialIcon"};
    Field<Ref<UIToggle>> preciousItemCheckBoxToggle{"preciousItemCheckBoxToggle"};
    Field<Ref<UILabel>> preciousItemCheckBoxLabel{"preciousItemCheckBoxLabel"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Handlers<&UIEquipmentLimitBreakConfirmWindow::OnCheckBoxChange, &UIEquipmentLimitBreakConfirmWindow::OnClickOk>
        handlers;

    std::function<void()> OnClickConfirmAction;
    bool isNeedCheckPreciousItem = false;
};

} // namespace yondel

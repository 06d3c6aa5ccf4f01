#pragma once
#include "items/equipment/equipment_inventory_info.h"
#include "items/equipment/ui_equipment_stat_row.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Lists an item's own stats, and what its board and its auxiliary equipment add.
class UIEquipmentBoardEffectDialog : public FieldWindow {
public:
    void SetUp(const Shared<EquipmentInventoryInfo>& equipment);
    void OnClickRemoveRune();

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<StatRows> statRows{"statRows"};
    Field<Ref<UIButton>> runeRemoveButton{"runeRemoveButton"};
    Handlers<&UIEquipmentBoardEffectDialog::OnClickRemoveRune> handlers;

    Shared<EquipmentInventoryInfo> equipmentInfo;
};

} // namespace yondel

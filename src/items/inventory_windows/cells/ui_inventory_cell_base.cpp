/*
 * Stores the entry of a cell and draws the icon, marks and badge that the cells of both inventory
 * windows have in common.
 */
#include "items/inventory_windows/cells/ui_inventory_cell_base.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/item_data.h"
#include "ui/widgets.h"

#include "engine/field_types.h"

namespace yondel {

UIInventoryCellBase::UIInventoryCellBase() = default;

IYondelItemData UIInventoryCellBase::ShowIconOf(const InventoryEntry& entry)
{
    item = entry;
    const IYondelItemData data = entry.Data();
    itemIcon->ShowLockIcon(entry.IsFavorite());
    itemIcon->ShowEquipmentIcon(entry.IsEquip());
    itemIcon->SetSerial(entry->Serial);
    itemIcon->Show(data, {.level = entry.Level()});
    ShowNewNotificaitionBadge(entry.IsNew());
    return data;
}

void UIInventoryCellBase::ShowNewNotificaitionBadge(bool isNew)
{
    // The badge controller is optional in a cell, hence the test. An entry that isn't new sets an
    // empty text.
    if (newNotificationController) newNotificationController->SetText(isNew ? TextOf("DIC_CMN_NEW") : "");
}

} // namespace yondel

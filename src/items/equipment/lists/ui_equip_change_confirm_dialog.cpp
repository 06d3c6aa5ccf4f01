/*
 * Shows the worn and the new item side by side and, on confirmation, sends the change. SetUp() has
 * to run first, because OnClickConfirm() relies on the item code, slot and wearer stored there.
 */
#include "items/equipment/lists/ui_equip_change_confirm_dialog.h"

#include "battle/formations/battle_power_notification_model.h"
#include "items/equipment/equipment_board_info.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

void UIEquipChangeConfirmDialog::SetUp(const Equipment& oldInfo, const Equipment& newInfo, std::uint8_t equipSlot,
    const Shared<CharacterInventoryInfo>& wearer)
{
    newItemCode = newInfo->ItemCode;
    slot = equipSlot;
    characterInfo = wearer;
    oldEquipIcon->Show(oldInfo->Data());
    newEquipIcon->Show(newInfo->Data());
    oldEquipNameLabel->SetText(std::string(OrEmpty(oldInfo->Data()).name));
    newEquipNameLabel->SetText(std::string(OrEmpty(newInfo->Data()).name));
    // A refund is shown only if the old item has a board with at least one open slot.
    ShowRefund(oldInfo->equipmentBoardInfo && oldInfo->equipmentBoardInfo->IsOpenAnySlot());
}

void UIEquipChangeConfirmDialog::OnClickConfirm()
{
    constexpr std::uint32_t equipmentChangeTalk = 1010;
    // The callback and Close() come before the check, so the choice ends even when no request
    // follows.
    SafeInvoke(confirmCallback);
    Close();
    // The item may have been sold or used since SetUp(), so ownership is checked at the last
    // moment.
    if (!ItemInventoryModel::Get().HasItem(newItemCode)) return Tell("DIC_EQUIP_SELECTLIST_NOITEM_MSG");
    ItemInventoryModel::SendEquipmentRequest(characterInfo->Serial, slot, newItemCode);
    BattlePowerNotificationModel::Instance().NotifyCharacterDelayed(characterInfo->Serial);
    RealTimeTalkManager::Request(characterInfo->Series(), equipmentChangeTalk);
}

} // namespace yondel

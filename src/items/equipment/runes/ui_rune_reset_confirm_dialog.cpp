/*
 * Asks for confirmation, then sends the request that removes runes from the board of a worn item.
 * SetUp stores the wearer's serial and the equip slot, which together name the item in the
 * request. The optional board slot decides between one rune and all of them, in the title, the
 * buttons and the request alike.
 */
#include "items/equipment/runes/ui_rune_reset_confirm_dialog.h"

#include "battle/formations/battle_power_notification_model.h"
#include "core/ui_utility.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIRuneResetConfirmDialog::OpenFor(const EquipmentInventoryInfo& item, std::optional<std::uint32_t> boardSlot)
{
    if (const auto wearer = item.CharacterInfo())
        WindowManager::CreateAndOpen<&UIRuneResetConfirmDialog::SetUp>(
            item.Data()->equipSlot, wearer->Serial, boardSlot);
}

void UIRuneResetConfirmDialog::SetUp(
    std::uint8_t wornSlot, std::uint32_t wearerSerial, std::optional<std::uint32_t> slotOfBoard)
{
    equipSlot = wornSlot;
    characterSerial = wearerSerial;
    boardSlot = slotOfBoard;
    ShowRefund(true);
    // Board slot 0 still means a single rune, since the test is for presence and not for value.
    SetTextKey(titleLabel, boardSlot ? titleRemoveKey : titleResetKey);
    UIUtility::SetActive(confirmRemoveAllButton, !boardSlot);
    UIUtility::SetActive(confirmRemoveIndividuallyButton, boardSlot.has_value());
}

void UIRuneResetConfirmDialog::OnClickConfirm()
{
    if (boardSlot)
        ItemInventoryModel::SendRemoveRuneRequest(characterSerial, equipSlot, *boardSlot);
    else
        ItemInventoryModel::SendRemoveRuneRequest(characterSerial, equipSlot);
    BattlePowerNotificationModel::Instance().NotifyCharacterDelayed(characterSerial);
    Close();
}

} // namespace yondel

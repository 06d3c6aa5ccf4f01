/*
 * Fills a dialog with an item's icon, name and stats, where each stat row shows the item's own
 * value and what is added to it, and offers to remove its runes.
 */
#include "items/equipment/board/ui_equipment_board_effect_dialog.h"

#include "items/equipment/equipment_board_info.h"
#include "items/equipment/runes/ui_rune_reset_confirm_dialog.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/widgets.h"

namespace yondel {

void UIEquipmentBoardEffectDialog::SetUp(const Shared<EquipmentInventoryInfo>& equipment)
{
    equipmentInfo = equipment;
    runeRemoveButton->SetEnabled(equipment->equipmentBoardInfo->IsOpenAnySlot());
    icon->Show(equipment->Data());
    nameLabel->SetText(std::string(OrEmpty(equipment->Data()).name));
    const ArmorParam own = equipment->BaseArmorParam(), now = equipment->NowArmorParam();
    for (const auto& row : statRows) {
        row->ShowValue(own);
        // Subtracted as signed 64-bit numbers, so a lower current value gives a negative addition:
        // 120 now and 100 own give 20.
        row->ShowAddition(std::int64_t{row->ValueIn(now)} - row->ValueIn(own));
    }
}

void UIEquipmentBoardEffectDialog::OnClickRemoveRune()
{
    Close();
    UIRuneResetConfirmDialog::OpenFor(*equipmentInfo);
}

} // namespace yondel

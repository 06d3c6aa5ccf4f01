/*
 * Fills and operates the cell of an item that a character wears. SetUp lets the base class show
 * the item, then adds the bonus from auxiliary equipment, the gauge of opened board slots and the
 * badge for better equipment. The state of the facilities decides whether boards can be opened and
 * which training button appears. Taps are passed on through callbacks that the owning list sets,
 * and lead to the board or the limit break window.
 */
#include "items/equipment/lists/ui_equipment_info_cell.h"

#include "characters/character_inventory_info.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/equipment/board/ui_equipment_board.h"
#include "items/equipment/equipment_board_info.h"
#include "items/equipment/limit_break/ui_equipment_limit_break_window.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {
namespace {

using UIUtility::SetActive;

bool AreBoardsUnlocked() { return YondelFacilityInstallModel::Get().UnlockEquipmentLevel().has_value(); }

/// Whether the player has the training facility, or has reached the level to buy it.
bool IsTrainingAvailable()
{
    // Either sign of the facility is enough. Otherwise the player's level is compared with the
    // level in the facility's row; without that row or without an own player, training counts as
    // unavailable.
    if (YondelFacilityInstallModel::Get().EquipmentLimitBreak().value_or(false) ||
        YondelFacilityInstallModel::HasFacility(enum_yondelfacility_effect_type::weapon_training))
        return true;
    const auto facility = YondelFacilityTableHelper::GetItem(UIEquipmentInfoCell::EquipmentTrainingFacilityID);
    auto* self = OwnPlayer();
    return facility && self && self->YondelLevel() >= facility->evolitionUnlockYondelLevel;
}

} // namespace

void UIEquipmentInfoCell::OnAppear()
{
    UpdateNotificationBadge();
    if (const auto& badges = BadgeManager::GetInstance())
        Hear<&UIEquipmentInfoCell::UpdateNotificationBadge>(badges->OnUpdateEquipments);
    // Exactly one of the two training buttons is visible: the working one, or its disabled twin.
    ShowTrainingButton(isOperable && IsTrainingAvailable());
}

void UIEquipmentInfoCell::SetUp(const Equipment& equipment, const Character& wearer, std::uint8_t equipSlot)
{
    UIEquipCell::SetUp(equipment, wearer, equipSlot);
    // The button turns grey but still takes taps, so that OnClickEquipmentBoard can explain why
    // the board is locked.
    GreyButton(strengthenEquipmenButton, !AreBoardsUnlocked());
    UpdateNotificationBadge();
    ShowAuxiliaryBonus();
    ShowAwakeGauge();
}

void UIEquipmentInfoCell::ShowAuxiliaryBonus()
{
    const ArmorParam& auxiliary = equipInfo->AuxiliaryArmorsParam;
    const ArmorParam& board = equipInfo->equipmentBoardInfo->armorParam();
    // The main label shows the stats without the auxiliary part, because that part stands beside
    // them as the addition.
    SetCharacterParameterLabel(ItemTableHelper::SubtractArmorParam(equipInfo->NowArmorParam(), auxiliary));
    // The auxiliary value is raised by the board's factor and cut to a whole number: 25 with a
    // factor of 1.5 gives 37.5, shown as 37.
    for (const auto& row : statRows)
        row->ShowAddition(WholePart<std::int32_t>(static_cast<float>(row->ValueIn(auxiliary)) * row->FactorIn(board)));
}

void UIEquipmentInfoCell::ShowAwakeGauge()
{
    const EquipmentBoardInfo& board = *equipInfo->equipmentBoardInfo;
    const std::uint32_t opened = board.GetOpenedSlotNum(), reachable = opened + board.GetAvailableSlotNum();
    SetActive(awakeGaugeObj, AreBoardsUnlocked());
    // The share of opened slots among those opened or available now: 3 opened and 2 available give
    // 3 / 5 = 0.6. With neither, the divisor is 1 rather than 0 and the gauge is empty.
    awakeGaugeSlider->SetValue(static_cast<float>(opened) / static_cast<float>(std::max(reachable, 1u)));
}

void UIEquipmentInfoCell::UpdateNotificationBadge()
{
    // May run from OnAppear before SetUp has set a character; the badge is then left as it is.
    if (const auto& badges = BadgeManager::GetInstance(); badges && notificationBadgeController && characterInfo)
        notificationBadgeController->SetVisible(badges->HasUpperRankEquipment(*characterInfo, Slot()));
}

void UIEquipmentInfoCell::SetButtonActive(bool active)
{
    isOperable = active;
    SetActive(changeEquipmentButton, active);
    SetActive(strengthenEquipmenButton, active);
    ShowTrainingButton(active);
}

void UIEquipmentInfoCell::ShowTrainingButton(bool isAvailable)
{
    SetActive(trainingButton, isAvailable);
    SetActive(disableTrainingButton, !isAvailable);
}

void UIEquipmentInfoCell::BlockFilterOn()
{
    SetActive(selectFilter, false);
    SetActive(blockFilter, true);
}

void UIEquipmentInfoCell::ResetFilter()
{
    SetActive(selectFilter, false);
    SetActive(blockFilter, false);
}

void UIEquipmentInfoCell::OnClickChangeEquipment()
{
    // Without a handler no choice would open, so the cell mustn't be marked as selected either.
    if (!onTapChangeEquipment) return;
    UIEquipCell::OnClickChangeEquipment();
    SetActive(selectFilter, true);
}

void UIEquipmentInfoCell::OnClickEquipmentBoard()
{
    if (!AreBoardsUnlocked()) return Tell("DIC_EQUIP_CLICK_EQUIPMENT_BOARD_DIALOG");
    // Runs before the board opens; UIStandardEquipmentList uses it to close the selection list.
    SafeInvoke(onTapStrengthenEquipment);
    UIEquipmentBoard::OpenWorn(equipInfo, characterInfo);
}

void UIEquipmentInfoCell::OnClickTrainingButton()
{
    if (!isOperable) return;
    const auto leave = [] { WindowBase::CloseWnd(WindowManager::GetActiveCharacterWindow()); };
    // The wearer and the item are captured by value, so a refill of this cell in the meantime
    // doesn't change what the limit break window opens for.
    CommonDialogManager::CheckInstalledYondelFacility(
        EquipmentTrainingFacilityID,
        [wearer = characterInfo, item = equipInfo] { UIEquipmentLimitBreakWindow::OpenFor(wearer, *item); }, leave,
        leave);
}

} // namespace yondel

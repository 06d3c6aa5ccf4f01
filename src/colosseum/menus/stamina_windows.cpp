/*
 * Handles a start without stamina in two steps: the shortage window lets the player fight anyway
 * or go on to the recovery window, which spends stones. The wanted start is dropped through
 * ColosseumStart::Abandon whenever a window disappears without passing it on.
 */
#include "colosseum/menus/stamina_windows.h"

#include "colosseum/colosseum_manager.h"
#include "core/settings/game_settings_helper.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIColosseumStaminaShortageWindow::Setup(const ColosseumStart& wanted)
{
    start = wanted;
    // Reset on each setup, as an earlier click may have left it true.
    goesOn = false;
    UIUtility::SetActive(recoveryButtonObject, ColosseumManager::CanUseStoneStaminaRecovery(start.type));
}

void UIColosseumStaminaShortageWindow::OnClickYes()
{
    goesOn = true;
    start.ConfirmFillRentalCharacter();
    Close();
}

void UIColosseumStaminaShortageWindow::OnClickRecovery()
{
    // Keeps OnDisappear from abandoning the start here; the recovery window does so when it
    // disappears.
    goesOn = true;
    WindowManager::CreateAndOpen<&UIColosseumStaminaRecoveryWindow::Setup>(start.type);
    Close();
}

void UIColosseumStaminaShortageWindow::OnDisappear()
{
    if (!goesOn) ColosseumStart::Abandon();
}

UIColosseumStaminaRecoveryWindow::UIColosseumStaminaRecoveryWindow() = default;

std::uint32_t UIColosseumStaminaRecoveryWindow::NeedStone() const
{
    return GameSettingRows::Read_Num<std::uint32_t>(type == enum_colosseum_type::duel
                                                        ? "DIRECTBUY_SHOPCODE_DUEL_STAMINA_RECOVERY"
                                                        : "DIRECTBUY_SHOPCODE_COLLOSEUM_STAMINA_RECOVERY",
        1, "0");
}

void UIColosseumStaminaRecoveryWindow::Setup(enum_colosseum_type::type newType)
{
    type = newType;
    const std::uint32_t stones = ItemInventoryModel::Get().GetStoneCount();
    stoneIcon->Setup(ItemInventoryModel::GetStoneData());
    stackStoneCountLabel->SetText(std::to_string(stones));
    needStoneCountLabel->SetText(std::to_string(NeedStone()));
    // Red only when there are too few: with a need of 5, a stock of 4 is red and 5 is white.
    UIUtility::SetLabelColor(needStoneCountLabel, stones < NeedStone() ? Color(1, 0.3f, 0.3f, 1) : Color(1, 1, 1, 1));
}

void UIColosseumStaminaRecoveryWindow::OnClickYes()
{
    // A second click while the window closes would request another recovery.
    if (isDuringCloseAnimation()) return;
    // Counted again, because the stock may have changed since Setup.
    const std::uint32_t stones = ItemInventoryModel::Get().GetStoneCount();
    if (stones < NeedStone())
        CommonDialogManager::Open_StoneCharge(TextOf("DIC_CMN_STONE_NOT_ENOUGH_FORMAT", stones, NeedStone()));
    else if (const auto& manager = ColosseumManager::GetInstance())
        manager->RequestRecoveryColosseumStamina(type);
    Close();
}

} // namespace yondel

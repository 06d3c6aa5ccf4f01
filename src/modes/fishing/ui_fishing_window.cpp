/*
 * The main window of fishing: tackle, experience, chat and the ways into the other fishing
 * windows. Opening it turns fishing mode on, closing it turns the mode off. isOperationLock guards
 * Close and the buttons except chat; the action window sets it through SetLocked during a fight,
 * and the shop button sets it while the shop is open. Unlocking slides the menu back in and
 * refreshes the tackle, since the bait count may have changed meanwhile.
 */
#include "modes/fishing/ui_fishing_window.h"

#include "core/settings/game_settings_helper.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"
#include "field/objects/field_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/field_menu/chat_button.h"
#include "modes/fishing/fishing_display.h"
#include "modes/fishing/fishing_level_windows.h"
#include "modes/fishing/fishing_mode.h"
#include "modes/fishing/records/fishing_ranking_windows.h"
#include "modes/fishing/records/ui_fishing_area_record_window.h"
#include "modes/fishing/tackle/ui_fishing_character_window.h"
#include "modes/fishing/tackle/ui_fishing_equipment_window.h"
#include "social/chat/chat_log_model.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

void ActivateFishingMode(bool active)
{
    if (const auto& mode = FishingMode::GetInstance(); mode && FieldManager::GetInstance())
        mode->ActivateFishingMode(active);
}

} // namespace

UIFishingWindow::UIFishingWindow() = default;

void UIFishingWindow::OnCreate()
{
    notifyDisappearTimeLeft = float{GameSettingsHelper::FishingDisplayNotifyTime};
    tweenNotifyMsgRoot->SetEnabled(false);
}

void UIFishingWindow::OnAppear()
{
    ChatLogModel& log = ChatLogModel::GetChatLog();
    Hear<&This::OnUpdateChatNotification>(log.WisperUpdated);
    Hear<&This::OnUpdateChatNotification>(log.LogConfirmUpdated);
    OnUpdateChatNotification();
    if (const auto& mode = FishingMode::GetInstance()) Hear<&This::OnUpdateFishExp>(mode->onUpdateFishExp);
    Hide3DUIWhileOpen();
    HideWhileOpen({WindowIndex::FieldMenu});
    BlockFieldTouchWhileOpen();
}

void UIFishingWindow::Open()
{
    FieldManager::ForceSelfMoveStop(true);
    FieldWindow::Open();
    ActivateFishingMode(true);
    // Must come before OnClickMenu, which does nothing while locked. isOpenMenu is set to true so
    // that the toggle there turns it to false and plays the menu shut.
    UnLockOperation();
    isOpenMenu = true;
    OnClickMenu();
}

void UIFishingWindow::Close()
{
    if (isOperationLock) return;
    FieldWindow::Close();
    ActivateFishingMode(false);
}

void UIFishingWindow::OnDestroy()
{
    // Covers a window that is destroyed without Close and would leave the mode on.
    if (const auto& field = FieldManager::GetInstance(); field && field->IsInFishingMode) ActivateFishingMode(false);
    FieldWindow::OnDestroy();
}

void UIFishingWindow::OnUpdate()
{
    // An empty optional means the hint has already gone. It is reset below, so the tween starts
    // once.
    if (!notifyDisappearTimeLeft || (*notifyDisappearTimeLeft -= object.GetScene().time.delta) > 0) return;
    notifyDisappearTimeLeft.reset();
    tweenNotifyMsgRoot->PlayForward();
}

// Static, so callers need no pointer; without an open window it does nothing. For the hint it sets
// the time left to 0 instead of resetting it, so the next OnUpdate still plays the tween that
// takes the hint away.
void UIFishingWindow::SetLocked(bool isLocked)
{
    auto* window = IfOpen<UIFishingWindow>();
    if (!window) return;
    if (!isLocked) return window->UnLockOperation();
    window->LockOperation();
    // A player who casts no longer needs the hint.
    if (window->notifyDisappearTimeLeft) window->notifyDisappearTimeLeft = 0;
}

void UIFishingWindow::LockOperation()
{
    isOperationLock = true;
    tweenMenuRoot->PlayReverse();
    tweenExpRoot->PlayReverse();
}

void UIFishingWindow::UnLockOperation()
{
    isOperationLock = false;
    TouchInput::Get().IgnoreQuickTapsUnlessRequested(object); // a last tap on "pull" would open the tackle
    tweenMenuRoot->PlayForward();
    tweenExpRoot->PlayForward();
    Refresh();
}

// Runs after an unlock and after a change of tackle. A missing rod or bait clears its icon, and
// without bait the count is hidden too.
void UIFishingWindow::Refresh()
{
    const auto rod = FishingMode::GetFishRodTableData();
    const auto bait = FishingMode::GetFishBaitTableData();
    if (rod)
        iconFishingRod->Show(rod);
    else
        iconFishingRod->Clear();
    if (bait)
        iconFishingBait->Show(bait);
    else
        iconFishingBait->Clear();
    UIUtility::SetActive(labelBaitCount, bool(bait));
    if (bait)
        SetTextKey(labelBaitCount, "DIC_CMN_NUMBER_FORMAT3", ItemInventoryModel::Get().GetPossessionCount(bait->code));
}

void UIFishingWindow::OnUpdateFishExp()
{
    // ShowFishExp is given the bar and the rate label, and its return value supplies the level for
    // this one.
    SetTextKey(currentFishlevelLabel, "DIC_CMN_LV_FORMAT", ShowFishExp(fishExpSlider, currentFishExpRateLabel).level);
}

void UIFishingWindow::OnUpdateChatNotification() { chatNotificationControler->SetVisible(ChatButton::HasBadge()); }

void UIFishingWindow::OnClickChat() { ChatButton::Toggle(); }

void UIFishingWindow::OnClickMenu()
{
    if (isOperationLock) return;
    isOpenMenu = !isOpenMenu;
    if (isOpenMenu)
        tweenPositionMenu->PlayForward();
    else
        tweenPositionMenu->PlayReverse();
}

void UIFishingWindow::OnClickFishLibrary()
{
    if (!isOperationLock) WindowManager::CreateAndOpen<&UIFishingAreaRecordWindow::Setup>();
}

void UIFishingWindow::OnClickFishRanking()
{
    if (!isOperationLock) WindowManager::CreateAndOpen<&UIFishingRankingWindow::Setup>();
}

void UIFishingWindow::OnClickFishingRod()
{
    if (isOperationLock) return;
    // The callback runs after a new choice, so the icons follow while the tackle window is still
    // open.
    WindowManager::CreateAndOpen<&UIFishingEquipmentWindow::SetUp>(
        UIFishingEquipmentWindow::EquipmentType::Rod, WhileAlive(*this, [this] { Refresh(); }));
}

void UIFishingWindow::OnClickFishingBait()
{
    if (isOperationLock) return;
    WindowManager::CreateAndOpen<&UIFishingEquipmentWindow::SetUp>(
        UIFishingEquipmentWindow::EquipmentType::Bait, WhileAlive(*this, [this] { Refresh(); }));
}

void UIFishingWindow::OnClickShop()
{
    if (isOperationLock) return;
    // Locks directly and not through SetLocked, which would also end the hint.
    LockOperation();
    // SetLocked looks the window up again, so the callback holds no pointer to it and does nothing
    // if it isn't open any more.
    OpenFishingShop(GameSettingsHelper::FishingShopCode, [] { SetLocked(false); });
}

void UIFishingWindow::OnClickHelp()
{
    if (!isOperationLock) OpenFishingHelp();
}

void UIFishingWindow::OnClickCharaSelect()
{
    if (!isOperationLock) WindowManager::CreateAndOpen<&UIFishingCharacterWindow::InitView>();
}

void UIFishingWindow::OnClickExp()
{
    if (!isOperationLock) WindowManager::CreateAndOpen<&UIFishingLevelInformationWindow::Setup>();
}

} // namespace yondel

/*
 * Leads from the choice between a new and an existing duel room to the password and on to the
 * manager's request. The base window prepares and checks the password, and the derived windows
 * differ in the request they send and in the options for a new room.
 */
#include "colosseum/menus/matching/duel_room_windows.h"

#include "colosseum/colosseum_manager.h"
#include "colosseum/menus/rank_class_view.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "menus/widgets/small_widgets.h"
#include "social/player_text.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIColosseumConfirmDuelRoomWindow::OnClickNew()
{
    WindowManager::CreateAndOpen<UIColosseumCreateDuelRoomWindow>();
    Close();
}

void UIColosseumConfirmDuelRoomWindow::OnClickJoin()
{
    WindowManager::CreateAndOpen<UIColosseumJoinDuelRoomWindow>();
    Close();
}

DuelRoomPasswordWindow::DuelRoomPasswordWindow() = default;

void DuelRoomPasswordWindow::OnAppear()
{
    chatInput->SetDefaultText(TextOf("DIC_COLOSSEUM_DUEL_ROOM_PASSWORD_INPUT"));
    if (const auto& manager = ColosseumManager::GetInstance()) chatInput->SetValue(manager->IDAndFlag.PreviousPassword);
}

void DuelRoomPasswordWindow::OnClickOK()
{
    const std::string password(PlayerText::Trimmed(chatInput->Value()));
    // Returns before Close, so the player can correct a password that is empty or all blanks.
    if (password.empty()) return Tell("DIC_COLOSSEUM_DUEL_ROOM_BALNK_PASSWORD");
    // This test lets both versions of Request use the manager without one of their own. The window
    // closes either way.
    if (ColosseumManager::GetInstance()) Request(password);
    Close();
}

UIColosseumCreateDuelRoomWindow::UIColosseumCreateDuelRoomWindow() = default;

void UIColosseumCreateDuelRoomWindow::OnAppear()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    DuelRoomPasswordWindow::OnAppear();
    // Picking a map also turns its toggle on, since the request ignores the pick while the toggle
    // is off.
    Hear(mapSelect->OnMapPicked, [this] { mapSelectToggle->SetValue(true); });
}

void UIColosseumCreateDuelRoomWindow::Request(const std::string& password)
{
    // The toggle decides, not the pick: if map 7 is picked and the toggle is then turned off, 0 is
    // sent.
    ColosseumManager::GetInstance()->OnRequestCreateDuelRoom(password, towerRank->TowerLevel(),
        limitParamToggle->Value(), mapSelectToggle->Value() ? mapSelect->SelectedMapID : 0);
}

void UIColosseumJoinDuelRoomWindow::Request(const std::string& password)
{
    ColosseumManager::GetInstance()->OnRequestJoinDuelRoom(password, 0);
}

} // namespace yondel

/*
 * Sends the start of a guild duel to the manager, both for the challenger and for the one who
 * accepts. The shared base window shows the decks as they arrive, steps aside while the character
 * window edits them and requests them again afterwards. The derived windows fill in a
 * ColosseumStart that goes directly to Connect, without the checks in StartColosseum.
 */
#include "colosseum/menus/guild_colosseum_windows.h"

#include "characters/menu/character_window.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/menus/colosseum_start.h"
#include "colosseum/menus/rank_class_view.h"
#include "colosseum/teams/colosseum_deck_pages.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "social/player_text.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"

namespace yondel {

GuildColosseumWindow::GuildColosseumWindow() = default;

void GuildColosseumWindow::OnAppear()
{
    const auto& manager = ColosseumManager::GetInstance();
    if (!manager) return;
    manager->RestartReqest(); // a change of area may have cut off the last request for a duel
    // Listening begins before the request below goes out, so no answer can arrive unheard.
    Hear(manager->OnCompleteRcvTeamInfo, [this](const ColosseumFormation& info) { decks->SetupDeck(info); });
    manager->RequestFieldMenuInvently();
}

void GuildColosseumWindow::Start(const ColosseumStart& start)
{
    const auto& manager = ColosseumManager::GetInstance();
    // Until the decks are there the window stays open, and the player can press again.
    if (!manager || !manager->IsGetTeamData) return;
    start.Connect();
    Close();
}

void GuildColosseumWindow::SetEditing(bool isEditing)
{
    // Every flag here follows from isEditing, so the call with false reverses the call with true.
    // A further call must keep to this, or its effect would outlast the edit.
    if (WindowBase* guild = IfOpen(WindowIndex::GuildWindow))
        WindowManager::SetTemporarilyHideWindow(*guild, WindowIndex::CharacterWindow, !isEditing);
    WindowManager::SetTemporarilyHideWindow(*this, WindowIndex::GuildWindow, isEditing);
    WindowManager::SetTemporarilyHideWindow(*this, *ThisWindowIndex, isEditing);
}

void GuildColosseumWindow::OnClickTeamEdit()
{
    // Runs when the character window closes, unless this window is gone by then. The decks may
    // have changed, so they are requested again, and the listener from OnAppear shows them.
    const std::function<void()> comeBack = WhileAlive(*this, [this] {
        SetEditing(false);
        if (const auto& manager = ColosseumManager::GetInstance()) manager->RequestTeamInfo();
    });
    WindowManager::CreateAndOpen<CharacterWindow>(WhileAlive(*this, [this, comeBack](CharacterWindow& window) {
        SetEditing(true);
        OnceClosed(window, comeBack);
        window.IsColosseum = true;
        window.ToggleToTeamFormation(false, 0);
    }));
}

void UIGuildColosseumMenuWindow::OnClickStartButton()
{
    Start({.type = enum_colosseum_type::guild, .accountId = accountId});
}

UIGuildColosseumSettingWindow::UIGuildColosseumSettingWindow() = default;

void UIGuildColosseumSettingWindow::OnAppear()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    GuildColosseumWindow::OnAppear();
}

void UIGuildColosseumSettingWindow::OnClickOK()
{
    // The account stays 0 here, as the challenge goes to the guild and not to one chosen member.
    Start({.type = enum_colosseum_type::guild,
        .message = std::string(PlayerText::Trimmed(chatInput->Value())),
        .towerLevel = towerRank->TowerLevel(),
        .isLimitParam = limitParamToggle->Value()});
}

} // namespace yondel

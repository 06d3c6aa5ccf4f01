/*
 * Lists the opponents that the player may attack, and locks the refresh button until a time kept
 * in ArenaModel. Setup fills one container for each opponent, then starts the countdown or unlocks
 * the button at once. A refresh asks the model for other decks and runs Setup again with the
 * answer. From a container the player can view the team or go on to confirm a battle.
 */
#include "modes/arena/ui_arena_opponent_window.h"

#include "battle/formations/versus/ui_arena_battle_confirmation_window.h"
#include "battle/formations/views/ui_team_formation_view_window.h"
#include "masterdata/helpers/arena_table_helper.h"
#include "modes/arena/arena_model.h"
#include "modes/shared/phase_timer.h"
#include "modes/shared/ranking_list.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIArenaOpponentContainer::Setup(const ArenaOpponentDeckInfo& opponent)
{
    // The click handlers need the record after this call, so the container keeps a copy and fills
    // its cells from that.
    info = opponent;
    ShowPlayersName(playerNameLabel, info.AccountName);
    defeatScorelabel->SetText(std::to_string(info.DefeatScore));
    bpLabel->SetText(std::to_string(info.Bp));
    guildInfo->Setup(info.GuildName, info.FlagData);
    charaIconList.Fill(charaGrid, charaTemplate, info.Characters,
        [this](UIArenaCharacterCell& cell, const ArenaBattleCharacterInfo& member) {
            // The leader stands first in Characters, so comparing addresses finds it. This works
            // only while the cells are filled from info.Characters itself, not from a copy.
            cell.Setup(member, &member == &info.Characters.front());
        });
    UIUtility::SetSprite(levelSprite, std::string(OrEmpty(info.LevelData).spriteName));
    if (info.LevelData) playerNameLabel->SetColor(ArenaTableHelper::GetPowerLevelEffectColor(info.LevelData->code));
}

void UIArenaOpponentContainer::OnClickViewDeck()
{
    // The callback carries its own copy of the record, so it doesn't depend on this container.
    WindowManager::CreateAndOpen<UITeamFormationViewWindow>([opponent = info](UITeamFormationViewWindow& view) {
        view.Setup({opponent.Team}, {}, {opponent.Bp});
        view.SetupCharaCountLabel(false, 0, 0);
    });
}

void UIArenaOpponentContainer::OnClickBattle()
{
    // Checked before the confirmation opens, so a player with no team left gets only the message.
    if (!ArenaModel::Get().ExistAttackTeam()) return Tell("DIC_ARENA_DIALOG_NO_ATTACK_TEAM_LEFT");
    WindowManager::CreateAndOpen<&UIArenaBattleConfirmationWindow::Setup>(info);
}

void UIArenaOpponentWindow::OnAppear()
{
    using Part = FieldMenuTemporarilyHideInfo;
    HideWhileOpen({WindowIndex::ArenaTopMenu, WindowIndex::ChatWindow, {WindowIndex::FieldMenu, Part::SwitchHomeButton},
        {WindowIndex::FieldMenu, Part::HideFieldUIElements}, {WindowIndex::FieldMenu, Part::ForceCloseFieldMenuBar}});
    ArenaModel::Get().ReopenArenaOpponentWnd = false;
}

void UIArenaOpponentWindow::OnDestroy()
{
    // With the time gone, the next Setup unlocks the button at once unless the model has set a new
    // time by then.
    ArenaModel::Get().RefreshOpponentTimeLeft.reset();
    FieldWindow::OnDestroy();
}

void UIArenaOpponentWindow::Setup(const ArenaOpponents& list)
{
    opponents.Fill(opponentGrid, containerTemplate, list, &UIArenaOpponentContainer::Setup);
    const auto& until = ArenaModel::Get().RefreshOpponentTimeLeft;
    if (!until) return AllowRefresh();
    refreshBtn->SetEnabled(false);
    // The button stays disabled until this countdown ends and calls AllowRefresh.
    rest.Start(refreshTimeLeftLable, *until, PhaseTimer::ShortClock, [this] { AllowRefresh(); });
}

void UIArenaOpponentWindow::AllowRefresh()
{
    // Setup can come here while an earlier countdown still runs, which must not write over the
    // text set next.
    rest.Stop();
    SetTextKey(refreshTimeLeftLable, "DIC_ARENA_MENU_TIME_LEFT_REFRESH_AVALIABLE");
    refreshBtn->SetEnabled(true);
}

void UIArenaOpponentWindow::OnClickRefesh()
{
    // The answer may arrive after the window has closed, so the callback that uses this is
    // guarded.
    ArenaModel::Get().SendRequestEnemyDeck(
        WhileAlive(WhileOpen(), [this](const ArenaOpponents& list) { Setup(list); }));
}

void UIArenaOpponentWindow::OnClickClose()
{
    Close();
    // The menu is requested only if it isn't already active.
    if (!WindowManager::IsActiveWindow(WindowIndex::ArenaTopMenu)) ArenaModel::RequestOpenArenaTopMenu();
}

} // namespace yondel

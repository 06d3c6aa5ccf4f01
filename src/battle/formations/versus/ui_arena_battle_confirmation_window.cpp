/*
 * Fills the window shown before an arena battle and sends the request to start it. Setup keeps the
 * opponent and draws both sides; later changes of the player's team redraw only his own side. A
 * start may first bring up a warning about used characters, and accepting it sends the request
 * again without one. The player's side comes from the arena model at each redraw, while the
 * opponent's stays as it was given.
 */
#include "battle/formations/versus/ui_arena_battle_confirmation_window.h"

#include "battle/formations/versus/confirmation_parts.h"
#include "battle/formations/views/ui_team_deck_view_cell.h"
#include "battle/formations/views/ui_team_formation_view_window.h"
#include "characters/menu/character_window.h"
#include "core/settings/game_config.h"
#include "items/inventory/item_inventory_model.h"
#include "modes/arena/arena_model.h"
#include "modes/arena/arena_widgets.h"
#include "modes/shared/ranking_list.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

// Without a current arena, callers read an empty record and need no check of their own. The result
// refers to the model's record, so it is fetched anew for each use and not kept.
const ArenaInfo& CurrentArena()
{
    static const ArenaInfo none;
    const auto& arena = ArenaModel::Get().CurrentArenaInfo;
    return arena ? *arena : none;
}

/// Shows a team with its characters' elements and arena bonuses instead of their levels.
void ShowDeck(UITeamDeckViewCell& view, const BattleFormationTeam& team, TeamEditMode mode, std::uint32_t bp)
{
    view.Setup(&team, mode, {}, bp);
    for (const auto& cell : view.GetAllCells()) {
        // An empty slot has no character whose bonus could be looked up.
        if (cell->SlotInfo.IsEmpty()) continue;
        cell->DisplayLevel(false, 0, false);
        cell->DisplayElement(true);
        cell->ShowBuffMask(ArenaModel::Get().IsBonusChara(cell->SlotInfo.CharacterData()));
    }
}

} // namespace

void UIArenaBattleConfirmationWindow::Setup(const ArenaOpponentDeckInfo& info)
{
    // Stored first, because SetupEnemyInfo and the later clicks read the member and not the
    // argument.
    opponentInfo = info;
    SetupEnemyInfo();
    SetupSelfInfo();
}

// Runs at set-up, after the team editor and after a new automatic team, so it must be repeatable.
void UIArenaBattleConfirmationWindow::SetupSelfInfo()
{
    ArenaModel& arena = ArenaModel::Get();
    const ArenaPlayerRankInfo& self = CurrentArena().SelfRankInfo;
    ShowPlayersName(selfPlayerNameLabel, self.AccountName);
    SetLabelText(selfPlayerRankLabel, ArenaModel::GetRankString(self.Rank));
    SetLabelText(selfPlayerScoreLabel, std::to_string(CurrentArena().SelfAttackScore));
    selfPlayerGuildInfo->Setup(self.GuildName, self.FlagData);
    const auto team = arena.GetAttackFormationTeam();
    // There is nothing to fight with, so the window closes; the team, the counts and the warning
    // are left as they were.
    if (!team) return Close();
    ShowDeck(*selfDeckView, *team, TeamEditMode::ArenaAtk, 0);
    SetLabelText(usedCharaCountValueLabe, std::to_string(arena.ParticipatedCharacaterList.size()));
    // The maximum has a label of its own with the slash in it: 40 characters give "/40".
    SetLabelText(charaCountMaxLabel, Format("/{0}", ItemInventoryModel::Get().CharacterCount()));
    SetActive(warningWindow, false);
}

void UIArenaBattleConfirmationWindow::SetupEnemyInfo()
{
    ShowPlayersName(enemyPlayerNameLabel, opponentInfo.AccountName);
    SetLabelText(enemyPlayerRankLabel, ArenaModel::GetRankString(opponentInfo.Rank));
    SetLabelText(enemyPlayerScodeLabel, std::to_string(opponentInfo.Score));
    SetLabelText(defeatScoreLabel, std::to_string(opponentInfo.DefeatScore));
    enemyGuildInfo->Setup(opponentInfo.GuildName, opponentInfo.FlagData);
    ShowDeck(*enemyDeckView, opponentInfo.Team, TeamEditMode::ArenaDefense, opponentInfo.Bp);
    // The effect helps the enemy, hence the upward arrow. Without a skill the cell hides itself.
    enemyBuffCell->Setup(CurrentArena().EnemyPasssiveSkillData, true);
}

// An empty warn tells the model that no warning is wanted. Otherwise the callback is bound to the
// window being open, so a late call can't touch a closed one.
void UIArenaBattleConfirmationWindow::RequestStart(bool warnsOfUsedCharacters)
{
    std::function<void()> warn;
    if (warnsOfUsedCharacters)
        warn = WhileAlive(WhileOpen(), [this] {
            // The warning comes only while its setting is on, so the box that turns it off starts
            // unticked.
            SetActive(warningCheckObj, false);
            SetActive(warningWindow, true);
        });
    ArenaModel::Get().ReqeustStartBattle(opponentInfo, std::move(warn),
        [] { WindowManager::Close({WindowIndex::ArenaBattleConfirmationWindow, WindowIndex::ArenaOpponentWindow}); });
}

void UIArenaBattleConfirmationWindow::OnClickStart()
{
    // The setting is read at each click, so a change made with the check box counts from the next
    // start.
    RequestStart(Config::GetGameConfig().ShowArenaParticipateCharaWarning);
}

void UIArenaBattleConfirmationWindow::OnClickParticipateCharaWarningOK()
{
    SetActive(warningWindow, false);
    // Passing false keeps the warning from coming up again for the start just confirmed.
    RequestStart(false);
}

void UIArenaBattleConfirmationWindow::OnClickParticipateCharaWarningCancel() { SetActive(warningWindow, false); }

void UIArenaBattleConfirmationWindow::OnClickParticipateCharaCheckBox()
{
    // The tick means "don't warn again", so it shows the opposite of the value that InvertValue
    // returns.
    SetActive(warningCheckObj, !Config::GetGameConfig().ShowArenaParticipateCharaWarning.InvertValue());
}

void UIArenaBattleConfirmationWindow::OnClickEditTeam()
{
    LeaveForTeamEditor(
        *this,
        [](CharacterWindow& editor) {
            editor.ShowArenaFormation(ArenaModel::Get().GetAttackFormation(), TeamEditMode::ArenaAtk);
        },
        [this] { SetupSelfInfo(); });
}

// When no new team could be made, the window closes, as it does in SetupSelfInfo without a team.
void UIArenaBattleConfirmationWindow::OnClickAutoRecognizeTeam()
{
    if (ArenaModel::Get().ReCreateAttackFomration())
        SetupSelfInfo();
    else
        Close();
}

void UIArenaBattleConfirmationWindow::OnClickEnemyTeamView()
{
    // The opponent is copied into the callback, so the new window doesn't rely on this one's
    // member.
    WindowManager::CreateAndOpen<UITeamFormationViewWindow>([opponent = opponentInfo](UITeamFormationViewWindow& view) {
        view.Setup({opponent.Team}, {}, {opponent.Bp});
        view.SetupCharaCountLabel(false, 0, 0);
    });
}

} // namespace yondel

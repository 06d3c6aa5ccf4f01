/*
 * Fills a window with one cell per team and hands the picked team to the caller. SetUp first draws
 * the teams that the model already holds and then requests new ones; an answer runs the same
 * OnReceiveInfo and refills the cells. A tap passes the cell's own copy of the team to the
 * window's callback and then closes the window.
 */
#include "battle/formations/editor/ui_team_deck_select_window.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/views/ui_team_formation_cell.h"
#include "ui/widgets.h"

namespace yondel {

void UITeamDeckSelectCell::SetUp(const BattleFormationTeam& team, std::function<void()> onSelect)
{
    onSelectDeck = std::move(onSelect);
    UIUtility::SetLabelText(deckIndexLabel, std::to_string(team.DeckIndex + 1));
    UIUtility::SetLabelText(deckNameLabel, TeamNameOf(static_cast<int>(team.DeckIndex)));
    ShowSummary(team);
    std::vector<BattleFormationSlot> slots = team.FormationSlots;
    std::erase_if(slots, [](const BattleFormationSlot& slot) { return !slot.CharacterData(); });
    // The partition is stable, so the other members keep their slot order behind the leader.
    std::ranges::stable_partition(slots, [&](const BattleFormationSlot& slot) { return team.IsLeader(slot); });
    members.Fill(memberTable, memberTemplate, slots, [&](UITeamFormationCell& cell, const BattleFormationSlot& slot) {
        cell.SetUp(0, slot, team.IsLeader(slot), true);
        cell.DisplayElement(true);
    });
}

void UITeamDeckSelectWindow::OnAppear()
{
    Hear<&UITeamDeckSelectWindow::OnReceiveInfo>(BattleFormationModel::Get().OnReceiveInfo);
}

void UITeamDeckSelectWindow::SetUp(const std::string& title, std::function<void(const BattleFormationTeam&)> onSelect)
{
    UIUtility::SetLabelText(titleLabel, title);
    onSelectDeck = std::move(onSelect);
    cells.Clear();
    OnReceiveInfo(BattleFormationModel::Get().BattleFormationInfo());
    BattleFormationModel::RequestInfo();
}

void UITeamDeckSelectWindow::OnReceiveInfo(const BattleFormation& formation)
{
    std::uint32_t deckIndex = 0;
    cells.Refill(tableView, teamDeckSelectCellBase, formation.FormationTeams,
        [&](UITeamDeckSelectCell& cell, const BattleFormationTeam& team) {
            // The counter follows the list order from 0, so the third team gets DeckIndex 2 and
            // its cell shows the number 3.
            const BattleFormationTeam deck(team, team.MaxMember, deckIndex++);
            cell.SetUp(deck, [this, deck] {
                SafeInvoke(onSelectDeck, deck);
                Close();
            });
        });
}

} // namespace yondel

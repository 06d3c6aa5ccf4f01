/*
 * Requests and shows past arena battles by kind. A tab leads to LoadHistory, whose answer reaches
 * ShowHistory, and that fills the rows, each with an attacker and a defender. The kind on display
 * changes only with an answer, not with a click.
 */
#include "battle/formations/versus/ui_arena_battle_history_window.h"

#include "battle/formations/battle_formation_team.h"
#include "modes/arena/arena_model.h"
#include "modes/arena/arena_widgets.h"
#include "modes/shared/ranking_list.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

// The team is a copy, so shortening it leaves the record whole. Members past the last slot are
// popped one by one because resize would need a default constructor, which they lack.
void UIArenaBattleHistorySide::Setup(
    const std::string& name, std::uint32_t rank, std::vector<ArenaBattleCharacterInfo> team, bool hasWon)
{
    ShowPlayersName(nameLabel, name);
    SetLabelText(rankLabel, ArenaModel::GetRankString(rank));
    SetActive(winRoot, hasWon);
    SetActive(loseRoot, !hasWon);
    while (team.size() > BattleFormationTeam::NORMAL_BATTLE_FORMATION_MAX_SLOT) team.pop_back();
    charaIconList.Fill(charaGrid, charaTemplate, team,
        [](UIArenaCharacterCell& cell, const ArenaBattleCharacterInfo& member) { cell.Setup(member, false); });
}

void UIArenaBattleHistoryContainer::Setup(const ArenaBattleHistoryInfo& info)
{
    SetLabelText(battleTimeLabel, info.BattleTimeString);
    attacker->Setup(info.AttackerName, info.AttackerRank, info.AttackerCharacterList, info.IsAttackWon);
    // One flag decides both sides, so exactly one of them is marked as the winner.
    defender->Setup(info.DefenderName, info.DefenderRank, info.DefenderCharacterList, !info.IsAttackWon);
}

void UIArenaBattleHistoryWindow::SetupAsSelfDefault()
{
    // Without a kind on display, a click on any tab sends a request, even before the first answer
    // is in.
    displayType.reset();
    rows.Clear();
    SetTextKey(titleLabel, "DIC_CMN_BATTLE_HISTORY");
    LoadHistory(HistoryType::attack);
}

void UIArenaBattleHistoryWindow::OnClickTab(HistoryType type)
{
    if (displayType != type) LoadHistory(type);
}

void UIArenaBattleHistoryWindow::LoadHistory(HistoryType type)
{
    // An answer that comes after closing is dropped. The kind is taken from the answer, so marks
    // and title fit the rows even if another tab was clicked meanwhile.
    ArenaModel::Get().RequestBattleHistory(
        type, WhileAlive(WhileOpen(), [this](HistoryType answered, std::vector<ArenaBattleHistoryInfo> history) {
            ShowHistory(answered, std::move(history));
        }));
}

void UIArenaBattleHistoryWindow::ShowHistory(HistoryType type, std::vector<ArenaBattleHistoryInfo> history)
{
    displayType = type;
    SetActive(noHistoryRoot, history.empty());
    rows.Fill(tableView, containerTemplate, std::move(history), &UIArenaBattleHistoryContainer::Setup);
    // Other kinds have no tab here; they keep the earlier marks and title.
    if (type < HistoryType::attack || type > HistoryType::other) return;
    // Counts through the marks and lights the one whose position equals the kind's value: for the
    // value 1, the second of them.
    for (int tab = 0; const auto& mark : tabMarks) SetActive(mark, tab++ == type);
    SetTextKey(titleLabel, type == HistoryType::other ? "DIC_CMN_WORLD_BATTLE_HISTORY" : "DIC_CMN_BATTLE_HISTORY");
}

} // namespace yondel

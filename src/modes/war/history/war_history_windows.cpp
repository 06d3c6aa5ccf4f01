/*
 * Shows the battles of the selected log, the players in them, and the battles of one such player.
 * The tabs only send a request to the history model; its event then runs Set in the listing
 * windows, which read the model's history and end in ShowLogs. The player selection reads the same
 * history when it is filled, but does not listen for later changes.
 */
#include "modes/war/history/war_history_windows.h"

#include "masterdata/helpers/string_table_helper.h"
#include "modes/war/history/war_history_model.h"
#include "modes/war/war_records.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

void WarLogWindow::OnCreate()
{
    sideTabs.Connect(*this, {attackTab, defenseTab}, [](std::uint32_t filter) {
        WarHistoryModel& model = WarHistoryModel::Get();
        // Only a change leads to a request, so selecting the tab that matches the model, as
        // ShowLogs does, cannot start another round of request and refill.
        if (filter != model.selectedLog.filter) model.Request({filter, model.selectedLog.round});
    });
}

void WarLogWindow::OnAppear()
{
    // The event covers logs that arrive while the window is open. The direct call is needed for
    // the history that the model already holds.
    Hear<&WarLogWindow::Set>(WarHistoryModel::Get().OnCompleteRcvHistory);
    Set();
}

void WarLogWindow::ShowLogs(std::vector<war_battle_log_struct> logs)
{
    sideTabs.Select(WarHistoryModel::Get().selectedLog.filter);
    SetActive(noLogObject, logs.empty());
    rows.Fill(listTableView, cellTemplate, std::move(logs), &UIWarHistoryListCell::Set);
}

void UIWarHistoryWindow::OnCreate()
{
    WarLogWindow::OnCreate();
    roundTabs.Connect(*this, {round1Tab, round2Tab, round3Tab}, [](std::uint32_t index) {
        WarHistoryModel& model = WarHistoryModel::Get();
        // Tabs count from 0 and rounds from 1: index 2 asks for round 3. The side filter is kept.
        if (index + 1 != model.selectedLog.round) model.Request({model.selectedLog.filter, index + 1});
    });
}

void UIWarHistoryWindow::OnAppear()
{
    HideWhileOpen({WindowIndex::WarMenuWindow});
    WarLogWindow::OnAppear();
}

void UIWarHistoryWindow::Close()
{
    // Both windows were reached from this one and show the same history, so they go with it.
    WindowManager::Delete({WindowIndex::WarHistoryPlayerSelectWindow, WindowIndex::WarPlayerHistoryWindow});
    WarLogWindow::Close();
}

void UIWarHistoryWindow::Set()
{
    const WarHistoryModelInfo& history = WarHistoryModel::Get().GetHistory();
    roundTabs.Select(WarHistoryModel::Get().selectedLog.round - 1);
    SetTextKey(roundLabel, "DIC_WAR_MENU_ROUND_FORMAT", history.Round);
    SetActive(sides, !history.Logs.empty());
    // The ally widgets stand for the attackers and the enemy widgets for the defenders, whichever
    // side the user is on.
    allyBanner->Show(WarGroupInfo::Of(history.AttackerGroupInfo));
    enemyBanner->Show(WarGroupInfo::Of(history.DefenderGroupInfo));
    // The result is the attackers' view, so a win lights the ally's win mark and the enemy's lose
    // mark. A result that is neither win nor lose leaves all four hidden.
    UIUtility::SetActiveObjects({allyWinObject, enemyLoseObject}, history.Result == enum_war_round_result_type::win);
    UIUtility::SetActiveObjects({allyLoseObject, enemyWinObject}, history.Result == enum_war_round_result_type::lose);
    ShowLogs(history.Logs);
}

void UIWarHistoryWindow::OnClickOpenAllyPlayerSelectWindow()
{
    WindowManager::CreateAndOpen<&UIWarHistoryPlayerSelectWindow::Set>(true);
}

void UIWarHistoryWindow::OnClickOpenEnemyPlayerSelectWindow()
{
    WindowManager::CreateAndOpen<&UIWarHistoryPlayerSelectWindow::Set>(false);
}

void UIWarHistoryPlayerSelectWindow::OnCreate()
{
    players->OnTapRow.Add(*this, [](const RankingRow& row) {
        WindowManager::CreateAndOpen<&UIWarPlayerHistoryWindow::SetPlayer>(row.AccountId, row.Name);
    });
}

void UIWarHistoryPlayerSelectWindow::Set(bool isDisplayAttacker)
{
    RankingRows rows;
    for (const war_battle_log_struct& log : WarHistoryModel::Get().GetHistory().Logs) {
        const auto& player = isDisplayAttacker ? log.attacker : log.defender;
        // A player with three battles gets one row, with the name and score from the first of
        // them.
        if (std::ranges::count(rows, player.account_id, &RankingRow::AccountId) != 0) continue;
        rows.push_back({.Name = player.name,
            .Score = player.score,
            .GuildName = player.guild_info.guild_name,
            .AccountId = player.account_id,
            .GuildFlagId = player.guild_info.guild_flag_id});
    }
    players->Show(std::move(rows), {.rankKey = "DIC_WAR_MENU_HISTORY_NO_RANK", .score = "{0}"});
}

void UIWarPlayerHistoryWindow::OnAppear()
{
    HideWhileOpen({WindowIndex::WarHistoryPlayerSelectWindow, WindowIndex::WarHistoryWindow});
    WarLogWindow::OnAppear();
}

void UIWarPlayerHistoryWindow::SetPlayer(std::uint32_t accountId, const std::string& name)
{
    // Must precede Set, which filters by this account.
    CurrentAccountID = accountId;
    ShowPlayersName(nameLabel, TextOf("DIC_WAR_MENU_PLAYER_HISTORY", name));
    Set();
}

void UIWarPlayerHistoryWindow::Set()
{
    // This is a copy, as the erasing below must not touch the model's history, which the other
    // windows also read.
    auto logs = WarHistoryModel::Get().GetHistory().Logs;
    // A battle stays if the player was on either side of it.
    std::erase_if(logs, [this](const auto& log) {
        return log.attacker.account_id != CurrentAccountID && log.defender.account_id != CurrentAccountID;
    });
    ShowLogs(std::move(logs));
}

} // namespace yondel

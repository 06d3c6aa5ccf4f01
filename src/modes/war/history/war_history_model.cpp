/*
 * Supplies battle logs by filter and round, from kept answers where possible and otherwise by a
 * request. Both paths end in the same method, which opens the window and tells the listeners.
 */
#include "modes/war/history/war_history_model.h"

#include "modes/war_models.h"
#include "protocol/war.h"
#include "ui/window/window_manager.h"

namespace yondel {

void WarHistoryModel::Listen() { Hear<&WarHistoryModel::OnRecvResponseWarBattleLog>(); }

void WarHistoryModel::Request(war_battle_log log)
{
    selectedLog = log;
    if (const WarHistoryModelInfo* known = HistoryDic.Young(log)) return HistoryWindowOpenAndNotification(*known);
    request.Send(C2A_request_war_battle_log{log.filter, log.round});
}

void WarHistoryModel::OnRecvResponseWarBattleLog(const A2C_response_war_battle_log& reply)
{
    const bool isAwaited = request.End();
    // The reply names its own log, so the selection matches the data even if another log was
    // picked meanwhile.
    selectedLog = {reply.filter, reply.round};
    const WarHistoryModelInfo info{
        reply.round, reply.round_result, reply.attacker_group_info, reply.defender_group_info, reply.logs};
    // The current round's log can still grow, so it is kept for less long.
    HistoryDic.Keep(selectedLog, info, reply.round == WarModel::Get().Round ? 60 : 300);
    if (isAwaited) HistoryWindowOpenAndNotification(info);
}

void WarHistoryModel::HistoryWindowOpenAndNotification(const WarHistoryModelInfo& info)
{
    // Stored before the event, because listeners read it through GetHistory.
    history = info;
    if (!WindowManager::IsActiveWindow(WindowIndex::WarHistoryWindow))
        WindowManager::CreateAndOpen(WindowIndex::WarHistoryWindow);
    OnCompleteRcvHistory();
}

} // namespace yondel

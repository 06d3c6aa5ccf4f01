#pragma once
#include "modes/shared/pending_request.h"
#include "modes/war/young_answers.h"
#include "net/hearing.h"
#include "protocol/enums.h"
#include "protocol/structs.h"
#include "protocol/war_forward.h"

namespace yondel {

/// A round's battles in which the same side attacked.
struct WarHistoryModelInfo {
    std::uint32_t Round = 0;
    std::uint32_t Result = 0; // an enum_war_round_result_type, as the attackers see it
    war_group_information_struct AttackerGroupInfo, DefenderGroupInfo;
    std::vector<war_battle_log_struct> Logs;
};

/// The war's battle logs.
class WarHistoryModel : public ListeningModel {
public:
    static WarHistoryModel& Get() { return GetModel<WarHistoryModel>(); }

    struct war_battle_log {
        std::uint32_t filter = enum_war_battle_log_filter::attackers, round = 1;
        auto operator<=>(const war_battle_log&) const = default;
    };
    war_battle_log selectedLog;
    /// Opens the log's window as soon as the log is available.
    void Request(war_battle_log log);
    /// The log that was shown last.
    const WarHistoryModelInfo& GetHistory() const { return history; }
    Event<> OnCompleteRcvHistory;

private:
    void Listen() override;
    void OnRecvResponseWarBattleLog(const A2C_response_war_battle_log& reply);
    void HistoryWindowOpenAndNotification(const WarHistoryModelInfo& info);

    YoungAnswers<war_battle_log, WarHistoryModelInfo> HistoryDic;
    WarHistoryModelInfo history;
    PendingRequest request;
};

} // namespace yondel

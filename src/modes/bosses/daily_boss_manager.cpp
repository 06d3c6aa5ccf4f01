/*
 * Sends the player's choices about bosses to the server and stores what comes back. Replies fill
 * the BossSelection base, which `battle` reads through its reference, and then raise events for
 * the windows. Starting a battle and buying a try are tracked by `pending`, and their replies end
 * in EndRequest, which also reports failures. The party's choice of boss is kept apart from the
 * current selection until it is copied over.
 */
#include "modes/bosses/daily_boss_manager.h"

#include "protocol/battle.h"
#include "protocol/raids.h"
#include "social/chat/chat_log_model.h"
#include "ui/dialog/notices.h"

namespace yondel {

namespace {

std::string RetrieveErrorMessage(std::uint32_t result)
{
    switch (result) {
    case enum_result_state::error_dailyboss_mastercode:
        return TextOf("DIC_DAILYBOSS_ERROR_MASTERCODE");
    case enum_result_state::error_dailyboss_no_schedule:
        return TextOf("DIC_DAILYBOSS_ERROR_SCHEDULE");
    case enum_result_state::error_dailyboss_limit_trycount:
        return TextOf("DIC_DAILYBOSS_ERROR_LIMIT_TRYCOUNT");
    case enum_result_state::error_dailyboss_limit_add_limitcount:
        return TextOf("DIC_DAILYBOSS_ERROR_CANT_EXTEND_LIMIT");
    }
    // Any other result gets the general text, among them error_dailyboss_unkown, which
    // RequestAddTryLimit passes.
    return TextOf("DIC_DAILYBOSS_ERROR_UNKNOWN");
}

} // namespace

void DailyBossManager::InitializeManager()
{
    OnSetupReceiver();
    battle.OnSetupReceiver();
}

void DailyBossManager::FinalizeManager()
{
    // Once the receivers are removed, no reply could end a wait that is still open.
    pending.End();
    OnRemoveReceiver();
    battle.OnRemoveReceiver();
}

// A template, because the reply and the update are different types with the same fields. The list
// is replaced as a whole, so members who have left the party disappear from it.
template <class Message> void DailyBossManager::SetLegendaryBossTeamData(const Message& message)
{
    CurrentPartySelectedBossCode = message.legendarybosscode;
    CurrentPartySelectedDifficulty = static_cast<BossDifficulty>(message.difficulty);
    LegendaryBossTeamInfoList = LegendaryParty(message.members.begin(), message.members.end());
}

void DailyBossManager::Listen()
{
    Hear<&DailyBossManager::RcvDailyBossPlayerData, &DailyBossManager::RcvLegendaryBossPlayerData,
        &DailyBossManager::RcvDailyBossAddTryLimit>();
    // A successful start needs nothing more than the end of the wait; a failed one is also
    // reported.
    const auto onStart = [this](const auto& reply) { EndRequest(reply.result); };
    Hear<A2C_response_dailyboss_battlestart>(onStart);
    Hear<A2C_response_legendaryboss_battlestart>(onStart);
    Hear<A2C_response_legendaryboss_teamdata>([this](const auto& reply) {
        SetLegendaryBossTeamData(reply);
        OnCompleteRecvLegendaryBossTeamData();
    });
    // The update has an event of its own, so that a window can tell a change in the party from the
    // answer to its own request.
    Hear<A2C_update_legendaryboss_teamdata>([this](const auto& update) {
        SetLegendaryBossTeamData(update);
        OnCompleteRecvUpdateLegendaryBossTeamData();
    });
    // The server may start the battle without a reply.
    Hear<A2C_battle_initialize>([this](const auto&) { pending.End(); });
}

void DailyBossManager::RequestDailyBossPlayerData(BossType type)
{
    // For the other types nothing is sent, so no event follows either.
    if (type == BossType::Daily || type == BossType::Weekly)
        Sender().Send(C2A_request_dailyboss_playerdata{std::uint32_t(type)});
}

void DailyBossManager::RequestLegendaryBossPlayerData(std::uint32_t bossCode)
{
    Sender().Send(C2A_request_legendaryboss_playerdata{bossCode});
}

void DailyBossManager::RcvDailyBossPlayerData(const A2C_response_dailyboss_playerdata& reply)
{
    const dailyboss_playerdata_struct& data = reply.dailybossdata;
    // The request named only a type; it is the reply that tells which boss is the current one.
    CurrentBossCode = data.dailybosscode;
    CurrentDamagePoint = data.damagepoint;
    CurrentTryCount = data.trycount;
    CurrentExtraTryLimit = data.extra_trylimit;
    OnCompleteRcvDailyBossPlayerData();
}

void DailyBossManager::RcvLegendaryBossPlayerData(const A2C_response_legendaryboss_playerdata& reply)
{
    CurrentBossCode = reply.legendarybossdata.legendarybosscode;
    CurrentDamagePoint = reply.legendarybossdata.score;
    // Clears the counts that a daily boss may have left in the shared selection.
    CurrentTryCount = CurrentExtraTryLimit = 0;
    OnCompleteRcvLegendaryBossPlayerData();
}

void DailyBossManager::BattleStart()
{
    const auto difficulty = std::uint32_t(CurrentDifficulty);
    // A party boss is started without a team, as formations go to the server earlier, through
    // RequestLegendaryBossUseFormation. The other request carries the type and the team, and the
    // boss code serves to look that team up.
    if (IsLegendary(CurrentBossType)) {
        pending.SendOrTell(C2A_request_legendaryboss_battlestart{CurrentBossCode, difficulty});
    } else if (const auto team = teams.ToSend(CurrentBossCode)) {
        pending.SendOrTell(
            C2A_request_dailyboss_battlestart_customteam{std::uint32_t(CurrentBossType), difficulty, *team});
    } else {
        // Returns before the chat line, which would announce a start that nobody asked for.
        return;
    }
    ChatLogModel::GetChatLog().AddSystemLog(TextOf("DIC_CHAT_SYSTEM_DAIRYBOSS_START"));
}

void DailyBossManager::RequestAddTryLimit()
{
    pending.Send(C2A_request_dailyboss_add_trylimit{std::uint32_t(BossType::Daily)},
        [this] { EndRequest(enum_result_state::error_dailyboss_unkown); });
}

void DailyBossManager::RcvDailyBossAddTryLimit(const A2C_response_dailyboss_add_trylimit& reply)
{
    // Read before EndRequest, which ends the wait, so that asking afterwards would no longer show
    // whether the player was waiting. A failed purchase stops at the next line and leaves the
    // stored limit as it was.
    const bool isAwaited = pending.IsWaiting();
    if (!EndRequest(reply.result)) return;
    CurrentExtraTryLimit = reply.addlimitcount;
    if (isAwaited) BattleStart(); // a player who no longer waits keeps the try for later
    OnCompleteRcvAddTryLimit();
}

bool DailyBossManager::EndRequest(std::uint32_t result)
{
    // The wait ends whatever the result, and before OnError runs, so a subscriber finds nothing
    // pending.
    pending.End();
    if (result == enum_result_state::success) return true;
    const std::string message = RetrieveErrorMessage(result);
    if (OnError.Empty())
        CommonDialogManager::Open_Ok(message);
    else
        OnError(message);
    return false;
}

std::string DailyBossManager::GetDeckName(std::string_view bossName)
{
    return TextOf("DIC_DAILYBOSSMENU_DECKNAME_FORMAT", bossName);
}

// BattleStart reads the current code and difficulty, not the party's, so this copy has to come
// before the leader's start. It leaves CurrentBossType alone.
void DailyBossManager::ReflectLegendaryBossPartySelectedData()
{
    CurrentBossCode = CurrentPartySelectedBossCode;
    CurrentDifficulty = CurrentPartySelectedDifficulty;
}

void DailyBossManager::RequestLegendaryBossTeamData() { Sender().Send(C2A_request_legendaryboss_teamdata{}); }

void DailyBossManager::RequestLegendaryBossBeginReady(std::uint32_t bossCode, BossDifficulty difficulty)
{
    Sender().Send(C2A_request_legendaryboss_begin_ready{bossCode, std::uint32_t(difficulty)});
}

void DailyBossManager::RequestLegendaryBossChangeStatus(LegendaryBossReadyStatus next)
{
    Sender().Send(C2A_request_legendaryboss_change_status{std::uint32_t(next)});
}

void DailyBossManager::RequestLegendaryBossUseFormation(const battleformation_struct& formation)
{
    Sender().Send(C2A_request_legendaryboss_use_formation{formation});
}

} // namespace yondel

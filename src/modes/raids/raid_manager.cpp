/*
 * Holds the client's state of the current raid, its boss, the player's score and the raid history,
 * and exchanges it with the server. Listen connects the replies to their handlers; these store the
 * data and leave effects to RaidPresentation, which shares the manager's lifetime. Windows read
 * the stored state or wait for an answer through a routine. A join is sent with a formation, which
 * the overload for a chosen team also saves for similar raids.
 */
#include "modes/raids/raid_manager.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/formations/battle_formation_model.h"
#include "boot/common_dialog_template.h"
#include "field/map/block_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/database_asset.h"
#include "modes/raids/raid_presentation.h"
#include "social/chat/chat_log_model.h"
#include "ui/dialog/notices.h"
#include "ui/window/awaited_answer.h"

#include "engine/ui/tween.h"

namespace yondel {

namespace {

// The parameters are taken by value because the routine outlives the call: references could dangle
// by the time the answer arrives.
Routine AwaitDetail(std::uint32_t raidId, std::function<void()> then, bool isNeeded)
{
    const auto reply =
        co_await WaitForAnswerTo<A2C_response_raid_history_detail>(C2A_request_raid_history_detail{raidId});
    if (!isNeeded || CommonDialogTemplate::IsGranted(reply)) then();
}

} // namespace

RaidManager::RaidManager() : presentation(std::make_unique<RaidPresentation>(*this)) {}
// Defined here, where RaidPresentation is complete, as deleting it through a unique_ptr requires.
RaidManager::~RaidManager() = default;

void RaidManager::Listen()
{
    Hear<&RaidManager::OnRecRaidEvent, &RaidManager::OnResponseRaidResultScore, &RaidManager::OnResponseRaidUserHistory,
        &RaidManager::OnResponceJoinRaidBattle, &RaidManager::OnResponseRaidHistoryDetailResult,
        &RaidManager::OnResponseRaidGetReward>();
    // Damage is heard only if the battle manager already exists when Listen runs.
    if (const auto& battle = BattleManager::GetInstance()) Hear<&RaidManager::OnRecvDamageNotify>(battle->OnDamage);
}

void RaidManager::OnUpdate() { presentation->OnUpdate(); }

void RaidManager::FinalizeManager()
{
    DeleteEffectAll();
    OnRemoveReceiver();
    // Last, since the calls above still need the object.
    RemoveInstance();
}

Row<RaidData> RaidManager::RaidTableData() const
{
    const std::uint64_t code = raidInfo.raid_base.code;
    // Code 0 means that no raid is known, as after ResetNowBlockRaidData.
    return code == 0 ? nullptr : DatabaseAsset::GetInstance().GetRaidData(code);
}

void RaidManager::SendRequestRaidInformation(std::uint32_t dummy)
{
    Sender().Send(C2A_request_raid_information{dummy});
}

void RaidManager::OnRecRaidEvent(const A2C_notify_raid_information& notice)
{
    // A failed request leaves the last known raid in place.
    if (notice.result != enum_result_state::success) return presentation->OnRaidUnknown();
    raidInfo = notice.raidinformation;
    limitNextPhaseTime = UnixTime::Convert(raidInfo.phase_next_at);
    // Replies come repeatedly during a battle, but the chat line should appear once per raid. The
    // id is exchanged only in the battle phase, so earlier phases don't use it up.
    if (raidInfo.phase == enum_raid_phase_status::battle &&
        std::exchange(lastRaidId, raidInfo.raid_base.raidid) != raidInfo.raid_base.raidid)
        ChatLogModel::GetChatLog().AddSystemLog(TextOf("DIC_CHAT_SYSTEM_RAID_START"));
    presentation->ShowPhase();
}

void RaidManager::SetRaidBossData(FieldObjectData* boss)
{
    // Null just forgets the boss. Otherwise the boss is enabled, and its position tween is put
    // back to the start and halted.
    raidBossData = boss;
    if (!boss) return;
    boss->IsEnable = true;
    if (auto* tween = boss->object.Get<TweenPosition>()) {
        tween->ResetToBeginning();
        tween->SetEnabled(false);
    }
}

void RaidManager::ResetNowBlockRaidData()
{
    // No raid is active, so the sound mix is left alone too.
    if (raidInfo.phase == enum_raid_phase_status::none) return;
    // lastRaidId is kept, so coming back to the same raid doesn't announce it again.
    raidInfo = {};
    raidBossData = nullptr;
    RaidBossPartsDataList.clear();
    presentation->DeleteEncounterEffect();
    if (const auto& blocks = BlockManager::GetInstance())
        SoundManager::ChangeMixerSnapshot(
            DatabaseAsset::GetInstance().GetMapInfo(blocks->NowAreaID)->mixerShopshotName, 1);
}

void RaidManager::DeleteEffectAll() { presentation->DeleteEnigma(); }

void RaidManager::SendRequestJoinRaidBattle(std::uint32_t raidId)
{
    // Without an active team nothing is sent, so no reply follows either.
    if (const BattleFormationTeam* team = BattleFormationModel::Get().GetActiveFormationTeam())
        Sender().Send(C2A_request_join_raidbattle{raidId, team->GetBattleFormationStruct()});
}

void RaidManager::SendRequestJoinRaidBattle(
    std::uint32_t raidId, Row<RaidData> raidData, const BattleFormationTeam& team)
{
    // Saved before the answer, so the team is remembered even if the join is refused.
    SaveFormationData(raidData, team);
    Sender().Send(C2A_request_join_raidbattle{raidId, team.GetBattleFormationStruct()});
}

void RaidManager::OnResponceJoinRaidBattle(const A2C_response_join_raidbattle& reply)
{
    // Listeners get every result, success or not, before any message is shown.
    OnRecvJoinRaidBattle(reply.raidid, reply.result);
    switch (reply.result) {
    case enum_result_state::error_injustice_param:
        return Tell("DIC_RAID_BATTLE_CONFIRM_NEEDSTONE_WINDOW_ERROR_NOTOBJ");
    case enum_result_state::error_shop_price_less:
        return Tell("DIC_RAID_BATTLE_CONFIRM_NEEDSTONE_WINDOW_ERROR");
    case enum_result_state::error_time_expired:
        // The day on which the player had joins left is over, so the local count is emptied to
        // match.
        if (auto* self = OwnPlayer(); self && !self->PlayerInfo.raid_join_num.empty())
            self->PlayerInfo.raid_join_num.front() = 0;
        return Tell("DIC_RAID_BATTLE_CONFIRM_NEEDSTONE_WINDOW_ERROR_NEXTDAY");
    }
    // The cases above have returned with their own texts; this covers the remaining refusals.
    if (reply.result != enum_result_state::success) CommonDialogTemplate::TellRefusal(reply.result);
}

void RaidManager::OnRecvDamageNotify(const battle_damage_struct& damage)
{
    const BattleManager& battle = *BattleManager::GetInstance();
    const BattleObjectData *from = battle.GetBattleData(damage.fromobjectid),
                           *target = battle.GetBattleData(damage.targetobjectid);
    // Either object may be gone from the battle already, and hits below 1 add nothing.
    if (!battle.IsClRaidBattle() || !from || !target || damage.damage.value < 1) return;
    if (from->ObjectType != ObjectType::Player || !from->IsSelf()) return;
    // Only the player's own hits on the core or its parts reach this sum; other monsters give no
    // score.
    if (const auto type = OrEmpty(target->mobData).mobType; type == MOB_TYPE::CORE || type == MOB_TYPE::PARTS)
        BattleTotalScore += static_cast<std::uint32_t>(damage.damage.value);
}

std::uint32_t RaidManager::GetFormationCode(const RaidData& raidData)
{
    // Packs three values into decimal places: level 30, attribute 2 and monster type 3 give 30230.
    // Codes stay distinct as long as level and attribute are below 100. Raids that agree in all
    // three share a saved team.
    return raidData.level + raidData.attribute * 100 + raidData.monsterType * 10000;
}

BattleFormation RaidManager::GetFormationData(Row<RaidData> raidData) const
{
    // Falls back to the current battle formation if no team was saved for this kind of raid.
    return teams.Stored(GetFormationCode(OrEmpty(raidData)))
        .value_or(BattleFormationModel::Get().BattleFormationInfo());
}

void RaidManager::SaveFormationData(Row<RaidData> raidData, const BattleFormationTeam& team) const
{
    const std::uint32_t code = GetFormationCode(OrEmpty(raidData));
    teams.Save(code, Format("raid_{0}", code), team);
}

void RaidManager::SendRequestRaidResultScore()
{
    // Cleared before sending, so that leftovers of an earlier request can't complete this one.
    hasResults = hasUserHistory = false;
    Sender().Send(C2A_request_raid_history{});
    Sender().Send(C2A_request_raid_user_history{});
}

void RaidManager::OnResponseRaidResultScore(const A2C_response_raid_history& reply)
{
    if (reply.result == enum_result_state::success) ResultInfoList = reply.history;
    // Set on failure too, or OnHistory would never come; the previous list is kept then. Whichever
    // of the two replies arrives second calls OnHistory.
    hasResults = true;
    if (hasUserHistory) OnHistory();
}

void RaidManager::OnResponseRaidUserHistory(const A2C_response_raid_user_history& reply)
{
    UserHistoryList = reply.histories;
    hasUserHistory = true;
    if (hasResults) OnHistory();
}

void RaidManager::WithHistoryDetail(Component& asker, std::uint32_t raidId, std::function<void()> then, bool isNeeded)
{
    asker.StartRoutine(AwaitDetail(raidId, std::move(then), isNeeded));
}

void RaidManager::OnResponseRaidHistoryDetailResult(const A2C_response_raid_history_detail& reply)
{
    // A refused request keeps the detail of the raid viewed before.
    if (reply.result == enum_result_state::success) RaidHistoryDetail = reply;
}

Row<RaidData> RaidManager::RaidHistoryDetailData() const
{
    return DatabaseAsset::GetInstance().GetRaidData(RaidHistoryDetail.raid_code);
}

RoutineOf<bool> RaidManager::SendRequestRaidGetReward(std::uint32_t raidId)
{
    // The same reply also goes to OnResponseRaidGetReward, which updates the list; this routine
    // only tells its caller whether the reward was granted.
    const auto reply = co_await WaitForAnswerTo<A2C_response_raid_reward>(C2A_request_raid_reward{raidId});
    co_return CommonDialogTemplate::IsGranted(reply);
}

void RaidManager::OnResponseRaidGetReward(const A2C_response_raid_reward& reply)
{
    if (reply.result != enum_result_state::success) return;
    // By reference, so the stored entry itself is marked as collected without requesting the
    // history again.
    for (raid_history_struct& result : ResultInfoList)
        if (result.id == reply.raid_id) result.player_status = enum_raid_history_reward_status::completed;
}

} // namespace yondel

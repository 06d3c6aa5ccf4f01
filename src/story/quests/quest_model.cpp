/*
 * Keeps the accepted quests and the three tracked codes in step with the server and passes changes
 * on as events. Most requests only send a message; the state changes when the answer reaches a
 * handler that Listen() has registered. Quest lists and updates go through UpdateQuestInfos(),
 * changes of tracking through UpdateActive(). A quest whose goal is reached passes through
 * OnAchievement(), and its paid reward through OnClear(), which gathers the details for the
 * listeners. The lookups at the end read the same list without changing it.
 */
#include "story/quests/quest_model.h"

#include "boot/game_main_object.h"
#include "core/notices.h"
#include "core/once_per_frame.h"
#include "core/platform/attribution_handler.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "menus/notices/field_notification_model.h"
#include "modes/dungeons/dungeon_result_manager.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/quests.h"
#include "story/quests/ui_quest_progress_notification_window.h"
#include "ui/dialog/notices.h"

namespace yondel {
namespace {

/// In a dungeon, the rewards of a sub quest are listed with the items found there.
void SendQuestRewardDungeonResult(const QuestClear& clear)
{
    const auto& results = DungeonResultManager::GetInstance();
    if (!results || clear.questData->category != enum_quest_category::sub_quest) return;
    const auto record = [&](const QuestRewardData& reward) {
        if (ItemTableHelper::ExistItemData(reward.itemCode)) results->SetItem(reward.itemCode, reward.count);
    };
    for (const auto reward : clear.questRewardData) record(*reward);
    // Two additional rewards can share a rewardsCode, which would bring the same list twice, so
    // each item is recorded just once here. If item 7 turns up with counts 2 and 3, only the 2 is
    // recorded. The quest's basic rewards are not part of this check.
    std::set<std::uint64_t> recorded;
    for (const auto extend : clear.extendRewards)
        for (const auto& reward : QuestRewardTableHelper::GetRewards(extend->rewardsCode))
            if (recorded.insert(reward.itemCode).second) record(reward);
}

} // namespace

void QuestModel::Listen()
{
    // This must be set before a message arrives, because UpdateQuestInfos() calls it and an empty
    // std::function throws. The lists are collected when the lambda runs, not when it is
    // requested, so several updates in one frame lead to one round of events with the latest
    // state.
    tellOfRewards = OncePerFrame(WhileHearing(), [this] {
        Notices notices;
        notices.Add(OnUpdateReceivableRewardMainQuest, GetInfoByCategory(enum_quest_category::main_quest));
        notices.Add(OnUpdateReceivableRewardQuest,
            GetInfoByCategories({enum_quest_category::story_quest, enum_quest_category::sub_quest}));
        notices.Add(OnUpdateReceivableRewardMission, GetInfoByCategory(enum_quest_category::mission));
        notices.Add(OnUpdateReceivableRewardDaily, GetInfoByCategory(enum_quest_category::daily));
        notices.Tell();
    });
    Hear<&QuestModel::OnQuestList, &QuestModel::OnAchievement, &QuestModel::OnClear>();
    Hear<A2C_update_order_quest>([this](const auto& update) { UpdateQuestInfos(update.orderquests); });
    Hear<A2C_response_order_quest>(
        [this](const auto& reply) { OnRecvQuestOrderStatus(reply.questcode, reply.result == 0); });
    // A refused request leaves the tracked code as it was. The same holds for missions and daily
    // missions below.
    Hear<A2C_response_active_quest>([this](const auto& reply) {
        if (reply.result == 0) UpdateActive(ActiveQuestCode, reply.active_questcode);
    });
    // The category is passed along so that UpdateActive() can pick a successor when the server
    // reports that no mission is tracked.
    Hear<A2C_response_active_mission>([this](const auto& reply) {
        if (reply.result == 0)
            UpdateActive(ActiveMissionQuestCode, reply.active_mission_quest_code, enum_quest_category::mission);
    });
    Hear<A2C_response_active_daily>([this](const auto& reply) {
        if (reply.result == 0)
            UpdateActive(ActiveDailyMissionQuestCode, reply.active_daily_questcode, enum_quest_category::daily);
    });
    // An offer for a quest that the master data doesn't know is dropped without an event.
    // Otherwise the listeners answer it through SendReplyQuestOder().
    Hear<A2C_request_quest_order_window>([this](const auto& offer) {
        if (const auto quest = QuestTableHelper::GetQuest(offer.questcode))
            OnOpenQuestOrder({quest, GetGroupQuestRewards(quest->groupCode)});
    });
}

void QuestModel::Refresh() const
{
    OnUpdateQuestInfos();
    OnUpdateActiveQuestCode(ActiveQuestCode, ActiveMissionQuestCode, ActiveDailyMissionQuestCode);
}

void QuestModel::OnQuestList(const A2C_response_quest_list& reply)
{
    // The quests come first, because UpdateActive() may search them for a successor and its
    // listeners may look up the tracked quest.
    UpdateQuestInfos(reply.quests);
    UpdateActive(ActiveQuestCode, reply.active_questcode);
    UpdateActive(ActiveMissionQuestCode, reply.active_mission_questcode, enum_quest_category::mission);
    UpdateActive(ActiveDailyMissionQuestCode, reply.active_daily_questcode, enum_quest_category::daily);
}

void QuestModel::UpdateQuestInfos(const std::vector<quest_order_struct>& quests)
{
    // Only the quests named in the message are touched; those it leaves out stay as they are.
    for (const quest_order_struct& told : quests) {
        const auto data = QuestTableHelper::GetQuest(told.code);
        if (!data) continue;
        // This is a copy of the shared pointer, not a reference into the list, so it stays valid
        // while std::erase moves the elements.
        const auto held = GetQuestInfo(told.code);
        if (!held)
            infos.push_back(Shared<QuestInfo>::Make(told, data));
        else if (told.stateflag == quest_list_flag::blank ||
                 (told.stateflag == quest_list_flag::cleared && !held->IsDailyMission()))
            std::erase(infos, held);
        else
            held->UpdateInfo(told, data);
    }
    Notices notices;
    notices.Add(OnUpdateQuestInfos);
    notices.Add(OnUpdateActiveQuestMap);
    notices.Tell();
    tellOfRewards();
}

// Stores a tracked code in the member that `tracked` refers to and tells the listeners. If the
// code is 0 and `replacedFrom` is given, tracking is requested for the first accepted quest of
// that category that is still in progress; the new code then arrives with the server's answer.
void QuestModel::UpdateActive(std::uint32_t& tracked, std::uint32_t code, std::optional<QuestCategory> replacedFrom)
{
    tracked = code;
    OnUpdateActiveQuestCode(ActiveQuestCode, ActiveMissionQuestCode, ActiveDailyMissionQuestCode);
    if (code != 0) return OnUpdateActiveQuestMap();
    // An empty `replacedFrom` equals no category, so nothing is found and the slot stays at 0.
    // This is the case for ActiveQuestCode.
    const auto next = std::ranges::find_if(infos, [&](const auto& info) {
        return info->Category() == replacedFrom && info->Stateflag == quest_list_flag::order;
    });
    if (next != infos.end()) SendActiveQuestRequest((*next)->Code());
}

void QuestModel::OnAchievement(const A2C_achievement_quest& notice)
{
    const auto info = GetQuestInfo(notice.questcode);
    if (!info) return;
    // An achievement can also be taken back: the quest then returns to `order`, and neither a
    // banner nor an event follows.
    info->Stateflag = notice.is_achieved ? quest_list_flag::get_bounty : quest_list_flag::order;
    if (!notice.is_achieved) return;
    // The quest is queued before the window is activated, so that its banner is already waiting
    // there.
    NotificationQueue.push_back(info->QuestData);
    UIQuestProgressNotificationWindow::Activate();
    OnUpdateAchievedQuest(info);
}

void QuestModel::OnClear(const A2C_response_quest_clear& reply)
{
    // The claim ends before the result is checked, so that the buttons react again after a failure
    // too.
    claim.End();
    // The code is taken out even if the request failed. Otherwise it would remain and apply to a
    // later clear of the same quest.
    const bool ignoreWait = RemoveIgnoreWaitCode(reply.questcode);
    if (reply.result == enum_result_state::error_inventory_limit_over) return OnRcvOverflowReward();
    if (reply.result != enum_result_state::success) return Tell("DIC_QUEST_FAIL_MSG");
    AttributionHandler::TrackEvent(
        AttributionHandler::AttributionEventType::QuestClear, std::to_string(reply.questcode));
    // The walk is given up only if it led to this quest; a walk to another quest goes on.
    if (AutoMoveModel::Get().autoQuestId() == reply.questcode) AutoMoveModel::Get().Clear(false);
    const auto quest = QuestTableHelper::GetQuest(reply.questcode);
    if (!quest) return Log(LogKind::Warning, Format("an unknown quest was cleared: {0}", reply.questcode));

    QuestClear clear{
        {quest, All(QuestRewardTableHelper::GetRewards(quest->rewardCode))}, ignoreWait, reply.presentrewards, {}};
    for (const auto& paid : reply.itemexterndreward) {
        if (const auto row = QuestItemExtendRewardTableHelper::GetQuestItemExtendRewardData(
                static_cast<std::uint32_t>(paid.code), paid.item_code))
            clear.extendRewards.push_back(row);
    }
    // This comes before the check of showResult, so the dungeon result also lists rewards of
    // quests that show no result of their own.
    SendQuestRewardDungeonResult(clear);
    if (quest->showResult == 0) return;
    // The state is set before the event, so that listeners who look up the quest find it cleared.
    // The entry itself is removed in UpdateQuestInfos().
    if (const auto info = GetQuestInfo(reply.questcode)) info->Stateflag = quest_list_flag::cleared;
    OnResponseQuestClear(clear);
}

bool QuestModel::RemoveIgnoreWaitCode(std::uint32_t questCode)
{
    // One entry is removed per call. If a code was added twice, the second entry remains for the
    // next clear.
    const auto found = std::ranges::find(ignoreWaitQuestCodeList, questCode);
    if (found == ignoreWaitQuestCodeList.end()) return false;
    ignoreWaitQuestCodeList.erase(found);
    return true;
}

void QuestModel::SendQuestListRequest() { Sender().Send(C2A_request_quest_list{.listflag = 0}); }
void QuestModel::SendOrderQuestRequest(std::uint32_t questCode) { Sender().Send(C2A_request_order_quest{questCode}); }
// This goes through `claim`, which stays pending until OnClear() ends it. SendQuestClearRequest()
// sends the same message without that guard.
void QuestModel::ClaimReward(std::uint32_t code) { claim.TradeOrTell(C2A_request_quest_clear{code}); }
void QuestModel::SendQuestClearRequest(std::uint32_t code) { Sender().Send(C2A_request_quest_clear{code}); }

void QuestModel::SendReplyQuestOder(std::uint32_t questCode, std::uint32_t result)
{
    Sender().Send(C2A_response_quest_order_window{.questcode = questCode, .result = result});
}

void QuestModel::SendActiveQuestRequest(std::uint32_t questCode)
{
    if (NetworkManager::ExistSender())
        Sender().Send(C2A_request_active_quest{questCode});
    else if (GameMainObject::IsOfflineMode())
        UpdateActive(ActiveQuestCode, questCode);
}

void QuestModel::SendStartAutoQuestTargetMoveRequest(std::uint32_t questCode)
{
    if (!NetworkManager::ExistSender()) return;
    const auto& autopilot = AutopilotManager::GetInstance();
    if (const auto& field = FieldManager::GetInstance(); field && autopilot && autopilot->IsAutopilotActive())
        field->AbortAutopilot();
    AutoMoveModel::Get().SetAutoQuestId(questCode);
    Sender().Send(C2A_request_start_auto_questtarget_move{questCode});
}

void QuestModel::SetQuestArrivalMessage(std::uint32_t questId)
{
    using Arrival = ClearTypeTraits::Arrival;
    const Arrival arrival = ClearTypeTraits::Of(OrEmpty(QuestTableHelper::GetQuest(questId)).clearType).arrival;
    if (questId == 0 || arrival == Arrival::Silent) return;
    FieldNotificationModel::Get().Add(
        TextOf(arrival == Arrival::Fight ? "DIC_QUEST_DESTROY_ENEMY_NOTIFY" : "DIC_QUEST_COLLECT_ITEM_NOTIFY"));
}

Shared<QuestInfo> QuestModel::GetQuestInfo(std::uint32_t questCode) const
{
    const auto found = std::ranges::find(infos, questCode, &QuestInfo::Code);
    return found == infos.end() ? nullptr : *found;
}

QuestInfos QuestModel::GetInfoByCategories(const QuestCategories& categories) const
{
    QuestInfos found;
    std::ranges::copy_if(infos, std::back_inserter(found),
        [&](const auto& info) { return std::ranges::count(categories, info->Category()) != 0; });
    return found;
}

QuestInfos QuestModel::GetDestinationDataList(const QuestCategories& categories, std::int32_t species,
    std::string_view regionName, std::uint32_t regionCode) const
{
    QuestInfos found = GetInfoByCategories(categories);
    std::erase_if(found, [&](const auto& info) {
        const auto& place = info->DestinationData;
        if (!place || place->species != species) return true;
        return (regionName.empty() || place->regionName != regionName) &&
               (regionCode == 0 || place->regionCode != regionCode);
    });
    return found;
}

Row<QuestData> QuestModel::GetRectNpcCodeQuest(std::uint32_t QuestData::* goal, std::uint32_t code) const
{
    const UserInfoModel& user = UserInfoModel::Get();
    for (const auto& info : infos) {
        const QuestData& quest = *info->QuestData;
        if (quest.areaCode == user.MasterAreaCode && quest.blockid == user.MasterAreaBlock &&
            quest.seasonEventID == StoryQuestNumber && code != 0 && quest.*goal == code)
            return &quest;
    }
    return nullptr;
}

std::vector<std::uint64_t> QuestModel::GetRequestItemCodeInOrderedQuests() const
{
    using Count = ClearTypeTraits::Count;
    std::set<std::uint64_t> codes;
    for (const auto& info : infos)
        if (const Count count = info->Traits().count; count == Count::Owned || count == Count::OwnedOfRarity)
            codes.insert(info->QuestData->clearParam1);
    return {codes.begin(), codes.end()};
}

std::uint32_t QuestModel::GetActiveCodeByQuestCategory(QuestCategory category) const
{
    if (category == enum_quest_category::daily) return ActiveDailyMissionQuestCode;
    return category == enum_quest_category::mission ? ActiveMissionQuestCode : ActiveQuestCode;
}

QuestInfos QuestModel::GetActiveQuestInfo() const
{
    QuestInfos tracked;
    for (const std::uint32_t code : {ActiveQuestCode, ActiveMissionQuestCode, ActiveDailyMissionQuestCode})
        if (const auto info = code != 0 ? GetQuestInfo(code) : nullptr) tracked.push_back(info);
    return tracked;
}

} // namespace yondel

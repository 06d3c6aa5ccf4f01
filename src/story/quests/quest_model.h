#pragma once
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/quests_forward.h"
#include "protocol/structs.h"
#include "story/quests/quest_guidance.h"
#include "story/quests/quest_info.h"

#include <deque>

namespace yondel {

struct QuestOffer {
    Row<QuestData> questData;
    QuestRewards questRewardData;
};

struct QuestClear : QuestOffer {
    bool ignoreWait = false;                        // shown without waiting for other windows to close
    std::vector<stack_item_struct> present_rewards; // items that were sent to the present box
    std::vector<Row<QuestItemExtendRewardData>> extendRewards;
};

/// The quests that the player has accepted, and the three that are being tracked.
class QuestModel : public ListeningModel, public QuestGuidance {
public:
    static QuestModel& Get() { return GetModel<QuestModel>(); }
    void InitializeData() { SendQuestListRequest(); }
    void Refresh() const;

    /// In the order of acceptance.
    const QuestInfos& InfoDict() const { return infos; }
    Shared<QuestInfo> GetQuestInfo(std::uint32_t questCode) const;
    bool IsQuestAccepted(std::uint32_t questCode) const { return bool(GetQuestInfo(questCode)); }
    QuestInfos GetInfoByCategories(const QuestCategories& categories) const;
    QuestInfos GetInfoByCategory(QuestCategory category) const { return GetInfoByCategories({category}); }
    /// The quests of a species in a region, which is given by its name or its code.
    QuestInfos GetDestinationDataList(const QuestCategories& categories, std::int32_t species,
        std::string_view regionName, std::uint32_t regionCode) const;
    /// The story quest that leads to an NPC (`&QuestData::npcindexid`) or a location (`&QuestData::locationid`) in the
    /// current block. An NPC and a location may have the same number.
    Row<QuestData> GetRectNpcCodeQuest(std::uint32_t QuestData::* goal, std::uint32_t code) const;
    /// The items that accepted quests ask for. These are excluded from automatic selling.
    std::vector<std::uint64_t> GetRequestItemCodeInOrderedQuests() const;
    Event<> OnUpdateQuestInfos, OnUpdateActiveQuestMap;
    /// Raised in the frame after an update, with all accepted quests of the kind. Story quests and sub quests count as
    /// one kind.
    Event<const QuestInfos&> OnUpdateReceivableRewardMainQuest, OnUpdateReceivableRewardQuest,
        OnUpdateReceivableRewardMission, OnUpdateReceivableRewardDaily;

    // The codes of the tracked quests; 0: none.
    std::uint32_t ActiveQuestCode = 0, ActiveMissionQuestCode = 0, ActiveDailyMissionQuestCode = 0;
    std::uint32_t GetActiveCodeByQuestCategory(QuestCategory category) const;
    QuestInfos GetActiveQuestInfo() const;
    void SendActiveQuestRequest(std::uint32_t questCode);
    Event<std::uint32_t, std::uint32_t, std::uint32_t> OnUpdateActiveQuestCode;

    // Conditions and requests for accepting quests.
    /// Whether the quest's conditions are met.
    static bool IsQuestAccept(const QuestData& quest);
    static bool IsQuestConditions(const QuestData::QuestReleaseConditions& conditions);
    /// Whether the player can accept one more quest of this kind.
    bool IsQuestOder(std::uint32_t code) const;
    std::uint32_t OrderedQuestTotalNum(QuestCategory category) const;
    static std::uint32_t OrderNumLimit(QuestCategory category);
    static void SendQuestListRequest();
    static void SendOrderQuestRequest(std::uint32_t questCode);
    /// Answers OnOpenQuestOrder: 0 accepts, 1 rejects.
    static void SendReplyQuestOder(std::uint32_t questCode, std::uint32_t result);
    Event<const QuestOffer&> OnOpenQuestOrder;
    Event<std::uint32_t /*code*/, bool /*success*/> OnRecvQuestOrderStatus;

    // The player's progress in accepted quests.
    static std::optional<std::uint32_t> GetAchievementCount(const QuestInfo& info);
    static std::optional<std::uint64_t> GetAchievementMaxCount(const QuestInfo& info);
    static std::uint64_t GetCurrentWeeklyMissionAchievedCount(std::uint32_t missionCategory);
    static void SendStartAutoQuestTargetMoveRequest(std::uint32_t questCode);
    static void SetQuestArrivalMessage(std::uint32_t questId);
    /// Quests whose goal has been reached. Each one stays here until its banner has been shown.
    std::deque<Row<QuestData>> NotificationQueue;
    Event<const Shared<QuestInfo>&> OnUpdateAchievedQuest;

    // The rewards of completed quests.
    /// Requests the reward after a tap by the player. Until the answer, the buttons don't react.
    void ClaimReward(std::uint32_t code);
    static void SendQuestClearRequest(std::uint32_t code);
    /// Each call lets the quest's reward be shown once without waiting for other windows.
    void AddIgnoreWaitCode(std::uint32_t questCode) { ignoreWaitQuestCodeList.push_back(questCode); }
    bool RemoveIgnoreWaitCode(std::uint32_t questCode);
    /// Always false for repeatable quests.
    static bool IsClearedQuest(Row<QuestData> data);
    static bool IsClearedQuest(std::uint32_t id);
    /// The rewards of the first stage that has any.
    static QuestRewards GetGroupQuestRewards(std::uint32_t groupCode);
    /// Whether the player meets the condition of this additional reward.
    static bool IsClearExtendReward(const QuestItemExtendRewardData& data);
    Event<const QuestClear&> OnResponseQuestClear;
    Event<> OnRcvOverflowReward;
    /// Never raised: the servers send no message for it.
    Event<const Shared<QuestInfo>&, std::optional<float> /*selectlimittime*/> OnUpdateClearedQuest;

    /// The name of the quest category.
    static std::string GetQuestClearString(std::uint32_t category);
    /// Returns an IconType of the field map: ActiveQuest, ActiveMission or ActiveDaily.
    static int GetFieldMapIconType(const QuestData& data);
    static constexpr std::uint32_t StoryQuestNumber = 99; // seasonEventID of the story quests of an NPC or a location

private:
    void Listen() override;
    void OnQuestList(const A2C_response_quest_list& reply);
    void OnAchievement(const A2C_achievement_quest& notice);
    void OnClear(const A2C_response_quest_clear& reply);
    void UpdateQuestInfos(const std::vector<quest_order_struct>& quests);
    void UpdateActive(std::uint32_t& tracked, std::uint32_t code, std::optional<QuestCategory> replacedFrom = {});

    QuestInfos infos;
    std::function<void()> tellOfRewards; // raises the OnUpdateReceivableReward events
    std::vector<std::uint32_t> ignoreWaitQuestCodeList;
    PendingRequest claim;
};

} // namespace yondel

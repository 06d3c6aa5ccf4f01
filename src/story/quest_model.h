#pragma once
#include "core/common.h"

#include "core/shared.h"
#include "engine/event.h"
#include "masterdata/records.h"
#include "protocol/enums.h"
#include "protocol/structs.h"
#include <vector>

namespace yondel {

struct QuestOffer {
    Row<QuestData> questData;
    std::vector<Row<QuestRewardData>> questRewardData;
};
struct QuestClear : QuestOffer {
    bool ignoreWait = false;                        // it is shown over other windows
    std::vector<stack_item_struct> present_rewards; // that have gone to the present box
    std::vector<Row<QuestItemExtendRewardData>> extendRewards;
};

class QuestInfo;

/// Quests that the player has, or can have.
class QuestModel : public Model {
public:
    static QuestModel& Get() { return GetModel<QuestModel>(); }
    /// What those want that the player has accepted.
    std::vector<std::uint64_t> GetRequestItemCodeInOrderedQuests() const;
    void InitializeData();
    void OnSetupReceiver();
    void OnRemoveReceiver();

    bool IsClearedQuest(std::uint32_t id) const;
    bool IsQuestAccepted(std::uint32_t id) const;
    // The walk to a quest's goal.
    void SendStartAutoQuestTargetMoveRequest(std::uint32_t quest);
    void OpenWarpWindowFromQuestAutoStart(std::uint32_t quest);
    void SetQuestArrivalMessage(std::uint32_t quest);
    void SendQuestListRequest();
    /// None for one that the player has not accepted.
    std::optional<std::uint32_t> AcceptedStateflag(std::uint32_t quest) const;
    /// Whether its conditions are met.
    bool IsQuestAccept(const QuestData& quest) const;
    /// The story's quest that leads to this NPC of the block.
    Row<QuestData> GetRectNpcCodeQuest(std::uint32_t blockNpcTableIndex) const;
    Event<> OnUpdateQuestInfos;
    Event<const QuestOffer&> OnOpenQuestOrder;
    Event<const QuestClear&> OnResponseQuestClear;
    Event<const Shared<QuestInfo>&, std::optional<float> /*selectLimitTime*/> OnUpdateClearedQuest;
    /// The master codes of the player's quests of these kinds.
    std::vector<std::uint32_t> GetCodesByCategories(const std::vector<enum_quest_category::type>& categories) const;
};

} // namespace yondel

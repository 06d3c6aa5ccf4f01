#pragma once
#include "core/common.h"

#include <vector>

namespace yondel {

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
    // The walk to a quest's goal.
    void SendStartAutoQuestTargetMoveRequest(std::uint32_t quest);
    void OpenWarpWindowFromQuestAutoStart(std::uint32_t quest);
    void SetQuestArrivalMessage(std::uint32_t quest);
    void SendQuestListRequest();
};

} // namespace yondel

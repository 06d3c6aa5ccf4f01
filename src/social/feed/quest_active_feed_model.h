#pragma once
#include "core/common.h"

namespace yondel {

/// Offers to track the quest that a scene has just given to the player.
class QuestActiveFeedModel : public Model {
public:
    static QuestActiveFeedModel& Get() { return GetModel<QuestActiveFeedModel>(); }
    /// Does nothing if by then the player doesn't have the quest, or already tracks it.
    void PushQueueIfNeed(std::optional<std::uint32_t> questCode, float delaySec);
};

} // namespace yondel

#pragma once
#include "core/common.h"

namespace yondel {

/// Offers to track the quest that a scene has given the player.
class QuestActiveFeedModel : public Model {
public:
    static QuestActiveFeedModel& Get() { return GetModel<QuestActiveFeedModel>(); }
    /// Only one that he has by then, and doesn't track yet.
    void PushQueueIfNeed(std::optional<std::uint32_t> questCode, float delaySec);
};

} // namespace yondel

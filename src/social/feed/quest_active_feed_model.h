#pragma once
#include "core/common.h"

namespace yondel {

/// Offers the quests that a scene has opened.
class QuestActiveFeedModel : public Model {
public:
    static QuestActiveFeedModel& Get() { return GetModel<QuestActiveFeedModel>(); }
    void PushQueueIfNeed(std::optional<std::uint32_t> questCode, float delay);
};

} // namespace yondel

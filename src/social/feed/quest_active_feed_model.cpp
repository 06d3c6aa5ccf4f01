#include "social/feed/quest_active_feed_model.h"

#include "engine/log.h"

namespace yondel {
void QuestActiveFeedModel::PushQueueIfNeed(std::optional<std::uint32_t>, float) { NOT_BUILT_YET(); }

} // namespace yondel

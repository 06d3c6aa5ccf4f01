#include "social/feed/ui_active_feed_list.h"
#include "engine/log.h"

namespace yondel {
void UIActiveFeedList::ReActiveQuestFeed(std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel

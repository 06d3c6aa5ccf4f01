#include "story/chapters/story_model.h"

#include "engine/log.h"

namespace yondel {
void StoryModel::ClearAchievedCrossStories() { NOT_BUILT_YET(); }

} // namespace yondel

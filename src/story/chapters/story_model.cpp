#include "story/chapters/story_model.h"

#include "engine/log.h"

namespace yondel {
void StoryModel::ClearAchievedCrossStories() { NOT_BUILT_YET(); }
int StoryModel::CountClearedChapters(std::uint64_t) const { NOT_BUILT_YET(0); }

} // namespace yondel

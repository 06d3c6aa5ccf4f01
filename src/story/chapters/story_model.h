#pragma once
#include "core/common.h"

namespace yondel {

/// The player's progress in the stories.
class StoryModel : public Model {
public:
    static StoryModel& Get() { return GetModel<StoryModel>(); }
    void ClearAchievedCrossStories();
    /// Of the type NORMAL.
    int CountClearedChapters(std::uint64_t baseCharacterCode) const;
};

} // namespace yondel

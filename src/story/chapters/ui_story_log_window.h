#pragma once
#include "story/chapters/story_model.h"

namespace yondel {

/// One episode of a story.
class UIStoryLogWindow {
public:
    static void OpenStoryLogWindow(const CharacterData& character, const CharacterStoryInfo& info);
};

} // namespace yondel

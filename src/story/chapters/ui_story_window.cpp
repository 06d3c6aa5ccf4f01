#include "story/chapters/ui_story_window.h"

#include "engine/log.h"

namespace yondel {

void UIStoryWindow::OpenStoryWindow(const CharacterData&, TabType, std::function<void()>) { NOT_BUILT_YET(); }

} // namespace yondel

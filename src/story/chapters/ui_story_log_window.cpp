#include "story/chapters/ui_story_log_window.h"
#include "engine/log.h"

namespace yondel {
void UIStoryLogWindow::OpenStoryLogWindow(const CharacterData&, const CharacterStoryInfo&) { NOT_BUILT_YET(); }

} // namespace yondel

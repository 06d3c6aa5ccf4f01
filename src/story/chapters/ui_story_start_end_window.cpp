#include "story/chapters/ui_story_start_end_window.h"

#include "engine/log.h"

namespace yondel {

void UIStoryStartEndWindow::SetupStart(Row<CharacterStoryData>, OPEN_STATUS) { NOT_BUILT_YET(); }
void UIStoryStartEndWindow::SetupEnd(Row<CharacterStoryData>) { NOT_BUILT_YET(); }

} // namespace yondel

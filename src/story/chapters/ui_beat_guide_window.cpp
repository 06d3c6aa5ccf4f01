/*
 * Setup consists of the NOT_BUILT_YET marker alone and shows no content.
 */
#include "story/chapters/ui_beat_guide_window.h"

#include "engine/log.h"

namespace yondel {

void UIBeatGuideWindow::Setup() { NOT_BUILT_YET(); }

} // namespace yondel

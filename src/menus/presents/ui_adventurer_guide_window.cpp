/*
 * Both ways of opening the guide, normal and tutorial, run only NOT_BUILT_YET.
 */
#include "menus/presents/ui_adventurer_guide_window.h"

#include "engine/log.h"

namespace yondel {

void UIAdventurerGuideWindow::OpenAdventureGuideWindow() { NOT_BUILT_YET(); }
void UIAdventurerGuideWindow::OpenAdventureGuideWindowForTutorial() { NOT_BUILT_YET(); }

} // namespace yondel

/*
 * Both calls go straight to NOT_BUILT_YET, and no argument is read.
 */
#include "menus/ui_game_menu.h"

#include "engine/log.h"

namespace yondel {

void UIGameMenu::OpenYondelAlertRazuz() { NOT_BUILT_YET(); }
void UIGameMenu::OpenItemToUse(std::uint64_t, std::function<void()>) { NOT_BUILT_YET(); }

} // namespace yondel

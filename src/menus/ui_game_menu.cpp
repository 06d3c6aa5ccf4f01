#include "menus/ui_game_menu.h"

#include "engine/log.h"

namespace yondel {

void UIGameMenu::OpenYondelAlertRazuz() { NOT_BUILT_YET(); }

} // namespace yondel

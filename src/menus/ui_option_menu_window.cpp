/*
 * Goes straight to NOT_BUILT_YET, whichever tab the caller asks for.
 */
#include "menus/ui_option_menu_window.h"

#include "engine/log.h"

namespace yondel {

void UIOptionMenuWindow::Init(OptionTabType) { NOT_BUILT_YET(); }

} // namespace yondel

#include "colosseum/menus/ui_colosseum_popup_menu_window.h"

#include "engine/log.h"

namespace yondel {

void UIColosseumPopupMenuWindow::SetupWarReward(bool) { NOT_BUILT_YET(); }

} // namespace yondel

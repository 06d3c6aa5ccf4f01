/*
 * Goes straight to NOT_BUILT_YET; neither the number nor the title type is read.
 */
#include "menus/ui_yondel_warp_window.h"

#include "engine/log.h"

namespace yondel {

void UIYondelWarpWindow::OpenYondelWarpWindow(std::uint32_t, eTitleType) { NOT_BUILT_YET(); }

} // namespace yondel

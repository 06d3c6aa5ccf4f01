/*
 * Defines the window's static Show, whose body is NOT_BUILT_YET alone.
 */
#include "items/ui_show_using_item_window.h"

#include "engine/log.h"

namespace yondel {

void UIShowUsingItemWindow::Show() { NOT_BUILT_YET(); }

} // namespace yondel

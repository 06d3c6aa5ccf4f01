/*
 * Opening the window and both of its click handlers consist of the NOT_BUILT_YET marker alone.
 */
#include "story/chapters/ui_book_shelf_main_window.h"

#include "engine/log.h"

namespace yondel {

void UIBookShelfMainWindow::OpenMain() { NOT_BUILT_YET(); }
void UIBookShelfMainWindow::OnClickHistory() { NOT_BUILT_YET(); }
void UIBookShelfMainWindow::OnClickBrackenward() { NOT_BUILT_YET(); }

} // namespace yondel

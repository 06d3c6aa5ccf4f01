/*
 * A tap opens the detail window to play this cell's entry, unless the yondel's guide asks to wait.
 */
#include "story/bookshelf/book_shelf_movie_clip_cell.h"

#include "story/bookshelf/ui_book_shelf_detail_window.h"
#include "ui/window/window_manager.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

void UIBookShelfMovieClipCell::OpenEntry()
{
    if (UIYondelAlertRazuz::AsksToWait()) return;
    WindowManager::CreateAndOpen<&UIBookShelfDetailWindow::PlayAndClose>(advancedCellData);
}

} // namespace yondel

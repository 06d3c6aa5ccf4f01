/*
 * Holds the bodies of the bookshelf cell and the detail window, each of them a call of
 * NOT_BUILT_YET() that uses none of the arguments.
 */
#include "story/ui_book_shelf_common_cell.h"

#include "engine/log.h"

namespace yondel {

void UIBookShelfCommonCell::SetupData(const BookshelfMovieData&, std::function<void()>, std::function<void()>)
{
    NOT_BUILT_YET();
}
void UIBookShelfCommonCell::OnClick() { NOT_BUILT_YET(); }
void UIBookShelfDetailWindow::PlayDetailEventCutScene(std::shared_ptr<AdvancedBookshelfData>, std::function<void()>)
{
    NOT_BUILT_YET();
}
void UIBookShelfDetailWindow::PlayDetailMovie(const std::string&, std::function<void()>) { NOT_BUILT_YET(); }

} // namespace yondel

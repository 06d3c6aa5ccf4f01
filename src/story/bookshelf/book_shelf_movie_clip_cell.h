#pragma once
#include "story/bookshelf/ui_book_shelf_common_cell.h"

namespace yondel {

/// A movie or event scene on the bookshelf: a tap plays it at once.
class UIBookShelfMovieClipCell final : public UIBookShelfCommonCell {
    void OpenEntry() override;
};

} // namespace yondel

#pragma once
#include "story/bookshelf/ui_book_shelf_common_cell.h"

namespace yondel {

/// A movie or event scene on the bookshelf. A tap plays it immediately.
class UIBookShelfMovieClipCell final : public UIBookShelfCommonCell {
    void OpenEntry() override;
};

} // namespace yondel

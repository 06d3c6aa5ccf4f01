#pragma once
#include "story/bookshelf/bookshelf_sheet.h"
#include "story/bookshelf/ui_book_shelf_common_cell.h"

#include "engine/graphics/shapes.h"
#include "engine/object_template.h"

namespace yondel {

/// The heading of a species' column.
class BookshelfHeading : public YondelBehaviour {
public:
    BookshelfHeading(); // defined where the classes of its widgets are complete
    /// Without a sprite name, no picture is shown.
    void SetupData(std::string text, const std::string& spriteName = {});

private:
    Field<Ref<UILabel>> label{"label"};
    Field<Ref<UISprite>> sprite{"sprite"};
};

/// The heading of a period, beside its rows.
class UIBookShelfTimeCell final : public BookshelfHeading {};

/// The page of the diary and of the history. It scrolls in both directions, while the headings for species and periods
/// stay at its edges. Only visible entries have cells.
class BookshelfGrid : public YondelBehaviour {
public:
    BookshelfGrid(); // defined where the classes of its widgets are complete
    void ShowDiary();
    void ShowHistory();

private:
    void OnLateUpdate() override;
    void Show(BookshelfSheet newSheet, bool isHistory);
    void FollowView();
    /// The visible area, relative to the sheet's top left corner.
    Rect View() const;
    Rect AreaOf(const BookshelfSheet::Place& place) const;
    void PutAt(Component& cell, Vec2 middle) const;
    UIBookShelfCommonCell& TakeCell(bool isTall);

    Field<Ref<UITable>> content{"content"};
    Field<Ref<UIScrollView>> centerScrollView{"centerScrollView"};
    Field<Template<UIBookShelfCommonCell>> smallCell{"smallCell"};
    Field<Template<BookshelfTallCell>> normalCell{"normalCell"};
    Field<Template<BookshelfHeading>> specicesCellTemplate{"specicesCellTemplate"};
    Field<Template<UIBookShelfTimeCell>> timeCellPrefab{"timeCellPrefab"};
    Field<float> columnWidth{"columnWidth", 300}, rowHeight{"rowHeight", 100}, headingHeight{"headingHeight", 70},
        timeWidth{"timeWidth", 220};

    BookshelfSheet sheet;
    float left = 0; // left edge of the first column
    std::vector<Ref<BookshelfHeading>> speciesCells, timeCells;
    std::vector<Ref<UIBookShelfCommonCell>> cells;    // one for each place of the sheet; null if it isn't visible
    std::vector<Ref<UIBookShelfCommonCell>> spare[2]; // unused small and tall cells
};

} // namespace yondel

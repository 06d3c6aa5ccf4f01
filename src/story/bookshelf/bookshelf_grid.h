#pragma once
#include "story/bookshelf/bookshelf_sheet.h"
#include "story/bookshelf/ui_book_shelf_common_cell.h"

#include "engine/graphics/shapes.h"
#include "engine/object_template.h"

namespace yondel {

/// A species above its column.
class BookshelfHeading : public YondelBehaviour {
public:
    BookshelfHeading(); // defined where the classes of its widgets are complete
    /// Without a sprite's name it has no picture.
    void SetupData(std::string text, const std::string& spriteName = {});

private:
    Field<Ref<UILabel>> label{"label"};
    Field<Ref<UISprite>> sprite{"sprite"};
};

/// A period beside its rows.
class UIBookShelfTimeCell final : public BookshelfHeading {};

/// The page of the diary and of the history. It scrolls both ways, while species and periods keep to its edges. Only
/// the entries that are seen have cells.
class BookshelfGrid : public YondelBehaviour {
public:
    BookshelfGrid(); // defined where the classes of its widgets are complete
    void ShowDiary();
    void ShowHistory();

private:
    void OnLateUpdate() override;
    void Show(BookshelfSheet newSheet, bool isHistory);
    void FollowView();
    /// What is seen, from the sheet's top left corner.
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
    float left = 0; // of the first column
    std::vector<Ref<BookshelfHeading>> speciesCells, timeCells;
    std::vector<Ref<UIBookShelfCommonCell>> cells;    // by place; none for one that is not seen
    std::vector<Ref<UIBookShelfCommonCell>> spare[2]; // small and tall
};

} // namespace yondel

#pragma once
#include "story/bookshelf/advanced_bookshelf_data.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class BookshelfGrid;
class UIBookShelfMovieClipCell;

/// The bookshelf, where the player can read and watch past events again. A title page leads to the diary, the history
/// and the movies.
class UIBookShelfMainWindow final : public FieldWindow {
public:
    UIBookShelfMainWindow(); // defined where the classes of its widgets are complete
    void OpenMain() { ShowPage(Page::Title); }
    void OnClickDiary() { ShowPage(Page::Diary); }
    void OnClickHistory() { ShowPage(Page::History); }
    void OnClickMovie() { ShowPage(Page::Movie); }
    void OnClickBrackenward() { GiveWayTo(WindowIndex::BrackenwardMainWindow); }
    void OnClickAnniversary() { GiveWayTo(WindowIndex::AnniversaryInfoWindow); }
    /// Leads from a page back to the title page.
    void OnClickClose() override;

private:
    using Self = UIBookShelfMainWindow;
    enum class Page { Title, Diary, History, Movie };

    void OnAppear() override;
    void OnDestroy() override;
    void ShowPage(Page newPage);
    void UpdateNewBadges();
    /// Closes this window, and opens it again when the window `other` closes.
    void GiveWayTo(WindowIndex other);

    Field<Ref<SceneObject>> titlePartObj{"titlePartObj"}, movieWindow{"movieWindow"};
    Field<Ref<SceneObject>> historyButtonNewWidget{"historyButtonNewWidget"},
        brackenwardButtonNewWidget{"brackenwardButtonNewWidget"};
    Field<Ref<BookshelfGrid>> sheetPage{"sheetPage"};
    Field<Ref<CarouselTableView>> carouselTableView{"carouselTableView"};
    Field<Template<UIBookShelfMovieClipCell>> movieCellTemplate{"movieCellTemplate"};
    Handlers<&Self::OnClickDiary, &Self::OnClickHistory, &Self::OnClickMovie, &Self::OnClickBrackenward,
        &Self::OnClickAnniversary>
        handlers;

    CarouselList<UIBookShelfMovieClipCell, AdvancedBookshelfData> movies;
    Page page = Page::Title;
};

} // namespace yondel

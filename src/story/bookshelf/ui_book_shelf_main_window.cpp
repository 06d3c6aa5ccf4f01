/*
 * Switches between the title page and the pages for diary, history and movies, and keeps the
 * badges for new content up to date. OnAppear subscribes to the reward list, requests it if needed
 * and shows the page last chosen. Diary and history share one grid. Windows opened through
 * GiveWayTo replace this one and lead back to it.
 */
#include "story/bookshelf/ui_book_shelf_main_window.h"

#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "story/bookshelf/book_shelf_movie_clip_cell.h"
#include "story/bookshelf/bookshelf_grid.h"
#include "story/bookshelf/bookshelf_model.h"
#include "story/bookshelf/ui_brackenward_model.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

UIBookShelfMainWindow::UIBookShelfMainWindow() = default;

void UIBookShelfMainWindow::OnAppear()
{
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    BookshelfModel& model = BookshelfModel::Get();
    Hear<&Self::UpdateNewBadges>(model.onUpdateHistoryRewardList);
    // A list from an earlier appearance is used again. The subscription above comes first, so that
    // the answer updates the badges.
    if (!model.HasUnreceiveRewardIdList()) model.SendRequestGetRewardEventListInfo();
    // Loading may finish after the window has gone, or after ShowPage has drawn the badges for the
    // first time.
    UIBrackenwardModel::Get().LoadGalleryBundle(WhileAlive(*this, [this] { UpdateNewBadges(); }));
    // the other pages play their sound themselves
    if (page == Page::Title) SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    ShowPage(page);
}

void UIBookShelfMainWindow::OnDestroy()
{
    // The models outlive the window. Without the reset, the next window would take the old list as
    // current and not request a new one.
    BookshelfModel::Get().Reset();
    UIBrackenwardModel::Get().Reset();
}

void UIBookShelfMainWindow::ShowPage(Page newPage)
{
    page = newPage;
    if (page != Page::Title) SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    SetActive(titlePartObj, page == Page::Title);
    SetActive(sheetPage, page == Page::Diary || page == Page::History);
    SetActive(movieWindow, page == Page::Movie);
    UpdateNewBadges();
    if (page == Page::Diary) sheetPage->ShowDiary();
    if (page == Page::History) sheetPage->ShowHistory();
    if (page != Page::Movie) return;
    const auto& rows = Master().BookshelfMovieTable;
    // Each table row is converted to the common entry type, which the cells take in SetupData.
    movies.Fill(carouselTableView, movieCellTemplate, std::vector<AdvancedBookshelfData>(rows.begin(), rows.end()),
        &UIBookShelfMovieClipCell::SetupData);
}

void UIBookShelfMainWindow::UpdateNewBadges()
{
    const UIBrackenwardModel& brackenward = UIBrackenwardModel::Get();
    SetActive(brackenwardButtonNewWidget, brackenward.ExistNewGallery() || brackenward.ExistNewDairy());
    SetActive(historyButtonNewWidget, BookshelfModel::Get().ExistNewHistory());
}

void UIBookShelfMainWindow::GiveWayTo(WindowIndex other)
{
    // This window closes only once the other one exists. The way back therefore opens it by its
    // index and doesn't hold a pointer to it.
    WindowManager::CreateAndOpen(other, {}, WhileAlive(*this, [this](WindowBase& window) {
        window.SetWayBack([] { WindowManager::Open(WindowIndex::BookShelfMainWindow); });
        Close();
    }));
}

void UIBookShelfMainWindow::OnClickClose()
{
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    // The close button leaves the window only from the title page.
    if (page == Page::Title)
        FieldWindow::OnClickClose();
    else
        OpenMain();
}

} // namespace yondel

/*
 * Shows the details of a bookshelf entry, plays it and claims its reward. SetupData fills the
 * window, and for a text it claims at once, since showing the text is all there is to play. Images
 * and event scenes go through Play, which hides the content and claims in a callback after
 * viewing. The reply brings the items to show.
 */
#include "story/bookshelf/ui_book_shelf_detail_window.h"

#include "menus/web_windows.h"
#include "player/user_info_model.h"
#include "story/bookshelf/bookshelf_model.h"
#include "story/chapters/story_replays.h"
#include "story/chapters/story_views.h"
#include "story/staging.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;
using Entry = AdvancedBookshelfData;

UIBookShelfDetailWindow::UIBookShelfDetailWindow() = default;

void UIBookShelfDetailWindow::SetupData(const AdvancedBookshelfData& entry)
{
    cellData = entry;
    const bool isText = entry.PlayType == Entry::Text;
    std::string title = entry.EnabledText;
    // A title has to fit on one line: "A\r\nB" becomes "A B".
    std::ranges::replace(title, '\n', ' ');
    std::erase(title, '\r');
    SetActive(filterObj, true);
    SetActive(detailTextObj, isText);
    SetActive(detailMultiObj, entry.IsEventScene() || entry.PlayType == Entry::Image || entry.PlayType == Entry::Movie);
    SetActive(multiButtonTextureObj, false);
    SetActive(rewardWindow, false);
    SetLabelText(titleLabel, title);
    SetLabelText(isText ? textContentLabel : multiContentLabel, entry.DescriptionText);
    if (entry.icon)
        dispIcon->Set(entry.icon);
    else
        dispIcon->Clear();
    if (!isText) return;
    textScrollView->ResetPosition();
    TryGetReward();
}

void UIBookShelfDetailWindow::PlayAndClose(const AdvancedBookshelfData& entry)
{
    cellData = entry;
    // The widgets aren't filled, because Play needs only cellData and the window closes at the
    // end.
    Play([this] { Close(); });
}

void UIBookShelfDetailWindow::OnClickPlay()
{
    if (UIYondelAlertRazuz::AsksToWait()) return;
    if (UserInfoModel::Get().IsInGoldExpDungeon()) return Tell("DIC_CMN_DIALOG_REJECT_PLAY_MOVIE_DUNGEON");
    // The window stays open here, so the content hidden by Play has to be shown again.
    Play([this] { SetActive(filterObj, true); });
}

void UIBookShelfDetailWindow::Play(std::function<void()> onFinished)
{
    SetActive(filterObj, false);
    // Viewing may outlast this window; the callback then does nothing.
    const std::function<void()> onSeen = WhileAlive(*this, [this, onFinished] {
        SetActive(multiButtonTextureObj, cellData.PlayType == Entry::Image);
        TryGetReward();
        onFinished();
    });
    if (cellData.PlayType == Entry::Movie) {
        StartRoutine(PlayDetailMovie(onFinished));
    } else if (cellData.PlayType == Entry::Image) {
        WindowManager::CreateAndOpen<&UIWebImageViewerWindow::LoadImage>(cellData.PlayDataImageLink, onSeen);
    } else if (!cellData.IsEventScene() ||
               !StoryReplays::PlayFromBookshelf(cellData.PlayDataCode, cellData.PlayDataCode, onSeen)) {
        // Reached if the entry can't be played or its scene doesn't start. No reward is claimed,
        // but the caller still has to restore or close the window.
        onFinished();
    }
}

Routine UIBookShelfDetailWindow::PlayDetailMovie(std::function<void()> onFinished)
{
    // An empty link skips the movie, yet onFinished must run or the content would stay hidden.
    if (!cellData.PlayDataMovieLink.empty()) co_await Staging::ShowMovie(cellData.PlayDataMovieLink);
    onFinished();
}

void UIBookShelfDetailWindow::TryGetReward()
{
    if (!cellData.HasReward()) return;
    BookshelfModel::Get().SendRequstGetPlayReward(
        cellData.Code, WhileAlive(*this, [this, code = cellData.Code](const BookshelfModel::Items& items) {
            // The window may have been given another entry before the reply came. The code
            // captured with the request keeps the old entry's items from appearing under the new
            // one.
            if (code != cellData.Code) return;
            SetActive(rewardWindow, true);
            rewards->Show(items);
        }));
}

} // namespace yondel

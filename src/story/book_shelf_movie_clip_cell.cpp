/*
 * Shows a bookshelf row as a cell and plays it in the detail window when tapped. SetupData has to
 * come first: it stores the text, the movie's name and the lock, which UpdateCell and OnClick then
 * use without looking at the row again.
 */
#include "story/book_shelf_movie_clip_cell.h"

#include "core/ui_utility.h"
#include "player/user_flag_model.h"
#include "ui/window/window_manager.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

bool UIBookShelfMovieClipCell::IsLocked(const BookshelfMovieData& row)
{
    if (row.flagCategory == 0 || row.flagIndex == 0) return false;
    const auto value = static_cast<std::uint64_t>(UserFlagModel::GetCategory(row.flagCategory).GetValue(row.flagIndex));
    // With useBit, flagValue is the number of a bit: for 3, a flag of 8 unlocks the row and a flag
    // of 7 doesn't. The remainder keeps the shift below 64. Otherwise the flag has to reach
    // flagValue.
    return row.useBit ? (value >> (row.flagValue % 64) & 1) == 0 : value < row.flagValue;
}

void UIBookShelfMovieClipCell::SetupData(
    const BookshelfMovieData& row, std::function<void()> onPlay, std::function<void()> onFinished)
{
    UIBookShelfCommonCell::SetupData(row, std::move(onPlay), std::move(onFinished));
    description = row.description;
    movieName = row.playMoiveName;
    playDataType = row.playDataType;
    const bool hasIcon = row.iconCode != 0 && row.iconType != 0;
    if (hasIcon && dispIcon) dispIcon->Set(IconData{.type = row.iconType, .code = row.iconCode});
    UIUtility::SetActive(dispIcon, hasIcon);
    UIUtility::SetActive(defaultDsipIcon, !hasIcon);
    isLocked = IsLocked(row);
    UIUtility::SetActive(filter, isLocked);
}

void UIBookShelfMovieClipCell::UpdateCell()
{
    if (label) label->SetText(description);
}

void UIBookShelfMovieClipCell::OnClick()
{
    if (isLocked) return;
    if (UIYondelAlertRazuz::IsEventStacked()) return UIYondelAlertRazuz::ShowWaitRazuz();
    // The lambda holds copies, so it doesn't depend on the cell when it runs.
    WindowManager::CreateAndOpen<UIBookShelfDetailWindow>(
        [entry = advancedCellData, type = playDataType, movie = movieName](UIBookShelfDetailWindow& detail) {
            constexpr std::uint32_t eventScene = 1, eventSceneToo = 2, movieFile = 6;
            // Playback may end after the window is gone; the guard then skips the close.
            const auto close = WhileAlive(detail, [&detail] { detail.Close(); });
            if (type == eventScene || type == eventSceneToo)
                detail.PlayDetailEventCutScene(entry, close);
            else if (type == movieFile)
                detail.PlayDetailMovie(movie, close);
            else
                detail.Close();
        });
}

} // namespace yondel

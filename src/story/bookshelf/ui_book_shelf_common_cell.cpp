/*
 * Shows one entry from its own copy of the data and opens the details on a click. The mark for new
 * entries also depends on the model, so it is worked out anew when the cell appears, gets an entry
 * or hears of a change in the rewards.
 */
#include "story/bookshelf/ui_book_shelf_common_cell.h"

#include "story/bookshelf/bookshelf_model.h"
#include "story/bookshelf/ui_book_shelf_detail_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

UIBookShelfCommonCell::UIBookShelfCommonCell() = default;

void UIBookShelfCommonCell::OnAppear()
{
    Hear<&UIBookShelfCommonCell::UpdateNewMark>(BookshelfModel::Get().onUpdateHistoryRewardList);
    // The event tells only of later changes, so the present state has to be read once.
    UpdateNewMark();
}

void UIBookShelfCommonCell::SetupData(const AdvancedBookshelfData& entry)
{
    advancedCellData = entry;
    UIUtility::SetLabelText(label, entry.Title());
    SetActive(filter, entry.isLocked);
    SetActive(dispIcon, entry.icon.has_value());
    SetActive(defaultDsipIcon, !entry.icon);
    // The icon widget may be missing from a cell.
    if (dispIcon) dispIcon->Set(entry.icon);
    UpdateNewMark();
}

void UIBookShelfCommonCell::UpdateNewMark()
{
    SetActive(newLabel,
        advancedCellData.mayBeNew && !advancedCellData.isLocked && BookshelfModel::Get().IsNew(advancedCellData.Code));
}

void UIBookShelfCommonCell::OnClick()
{
    if (!advancedCellData.isLocked) OpenEntry();
}

void UIBookShelfCommonCell::OpenEntry()
{
    WindowManager::CreateAndOpen<&UIBookShelfDetailWindow::SetupData>(advancedCellData);
}

} // namespace yondel

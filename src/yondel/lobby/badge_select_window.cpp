/*
 * Lets the player pick a badge from a list and shows the chosen one separately with its
 * description. Two codes drive the marks: usingCode stays at the badge worn when the window was
 * set up, while selectingCode follows each tap. Nothing is sent until OnClickConfirm, so closing
 * the window otherwise leaves the worn badge unchanged.
 */
#include "yondel/lobby/badge_select_window.h"

#include "ui/widgets.h"
#include "yondel/lobby/player_badge.h"

namespace yondel {

using UIUtility::SetActive;

void UIYondelBattleBadgeSelectCell::Setup(const YondelBattleBadgeInfo& info)
{
    code = info.Code;
    badge->Setup(info.Data);
    nameLabel->SetText(std::string(info.Data->name));
    SetActive(lockedRootObj, !info.IsUnLocked);
}

void UIYondelBattleBadgeSelectCell::SetMarks(bool isEquiping, bool isSelecting)
{
    SetActive(usingRootObj, isEquiping);
    SetActive(selectingRootObj, isSelecting);
}

YondelBattleBadgeSelectWindow::YondelBattleBadgeSelectWindow() = default;

void YondelBattleBadgeSelectWindow::SetupBadgeData(
    std::vector<YondelBattleBadgeInfo> badgeInfos, std::uint64_t newUsingCode)
{
    selectingCode = usingCode = newUsingCode;
    badges.Fill(tableView, cellTemplate, std::move(badgeInfos),
        [this](UIYondelBattleBadgeSelectCell& cell, const YondelBattleBadgeInfo& info) {
            cell.Setup(info);
            // Both codes are read through this when the cell is filled, not captured as values, so
            // that a refresh after a tap can move the selection mark.
            cell.SetMarks(info.Code == usingCode, info.Code == selectingCode);
            cell.onClickCell = [this](UIYondelBattleBadgeSelectCell& tapped) {
                selectingCode = tapped.Code();
                badges.Refresh();
                UpdateDisplayingCell();
            };
        });
    UpdateDisplayingCell();
}

void YondelBattleBadgeSelectWindow::UpdateDisplayingCell()
{
    const auto chosen = std::ranges::find(badges.Entries(), selectingCode, &YondelBattleBadgeInfo::Code);
    // If no badge in the list has the code, the separate cell and the description stay as they
    // were.
    if (chosen == badges.Entries().end()) return;
    // Created from the list's own template on first use and then reused. Its onClickCell is left
    // empty, so tapping it does nothing.
    if (!displayingCell)
        displayingCell =
            UIUtility::InstantiateGetComponent<UIYondelBattleBadgeSelectCell>(selectingCellRootObj, cellTemplate);
    displayingCell->Setup(*chosen);
    // The selection mark is left off, since this cell shows nothing but the selected badge.
    displayingCell->SetMarks(chosen->Code == usingCode, false);
    selectingCellDescriptionLabel->SetText(std::string(chosen->Data->description));
}

void YondelBattleBadgeSelectWindow::OnClickConfirm()
{
    YondelBattleModel::Get().RequestUpdateBadge(selectingCode);
    Close();
}

} // namespace yondel

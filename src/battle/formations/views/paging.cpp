/*
 * Turns pages that lie side by side in a scroll view. Arrows, numbered buttons and swipes all end
 * in Mark, which stores the page, updates the buttons and lets the view spring to it; TurnTo also
 * informs the window through OnPageTurned. The window must call ShowPages again when its pages
 * change, because the page count is the number of buttons made there.
 */
#include "battle/formations/views/paging.h"

#include "ui/widgets.h"

#include <numeric>

namespace yondel {
namespace {

using UIUtility::SetActive;

constexpr float turningShare = 0.15f; // the share of a page's width that a swipe must cover to turn it
constexpr float springStrength = 10;

/// The distance from the middle of the view to the middle of the page.
float DistanceTo(UIScrollView& view, const Transform& page)
{
    const UIPanel& panel = view.Panel();
    return panel.transform.LocalPoint(page.Position()).x - panel.FinalRegion().Center().x;
}

} // namespace

UITeamFormationPageButton::UITeamFormationPageButton() = default;

void UITeamFormationPageButton::SetButtonLabelText(const std::string& text)
{
    UIUtility::SetLabelText(buttonTitleLabel, text);
}

void UITeamFormationPageButton::SetActiveBadge(std::optional<bool> isFull)
{
    // An empty optional equals neither true nor false, so both badges are hidden then.
    SetActive(fullBadgeObj, isFull == true);
    SetActive(notFullBadgeObj, isFull == false);
}

Paging::Paging() = default;

void Paging::ConnectPages(const Tracked& owner, AtEnd arrows)
{
    atEnd = arrows;
    leftButton->onClick.Add(owner, [this] { Turn(-1); });
    rightButton->onClick.Add(owner, [this] { Turn(1); });
    pageScroll->onDragFinished.Add(owner, [this] { OnDragFinished(); });
    pageScroll->scrollWheelFactor = 0;
    pageScroll->restrictsWithinPanel = false; // the scroll view stops at a page instead
    SetActive(pageScroll->horizontalScrollBar, false);
    pageScroll->horizontalScrollBar = nullptr;
}

void Paging::ShowPages(int index)
{
    std::vector<int> pages(pageTable->GetChildList().size());
    std::iota(pages.begin(), pages.end(), 0);
    pageButtons.Fill(pageButtonTable, pageButtonTemplate, pages, [this](UITeamFormationPageButton& button, int page) {
        button.SetButtonLabelText(std::to_string(page + 1));
        button.SetActiveBadge({});
        button.onClick = [this, page] { TurnTo(page); };
    });
    SetActive(pageButtonTable, PageCount() > 1);
    // An index out of range falls back to the first page.
    index = index >= 0 && index < PageCount() ? index : 0;
    // Jumps to the page at once, so that the spring started by Mark has no distance left to cover.
    if (PageCount() > 0)
        pageScroll->MoveRelative({-DistanceTo(*pageScroll, *pageTable->GetChildList()[std::size_t(index)]), 0});
    Mark(index);
}

void Paging::Mark(int index)
{
    pageIndex = index;
    for (int page = 0; const auto& button : pageButtons) button->SetSelected(page++ == index);
    const bool wraps = atEnd == AtEnd::Wraps && PageCount() > 1;
    SetActive(leftButton, wraps || index > 0);
    SetActive(rightButton, wraps || index < PageCount() - 1);
    const auto pages = pageTable->GetChildList();
    // Without pages the index is 0 and there is nothing to scroll to.
    if (index >= std::ssize(pages)) return;
    pageScroll->StopMoving();
    const Vec3 way(DistanceTo(*pageScroll, *pages[std::size_t(index)]), 0, 0);
    // The content moves against the distance: a page 300 to the right of the middle needs a
    // position that is 300 lower.
    SpringMover::Begin(pageScroll->object, pageScroll->transform.LocalPosition() - way, springStrength);
}

void Paging::TurnTo(int index)
{
    if (index < 0 || index >= PageCount()) return;
    Mark(index);
    OnPageTurned();
}

void Paging::Turn(int step)
{
    // Adding the page count keeps the sum from being negative: one step back from page 0 of 3
    // gives (0 - 1 + 3) % 3 = 2.
    if (PageCount() > 0) TurnTo((pageIndex + step + PageCount()) % PageCount());
}

void Paging::OnDragFinished()
{
    const auto pages = pageTable->GetChildList();
    if (pageIndex >= std::ssize(pages)) return;
    // Dragging the content left makes the distance negative. On a view 1000 wide, -200 gives -0.2,
    // which is beyond -0.15 and asks for the next page, while -100 lets the page spring back.
    const float share = DistanceTo(*pageScroll, *pages[std::size_t(pageIndex)]) / pageScroll->Panel().ViewSize().x;
    const int wanted = pageIndex + (share < -turningShare ? 1 : share > turningShare ? -1 : 0);
    // Swipes don't wrap around, whatever the arrows do: past either end, Mark brings the current
    // page back.
    if (wanted != pageIndex && wanted >= 0 && wanted < PageCount())
        TurnTo(wanted);
    else
        Mark(pageIndex);
}

} // namespace yondel

/*
 * Turns pages in scroll views and counts the pages of long lists. In ScrollPageController, a
 * button or the timer only starts a scroll; when the centring reports the page it reached,
 * OnCenter finds its indicator and SetSelectIndex updates the selection, label and buttons.
 * ScrollPagger builds its own pages and buttons. PageInfo works out which entries a page holds and
 * passes the result to ChangePageBtn, which shows it and reports taps.
 */
#include "ui/widget/paged_view.h"

#include "core/object_helpers.h"
#include "core/ui_utility.h"

#include "engine/scene.h"
#include "engine/text.h"
#include "engine/ui/ui_button.h"

#include <algorithm>

namespace yondel {

void ScrollPaggerToCenter::ScrollCenter()
{
    if (centerSnap && centerObj) centerSnap->CenterOn(&centerObj->transform);
}

void ScrollPageController::Initialize(const std::vector<Ref<SceneObject>>& items)
{
    if (centerSnap) {
        // Initialize may run again for new items, so the old handler goes first; otherwise one
        // centring would be handled twice.
        centerSnap->onCenter.RemoveAll(*this);
        centerSnap->onCenter.Add<&ScrollPageController::OnCenter>(*this);
    }
    UIUtility::SetActive(pageImagePrefab.Pattern(), false);
    // The label is a child of the selected page's indicator, which is deleted below.
    if (selectedEffectNumberLabel) selectedEffectNumberLabel->transform.SetParent(&transform, false);
    for (const auto& sign : std::exchange(scrollPaggers, {}))
        if (sign) object.GetScene().DestroyNow(&sign->object);
    for (const auto& item : items) {
        ScrollPaggerToCenter& sign = pageImagePrefab.Make(pageUIGrid ? &pageUIGrid->transform : &transform);
        sign.object.SetActive(true);
        sign.centerSnap = centerSnap;
        sign.centerObj = item;
        scrollPaggers.emplace_back(&sign);
    }
    if (pageUIGrid) pageUIGrid->Reposition();
    initialized = true;
    // Without indicators SetSelectIndex would refuse index 0 and return early, so the view is
    // updated directly.
    if (items.empty()) return UpdateView();
    SetSelectIndex(0);
    ScrollToIndex(0);
}

void ScrollPageController::SetSelectIndex(int index)
{
    if (!initialized || index < 0 || index >= static_cast<int>(scrollPaggers.size())) return;
    // Each page change restarts the wait, so a page turned by hand also stays for the full time.
    autoScrollTimer = 0;
    selectedIndex = index;
    UpdateView();
    ScrollPaggerToCenter& sign = *scrollPaggers[static_cast<std::size_t>(index)];
    if (selectedEffectNumberLabel) {
        selectedEffectNumberLabel->SetText(std::to_string(index + 1));
        selectedEffectNumberLabel->transform.SetParent(&sign.transform, false);
        selectedEffectNumberLabel->transform.SetLocalPosition(Vec3(0));
    }
    OnUpdateSelectEffect(index, sign);
}

void ScrollPageController::ScrollToIndex(int index)
{
    // The selection doesn't change here; it follows in OnCenter. An index out of range is ignored.
    if (initialized && index >= 0 && index < static_cast<int>(scrollPaggers.size()))
        scrollPaggers[static_cast<std::size_t>(index)]->ScrollCenter();
}
void ScrollPageController::OnNext()
{
    // Wraps around: with 3 pages, index 2 leads to 0. The condition also keeps a count of 0 away
    // from the remainder.
    if (const int count = static_cast<int>(scrollPaggers.size())) ScrollToIndex((selectedIndex + 1) % count);
}
void ScrollPageController::OnPrev()
{
    // Adding the count keeps the left side from going negative: with 3 pages, index 0 leads to (0
    // + 3 - 1) % 3 = 2.
    if (const int count = static_cast<int>(scrollPaggers.size())) ScrollToIndex((selectedIndex + count - 1) % count);
}
void ScrollPageController::OnCenter(SceneObject& centeredObject)
{
    const auto page = std::ranges::find_if(
        scrollPaggers, [&](const auto& sign) { return sign && sign->centerObj == &centeredObject; });
    if (page != scrollPaggers.end()) SetSelectIndex(static_cast<int>(page - scrollPaggers.begin()));
}

void ScrollPageController::UpdateView()
{
    const int count = static_cast<int>(scrollPaggers.size());
    if (selectImage && selectedIndex < count)
        selectImage->SetPosition(scrollPaggers[static_cast<std::size_t>(selectedIndex)]->transform.Position());
    UIUtility::SetActive(pagerRoot, EnableScroll());
    if (scrollView) {
        scrollView->SetEnabled(EnableScroll());
        // A single page can't be dragged back, so the view returns to its origin by itself.
        if (!EnableScroll()) SpringMover::Begin(scrollView->object, Vec3(0), 10);
    }
    // The buttons vanish at the ends, while the timer goes on from the last page to the first.
    UIUtility::SetActive(prevButton, selectedIndex > 0);
    UIUtility::SetActive(nextButton, selectedIndex < count - 1);
}

void ScrollPageController::OnUpdate()
{
    if (!initialized || autoScrollSecond <= 0 || !EnableScroll()) return;
    autoScrollTimer += object.GetScene().time.delta;
    // The timer isn't cleared here, as OnNext only starts the scroll. SetSelectIndex clears it
    // when the page is reported as centred; until then the same page is requested again.
    if (autoScrollTimer >= autoScrollSecond) OnNext();
}

void ScrollPagger::Excute()
{
    DeleteContainer();
    SetContainer();
}
void ScrollPagger::DeleteContainer()
{
    for (const auto& page : std::exchange(container, {})) object.GetScene().DestroyNow(page.Get());
}
void ScrollPagger::SetContainer()
{
    const auto* widget = rootContainer ? rootContainer->Get<UIWidget>() : nullptr;
    if (!widget || !rootChildContainer || !rootSelectPage || !rootSelectChildPage) return;
    auto* grid = rootContainer->Get<UIGrid>();
    for (int i = 0; i < pageCount; ++i) {
        SceneObject& page = rootChildContainer.Make(&rootContainer->transform);
        SceneObject& button = rootSelectChildPage.Make(&rootSelectPage->transform);
        page.name = "ItemContainer" + std::to_string(i);
        button.name = "SelectPage" + std::to_string(i);
        page.SetActive(true);
        button.SetActive(true);
        // Pages and, further down, grid cells take the size of the container, so that one page
        // fills it.
        if (auto* sprite = page.Get<UIWidget>()) sprite->SetSize(widget->Width(), widget->Height());
        auto& pager = button.Need<ScrollPaggerToCenter>();
        pager.centerSnap = rootContainer->Get<UICentering>();
        pager.centerObj = &page;
        if (auto* click = button.Get<UIButton>()) click->onClick.SetOnly<&ScrollPaggerToCenter::OnClickCenter>(pager);
        container.emplace_back(&page);
    }
    if (grid) {
        grid->cellWidth = static_cast<float>(widget->Width());
        grid->cellHeight = static_cast<float>(widget->Height());
        grid->Reposition();
    }
    if (auto* buttons = rootSelectPage->Get<UIGrid>()) buttons->Reposition();
}
void ScrollPagger::OnStart()
{
    UIScrollView::OnStart();
    scrollWheelFactor = 0;
}
void ScrollPagger::OnEnable()
{
    // Centring must not start in the frame in which the view becomes active.
    auto* centering = object.FirstBelow<UICentering>();
    if (!centering) return;
    centering->SetEnabled(false);
    // The centring may be gone by the next frame, so the handler holds a Ref and checks it.
    DelayNextFrame(*this, [found = Ref<UICentering>(centering)] {
        if (found) found->SetEnabled(true);
    });
}

void ScrollViewReadMoreArrow::OnUpdate()
{
    if (readMoreArrowSprite && scrollView) readMoreArrowSprite->SetEnabled(UpdateActive());
}
bool ScrollViewReadMoreArrow::UpdateActive()
{
    const UIPanel& panel = scrollView->Panel();
    // `more` is how far the content exceeds the view. Content 1000 high in a view of 400 leaves
    // 600, and the clip offset's y falls from 0 to -600 on the way down. With an extraOffset of 20
    // the arrow goes out at -580.
    const Vec2 more = scrollView->Bounds().Size() - panel.ViewSize(), offset = panel.ClipOffset();
    if (scrollView->movement == UIScrollView::Movement::Horizontal)
        return isNegativeMode ? offset.x > negativeOffset : offset.x + extraOffset < more.x;
    return scrollView->movement == UIScrollView::Movement::Vertical && extraOffset - offset.y < more.y;
}

void PageInfo::Update(int size, int page, int pageMax)
{
    Size = size;
    pageMax = std::max(pageMax, 1);
    MaxPage = size / pageMax;
    // An exact division would count one page too many: 20 entries at 10 a page give 2, but the
    // last index is 1. With 21 entries it stays 2, and an empty list keeps 0.
    if (MaxPage != 0 && size % pageMax == 0) --MaxPage;
    NextPage = std::clamp(page, 0, MaxPage);
    DispStart = pageMax * NextPage;
    // The end is exclusive: page 2 of 21 entries at 10 a page runs from 20 to 21.
    DispEnd = std::min(size, pageMax * (NextPage + 1));
}
void PageInfo::UpdatePageBtn(ChangePageBtn* button) const
{
    if (!button) return;
    button->SetMaxPage(static_cast<std::uint32_t>(MaxPage));
    // SetPage doesn't check its argument; Update has already limited NextPage to MaxPage.
    button->SetPage(static_cast<std::uint32_t>(NextPage));
}

void ChangePageBtn::SetPage(std::uint32_t newPage)
{
    page = newPage;
    UpdatePage();
}
void ChangePageBtn::SetMaxPage(std::uint32_t newMaximum)
{
    if (newMaximum == maxPage) return;
    maxPage = newMaximum;
    // A smaller maximum pulls the page along: page 6 becomes 3 when the maximum drops to 3.
    // OnPageChange isn't called for this.
    SetPage(std::min(page, maxPage));
}
void ChangePageBtn::UpdatePage()
{
    for (const auto& button : {btnFirst, btnPrev})
        if (button) button->SetButtonLock(page == 0);
    for (const auto& button : {btnLast, btnNext})
        if (button) button->SetButtonLock(page == maxPage || maxPage == 0);
    // Widened before adding 1, because the initial maximum is the largest 32-bit value and would
    // wrap to 0.
    if (pageLabel) pageLabel->SetText(Format("{0:d} / {1:d}", std::uint64_t{page} + 1, std::uint64_t{maxPage} + 1));
}
void ChangePageBtn::Choose(std::uint32_t chosen)
{
    SetPage(chosen);
    // Only the button handlers come through here, so a listener can call SetPage without being
    // called again. The page may be the same as before.
    SafeInvoke(OnPageChange, page);
}

} // namespace yondel

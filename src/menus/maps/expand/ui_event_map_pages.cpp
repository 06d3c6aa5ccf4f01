/*
 * Keeps a page for each running event and a strip of page numbers. `LoadAllEventMap` creates empty
 * pages and requests their maps; `OnLoaded` then fills a page, or removes it if no map came.
 * Clicks and `TurnTo` only ask `centerSnap` to move, and its answer in `OnCenter` sets the current
 * index and redraws the strip. Indices shift when a page is removed, so callbacks look pages up by
 * their cell.
 */
#include "menus/maps/expand/ui_event_map_pages.h"

#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/travel/ui_event_map.h"
#include "menus/maps/warp/ui_event_warp_window.h"
#include "menus/maps/warp/warp_point_model.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"

#include <numeric>

namespace yondel {

void UIEventMapPageCell::Show(std::size_t page, bool isCurrent, std::function<void()> onChosen)
{
    numberLabel->SetText(std::to_string(page + 1));
    selectEffect->SetActive(isCurrent);
    onClick = std::move(onChosen);
}

void UIEventMapPages::OnAppear()
{
    Hear<&UIEventMapPages::OnCenter>(centerSnap->onCenter);
    Hear<&UIEventMapPages::OnFinished>(centerSnap->onFinished);
    // Forgets the page handled last, so that the same page counts as new after the view appears
    // again.
    prevFinishIndex.reset();
}

void UIEventMapPages::LoadAllEventMap()
{
    std::vector<std::uint32_t> running;
    for (const auto group : SortedBy(All(EventMapTableHelper::EventMapTable()), &EventMapGroupData::displayPriority))
        if (WarpPointModel::IsEventMapAvaliable(group->eventCode)) running.push_back(group->eventCode);
    // Compares codes and order. An event whose page was removed for want of a map is missing from
    // `pages`, so the next call differs here and tries to load it again.
    if (std::ranges::equal(pages, running, {}, &Page::eventCode)) return;

    // Emptying the list also makes `OnLoaded` ignore maps still on their way to the old pages.
    for (const Page& page : std::exchange(pages, {})) UIUtility::DeleteObject(&page.cell->object);
    currentEventMapIndex = firstOnStrip = 0;
    for (const std::uint32_t code : running) {
        const Ref<UIEventMapPage> cell = &eventMapGridCellPrefab.Make(&eventMapGrid->transform);
        // Listed before the request, because `OnLoaded` drops a map whose page it can't find, even
        // if the answer comes at once.
        pages.push_back({code, cell});
        ResourcesManager::GetInstance().LoadEventMapPrefab(
            code, WhileAlive(*this, [this, cell](const TemplatePtr& loaded) { OnLoaded(cell, loaded); }));
    }
}

void UIEventMapPages::OnLoaded(const Ref<UIEventMapPage>& cell, const TemplatePtr& loaded)
{
    const auto page = std::ranges::find(pages, cell.Get(), [](const Page& one) { return one.cell.Get(); });
    if (page == pages.end()) return;
    page->map = UIUtility::InstantiateGetComponent(&cell->object, Template<UIEventMap>(loaded));
    // A page left without a map would count as still loading, and `IsLoading` would stay true.
    if (!page->map) {
        UIUtility::DeleteObject(&cell->object);
        pages.erase(page);
        return;
    }
    UIEventMap& map = *page->map;
    map.SetScale(UITextureMapBase::MinScale);
    map.SetUp();
    map.OnClickWarpPointAction.Add(*this, [](std::uint32_t warpPointCode) {
        UIEventWarpWindow::OpenEventWarpWindow(warpPointCode, UIEventWarpWindow::eTitleType::Normal, true);
    });
    // Comes last, so that listeners get a map that is already scaled and set up.
    OnMapLoaded(map);
}

bool UIEventMapPages::IsLoading() const
{
    return std::ranges::any_of(pages, [](const Page& page) { return !page.map; });
}

void UIEventMapPages::SetUp()
{
    for (const Page& page : pages)
        if (page.map) page.map->SetUp();
}

UIEventMap* UIEventMapPages::FirstMap() const
{
    const auto page = std::ranges::find_if(pages, [](const Page& one) { return bool(one.map); });
    return page == pages.end() ? nullptr : page->map.Get();
}

void UIEventMapPages::TurnTo(std::optional<std::uint32_t> eventCode)
{
    const auto page = std::ranges::find(pages, eventCode.value_or(targetEventCode), &Page::eventCode);
    // Lays out the pages before centring, as removed pages may have left gaps.
    eventMapGrid->Reposition();
    firstOnStrip = 0;
    ScrollIndex(page == pages.end() ? 0 : static_cast<std::size_t>(page - pages.begin()));
}

void UIEventMapPages::ScrollIndex(std::size_t index)
{
    // To the left of page 0 the index wraps from 0 - 1 to the largest `size_t`, so this one check
    // stops clicks past either end and covers an empty list.
    if (index < pages.size()) centerSnap->CenterOn(&pages[index].cell->transform);
}

void UIEventMapPages::OnCenter(SceneObject& centeredObject)
{
    const auto page = std::ranges::find(pages, &centeredObject, [](const Page& one) { return &one.cell->object; });
    if (page == pages.end()) return;
    currentEventMapIndex = static_cast<std::size_t>(page - pages.begin());
    ShowStrip();
    OnPageChanged();
}

void UIEventMapPages::ShowStrip()
{
    const std::size_t current = currentEventMapIndex;
    // `std::clamp` needs an upper bound of at least 1; that holds because `OnCenter` has just
    // found a page.
    const std::size_t count = std::clamp<std::size_t>(eventMapSelectPageMaxCountInScreen, 1, pages.size());
    // Moves the strip no further than needed. With 6 pages and 5 numbers, going to index 5 moves
    // the start from 0 to 1; going back to index 1 leaves it there, and index 0 pulls it back to
    // 0.
    firstOnStrip = std::min({firstOnStrip, current, pages.size() - count});
    if (current >= firstOnStrip + count) firstOnStrip = current + 1 - count;
    std::vector<std::size_t> shown(count);
    std::iota(shown.begin(), shown.end(), firstOnStrip);
    strip.Refill(
        eventMapSelectPageGrid, eventMapSelectPageCellPrefab, shown, [&](UIEventMapPageCell& cell, std::size_t page) {
            cell.Show(page, page == current, [this, page] { ScrollIndex(page); });
        });

    const bool hasLeft = current > 0, hasRight = current + 1 < pages.size(), stripMoves = count < pages.size();
    eventMapLeftButton->SetActive(hasLeft);
    eventMapRightButton->SetActive(hasRight);
    eventMapPageLeftButton->SetActive(stripMoves && hasLeft);
    eventMapPageRightButton->SetActive(stripMoves && hasRight);
}

void UIEventMapPages::OnFinished()
{
    // Handles a page once, however often the movement ends on it. The range check comes first, so
    // an index without a page isn't remembered.
    if (currentEventMapIndex >= pages.size() ||
        std::exchange(prevFinishIndex, currentEventMapIndex) == currentEventMapIndex)
        return;
    const auto& tutorials = TutorialManager::GetInstance();
    if (tutorials && EventMapTableHelper::IsReproductionEvent(pages[currentEventMapIndex].eventCode) &&
        !TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialReproductionEvent))
        tutorials->PlayTutorialReproductionEvent({});
}

std::string UIEventMapPages::CurrentEventName() const
{
    if (pages.empty()) return "";
    // Limits the index, since pages may have been removed after it was set.
    const std::uint32_t code = pages[std::min(currentEventMapIndex, pages.size() - 1)].eventCode;
    return UITextAnalysis::Analysis(OrEmpty(EventMapTableHelper::GetEventGroupData(code)).eventName);
}

} // namespace yondel

/*
 * Shows a long list in a scroll view with a small set of reused cells. The controller holds a pool
 * of cell objects, and the view decides which rows get them. Initialize fills the first rows and
 * derives a row length, FollowView turns the scroll offset into a first row, and ShowFrom moves
 * cells there and sizes spacers for the rest. OnLateUpdate repeats this while the player scrolls.
 * A controller must be attached before Initialize, or no cells are made.
 */
#include "ui/widget/carousel_table.h"

#include "core/object_helpers.h"
#include "core/ui_utility.h"

#include "engine/scene.h"

#include <algorithm>
#include <cmath>

namespace yondel {

Vec2 CarouselTableViewCell::Size() const
{
    // The local scale counts: a widget 100 high at scale 0.5 takes up 50.
    const auto* widget = object.Get<UIWidget>();
    return widget ? Vec2(widget->Width(), widget->Height()) * Vec2(transform.LocalScale()) : Vec2(0);
}

ICarouselTableController::ICarouselTableController(CarouselTableView& table, Template<SceneObject> tableCellPrefab)
    : table(&table), tableCellPrefab(std::move(tableCellPrefab))
{
}
ICarouselTableController::~ICarouselTableController() { DestroyCells(); }

SceneObject& ICarouselTableController::GetTableCell(int index)
{
    Ref<SceneObject> cell;
    // Pooled objects may have been destroyed meanwhile, so empty references are dropped until one
    // is usable.
    while (!cell && !tableCellPool.empty()) {
        cell = tableCellPool.front();
        tableCellPool.erase(tableCellPool.begin());
    }
    const bool isNew = !cell;
    if (isNew) {
        cell = &tableCellPrefab.Make(&table->transform);
        cell->transform.SetLocalScale(cellLocalScale);
    }
    activeTableCells.push_back(cell);
    cell->SetActive(true);
    if (isNew)
        InitializeTableCell(*cell, index);
    else
        RefreshTableCell(*cell, index);
    return *cell;
}

void ICarouselTableController::PutTableCell(SceneObject& cell)
{
    cell.SetActive(false);
    std::erase_if(activeTableCells, [&](const auto& active) { return !active || active == &cell; });
    tableCellPool.emplace_back(&cell);
}

void ICarouselTableController::Reset()
{
    // PutTableCell erases from activeTableCells, so the loop runs over a list moved out of it.
    for (const auto& cell : std::exchange(activeTableCells, {}))
        if (cell) PutTableCell(*cell);
}

bool ICarouselTableController::IsAttachedTo(const Ref<CarouselTableView>& view) const
{
    return view && view == table && view->controller == this;
}

void ICarouselTableController::DestroyCells()
{
    for (auto* cells : {&activeTableCells, &tableCellPool}) {
        for (const auto& cell : std::exchange(*cells, {})) UIUtility::DeleteObject(cell);
    }
}

UITable& CarouselTableView::Table()
{
    if (!table) table = &object.Need<UITable>();
    return *table;
}

void CarouselTableView::AttachController(ICarouselTableController& newController)
{
    Clear(); // the cells belong to the old controller
    controller = &newController;
}

void CarouselTableView::Clear()
{
    if (controller) controller->Reset();
    cells.clear();
    // With `rows` at 0, OnLateUpdate does nothing and Update starts over with Initialize.
    // Resetting toldEndAt lets OnReachedEnd come again for a list of the same length.
    totalItems = toldEndAt = firstRow = rows = 0;
    UIUtility::SetActive(header, false);
    UIUtility::SetActive(footer, false);
    UIUtility::DeleteObjects(headers);
    UIUtility::DeleteObjects(footers);
}

Rect CarouselTableView::ViewRect()
{
    // The result is in the table's own coordinates, so its edge tells FollowView how far the
    // content is scrolled.
    if (viewBoundsWidget) {
        viewBoundsWidget->UpdateAnchors();
        return viewBoundsWidget->RectIn(transform);
    }
    auto* panel = object.Above<UIPanel>();
    if (!panel) return {};
    panel->UpdateAnchors();
    return panel->RectIn(transform);
}

void CarouselTableView::Initialize(int total)
{
    Clear();
    Table().measuresDescendants = false;
    totalItems = total;
    // Zero columns means a horizontal list, where each item is a row of its own. ShowFrom uses
    // this number until the next Initialize.
    itemsPerRow = std::max(Columns(), 1);
    if (!controller) return;
    // Makes rows until they are longer than the view, and one more: it is visible while the first is half scrolled out.
    const Rect view = ViewRect();
    const float seen = Vertical() ? view.Height() : view.Width(),
                padding = 2 * (Vertical() ? Table().padding.y : Table().padding.x);
    float length = 0;
    for (bool enough = false; rows < RowCount() && !enough; ++rows) {
        // Tested before the row is added, which gives the extra row: with a view of 500 and rows
        // of 110 including padding, five rows make 550, so a sixth follows.
        enough = length > seen;
        for (int i = rows * itemsPerRow; i < std::min((rows + 1) * itemsPerRow, total); ++i)
            cells.push_back({&controller->GetTableCell(i), i});
        const auto* cell = cells.back().object->Get<CarouselTableViewCell>();
        const int size = !cell ? 0 : Vertical() ? cell->Height() : cell->Width();
        length += static_cast<float>(size) + padding;
    }
    // An average over the rows made, each measured by its last cell. Scroll positions are computed
    // from it, so uneven rows make them approximate.
    rowLength = rows > 0 ? length / static_cast<float>(rows) : 0;
    ShowFrom(0);
}

void CarouselTableView::SizeSpacer(Ref<UIWidget>& spacer, const char* name, int count)
{
    if (!spacer) {
        spacer = &object.GetScene().Create(name, &transform).Add<UIWidget>();
        spacer->object.layer = object.layer;
    }
    // The table pads a spacer like a cell, so that padding is taken off: 10 rows of 110 with
    // padding 5 need 1090.
    const Vec2 padding = Table().padding;
    const int length =
        static_cast<int>(std::lround(static_cast<float>(count) * rowLength - 2 * (Vertical() ? padding.y : padding.x)));
    if (Vertical())
        spacer->SetSize(0, length);
    else
        spacer->SetSize(length, 0);
    spacer->object.SetActive(count > 0);
}

void CarouselTableView::Fill(std::vector<Ref<SceneObject>>& fillers, int count)
{
    while (static_cast<int>(fillers.size()) < count)
        fillers.emplace_back(&object.GetScene().Create("Filler", &transform));
    for (int i = 0; i < static_cast<int>(fillers.size()); ++i)
        fillers[static_cast<std::size_t>(i)]->SetActive(i < count);
}

void CarouselTableView::ShowFrom(int row)
{
    firstRow = row;
    const int from = row * itemsPerRow, to = std::min(from + rows * itemsPerRow, totalItems);
    // Cells whose items stay visible are kept. The others are reused for the items that have become visible.
    std::vector<ShownCell> shown, spare;
    for (const ShownCell& cell : cells) {
        if (cell.object) (cell.index >= from && cell.index < to ? shown : spare).push_back(cell);
    }
    for (int i = from; i < to; ++i) {
        // A cell that stays isn't refilled here, so Update refreshes it beforehand.
        if (std::ranges::find(shown, i, &ShownCell::index) != shown.end()) continue;
        if (spare.empty()) {
            shown.push_back({&controller->GetTableCell(i), i});
            continue;
        }
        shown.push_back({spare.back().object, i});
        spare.pop_back();
        controller->RefreshTableCell(*shown.back().object, i);
    }
    // Reused cells were appended: going from row 2 back to 0, items 0 and 1 come last, but the
    // children are ordered by this list below.
    std::ranges::sort(shown, {}, &ShownCell::index);
    // The last row of a grid may need fewer cells.
    for (const ShownCell& cell : spare) controller->PutTableCell(*cell.object);
    cells = std::move(shown);

    SizeSpacer(header, "Header", row);
    SizeSpacer(footer, "Footer", RowCount() - row - rows);
    Fill(headers, row > 0 ? itemsPerRow - 1 : 0);
    // Completes a partial last row. With four per row, 10 shown items need (4 - 2) % 4 = 2; for 8,
    // the outer remainder turns 4 into 0.
    Fill(footers, (itemsPerRow - (to - from) % itemsPerRow) % itemsPerRow);
    int place = 0;
    const auto next = [&](SceneObject& child) {
        if (child.transform.Index() != place) child.transform.SetIndex(place);
        ++place;
    };
    next(header->object);
    for (const auto& filler : headers) next(*filler);
    for (const ShownCell& cell : cells) next(*cell.object);
    for (const auto& filler : footers) next(*filler);
    next(footer->object);
    Reposition();
}

void CarouselTableView::Update(int total)
{
    if (!controller || rows == 0 || total == 0 || rowLength <= 0) {
        Initialize(total);
    } else {
        totalItems = total;
        // Iterates over a copy, because a refresh handler may change `cells`. Items past the new
        // end are left to ShowFrom.
        for (const ShownCell& cell : std::vector(cells))
            if (cell.object && cell.index < total) controller->RefreshTableCell(*cell.object, cell.index);
        FollowView(true);
    }
    if (auto* view = object.Above<UIScrollView>()) view->FollowContent();
}

void CarouselTableView::FollowView(bool always)
{
    const Rect view = ViewRect();
    const float offset = Vertical() ? -view.top : view.left, seen = Vertical() ? view.Height() : view.Width();
    // The view may have grown since the list was filled.
    const int needed = static_cast<int>(std::ceil(seen / rowLength)) + 1 + coveredRows, before = rows;
    // At most RowCount(), so the upper limit of the clamp below can't fall under 0.
    rows = std::min(std::max(rows, needed), RowCount());
    // Rows of 110 scrolled by 250 give floor(2.27) = 2; with a coveredRows of 1, the cells start
    // at row 1.
    const int row = std::clamp(static_cast<int>(std::floor(offset / rowLength)) - coveredRows, 0, RowCount() - rows);
    if (always || row != firstRow || rows != before) ShowFrom(row);
}

void CarouselTableView::OnLateUpdate()
{
    if (!controller || rows == 0) return;
    if (RowCount() > rows && rowLength > 0) FollowView(false);
    // The end counts as reached once the last row has a cell, which may be just before it scrolls
    // into view. A list of 20 reports once, and again at its end after growing to 40.
    if (firstRow + rows >= RowCount() && std::exchange(toldEndAt, totalItems) != totalItems) controller->OnReachedEnd();
}

void CarouselTableView::AdjustTableCols(UIScrollView& parentScrollView, const UIWidget& cellWidget)
{
    // The view may be gone by the next frame, so it is checked then. A view 640 wide with cells of
    // 150 plus 10 gets 4 columns.
    DelayNextFrame(*this, [this, view = Ref<UIScrollView>(&parentScrollView), width = cellWidget.Width()] {
        const float cell = Table().padding.x + static_cast<float>(width);
        if (!view || cell <= 0) return;
        SetColumns(static_cast<int>(view->Panel().ViewSize().x / cell));
        Reposition();
    });
}

void CarouselTableView::FocusScrollPosition(
    UIScrollView* scrollView, int index, const UIWidget* displayViewBoundsWidget)
{
    // An empty list would also make RowCount() 0, and `amount` divides by it.
    if (!scrollView || totalItems == 0) return;
    scrollView->InvalidateBounds();
    const UIWidget* shown = displayViewBoundsWidget ? displayViewBoundsWidget : viewBoundsWidget.Get();
    const Vec2 content = scrollView->Bounds().Size(),
               view = shown ? shown->LocalRect().Size() : scrollView->Panel().ViewSize();
    const auto amount = [&](float all, float seen) {
        const float row = all / static_cast<float>(RowCount());
        // Centres the row in the view. With 20 rows in 2200 and a view of 500, row 10 gives 1100 -
        // 195 = 905, and 905 / 1700 is about 0.53; rows near the ends clamp to 0 or 1.
        const float position = row * static_cast<float>(index / itemsPerRow) - (seen - row) * 0.5f;
        return all > seen ? std::clamp(position / (all - seen), 0.0f, 1.0f) : 0;
    };
    // Scrolls the view itself rather than its bars: in a new window, the bars don't move the view yet.
    if (content.x >= view.x && scrollView->horizontalScrollBar)
        scrollView->SetDragAmount(amount(content.x, view.x), scrollView->DragAmount().y, true);
    else if (content.y >= view.y && scrollView->verticalScrollBar)
        scrollView->SetDragAmount(scrollView->DragAmount().x, amount(content.y, view.y), true);
    // the caller may use this item's cell at once
    if (controller && rows > 0 && RowCount() > rows && rowLength > 0) FollowView(false);
}

} // namespace yondel

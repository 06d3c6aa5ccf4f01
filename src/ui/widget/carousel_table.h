#pragma once
#include "core/yondel_behaviour.h"

#include "engine/event.h"
#include "engine/object_template.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_table.h"

namespace yondel {

class CarouselTableView;

/// On the object of every cell of a carousel table, beside its widget: how much room it takes.
class CarouselTableViewCell : public YondelBehaviour {
public:
    virtual int Width() const { return 0; }
    virtual int Height() const { return 0; }

protected:
    Vec2 Size() const;
};
class CarouselTableHorizontalCell : public CarouselTableViewCell {
public:
    int Width() const override { return static_cast<int>(Size().x); }
};
class CarouselTableVerticalCell : public CarouselTableViewCell {
public:
    int Height() const override { return static_cast<int>(Size().y); }
};

/// The data side of a carousel table: makes, fills and reuses its cells.
class ICarouselTableController : public Tracked {
public:
    ICarouselTableController(CarouselTableView& table, Template<SceneObject> tableCellPrefab);
    virtual ~ICarouselTableController();

    /// Returns a cell that shows the item with this index.
    virtual SceneObject& GetTableCell(int index);
    /// Takes back a cell that isn't needed now.
    virtual void PutTableCell(SceneObject& cell);
    virtual void RefreshTableCell(SceneObject& cell, int index) = 0;
    /// The cells in use.
    const std::vector<Ref<SceneObject>>& ActiveTableCells() const { return activeTableCells; }
    void Reset();
    bool IsAttachedTo(const Ref<CarouselTableView>& view) const;
    Event<> OnTableInitialized;
    /// The last row has become visible. Called once for each length of the list.
    Event<> OnReachedEnd;
    Vec3 cellLocalScale{1};

protected:
    virtual void InitializeTableCell(SceneObject& cell, int index) = 0;
    void DestroyCells();
    Ref<CarouselTableView> table;

private:
    Template<SceneObject> tableCellPrefab;
    std::vector<Ref<SceneObject>> activeTableCells, tableCellPool;
};

/// Shows a list of any length in a scroll view, with only as many cells as are visible:
///     controller.emplace(*tableView, cellTemplate);
///     controller->OnRefreshTableCell.Add<&UIPlayVoiceWindow::RefreshTableCell>(*this);
///     tableView->AttachController(*controller);
///     controller->SetData(voices);
template <class T> class CarouselTableController final : public ICarouselTableController {
public:
    template <class Cell> CarouselTableController(CarouselTableView& table, const Template<Cell>& cell)
        : ICarouselTableController(table, Template<SceneObject>(cell.AssetOrNone(), cell.Pattern()))
    {
    }
    CarouselTableController(CarouselTableView& table, SceneObject& cell)
        : ICarouselTableController(table, Template<SceneObject>(cell))
    {
    }

    /// Called once for each cell object that is made, before it is filled.
    Event<const T&, SceneObject&> OnInitializeTableCell;
    /// Called whenever a cell object is to show an item.
    Event<const T&, SceneObject&> OnRefreshTableCell;

    void SetData(std::vector<T> data);
    /// Replaces the items without scrolling back to the start.
    void UpdateData(std::vector<T> data);
    const std::vector<T>& Data() const { return tableData; }
    void RefreshTableCell(SceneObject& cell, int index) override
    {
        if (index >= 0 && index < static_cast<int>(tableData.size()))
            OnRefreshTableCell(tableData[static_cast<std::size_t>(index)], cell);
    }
    void Dispose()
    {
        OnTableInitialized.Clear();
        OnInitializeTableCell.Clear();
        OnRefreshTableCell.Clear();
        DestroyCells();
    }

private:
    void InitializeTableCell(SceneObject& cell, int index) override
    {
        if (index < 0 || index >= static_cast<int>(tableData.size())) return;
        OnInitializeTableCell(tableData[static_cast<std::size_t>(index)], cell);
        RefreshTableCell(cell, index);
    }
    std::vector<T> tableData;
};

/// On the object of the table inside the scroll view. Rows that aren't visible have no cells: widgets before and after
/// the cells take up their room, so that the content has its full length.
class CarouselTableView : public YondelBehaviour {
public:
    void AttachController(ICarouselTableController& newController);
    /// Shows this many items from the first on.
    void Initialize(int total);
    /// Call this after the items have changed. The scroll position stays.
    void Update(int total);
    void Clear();
    void Reposition() { Table().Reposition(); }
    int Columns() { return Table().columns; }
    void SetColumns(int columns) { Table().columns = columns; }
    UITable& Table();
    UIWidget* ViewBoundsWidget() const { return viewBoundsWidget.Get(); }
    /// In the next frame, sets as many columns as the scroll view has room for.
    void AdjustTableCols(UIScrollView& parentScrollView, const UIWidget& cellWidget);
    /// Scrolls until the item is in the middle, as far as the content allows.
    void FocusScrollPosition(UIScrollView* scrollView, int index, const UIWidget* displayViewBoundsWidget = nullptr);
    /// How many rows below its own a cell may cover. So many rows above the visible ones have cells, too.
    int coveredRows = 0;

    void OnLateUpdate() override;

private:
    friend class ICarouselTableController;
    bool Vertical() { return Table().columns != 0; }
    Rect ViewRect();
    int RowCount() const { return (totalItems + itemsPerRow - 1) / itemsPerRow; }
    void FollowView(bool always);
    void ShowFrom(int row);
    void SizeSpacer(Ref<UIWidget>& spacer, const char* name, int rows);
    void Fill(std::vector<Ref<SceneObject>>& fillers, int count);

    Field<Ref<UITable>> table{"table"};
    Field<Ref<UIWidget>> viewBoundsWidget{"viewBoundsWidget"};
    Ref<ICarouselTableController> controller;
    struct ShownCell {
        Ref<SceneObject> object;
        int index;
    };
    std::vector<ShownCell> cells; // in the order of their items
    Ref<UIWidget> header, footer;
    // in a grid: empty cells that complete the rows of `header` and `footer`
    std::vector<Ref<SceneObject>> headers, footers;
    int totalItems = 0;
    int toldEndAt = 0; // the length of the list for which OnReachedEnd was last called
    int itemsPerRow = 1;
    int firstRow = 0;
    int rows = 0;        // the number of rows that have cells
    float rowLength = 0; // the length of a row with its padding
};

template <class T> void CarouselTableController<T>::SetData(std::vector<T> data)
{
    tableData = std::move(data);
    if (table) table->Initialize(static_cast<int>(tableData.size()));
    OnTableInitialized();
}

template <class T> void CarouselTableController<T>::UpdateData(std::vector<T> data)
{
    tableData = std::move(data);
    if (table) table->Update(static_cast<int>(tableData.size()));
}

} // namespace yondel

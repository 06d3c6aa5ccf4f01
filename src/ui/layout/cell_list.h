#pragma once
#include "core/ui_utility.h"

#include "engine/object_template.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_table.h"

namespace yondel {

/// The cells of a table with one object for each entry: for lists of a few dozen. A CarouselTableView serves longer
/// ones.
///     CellList<UIRewardCell> cells;
///     cells.Fill(table, rewardCell, rewards, [](UIRewardCell& cell, const Reward& reward) { cell.Show(reward); });
template <class Cell> class CellList {
public:
    /// New cells in place of the old ones, laid out and shown from the first on.
    template <class Entries, class SetUp>
    void Fill(const Ref<UILayout>& table, const Template<Cell>& from, const Entries& entries, SetUp setUp)
    {
        Clear();
        if (!table || !from) return;
        for (const auto& entry : entries) {
            Cell& cell = from.Make(&table->transform);
            cells.emplace_back(&cell);
            setUp(cell, entry);
        }
        ShowFromStart(*table);
    }
    void Clear()
    {
        for (const Ref<Cell>& cell : std::exchange(cells, {}))
            if (cell) UIUtility::DeleteObject(&cell->object);
    }
    /// After cells have changed their sizes.
    static void ShowFromStart(UILayout& table)
    {
        table.Reposition();
        if (auto* view = table.object.template Above<UIScrollView>()) view->ResetPosition();
    }

    std::size_t size() const { return cells.size(); }
    Cell& operator[](std::size_t index) const { return *cells[index]; }
    auto begin() const { return cells.begin(); }
    auto end() const { return cells.end(); }

private:
    std::vector<Ref<Cell>> cells;
};

} // namespace yondel

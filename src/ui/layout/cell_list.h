#pragma once
#include "core/ui_utility.h"

#include "engine/object_template.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_table.h"

namespace yondel {

/// The cells of a table, one object per entry, for lists of a few dozen. Use a CarouselList for longer ones. Cells are
/// reused, so `setUp`, a method of the cell or a function of cell and entry, must set all that the cell shows.
///     CellList<UIRewardCell> cells;
///     cells.Fill(table, rewardCell, rewards, &UIRewardCell::Show);
template <class Cell> class CellList {
public:
    /// Identifies the entry that a cell shows; 0 for none.
    using Identity = std::function<std::uint64_t(const Cell&)>;

    CellList() = default;
    /// For cells with a button that acts at once. After entries have moved, the list ignores taps for a moment, because
    /// the player meant the entry that was there before.
    ///     CellList<UIRecoveryItemSelectCell> cells{&UIRecoveryItemSelectCell::ItemCode};
    explicit CellList(Identity identity) : identity(std::move(identity)) {}

    /// Shows another list, from its start. All cells are switched off and on again.
    template <class Entries, class SetUp>
    void Fill(const Ref<UILayout>& table, const Template<Cell>& from, const Entries& entries, SetUp setUp)
    {
        Clear();
        if (Assign(table, from, entries, setUp)) ShowFromStart(*table);
    }
    /// Shows the same list after a change, at the position to which the player has scrolled.
    template <class Entries, class SetUp>
    void Refill(const Ref<UILayout>& table, const Template<Cell>& from, const Entries& entries, SetUp setUp)
    {
        if (used == 0) return Fill(table, from, entries, std::move(setUp));
        if (!Assign(table, from, entries, setUp)) return;
        table->Reposition();
        if (auto* view = table->object.template Above<UIScrollView>()) view->FollowContent();
    }
    void Clear() { KeepFirst(0); }
    /// Lays the cells out again and scrolls to the start, for example after cells have changed their sizes.
    static void ShowFromStart(UILayout& table)
    {
        table.Reposition();
        if (auto* view = table.object.template Above<UIScrollView>()) view->ResetPosition();
    }

    std::size_t size() const { return used; }
    Cell& operator[](std::size_t index) const { return *cells[index]; }
    auto begin() const { return cells.begin(); }
    auto end() const { return cells.begin() + static_cast<std::ptrdiff_t>(used); }

private:
    template <class Entries, class SetUp>
    bool Assign(const Ref<UILayout>& table, const Template<Cell>& from, const Entries& entries, SetUp& setUp)
    {
        if (layout != table || !madeFrom.IsSame(from)) DeleteFrom(0);
        if (!table || !from) return false;
        layout = table;
        madeFrom = from;
        std::erase_if(cells, [](const Ref<Cell>& cell) { return !cell; });
        used = std::min(used, cells.size());
        std::size_t count = 0;
        bool haveMoved = false;
        for (const auto& entry : entries) {
            const std::uint64_t before = identity && count < used ? identity(*cells[count]) : 0;
            if (count == cells.size())
                cells.emplace_back(&from.Make(&table->transform));
            else if (count >= used)
                cells[count]->object.SetActive(true);
            used = std::max(used, ++count);
            std::invoke(setUp, *cells[count - 1], entry);
            haveMoved |= before != 0 && before != identity(*cells[count - 1]);
        }
        // If a tap, such as on a tab, has requested other entries, the player expects them.
        if (haveMoved && !TouchInput::Get().Current()) TouchInput::Get().IgnoreQuickTaps(table->object);
        KeepFirst(count);
        return true;
    }
    void KeepFirst(std::size_t count)
    {
        if (layout && !layout->hideInactive) return DeleteFrom(count); // the layout would leave room for inactive cells
        for (; used > count; --used) UIUtility::SetActive(Ref<Component>(cells[used - 1]), false);
    }
    void DeleteFrom(std::size_t first)
    {
        for (; cells.size() > first; cells.pop_back())
            if (cells.back()) UIUtility::DeleteObject(&cells.back()->object);
        used = std::min(used, first);
    }

    Identity identity;
    std::vector<Ref<Cell>> cells; // the cells in use, then the spare ones
    std::size_t used = 0;
    Ref<UILayout> layout;
    Template<Cell> madeFrom;
};

} // namespace yondel

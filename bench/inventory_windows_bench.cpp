// The advanced inventory with 2,000 materials: filtering, sorting and filling it anew, and scrolling through it. The
// reference sorts as many plain rows.
#include "items/filters/inventory_filter_model.h"
#include "items/filters/sort_buttons.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/inventory_tabs.h"
#include "items/inventory_windows/ui_advanced_inventory_window.h"
#include "items/register.h"
#include "masterdata/helpers/data_utility.h"
#include "protocol/enums.h"
#include "protocol/structs.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include <algorithm>
#include <benchmark/benchmark.h>

using namespace yondel;

namespace {

constexpr std::uint32_t owned = 2'000;

// The same number makes the same row. Since 7 leaves 1 when divided by 6, rarity runs from 1 to 6
// and starts again; since 997 shares no factor with 2,000, each index from 0 to 1,999 comes once.
// Row 3 has rarity 4 and index 2,991 % 2,000 = 991.
StackItem RowOf(std::uint32_t number)
{
    return {.id = DataUtility::TokenToCode(enum_item_code_token::material) + number,
        .name = "Ore",
        .rarity = number * 7 % 6 + 1,
        .category = StackItem::Category::Material,
        .index = number * 997 % owned};
}

struct OpenInventory : ServerStage {
    OpenInventory()
    {
        RegisterItemComponents();
        std::vector<Entry<std::uint64_t, StackItem>> rows;
        inventory_struct things{.flag = ItemInventoryModel::Stacked};
        for (std::uint32_t number = 0; number < owned; ++number) {
            rows.push_back({RowOf(number).id, RowOf(number)});
            things.stackitem.stackitems.push_back({RowOf(number).id, number + 1});
        }
        // Static, because the shared pointer passed to Use has an empty owner and keeps nothing
        // alive, so the tables have to outlive this constructor.
        static struct : masterdata::MasterBuilder {
            using MasterBuilder::Replace;
        } tables;
        tables.Replace(&YondelDatabase::StackedItemTable, tables.Entries(std::span(std::as_const(rows))));
        tables.Set(&YondelDatabase::StringTable, {{"DIC_CMN_NUMBER_FORMAT3", "x{0}"}});
        DatabaseAsset::GetInstance().Use({std::shared_ptr<void>(), &tables.Root()});
        ItemInventoryModel::Get().OnUpdateInventory(things, {});
        // Sets six bits, as many as RowOf has rarities.
        InventoryFilterModel::Get().Material.RarityFilter = 0b111111;

        window = &Open<UIAdvancedInventoryWindow>();
        window->Setup(InventoryTabs::InventoryWindowCategory::Others, false, true);
        window->ToggleTab(InventoryTabs::InventoryTabType::Materials);
        Get<UIInventorySortButton>("sortButton").SetSortKey(InventorySortKey::Rarity);
        Frames(3);
    }
    std::size_t Objects() const { return ObjectsBelow(window->transform); }
    // Counts the root itself too: a root with two childless children gives 3.
    static std::size_t ObjectsBelow(const Transform& root)
    {
        std::size_t count = 1;
        for (const Transform* child : root.Children()) count += ObjectsBelow(*child);
        return count;
    }

    Ref<UIAdvancedInventoryWindow> window;
};

void SortPlainRows(benchmark::State& state)
{
    std::vector<StackItem> rows;
    for (std::uint32_t number = 0; number < owned; ++number) rows.push_back(RowOf(number));
    for (auto _ : state) {
        std::vector<const StackItem*> list;
        for (const StackItem& row : rows) list.push_back(&row);
        // The complement reverses the order of the rarities, so 6 comes before 1, and rows of
        // equal rarity follow by rising index.
        std::ranges::sort(list, {}, [](const StackItem* row) { return std::pair(~row->rarity, row->index); });
        benchmark::DoNotOptimize(list);
    }
}
BENCHMARK(SortPlainRows)->Unit(benchmark::kMillisecond);

void FilterSortAndRefill(benchmark::State& state)
{
    OpenInventory inventory;
    // The window is built before the loop, so the time covers only the update of the tab.
    for (auto _ : state) inventory.window->UpdateCurrentTabDisplay(true);
}
BENCHMARK(FilterSortAndRefill)->Unit(benchmark::kMillisecond);

/// A frame in which the list moves on by some rows.
void Scroll(benchmark::State& state)
{
    OpenInventory inventory;
    auto& list = inventory.Get<UIScrollView>("itemsScroll");
    // Keeps its own step between calls. The amount rises from 1/99 at step 1 to 1 at step 99, then
    // step 100 jumps back to 0.
    auto next = [&, step = 0]() mutable {
        list.SetDragAmount(0, static_cast<float>(++step % 100) / 99);
        inventory.Frames();
    };
    // One whole pass through the list before counting, so that objects made on the first pass
    // don't appear among the new ones.
    for (int step = 0; step < 100; ++step) next();
    const std::size_t before = inventory.Objects();
    for (auto _ : state) next();
    state.counters["new objects"] = static_cast<double>(inventory.Objects() - before);
}
BENCHMARK(Scroll)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();

// A list of 50 and of 1,000 rows in a scroll view, with cells only for what is seen: opening it, a frame in which it
// scrolls by about a row, and a change of its rows. The reference opens it with a cell for each row.
#include "ui/layout/cell_list.h"
#include "ui/widget/carousel_list.h"
#include "ui/widgets.h"
#include "ui/window_stage.h"

#include <benchmark/benchmark.h>

#include <numeric>

using namespace yondel;

namespace {

std::string CellText()
{
    std::string text = R"({ "components": [ { "type": "UILabel", "width": 880, "height": 76, "fitsCollider": true },
        { "type": "BoxCollider" }, { "type": "UIButton" }, { "type": "UIDragForwarder" },
        { "type": "CarouselTableVerticalCell" } ], "children": [
        { "components": [ { "type": "UITexture", "plain": true, "width": 880, "height": 76 } ] })";
    // Each pass adds one child behind the background, so its text begins with a comma.
    for (const char* x : {"-300", "0", "300"})
        text += std::string(R"(, { "position": [)") + x +
                R"(, 0, 0], "components": [ { "type": "UILabel", "text": "72", "width": 280, "height": 40 } ] })";
    return text + "] }";
}

// The benchmark's argument gives the number of rows, 50 or 1,000, numbered from 0. The region is
// 800 high and a cell 76, so about ten cells are seen at once.
struct ListStage : WindowStage {
    explicit ListStage(const benchmark::State& state) : rows(static_cast<std::size_t>(state.range(0)))
    {
        Make(R"({ "components": [ { "type": "UIPanel", "clipping": "Soft", "region": [0, 0, 900, 800] },
            { "type": "UIScrollView" } ], "children": [ { "id": "table", "components": [ { "type": "UITable", "columns": 1 },
            { "type": "CarouselTableView" } ] } ] })");
        table = &Get<CarouselTableView>("table");
        std::iota(rows.begin(), rows.end(), 0);
        // Runs a frame with the empty table, so that the first frame measured later isn't the
        // scene's first.
        Frame();
    }
    void Frame()
    {
        Frames();
        // Asks for the layers too, so the cost of getting them counts as part of a frame.
        benchmark::DoNotOptimize(scene.Service<UIScreen>().Layers());
    }
    static void Show(UILabel& label, int row) { label.SetText("Hero " + std::to_string(row)); }

    std::vector<int> rows;
    Ref<CarouselTableView> table;
    Template<UILabel> cell{ObjectTemplate::Parse(CellText(), "cell")};
};

/// Measures `fill` and the first frame, each time in a new scene. Making and destroying the scene isn't counted.
template <class Fill> void OpenEachTime(benchmark::State& state, Fill fill)
{
    for (auto _ : state) {
        state.PauseTiming();
        auto stage = std::make_unique<ListStage>(state);
        state.ResumeTiming();
        fill(*stage);
        stage->Frame();
        state.PauseTiming();
        // The stage has to be destroyed while the timer is paused; left to the end of the scope,
        // its destruction would be timed.
        stage.reset();
        state.ResumeTiming();
    }
}

void OpenWithACellForEach(benchmark::State& state)
{
    OpenEachTime(state, [](ListStage& stage) {
        CellList<UILabel>().Fill(&stage.table->Table(), stage.cell, stage.rows, ListStage::Show);
    });
}

void Open(benchmark::State& state)
{
    // One list object serves all the stages, and each Fill gives it the table of a new one.
    CarouselList<UILabel, int> cells;
    OpenEachTime(state, [&](ListStage& stage) { cells.Fill(stage.table, stage.cell, stage.rows, ListStage::Show); });
}

void Throw(benchmark::State& state)
{
    ListStage stage(state);
    CarouselList<UILabel, int> cells;
    cells.Fill(stage.table, stage.cell, stage.rows, ListStage::Show);
    auto& view = *stage.table->object.Above<UIScrollView>();
    float step = 90;
    for (auto _ : state) {
        // Turns back at either end before moving, so that the list doesn't stand still there. A
        // step of 90 is a bit more than a cell's height of 76.
        if (view.DragAmount().y >= 1) step = -90;
        if (view.DragAmount().y <= 0) step = 90;
        view.MoveRelative({0, step});
        stage.Frame();
    }
}

void Change(benchmark::State& state)
{
    ListStage stage(state);
    CarouselList<UILabel, int> cells;
    cells.Fill(stage.table, stage.cell, stage.rows, ListStage::Show);
    for (auto _ : state) {
        // The rows are the same each time, so this measures a refill in which neither their number
        // nor their text changes.
        cells.Refill(stage.table, stage.cell, stage.rows, ListStage::Show);
        stage.Frame();
    }
}

// Two sizes, to show how far the time grows with the number of rows.
BENCHMARK(OpenWithACellForEach)->Arg(50)->Arg(1000)->Unit(benchmark::kMicrosecond);
BENCHMARK(Open)->Arg(50)->Arg(1000)->Unit(benchmark::kMicrosecond);
BENCHMARK(Throw)->Arg(50)->Arg(1000)->Unit(benchmark::kMicrosecond);
BENCHMARK(Change)->Arg(50)->Arg(1000)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();

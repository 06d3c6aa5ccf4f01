// A list of 500 cells in a scroll view, each with a picture, three texts and a button: a frame in which nothing
// changes, one in which the player drags the list, and one that fills in a text and lays the list out. Also a frame
// while such a list of 5,000 cells is inactive, and one without any widgets.
#include "engine/graphics/draw_list.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_stage.h"
#include "engine/ui/ui_table.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

class ListStage : public UIStage {
public:
    explicit ListStage(int cells)
    {
        if (cells == 0) return;
        std::string text = R"({ "components": [ { "type": "UIPanel", "clipping": "Soft", "region": [0, 0, 900, 800] },
            { "type": "UIScrollView" } ], "children": [ { "id": "table", "components": [ { "type": "UITable", "columns": 1 } ],
            "children": [)";
        for (int i = 0; i < cells; ++i) {
            text +=
                R"({ "components": [ { "type": "UITexture", "plain": true, "width": 880, "height": 76, "fitsCollider": true },
                { "type": "BoxCollider" }, { "type": "UIButton" }, { "type": "UIDragForwarder" } ], "children": [)";
            for (const char* x : {"-300", "0", "300"})
                text +=
                    std::string(R"({ "position": [)") + x +
                    R"(, 0, 0], "components": [ { "type": "UILabel", "text": "Hero 72", "width": 280, "height": 40, "depth": 1 } ] },)";
            text.back() = ' ';
            text += "] },";
        }
        text.back() = ' ';
        Make(text + "] } ] }");
        Frames(3);
    }
    void Frame()
    {
        Frames();
        benchmark::DoNotOptimize(scene.Service<UIScreen>().Layers());
    }
};

void Unchanged(benchmark::State& state)
{
    ListStage stage(static_cast<int>(state.range(0)));
    for (auto _ : state) stage.Frame();
}
BENCHMARK(Unchanged)->Arg(0)->Arg(500)->Unit(benchmark::kMicrosecond);

void Closed(benchmark::State& state)
{
    ListStage stage(5000);
    for (Transform* root : stage.scene.Roots()) root->object.SetActive(false);
    for (auto _ : state) stage.Frame();
}
BENCHMARK(Closed)->Unit(benchmark::kMicrosecond);

void Dragged(benchmark::State& state)
{
    ListStage stage(500);
    Vec2 finger{720, 540};
    stage.Down(finger);
    float step = 3;
    for (auto _ : state) {
        finger.y += step;
        if (finger.y < 200 || finger.y > 900) step = -step;
        stage.Move(finger);
        stage.Frame();
    }
}
BENCHMARK(Dragged)->Unit(benchmark::kMicrosecond);

void TextAndLayout(benchmark::State& state)
{
    ListStage stage(500);
    auto& table = stage.Get<UITable>("table");
    auto& label = *table.object.FirstBelow<UILabel>();
    int count = 0;
    for (auto _ : state) {
        label.SetText(std::to_string(++count));
        table.Reposition();
        stage.Frame();
    }
}
BENCHMARK(TextAndLayout)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace engine

BENCHMARK_MAIN();

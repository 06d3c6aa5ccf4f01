// A scrolled list of 500 cells: placing one of its texts, making the whole list anew, and a frame in which nothing
// changed, against an empty frame.
#include "engine/graphics/display.h"
#include "engine/graphics/graphics.h"
#include "engine/graphics/sprite.h"
#include "engine/graphics/text_layout.h"
#include "engine/graphics/texture.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

constexpr Rect view{0, 0, 1280, 720};

void PlaceText(benchmark::State& state)
{
    for (auto _ : state) {
        const TextLayout layout("[FFD040]Hero[-] 旅の仲間 lv. 72", {.size = 24}, {300, 30});
        benchmark::DoNotOptimize(layout.Size());
    }
}
BENCHMARK(PlaceText);

void FillList(DrawList& list)
{
    static const auto texture = std::make_shared<Texture>(Image(64, 64, {0.3f, 0.4f, 0.6f}));
    static const TextLayout name("[FFD040]Hero[-] 旅の仲間 lv. 72", {.size = 24}, {300, 30});
    const Sprite sprite{{0, 0, 64, 64}, 8, 8, 8, 8};
    for (int i = 0; i < 500; ++i) {
        const float top = 720 - static_cast<float>(i) * 80;
        list.Add({.texture = texture}, SlicedSprite({100, top - 76, 1180, top}, sprite, *texture));
        list.Add({.texture = texture, .depth = 1}, Rect{110, top - 70, 174, top - 6});
        for (const float x : {200.0f, 500.0f, 800.0f}) DrawText(list, {.depth = 2}, name, {}, {x, top - 20});
    }
}

void MakeList(benchmark::State& state)
{
    DrawList list;
    for (auto _ : state) {
        list.Clear();
        FillList(list);
    }
    state.counters["quads"] = static_cast<double>(list.Size());
}
BENCHMARK(MakeList)->Unit(benchmark::kMicrosecond);

void DrawFrame(benchmark::State& state)
{
    const auto display = OpenPicture(1280, 720);
    Graphics& graphics = display->Device();
    DrawList list;
    if (state.range(0) == 1) FillList(list);
    const Layer layer{&list, {{0, 1000}}, 1, Clip{{100, 60, 1180, 660}}};
    for (auto _ : state) {
        graphics.Clear(*graphics.Screen(), {});
        graphics.Draw(*graphics.Screen(), view, {&layer, 1});
        benchmark::DoNotOptimize(graphics.Pixels(*graphics.Screen())); // waits until all is drawn
    }
}
BENCHMARK(DrawFrame)->ArgName("list")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace engine

BENCHMARK_MAIN();

// A scrolled list of 500 cells: placing one of its texts, making the whole list anew, and a frame in which nothing
// changed, against an empty frame. Also the first drawing of a picture from a file, with the memory that it takes
// before and after (a software driver's copy counts), and a film.
#include "soft_picture.h"

#include "engine/asset_file.h"
#include "engine/graphics/display.h"
#include "engine/graphics/graphics.h"
#include "engine/graphics/sprite.h"
#include "engine/graphics/text_layout.h"
#include "engine/graphics/texture.h"
#include "engine/movie/movie.h"
#include "engine/platform/files.h"
#include "engine/sound/audio_output.h"

#include <benchmark/benchmark.h>
#include <filesystem>
#include <malloc.h>

namespace engine {
namespace {

constexpr Rect view{0, 0, 1280, 720};

// The layout is built anew in each pass, so the whole placing of the text is timed. Handing its
// size to DoNotOptimize makes the result count as used.
void PlaceText(benchmark::State& state)
{
    for (auto _ : state) {
        const TextLayout layout("[FFD040]Hero[-] 旅の仲間 lv. 72", {.size = 24}, {300, 30});
        benchmark::DoNotOptimize(layout.Size());
    }
}
BENCHMARK(PlaceText);

// The texture and the layout are static: the first call makes them and later calls only add to the
// list, so MakeList measures the adding and not the layout of 1,500 texts.
void FillList(DrawList& list)
{
    static const auto texture = std::make_shared<Texture>(Image(64, 64, {0.3f, 0.4f, 0.6f}));
    static const TextLayout name("[FFD040]Hero[-] 旅の仲間 lv. 72", {.size = 24}, {300, 30});
    const Sprite sprite{{0, 0, 64, 64}, 8, 8, 8, 8};
    for (int i = 0; i < 500; ++i) {
        // Rows are 80 apart and 76 high, which leaves gaps of 4: row 0 spans 644 to 720, row 1
        // spans 564 to 640.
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
        // Without this the list would grow by 500 rows in each pass, and the counter would no
        // longer show the size of one list.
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
    // Argument 1 fills the list, 0 leaves it empty for the reference. This happens before the
    // loop, so each pass draws the same list.
    if (state.range(0) == 1) FillList(list);
    const Layer layer{&list, {{0, 1000}}, 1, Clip{{100, 60, 1180, 660}}};
    for (auto _ : state) {
        graphics.Clear(*graphics.Screen(), {});
        graphics.Draw(*graphics.Screen(), view, {&layer, 1});
        benchmark::DoNotOptimize(graphics.Pixels(*graphics.Screen())); // waits until all is drawn
    }
}
BENCHMARK(DrawFrame)->ArgName("list")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

void DrawPictureFirst(benchmark::State& state)
{
    const auto display = OpenPicture(16, 16);
    Graphics& graphics = display->Device();
    // Reading the pixels back ends the drawing before the lambda returns, so the time and the
    // memory taken next are complete.
    const auto draw = [&](const std::shared_ptr<Texture>& texture) {
        DrawList list;
        list.Add({.texture = texture}, Rect{0, 0, 16, 16});
        const Layer layer{&list};
        graphics.Draw(*graphics.Screen(), {0, 0, 16, 16}, {&layer, 1});
        benchmark::DoNotOptimize(graphics.Pixels(*graphics.Screen()));
    };
    // The first number covers blocks inside the heap, the second those that malloc maps
    // separately, as it usually does with large ones such as a picture's pixels.
    const auto heap = [] { return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd); };
    const std::string file = SoftPicture(static_cast<int>(state.range(0)));
    for (auto _ : state) {
        state.PauseTiming();
        draw(Texture::White()); // so that the device frees the last picture
        const double before = heap();
        // Loading runs while the clock is stopped, so only the first drawing is timed. The texture
        // must be new in each pass, because one kept from the last pass would already have been
        // drawn.
        const auto texture = std::dynamic_pointer_cast<Texture>(ReadAssetFile("map.png", file, {}));
        state.counters["loaded_MB"] = (heap() - before) / 1e6;
        state.ResumeTiming();
        draw(texture);
        state.PauseTiming();
        state.counters["drawn_MB"] = (heap() - before) / 1e6;
        state.ResumeTiming();
    }
}
// The count is fixed because paused work does not add to the time by which the library chooses its
// number of passes.
BENCHMARK(DrawPictureFirst)->Arg(512)->Arg(1024)->Arg(4096)->Iterations(10)->Unit(benchmark::kMillisecond);

/// What a film of 1920 x 1080 costs the main thread for each picture.
void DrawFilm(benchmark::State& state)
{
    constexpr int width = 1920, height = 1080, pictures = 30;
    const auto file = std::filesystem::temp_directory_path() / "yondel_drawing_bench.y4m";
    // In 4:2:0 a picture takes 3/2 bytes for each pixel, here 1920 x 1080 x 3/2 = 3,110,400 bytes.
    // Each picture is filled with one value of its own, from 0 to 29 x 8 = 232.
    std::string film = "YUV4MPEG2 W1920 H1080 F30:1 Ip A1:1 C420\n";
    for (int i = 0; i < pictures; ++i)
        film += "FRAME\n" + std::string(width * height * 3 / 2, static_cast<char>(i * 8));
    WriteFile(file, film);
    const auto display = OpenPicture(width, height);
    Graphics& graphics = display->Device();
    AudioOutput output(AudioOutput::Target::Memory);
    const auto movie = OpenMovie(file, output);
    while (!movie->Picture()) movie->Advance(0);
    for (auto _ : state) {
        movie->Advance(1.0f / 30);
        DrawList list;
        list.Add({.texture = movie->Picture()}, Rect{0, 0, width, height});
        const Layer layer{&list};
        graphics.Draw(*graphics.Screen(), {0, 0, width, height}, {&layer, 1});
        // Reading back waits for the drawing, which is not the cost sought here, but it keeps
        // unfinished work from spilling into the next pass.
        state.PauseTiming();
        benchmark::DoNotOptimize(graphics.Pixels(*graphics.Screen()));
        state.ResumeTiming();
    }
    std::filesystem::remove(file);
}
// 25 passes of 1/30 s play about 0.83 s of a film of 1 s, so the loop stops before the film ends.
BENCHMARK(DrawFilm)->Iterations(25)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace engine

BENCHMARK_MAIN();

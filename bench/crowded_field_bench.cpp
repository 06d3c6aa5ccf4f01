// One frame of the sample field with 50 other players on the move and the menu open, without drawing: messages,
// routines, characters, interface, and the lists of what would be drawn. The reference is the same field without the
// players.
#include "testworld/field/objects_world.h"
#include "testworld/playing.h"

#include "engine/graphics/drawing.h"
#include "engine/graphics/recording_graphics.h"
#include "engine/main_queue.h"
#include "engine/platform/random.h"
#include "engine/ui/ui_screen.h"

#include <benchmark/benchmark.h>

namespace yondel {
namespace {

class Traveller : public Playing {
public:
    void Measure(benchmark::State& state)
    {
        using Clock = std::chrono::steady_clock;
        constexpr float frame = 1.0f / 30, leg = 2;
        constexpr std::uint32_t first = 300;
        const auto players = static_cast<std::uint32_t>(state.range(0));
        EnterField();
        Random random(1);
        const auto anywhere = [&] { return vector3_struct{random.Range(-6.0f, 6.0f), 0, random.Range(2.0f, 14.0f)}; };
        std::vector<vector3_struct> places;
        A2C_area_pop_player arrivals;
        for (std::uint32_t i = 0; i < players; ++i) {
            const vector3_struct& place = places.emplace_back(anywhere());
            arrivals.another.push_back(
                world.Piece<ObjectsWorld>().Player(first + i, "Corin", {place.x, place.y, place.z}));
        }
        world.area.Send(arrivals);
        Wait(10);
        Tap("OnClickGameMenu");
        Wait(2);

        auto& device = dynamic_cast<RecordingGraphics&>(stage->scene.Service<Drawing>().Device());
        Clock::duration longest{};
        float untilLeg = 0;
        for (auto _ : state) {
            if ((untilLeg -= frame) < 0) {
                untilLeg = leg;
                A2C_block_move_notfiy moves;
                const auto arrival = static_cast<std::uint64_t>(clock.now.milliseconds) + 1900;
                for (std::uint32_t i = 0; i < players; ++i) {
                    const vector3_struct from = std::exchange(places[i], anywhere());
                    moves.moves.push_back({first + i, arrival, {from, places[i]}});
                }
                world.area.Send(moves);
                WaitForPosted(std::chrono::milliseconds(20));
            }
            clock.Pass(TimeSpan{static_cast<std::int64_t>(frame * 1000)});
            const auto start = Clock::now();
            stage->Frames(1, frame);
            benchmark::DoNotOptimize(stage->scene.Service<UIScreen>().Layers().size());
            const auto took = Clock::now() - start;
            state.SetIterationTime(std::chrono::duration<double>(took).count());
            longest = std::max(longest, took);
            device.calls = {};
        }
        state.counters["longest_ms"] = std::chrono::duration<double, std::milli>(longest).count();
    }

private:
    void TestBody() override {}
};

void CrowdedField(benchmark::State& state) { Traveller().Measure(state); }
BENCHMARK(CrowdedField)->Arg(0)->Arg(50)->Iterations(600)->UseManualTime()->Unit(benchmark::kMillisecond);

} // namespace
} // namespace yondel

BENCHMARK_MAIN();

// Enters an area with 40 objects and 20 other players, from the server's message to the client's answer, without
// drawing. Counters: the longest frame, and how much the heap has grown since the second entry.
#include "testworld/field/objects_world.h"
#include "testworld/playing.h"

#include "engine/graphics/drawing.h"
#include "engine/graphics/recording_graphics.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

namespace yondel {
namespace {

class Traveller : public Playing {
public:
    void Measure(benchmark::State& state)
    {
        using Clock = std::chrono::steady_clock;
        using Milliseconds = std::chrono::duration<double, std::milli>;
        EnterField();
        // The list behind this reference grows as the client's answers come in. The loop below
        // compares its size before and after to learn when an entry is complete.
        const auto& ends = Watch<C2A_end_area_initialize>();
        Clock::duration longest{};
        std::size_t heap = 0;
        for (auto _ : state) {
            const std::size_t before = ends.size();
            // The number of answers so far picks the block, so that each entry leads into the
            // other one: 0 answers give block 2, 1 gives block 1, 2 gives block 2 again.
            world.area.Send(Crowded(1 + (before + 1) % 2));
            Clock::duration whole{};
            for (int frames = 0; ends.size() == before; ++frames) {
                if (frames > 1000) return state.SkipWithError("no answer");
                const auto start = Clock::now();
                Wait(0); // runs one frame, after the servers' answers have arrived
                whole += Clock::now() - start;
                longest = std::max(longest, Clock::now() - start);
            }
            // Only the time spent inside frames counts, not the building of the message. The
            // library wants seconds, hence the division.
            state.SetIterationTime(Milliseconds(whole).count() / 1000);
            Wait(10);
            // The recorded drawing calls are emptied after each entry, or they would pile up and
            // count as growth of the heap.
            dynamic_cast<RecordingGraphics&>(stage->scene.Service<Drawing>().Device()).calls = {};
            // The baseline is taken when two entries are through and both blocks have been visited
            // once. What the first visits load for good is thus left out of the growth.
            if (ends.size() == 2) heap = mallinfo2().uordblks;
        }
        state.counters["longest_frame_ms"] = Milliseconds(longest).count();
        state.counters["heap_growth_kB"] =
            (static_cast<double>(mallinfo2().uordblks) - static_cast<double>(heap)) / 1000;
    }

private:
    void TestBody() override {}
    A2C_area_initialize Crowded(std::size_t block)
    {
        const ObjectsWorld& meadow = world.Piece<ObjectsWorld>();
        A2C_area_initialize area = world.lastArea;
        block_data_struct& data = area.areas.blocks.at(block - 1);
        // Each object must carry the id of the block that is entered, one's own character
        // included, so the position it was made with is corrected here.
        const auto putIn = [&](blockobject_struct& object) { object.baseinformatin.position.blockid = data.blockid; };
        putIn(area.self.displayinfo.blockobject);
        data.blockobjects.clear();
        for (std::uint32_t i = 0; i < 60; ++i) {
            // Rows of ten, two apart: object 47 stands at x = 7 * 2 - 9 = 5 and z = 4 * 2 = 8. Of
            // the first forty, even numbers are monsters and odd ones NPCs.
            const vector3_direction_struct place{static_cast<float>(i % 10) * 2 - 9, 0, static_cast<float>(i / 10) * 2};
            if (i < 40)
                putIn(data.blockobjects.emplace_back(
                    i % 2 ? meadow.Npc(300 + i, place) : meadow.Monster(300 + i, place)));
            else
                putIn(area.another.emplace_back(meadow.Player(300 + i, "Corin", place)).displayinfo.blockobject);
        }
        return area;
    }
};

void AreaEntry(benchmark::State& state) { Traveller().Measure(state); }
BENCHMARK(AreaEntry)->Iterations(12)->UseManualTime()->Unit(benchmark::kMillisecond);

} // namespace
} // namespace yondel

BENCHMARK_MAIN();

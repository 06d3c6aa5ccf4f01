// The sample field with 200 other players and their yondels, and the menu open, without drawing: messages, routines,
// characters, interface, and the lists of what would be drawn. The time is that of a frame while all of them walk, and
// the reference is the same field without them. Counters: the longest frame while they arrive, walk, change their
// clothes, talk and leave, and how much memory one of them takes.
#include "testworld/field/objects_world.h"
#include "testworld/playing.h"

#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "net/connection.h"

#include "engine/background.h"
#include "engine/graphics/drawing.h"
#include "engine/graphics/recording_graphics.h"
#include "engine/platform/random.h"
#include "engine/ui/ui_screen.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

namespace yondel {
namespace {

class Traveller : public Playing {
public:
    void Measure(benchmark::State& state)
    {
        const auto players = static_cast<std::uint32_t>(state.range(0));
        EnterField();
        const double before = Heap();
        A2C_area_pop_player arrivals;
        for (std::uint32_t id = first; id < first + players; ++id) {
            const vector3_struct& place = places.emplace_back(Anywhere());
            auto& player = arrivals.another.emplace_back(Player(id, {place.x, place.y, place.z}));
            player.yondelinfo.main_body = world.lastArea.self.yondelinfo.main_body_code;
        }
        world.area.Send(arrivals);
        Play(state, "arrival_ms", players * 0.6f + 5);
        const auto& field = *FieldManager::GetInstance();
        if (field.YondelList.size() <= players) return state.SkipWithError("not all yondels are there");
        if (players) state.counters["kB_each"] = (Heap() - before) / players / 1000;
        Tap("OnClickGameMenu");
        Wait(2);

        float untilLeg = 0;
        double longest = 0;
        for (auto _ : state) {
            if ((untilLeg -= frame) < 0) {
                untilLeg = 2;
                Walk(players);
            }
            const double took = OneFrame();
            state.SetIterationTime(took / 1000);
            longest = std::max(longest, took);
        }
        state.counters["walk_ms"] = longest;

        for (std::uint32_t id = first; id < first + players; ++id)
            world.area.Send(A2C_update_avatar{id, Player(id + 1, {}).displayinfo.displayercharacter});
        Play(state, "clothes_ms", 10);
        for (std::uint32_t id = first; id < first + players; ++id) world.area.Send(A2C_blockobject_talk{id, 1});
        Play(state, "talk_ms", 10);
        A2C_block_remove_objects leavers;
        for (std::uint32_t id = first; id < first + players; ++id) leavers.objectid.push_back(id);
        world.area.Send(leavers);
        Play(state, "leave_ms", 5);
        if (players) state.counters["kB_left"] = (Heap() - before) / 1000;
    }

private:
    static constexpr float frame = 1.0f / 30;
    static constexpr std::uint32_t first = 300;

    field_another_playerinformation_struct Player(std::uint32_t id, vector3_direction_struct place)
    {
        return world.Piece<ObjectsWorld>().Player(id, "Corin", place);
    }
    vector3_struct Anywhere() { return {random.Range(-6.0f, 6.0f), 0, random.Range(2.0f, 14.0f)}; }
    void Walk(std::uint32_t players)
    {
        A2C_block_move_notfiy moves;
        const auto arrival = static_cast<std::uint64_t>(clock.now.milliseconds) + 1900;
        for (std::uint32_t i = 0; i < players; ++i) {
            const vector3_struct from = std::exchange(places[i], Anywhere());
            moves.moves.push_back({first + i, arrival, {from, places[i]}});
        }
        world.area.Send(moves);
    }
    /// Returns how many milliseconds the frame has taken.
    double OneFrame()
    {
        using Clock = std::chrono::steady_clock;
        clock.Pass(TimeSpan{static_cast<std::int64_t>(frame * 1000)});
        world.Update();
        WaitForBackground(std::chrono::seconds(1));
        WaitForArrivals();
        const auto start = Clock::now();
        stage->Frames(1, frame);
        benchmark::DoNotOptimize(stage->scene.Service<UIScreen>().Layers().size());
        const auto took = Clock::now() - start;
        dynamic_cast<RecordingGraphics&>(stage->scene.Service<Drawing>().Device()).calls = {};
        return std::chrono::duration<double, std::milli>(took).count();
    }
    void Play(benchmark::State& state, const char* counter, float seconds)
    {
        double longest = 0;
        for (; seconds > 0; seconds -= frame) longest = std::max(longest, OneFrame());
        state.counters[counter] = longest;
    }
    static double Heap() { return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd); }

    void TestBody() override {}

    Random random{1};
    std::vector<vector3_struct> places;
};

void CrowdedField(benchmark::State& state) { Traveller().Measure(state); }
BENCHMARK(CrowdedField)->Arg(0)->Arg(200)->Iterations(600)->UseManualTime()->Unit(benchmark::kMillisecond);

} // namespace
} // namespace yondel

BENCHMARK_MAIN();

// Raises an event, compared with a plain call; runs a frame in which 10,000 routines wait; and plans paths on a map of
// 700 m with 4,000 obstacles and a long wall, compared with a step on a planned path.
#include "engine/scene.h"
#include "engine/world/navigation.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

struct Counter : Tracked {
    [[gnu::noinline]] void Count(int by) { sum += by; }
    long sum = 0;
};

void PlainCall(benchmark::State& state)
{
    Counter counter[3];
    for (auto _ : state) {
        for (Counter& c : counter) c.Count(1);
        benchmark::DoNotOptimize(counter);
    }
}
BENCHMARK(PlainCall);

void RaiseEvent(benchmark::State& state)
{
    Counter counter[3];
    Event<int> event;
    for (Counter& c : counter) event.Add<&Counter::Count>(c);
    for (auto _ : state) {
        event(1);
        benchmark::DoNotOptimize(counter);
    }
}
BENCHMARK(RaiseEvent);

class Waiter : public Component {
public:
    Routine Wait() { co_await Seconds(1e9f); }
};

void WaitingRoutines(benchmark::State& state)
{
    Scene scene;
    Waiter& waiter = scene.Create("waiter").Add<Waiter>();
    for (int i = 0; i < 10000; ++i) waiter.StartRoutine(waiter.Wait());
    for (auto _ : state) scene.Frame(0.01f);
}
BENCHMARK(WaitingRoutines)->Unit(benchmark::kMicrosecond);

void AddBlock(Mesh& mesh, Vec3 center, Vec3 size)
{
    const auto first = static_cast<std::uint32_t>(mesh.points.size());
    for (const Vec3& point : Mesh::Cube()->points) mesh.points.push_back(center + point * size);
    for (const std::uint32_t corner : Mesh::Cube()->corners) mesh.corners.push_back(first + corner);
}

/// A scene with a map of 700 m, whose wall is open at its east end, and a platform that no path leads to.
Scene& WideMap()
{
    static const auto scene = [] {
        NavMeshData data;
        data.mesh = std::make_shared<Mesh>();
        AddBlock(*data.mesh, {0, -0.5f, 0}, {700, 1, 700});
        AddBlock(*data.mesh, {-30, 1.5f, 0}, {640, 3, 1});
        AddBlock(*data.mesh, {0, 3, 100}, {20, 6, 20});
        for (int i = 0; i < 4000; ++i)
            AddBlock(*data.mesh, {float(i % 64 - 32) * 10.9f, 1, (float(i / 64) - 31.5f) * 10.9f}, {2, 2, 2});
        auto made = std::make_unique<Scene>();
        NavigationOf(*made).Use(data);
        return made;
    }();
    return *scene;
}

void PlanPath(benchmark::State& state, Vec3 to)
{
    const Navigation& navigation = NavigationOf(WideMap());
    std::vector<Vec3> path;
    for (auto _ : state) path = navigation.FindWay({-300, 0, -20}, to);
    state.counters["corners"] = static_cast<double>(path.size());
    state.counters["away"] = path.empty() ? -1 : HorizontalDistance(path.back(), to);
}
BENCHMARK_CAPTURE(PlanPath, Near, Vec3(-250, 0, -60))->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(PlanPath, BehindTheWall, Vec3(-300, 0, 20))->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(PlanPath, ToAPlatformWithoutPath, Vec3(0, 6, 100))->Unit(benchmark::kMicrosecond);

void StepOnAPath(benchmark::State& state)
{
    auto& agent = WideMap().Create("agent").Add<NavAgent>();
    float step = 0;
    agent.transform.SetPosition({-300, 0, -20});
    agent.SetDestination({-300, 0, 20});
    for (auto _ : state) {
        step = 0.1f - step;
        agent.transform.SetPosition({-300 + step, 0, -20});
        benchmark::DoNotOptimize(agent.NextCorner());
    }
}
BENCHMARK(StepOnAPath)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace engine

BENCHMARK_MAIN();

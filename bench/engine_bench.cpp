// Raises an event, compared with a plain call; and runs a frame in which 10,000 routines wait.
#include "engine/scene.h"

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

} // namespace
} // namespace engine

BENCHMARK_MAIN();

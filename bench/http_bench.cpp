/*
 * Times the same downloads through the engine's client and through plain curl, against a server in
 * this very process. The first argument is the number of files, the second picks small (0) or
 * large (1) ones.
 */
#include "plain_curl.h"

#include "engine/main_queue.h"
#include "engine/platform/http.h"
#include "engine/platform/loopback_http.h"

#include <benchmark/benchmark.h>
#include <thread>

// Downloads 2,000 small files and 4 large ones from this machine, by the client and by plain curl with as many
// connections.

namespace engine {
namespace {

constexpr int connections = 4;

LoopbackHttp& Server()
{
    static LoopbackHttp server;
    // A static initialiser runs once, so the answers are registered on the first call only.
    static const bool isReady = [] {
        server.Answer("/small/", {.body = std::string(20'000, 's')});
        server.Answer("/large/", {.body = std::string(20'000'000, 'l')});
        return true;
    }();
    benchmark::DoNotOptimize(isReady);
    return server;
}

std::string Address(const benchmark::State& state, int i)
{
    return Server().Url(state.range(1) ? "/large/" : "/small/") + std::to_string(i);
}

void Client(benchmark::State& state)
{
    for (auto _ : state) {
        // A new client in each pass, so no pass profits from what an earlier client had set up.
        HttpClient client({.parallel = connections});
        std::vector<HttpCall> calls;
        std::size_t done = 0;
        for (int i = 0; i < state.range(0); ++i)
            calls.push_back(
                client.Start({.url = Address(state, i)}, [&](const HttpResponse& response) { done += response.Ok(); }));
        while (done < calls.size()) { // frame by frame, as the game does
            // The wait is part of the measured time, so a result can be seen up to about 8 ms
            // late.
            std::this_thread::sleep_for(std::chrono::milliseconds(8));
            RunPosted();
        }
    }
}

void Curl(benchmark::State& state)
{
    for (auto _ : state) {
        FetchWithCurl(
            connections, static_cast<int>(state.range(0)), [&](int i) { return Address(state, i); }, [](int, auto&) {});
    }
}

// Real time is needed because much of the work is waiting, which the CPU time of this thread would
// not show.
BENCHMARK(Curl)->Args({2000, 0})->Args({4, 1})->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(Client)->Args({2000, 0})->Args({4, 1})->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
} // namespace engine

BENCHMARK_MAIN();

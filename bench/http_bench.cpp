#include "engine/main_queue.h"
#include "engine/platform/http.h"
#include "engine/platform/loopback_http.h"

#include <benchmark/benchmark.h>
#include <curl/curl.h>
#include <thread>

// 2,000 small files and 4 large ones from this machine: the client, and plain curl with as many connections.

namespace engine {
namespace {

constexpr int connections = 4;

LoopbackHttp& Server()
{
    static LoopbackHttp server;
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
        HttpClient client({.parallel = connections});
        std::vector<HttpCall> calls;
        std::size_t done = 0;
        for (int i = 0; i < state.range(0); ++i)
            calls.push_back(
                client.Start({.url = Address(state, i)}, [&](const HttpResponse& response) { done += response.Ok(); }));
        while (done < calls.size()) { // frame by frame, as the game does
            std::this_thread::sleep_for(std::chrono::milliseconds(8));
            RunPosted();
        }
    }
}

std::size_t Collect(char* bytes, std::size_t, std::size_t count, std::string* to)
{
    to->append(bytes, count);
    return count;
}

void Curl(benchmark::State& state)
{
    for (auto _ : state) {
        CURLM* multi = curl_multi_init();
        std::string bodies[connections];
        int next = 0;
        int running = 0;
        const auto start = [&](CURL* easy) {
            if (next == state.range(0)) return curl_easy_cleanup(easy);
            std::string* body = nullptr;
            curl_easy_getinfo(easy, CURLINFO_PRIVATE, &body);
            body->clear();
            curl_easy_setopt(easy, CURLOPT_URL, Address(state, next++).c_str());
            curl_multi_add_handle(multi, easy);
        };
        for (std::string& body : bodies) {
            CURL* easy = curl_easy_init();
            curl_easy_setopt(easy, CURLOPT_PRIVATE, &body);
            curl_easy_setopt(easy, CURLOPT_WRITEDATA, &body);
            curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Collect);
            start(easy);
        }
        do {
            curl_multi_perform(multi, &running);
            int left = 0;
            while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
                CURL* easy = message->easy_handle;
                curl_multi_remove_handle(multi, easy);
                start(easy);
                running = 1;
            }
            curl_multi_poll(multi, nullptr, 0, running ? 10 : 0, nullptr);
        } while (running > 0);
        curl_multi_cleanup(multi);
    }
}

BENCHMARK(Curl)->Args({2000, 0})->Args({4, 1})->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(Client)->Args({2000, 0})->Args({4, 1})->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
} // namespace engine

BENCHMARK_MAIN();

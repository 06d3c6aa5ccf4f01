/*
 * Times how long the client's bundle manager needs to fetch a set of bundles, next to curl
 * fetching the same addresses. Both benchmarks share two worlds, which are built and published on
 * first use and stay until the program ends. Every pass has to start with nothing stored, so the
 * client's bundles and curl's folder are removed while the clock is paused.
 */
#include "plain_curl.h"

#include "engine/platform/files.h"
#include "engine/text.h"
#include "resources/testing/content_stage.h"

#include <benchmark/benchmark.h>
#include <cstring>
#include <fstream>
#include <random>
#include <thread>

// A first download of content from this machine: 2,000 small bundles, and 20 large ones. The client checks and stores
// each while the game goes on at 60 frames a second. The reference is plain curl, which only writes what it gets.

namespace yondel {
namespace {

struct World {
    World(int count, std::size_t size)
    {
        // The fixed seed gives the same bytes in each run, and random bytes can hardly be
        // compressed, so about the full size has to travel.
        std::mt19937_64 random(1);
        ContentFiles files;
        for (int i = 0; i < count; ++i) {
            std::string bytes(size, '\0');
            // Fills whole groups of eight bytes; a remainder would stay zero. Both sizes in use
            // divide by eight, 20'000 into 2'500 groups.
            for (std::size_t at = 0; at + 8 <= size; at += 8) {
                const std::uint64_t next = random();
                std::memcpy(&bytes[at], &next, 8);
            }
            files.emplace(Format("Draw/D{0}/a.png", i), std::move(bytes));
            // The bundle name that belongs to the file above: Draw/D7/a.png is fetched as
            // draw/d7.common.
            names.push_back(Format("draw/d{0}.common", i));
        }
        stage.server.Publish(PackContent(files));
        if (!stage.Choose()) std::abort();
    }
    std::vector<std::string> names;
    ContentStage stage;
};

World& Made(const benchmark::State& state)
{
    // The first call builds both worlds, whichever is asked for: 40 MB in small bundles and 400 MB
    // in large ones. Callers fetch their world before the timed loop, so this doesn't count.
    static World small(2000, 20'000), large(20, 20'000'000);
    return state.range(0) ? large : small;
}

void Client(benchmark::State& state)
{
    World& world = Made(state);
    for (auto _ : state) {
        state.PauseTiming();
        AssetBundleManager::ClearAllDownloadedAssetBundle();
        state.ResumeTiming();
        const DownloadProgressData progress = AssetBundleManager::DownloadAllAssets(world.names);
        while (!progress.IsFinish()) {
            // The end is noticed only after a whole frame, so a pass may come out up to about 17
            // ms longer than the download itself.
            std::this_thread::sleep_for(std::chrono::microseconds(16'667));
            world.stage.scene.Frame(1.0f / 60);
        }
        // A finished download may still lack bundles. Without this check, failures would look like
        // speed.
        if (progress.CurrentAssetCount() != progress.MaxAssetCount) state.SkipWithError("a download failed");
    }
}

void Curl(benchmark::State& state)
{
    World& world = Made(state);
    const auto folder = world.stage.platform.device.CacheFolder() / "curl";
    for (auto _ : state) {
        std::filesystem::create_directories(folder);
        FetchWithCurl(
            4, static_cast<int>(world.names.size()),
            [&](int i) { return AssetBundleManager::BaseDownloadingURL() + world.names[static_cast<std::size_t>(i)]; },
            [&](int i, const std::string& body) {
                std::ofstream(folder / std::to_string(i), std::ios::binary) << body;
            });
        // Only the removal is left out of the time; making the folder and writing the files count.
        state.PauseTiming();
        std::filesystem::remove_all(folder);
        state.ResumeTiming();
    }
}

BENCHMARK(Curl)->Arg(0)->Arg(1)->ArgName("large")->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(2);
BENCHMARK(Client)->Arg(0)->Arg(1)->ArgName("large")->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(2);

} // namespace
} // namespace yondel

BENCHMARK_MAIN();

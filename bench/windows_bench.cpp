/*
 * Opens one window after another from published content and times each piece of main loop work on
 * its own. Windows() dumps the tree of each template, EveryWindow publishes those dumps through a
 * ContentStage, and WindowManager then opens, polls and deletes each window. The templates have to
 * be read before usesPlainTemplates is cleared.
 */
#include "client/components.h"
#include "engine/json.h"
#include "engine/ui/plain_template.h"
#include "resources/testing/content_stage.h"
#include "ui/window_stage.h"

#include <benchmark/benchmark.h>

// Every window of the client from its bundle, one after the other, each shown for a frame or two and then deleted. What
// counts is the longest frame: at 30 frames a second it may last 33 ms.

namespace yondel {
namespace {

ContentFiles Windows()
{
    // Filled by reference from the DataLoad callbacks, which therefore have to run before this
    // function returns.
    ContentFiles files;
    for (int i = 0; i < windowCount; ++i) {
        ResourcesManager::GetInstance().DataLoad(WindowIndex(i), [&](const TemplatePtr& window) {
            if (window) files.emplace(ResourcesManager::PathOf(WindowIndex(i)), window->Tree().Dump());
        });
    }
    return files;
}

void EveryWindow(benchmark::State& state)
{
    using Clock = std::chrono::steady_clock;
    RegisterComponents();
    WindowStage stage;
    ContentStage content(&stage.scene);
    content.server.Publish(PackContent(Windows()));
    if (!content.Choose()) return state.SkipWithError("no content");
    ResourcesManager::usesPlainTemplates = false;

    Clock::duration longest{};
    std::string slowest;
    int opened = 0;
    for (auto _ : state) {
        ResourceStore::Instance().Clear();
        for (int i = 0; i < windowCount; ++i) {
            const WindowIndex index{i};
            const auto frame = [&](const auto& work) {
                const auto start = Clock::now();
                work();
                if (const auto took = Clock::now() - start; took > longest) longest = took, slowest = NameOf(index);
            };
            frame([&] { WindowManager::CreateAndOpen(index); });
            // Only the scene's work is timed; the wait for posted work stays outside. The loop
            // also ends when the window is no longer active, so it does not wait for one that was
            // given up.
            while (WindowManager::IsActiveWindow(index) && !WindowManager::GetWindow(index)) {
                WaitForPosted(std::chrono::milliseconds(1));
                frame([&] { stage.scene.Frame(1.0f / 30); });
            }
            // Adds 1 only if the window exists, so a counter below windowCount shows that some did
            // not open.
            opened += WindowManager::GetWindow(index) != nullptr;
            frame([&] { stage.scene.Frame(1.0f / 30); });
            frame([&] { WindowManager::Delete(index); });
        }
    }
    state.counters["longestFrameMs"] = std::chrono::duration<double, std::milli>(longest).count();
    state.counters["windows"] = benchmark::Counter(opened, benchmark::Counter::kAvgIterations);
    state.SetLabel(slowest);
}

BENCHMARK(EveryWindow)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
} // namespace yondel

BENCHMARK_MAIN();

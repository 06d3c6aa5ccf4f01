#pragma once
#include "menus/ui_graphics_setup_window.h"

#include "engine/component.h"

namespace yondel {

/// Plays a scene to measure how well the device runs the game, and chooses the graphics settings accordingly.
class BenchmarkTester final : public Component {
public:
    enum class BenchmarkResult { Best, Good, Normal, Bad, Worst };
    using GraphicsQuality = UIGraphicsSetupWindow::GraphicsQuality;
    /// Calls `onComplete` once the player has read the result or has skipped the benchmark. A dry run changes no
    /// settings. Returns false if the master data name no scene for the benchmark.
    bool Execute(bool isDryRun, std::function<void()> onComplete);
    /// The average frame rate, which the scene's own commands set.
    float AverageFps = 0;
    BenchmarkResult GetBenchmarkResult() const;
    static GraphicsQuality GetRecommendGraphicsSettings(BenchmarkResult result);
    static std::string GetSettingLabel(GraphicsQuality quality);

private:
    Routine ExecuteBenchmarkTest(std::uint64_t scene, bool isDryRun, std::function<void()> onComplete);
    RoutineOf<bool> PlayScene(std::uint64_t scene);
    Routine ShowCommonResult(BenchmarkResult result, GraphicsQuality recommend, std::function<void()> onComplete);
    Routine RecommendStandalone(BenchmarkResult result, std::function<void()> onComplete);
};

} // namespace yondel

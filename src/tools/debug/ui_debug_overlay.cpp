/*
 * Shows memory figures and recent log lines in two boxes over the game. Show builds the overlay
 * when a box is first wanted and after that only switches the boxes. A log listener fills a short
 * queue under a mutex, and OnUpdate joins that queue into the label's text, while memory is
 * sampled on its own slower timer.
 */
#include "tools/debug/ui_debug_overlay.h"

#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/log.h"
#include "engine/scene.h"
#include "engine/ui/plain_template.h"

#include <deque>
#include <mutex>

namespace yondel {

namespace {

/// Collects the latest lines of the log from all threads.
class LatestLines {
public:
    static LatestLines& Get()
    {
        static LatestLines lines;
        return lines;
    }
    std::string Text()
    {
        const std::lock_guard lock(mutex);
        std::string text;
        for (const std::string& line : lines) text += line + "\n";
        return text;
    }

private:
    LatestLines()
    {
        AddLogListener([this](LogKind, std::string_view text) {
            constexpr std::size_t shown = 12, length = 160;
            const std::lock_guard lock(mutex);
            lines.emplace_back(Utf16Cut(text, length));
            // Dropping the oldest line keeps at most twelve, so Text stays short however much is
            // logged.
            if (lines.size() > shown) lines.pop_front();
        });
    }
    std::mutex mutex;
    std::deque<std::string> lines;
};

} // namespace

void UIDebugOverlay::Show(bool memory, bool console)
{
    const auto& windows = WindowManager::GetInstance();
    // With both flags false and no overlay yet, nothing is built and the check below returns.
    if (!GetInstance() && windows && (memory || console))
        Template<UIDebugOverlay>(PlainTemplate<UIDebugOverlay>()).Make(&windows->transform);
    const auto& overlay = GetInstance();
    if (!overlay) return;
    UIUtility::SetActive(overlay->memoryBox, memory);
    UIUtility::SetActive(overlay->consoleBox, console);
}

// The first call registers the log listener, so lines logged before the first update are kept.
// Enabling again adds no second listener, because the static object is made once.
void UIDebugOverlay::OnEnable() { LatestLines::Get(); }

void UIDebugOverlay::OnUpdate()
{
    constexpr double interval = 3;
    const Time& time = object.GetScene().time;
    const bool isRecorded = time.captureFps != 0;
    if (time.realNow >= nextSample) {
        nextSample = time.realNow + interval;
        stats.Sample();
    }
    memoryLabel->SetText(isRecorded ? "" : stats.Text());
    consoleLabel->SetText(isRecorded ? "" : LatestLines::Get().Text());
}

} // namespace yondel

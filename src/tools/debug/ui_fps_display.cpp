/*
 * Refreshes the frame rate and ping labels from FPSCounter and NetworkManager, timed by the real
 * clock. OnUpdate ends with UpdatePingTime, so the ping also stays as it was while there is no
 * counter.
 */
#include "tools/debug/ui_fps_display.h"

#include "net/network_manager.h"
#include "tools/fps_counter.h"
#include "ui/widgets.h"

#include "engine/scene.h"

namespace yondel {

namespace {
constexpr Color good{0, 1, 0, 1}, bad{1, 0, 0, 1};
}

void FPSDisplay::OnUpdate()
{
    constexpr double interval = 0.5;
    const double now = object.GetScene().time.realNow;
    const auto& counter = FPSCounter::GetInstance();
    if (now < nextUpdateTime || !counter) return;
    nextUpdateTime = now + interval;
    fpsLabel->SetText(Format("FPS:{0:f2}", counter->CurrentFps));
    // The maximum starts at the lowest float and the minimum at the highest, so this holds until
    // the counter completes its first interval.
    fpsStatsLabel->SetText(
        counter->MaxFps < counter->MinFps
            ? ""
            : Format("Max:{0:f2} Min:{1:f2} Avg:{2:f2}", counter->MaxFps, counter->MinFps, counter->AverageFps()));
    fpsStatsLabel->SetColor(good);
    UpdatePingTime();
}

void FPSDisplay::UpdatePingTime()
{
    const auto& network = NetworkManager::GetInstance();
    if (!network) return;
    // The time is in seconds: 0.0456 shows as 45.
    pingLabel->SetText(Format("Ping(ms):{0}", TruncateTo<int>(network->serverTime.PingPongTime() * 1000)));
    pingLabel->SetColor(network->IsConnect() ? good : bad);
}

} // namespace yondel

/*
 * Turns each frame's duration into a rate and averages the rates over intervals, from which the
 * current, extreme and overall values follow. SetActive adds or destroys the component itself, so
 * the results last only while it is on.
 */
#include "tools/fps_counter.h"
#include "engine/scene.h"

namespace yondel {

void FPSCounter::SetActive(bool active)
{
    if (active == Active()) return;
    Scene& scene = Scene::Current();
    if (active)
        scene.Keep(scene.Create("_fps").Add<FPSCounter>().object);
    else
        scene.DestroyNow(&GetInstance()->object);
}

void FPSCounter::OnUpdate()
{
    const float seconds = object.GetScene().time.realDelta;
    // A frame without duration would divide by zero.
    if (seconds <= 0) return;
    interval.sum += 1 / seconds;
    ++interval.frames;
    // At 0.02 seconds a frame, each adds 50 to the sum and about 25 frames fill an interval.
    if ((timeleft -= seconds) > 0) return;

    CurrentFps = interval.Mean();
    MaxFps = std::max(MaxFps, CurrentFps);
    MinFps = std::min(MinFps, CurrentFps);
    total = {total.sum + interval.sum, total.frames + interval.frames};
    interval = {0, 0};
    timeleft = updateInterval;
}

} // namespace yondel

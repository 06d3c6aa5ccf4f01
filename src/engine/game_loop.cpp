/*
 * Drives a scene from a display: the waiting input is posted first, then the scene advances by the
 * time since the last frame, then the picture is shown. Both entry points attach the display to
 * the scene's services before the first frame and take it away from Drawing after the last one.
 */
#include "engine/game_loop.h"

#include "engine/graphics/display.h"
#include "engine/graphics/drawing.h"
#include "engine/graphics/graphics.h"
#include "engine/graphics/texture.h"
#include "engine/input/raw_input.h"
#include "engine/platform/platform.h"
#include "engine/screen.h"
#include "engine/sound/audio_system.h"
#include "engine/ui/touch.h"

#include <algorithm>
#include <chrono>
#include <thread>

namespace engine {
namespace {

constexpr int fpsAway = 4;

void Attach(Scene& scene, Display& display)
{
    const auto screen = display.Device().Screen();
    SetScreenSize({screen->width, screen->height});
    scene.Service<TouchInput>();
    scene.Service<Drawing>().SetDisplay(&display);
}

} // namespace

void Play(Scene& scene, Display& display)
{
    using Clock = std::chrono::steady_clock;
    Attach(scene, display);
    scene.Service<AudioSystem>().UseSpeakers();
    struct : Tracked {
        bool over = false, isAway = false;
    } game;
    Platform::Current().onQuit.Add(game, [&game] { game.over = true; });
    Platform::Current().onPause.Add(game, [&game](bool paused) { game.isAway = paused; });

    Clock::time_point last = Clock::now();
    while (!game.over) {
        for (RawEvent& event : display.Events()) scene.Service<RawInput>().Post(std::move(event));
        const Clock::time_point now = Clock::now();
        scene.Frame(std::chrono::duration<float>(now - last).count());
        last = now;
        display.Show();
        // In the background the game runs at a low rate, enough to handle the servers' messages.
        const int target = scene.time.targetFps;
        // While paused, the rate is 4 whatever the scene asks for. LeastRate raises only a
        // positive target: a target of 30 with a least rate of 60 gives 60, but a target of 0
        // stays unlimited.
        const int fps = game.isAway ? fpsAway : target > 0 ? std::max(target, scene.Service<LeastRate>().fps) : 0;
        if (fps <= 0) continue; // no limit
        const double length = 1.0 / fps;
        // The deadline counts from `now`, taken before the frame, so the work is part of the
        // frame's length: at 50 frames a second, 15 ms of work leave 5 ms of sleep. A frame that
        // took longer doesn't sleep.
        std::this_thread::sleep_until(
            now + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(length)));
    }
    scene.Service<Drawing>().SetDisplay(nullptr);
}

void PlayFrames(Scene& scene, Display& display, int count)
{
    Attach(scene, display);
    scene.Frames(count);
    display.Show();
    scene.Service<Drawing>().SetDisplay(nullptr);
}

} // namespace engine

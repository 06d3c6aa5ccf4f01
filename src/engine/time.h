#pragma once
#include <cstdint>

namespace engine {

/// The clock of a scene, advanced once per frame.
struct Time {
    float delta = 0;       // seconds since the last frame, scaled
    float realDelta = 0;   // seconds of real time since the last frame
    float smoothDelta = 0; // `delta`, smoothed over some frames
    float fixedDelta = 0.02f;
    float scale = 1;          // 0 stops everything but real time
    float longest = 1.0f / 3; // a longer frame counts as this many seconds, before scaling
    double now = 0;
    double realNow = 0;
    std::uint64_t frame = 0;
    int targetFps = 30;
    int captureFps = 0; // when set, every frame lasts exactly 1 / captureFps
};

} // namespace engine

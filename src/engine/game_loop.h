#pragma once
#include "engine/scene.h"

namespace engine {

class Display;

/// Runs the scene's frames on this display, at the scene's target frame rate, until the player or the game quits.
void Play(Scene& scene, Display& display);

/// A lower limit for the frame rate, which code raises while it waits for frames. 0 sets no limit.
struct LeastRate final : SceneService {
    explicit LeastRate(Scene&) {}
    int fps = 0;
};

/// Runs this many frames without waiting between them, for example before a screenshot.
void PlayFrames(Scene& scene, Display& display, int count);

} // namespace engine

#pragma once
#include "engine/scene.h"

namespace engine {

class Display;

/// Runs the scene's frames on this display, at its target rate, until the player or the game ends it.
void Play(Scene& scene, Display& display);

/// The lowest frame rate, whatever the target rate, while something waits for frames.
struct LeastRate final : SceneService {
    explicit LeastRate(Scene&) {}
    int fps = 0;
};

/// Runs this many frames without waiting between them, for a picture of what they lead to.
void PlayFrames(Scene& scene, Display& display, int count);

} // namespace engine

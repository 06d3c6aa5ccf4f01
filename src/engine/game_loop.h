#pragma once
#include "engine/scene.h"

namespace engine {

class Display;

/// Runs the scene's frames on this display, at its target rate, until the player or the game ends it.
void Play(Scene& scene, Display& display);

/// Raises the frame rate to at least `fps` while something waits for frames. 0 has no effect.
struct LeastRate final : SceneService {
    explicit LeastRate(Scene&) {}
    int fps = 0;
};

/// Runs this many frames without waiting between them, for a picture of what they lead to.
void PlayFrames(Scene& scene, Display& display, int count);

} // namespace engine

#pragma once

namespace engine {

class Display;
class Scene;

/// Runs the scene's frames on this display, at its target rate, until the player or the game ends it.
void Play(Scene& scene, Display& display);

/// Runs this many frames without waiting between them, for a picture of what they lead to.
void PlayFrames(Scene& scene, Display& display, int count);

} // namespace engine

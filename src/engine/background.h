#pragma once
#include <functional>

namespace engine {

/// Runs work on one of a few threads beside the game: unpacking, decoding, checking. What comes of it goes back through
/// PostToMain. An error in it is logged.
void RunInBackground(std::function<void()> work);

} // namespace engine

#pragma once
#include <chrono>
#include <functional>

namespace engine {

/// Runs work on one of a few background threads: unpacking, decoding, checking. It hands its results back through
/// PostToMain. An exception in it is logged.
void RunInBackground(std::function<void()> work);

/// For tests: waits until all such work is done, or for this long at most.
void WaitForBackground(std::chrono::milliseconds limit);

} // namespace engine

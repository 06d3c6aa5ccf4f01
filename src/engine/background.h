#pragma once
#include <chrono>
#include <functional>

namespace engine {

/// Runs work on one of a few background threads: unpacking, decoding, checking. It hands its results back through
/// PostToMain. An exception in it is logged.
void RunInBackground(std::function<void()> work);

/// Code that works on a thread of its own keeps this object meanwhile: WaitForBackground waits until it is destroyed.
class BackgroundWork {
public:
    BackgroundWork();
    ~BackgroundWork();
    BackgroundWork(const BackgroundWork&) = delete;
};

/// For tests: waits until all background work is done. Returns false when that takes longer than the limit.
bool WaitForBackground(std::chrono::milliseconds limit);

} // namespace engine

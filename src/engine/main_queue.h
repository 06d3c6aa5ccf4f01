#pragma once
#include <chrono>
#include <functional>

namespace engine {

/// Hands a task from any thread to the main thread, which runs it at the start of its next frame, in order of posting.
void PostToMain(std::function<void()> task);

/// Runs what has been posted so far. The frame loop calls it; a test without a scene does so itself.
void RunPosted();

/// For tests of what runs on other threads: waits until something is posted, or for this long at most.
void WaitForPosted(std::chrono::milliseconds limit);
/// How long a test waits for something before it fails. A busy machine may be ten times as slow as an idle one.
inline constexpr std::chrono::minutes testPatience{2};

} // namespace engine

/*
 * Keeps tasks posted from any thread in a locked list until RunPosted runs them on the thread that
 * calls it. An exception in one task is logged and the rest still run.
 */
#include "engine/main_queue.h"

#include "engine/log.h"

#include <condition_variable>
#include <mutex>
#include <utility>
#include <vector>

namespace engine {
namespace {
struct Queue {
    std::mutex mutex;
    std::condition_variable posted;
    std::vector<std::function<void()>> tasks;
};
Queue& TheQueue()
{
    static Queue& queue = *new Queue;
    return queue;
}
} // namespace

void PostToMain(std::function<void()> task)
{
    std::lock_guard lock(TheQueue().mutex);
    TheQueue().tasks.push_back(std::move(task));
    TheQueue().posted.notify_all();
}

void RunPosted()
{
    std::vector<std::function<void()>> tasks;
    {
        std::lock_guard lock(TheQueue().mutex);
        // Swapping empties the list and frees the lock before tasks run. A task may therefore post
        // another, which waits for the next RunPosted.
        tasks.swap(TheQueue().tasks);
    }
    for (auto& task : tasks) {
        try {
            task();
        } catch (...) {
            LogCurrentError("posted task");
        }
    }
}

void WaitForPosted(std::chrono::milliseconds limit)
{
    std::unique_lock lock(TheQueue().mutex);
    // Returns at once if tasks are already waiting, and doesn't run them.
    TheQueue().posted.wait_for(lock, limit, [] { return !TheQueue().tasks.empty(); });
}

} // namespace engine

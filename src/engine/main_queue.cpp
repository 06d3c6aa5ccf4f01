#include "engine/main_queue.h"

#include "engine/log.h"

#include <mutex>
#include <utility>
#include <vector>

namespace engine {
namespace {
struct Queue {
    std::mutex mutex;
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
}

void RunPosted()
{
    std::vector<std::function<void()>> tasks;
    {
        std::lock_guard lock(TheQueue().mutex);
        tasks.swap(TheQueue().tasks);
    }
    for (auto& task : tasks) {
        try {
            task();
        } catch (...) {
            Log(LogKind::Error, "posted task: " + CurrentErrorText());
        }
    }
}

} // namespace engine

/*
 * Runs queued work on a small pool of threads that starts at first use and is joined when the
 * program ends. One mutex guards the queue, the count of busy work and the stop flag; `changed`
 * wakes the threads, `finished` those who wait for idleness. BackgroundWork objects add to the
 * same count, so waiting covers other threads too.
 */
#include "engine/background.h"

#include "engine/log.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {
namespace {

class Workers {
public:
    // The threads start in the body, when the members declared after `threads` are initialised as
    // well.
    Workers()
    {
        // Gives 2 to 4 threads: 8 cores give 4, and 0, which means unknown, gives 2.
        const unsigned count = std::clamp(std::thread::hardware_concurrency(), 3u, 5u) - 1;
        for (unsigned i = 0; i < count; ++i) threads.emplace_back([this] { Run(); });
    }
    /// Called when the program ends. Work that has not begun is dropped.
    void Stop()
    {
        {
            const std::lock_guard lock(mutex);
            stopping = true;
        }
        changed.notify_all();
        for (std::thread& thread : threads) thread.join();
    }
    void Add(std::function<void()> work)
    {
        {
            const std::lock_guard lock(mutex);
            waiting.push_back(std::move(work));
        }
        changed.notify_one();
    }
    /// Counts work on threads outside of this pool (BackgroundWork).
    void Count(int change)
    {
        const std::lock_guard lock(mutex);
        busy += change;
        finished.notify_all();
    }
    bool WaitUntilIdle(std::chrono::milliseconds limit)
    {
        std::unique_lock lock(mutex);
        return finished.wait_for(lock, limit, [this] { return waiting.empty() && busy == 0; });
    }

private:
    void Run()
    {
        std::unique_lock lock(mutex);
        while (true) {
            changed.wait(lock, [this] { return stopping || !waiting.empty(); });
            // Checked before the queue, so waiting work is dropped, while work already running is
            // finished before join returns.
            if (stopping) return;
            auto work = std::move(waiting.front());
            waiting.pop_front();
            // Raised under the same lock that empties the queue; otherwise WaitUntilIdle could see
            // no work between the two steps.
            ++busy;
            lock.unlock();
            Guard("background", work);
            work = nullptr; // destroys what the work holds while the mutex is free
            lock.lock();
            --busy;
            finished.notify_all();
        }
    }
    std::mutex mutex;
    std::condition_variable changed, finished;
    std::deque<std::function<void()>> waiting;
    std::vector<std::thread> threads;
    int busy = 0;
    bool stopping = false;
};

Workers& TheWorkers()
{
    static Workers& workers = *new Workers; // never destroyed, since other threads may use it while the program ends
    static const struct End {
        ~End() { workers.Stop(); }
    } end;
    return workers;
}

} // namespace

void RunInBackground(std::function<void()> work) { TheWorkers().Add(std::move(work)); }
BackgroundWork::BackgroundWork() { TheWorkers().Count(1); }
BackgroundWork::~BackgroundWork() { TheWorkers().Count(-1); }
bool WaitForBackground(std::chrono::milliseconds limit) { return TheWorkers().WaitUntilIdle(limit); }

} // namespace engine

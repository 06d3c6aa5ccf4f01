/*
 * Advances loading routines step by step within a time budget per frame. Add, Remove and Clear
 * only mark jobs as over, and Update erases them before it polls the rest. This lets a routine
 * change the queue during its own step.
 */
#include "core/objects/load_queue.h"

#include "engine/device_clock.h"
#include "engine/log.h"
#include "engine/routine_polling.h"

#include <algorithm>

namespace yondel {

void LoadQueue::Add(std::uint32_t id, Routine routine)
{
    Remove(id);
    jobs.push_back({id, std::move(routine)});
}

void LoadQueue::Remove(std::uint32_t id)
{
    for (Job& job : jobs) job.isOver |= job.id == id;
}

void LoadQueue::Clear()
{
    for (Job& job : jobs) job.isOver = true;
}

bool LoadQueue::Contains(std::uint32_t id) const
{
    return std::ranges::any_of(jobs, [=](const Job& job) { return job.id == id && !job.isOver; });
}

void LoadQueue::Update(float delta)
{
    jobs.remove_if([](const Job& job) { return job.isOver; });
    if (jobs.empty()) return;
    pause = std::max(pause - delta, 0.0f);
    if (pause > 0) return;
    const TimeSlice slice;
    for (Job& job : jobs) {
        if (job.isOver) continue;
        // Stays false when the step throws, so a failed routine is dropped like a finished one.
        bool goesOn = false;
        Guard("making an object", [&] { goesOn = Poll(job.routine); });
        job.isOver |= !goesOn;
        // Checked after a step, so at least one job advances in each frame that isn't paused,
        // however slow it is.
        if (slice.IsSpent()) break;
    }
}

TimeSlice::TimeSlice() : start(DeviceUptime()) {}
TimeSpan TimeSlice::Elapsed() const { return DeviceUptime() - start; }

Routine TimeSlice::Next()
{
    co_await NextFrame();
    start = DeviceUptime();
}

} // namespace yondel

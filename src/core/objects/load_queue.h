#pragma once
#include "core/common.h"

#include "engine/date_time.h"
#include "engine/routine.h"

#include <list>

namespace yondel {

/// Runs several routines at the same time, one per id, that load and build objects. All of them share a time budget for
/// each frame.
class LoadQueue {
public:
    static constexpr TimeSpan frameBudget{150};

    /// Replaces an earlier routine with the same id.
    void Add(std::uint32_t id, Routine routine);
    /// Removes the routine, which takes no further step.
    void Remove(std::uint32_t id);
    void Clear();
    bool Contains(std::uint32_t id) const;
    /// Pauses all routines for this time.
    void Rest(float seconds) { pause = seconds; }
    /// Advances each routine by one step, the oldest first, until the budget is spent. A routine that fails is logged
    /// and dropped.
    void Update(float delta);

private:
    struct Job {
        std::uint32_t id;
        Routine routine;
        bool isOver = false; // removed by the next Update, since it may be running now
    };
    std::list<Job> jobs;
    float pause = 0;
};

/// Lets a long routine share the frame's time budget: `if (slice.IsSpent()) co_await slice.Next();`
class TimeSlice {
public:
    TimeSlice();
    TimeSpan Elapsed() const;
    bool IsSpent() const { return Elapsed() > LoadQueue::frameBudget; }
    /// Continues in the next frame with a new budget.
    Routine Next();

private:
    TimeSpan start;
};

} // namespace yondel

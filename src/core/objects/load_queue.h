#pragma once
#include "core/common.h"

#include "engine/date_time.h"
#include "engine/routine.h"

#include <list>

namespace yondel {

/// Routines that load and build objects side by side, one for each id, without taking a whole frame.
class LoadQueue {
public:
    static constexpr TimeSpan frameBudget{150};

    /// Takes the place of the one that the id has.
    void Add(std::uint32_t id, Routine routine);
    /// It takes no further step.
    void Remove(std::uint32_t id);
    void Clear();
    bool Contains(std::uint32_t id) const;
    /// All of them wait so long.
    void Rest(float seconds) { pause = seconds; }
    /// One step of each, the oldest first, until the budget is spent. One that fails is logged and dropped.
    void Update(float delta);

private:
    struct Job {
        std::uint32_t id;
        Routine routine;
        bool isOver = false; // it may be running; it goes after the pass
    };
    std::list<Job> jobs;
    float pause = 0;
};

/// For a long routine: `if (slice.IsSpent()) co_await slice.Next();`
class TimeSlice {
public:
    TimeSlice();
    TimeSpan Elapsed() const;
    bool IsSpent() const { return Elapsed() > LoadQueue::frameBudget; }
    /// Begins anew in the next frame.
    Routine Next();

private:
    TimeSpan start;
};

} // namespace yondel

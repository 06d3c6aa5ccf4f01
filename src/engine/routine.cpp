#include "engine/routine.h"

#include "engine/log.h"
#include "engine/scene.h"

#include <algorithm>

namespace engine {

using detail::RunningState;
using detail::WaitKind;

namespace {
bool Ended(const RunningState& state) { return state.stopped || state.routine.Done(); }
} // namespace

bool Running::Done() const { return !state || Ended(*state); }

void Running::Stop()
{
    if (Done()) return;
    state->stopped = true;
    // A routine that is just being stepped must live until that step ends; RunStep destroys it then.
    if (!state->executing) state->routine = Routine();
}

Running RoutineScheduler::Start(Component& owner, Routine routine)
{
    if (!owner.object.Active() || owner.Life().expired()) {
        Log(LogKind::Warning, "routine not started, its object is inactive or gone: " + owner.object.name);
        return {};
    }
    auto state = std::make_shared<RunningState>();
    state->routine = std::move(routine);
    state->owner = &owner;
    ++owner.object.runningRoutines;
    running.push_back(state);
    RunStep(*state);
    return Running(state);
}

void RoutineScheduler::StopAll(const Component& owner)
{
    for (std::size_t i = 0; i < running.size(); ++i) {
        if (running[i]->owner == &owner) Running(running[i]).Stop();
    }
}

void RoutineScheduler::Forget(const Component& owner)
{
    // Most components have none, and a map has thousands that are destroyed together.
    for (std::size_t i = 0; i < running.size() && owner.object.runningRoutines > 0; ++i) {
        if (running[i]->owner != &owner) continue;
        const auto state = running[i];
        Running(state).Stop();
        --state->owner->object.runningRoutines;
        state->owner = nullptr;
    }
}

void RoutineScheduler::RunStep(RunningState& state)
{
    state.executing = true;
    const bool well = Guard("routine", [&] { state.routine.Advance(); });
    state.executing = false;
    if (!well) state.stopped = true;
    if (Ended(state)) { // frees what the routine holds, however long its handle is kept
        state.routine = Routine();
        return;
    }
    const detail::RoutineRoot& root = state.routine.Root();
    state.frame = scene.time.frame;
    state.due = (root.kind == WaitKind::RealSeconds ? scene.time.realNow : scene.time.now) + root.seconds;
}

bool RoutineScheduler::Due(const RunningState& state, Moment moment) const
{
    if (Ended(state) || state.executing) return false;
    const detail::RoutineRoot& root = const_cast<RunningState&>(state).routine.Root();
    if (moment == Moment::FixedStep) return root.kind == WaitKind::FixedStep;
    if (moment == Moment::FrameEnd) return root.kind == WaitKind::FrameEnd;
    if (root.kind == WaitKind::Other) return Ended(*root.other);
    if (state.frame >= scene.time.frame) return false;
    switch (root.kind) {
    case WaitKind::NextFrame:
        return true;
    case WaitKind::Seconds:
        return scene.time.now >= state.due - 1e-6;
    case WaitKind::RealSeconds:
        return scene.time.realNow >= state.due - 1e-6;
    case WaitKind::Condition:
        try {
            return (*root.condition)();
        } catch (...) {
            LogCurrentError("condition of a routine");
            auto& failed = const_cast<RunningState&>(state);
            failed.stopped = true;
            // Destroyed here and not in the erase_if of Step, since what it holds may start other routines.
            failed.routine = Routine();
            return false;
        }
    default:
        return false;
    }
}

void RoutineScheduler::Step(Moment moment)
{
    if (moment == Moment::Update) {
        for (std::size_t i = 0, count = running.size(); i < count; ++i) {
            const auto state = running[i];
            if (Due(*state, moment)) RunStep(*state);
        }
        // A routine that waits for another goes on in the frame in which that one ends.
        for (bool again = true; again;) {
            again = false;
            for (std::size_t i = 0; i < running.size(); ++i) {
                const auto state = running[i];
                if (Ended(*state) || state->executing || state->routine.Root().kind != WaitKind::Other) continue;
                if (Due(*state, moment)) {
                    RunStep(*state);
                    again = true;
                }
            }
        }
    } else {
        // A routine that begins to wait for this step while the step runs goes on at the next such step.
        std::vector<std::shared_ptr<RunningState>> due;
        std::ranges::copy_if(running, std::back_inserter(due), [&](const auto& state) { return Due(*state, moment); });
        for (const auto& state : due) {
            if (!Ended(*state)) RunStep(*state);
        }
    }
    std::erase_if(running, [](const auto& state) {
        if (!Ended(*state)) return false;
        if (state->owner) --state->owner->object.runningRoutines;
        return true;
    });
}

} // namespace engine

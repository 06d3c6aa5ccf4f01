#pragma once
#include "engine/routine.h"

namespace engine {

/// Drives a routine by hand, once per frame. It runs a step unless the routine waits for a callback, a condition or
/// another routine that isn't ready yet. False once the routine has ended.
inline bool Poll(Routine& routine)
{
    if (routine.Done()) return false;
    const detail::RoutineRoot& root = routine.Root();
    if (root.kind == detail::WaitKind::Condition && !(*root.condition)()) return true;
    if (root.kind == detail::WaitKind::Other && !Running(root.other).Done()) return true;
    return routine.Advance();
}

} // namespace engine

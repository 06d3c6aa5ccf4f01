#pragma once
#include "engine/routine.h"

namespace engine {

/// Drives a routine by hand, once per frame: a step, unless the answer, condition or other routine that it waits for
/// is still out. False once it has ended.
inline bool Poll(Routine& routine)
{
    if (routine.Done()) return false;
    const detail::RoutineRoot& root = routine.Root();
    if (root.kind == detail::WaitKind::Condition && !(*root.condition)()) return true;
    if (root.kind == detail::WaitKind::Other && !Running(root.other).Done()) return true;
    return routine.Advance();
}

} // namespace engine

#pragma once
#include "engine/routine.h"
#include "engine/scene.h"

namespace engine {

/// Drives a routine by hand, once per frame. It runs a step unless the routine still waits for a callback, a condition,
/// another routine or some seconds. False once the routine has ended.
inline bool Poll(Routine& routine)
{
    using detail::WaitKind;
    if (routine.Done()) return false;
    detail::RoutineRoot& root = routine.Root();
    if (root.kind == WaitKind::Condition && !(*root.condition)()) return true;
    if (root.kind == WaitKind::Other && !Running(root.other).Done()) return true;
    if (root.kind == WaitKind::Seconds && (root.seconds -= Scene::Current().time.delta) > 0) return true;
    if (root.kind == WaitKind::RealSeconds && (root.seconds -= Scene::Current().time.realDelta) > 0) return true;
    return routine.Advance();
}

} // namespace engine

#pragma once
#include "engine/log.h"
#include "engine/routine.h"

namespace yondel {

/// Awaits a routine. An exception in it is logged, and the caller goes on in the next frame, unless it was stopped
/// meanwhile. Returns whether it went well.
inline engine::RoutineOf<bool> Guarded(std::string what, engine::Routine routine)
{
    try {
        co_await routine;
        co_return true;
    } catch (...) {
        engine::LogCurrentError(what);
    }
    co_await engine::NextFrame();
    co_return false;
}

} // namespace yondel

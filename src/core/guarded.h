#pragma once
#include "engine/log.h"
#include "engine/routine.h"

namespace yondel {

/// Awaits a routine. An exception in it is logged, and the caller goes on.
inline engine::Routine Guarded(std::string what, engine::Routine routine)
{
    try {
        co_await routine;
    } catch (...) {
        engine::LogCurrentError(what);
    }
}

} // namespace yondel

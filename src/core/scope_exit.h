#pragma once
#include "engine/log.h"

#include <utility>

namespace yondel {

/// Calls a function when the scope is left, in a routine also when the routine is stopped. An exception in it is
/// logged; out of a destructor it would end the game.
template <class F> class ScopeExit {
public:
    explicit ScopeExit(F action) : action(std::move(action)) {}
    ScopeExit(const ScopeExit&) = delete;
    ~ScopeExit() { engine::Guard("end of a scope", action); }

private:
    F action;
};

} // namespace yondel

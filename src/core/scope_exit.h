#pragma once
#include <utility>

namespace yondel {

/// Calls a function when the scope is left, in a routine also when the routine is stopped.
template <class F> class ScopeExit {
public:
    explicit ScopeExit(F action) : action(std::move(action)) {}
    ScopeExit(const ScopeExit&) = delete;
    ~ScopeExit() { action(); }

private:
    F action;
};

} // namespace yondel

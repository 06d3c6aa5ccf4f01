#pragma once
#include <utility>

namespace yondel {

/// Does something however its scope is left: in a routine, also when that is stopped.
template <class F> class ScopeExit {
public:
    explicit ScopeExit(F action) : action(std::move(action)) {}
    ScopeExit(const ScopeExit&) = delete;
    ~ScopeExit() { action(); }

private:
    F action;
};

} // namespace yondel

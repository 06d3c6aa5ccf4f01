#pragma once
#include "engine/tracked.h"

namespace yondel {

/// A value that an object overrides for a while. It returns to its default when that object is gone, for whatever
/// reason.
///     Lent<bool> isEditing;                // false
///     isEditing.Set(WhileOpen(), true);    // until this window is closed or deleted
template <class T> class Lent {
public:
    /// Replaces the value of an earlier borrower.
    void Set(const engine::Tracked& borrower, T value)
    {
        borrowed = std::move(value);
        until = borrower.Life();
    }
    void GiveBack() { until.reset(); }
    const T& Value() const { return until.expired() ? standard : borrowed; }
    operator const T&() const { return Value(); }

private:
    T standard{}, borrowed{};
    std::weak_ptr<const void> until;
};

} // namespace yondel

#pragma once
#include "engine/tracked.h"

namespace yondel {

/// What somebody sets for a time: the standard again as soon as he is gone, however he goes.
///     Lent<bool> isEditing;                // false
///     isEditing.Set(WhileOpen(), true);    // until this window has closed, or is deleted
template <class T> class Lent {
public:
    /// In place of whoever has it now.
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

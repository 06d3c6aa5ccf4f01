#pragma once
#include "engine/ui/calls.h"

namespace engine {

/// Widgets of one kind report one change at a time: while one reports, changes of the others are kept and shown, but
/// not reported. So a handler that sets other widgets is not called again for them.
template <class Kind> class Reporting {
public:
    /// The widget that is reporting now, or none. Handlers that may also be called directly check it.
    static inline Ref<Kind> current;

protected:
    ~Reporting() = default;
    static void Report(Kind& widget, const Calls& calls)
    {
        if (current) return;
        struct Turn {
            ~Turn() { current = nullptr; }
        } turn;
        current = &widget;
        calls(widget.object);
    }
};

} // namespace engine

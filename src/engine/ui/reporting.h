#pragma once
#include "engine/ui/calls.h"

namespace engine {

/// Widgets of one kind tell their changes one at a time: what changes on another one of the kind while one reports is
/// kept and shown, but not told. So a handler that sets other widgets is not called again for them.
template <class Kind> class Reporting {
public:
    /// The one whose change is being told; none otherwise. Handlers that may also be called directly ask for it.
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

#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The action takes the place of all that waits for the window to have closed, and runs only the next time.
inline void OnceClosed(WindowBase& window, std::function<void()> action)
{
    window.ActionOnClosed.SetOnly(window, [action = std::move(action)](WindowBase& closed) {
        closed.ActionOnClosed.Clear();
        SafeInvoke(action);
    });
}

} // namespace yondel

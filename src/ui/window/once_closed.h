#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Runs `action` when the window has closed, only once. Replaces all other handlers of ActionOnClosed.
inline void OnceClosed(WindowBase& window, std::function<void()> action)
{
    window.ActionOnClosed.SetOnly(window, [action = std::move(action)](WindowBase& closed) {
        closed.ActionOnClosed.Clear();
        SafeInvoke(action);
    });
}

} // namespace yondel

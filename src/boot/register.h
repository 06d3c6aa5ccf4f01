#pragma once

namespace yondel {

/// Registers the windows for starting, logging in and the account with the window manager.
void RegisterBootWindows();

} // namespace yondel

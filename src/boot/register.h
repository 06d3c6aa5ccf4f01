#pragma once

namespace yondel {

/// Makes the windows of start, login and account known to the window manager.
void RegisterBootWindows();

} // namespace yondel

#pragma once

namespace yondel {

/// Makes the classes of this area known to templates and to the window manager.
void RegisterModeComponents();

} // namespace yondel

#pragma once

namespace yondel {

/// Makes the windows and cells of the modes known.
void RegisterModeComponents();

} // namespace yondel

#pragma once

namespace yondel {

/// Makes the shared windows and widgets known to templates.
void RegisterSharedUI();

} // namespace yondel

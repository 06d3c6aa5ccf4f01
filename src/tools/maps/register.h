#pragma once

namespace yondel {

/// Registers the components of the map tools, so that templates can use them. Only developer builds have them.
void RegisterMapTools();

} // namespace yondel

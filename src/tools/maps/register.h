#pragma once

namespace yondel {

/// Makes the components of the map authoring tools known to templates. Only developers' builds have them.
void RegisterMapTools();

} // namespace yondel

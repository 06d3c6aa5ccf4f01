#pragma once

namespace yondel {

/// Registers the components of maps and cameras, so that templates can use them.
void RegisterMapComponents();

} // namespace yondel

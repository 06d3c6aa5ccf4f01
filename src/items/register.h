#pragma once

namespace yondel {

/// Registers the components of items, so that templates can use them.
void RegisterItemComponents();

} // namespace yondel

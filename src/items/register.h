#pragma once

namespace yondel {

/// Makes the widgets and notices of items known to templates.
void RegisterItemComponents();

} // namespace yondel

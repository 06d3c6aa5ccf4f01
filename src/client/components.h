#pragma once

namespace yondel {

/// Makes every component of the client known to templates: each area's own list.
void RegisterComponents();

} // namespace yondel

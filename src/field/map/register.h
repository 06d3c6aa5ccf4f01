#pragma once

namespace yondel {

/// Makes the components of maps and cameras known to templates.
void RegisterMapComponents();

} // namespace yondel

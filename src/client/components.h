#pragma once

namespace yondel {

/// Makes every class known that content may name. Each area lists its own.
void RegisterAllComponents();

} // namespace yondel

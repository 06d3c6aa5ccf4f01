#pragma once

namespace yondel {

/// How a hit relates to the resistances of its target.
enum class WeakType { FlyingHit, Block, Normal, WeakElement, WeakResist, WeakBoth };

} // namespace yondel

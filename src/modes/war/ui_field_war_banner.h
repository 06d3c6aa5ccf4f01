#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Over the field of a war: how it stands.
class UIFieldWarBanner : public YondelBehaviour {};

} // namespace yondel

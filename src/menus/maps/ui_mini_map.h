#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// The small map in the corner of the field.
class UIMiniMap : public YondelBehaviour {};

} // namespace yondel

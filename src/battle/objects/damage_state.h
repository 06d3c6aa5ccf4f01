#pragma once
#include "field/objects/states/state_makers.h"

namespace yondel {

/// The flinch after a hit.
StateMaker MakeDamageState;

} // namespace yondel

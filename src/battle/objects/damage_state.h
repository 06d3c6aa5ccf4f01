#pragma once
#include "field/objects/states/state_makers.h"

namespace yondel {

/// The state for flinching after a hit.
StateMaker MakeDamageState;

} // namespace yondel

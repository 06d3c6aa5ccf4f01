#pragma once
#include "field/objects/states/state_makers.h"

namespace yondel {

/// The state for actions that a drama assigns to a character.
StateMaker MakeDramaEmotionState;

} // namespace yondel

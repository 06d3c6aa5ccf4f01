#pragma once
#include "field/objects/states/state_makers.h"

namespace yondel {

/// Plays the actions that a drama gives to one of its persons.
StateMaker MakeDramaEmotionState;

} // namespace yondel

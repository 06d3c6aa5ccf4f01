#pragma once
#include "field/effects/effect_handle.h"

namespace yondel {

/// Shows the outcome of an attempt in the middle of the screen. The window must call Clear when it closes or starts
/// again.
class ResultEffect {
public:
    enum class Outcome { Failure, Success, GreatSuccess };
    void Play(Outcome outcome);
    void Clear() { effect.Release(); }

private:
    EffectHandle effect;
};

} // namespace yondel

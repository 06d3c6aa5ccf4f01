#pragma once
#include "field/effects/effect_handle.h"

namespace yondel {

/// Shows in the middle of the screen how an attempt went. Its window clears it when it closes or starts anew.
class ResultEffect {
public:
    enum class Outcome { Failure, Success, GreatSuccess };
    void Play(Outcome outcome);
    void Clear() { effect.Release(); }

private:
    EffectHandle effect;
};

} // namespace yondel

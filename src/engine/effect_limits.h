#pragma once

namespace engine {

/// How much the effects runtime keeps at once. Set before the first effect is loaded.
struct EffectLimits {
    int maxFiles = 50;
    int maxInstances = 200;
};
inline EffectLimits effectLimits;

} // namespace engine

#include "engine/animation/curve.h"

#include <algorithm>
#include <cmath>

namespace engine {

float Curve::At(float time) const
{
    if (keys.empty()) return 0;
    const auto next = std::ranges::upper_bound(keys, time, {}, &CurveKey::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const CurveKey &from = *std::prev(next), &to = *next;
    // An endless slope marks a step.
    if (!std::isfinite(from.out) || !std::isfinite(to.in)) return from.value;
    const float span = to.time - from.time;
    const float t = (time - from.time) / span, t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * span * from.out + (3 * t2 - 2 * t3) * to.value +
        (t3 - t2) * span * to.in;
}

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue)
{
    const float slope = toTime == fromTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
    return {{{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}}};
}

} // namespace engine

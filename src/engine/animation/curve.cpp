/*
 * Evaluates curves as cubic pieces between neighbouring keys, shaped by the slopes at both ends.
 */
#include "engine/animation/curve.h"

#include <algorithm>
#include <cmath>

namespace engine {

float Curve::At(float time) const
{
    std::size_t key = 0;
    return At(time, key);
}

float Curve::At(float time, std::size_t& key) const
{
    if (keys.empty()) return 0;
    if (time < keys.front().time) return keys.front().value;
    // Written as a negation so that a NaN time also ends here and does not reach the search.
    if (!(time < keys.back().time)) return keys.back().value;
    // Searches only if the time has left the remembered piece. The checks above ensure that a key
    // follows the one found.
    if (key + 1 >= keys.size() || time < keys[key].time || time >= keys[key + 1].time)
        key = static_cast<std::size_t>(std::ranges::upper_bound(keys, time, {}, &CurveKey::time) - keys.begin()) - 1;
    const CurveKey &from = keys[key], &to = keys[key + 1];
    // An infinite slope marks a step.
    if (!std::isfinite(from.out) || !std::isfinite(to.in)) return from.value;
    const float span = to.time - from.time;
    const float t = (time - from.time) / span, t2 = t * t, t3 = t2 * t;
    // The slopes are multiplied by the span because t runs from 0 to 1. From 0 to 10 in one second
    // with slopes of 10, t = 0.3 gives 1.47 + 2.16 - 0.63 = 3.
    return (2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * span * from.out + (3 * t2 - 2 * t3) * to.value +
           (t3 - t2) * span * to.in;
}

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue)
{
    const float slope = toTime == fromTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
    return {{{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}}};
}

} // namespace engine

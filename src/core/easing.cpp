/*
 * Computes easing curves and the frame-rate independent share of a movement. Easing splits a type
 * into a family and a direction, and derives all directions from the family's curve for easing in.
 */
#include "core/easing.h"

#include <cmath>
#include <numbers>

// What remains shrinks by the same factor each frame: a share of 0.3 over two frames covers 1 -
// 0.7 * 0.7 = 0.51. Shares above 1 must not reach pow, as a negative base with a fractional
// exponent gives NaN.
float yondel::ShareIn(float seconds, float share) { return share < 1 ? 1 - std::pow(1 - share, FramesIn(seconds)) : 1; }

namespace yondel::EasingFunction {
namespace {
constexpr float pi = std::numbers::pi_v<float>;

float Bounced(float x)
{
    const auto arc = [&](float middle, float lowest) { return 7.5625f * (x - middle) * (x - middle) + lowest; };
    if (x < 1 / 2.75f) return arc(0, 0);
    if (x < 2 / 2.75f) return arc(1.5f / 2.75f, 0.75f);
    if (x < 2.5f / 2.75f) return arc(2.25f / 2.75f, 0.9375f);
    return arc(2.625f / 2.75f, 0.984375f);
}

/// The curve for easing in, from 0 to 1. Easing out is the same curve turned around.
float In(EasingType family, float x, float overshoot)
{
    switch (family) {
    case EasingType::InQuad:
        return x * x;
    case EasingType::InCubic:
        return x * x * x;
    case EasingType::InQuart:
        return x * x * x * x;
    case EasingType::InQuint:
        return x * x * x * x * x;
    case EasingType::InSine:
        return 1 - std::cos(x * pi / 2);
    case EasingType::InExp:
        // The power alone would start at about 0.001 instead of 0.
        return x == 0 ? 0 : std::exp2(10 * (x - 1));
    case EasingType::InCirc:
        return 1 - std::sqrt(1 - x * x);
    case EasingType::InBack:
        return x * x * ((overshoot + 1) * x - overshoot);
    default:
        return 1 - Bounced(1 - x);
    }
}
} // namespace

float Easing(EasingType type, float t, float totaltime, float min, float max)
{
    const int number = static_cast<int>(type);
    if (number < 0 || type > EasingType::Linear) return 0;
    const float x = totaltime != 0 ? t / totaltime : 1;
    // The types come in threes: OutCubic is 4, so its family is 3, InCubic, and its way is 1.
    const auto family = static_cast<EasingType>(number / 3 * 3);
    int way = number % 3; // 0: in, 1: out, 2: in and out
    // The bounces are listed with out before in, unlike the other families.
    if (type == EasingType::OutBounce || type == EasingType::InBounce) way = 1 - way;
    float part = x;
    if (type != EasingType::Linear) {
        if (way == 0) part = In(family, x, 1);
        if (way == 1) part = 1 - In(family, 1 - x, 1);
        if (way == 2) part = x < 0.5f ? In(family, 2 * x, 1.525f) / 2 : 1 - In(family, 2 - 2 * x, 1.525f) / 2;
    }
    return min + (max - min) * part;
}

} // namespace yondel::EasingFunction

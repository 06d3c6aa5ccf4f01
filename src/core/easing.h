#pragma once

namespace yondel::EasingFunction {

enum class EasingType {
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InSine,
    OutSine,
    InOutSine,
    InExp,
    OutExp,
    InOutExp,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
    OutBounce,
    InBounce,
    InOutBounce,
    Linear,
};

/// The value at `t`, on its way from min (at 0) to max (at totaltime). Times outside go on along the curve.
float Easing(EasingType type, float t, float totaltime, float min, float max);

} // namespace yondel::EasingFunction

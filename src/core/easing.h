#pragma once

namespace yondel {

// Many motions are given by the frame, for 60 frames a second. These keep them as quick at any other rate.

/// How many such frames so many seconds have.
constexpr float FramesIn(float seconds) { return seconds * 60; }
/// What so many seconds take of a way, when each such frame takes `share` of what is left.
float ShareIn(float seconds, float share);

} // namespace yondel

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

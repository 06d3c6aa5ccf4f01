#pragma once

namespace yondel {

// Many movements are specified per frame at 60 frames a second. These functions give them the same speed at any frame
// rate.

/// The number of frames in this time, at 60 frames a second.
constexpr float FramesIn(float seconds) { return seconds * 60; }
/// The share of the remaining distance that is covered in this time, when each frame at 60 frames a second covers
/// `share` of it.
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

/// The value at time `t`, which goes from min (at 0) to max (at totaltime). Times outside continue the curve.
float Easing(EasingType type, float t, float totaltime, float min, float max);

} // namespace yondel::EasingFunction

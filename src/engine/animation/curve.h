#pragma once
#include <vector>

namespace engine {

struct CurveKey {
    float time = 0, value = 0;
    float in = 0, out = 0; // slopes
};

/// A value over time: smooth between its keys, constant before the first and after the last.
class Curve {
public:
    std::vector<CurveKey> keys; // sorted by time
    float At(float time) const;
    /// The value at a time. The search starts at `key`, which a caller that asks for successive times keeps between
    /// calls.
    float At(float time, std::size_t& key) const;
    static Curve Constant(float value) { return {{{0, value}}}; }
    static Curve Linear(float fromTime, float fromValue, float toTime, float toValue);
};

} // namespace engine

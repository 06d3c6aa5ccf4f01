#pragma once
#include "core/common.h"

#include "engine/math.h"

#include <limits>

namespace yondel {

/// Interpolates between two vectors. The goal can be changed at any time.
class InteractiveLerp {
public:
    /// A speed with which the goal is reached in the next frame.
    static constexpr float AtOnce = std::numeric_limits<float>::max();

    explicit InteractiveLerp(Vec3 position = Vec3(0)) : Start(position), End(position) {}

    /// Stops at this position.
    void Reset(Vec3 position)
    {
        Start = End = position;
        NowTime = 1;
    }
    Vec3 Get() const { return Lerp(Start, End, NowTime); }
    /// Starts from the current position. At a `speed` of 1 the whole way takes one second.
    void Set(Vec3 end, float speed) { Set(Get(), end, speed); }
    void Set(Vec3 start, Vec3 end, float speed)
    {
        Start = start;
        End = end;
        Speed = speed;
        NowTime = 0;
    }
    /// Call in each frame. False when the goal has been reached.
    bool Update(float seconds)
    {
        if (NowTime >= 1) return false;
        NowTime = std::min(1.0f, NowTime + seconds * Speed);
        return true;
    }

    Vec3 Start, End;
    float Speed = 0, NowTime = 1;
};

} // namespace yondel

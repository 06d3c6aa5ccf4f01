#pragma once
#include "core/common.h"

#include "engine/math.h"

#include <limits>

namespace yondel {

/// A way from one vector to another that can be given a new end at any time.
class InteractiveLerp {
public:
    /// As a speed: the end is reached with the next frame.
    static constexpr float AtOnce = std::numeric_limits<float>::max();

    explicit InteractiveLerp(Vec3 position = Vec3(0)) : Start(position), End(position) {}

    /// At rest there.
    void Reset(Vec3 position)
    {
        Start = End = position;
        NowTime = 1;
    }
    Vec3 Get() const { return Lerp(Start, End, NowTime); }
    /// From where it is now. The speed is in whole ways per second.
    void Set(Vec3 end, float speed) { Set(Get(), end, speed); }
    void Set(Vec3 start, Vec3 end, float speed)
    {
        Start = start;
        End = end;
        Speed = speed;
        NowTime = 0;
    }
    /// Once per frame; false when it is at rest.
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

#pragma once
#include "core/common.h"

#include "engine/math.h"

#include <optional>
#include <vector>

namespace engine {
class Collider;
class Renderer;
} // namespace engine

// What cameras that circle around a target are made of; each uses them with its own numbers.
namespace yondel {

/// From the target to a camera that stands on this side of it, so far away.
Vec3 OrbitOffset(float horizontalAngle, float depth);

/// Where a camera of this radius has to stand so that no part of the map is between it and what it looks at; none when
/// it can stand where it wants to.
std::optional<Vec3> PullInBeforeWall(Vec3 lookAt, Vec3 wanted, float radius);

/// The speed of a drag's step that took so many seconds. Speeds are ways in a frame, at 60 frames a second.
Vec3 DragSpeed(Vec3 step, float seconds);
/// The way in so many seconds of what goes on by itself. In each frame its speed loses the share `friction`.
Vec3 Glide(Vec3& speed, float friction, float seconds);

/// Turns the positions of a drag into steps, which go on and fade after the finger has stopped.
class DragInertia {
public:
    /// The way back to the last position; none at the first.
    Vec2 StepTo(Vec2 position);
    void EndDrag() { last.reset(); }

    /// From each frame to the next so much is left of the speed, and nothing of what falls below the limit.
    struct Fading {
        float ratio, limit;
    };
    /// A step that took so many seconds.
    void Keep(Vec2 step, float seconds, Fading fading);
    Vec2 GoOn(float seconds, Fading fading);
    void Stop() { speed = Vec3(0); }
    bool IsMoving() const { return speed != Vec3(0); }

private:
    void Limit(float least);

    std::optional<Vec2> last;
    Vec3 speed{0};
};

/// Turns the positions of two fingers into steps of a zoom.
class PinchZoom {
public:
    /// So long after a step the fingers don't count as a drag.
    static constexpr float PINCHED_NON_ACTIVE_TIME = 0.3f;

    /// By how many pixels they have moved apart; none at the first step.
    std::optional<float> StepTo(Vec2 first, Vec2 second);
    void End() { LastPinchedDistance = 0; }
    void Update(float seconds) { PinchedDuration = std::max(PinchedDuration - seconds, 0.0f); }
    bool IsRecent() const { return PinchedDuration > 0; }

private:
    float LastPinchedDistance = 0, PinchedDuration = 0;
};

/// Hides the characters that stand so close to the lens that they would fill the picture.
class CloseCharacterHider {
public:
    void Update(Vec3 lens, float radius);

private:
    struct Hidden {
        Ref<Collider> collider;
        std::vector<Ref<Renderer>> renderers; // only what was seen comes back
    };
    std::vector<Hidden> hidden;
};

} // namespace yondel

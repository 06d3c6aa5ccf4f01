#pragma once
#include "core/common.h"

#include "engine/math.h"

#include <optional>

// Building blocks of cameras that circle around a target; each camera uses them with its own settings.
namespace yondel {

/// The offset from the target to a camera in this direction and distance.
Vec3 OrbitOffset(float horizontalAngle, float depth);

/// Where a camera of this radius must be so that the map doesn't hide what it looks at. Empty if nothing is in the way.
std::optional<Vec3> PullInBeforeWall(Vec3 lookAt, Vec3 wanted, float radius);

/// The speed of a drag step that took this many seconds, in units per frame at 60 frames per second.
Vec3 DragSpeed(Vec3 step, float seconds);
/// How far something moves by itself in this time. Its speed loses the share `friction` in each frame.
Vec3 Glide(Vec3& speed, float friction, float seconds);

/// Turns the positions of a drag into steps, which continue and fade after the drag has ended.
class DragInertia {
public:
    /// The way from the new position back to the last one; 0 for the first position.
    Vec2 StepTo(Vec2 position);
    void EndDrag() { last.reset(); }

    /// How the steps fade: the share of the speed that remains after each frame, and the speed below which they stop.
    struct Fading {
        float ratio, limit;
    };
    /// Stores the speed of a step that took this many seconds.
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
    /// Seconds after a zoom step in which the fingers don't count as a drag.
    static constexpr float PINCHED_NON_ACTIVE_TIME = 0.3f;

    /// How many pixels the fingers have moved apart; empty for the first step.
    std::optional<float> StepTo(Vec2 first, Vec2 second);
    void End() { LastPinchedDistance = 0; }
    void Update(float seconds) { PinchedDuration = std::max(PinchedDuration - seconds, 0.0f); }
    bool IsRecent() const { return PinchedDuration > 0; }

private:
    float LastPinchedDistance = 0, PinchedDuration = 0;
};

/// Hides characters so close to the camera that they would fill the picture, and yondels, which are as large as houses,
/// wherever they stand between the camera and the player. To be called in each frame.
void HideCloseCharacters(Vec3 lens, float radius);

} // namespace yondel

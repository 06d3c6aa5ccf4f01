/*
 * Computes turns, angles, steps and bounding boxes on top of glm. Angles go in and come out in
 * degrees and are converted to radians just for the trigonometry. UnitOf and Towards carry the
 * vector functions, and DeltaAngle the angle functions that must take the short way round.
 * Degenerate input, such as a zero vector or equal ends, is mostly caught before a division and
 * gives a zero, no turn or the target.
 */
#include "engine/math.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace engine {

Quat Turn(Vec3 degrees)
{
    const Vec3 angles = glm::radians(degrees);
    // Products of quaternions apply from right to left: first the turn about forward, then right,
    // then up. Angles takes a turn apart in this same order, so the two must change together.
    return glm::angleAxis(angles.y, upAxis) * glm::angleAxis(angles.x, rightAxis) *
           glm::angleAxis(angles.z, forwardAxis);
}

Vec3 Angles(Quat turn)
{
    const glm::mat3 m = glm::mat3_cast(glm::normalize(turn));
    // glm indexes the column first, so m[2] is the turned z axis. Rounding can push the sine
    // slightly past 1, where asin would give NaN.
    const float sinPitch = std::clamp(-m[2][1], -1.0f, 1.0f);
    Vec3 angles;
    angles.x = std::asin(sinPitch);
    // Within about a quarter of a degree of straight up or down, the arguments of both atan2 calls
    // come close to zero and their angles mean nothing.
    if (std::fabs(sinPitch) < 0.99999f) {
        angles.y = std::atan2(m[2][0], m[2][2]);
        angles.z = std::atan2(m[0][1], m[1][1]);
    } else {
        // Looking straight up or down, yaw and roll are one turn: all of it goes to yaw.
        angles.y = std::atan2(-m[0][2], m[0][0]);
        angles.z = 0;
    }
    angles = glm::degrees(angles);
    for (int i = 0; i < 3; ++i) {
        if (angles[i] < 0) angles[i] += 360;
        // A tiny negative angle plus 360 rounds to 360 itself, but the results must stay below it.
        if (angles[i] >= 360) angles[i] = 0;
    }
    return angles;
}

Quat LookAlong(Vec3 direction, Vec3 up)
{
    const float length = glm::length(direction);
    if (length < 1e-6f) return noTurn;
    const Vec3 z = direction / length;
    Vec3 x = glm::cross(up, z);
    // When `up` is parallel to the direction, the cross product vanishes and another reference is
    // needed: forwardAxis, with its sign set by looking up or down, for steep directions, and
    // upAxis for the rest.
    if (glm::length(x) < 1e-6f) x = glm::cross(std::fabs(z.y) > 0.9f ? forwardAxis * -z.y : upAxis, z);
    x = glm::normalize(x);
    return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

bool Near(Vec3 a, Vec3 b, float tolerance) { return glm::distance(a, b) <= tolerance; }

Quat Slerp(Quat from, Quat to, float factor) { return glm::slerp(from, to, std::clamp(factor, 0.0f, 1.0f)); }

float InverseLerp(float from, float to, float value)
{
    // Also works downwards: from 10 to 0, the value 2.5 gives 0.75.
    return from == to ? 0 : std::clamp((value - from) / (to - from), 0.0f, 1.0f);
}

namespace {

template <class T> T UnitOf(T vector)
{
    const float length = glm::length(vector);
    return length > 1e-5f ? vector / length : T(0);
}

template <class T> T Towards(T from, T to, float step)
{
    const float distance = glm::length(to - from);
    // Lands exactly on the target without overshooting: from 2 to 10 by 3 gives 5, by 9 gives 10.
    // The test for 0 prevents a division by zero when step is negative.
    return distance <= step || distance == 0 ? to : from + (to - from) / distance * step;
}

} // namespace

Vec2 Normalized(Vec2 vector) { return UnitOf(vector); }
Vec3 Normalized(Vec3 vector) { return UnitOf(vector); }
// Walks from zero towards the vector by at most `longest`: (3, 0, 4) with 2 gives (1.2, 0, 1.6),
// and shorter vectors stay as they are.
Vec3 ClampLength(Vec3 vector, float longest) { return Towards(Vec3(0), vector, longest); }
float HorizontalDistance(Vec3 a, Vec3 b) { return glm::length(Horizontal(b - a)); }
float MoveTowards(float from, float to, float step) { return Towards(from, to, step); }
Vec2 MoveTowards(Vec2 from, Vec2 to, float step) { return Towards(from, to, step); }
Vec3 MoveTowards(Vec3 from, Vec3 to, float step) { return Towards(from, to, step); }

float WrapAngle(float degrees)
{
    // Rounding down makes negative angles work: -30 becomes -30 + 360 = 330. A result that rounds
    // up to 360 becomes 0 below.
    const float wrapped = degrees - std::floor(degrees / 360) * 360;
    return wrapped >= 0 && wrapped < 360 ? wrapped : 0;
}

float DeltaAngle(float from, float to)
{
    // The remainder lies from -180 to 180: from 350 to 10 it is 20, not -340. Half a turn is then
    // given as 180 whichever way it came out.
    const float delta = std::remainder(to - from, 360.0f);
    return delta == -180 ? 180 : delta;
}

float LerpAngle(float from, float to, float factor) { return Lerp(from, from + DeltaAngle(from, to), factor); }

float MoveTowardsAngle(float from, float to, float step)
{
    const float delta = DeltaAngle(from, to);
    // The result isn't wrapped: from 350 towards 30 by 20 gives 370. Within reach, `to` is
    // returned as it was passed.
    return std::fabs(delta) <= step ? to : MoveTowards(from, from + delta, step);
}

float YawOf(Vec3 direction)
{
    // Measured from z towards x, so (1, 0, 0) is 90. DirectionOfYaw goes the other way.
    return direction.x == 0 && direction.z == 0 ? 0 : glm::degrees(std::atan2(direction.x, direction.z));
}

Vec3 DirectionOfYaw(float degrees) { return {std::sin(glm::radians(degrees)), 0, std::cos(glm::radians(degrees))}; }

float AngleBetween(Vec3 a, Vec3 b)
{
    // Adding 0 turns a negative zero, which would read as half a turn, into a positive one.
    return glm::degrees(std::atan2(glm::length(glm::cross(a, b)), glm::dot(a, b) + 0.0f));
}

float AngleBetween(Quat a, Quat b)
{
    const Quat between = glm::conjugate(a) * b;
    // A quaternion and its negative are the same turn; dropping the sign of w picks the shorter
    // way, at most 180.
    return glm::degrees(2 * std::atan2(glm::length(Vec3(between.x, between.y, between.z)), std::fabs(between.w)));
}

Quat TurnAbout(Vec3 axis, float degrees)
{
    axis = Normalized(axis);
    return axis == Vec3(0) ? noTurn : glm::angleAxis(glm::radians(degrees), axis);
}

Quat FromToRotation(Vec3 from, Vec3 to)
{
    from = Normalized(from);
    to = Normalized(to);
    Vec3 axis = glm::cross(from, to);
    // Parallel vectors leave no axis. For opposite ones, any perpendicular axis will do for the
    // half turn, so a base axis not parallel to `from` is crossed with it.
    if (Normalized(axis) == Vec3(0)) axis = glm::cross(from, std::fabs(from.x) < 0.9f ? rightAxis : upAxis);
    return TurnAbout(axis, AngleBetween(from, to));
}

Quat RotateTowards(Quat from, Quat to, float degrees)
{
    const float angle = AngleBetween(from, to);
    return angle <= degrees || angle == 0 ? to : Slerp(from, to, degrees / angle);
}

bool BoundingBox::Overlaps(const BoundingBox& other) const
{
    return glm::all(glm::lessThanEqual(low, other.high)) && glm::all(glm::lessThanEqual(other.low, high));
}

Vec3 BoundingBox::ClosestPoint(Vec3 point) const { return glm::clamp(point, low, high); }
BoundingBox BoundingBox::With(Vec3 point) const { return {glm::min(low, point), glm::max(high, point)}; }

BoundingBox BoundingBox::Transformed(const Mat4& matrix) const
{
    const Vec3 size = Size();
    // Taking absolute values adds up how far the turned edges extend along each axis: a size of
    // (2, 4, 6) turned by 90 degrees about z becomes (4, 2, 6). At other angles the box grows to
    // enclose the turned one.
    return Around(matrix * Vec4(Center(), 1),
        glm::abs(matrix[0]) * size.x + glm::abs(matrix[1]) * size.y + glm::abs(matrix[2]) * size.z);
}

bool BoundingBox::Reaches(const Vec4& plane) const
{
    // Tests just the corner furthest along the plane's normal; if that one is behind, the whole
    // box is. For the plane (1, 0, 0, -5), a high.x of 4 gives -1 and fails, while 5 gives 0 and
    // counts as reaching.
    return plane.x * (plane.x > 0 ? high.x : low.x) + plane.y * (plane.y > 0 ? high.y : low.y) +
               plane.z * (plane.z > 0 ? high.z : low.z) + plane.w >=
           0;
}

} // namespace engine

#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

// x right, y up, z forward. Yaw 0 looks along +z, yaw 90 along +x; positive pitch looks down. Angles are in degrees.
using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

constexpr Vec3 forwardAxis{0, 0, 1}, upAxis{0, 1, 0}, rightAxis{1, 0, 0};
constexpr Quat noTurn{1, 0, 0, 0};

/// The rotation about z, then x, then y.
Quat Turn(Vec3 degrees);
/// The angles of a rotation, each from 0 up to 360.
Vec3 Angles(Quat turn);
/// The rotation that looks along a direction; no rotation for a direction without length.
Quat LookAlong(Vec3 direction, Vec3 up = upAxis);

/// Whether the two are equal except for rounding errors.
bool Near(Vec3 a, Vec3 b, float tolerance = 1e-5f);

/// Interpolates between the two values; the factor is clamped to 0..1.
template <class T> T Lerp(T from, T to, float factor)
{
    const float clamped = factor < 0 ? 0 : factor > 1 ? 1 : factor;
    return from + (to - from) * clamped;
}
Quat Slerp(Quat from, Quat to, float factor);
float InverseLerp(float from, float to, float value);

/// The vector scaled to length 1; zero for a vector without length.
Vec2 Normalized(Vec2 vector);
Vec3 Normalized(Vec3 vector);
Vec3 ClampLength(Vec3 vector, float longest);
/// The vector without its height.
constexpr Vec3 Horizontal(Vec3 vector) { return {vector.x, 0, vector.z}; }
float HorizontalDistance(Vec3 a, Vec3 b);
/// Moves `from` towards `to` by at most `step`, and never past it.
float MoveTowards(float from, float to, float step);
Vec2 MoveTowards(Vec2 from, Vec2 to, float step);
Vec3 MoveTowards(Vec3 from, Vec3 to, float step);

/// The same angle from 0 up to 360.
float WrapAngle(float degrees);
/// The shorter turn from one angle to the other: above -180, up to 180. The next two functions turn that way, too.
float DeltaAngle(float from, float to);
float LerpAngle(float from, float to, float factor);
float MoveTowardsAngle(float from, float to, float step);
/// The yaw of a direction, -180 to 180; 0 when it is upright or has no length.
float YawOf(Vec3 direction);
Vec3 DirectionOfYaw(float degrees);
/// The angle between two directions, 0 to 180; 0 when a vector has no length.
float AngleBetween(Vec3 a, Vec3 b);
float AngleBetween(Quat a, Quat b);

Quat TurnAbout(Vec3 axis, float degrees);
/// The shortest rotation that takes one direction to the other.
Quat FromToRotation(Vec3 from, Vec3 to);
Quat RotateTowards(Quat from, Quat to, float degrees);

/// A box along the axes.
struct BoundingBox {
    Vec3 low{0}, high{0};

    static BoundingBox Around(Vec3 center, Vec3 size) { return {center - size * 0.5f, center + size * 0.5f}; }
    Vec3 Center() const { return (low + high) * 0.5f; }
    Vec3 Size() const { return high - low; }
    bool Contains(Vec3 point) const { return ClosestPoint(point) == point; }
    bool Overlaps(const BoundingBox& other) const;
    Vec3 ClosestPoint(Vec3 point) const;
    BoundingBox With(Vec3 point) const;
    BoundingBox With(const BoundingBox& other) const { return With(other.low).With(other.high); }
    BoundingBox Widened(float margin) const { return {low - margin, high + margin}; }
    /// The box around this one after it has been moved, turned and scaled.
    BoundingBox Transformed(const Mat4& matrix) const;
    /// Whether a part of the box lies on the side to which the plane's normal, its first three numbers, points.
    bool Reaches(const Vec4& plane) const;
};

} // namespace engine

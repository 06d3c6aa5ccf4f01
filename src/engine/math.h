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

/// Turns about z, then x, then y.
Quat Turn(Vec3 degrees);
/// The angles of a turn, 0 up to 360.
Vec3 Angles(Quat turn);
/// The turn that looks along a direction; none for a direction without length.
Quat LookAlong(Vec3 direction, Vec3 up = upAxis);

/// Equal within what float arithmetic loses on the way.
bool Near(Vec3 a, Vec3 b, float tolerance = 1e-5f);

/// The factor is clamped to 0..1.
template <class T> T Lerp(T from, T to, float factor)
{
    const float clamped = factor < 0 ? 0 : factor > 1 ? 1 : factor;
    return from + (to - from) * clamped;
}
Quat Slerp(Quat from, Quat to, float factor);
float InverseLerp(float from, float to, float value);

} // namespace engine

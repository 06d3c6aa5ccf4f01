#include "engine/math.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace engine {

Quat Turn(Vec3 degrees)
{
    const Vec3 angles = glm::radians(degrees);
    return glm::angleAxis(angles.y, upAxis) * glm::angleAxis(angles.x, rightAxis) * glm::angleAxis(angles.z, forwardAxis);
}

Vec3 Angles(Quat turn)
{
    const glm::mat3 m = glm::mat3_cast(glm::normalize(turn));
    const float sinPitch = std::clamp(-m[2][1], -1.0f, 1.0f);
    Vec3 angles;
    angles.x = std::asin(sinPitch);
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
    if (glm::length(x) < 1e-6f) x = glm::cross(std::fabs(z.y) > 0.9f ? forwardAxis * -z.y : upAxis, z);
    x = glm::normalize(x);
    return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

bool Near(Vec3 a, Vec3 b, float tolerance) { return glm::distance(a, b) <= tolerance; }

Quat Slerp(Quat from, Quat to, float factor) { return glm::slerp(from, to, std::clamp(factor, 0.0f, 1.0f)); }

float InverseLerp(float from, float to, float value)
{
    return from == to ? 0 : std::clamp((value - from) / (to - from), 0.0f, 1.0f);
}

} // namespace engine

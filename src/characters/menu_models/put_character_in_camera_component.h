#pragma once
#include "engine/camera.h"
#include "engine/math.h"

#include <algorithm>
#include <cmath>

namespace yondel::PutCharacterInCameraComponent {

/// So far from the camera a length fills the height of its view.
inline float CalcDistance(float length, const engine::Camera& camera)
{
    return length / 2 / std::tan(glm::radians(camera.fieldOfView / 2));
}
/// A body is seen whole from there.
inline float GetShortestCameraDistance(const engine::Camera& camera, float width, float height)
{
    return CalcDistance(std::max(width, height), camera);
}

} // namespace yondel::PutCharacterInCameraComponent

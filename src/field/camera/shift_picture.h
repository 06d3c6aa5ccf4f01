#pragma once
#include "core/common.h"

#include "engine/camera.h"

namespace yondel {

/// Moves the camera's picture to the left and down, in halves of the picture's size, without changing the perspective.
/// Must be called again when the picture's proportions change.
inline void ShiftPicture(Camera& camera, Vec2 shift)
{
    camera.SetProjection(std::nullopt);
    Mat4 projection = camera.Projection();
    projection[2][0] = shift.x;
    projection[2][1] = shift.y;
    camera.SetProjection(projection);
}

} // namespace yondel

#pragma once
#include "core/common.h"

#include "engine/camera.h"

namespace yondel {

/// Moves what the camera shows to the left and down, by halves of its picture and without another perspective. Anew
/// whenever the picture may have another shape.
inline void ShiftPicture(Camera& camera, Vec2 shift)
{
    camera.SetProjection(std::nullopt);
    Mat4 projection = camera.Projection();
    projection[2][0] = shift.x;
    projection[2][1] = shift.y;
    camera.SetProjection(projection);
}

} // namespace yondel

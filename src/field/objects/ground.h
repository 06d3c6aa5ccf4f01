#pragma once
#include "core/common.h"
#include "core/names.h"

#include "engine/physics/physics.h"
#include "engine/scene.h"

namespace yondel {

/// The map's ground under a position. The search starts `lift` above the position.
inline std::optional<Hit> GroundUnder(Vec3 place, float lift, float below = endless)
{
    return PhysicsOf(Scene::Current()).Ground(place, LayerUtility::MapCollision, lift, below);
}

inline float SquaredDistance(Vec3 a, Vec3 b) { return glm::dot(a - b, a - b); }

/// Whether the numbers from a server are a valid position.
inline bool IsPlace(Vec3 place) { return std::isfinite(place.x + place.y + place.z); }

} // namespace yondel

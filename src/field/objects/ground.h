#pragma once
#include "core/common.h"
#include "core/names.h"

#include "engine/physics/physics.h"
#include "engine/scene.h"

namespace yondel {

/// The map's ground under a place, looked for from `lift` above it.
inline std::optional<Hit> GroundUnder(Vec3 place, float lift, float below = endless)
{
    return PhysicsOf(Scene::Current()).Ground(place, LayerUtility::MapCollision, lift, below);
}

inline float SquaredDistance(Vec3 a, Vec3 b) { return glm::dot(a - b, a - b); }

/// Whether a server's numbers are a place at all.
inline bool IsPlace(Vec3 place) { return std::isfinite(place.x + place.y + place.z); }

} // namespace yondel

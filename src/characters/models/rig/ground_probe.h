#pragma once
#include "core/names.h"
#include "field/presentation/hit_ground_info.h"

#include "engine/physics/physics.h"
#include "engine/scene.h"

namespace yondel {

/// Looks for the ground under a place, from `height` above it, once the place is a step away from the last hit. A miss
/// leaves the record as it is.
inline void UpdateGroundInfo(HitGroundInfo& ground, Vec3 place, float height)
{
    constexpr float cGounrdInfoUpdateDistance = 0.3f;
    if (ground.transform && HorizontalDistance(ground.point, place) <= cGounrdInfoUpdateDistance) return;
    if (const auto hit = PhysicsOf(Scene::Current()).Ground(place, LayerUtility::MapCollision, height))
        ground.Set(*hit);
}

} // namespace yondel

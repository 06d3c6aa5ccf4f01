#pragma once
#include "core/names.h"
#include "field/presentation/hit_ground_info.h"

#include "engine/physics/physics.h"
#include "engine/scene.h"

namespace yondel {

/// Updates the ground under a place, once that is a step away from the last hit. The ray starts `height` above the
/// place. If it hits nothing, `ground` stays the same.
inline void UpdateGroundInfo(HitGroundInfo& ground, Vec3 place, float height)
{
    constexpr float cGounrdInfoUpdateDistance = 0.3f;
    if (ground.transform && HorizontalDistance(ground.point, place) <= cGounrdInfoUpdateDistance) return;
    if (const auto hit = PhysicsOf(Scene::Current()).Ground(place, LayerUtility::MapCollision, height))
        ground.Set(*hit);
}

} // namespace yondel

// Functions that place and move objects in a block.
#include "core/names.h"
#include "field/map/block_manager.h"
#include "field/objects/states/object_state_controller.h"
#include "field/objects/yondel_object_data.h"

namespace yondel {

std::optional<BlockManager::MoveHit> BlockManager::MoveRaycast(const YondelObjectData& moveTarget, Vec3 position,
    const Ray& ray, float rayMaxDistance, LayerMask addFirstLayerMask)
{
    using namespace LayerUtility;
    constexpr float beyond = 2, clearance = 0.8f, dropHeight = 3;
    const Physics& physics = PhysicsOf(Scene::Current());
    const auto first =
        physics.Ray(ray.from, ray.direction, std::min(rayMaxDistance, endless), MapCollision | addFirstLayerMask);
    if (!first) return {};
    // A hit outside the map layers, such as one that addFirstLayerMask lets in, is returned
    // without a look at obstacles.
    if (!IsMapLayer(first->collider->object.layer)) return MoveHit{*first, first->point};

    const Vec3 eye = position + upAxis * moveTarget.Height, sight = first->point - eye;
    // Looks from the top of the character, since the tapped point may lie behind a wall. The 2
    // extra units let the ray reach the surface at its end; if it still meets nothing, the first
    // hit stands.
    Hit hit =
        physics.Ray(eye, Normalized(sight), glm::length(sight) + beyond, LayerUtility::Ray.Mask | MapHitAndRay.Mask)
            .value_or(*first);
    if (IsMapRayLayer(hit.collider->object.layer)) {
        // A wall face at z = 5 and a body radius of 0.5 give 5 - (0.5 + 0.8) = 3.7. If there is no
        // ground below that point, the hit on the obstacle is kept.
        const Vec3 before = hit.point + hit.normal * (moveTarget.BodyRadius + clearance);
        hit = physics.Ground(before, MapCollision, dropHeight).value_or(hit);
    }
    return MoveHit{hit, first->point};
}

void BlockManager::ResetTransform(YondelObjectData* object, Vec3 position, std::optional<float> rotY)
{
    if (!object) return;
    object->transform.SetPosition(position);
    if (!rotY) return;
    object->transform.SetAngles(Vec3(0, *rotY, 0));
    if (object->StateCtrl) object->StateCtrl->SetFreeRotateAngle(*rotY);
}

std::vector<Vec3> BlockManager::MakeSmoothCurve(const std::vector<Vec3>& points, float smoothness)
{
    // Smoothness is rounded, with halves going to the even number: 3 points at 2.5 give 6. Without
    // points the count is 0, so front() isn't reached with an empty list.
    const std::size_t count = points.size() * TruncateTo<std::size_t>(RoundHalfEven(std::max(smoothness, 1.0f)));
    std::vector<Vec3> curve, work;
    for (std::size_t i = 0; i < count; ++i) {
        const float t = InverseLerp(0, static_cast<float>(count - 1), static_cast<float>(i));
        // Each pass blends neighbours and drops the last value until one is left: 0, 10, 20 at t =
        // 0.5 become 5, 15 and then 10.
        for (work = points; work.size() > 1; work.pop_back())
            for (std::size_t k = 0; k + 1 < work.size(); ++k) work[k] = glm::mix(work[k], work[k + 1], t);
        curve.push_back(work.front());
    }
    return curve;
}

} // namespace yondel

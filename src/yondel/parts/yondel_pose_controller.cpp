/*
 * Casts rays down from the feet, derives the ground's normal from the two diagonals and eases YUp
 * towards it before turning the yondel.
 */
#include "yondel/parts/yondel_pose_controller.h"

#include "core/easing.h"
#include "core/names.h"
#include "engine/physics/physics.h"

namespace yondel {

Vec3 YondelPoseController::GroundUnder(Vec3 footPoint) const
{
    constexpr float reach = 2;
    // The default foot points lie 0.4 above the origin, so at scale 1 the ray reaches 1.6 below
    // it.
    const auto hit = PhysicsOf(object.GetScene())
                         .Ray(transform.WorldPoint(footPoint), -transform.Up(), reach, LayerUtility::MapCollision);
    return hit ? hit->point : transform.Position();
}

void YondelPoseController::OnUpdate()
{
    if (FootPoint.size() < 4) return;
    const auto diagonal = [this](std::size_t first) {
        return Normalized(GroundUnder(FootPoint[first]) - GroundUnder(FootPoint[first + 1]));
    };
    // In the air the cross product is 0; then the last angle is kept.
    if (const Vec3 normal = glm::cross(diagonal(0), diagonal(2)); !Near(normal, Vec3(0)))
        YUp += (normal - YUp) * ShareIn(object.GetScene().time.delta, Speed);
    // With YUp upright the added height is 0; on a slope it tips the heading along the ground.
    const Vec3 ZFront = Horizontal(transform.Forward()) + upAxis * glm::cross(transform.Right(), YUp).y;
    transform.LookAt(transform.Position() + ZFront, YUp);
}

void YondelPoseController::OnLateUpdate()
{
    // Relies on the spine's rotation being set anew before each late update, or the corrections
    // would add up.
    if (IsSpineControl && Spine)
        Spine->SetLocalRotation(Spine->LocalRotation() * glm::inverse(transform.LocalRotation()));
}

} // namespace yondel

/*
 * Raises feet onto ground that is higher than the model's floor. OnLateUpdate starts from the pose
 * that the animation left, adds a lift that changes gradually, and lets SolveTwoBones turn the two
 * leg bones until the foot reaches the raised point.
 */
#include "characters/models/rig/foot_grounder.h"

#include "core/names.h"
#include "core/platform/graphics_config.h"
#include "core/ui_utility.h"

#include "engine/physics/physics.h"
#include "engine/scene.h"

namespace yondel {

void SolveTwoBones(Transform& upper, Transform& joint, Transform& end, Vec3 goal, Vec3 bendHint)
{
    constexpr float tiny = 1e-3f;
    const Vec3 root = upper.Position(), knee = joint.Position() - root;
    const float first = glm::length(knee), second = glm::distance(joint.Position(), end.Position());
    if (first < tiny || second < tiny) return;
    const Vec3 way = Normalized(goal - root), limb = Normalized(end.Position() - root);
    const float reach = std::min(std::max(glm::distance(root, goal), std::abs(first - second) + tiny), first + second);
    // Keeps the way the knee is bent now; the hint serves only a straight limb.
    Vec3 side = knee - limb * glm::dot(knee, limb);
    if (glm::length(side) < tiny) side = bendHint;
    side = Normalized(side - way * glm::dot(side, way));
    // Law of cosines: bones of 0.5 and 0.5 with a reach of 0.8 give along = 0.4, and the knee lies
    // 0.3 to the side.
    const float along = (first * first - second * second + reach * reach) / (2 * reach);
    const Vec3 newKnee = way * along + side * std::sqrt(std::max(0.0f, first * first - along * along));

    // Turning the two bones would tilt the foot too, so its rotation is put back at the end.
    const Quat endTurn = end.Rotation();
    upper.SetRotation(FromToRotation(knee, newKnee) * upper.Rotation());
    const Vec3 at = joint.Position();
    joint.SetRotation(FromToRotation(end.Position() - at, root + way * reach - at) * joint.Rotation());
    end.SetRotation(endTurn);
}

void FootGrounder::OnCreate()
{
    for (const std::string& name : footNames) {
        SceneObject* foot = Utility::FindSceneObject(object, name);
        const Transform* knee = foot ? foot->transform.Parent() : nullptr;
        if (knee && knee->Parent()) legs.push_back({&foot->transform});
    }
}

void FootGrounder::OnLateUpdate()
{
    if (weight <= 0 || !GraphicsConfig::Instance().FootIK) return;
    Scene& scene = object.GetScene();
    const float floor = transform.Position().y;
    for (Leg& leg : legs) {
        if (!leg.foot) continue;
        const Vec3 foot = leg.foot->Position();
        // Invisible models aren't animated, so the leg is still bent from an earlier frame.
        if (leg.lift > 0 && Near(transform.LocalPoint(foot), leg.solved, 1e-4f)) continue;
        const auto hit = PhysicsOf(scene).Ground({foot.x, floor, foot.z}, LayerUtility::MapCollision, maxStep, 0);
        // Lower ground gives a target below 0; once the lift is down there, the pose of the clip
        // is left alone.
        leg.lift = MoveTowards(leg.lift, hit ? hit->point.y - floor : 0, footSpeed * scene.time.delta);
        if (leg.lift <= 0) continue;
        Transform& knee = *leg.foot->Parent();
        SolveTwoBones(*knee.Parent(), knee, *leg.foot, foot + upAxis * (leg.lift * weight), transform.Forward());
        // Kept in the model's own space, so moving the model doesn't hide that the pose is
        // unchanged.
        leg.solved = transform.LocalPoint(leg.foot->Position());
    }
}

} // namespace yondel

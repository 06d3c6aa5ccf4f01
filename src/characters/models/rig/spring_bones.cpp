/*
 * Simulates a damped spring at the tip of each listed bone and turns the bone towards it. OnEnable
 * records the bones; each late update measures where the motion holds the tip, pulls the simulated
 * tip there and rotates the bone by the difference. Tip and velocity carry over between frames.
 */
#include "characters/models/rig/spring_bones.h"
#include "core/platform/graphics_config.h"
#include "core/ui_utility.h"
#include "engine/scene.h"

namespace yondel {

void SpringManager::OnEnable()
{
    bones.clear();
    for (const std::string& name : boneNames) {
        SceneObject* found = Utility::FindSceneObject(object, name);
        if (!found || found->transform.Count() == 0) continue;
        Transform& bone = found->transform;
        bones.push_back({&bone, bone.LocalRotation(), bone.LocalRotation(), bone.Child(0).Position()});
    }
}

void SpringManager::OnLateUpdate()
{
    constexpr float longestStep = 0.05f; // seconds; with a longer step the springs would swing ever wider
    const float seconds = std::min(object.GetScene().time.delta, longestStep);
    // With physics off the springs keep moving unseen, as only the turn is scaled to zero.
    const float ratio = GraphicsConfig::Instance().Physics ? float{dynamicRatio} : 0;
    for (Bone& bone : bones)
        if (bone.transform && bone.transform->Count() > 0) Swing(bone, seconds, ratio);
}

void SpringManager::Swing(Bone& bone, float seconds, float ratio) const
{
    Transform& joint = *bone.transform;
    // If no clip has moved the bone since the last frame, it still has that frame's rotation.
    if (joint.LocalRotation() != bone.swung) bone.animated = joint.LocalRotation();
    // Takes back the last swing, so that it isn't part of the rest position measured below.
    joint.SetLocalRotation(bone.animated);

    const Vec3 root = joint.Position(), rest = joint.Child(0).Position();
    // By default, a still tip that is 0.1 off gains a speed of 0.1 * 120 * 0.05 = 0.6 in a step of
    // 0.05 seconds.
    bone.velocity += ((rest - bone.tip) * float{stiffness} - bone.velocity * float{drag}) * seconds;
    bone.tip = root + Normalized(bone.tip + bone.velocity * seconds - root) * glm::distance(root, rest);
    joint.SetRotation(Slerp(noTurn, FromToRotation(rest - root, bone.tip - root), ratio) * joint.Rotation());
    bone.swung = joint.LocalRotation();
}

} // namespace yondel

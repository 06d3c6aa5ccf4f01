/*
 * Bends a chain of bones towards a point on top of the frame's motion. The bones are collected
 * once; each late update eases a pitch and yaw towards the wanted angles and gives the bones equal
 * shares. Each bone remembers its animated and its bent rotation, so that the bend doesn't add up
 * from frame to frame.
 */
#include "characters/models/rig/head_look_controller.h"

#include "core/ui_utility.h"

#include "engine/scene.h"

namespace yondel {

void HeadLookController::OnCreate()
{
    for (const std::string& name : boneNames) {
        SceneObject* bone = Utility::FindSceneObject(object, name);
        if (!bone) continue;
        const Quat rest = bone->transform.LocalRotation();
        bones.push_back({&bone->transform, rest, rest, rest});
    }
}

Vec2 HeadLookController::WantedAngles() const
{
    const Vec3 way = transform.LocalDirection(targetPosition - bones.back().transform->Position());
    // A target above gives a negative pitch: 45 degrees up becomes -45, which the default limit
    // cuts to -30.
    const float pitch = -glm::degrees(std::atan2(way.y, glm::length(Horizontal(way))));
    const Vec2 limit(maxPitch, maxYaw);
    return glm::clamp(Vec2(pitch, YawOf(way)), -limit, limit);
}

void HeadLookController::OnLateUpdate()
{
    if (effect <= 0 && !isBent) return;
    std::erase_if(bones, [](const Bone& bone) { return !bone.transform; });
    if (bones.empty()) return;
    angles = Lerp(angles, WantedAngles() * effect, object.GetScene().time.delta * responsiveness);
    isBent = effect > 0 || glm::length(angles) > 0.1f;
    if (!isBent) angles = Vec2(0);

    const Quat body = transform.Rotation();
    // Brings the share from model into world space. With two bones, a yaw of 40 turns the neck by
    // 20, which the head inherits before it adds its own 20.
    const Quat share = body * Turn(Vec3(angles / static_cast<float>(bones.size()), 0)) * glm::inverse(body);
    for (Bone& bone : bones) {
        Transform& at = *bone.transform;
        // If no clip has moved the bone since the last frame, it still has that frame's bend.
        if (at.LocalRotation() != bone.bent) bone.animated = at.LocalRotation();
        at.SetLocalRotation(overrideAnimation ? Slerp(bone.animated, bone.rest, effect) : bone.animated);
        at.SetRotation(share * at.Rotation());
        bone.bent = at.LocalRotation();
    }
}

} // namespace yondel

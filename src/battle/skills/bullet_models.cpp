/*
 * Attaches bullet models to a parent object and spins them. A model is first linked hidden, then
 * linked again with its final place, tilt and size when it is used. The spin controller tilts its
 * own transform and turns the model it was given.
 */
#include "battle/skills/bullet_models.h"

#include "core/ui_utility.h"

#include "engine/scene.h"
#include "engine/world/renderer.h"

namespace yondel {

void BulletLinker::LinkMadeBullet(Transform& parent, SceneObject& bullet)
{
    // A skinned mesh follows its root bone, so the bone is put at the bullet's own origin.
    if (const auto* skin = bullet.FirstBelow<SkinnedMeshRenderer>(true); skin && skin->rootBone) {
        skin->rootBone->SetParent(&bullet.transform);
        skin->rootBone->SetLocalPosition(Vec3(0));
    }
    Utility::LinkObject(parent, bullet.transform);
    bullet.SetActive(false);
}

void BulletLinker::LinkUseBullett(Transform& parent, SceneObject& bullet, float angleZ)
{
    constexpr float scale_rate = 1.5f;
    constexpr Vec3 position_revision{0, 0.75f, 0};
    Utility::LinkObject(parent, bullet.transform);
    bullet.transform.SetLocalPosition(position_revision);
    bullet.transform.SetLocalRotation(TurnAbout(forwardAxis, angleZ));
    bullet.transform.SetLocalScale(Vec3(scale_rate));
    bullet.SetActive(true);
}

void BulletSpinController::Initialize(float rotation_num, float rotation_angle_z)
{
    angleY = 0;
    rotationAnglePerSec = rotation_num;
    transform.SetLocalRotation(TurnAbout(forwardAxis, rotation_angle_z));
    object.SetActive(true);
    if (bulletTransform) bulletTransform->object.SetActive(true);
}

void BulletSpinController::OnFixedUpdate()
{
    // At 360 degrees per second, a fixed step of 0.02 seconds adds 7.2 degrees.
    angleY = WrapAngle(angleY + rotationAnglePerSec * object.GetScene().time.fixedDelta);
    if (bulletTransform) bulletTransform->SetLocalRotation(TurnAbout(upAxis, angleY));
}

} // namespace yondel

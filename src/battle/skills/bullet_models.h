#pragma once
#include "core/common.h"

#include "engine/component.h"
#include "engine/transform.h"

namespace yondel {

/// Functions for bullets that are models attached to another object.
namespace BulletLinker {
/// Attaches the bullet to `parent` and hides it until it is used.
void LinkMadeBullet(Transform& parent, SceneObject& bullet);
void LinkUseBullett(Transform& parent, SceneObject& bullet, float angleZ);
} // namespace BulletLinker

/// Spins the model of a bullet.
class BulletSpinController final : public Component {
public:
    /// `rotation_num` is the speed in degrees per second, `rotation_angle_z` the tilt of the axis.
    void Initialize(float rotation_num, float rotation_angle_z);
    void SetBulletTransform(Transform* bullet) { bulletTransform = bullet; }

private:
    void OnFixedUpdate() override;

    float angleY = 0, rotationAnglePerSec = 0;
    Ref<Transform> bulletTransform;
};

} // namespace yondel

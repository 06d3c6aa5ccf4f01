#pragma once
#include "core/common.h"

#include "engine/component.h"
#include "engine/transform.h"

namespace yondel {

/// For bullets that are models, and hang on something.
namespace BulletLinker {
/// Hidden, until it is used.
void LinkMadeBullet(Transform& parent, SceneObject& bullet);
void LinkUseBullett(Transform& parent, SceneObject& bullet, float angleZ);
} // namespace BulletLinker

/// Spins such a model.
class BulletSpinController final : public Component {
public:
    /// So many degrees in a second, about an axis that is tilted so far.
    void Initialize(float rotation_num, float rotation_angle_z);
    void SetBulletTransform(Transform* bullet) { bulletTransform = bullet; }

private:
    void OnFixedUpdate() override;

    float angleY = 0, rotationAnglePerSec = 0;
    Ref<Transform> bulletTransform;
};

} // namespace yondel

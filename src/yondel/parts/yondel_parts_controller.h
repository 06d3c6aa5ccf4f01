#pragma once
#include "core/yondel_behaviour.h"
#include "engine/routine.h"
#include "masterdata/records.h"

namespace yondel {

/// Keeps a part at its bone, and turns weapons to their target. The part is destroyed together with its bone.
class YondelPartsController final : public YondelBehaviour {
public:
    enum class PartsAction { None, LookAt };

    void Set(Transform* bone, Vec3 position, Quat rotation, Row<YondelPartsData> data);
    /// At first the part is rotated relative to `positionBone`; from then on it turns with `rotationBone`.
    void SetCutscene(
        Transform* positionBone, Transform* rotationBone, Vec3 position, Quat rotation, Row<YondelPartsData> data);
    void OnAttackAction(SceneObject* target);

private:
    void OnLateUpdate() override;
    void Follow(
        Transform* positionBone, Transform* rotationBone, Vec3 position, Quat rotation, Row<YondelPartsData> data);
    Routine LookAt(Ref<SceneObject> target);
    Quat RestRotation() const;

    Row<YondelPartsData> partsData;
    Ref<Transform> targetTransform, quaternionTargetTransform;
    Vec3 diffPosition{0};
    Quat diffQuaternion = noTurn;
    Ref<Component> cacheMeshRenderer; // hidden until the part is in its place
    Running look;
    bool isInitialized = false;
};

} // namespace yondel

#pragma once
#include "core/yondel_behaviour.h"
#include "engine/routine.h"
#include "masterdata/records.h"

namespace yondel {

/// Holds a part to its bone, and turns a weapon to its target. The part goes with its bone.
class YondelPartsController final : public YondelBehaviour {
public:
    enum class PartsAction { None, LookAt };

    void Set(Transform* bone, Vec3 position, Quat rotation, Row<YondelPartsData> data);
    /// It begins as `rotation` says against the first bone, and turns with the second from then on.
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

/*
 * Holds a part at a fixed offset from its bone by placing it again in every late update. Set and
 * SetCutscene both lead to Follow, which stores the bones and offsets; until then updates do
 * nothing. Position always comes from the bone, but while the LookAt routine runs, it alone
 * controls the rotation.
 */
#include "yondel/parts/yondel_parts_controller.h"

#include "engine/scene.h"
#include "engine/world/renderer.h"

namespace yondel {

void YondelPartsController::Set(Transform* bone, Vec3 position, Quat rotation, Row<YondelPartsData> data)
{
    Follow(bone, bone, position, rotation, data);
}

void YondelPartsController::SetCutscene(
    Transform* positionBone, Transform* rotationBone, Vec3 position, Quat rotation, Row<YondelPartsData> data)
{
    // Expresses the starting rotation relative to `rotationBone`. RestRotation multiplies by that
    // bone again, which cancels the inverse and leaves positionBone's rotation times `rotation` at
    // the start.
    if (positionBone && rotationBone)
        rotation = glm::inverse(rotationBone->Rotation()) * positionBone->Rotation() * rotation;
    Follow(positionBone, rotationBone, position, rotation, data);
}

void YondelPartsController::Follow(
    Transform* positionBone, Transform* rotationBone, Vec3 position, Quat rotation, Row<YondelPartsData> data)
{
    if (!positionBone || !rotationBone) return DeleteThisObject();
    targetTransform = positionBone;
    quaternionTargetTransform = rotationBone;
    diffPosition = position;
    diffQuaternion = glm::normalize(rotation);
    partsData = data;
    // Ends a turn begun before the part was attached anew, which would otherwise go on overriding
    // the rotation.
    look.Stop();
    isInitialized = true;
    SetEnabled(true);
    cacheMeshRenderer = object.FirstBelow<SkinnedMeshRenderer>(true);
    // The skin stays hidden until the next late update has placed the part, so it is not drawn at
    // its old position.
    if (cacheMeshRenderer) cacheMeshRenderer->SetEnabled(false);
}

Quat YondelPartsController::RestRotation() const
{
    return quaternionTargetTransform ? quaternionTargetTransform->Rotation() * diffQuaternion : transform.Rotation();
}

void YondelPartsController::OnLateUpdate()
{
    if (!isInitialized) return;
    if (!targetTransform || !quaternionTargetTransform) return DeleteThisObject();
    if (look.Done()) transform.SetRotation(RestRotation());
    transform.SetPosition(targetTransform->WorldPoint(diffPosition));
    // The exchange empties the reference, so the skin is enabled once and not in every frame.
    if (const auto skin = std::exchange(cacheMeshRenderer, nullptr)) skin->SetEnabled(true);
}

void YondelPartsController::OnAttackAction(SceneObject* target)
{
    if (PartsAction(OrEmpty(partsData).attackAction) != PartsAction::LookAt) return;
    // A new attack replaces a turn in progress, so the latest target counts.
    look.Stop();
    if (target && object.Active()) look = StartRoutine(LookAt(target));
}

Routine YondelPartsController::LookAt(Ref<SceneObject> target)
{
    constexpr float reverberationTime = 1, lerpTime = 3;
    const auto& time = object.GetScene().time;
    for (float elapsed = 0; elapsed < reverberationTime && target; elapsed += time.delta) {
        transform.LookAt(target->transform.Position());
        co_await NextFrame();
    }
    // The start is fixed here, while RestRotation is read again in each frame because the bone may
    // move. After 1.5 of the 3 seconds the part is halfway back.
    const Quat facing = transform.Rotation();
    for (float elapsed = 0; elapsed < lerpTime; elapsed += time.delta) {
        transform.SetRotation(Slerp(facing, RestRotation(), elapsed / lerpTime));
        co_await NextFrame();
    }
}

} // namespace yondel

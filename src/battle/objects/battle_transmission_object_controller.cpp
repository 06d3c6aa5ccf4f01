/*
 * Decides at intervals whether a character is hidden behind the object and fades the object when
 * the answer changes. OnEnable fetches the object data that the other methods read. OnUpdate runs
 * the timer and compares the result of HidesSomebody with the remembered state.
 */
#include "battle/objects/battle_transmission_object_controller.h"

#include "characters/models/materials/character_material_color_controller.h"
#include "core/names.h"
#include "field/objects/yondel_object_data.h"
#include "field/presentation/character_shader_utility.h"

#include "engine/camera.h"
#include "engine/physics/mover.h"
#include "engine/physics/physics.h"
#include "engine/scene.h"

namespace yondel {

void BattleTransmissionObjectController::OnEnable() { objectData = object.Get<YondelObjectData>(); }

void BattleTransmissionObjectController::SetupAndActive(std::uint32_t layerMask, bool backStepCheck)
{
    overrideLayerMask = layerMask;
    stepsBack = backStepCheck;
    SwitchShader();
}

void BattleTransmissionObjectController::SwitchShader()
{
    if (auto* materials = objectData && objectData->ColorCtrl ? objectData->ColorCtrl->Ctrl() : nullptr)
        YondelShaderUtility::ChangeYondelBattleShader(*materials);
}

void BattleTransmissionObjectController::OnUpdate()
{
    constexpr float waitTime = 0.7f, alpha = 0.3f, fadeSpeed = 2;
    // The timer starts at 0, so the first frame with a positive delta checks at once; later checks
    // come at least 0.7 seconds apart.
    if (!objectData || !objectData->ColorCtrl || (workTime -= object.GetScene().time.delta) >= 0) return;
    workTime = waitTime;
    const Camera* camera = Camera::Main();
    // An unchanged answer ends here, so a fade starts only on a change.
    if (!camera || HidesSomebody(camera->transform.Position()) == isSeeThrough) return;
    isSeeThrough = !isSeeThrough;
    objectData->ColorCtrl->SetAlpha(isSeeThrough ? alpha : 1, fadeSpeed);
}

bool BattleTransmissionObjectController::HidesSomebody(Vec3 eye) const
{
    constexpr float rayDistance = 15;
    constexpr Vec3 addCastBoxSize{0.1f, 0.1f, 0};
    const float h = objectData->TransparentCameraHeight() / 2, r = objectData->TransparentCameraBodyRadius() / 2;
    const Vec3 centre = objectData->CollisionRootTransform().Position() + upAxis * h;
    // The box travels away from the camera, so it meets what is behind the object, not what is in
    // front.
    const Vec3 direction = Normalized(centre - eye);
    // Moving the start towards the camera by the radius lets the sweep cover the object's own
    // space too.
    const float back = stepsBack && objectData->CharacterCtrl ? float{objectData->CharacterCtrl->radius} : 0;
    const LayerMask layers =
        overrideLayerMask != 0 ? overrideLayerMask : LayerUtility::MyCharacter.Mask | LayerUtility::Friend.Mask;
    return PhysicsOf(object.GetScene())
        .Box(centre - direction * back, Vec3(r, h, r) + addCastBoxSize, noTurn, direction, rayDistance, layers)
        .has_value();
}

} // namespace yondel

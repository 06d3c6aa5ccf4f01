/*
 * Gives a character the looping effects that belong to its body and weapons. OnResetModel starts a
 * setup, which discards the old pieces, requests an effect for each matching table row and calls
 * OnEndSetup, either at once or after loading. Effects arrive through callbacks, so each piece
 * remembers its model id from the start and may be without an effect for a while. The hidden
 * weapons are remembered separately, so that hiding also reaches effects that arrive later.
 */
#include "field/effects/attached/equipment_effect_controller.h"

#include "characters/models/actions/motion_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/yondel_object_data.h"
#include "masterdata/helpers/equipment_table_helper.h"

namespace yondel {

void EquipmentEffectController::OnResetModel(YondelObjectData* objectData, MotionController* motionCtrl,
    uint personCode, uint body, uint weaponRight, uint weaponLeft, bool waitLoad)
{
    // The motion controller alone decides whether there is a new model: a repeated call with the
    // same one changes nothing, whatever the codes are.
    if (attachedMotionCtrl == motionCtrl) return;
    attachedObjectData = objectData;
    attachedMotionCtrl = motionCtrl;
    // Without this, the wait for the previous model could still call OnEndSetup during the new
    // setup.
    waiting.Stop();
    // Without the wait, or while the object is inactive, OnEndSetup runs directly after the
    // requests, possibly before the effects have arrived.
    if (waitLoad && object.Active())
        waiting = StartRoutine(WaitSetupsEffects(personCode, body, weaponRight, weaponLeft));
    else
        SetupEffects(personCode, body, weaponRight, weaponLeft);
}

void EquipmentEffectController::SetupEffects(uint personCode, uint body, uint weaponRight, uint weaponLeft)
{
    AddAll(personCode, body, weaponRight, weaponLeft);
    OnEndSetup();
}

Routine EquipmentEffectController::WaitSetupsEffects(uint personCode, uint body, uint weaponRight, uint weaponLeft)
{
    // another component may own the routine, which can then outlive this one
    const Ref<EquipmentEffectController> self = this;
    AddAll(personCode, body, weaponRight, weaponLeft);
    // The reference is tested first, because IsLoading reads the pieces of a component that may be
    // gone by now.
    co_await Until([&] { return !self || !IsLoading(); });
    if (self) OnEndSetup();
}

// Also forgets which weapons were hidden, so the effects of the next setup start visible until
// ShowWeaponEffects is called again.
void EquipmentEffectController::Reset()
{
    pieces.clear();
    hiddenWeapons.clear();
}

void EquipmentEffectController::ShowWeaponEffects(uint modelId, bool isShow)
{
    // Recorded even if no effect is found below: one that is still loading reads this set when it
    // arrives.
    if (isShow)
        hiddenWeapons.erase(modelId);
    else
        hiddenWeapons.insert(modelId);
    // Compares only the model id, so two equal weapons are shown or hidden together.
    for (const auto& [effect, weapon] : AttachedEffectList(EquipmentEffectTargetType::Weapon))
        if (weapon == modelId) effect->SetTemporaryHide(!isShow);
}

void EquipmentEffectController::AddAll(uint personCode, uint body, uint weaponRight, uint weaponLeft)
{
    Reset();
    AddEquipmentEffectList(personCode, EquipmentEffectTargetType::Body, body);
    AddEquipmentEffectList(personCode, EquipmentEffectTargetType::Weapon, weaponRight);
    AddEquipmentEffectList(personCode, EquipmentEffectTargetType::Weapon, weaponLeft);
}

void EquipmentEffectController::AddEquipmentEffectList(
    uint personCode, EquipmentEffectTargetType targetType, uint modelId)
{
    EffectRootController* root = EffectRootController::FindEffectRoot();
    // A person or model code of 0 adds nothing, as for an empty hand.
    if (personCode == 0 || modelId == 0 || !root) return;
    // Without a motion controller, the effects follow this component's own transform. Height,
    // scale and owner are filled in only if object data is present.
    EffectAttachment attachment{.target = attachedMotionCtrl ? &attachedMotionCtrl->transform : &transform};
    if (attachedObjectData)
        attachment = {
            attachment.target, attachedObjectData->Height, attachedObjectData->SvModelScale, attachedObjectData};
    for (const auto& row : EquipmentEffectTableHelper::GetEquipmentEffects(personCode, targetType, modelId)) {
        // Holds its own copy of the bone's name, because it may run after the loop has left the
        // row.
        const auto attach = [this, targetType, modelId, bone = std::string(row.effectParentTransformName)](
                                EffectController& effect) {
            EffectTransformController* follower = effect.myTransformCtrl.Get();
            // An effect that can't follow a target is ended instead of being left standing in the
            // world.
            if (!follower) return effect.RequestForceDormancy();
            // An empty name in the table keeps the bone that the effect itself names.
            if (follower->positionType == EffectTransformController::PositionType::BoneInput && !bone.empty())
                follower->targetBoneName = bone;
            follower->TargetType = targetType;
            if (targetType == EquipmentEffectTargetType::Weapon && hiddenWeapons.contains(modelId))
                follower->SetTemporaryHide(true);
        };
        // The piece is added before the effect is requested, so IsLoading can count it from the
        // beginning.
        root->CreateTransformEffectToController(
            {.id = row.effectId, .loop = true}, attachment, pieces.emplace_back(modelId).effect.Expect(attach));
    }
}

bool EquipmentEffectController::IsLoading() const
{
    return std::ranges::any_of(pieces, [](const Piece& piece) { return piece.effect.IsLoading(); });
}

std::vector<EquipmentAttachedEffect> EquipmentEffectController::AttachedEffectList(EquipmentEffectTargetType type) const
{
    std::vector<EquipmentAttachedEffect> found;
    for (const auto& [modelId, effect] : pieces) {
        // Pieces whose effect hasn't arrived or is gone are skipped, so the result can be shorter
        // than the list of pieces.
        if (effect && effect->myTransformCtrl->TargetType == type) found.push_back({effect->myTransformCtrl, modelId});
    }
    return found;
}

std::vector<Ref<EffectTransformController>> EquipmentEffectController::WeaponAttachedEffectControllers() const
{
    std::vector<Ref<EffectTransformController>> found;
    for (const auto& attached : AttachedEffectList(EquipmentEffectTargetType::Weapon))
        found.push_back(attached.Controller);
    return found;
}

} // namespace yondel

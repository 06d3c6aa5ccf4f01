/*
 * Holds what field objects have in common: body measures, visibility, attached effects, weapons
 * and the links to their controllers. OnCreate makes the helpers that OnDestroy later disposes of.
 * Initialize sets neutral measures, which SetPerson then replaces with values from the master
 * data, scaled by SvModelScale. When a model is reset or switched, the object passes the event on
 * to those controllers that are present.
 */
#include "field/objects/yondel_object_data.h"

#include "battle/conditions/condition_controller.h"
#include "battle/objects/battle_transmission_object_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/materials/chara_material_changer.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/rig/character_attention_controller.h"
#include "characters/models/rig/character_face_controller.h"
#include "characters/models/rig/character_foot_controller.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/data/mob_part_object_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "field/presentation/character_base_model_setting.h"
#include "field/presentation/hit_ground_info.h"
#include "field/presentation/weapon_controller.h"

#include "engine/physics/mover.h"
#include "engine/scene.h"
#include "engine/world/renderer.h"

namespace yondel {

void YondelObjectData::OnCreate()
{
    GroundInfo = std::make_shared<HitGroundInfo>();
    effectOwner = std::make_shared<EffectOwner>();
    EffectRoot = EffectRootController::FindEffectRoot();
    MaterialChanger = std::make_shared<CharaMaterialChanger>(*this);
}

// effectOwner and MaterialChanger are used without a check, so OnCreate must have run before.
void YondelObjectData::OnDestroy()
{
    if (ConditionCtrl) ConditionCtrl->ClearCondition();
    ClearAttachedEffect();
    effectOwner->Dispose();
    MaterialChanger->Dispose();
}

void YondelObjectData::Initialize()
{
    BaseBodyRadius = BodyRadius = 0.5f;
    UIHeight = Height = ColliderHeight = 2;
    ColliderPositionOffset = Vec3(0);
    MoveSpeedMultiplier = AttackSpeedMultiplier = FxScale = ModelScale = SvModelScale = 1;
    Gender = 0;
    // GroundInfo is made in OnCreate; the check allows a call before that.
    if (GroundInfo) GroundInfo->Clear();
}

// SvModelScale must be set before the call, as it is multiplied into the results here; a later
// change needs another call. The costume affects only Height and UIHeight, while the collider, the
// radius and the scales don't depend on it.
void YondelObjectData::SetPerson(const PersonTableData& person, float baseBodyRadius, Row<PersonTableData> costume)
{
    const PersonTableData& seen = costume ? *costume : person;
    Height = seen.height * SvModelScale;
    // The addition for the UI is not scaled: a height of 1.8 at a scale of 1.5 gives a Height of
    // 2.7, and an addUiHeight of 0.3 then gives 3.0.
    UIHeight = Height + seen.addUiHeight;
    ColliderHeight = person.colliderHeight;
    ColliderPositionOffset = person.ColliderPositionOffset();
    BaseBodyRadius = baseBodyRadius;
    // BaseBodyRadius keeps the unscaled value: a base of 0.5 at a scale of 1.5 gives a BodyRadius
    // of 0.75.
    BodyRadius = baseBodyRadius * SvModelScale;
    ModelScale = person.modelScale * SvModelScale;
    FxScale = person.fxScale * SvModelScale;
    UseFineAction = person.useFineAction;
    RealTimeVoiceCode = person.series;
}

std::optional<IconData> YondelObjectData::Icon() const
{
    const Row<IconData> icon = OrEmpty(PersonData()).icon;
    return icon ? std::optional(*icon) : std::nullopt;
}

// An object without a state controller counts as alive.
bool YondelObjectData::IsDead() const { return StateCtrl && StateCtrl->IsDead(); }
bool YondelObjectData::IsMoveByCollider() const { return IsFieldData() && IsSelf() && CharacterCtrl; }
// Uses the world scale, so an object is also hidden by a parent that is scaled to 0.
bool YondelObjectData::IsEventSceneHide() const { return transform.WorldScale().y <= 0; }

Vec3 YondelObjectData::Position() const { return transform.Position(); }
float YondelObjectData::Yaw() const { return WrapAngle(YawOf(transform.Forward())); }
// Falls back to the object's own transform until a root is set, and again after it is set to null.
Transform& YondelObjectData::CollisionRootTransform() const { return collisionRoot ? *collisionRoot : transform; }
void YondelObjectData::SetCollisionRootTransform(Transform* root) { collisionRoot = root; }

void YondelObjectData::SetLayer(int layer)
{
    object.layer = layer;
    for (Transform* child : transform.Children()) child->object.layer = layer;
}

void YondelObjectData::SetVisible(bool visible)
{
    for (Renderer* renderer : object.Below<Renderer>()) renderer->SetEnabled(visible);
    for (Collider* collider : object.Below<Collider>()) collider->SetEnabled(visible);
    // Loops over a copy, so the list may change while effects are switched. Dormant effects are
    // left out, or showing the object would switch them on as well.
    for (const auto& effect : std::vector(AttachedEffectTransformCtrl))
        if (effect && effect->myEffectCtrl && !effect->myEffectCtrl->IsDormancy()) effect->object.SetActive(visible);
}

void YondelObjectData::ClearAttachedEffect()
{
    // The list is emptied before the loop, so whatever OnDormancy does to the member can't disturb
    // the iteration.
    for (const auto& effect : std::exchange(AttachedEffectTransformCtrl, {}))
        if (effect && effect->myEffectCtrl) effect->myEffectCtrl->OnDormancy();
}

std::array<Ref<WeaponController>, 2> YondelObjectData::GetWeapons() const
{
    // While a model is being replaced, the old model's weapons come first.
    auto weapons = object.Below<WeaponController>(true);
    // Keeps the last two: of four weapons found during a replacement, the first two are dropped.
    // This must happen before the search by slot, which takes the first match and would otherwise
    // return an old weapon.
    if (weapons.size() > 2) weapons.erase(weapons.begin(), weapons.end() - 2);
    const auto inSlot = [&](SlotSwitchType slot) {
        const auto found = std::ranges::find_if(weapons, [=](auto* weapon) { return weapon->SwitchType == slot; });
        return found == weapons.end() ? nullptr : *found;
    };
    // The main weapon is at index 0 and the sub weapon at index 1; an empty slot gives null.
    return {inSlot(SlotSwitchType::Main), inSlot(SlotSwitchType::Sub)};
}

void YondelObjectData::ShowWeapon(WeaponController& weapon, bool isShow) const
{
    weapon.object.SetActive(isShow);
    // The effects are looked up from this object upwards, not on the weapon, and are matched by
    // the weapon's model id.
    if (auto* effects = object.Above<EquipmentEffectController>()) effects->ShowWeaponEffects(weapon.ModelId, isShow);
}

// Each controller is optional and is skipped if absent. The transmission controller is also left
// out for move characters.
void YondelObjectData::OnResetModel(MotionController* motionCtrl)
{
    if (ColorCtrl) ColorCtrl->OnResetModel();
    if (FootCtrl) FootCtrl->OnResetModel();
    if (FaceCtrl) FaceCtrl->OnResetModel(motionCtrl);
    if (AttentionCtrl) AttentionCtrl->OnResetModel(motionCtrl);
    if (MobPartObjectCtrl) MobPartObjectCtrl->OnResetModel();
    if (TransmissionObjectCtrl && !IsMoveCharacter()) TransmissionObjectCtrl->OnResetModel();
    if (MaterialChanger) MaterialChanger->OnResetModel();
    if (StateCtrl) StateCtrl->OnResetModel();
    // Without a motion controller the settings are cleared, so none of the old model's remain.
    baseModelSettings = motionCtrl ? motionCtrl->object.Get<CharacterBaseModelSetting>() : nullptr;
}

// Passes on a switch as OnResetModel does a reset, except that MobPartObjectCtrl and
// MaterialChanger are not told. A new controller that depends on the model has to be added to both
// methods if it needs both events.
void YondelObjectData::OnModelSwitch(MotionController* motionCtrl)
{
    if (ColorCtrl) ColorCtrl->OnModelSwitch();
    if (FootCtrl) FootCtrl->OnModelSwitch();
    if (FaceCtrl) FaceCtrl->OnModelSwitch(motionCtrl);
    if (AttentionCtrl) AttentionCtrl->OnModelSwitch(motionCtrl);
    if (TransmissionObjectCtrl && !IsMoveCharacter()) TransmissionObjectCtrl->OnModelSwitch();
    if (StateCtrl) StateCtrl->OnModelSwitch();
    baseModelSettings = motionCtrl ? motionCtrl->object.Get<CharacterBaseModelSetting>() : nullptr;
}

} // namespace yondel

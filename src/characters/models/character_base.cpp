/*
 * Supplies the steps that builders of characters share: making the model, connecting its
 * controllers, adding a capsule and starting effects. MakeCharacter creates the model and its
 * animation components, and SetupActor later adds the clips and actions and stores the controllers
 * in the object's data. The colliders and effects then work on that data, for example on its
 * radius, its ColorCtrl or its EffectRoot. Derived builders choose the model, the actions and the
 * clips through the virtual Create methods.
 */
#include "characters/models/character_base.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/player/player_model_data.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/effects/glimra.h"
#include "field/objects/data/mob_part_object_controller.h"
#include "field/objects/yondel_object_data.h"
#include "input_sound/sound/se_controller.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/person_table_helper.h"

#include "engine/animation/animation_player.h"
#include "engine/log.h"
#include "engine/physics/mover.h"
#include "engine/scene.h"

namespace yondel {

namespace {

struct CapsuleSettings {
    float addRadius, skinWidth, slopeLimit, stepOffset;
};

/// Adds a capsule with the character's height, but at least as high as wide. The caller sets its centre.
Mover& AddCapsule(SceneObject& character, YondelObjectData& data, const CapsuleSettings& settings)
{
    // Bounds for the settings: the skin is at least 0.08, the slope at most 90 degrees and a step
    // at most 0.9 of the scaled height.
    constexpr float leastSkin = 0.08f, steepest = 90, highestStep = 0.9f;
    // A part of a monster that isn't a weapon gets its capsule on a child object, so the part's
    // own object carries no Mover.
    const bool isLimb = data.MobPartObjectCtrl && !data.MobPartObjectCtrl->IsWeaponType();
    auto& capsule = (isLimb ? CharacterBase::CreatePartsHitColliderObject(character) : character).Add<Mover>();
    const bool isSolid = data.BodyRadius != 0 && !data.IsColliderOff;
    // Without a body radius, or with the collider off, the capsule still exists but has radius 0,
    // so CharacterCtrl is set either way.
    capsule.radius = isSolid ? data.ColliderRadius() + settings.addRadius : 0;
    if (isSolid) capsule.skin = std::max(leastSkin, settings.skinWidth);
    // A radius of 0.6 with a height of 1 gives 1.2, since a capsule can't be lower than its two
    // round ends.
    capsule.height = std::max(2 * capsule.radius, data.ColliderHeight);
    capsule.slopeLimit = std::min(settings.slopeLimit, steepest);
    // The capsule's height is unscaled, so the scale comes in here: height 1 at scale 0.5 allows
    // steps up to 0.45.
    capsule.stepOffset = std::min(settings.stepOffset, capsule.height * data.ModelScale * highestStep);
    data.CharacterCtrl = &capsule;
    return capsule;
}

} // namespace

CharacterBase::Unfinished::Unfinished(SceneObject& object) : object(&object) {}

CharacterBase::Unfinished::~Unfinished()
{
    // HandOver empties the reference, as does the loss of the object, so neither case destroys
    // anything here.
    if (object) object->GetScene().Destroy(object.Get());
}

SceneObject& CharacterBase::MakeEmpty(std::string name) { return Scene::Current().Create(std::move(name)); }

SceneObject* CharacterBase::MakeCharacter()
{
    // Must come before CreateModel, whose default version calls MakeModel on it.
    CharacterModel = CreateCharacterModel();
    SceneObject* character = CreateModel();
    if (!character) {
        // The path of the idle clip tells the reader of the log which character failed.
        Log(LogKind::Warning, "no model for " + CreateMotionLoader().GetMotionPath(F_IDLE));
        return nullptr;
    }
    character->SetActive(true);
    AttachAnimation(*character);
    return character;
}

MotionController& CharacterBase::AttachAnimation(SceneObject& character)
{
    character.Need<AnimationPlayer>().onlyWhenSeen = true;
    return character.Need<MotionController>();
}

MotionController& CharacterBase::SetMotionLoader(SceneObject& character) const
{
    MotionController& motion = AttachAnimation(character);
    // An empty loader is ignored, so the controller keeps the one it has.
    if (IMotionLoader loader = CreateMotionLoader()) motion.motionLoader = std::move(loader);
    return motion;
}

void CharacterBase::SetupAction(ActionController& actionCtrl)
{
    // The action set is created once and reused when the actions are loaded again.
    if (!CharacterAction) CharacterAction = CreateCharacterAction();
    CharacterAction->OnStart(actionCtrl);
    CharacterAction->LoadAction();
}

void CharacterBase::LoadPlayerAction(ActionController& actionCtrl, const PlayerModelData& modelData)
{
    // Clears the old list and sets the variation before loading, because the new actions are
    // chosen by that variation.
    actionCtrl.AttachActionList(nullptr);
    actionCtrl.SetVariationCode(modelData.personCode);
    SetupAction(actionCtrl);
}

void CharacterBase::SetupActor(YondelObjectData& data, SceneObject& model, std::optional<std::uint32_t> personCode)
{
    // Colours and actions belong to the data's object, while the motions belong to the model,
    // which may be another object.
    data.ColorCtrl = &data.object.Need<CharacterMaterialColorController>();
    data.MotionCtrl = &SetMotionLoader(model);
    data.ActionCtrl = &data.object.Need<ActionController>();
    // Has to precede SetupAction, which loads the actions for this variation.
    if (personCode) data.ActionCtrl->SetVariationCode(*personCode);
    SetupAction(*data.ActionCtrl);
    data.ActionCtrl->AttachAnimationController(data.MotionCtrl);
}

void CharacterBase::OnResetModel(
    YondelObjectData& data, MotionController* motionCtrl, const CharacterOutfit& outfit, bool waitLoad)
{
    data.OnResetModel(motionCtrl);
    // Not every character has equipment effects; those that do learn of the new body and weapons
    // after the data has.
    if (data.EquipmentEffectCtrl)
        data.EquipmentEffectCtrl->OnResetModel(
            &data, motionCtrl, outfit.personCode, outfit.body, outfit.weaponRight, outfit.weaponLeft, waitLoad);
}

void CharacterBase::OnModelSwitch(YondelObjectData& data, MotionController* motionCtrl, const CharacterOutfit& outfit)
{
    data.OnModelSwitch(motionCtrl);
    if (data.EquipmentEffectCtrl)
        data.EquipmentEffectCtrl->OnModelSwitch(
            &data, motionCtrl, outfit.personCode, outfit.body, outfit.weaponRight, outfit.weaponLeft);
}

void CharacterBase::LinkCharacter(SceneObject* modelObject, SceneObject* parent)
{
    // Does nothing if either object is absent. The parent goes first in LinkObject, the reverse of
    // the order here.
    if (modelObject && parent) Utility::LinkObject(parent->transform, modelObject->transform);
}

SceneObject& CharacterBase::CreatePartsHitColliderObject(SceneObject& character)
{
    SceneObject& holder = MakeEmpty("HitCollider");
    Utility::LinkObjectAndLayer(character, holder);
    return holder;
}

void CharacterBase::AddHitFieldCollider(SceneObject& character, YondelObjectData& data, bool usePersonTableOffset)
{
    using S = GameSettingsHelper;
    Mover& capsule = AddCapsule(character, data,
        {S::FieldCharaColliderAddRadius, S::FieldCharacterColliderSkinWidth, S::FieldCharacterColliderSlopeLimit,
            S::FieldCharacterColliderStepOffset});
    // The centre is half the height plus 0.1 above the feet: a capsule of height 2 reaches from
    // 0.1 to 2.1 before the offset is added.
    capsule.center =
        Vec3(0, capsule.height / 2 + 0.1f, 0) + (usePersonTableOffset ? data.ColliderPositionOffset : Vec3(0));
    capsule.Changed();
}

void CharacterBase::AddHitBattleCollider(SceneObject& character, YondelObjectData& data)
{
    // No capsule is made here, and CharacterCtrl stays as it was, unlike in the field, where a
    // zero radius still gives a capsule.
    if (data.BaseBodyRadius <= 0) return;
    using S = GameSettingsHelper;
    Mover& capsule = AddCapsule(character, data,
        {S::BattleCharaColliderAddRadius, S::BattleCharacterColliderSkinWidth, S::BattleCharacterColliderSlopeLimit,
            S::BattleCharacterColliderStepOffset});
    // Comes after AddCapsule, so the step limit there still rests on the single height. A height
    // of 2 becomes 4, with 2 above the feet.
    capsule.height = 2 * capsule.height; // the centre is at the feet, so half of the capsule lies below them
    capsule.center = data.ColliderPositionOffset;
    capsule.Changed();
}

void CharacterBase::SetUpFieldNpcEffect(
    YondelObjectData& target, std::uint32_t fieldNpcEffectCode, OnEffect onCreate, bool isPreviewCharacter)
{
    const auto row = FieldNpcEffectTableHelper::GetFieldNpcEffectData(fieldNpcEffectCode);
    // An unknown code is treated like 0: no effect, colour or sound.
    if (fieldNpcEffectCode == 0 || !row) return;
    CreateTransformEffectToController(target, row->effectId, {row->diffX, row->diffY, row->diffZ}, std::move(onCreate),
        row->scale, isPreviewCharacter);
    UpdateMaterialColor(target, row->characterMaterialColorId);
    CreateSeToCharacter(row->seId, target);
}

void CharacterBase::CreateTransformEffectToController(YondelObjectData& target, int effectID, Vec3 positionOffSet,
    OnEffect onCreate, float scale, bool isPreviewCharacter)
{
    // onCreate isn't called in this case, so a caller can't rely on it to learn that the work is
    // done.
    if (effectID == 0 || !target.EffectRoot) return;
    // The callback owns onCreate and the flag, since the effect may arrive after this method has
    // returned.
    const auto onArrival = [onCreate = std::move(onCreate), isPreviewCharacter](EffectController* effect) {
        // Effects hide when the main camera is far away, which it is from a menu's view.
        if (auto* clip = effect && isPreviewCharacter ? effect->object.Get<GlimraDistanceClip>() : nullptr) {
            clip->UseInUICamera = true;
            // Setup follows the change of the flag, and both precede onCreate, so the caller
            // receives an effect that is ready for the menu.
            clip->Setup();
        }
        SafeInvoke(onCreate, effect);
    };
    target.EffectRoot->CreateTransformEffectToController(
        {.id = effectID, .loop = true}, {&target.transform, 1, scale, &target, positionOffSet}, {target, onArrival});
}

void CharacterBase::UpdateMaterialColor(YondelObjectData& target, int characterMaterialColorId)
{
    if (characterMaterialColorId != 0 && target.ColorCtrl) target.ColorCtrl->Add(characterMaterialColorId);
}

void CharacterBase::CreateSeToCharacter(int seId, YondelObjectData& target)
{
    if (seId == 0 || *effectSeController) return;
    SoundManager::LoopSE(seId, target.object, 1, 1, true, SoundManager::SoundKind::None,
        [kept = effectSeController](SEController* sound) { *kept = sound; });
}

} // namespace yondel

/*
 * Builds an NPC of the field in two layers, like a monster. FieldNpcCharacter makes the root,
 * fills in its data and states and starts its RangeSwitchNpcModelController. FieldNpcModelCreator
 * makes a single model or an empty object, links it to the root and sets up the root's ActionCtrl.
 * PreloadAsync can load the model and its motions beforehand.
 */
#include "characters/models/field/field_npc_character.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/field/field_figures.h"
#include "characters/models/mob_model.h"
#include "characters/models/rig/character_attention_controller.h"
#include "characters/models/rig/range_switch_model_controller.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/objects/data/npc_field_data.h"

#include "engine/scene_object.h"

namespace yondel {

std::shared_ptr<ActionBase> FieldNpcCharacter::CreateCharacterAction()
{
    return std::make_shared<FieldNpcAction>(buildData);
}

// MakeCharacter calls this before anything else on the new root, since its later steps use
// ActionCtrl, StateCtrl and RangeSwithModelCtrl.
void FieldNpcCharacter::SetupObjectComponent(SceneObject& character)
{
    auto& data = character.Need<NpcFieldData>();
    AddFieldControllers(data);
    data.EquipmentEffectCtrl = &character.Need<EquipmentEffectController>();
    data.RangeSwithModelCtrl = &character.Need<RangeSwitchNpcModelController>();
    data.AttentionCtrl = &character.Need<FieldCharacterAttentionController>();
}

SceneObject* FieldNpcCharacter::MakeCharacter()
{
    const Row<FieldNpcData> npc = buildData.fieldNpcData;
    if (!npc) return nullptr;
    SceneObject& root = MakeEmpty(Format("NPC_{0}", npc->code));
    SetupObjectComponent(root);
    auto& data = root.Need<NpcFieldData>();
    data.Initialize(Info);
    SetupAction(*data.ActionCtrl);
    AddHitFieldCollider(root, data, true);
    OnResetModel(data, data.MotionCtrl.Get(), OutfitOf(buildData));
    using enum OBJECT_STATE;
    // Monsters also get ADVENT and REPEAT_SWING.
    AddObjectStates(data, {IDLE, MOVE_REMOTE, REACTION, ROTATION_REMOTE});
    PlaceForFirstRange(data);
    // Runs once the root is in place, because the first model depends on its distance from
    // RangeTargetPosition.
    data.RangeSwithModelCtrl->Initialize(data, npc, RangeTargetPosition);
    return &root;
}

Routine FieldNpcCharacter::PreloadAsync()
{
    // The motions come from these two action files, and the idle motion that Info names is added
    // to them.
    const ActionBase::Paths files{MobAction(buildData).GetLoadActionPath(), FieldNpcAction::ActionDataFilePath};
    return NpcModel(buildData).PreloadModelWithMotionAsync(
        ActionController::GetMotionIds(files, LOAD_TYPE::FIELD, {Info.idlemotionid}));
}

// The build data is the same for every range: unlike for monsters, the appearance type isn't
// passed on to it.
FieldNpcModelCreator::FieldNpcModelCreator(
    FieldObjectData& objectData, Row<FieldNpcData> npcData, OBJECT_APPEARANCE_TYPE appearanceType)
    : NpcCharacter(BuildFieldNpcData(npcData)), ParentObjectData(&objectData), AppearanceType(appearanceType)
{
}

std::shared_ptr<ActionBase> FieldNpcModelCreator::CreateCharacterAction()
{
    return std::make_shared<FieldNpcAction>(buildData);
}

SceneObject* FieldNpcModelCreator::CreateModel()
{
    // Asks the pool whatever the range. Weapons rule out the cached template, but not the pool.
    return TakeFieldModel(*CharacterModel, OrEmpty(buildData.fieldNpcData).code, !buildData.HasWeapons());
}

SceneObject* FieldNpcModelCreator::MakeCharacter()
{
    SceneObject* model = IsEmptyModel() ? &MakeEmpty("NPC_INVISIBLE") : CharacterBase::MakeCharacter();
    if (!model) return nullptr;
    LinkCharacter(model, &ParentObjectData->object);
    AttachAnimation(*model);
    SetupAction(*ParentObjectData->ActionCtrl);
    // An empty object has no model to move, so it gets no motion loader.
    if (IsEmptyModel()) return model;
    SetNpcMotionLoader(*model);
    return model;
}

} // namespace yondel

/*
 * Builds a monster in two layers: a root with data, controllers and states, and below it a model
 * for one range of distances. FieldMobCharacter makes the root and finally starts its
 * RangeSwitchMobModelController. FieldMobModelCharacter makes one model, or an empty object, links
 * it to the root and sets up the root's ActionCtrl for it. The root's controllers must therefore
 * exist before a model is built.
 */
#include "characters/models/field/field_mob_character.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/field/field_figures.h"
#include "characters/models/mob_model.h"
#include "characters/models/rig/range_switch_model_controller.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/objects/data/mob_field_data.h"
#include "field/objects/data/mob_part_object_controller.h"
#include "masterdata/helpers/person_table_helper.h"

#include "engine/scene_object.h"

namespace yondel {

using enum OBJECT_APPEARANCE_TYPE;

void FieldMobCharacter::SetupObjectComponent(SceneObject& character)
{
    auto& data = character.Need<MobFieldData>();
    AddFieldControllers(data);
    data.EquipmentEffectCtrl = &character.Need<EquipmentEffectController>();
    data.RangeSwithModelCtrl = &character.Need<RangeSwitchMobModelController>();
}

SceneObject* FieldMobCharacter::MakeCharacter()
{
    const Row<FieldNpcData> npc = buildData.fieldNpcData;
    if (!npc) return nullptr;
    SceneObject& root = MakeEmpty(Format("Mob_{0}", npc->code));
    SetupObjectComponent(root);
    auto& data = root.Need<MobFieldData>();
    // Comes before the steps that read the data, such as PlaceForFirstRange, which takes the
    // position from it.
    data.Initialize(Info);
    data.ActionCtrl->SetVariationCode(npc->personCode);
    // A parent id other than 0 makes this monster a part of another object. Socket code 0 leaves
    // the row null, and OrEmpty then supplies the partsIndex of an empty row.
    if (const auto& socket = Info.baseinformatin.modelsocket; socket.parentobjectid != 0) {
        const auto socketRow =
            socket.socketmodelcode != 0 ? FieldNpcTableHelper::GetFieldNpcData(socket.socketmodelcode) : nullptr;
        data.MobPartObjectCtrl = &root.Need<MobPartObjectController>();
        data.MobPartObjectCtrl->SetPart(data, npc->partsIndex, OrEmpty(socketRow).partsIndex);
    }
    AddHitFieldCollider(root, data, true);
    using enum OBJECT_STATE;
    AddObjectStates(data, {IDLE, MOVE_REMOTE, ADVENT, REPEAT_SWING, REACTION, ROTATION_REMOTE});
    PlaceForFirstRange(data);
    data.RangeSwithModelCtrl->Initialize(data, npc, RangeTargetPosition);
    SetUpFieldNpcEffect(data, npc->fieldNpcEffectCode);
    return &root;
}

Routine FieldMobCharacter::PreloadAsync()
{
    for (const OBJECT_APPEARANCE_TYPE appearance : {NEAR, FAR}) {
        const BuildFieldMobData data(buildData.fieldNpcData, appearance);
        // Body 0 means that there is no model for this range, so nothing is loaded.
        if (data.body == 0) continue;
        const ActionBase::Paths files{MobAction(data).GetLoadActionPath(), FieldMobAction::ActionDataFilePath};
        co_await MobModel(data).PreloadModelWithMotionAsync(files, ActionLoadType);
    }
}

Routine FieldMobCharacter::MakeCharacterAsync(std::function<void(SceneObject*)> onMaked)
{
    co_await PreloadAsync();
    // `onMaked` gets null if the monster has no row.
    onMaked(MakeCharacter());
}

FieldMobModelCharacter::FieldMobModelCharacter(
    FieldObjectData& objectData, Row<FieldNpcData> npcData, OBJECT_APPEARANCE_TYPE appearanceType)
    : MobCharacter(BuildFieldMobData(npcData, appearanceType)), ParentObjectData(&objectData),
      AppearanceType(appearanceType)
{
}

bool FieldMobModelCharacter::IsEmptyModel() const
{
    // NEAR is never empty, INVISIBLE always is, and FAR is empty unless the row uses a distant
    // model.
    return AppearanceType == INVISIBLE || (AppearanceType == FAR && !OrEmpty(buildData.fieldNpcData).UseDistantModel());
}

std::shared_ptr<ActionBase> FieldMobModelCharacter::CreateCharacterAction()
{
    return IsEmptyModel() ? std::make_shared<FieldMobAction>() : std::make_shared<FieldMobAction>(buildData);
}

SceneObject* FieldMobModelCharacter::CreateModel()
{
    // The pool's key is the monster's code alone, which the near and distant models share, so only
    // NEAR asks the pool.
    const auto poolId = AppearanceType == NEAR ? std::optional(OrEmpty(buildData.fieldNpcData).code) : std::nullopt;
    // Monsters that are parts or carry weapons skip the cache and, if the pool has nothing for
    // them, get a new model.
    return TakeFieldModel(*CharacterModel, poolId, buildData.partIndex == 0 && !buildData.HasWeapons());
}

SceneObject* FieldMobModelCharacter::MakeCharacter()
{
    SceneObject* model = IsEmptyModel() ? &MakeEmpty(AppearanceType == FAR ? "Mob_FAR" : "Mob_INVISIBLE")
                                        : CharacterBase::MakeCharacter();
    if (!model) return nullptr;
    LinkCharacter(model, &ParentObjectData->object);
    AttachAnimation(*model);
    // This ActionCtrl belongs to the root, so it is set up for an empty object too, before the
    // early return.
    SetupAction(*ParentObjectData->ActionCtrl);
    if (IsEmptyModel()) return model;
    if (AppearanceType == FAR) model->transform.SetLocalScale(Vec3(buildData.fieldNpcData->distantModelScale));
    SetMobMotionLoader(*model);
    return model;
}

} // namespace yondel

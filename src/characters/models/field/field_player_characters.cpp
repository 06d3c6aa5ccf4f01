/*
 * Builds the field objects of the own player, other players, servants and avatar NPCs, and gives
 * such an object a new look in place. The Make methods create the root with its data and
 * controllers, initialise the data, set up the body and then request the model. The Remake methods
 * keep the root and its data, delete the children and request again, so states, collider and
 * references to the data stay. Both ways end in RequestModel, whose callback finishes the work
 * when the model arrives. That callback owns copies and never touches the builder, which may be
 * gone by then.
 */
#include "characters/models/field/field_player_characters.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/field/field_figures.h"
#include "characters/models/rig/character_attention_controller.h"
#include "characters/models/rig/character_foot_controller.h"
#include "characters/models/rig/character_water_surface_controller.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/effects/attached/move_line_effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/objects/data/another_player_field_data.h"
#include "field/objects/data/displayed_character.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/servant_field_data.h"
#include "field/objects/data/servant_move_controller.h"
#include "masterdata/helpers/character_table_helper.h"

#include "engine/scene_object.h"

namespace yondel {

namespace {

/// Deletes the old models at once, so that no controller finds them beside the new one.
void RemoveModels(FieldObjectData& data)
{
    // Walks a copy of the list of children, because deleting a child may change the list itself.
    for (Transform* child : std::vector(data.transform.Children())) UIUtility::DeleteObject(&child->object);
}

// Shows the circle only if the setting is on and the code belongs to a monster. Servants and
// avatar NPCs leave the code at 0, so for them the lookup is made with 0.
void ShowChangeEffect(FieldObjectData& data, std::uint64_t shownCode)
{
    if (Config::GetGameConfig().CreateChangeAvaterEffect &&
        CharacterTableHelper::IsMonster(CharacterTableHelper::GetCharacterData(shownCode)))
        CharacterBase::CreateTransformEffectToController(data, EffectTransformID::ChangeAvaterItemActitivationCircle);
}

std::uint64_t ShownCode(const field_player_display_information& player)
{
    return DisplayedCharacter(player.displayercharacter).code;
}

} // namespace

std::shared_ptr<ActionBase> FieldPlayerCharacter::CreateCharacterAction()
{
    return std::make_shared<FieldPlayerAction>(modelData);
}

// SetupObjectComponent is virtual, so the concrete builder attaches its own data and controllers
// here. `Data` has to be the type which that override asks for; otherwise the controllers would be
// wired to other data than the one returned. The template is defined in this source file, so only
// builders in this file can use it.
template <class Data> Data& FieldPlayerCharacter::MakeRoot(std::string name)
{
    SceneObject& root = MakeEmpty(std::move(name));
    SetupObjectComponent(root);
    return root.Need<Data>();
}

// Runs inside MakeRoot and therefore before Initialize, so IsAvatarNpc has to give its answer
// without the initialised info. Avatar NPCs get no EquipmentEffectCtrl from here; code that uses
// it must not assume that it is set.
void FieldPlayerCharacter::AddControllers(FieldObjectData& data)
{
    AddFieldControllers(data);
    data.AttentionCtrl = &data.object.Need<FieldCharacterAttentionController>();
    if (!data.IsAvatarNpc()) data.EquipmentEffectCtrl = &data.object.Need<EquipmentEffectController>();
}

void FieldPlayerCharacter::SetupBody(FieldObjectData& data, bool usePersonTableOffset)
{
    SetupAction(*data.ActionCtrl);
    AddHitFieldCollider(data.object, data, usePersonTableOffset);
    using enum OBJECT_STATE;
    AddObjectStates(data, {IDLE, MOVE_REMOTE, REPEAT_SWING, REACTION, ROTATION_REMOTE});
}

// The face pattern is set and the motion ids are read at the time of the request, while the
// model's reset, scale and effect wait for the loader. The callback reaches the data through a Ref
// and has its own copy of the look.
void FieldPlayerCharacter::RequestModel(FieldObjectData& fieldData, ModelRequest request) const
{
    // Taken out before the lambda copies the request. The callback is then handed to the loader
    // alone, and the copy inside the lambda has none.
    auto onSwapped = std::move(request.onSwappedFormalModel);
    const auto onLoadMotion = [data = Ref(&fieldData), look = modelData, request](MotionController& motion) {
        // The action rests while the model is exchanged below it and goes on once the new model
        // has its scale. Only the remake of the own player asks for this.
        if (request.holdsAction) data->ActionCtrl->PauseAction();
        ResetPlayerModel(*data, look, motion, request.waitLoad);
        data->transform.SetLocalScale(Vec3(data->ModelScale));
        ShowChangeEffect(*data, request.shownCode);
        if (request.holdsAction) data->ActionCtrl->RestartAction();
    };
    fieldData.FacePatternPersonCode = modelData.FacePatternPersonCode;
    AttachModelLoader(fieldData.object)
        .RequestMakeModelViaBlankModel(
            modelData, fieldData.GetAllMotionIds(), request.makeType, onLoadMotion, std::move(onSwapped));
}

Routine FieldPlayerCharacter::Preload(LOAD_TYPE loadType)
{
    return CreateCharacterModel()->PreloadModelWithMotionAsync({FieldPlayerAction::ActionDataFilePath}, loadType);
}

FieldPlayerCharacter::MakeType FieldPlayerCharacter::AnotherPlayersMakeType()
{
    // The configured number is taken as a MakeType as it stands, so the setting and the values of
    // the enum have to match.
    return static_cast<MakeType>(int{Config::GetGameConfig().DisplayAnotherPlayerType});
}

void FieldSelfPlayerCharacter::SetupObjectComponent(SceneObject& character)
{
    auto& data = character.Need<SelfPlayerFieldData>();
    AddControllers(data);
    // Of the builders here, only the one for the own player adds these three controllers.
    data.MoveLineEffectCtrl = &character.Need<MoveLineEffectController>();
    data.WaterSurfaceCtrl = &character.Need<CharacterWaterSurfaceController>();
    data.FootCtrl = &character.Need<CharacterFootController>();
}

SceneObject& FieldSelfPlayerCharacter::MakePlayerCharacter(
    std::function<void()> onSwappedFormalModel, std::function<void()> OnEndLoadingModels, bool waitLoad)
{
    auto& data =
        MakeRoot<SelfPlayerFieldData>(Format("Self_{0}", Info.displayinfo.blockobject.baseinformatin.objectid));
    // Initialize has to come before SetupBody, which works on the initialised data.
    data.Initialize(Info);
    SetupBody(data, false);
    RequestOwnModel(data, {.waitLoad = waitLoad, .onSwappedFormalModel = std::move(onSwappedFormalModel)},
        std::move(OnEndLoadingModels));
    return data.object;
}

void FieldSelfPlayerCharacter::RemakePlayerCharacter(FieldObjectData& fieldData,
    std::function<void()> onSwappedFormalModel, std::function<void()> OnEndLoadingModels, bool waitLoad)
{
    RemoveModels(fieldData);
    // The action is loaded again because the new builder may stand for a different character.
    // Collider and states are still on the root, so SetupBody is not repeated.
    LoadPlayerAction(*fieldData.ActionCtrl, modelData);
    RequestOwnModel(fieldData,
        {.waitLoad = waitLoad, .holdsAction = true, .onSwappedFormalModel = std::move(onSwappedFormalModel)},
        std::move(OnEndLoadingModels));
}

// Two events can end the loading: the equipment effects report their setup, or the swap finishes
// without a model. Both call `tell`, whose copies share one stored function.
void FieldSelfPlayerCharacter::RequestOwnModel(
    FieldObjectData& fieldData, ModelRequest request, std::function<void()> OnEndLoadingModels)
{
    // Calls back only once, whichever model is loaded in the end.
    const auto tell = [waiting = std::make_shared<std::function<void()>>(std::move(OnEndLoadingModels))] {
        // The function is taken out before it is called. Any later call, even one made from within
        // the callback, finds nullptr.
        SafeInvoke(std::exchange(*waiting, nullptr));
    };
    // Registered before the model is requested, so that a setup which ends quickly is not missed.
    fieldData.EquipmentEffectCtrl->OnEndSetup.Add(fieldData, tell);
    request.shownCode = ShownCode(Info.displayinfo);
    request.onSwappedFormalModel = [data = Ref(&fieldData), tell, onSwapped = std::move(request.onSwappedFormalModel)] {
        // Without a model, the end of loading is reported first and the swap after it.
        if (!data->MotionCtrl) tell(); // no model, so no equipment will be set up
        SafeInvoke(onSwapped);
    };
    RequestModel(fieldData, std::move(request));
}

void FieldServantCharacter::SetupObjectComponent(SceneObject& character)
{
    auto& data = character.Need<ServantFieldData>();
    AddControllers(data);
    data.MoveCtrl = &character.Need<ServantMoveController>();
    // Copies the pointer as it is now, so StateCtrl has to be set by this point.
    data.MoveCtrl->stateCtr = data.StateCtrl;
}

// The master must exist here, since its ObjectID names the servant and its data goes into
// Initialize. The servant's name therefore carries the id of the master, not its own.
SceneObject& FieldServantCharacter::MakeServantCharacter(bool isMyServant)
{
    auto& data = MakeRoot<ServantFieldData>(Format("Servant{0}", MasterObj->ObjectID));
    data.Initialize(Info, *MasterObj);
    data.MoveCtrl->targetCharacter = MasterObj;
    data.MoveCtrl->myCharacter = &data;
    SetupBody(data, true);
    RequestModel(data, {.makeType = GetMakeType(isMyServant)});
    return data.object;
}

// There is no flag for the owner here, so it is worked out from the servant's data or its master.
// If the master is gone and the data is not the player's own, the type configured for other
// players is used.
void FieldServantCharacter::RemakePlayerCharacter(FieldObjectData& fieldData)
{
    RemoveModels(fieldData);
    RequestModel(fieldData, {.makeType = GetMakeType(fieldData.IsSelf() || (MasterObj && MasterObj->IsSelf()))});
}

void FieldAnotherPlayerCharacter::SetupObjectComponent(SceneObject& character)
{
    AddControllers(character.Need<AnotherPlayerFieldData>());
}

// Used for making and remaking, so both follow the same display setting and show the same effect.
FieldPlayerCharacter::ModelRequest FieldAnotherPlayerCharacter::Request() const
{
    return {.makeType = AnotherPlayersMakeType(), .shownCode = ShownCode(Info.displayinfo)};
}

SceneObject& FieldAnotherPlayerCharacter::MakePlayerCharacter()
{
    auto& data =
        MakeRoot<AnotherPlayerFieldData>(Format("Another{0}", Info.displayinfo.blockobject.baseinformatin.objectid));
    data.Initialize(Info);
    SetupBody(data, true);
    RequestModel(data, Request());
    return data.object;
}

void FieldAnotherPlayerCharacter::RemakePlayerCharacter(FieldObjectData& fieldData)
{
    RemoveModels(fieldData);
    LoadPlayerAction(*fieldData.ActionCtrl, modelData);
    RequestModel(fieldData, Request());
}

void FieldAvatarNpcCharacter::SetupObjectComponent(SceneObject& character)
{
    AddControllers(character.Need<AvatarNpcFieldData>());
}

SceneObject& FieldAvatarNpcCharacter::MakePlayerCharacter()
{
    auto& data = MakeRoot<AvatarNpcFieldData>(Format("AvatarNpc{0}", Info.base_info.baseinformatin.objectid));
    data.Initialize(Info);
    SetupBody(data, true);
    // An empty request means a full model, no shown code, no waiting and no pause of the action.
    RequestModel(data, {});
    return data.object;
}

void FieldAvatarNpcCharacter::RemakePlayerCharacter(FieldObjectData& fieldData)
{
    RemoveModels(fieldData);
    RequestModel(fieldData, {});
}

} // namespace yondel

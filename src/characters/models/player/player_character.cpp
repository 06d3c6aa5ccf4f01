/*
 * Supplies what an avatar or a hero is built from, and connects a loaded model with its object.
 * The same model data yields the model, the action, the motion loader and the outfit.
 * SetupObjectComponent equips the object for battles, while ResetPlayerModel runs later, once for
 * each model that has been loaded.
 */
#include "characters/models/player/player_character.h"

#include "battle/conditions/barrier_controller.h"
#include "battle/conditions/condition_controller.h"
#include "battle/objects/object_kinds.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/player/player_model.h"
#include "characters/models/player/player_model_loader.h"
#include "field/objects/states/object_state_controller.h"

#include "engine/scene_object.h"

namespace yondel {

std::shared_ptr<ModelBase> PlayerCharacter::CreateCharacterModel() { return std::make_shared<PlayerModel>(modelData); }

std::shared_ptr<ActionBase> PlayerCharacter::CreateCharacterAction()
{
    return std::make_shared<PlayerAction>(modelData);
}

void PlayerCharacter::SetupObjectComponent(SceneObject& character)
{
    // The data keeps pointers to the controllers on the same object, so that other code can reach
    // them without a search.
    auto& data = character.Need<PlayerBattleData>();
    data.ActionCtrl = &character.Need<ActionController>();
    data.StateCtrl = &character.Need<ObjectStateController>();
    data.ConditionCtrl = &character.Need<ConditionController>();
    data.BarrierCtrl = &character.Need<BarrierController>();
    data.ColorCtrl = &character.Need<CharacterMaterialColorController>();
}

PlayerModelLoader& PlayerCharacter::AttachModelLoader(SceneObject& playerObject)
{
    return playerObject.Need<PlayerModelLoader>();
}

IMotionLoader PlayerCharacter::MakeMotionLoader(const PlayerModelData& data)
{
    return PlayerMotionLoader(data.ModelType(), data.ModelCategory(), data.motionType);
}

CharacterOutfit PlayerCharacter::OutfitOf(const PlayerModelData& data)
{
    return {data.personCode, data.GetBody(), data.weaponRight, data.weaponLeft};
}

void PlayerCharacter::ResetPlayerModel(
    YondelObjectData& objectData, const PlayerModelData& modelData, MotionController& motionCtrl, bool waitLoad)
{
    // The new loader comes first, because LoadAllMotion below is to load the clips of the new
    // model.
    motionCtrl.motionLoader = MakeMotionLoader(modelData);
    objectData.MotionCtrl = &motionCtrl;
    // ActionCtrl must already be set here. The action controller gets the new motion controller
    // before the motions are loaded.
    objectData.ActionCtrl->AttachAnimationController(&motionCtrl);
    objectData.LoadAllMotion();
    OnResetModel(objectData, &motionCtrl, OutfitOf(modelData), waitLoad);
}

} // namespace yondel

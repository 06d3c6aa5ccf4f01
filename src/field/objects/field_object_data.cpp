/*
 * Gives all characters in the field their common behaviour: identity from the server's data,
 * emotions, the idle action and layers. Controllers may be absent, in which case the methods that
 * need them do nothing or return an empty result. The layer setters check the kind of character
 * themselves, so they can be called on any.
 */
#include "field/objects/field_object_data.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "core/names.h"
#include "field/objects/field_manager.h"
#include "field/objects/states/object_state_controller.h"
#include "items/inventory/item_inventory_model.h"

#include "engine/physics/mover.h"
#include "engine/scene_object.h"

namespace yondel {

void FieldObjectData::Initialize(const baseinformation_struct& info)
{
    YondelObjectData::Initialize();
    Name = info.name;
    ObjectID = info.objectid;
    RemainingBattleCount = 999999;
}

void FieldObjectData::Reset()
{
    // Contact with a peaceful monster switches its collider off, so a reused object could
    // otherwise start without one.
    if (CharacterCtrl) CharacterCtrl->SetEnabled(true);
}

std::uint64_t FieldObjectData::NpcCode() const { return OrEmpty(npcData).code; }

// Code 0 requests the reaction state without any action. An action's id serves as both start and
// loop, while an emotion may have no loop; loopAction then stays unset.
void FieldObjectData::OnRecvEmotion(std::uint32_t emotioncode, std::uint32_t)
{
    if (!StateCtrl) return;
    ReactionExtend reaction;
    if (emotioncode != 0) {
        // A code that isn't an emotion is the id of an action.
        const auto emotion = ItemInventoryModel::IsContainsEmotionData(emotioncode);
        reaction.startAction = emotion ? emotion->firstActionID : emotioncode;
        if (const std::uint32_t loop = emotion ? emotion->loopActionID : emotioncode) reaction.loopAction = loop;
    }
    StateCtrl->RequestState(OBJECT_STATE::REACTION, reaction);
}

void FieldObjectData::StartIdleAction()
{
    if (ActionCtrl) ActionCtrl->StartAction(IdleActionID);
}

std::vector<MOTION_ID> FieldObjectData::GetAllMotionIds() const
{
    return ActionCtrl ? ActionCtrl->GetMotionFromActionList(LOAD_TYPE::FIELD) : std::vector<MOTION_ID>();
}

void FieldObjectData::SetPlayerLayer()
{
    // This also applies to servants, which have their master's id.
    if (!FieldManager::IsSelfObjectID(ObjectID))
        return SetLayer((IsNpc() || IsEnemy() ? LayerUtility::Enemy : LayerUtility::Friend).Layer);
    SetLayer(LayerUtility::MyCharacter.Layer);
    // Has no effect while there is no model with such a controller below the object.
    if (auto* colors = object.FirstBelow<CharacterMaterialColorController>()) colors->IsEnablePointLight = true;
}

void FieldObjectData::SetMobLayer()
{
    if (IsEnemy()) SetLayer(LayerUtility::Enemy.Layer);
}

void FieldObjectData::SetNpcLayer()
{
    if (IsNpc()) SetLayer(LayerUtility::Enemy.Layer);
}

} // namespace yondel

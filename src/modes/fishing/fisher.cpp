/*
 * Builds the character who holds a player's rod and keeps it in step with that player. The
 * constructor of FieldFishPlayerCharacter settles the look, MakePlayerCharacter creates the object
 * and links it to the player, and RequestModel then loads the model and starts the idle action.
 * From then on FieldFishCharcterData places, turns and hides through that link, which it tests
 * before each use. Its MotionWait counts down once per update.
 */
#include "modes/fishing/fisher.h"

#include "characters/character_inventory_info.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/field/field_figures.h"
#include "characters/models/player/player_model_loader.h"
#include "characters/models/rig/character_attention_controller.h"
#include "characters/models/rig/character_foot_controller.h"
#include "characters/models/rig/character_water_surface_controller.h"
#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/effects/attached/move_line_effect_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/fishing_table_helper.h"

#include "engine/scene.h"

namespace yondel {
namespace {

/// The motions of other players' fishers, whose bites and catches aren't shown.
constexpr MOTION_ID anotherPlayerMotionId[] = {MOTION_ID::F_FISH_IDLE, MOTION_ID::F_FISH_THROW, MOTION_ID::F_FISH_WAIT};

} // namespace

// Overwrites both the time and the function, so the function of a former wait is never called.
void MotionWait::Start(float seconds, std::function<void()> then)
{
    timeLeft = seconds;
    onEnd = std::move(then);
}

void MotionWait::Update(float delta)
{
    // Time runs only while a function is waiting: 0.5 seconds at 0.2 per update end on the third
    // update. The function is taken out of onEnd before the call, so it runs once and can itself
    // start a new wait.
    if (onEnd && (timeLeft -= delta) <= 0) std::exchange(onEnd, nullptr)();
}

bool FieldFishCharcterData::IsCostumeChanged() const
{
    // The hero is looked up in the inventory by base code. NPCs, and heroes who aren't found
    // there, never count as changed.
    const auto hero = ItemInventoryModel::Get().GetCharacterFromBase(fishCaracterTableData->baseCode);
    return hero && !fishCaracterTableData->isNpc && hero->CostumeCode() != costumeCode;
}

void FieldFishCharcterData::UpdateFishTransfrom()
{
    if (!linkedFieldObjectData) return;
    const FieldObjectData& player = *linkedFieldObjectData;
    Vec3 place = player.Position();
    // A fairy's offset turns with the player and is stretched if the bodies would overlap: radii
    // of 0.4 and 0.3 push an offset of length 0.5 out to 0.7, while one of length 1.2 stays. Any
    // other fisher stands exactly in the player's place.
    if (IsFairy()) {
        const FishCharacterData& fairy = *fishCaracterTableData;
        const Vec3 offset(fairy.fairyOffsetX, fairy.fairyOffsetY, fairy.fairyOffsetZ);
        const float bodies = OrEmpty(player.charaData).radiusPhysique + charaData->radiusPhysique;
        place += Normalized(player.transform.Rotation() * offset) * std::max(bodies, glm::length(offset));
    }
    transform.SetPosition(place);
    transform.SetRotation(player.transform.Rotation());
    StateCtrl->SetFreeRotateAngle(player.Yaw());
}

void FieldFishCharcterData::LookAt(Vec3 direction)
{
    // A direction straight up or down, or of no length, gives no yaw, so the fisher keeps facing
    // as before.
    if (Near(Horizontal(direction), Vec3(0))) return;
    StateCtrl->SetFreeRotateAngle(YawOf(direction));
    if (IsFairy() && linkedFieldObjectData && linkedFieldObjectData->StateCtrl)
        linkedFieldObjectData->StateCtrl->SetFreeRotateAngle(YawOf(direction));
}

void FieldFishCharcterData::HidePlayer(bool hide) const
{
    if (linkedFieldObjectData && linkedFieldObjectData->StateCtrl)
        linkedFieldObjectData->StateCtrl->HideStateCharacter(hide);
}

// Keep the choice of motions in line with GetAllMotionIds, which tells the model loader what to
// load.
void FieldFishCharcterData::LoadAllMotion()
{
    if (IsSelfPlayer)
        ActionCtrl->LoadStandardMotion(LOAD_TYPE::FIELD_FISH);
    else
        for (const MOTION_ID id : anotherPlayerMotionId) ActionCtrl->LoadMotionFromID(static_cast<std::uint32_t>(id));
    ActionCtrl->ForceReflectNowMotion();
}

std::vector<MOTION_ID> FieldFishCharcterData::GetAllMotionIds() const
{
    if (IsSelfPlayer) return ActionCtrl->GetMotionFromActionList(LOAD_TYPE::FIELD_FISH);
    return {std::begin(anotherPlayerMotionId), std::end(anotherPlayerMotionId)};
}

void FieldFishCharcterData::OnUpdate() { wait.Update(object.GetScene().time.delta); }

FieldFishPlayerCharacter::FieldFishPlayerCharacter(Row<FishCharacterData> fishCharacterData,
    Row<CharacterData> character, std::uint64_t rodTableCode, std::uint64_t costumeCode)
    : PlayerCharacter({}), row(fishCharacterData), character(character), costumeCode(costumeCode)
{
    modelData.SetPlayerInfo(character->code, false, {}, false, {});
    // A code of 0 means no costume, and the look stays as SetPlayerInfo made it.
    if (costumeCode != 0) modelData.AvatarDataReflect(costumeCode);
    // If the rod isn't in the table, weaponRight is left as it is.
    if (const auto rod = FishingTableHelper::GetFishRodTableData(rodTableCode)) modelData.weaponRight = rod->modelId;
}

void FieldFishPlayerCharacter::SetupObjectComponent(SceneObject& object)
{
    auto& data = object.Need<FieldFishCharcterData>();
    AddFieldControllers(data);
    data.MoveLineEffectCtrl = &object.Need<MoveLineEffectController>();
    data.WaterSurfaceCtrl = &object.Need<CharacterWaterSurfaceController>();
    data.FootCtrl = &object.Need<CharacterFootController>();
    data.AttentionCtrl = &object.Need<FieldCharacterAttentionController>();
    data.EquipmentEffectCtrl = &object.Need<EquipmentEffectController>();
}

FieldFishCharcterData& FieldFishPlayerCharacter::MakePlayerCharacter(FieldObjectData& player)
{
    SceneObject& object =
        MakeEmpty(player.IsSelf() ? "Self_Fisher_Character" : Format("Other_Fisher_Character_{0}", player.ObjectID));
    // The controllers must exist before the data is filled in, since SetupAction below
    // dereferences ActionCtrl.
    SetupObjectComponent(object);
    auto& data = object.Need<FieldFishCharcterData>();
    // The qualified name runs the base class's own Initialize, whatever the classes in between
    // declare.
    data.YondelObjectData::Initialize();
    data.IsSelfPlayer = player.IsSelf();
    data.fishCaracterTableData = row;
    // The link is a reference to the player's object, not a copy, so later moves and turns are
    // seen.
    data.linkedFieldObjectData = &player;
    data.charaData = character;
    data.costumeCode = costumeCode;
    data.FacePatternPersonCode = modelData.FacePatternPersonCode;
    data.IdleActionID = ACTION_ID::F_FISH_IDLE;
    if (character->personData) data.SetPerson(*character->personData, character->radiusPhysique);
    SetupAction(*data.ActionCtrl);
    AddObjectStates(data, {OBJECT_STATE::IDLE});
    return data;
}

void FieldFishPlayerCharacter::RequestModel(
    FieldFishCharcterData& data, std::function<void(FieldFishCharcterData&)> onLoaded) const
{
    // The look is copied because loading can end after this builder is gone. The data is held by
    // reference, which is why both callbacks are wrapped in WhileAlive.
    const auto onLoadMotion = [&data, look = modelData](MotionController& motion) {
        ResetPlayerModel(data, look, motion);
        data.transform.SetLocalScale(Vec3(data.ModelScale));
        // Starts only once the model has been reset with the new motions and scaled.
        data.StartIdleAction();
    };
    AttachModelLoader(data.object)
        .RequestMakeModelViaBlankModel(modelData, data.GetAllMotionIds(), PlayerModelLoader::MakeType::Full,
            WhileAlive(data, onLoadMotion),
            WhileAlive(data, [&data, onLoaded = std::move(onLoaded)] { onLoaded(data); }));
}

} // namespace yondel

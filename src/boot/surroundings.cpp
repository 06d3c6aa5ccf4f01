/*
 * Answers the player code's questions about the rest of the game by asking the scene, map, battle
 * and inventory singletons. Nothing is stored here, so each answer is current. Where a manager may
 * not exist yet, its absence gives a harmless default.
 */
#include "player/surroundings.h"

#include "battle/formations/battle_formation_model.h"
#include "boot/game_main_object.h"
#include "boot/yondel_scene_manager.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "modes/enigma_model.h"
#include "story/event_scene_manager.h"

namespace yondel {

bool Surroundings::IsGlobalSetupFinished() { return GameMainObject::IsGlobalSetupFinished(); }

bool Surroundings::IsInArea() { return FieldScene::IsInArea(); }
bool Surroundings::IsInEnigma() { return EnigmaModel::Get().IsNowEnigmaMode(); }
bool Surroundings::IsPlayingEventScene() { return EventSceneManager::IsPlayingEventScene(); }
bool Surroundings::IsLoadingScreenShown()
{
    // No scene manager counts as not loading.
    const auto& scenes = YondelSceneManager::GetInstance();
    return scenes && scenes->IsLoading();
}
std::uint32_t Surroundings::MapId()
{
    const auto& blocks = BlockManager::GetInstance();
    // 0 means that no map is there yet.
    return blocks ? blocks->NowAreaID : 0;
}

std::optional<std::uint32_t> Surroundings::LeaderSerial()
{
    const auto serial = BattleFormationModel::Get().LeaderSerial();
    // The leader counts only if the inventory holds that character. Without a leader, serial 0 is
    // looked up, and an empty serial is returned either way.
    return ItemInventoryModel::Get().GetCharacterFromSerial(serial.value_or(0)) ? serial : std::nullopt;
}
std::optional<std::string> Surroundings::AvatarName(std::int32_t species)
{
    const auto avatar = ItemInventoryModel::Get().GetAvatar(species);
    return avatar ? std::optional(avatar->Name) : std::nullopt;
}

void Surroundings::BlurField(bool isBlurred) { CameraUtil::SetEffectBlurEnabled(isBlurred); }
void Surroundings::StopWalking()
{
    // Does nothing outside the field, where there is no manager.
    if (const auto& field = FieldManager::GetInstance()) field->ForceSelfMoveStop(false);
}

} // namespace yondel

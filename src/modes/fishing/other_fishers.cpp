/*
 * Shows the fishers of other players in place of their characters. A notice from the server
 * creates a fisher linked to the player's field object and requests its model, and Appear swaps
 * the two when the model is ready. Update then copies the player's visibility to the fisher and
 * drops fishers whose player is gone. Removal goes through Delete, which makes the player visible
 * again.
 */
#include "modes/fishing/other_fishers.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/character_object_root_controller.h"
#include "characters/models/player/player_model_loader.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/field_manager.h"
#include "field/objects/remote_object_controller.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/fishing_table_helper.h"
#include "modes/fishing/fisher.h"
#include "net/vectors.h"
#include "protocol/field.h"

namespace yondel {
namespace {

void Appear(FieldFishCharcterData& fisher)
{
    if (!fisher.linkedFieldObjectData) return;
    fisher.UpdateFishTransfrom();
    // The player is hidden only now, when a model can take the place, so that nobody vanishes
    // during loading. A fairy leaves the player visible.
    if (!fisher.IsFairy()) fisher.HidePlayer(true);
    if (auto* effects = EffectRootController::FindEffectRoot(); effects && fisher.IsVisibleInField)
        effects->CreateEffectToController({.id = EffectID::FishingTransform, .pos = fisher.Position()});
}

void FollowVisibility(FieldFishCharcterData& fisher)
{
    // The link is used unchecked, so callers must make sure that the player is still there.
    fisher.IsVisibleInField = fisher.linkedFieldObjectData->IsVisibleInField;
    fisher.object.SetActive(fisher.IsVisibleInField);
}

void Delete(const Ref<FieldFishCharcterData>& fisher)
{
    if (!fisher) return;
    fisher->HidePlayer(false);
    // Otherwise a model that finishes loading in this frame would hide the player again.
    fisher->linkedFieldObjectData = nullptr;
    UIUtility::DeleteObject(&fisher->object);
}

} // namespace

FieldFishCharcterData* OtherFishers::GetOtherFishingCharacter(std::uint32_t objectId) const
{
    const auto found = othersFishingCharacter.find(objectId);
    return found == othersFishingCharacter.end() ? nullptr : found->second.Get();
}

void OtherFishers::OnCharacterChangeToFisher(const A2C_change_fishing_mode& notice)
{
    const FieldManager& field = *FieldManager::GetInstance();
    FieldObjectData* player = field.GetStayingFieldData(notice.objectid);
    const auto shown = static_cast<PlayerModelLoader::MakeType>(int{Config::GetGameConfig().DisplayAnotherPlayerType});
    // The player's own fisher belongs to FishingMode, and a user who has chosen to see no other
    // players gets no fishers of theirs either.
    if (!player || player->IsSelf() || shown == PlayerModelLoader::MakeType::Nothing) return;
    if (FieldFishCharcterData* fisher = GetOtherFishingCharacter(notice.objectid)) {
        // A repeated notice puts the existing fisher back to idling. The empty wait replaces one
        // left by a cast, which would otherwise start F_FISH_WAIT over the idle motion.
        fisher->WaitForMotion(0, {});
        fisher->StartIdleAction();
        return fisher->UpdateFishTransfrom();
    }

    const auto row = FishingTableHelper::GetFishCharacterData(static_cast<std::uint32_t>(notice.charactercode));
    const auto character = row ? CharacterTableHelper::GetBaseCharacterData(row->baseCode) : nullptr;
    if (!character) return;
    FieldFishPlayerCharacter builder(row, character, notice.rodcode, notice.costumecode);
    auto& fisher = builder.MakePlayerCharacter(*player);
    field.characterRoot->AddPlayerCharacter(fisher.object);
    fisher.UpdateFishTransfrom();
    // Players are shown walking a little later than they walk, so this one may still be on the way here.
    if (player->RemoteCtrl) player->RemoteCtrl->onMoveArrived.Add<&FieldFishCharcterData::UpdateFishTransfrom>(fisher);
    FollowVisibility(fisher);
    // Entered before the model is requested, so that Remove and Update also reach a fisher that is
    // still loading.
    othersFishingCharacter[notice.objectid] = &fisher;
    builder.RequestModel(fisher, Appear);
}

void OtherFishers::OnRecvOtherFishCharaStart(const A2C_player_fishing_start& notice)
{
    FieldFishCharcterData* fisher = GetOtherFishingCharacter(notice.objectid);
    if (!fisher || !fisher->IsVisibleInField || !fisher->linkedFieldObjectData) return;
    fisher->ActionCtrl->StartAction(ACTION_ID::F_FISH_THROW);
    fisher->WaitForMotion(GameSettingsHelper::FishCastingTime / 1000,
        [fisher] { fisher->ActionCtrl->StartAction(ACTION_ID::F_FISH_WAIT); });
    // LookAt takes a direction, not a point: a target at (5, 0, 3) and a player at (2, 0, 3) give
    // (3, 0, 0).
    fisher->LookAt(s3cVector(notice.target) - fisher->linkedFieldObjectData->Position());
}

void OtherFishers::Remove(FieldObjectData& player)
{
    const FieldFishCharcterData* fisher = GetOtherFishingCharacter(player.ObjectID);
    // The id alone doesn't decide: the fisher goes only if it is linked to this very object, not
    // to another with the same id.
    if (fisher && fisher->linkedFieldObjectData == &player)
        Delete(othersFishingCharacter.extract(player.ObjectID).mapped());
}

void OtherFishers::Update()
{
    std::erase_if(othersFishingCharacter, [](const auto& entry) {
        // Either side may have gone by itself, the fisher's object or the player's.
        const bool stays = entry.second && entry.second->linkedFieldObjectData;
        if (stays)
            FollowVisibility(*entry.second);
        else
            Delete(entry.second);
        return !stays;
    });
}

void OtherFishers::Clear()
{
    // The map is emptied first, so that nothing called during the deletions finds a fisher that is
    // about to go.
    for (const auto& [id, fisher] : std::exchange(othersFishingCharacter, {})) Delete(fisher);
}

} // namespace yondel

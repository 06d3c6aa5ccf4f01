/*
 * Takes the player into and out of enigma stages by playing an event scene where one is due and
 * then sending the request. Entering and leaving share wayRequest, which ends when an area is
 * initialized or the start is refused. If the player is not moved, StayHere brings the screen
 * back.
 */
#include "modes/enigma/enigma_manager.h"

#include "boot/common_dialog_template.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "field/field_scene.h"
#include "modes/enigma_model.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/dungeons.h"
#include "protocol/field.h"
#include "ui/dialog/notices.h"

namespace yondel {

namespace {

/// Calls `onComplete` at once if the settings name no scene.
void PlayScene(std::uint64_t code, std::function<void()> onComplete)
{
    const auto& scene = FieldScene::GetInstance();
    if (!scene || code == 0) return onComplete();
    scene->PlayEventScene(code, std::move(onComplete));
}

/// For when the server doesn't move the player: removes the loading screen that has stayed open since the event scene,
/// unless the player is already entering an area.
void StayHere()
{
    const auto& scene = FieldScene::GetInstance();
    if (scene && !scene->IsEntering()) scene->OnScreenFadeIn();
}

} // namespace

void EnigmaManager::Listen()
{
    Hear<&EnigmaManager::OnReceivedResponseStartError>();
    // Either kind of area message shows that the player has arrived somewhere, so both end the
    // request.
    Hear<A2C_enigma_area_initialize>([this](const auto&) { wayRequest.End(); });
    Hear<A2C_area_initialize>([this](const auto&) { wayRequest.End(); });
}

void EnigmaManager::RequestEnigmaStart(std::uint32_t enigmaCode)
{
    // Checked before the scene, so a player who may not join does not sit through it.
    if (!UserFlagModel::GetCategory(UserFlagKey::CategorySnario)
            .GetFlag(UserFlagKey::IndexSinarioContentsEnigmaJoinCondition))
        return Tell("DIC_ENIGMA_CAN_NOT_JOIN");
    PlayScene(GameSettingsHelper::EnigmaPlayAllyProductID, WhileAlive(*this, [this, enigmaCode] {
        // Checked only once the scene is over, as another request may have gone out meanwhile;
        // this one is then dropped.
        if (!wayRequest.IsWaiting()) wayRequest.SendOrTell(C2A_request_enigma_start{enigmaCode}, StayHere);
    }));
}

void EnigmaManager::RequestEnigmaExit()
{
    EnigmaModel& enigma = EnigmaModel::Get();
    // Read before the scene and captured by value, so the callback marks the stage that was being
    // left.
    const std::uint32_t stage = enigma.CurrentEnigmaCode();
    const bool plays =
        enigma.IsCleared() && !Config::GetGameConfig().PlayedCoreBrokenEnigmaCodes.Value().contains(stage);
    // Also clears the flag when no scene is due; otherwise the callback clears it before leaving.
    enigma.SetPlayingCoreBrokenCutScene(plays);
    const auto leave = [this] { wayRequest.SendOrTell(C2A_request_enigma_exit_area{}, StayHere); };
    if (!plays) return leave();
    PlayScene(GameSettingsHelper::EnigmaPlayCoreBrokenProductID, WhileAlive(*this, [stage, leave] {
        auto& setting = Config::GetGameConfig().PlayedCoreBrokenEnigmaCodes;
        // The setting is replaced as a whole, so the stage is added to a copy that is then
        // assigned.
        std::set<std::uint32_t> played = setting.Value();
        played.insert(stage);
        setting = std::move(played);
        EnigmaModel::Get().SetPlayingCoreBrokenCutScene(false);
        leave();
    }));
}

void EnigmaManager::OnReceivedResponseStartError(const A2C_response_error_enigma_start& refusal)
{
    if (refusal.result == enum_result_state::error_invalid)
        Tell("DIC_ENIGMA_ERROR_INVALID");
    else if (refusal.result == enum_result_state::error_enigma_already_closed)
        Tell("DIC_ENIGMA_ERROR_START");
    else
        CommonDialogTemplate::TellRefusal(refusal.result);
    // Without this the manager would go on waiting, and RequestEnigmaStart would send nothing
    // after its scene.
    wayRequest.End();
    StayHere();
}

} // namespace yondel

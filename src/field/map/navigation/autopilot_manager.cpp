#include "field/map/navigation/autopilot_manager.h"

#include "core/settings/game_config.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/field_manager.h"
#include "net/messages.h"
#include "player/user_info_model.h"
#include "protocol/field.h"

namespace yondel {

namespace {

void TellServer(AutopilotManager::AutopilotMode mode)
{
    Sender().Send(C2A_request_change_autopilot_mode{.mode = mode});
    UserInfoModel::SetUserActiveStateAutoPilot(mode != AutopilotComponent::None);
}

} // namespace

void AutopilotManager::ActivateAutopilot(SceneObject& go, std::optional<Vec3> pin)
{
    const int stored = Config::GetGameConfig().AutopilotTarget;
    const bool isSingle = stored == AutopilotMode::Battle || stored == AutopilotMode::Material;
    ActivateAutopilot(go, isSingle ? static_cast<AutopilotMode>(stored) : AutopilotMode::Both, pin);
    isSaveAutoPilotMode = false; // it would undo what the player chooses in the options meanwhile
}

void AutopilotManager::ActivateAutopilot(SceneObject& go, AutopilotMode newMode, std::optional<Vec3> pin)
{
    if (pin) pinPoint = pin;
    if (!Autopilot) Autopilot = &go.Need<AutopilotComponent>();
    const bool isChange = isSaveAutoPilotMode = newMode != mode;
    AutoPilotPlayVoice |= isChange;
    Autopilot->Activate(newMode, pinPoint);
    mode = newMode;
    if (isChange) OnStateChange();
    TellServer(newMode);
}

void AutopilotManager::DeactivateAutopilot()
{
    // The component is destroyed with the player's character when a battle begins, so it may be missing here.
    const bool wasActive = std::exchange(mode, AutopilotMode::None) != AutopilotMode::None;
    pinPoint.reset();
    if (!wasActive) return; // an automatic walk may be for a quest, and continues in the next block
    OnStateChange();
    if (Autopilot) Autopilot->Deactivate();
    SearchExclusionMobList.clear();
    if (AutoMoveModel::Get().IsAutoMoving()) FieldManager::ForceSelfMoveStop(false);
    TellServer(AutopilotMode::None);
}

void AutopilotManager::SaveAutopilotModeConfig()
{
    const auto& manager = GetInstance();
    if (manager && std::exchange(manager->isSaveAutoPilotMode, false) && manager->IsAutopilotActive())
        Config::GetGameConfig().AutopilotTarget = static_cast<int>(manager->mode);
}

void AutopilotManager::ExcludeMob(std::uint32_t objectId)
{
    if (SearchExclusionMobList.size() >= ExclusionMobListAllowableCount) SearchExclusionMobList.clear();
    SearchExclusionMobList.push_back(objectId);
    if (Autopilot) Autopilot->ResetFinders();
}

} // namespace yondel

/*
 * Backs two debug pages that change settings while the game runs. The default page shows the
 * connection wait time when it opens and writes it back when it disappears, so that value needs no
 * button for saving. The config page writes straight to the shared GameConfig when an input is
 * submitted or a button is pressed.
 */
#include "tools/debug/pages/settings_pages.h"

#include "boot/account/account_model.h"
#include "boot/game_main_object.h"
#include "boot/title/title_scene.h"
#include "core/settings/game_config.h"
#include "net/network_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/scene.h"

namespace yondel {

void UIDebugDefault::OnOpen() { connectionWaitTimeInput->SetValue(std::to_string(AccountModel::ConnectionWaitTime)); }

/// Called when the page or the whole window closes.
void UIDebugDefault::OnDisappear()
{
    if (!connectionWaitTimeInput) return;
    // Text that isn't a number leaves the old wait time in place.
    const auto seconds = Parse<std::int32_t>(connectionWaitTimeInput->Value());
    if (seconds) AccountModel::ConnectionWaitTime = *seconds;
}

void UIDebugDefault::OnClickGoToiOSTest() { object.GetScene().Load("isoTest"); }
void UIDebugDefault::OnClickGoToScene() { object.GetScene().Load(SceneName); }
void UIDebugDefault::OnClickFigures() { WindowManager::CreateAndOpen(WindowIndex::DebugMenu); }

void UIDebugDefault::OnClickGoToTitle()
{
    CommonDialogManager::Open_OkCancel("タイトルにもどりますか？", [] {
        // Offline there is no server connection to end, so the title is requested directly. Online
        // this just disconnects and requests no scene itself.
        if (GameMainObject::IsOfflineMode()) return TitleScene::RequestSceneMove();
        if (const auto& network = NetworkManager::GetInstance()) network->DisconnectServer();
    });
}

void UIDebugConfig::OnOpen()
{
    const GameConfig& config = Config::GetGameConfig();
    fpsInput->SetValue(std::to_string(config.Fps));
    enableDragEffectToggle->SetValue(config.EnableDragEffect, false);
}

void UIDebugConfig::OnSubmitFpsInput()
{
    const int fps = Parse<std::int32_t>(fpsInput->Value()).value_or(0);
    // 0 stands for both a typed 0 and unreadable text, and neither changes the rate.
    if (fps == 0) return;
    Config::GetGameConfig().Fps = fps;
    // The running scene has its own target besides the config, so both are set.
    object.GetScene().time.targetFps = fps;
}

void UIDebugConfig::OnToggleEnableDragEffect()
{
    Config::GetGameConfig().EnableDragEffect = enableDragEffectToggle->Value();
}

void UIDebugConfig::OnClickNeedDisplayCharacterMenuPopup()
{
    Config::GetGameConfig().NeedDisplayCharacterMenuPopup = true;
}
void UIDebugConfig::OnClickNeedDisplayMonsterInventoryFullPopup()
{
    Config::GetGameConfig().NeedDisplayMonsterInventoryFullPopup = true;
}
void UIDebugConfig::OnClickClearDirecChatHistoryClear() { Config::GetGameConfig().DirectChatHistory.Delete(); }
void UIDebugConfig::OnClickChatSettingClear() { Config::GetGameConfig().ChatSetting.Delete(); }

} // namespace yondel

/*
 * Words the server's results for the player and decides what follows once the dialog is closed.
 * After a refusal the game goes on, while an error ends the connection. That ending is a closure
 * which runs after the call has returned, so it keeps its own copies of the result and the action.
 */
#include "boot/common_dialog_template.h"

#include "boot/game_main_object.h"
#include "boot/title/title_scene.h"
#include "core/text/key_named.h"
#include "net/network_manager.h"
#include "protocol/enums.h"
#include "protocol/result_name.h"
#include "resources/bundles/asset_bundle_manager.h"
#include "resources/resource_store.h"
#include "ui/dialog/notices.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace yondel {
namespace {

void Disconnect()
{
    if (const auto& network = NetworkManager::GetInstance()) network->DisconnectServer();
}

/// The text for a result from the server, or a general text if the result has none of its own.
std::string TextOfResult(std::uint32_t result)
{
    // The check below relies on getting an empty string for a missing key.
    std::string text = StringTableHelper::Get(KeyNamed("DIC_", ResultName(result)), false);
    return text.empty() ? TextOf("DIC_REFUSED") : text;
}

} // namespace

void CommonDialogTemplate::TellRefusal(std::uint32_t result, std::function<void()> then, bool commonLayer)
{
    CommonDialogManager::Open_Ok(TextOfResult(result), std::move(then), commonLayer);
}

void CommonDialogTemplate::TellSilence()
{
    if (NetworkManager::ExistSender()) Tell("DIC_ERROR_COMMUNICATION");
}

void CommonDialogTemplate::OpenSvResultErrorDialog(
    std::uint32_t result, std::function<void(std::uint32_t)> finishAction)
{
    if (!NetworkManager::IsError(result)) return;
    // Disconnects first, so that finishAction or the title starts without the old connection.
    const auto finish = [result, finishAction = std::move(finishAction)] {
        Disconnect();
        if (finishAction)
            finishAction(result);
        else
            GameMainObject::GoToTitle();
    };
    // Maintenance alone gets a second button, which leads to a site.
    if (result != enum_result_state::error_maintenance)
        return CommonDialogManager::Open_Ok(TextOfResult(result), finish, true);
    // Ends in the same way as the other button, even if no world is selected and no site can be
    // opened.
    const auto openSite = [finish] {
        const auto* world = GameMainObject::SelectedWorld();
        if (world) Platform::Current().device->OpenUrl(world->AccountSvUrl);
        finish();
    };
    CommonDialogManager::Open_TwoEditedText(TextOf("DIC_ERROR_MAINTENANCE"),
        TextOf("DIC_TITLE_MAINTENANCE_OFFICIAL_SITE"), TextOf("DIC_TITLE_MAINTENANCE_CANCEL"), openSite, finish, true);
}

void CommonDialogTemplate::OpenCacheClearDialog(bool fromTitleScene)
{
    CommonDialogManager::Open_OkCancel(TextOf("DIC_ASSET_CACHE_CLEAR_DIALOG"), [fromTitleScene] {
        AssetBundleManager::ClearAllDownloadedAssetBundle();
        ResourceStore::Instance().Clear();
        // At the title or offline the scene move is requested directly. Elsewhere this just
        // disconnects, and the way back to the title follows from the lost connection.
        if (fromTitleScene || GameMainObject::IsOfflineMode())
            TitleScene::RequestSceneMove();
        else
            Disconnect();
    });
}

} // namespace yondel

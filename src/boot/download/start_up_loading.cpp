/*
 * Prepares a world's content step by step, stopping at the first failure, and picks the text for
 * failed downloads.
 */
#include "boot/download/start_up_loading.h"

#include "account_kit/link_auth.h"
#include "boot/download/asset_download_model.h"
#include "boot/game_main_object.h"
#include "resources/bundles/asset_bundle_manager.h"
#include "resources/resources_manager.h"

namespace yondel {

std::string_view OrNoRoom(std::string_view key)
{
    // Either store being full is enough to blame the device.
    const bool hasRoom = AssetBundleManager::CanStore() && ZumbrelLink::LinkAuth::CanStoreLinkDeviceToken();
    return hasRoom ? key : "DIC_ERROR_NO_ROOM_ON_DEVICE";
}

RoutineOf<bool> LoadDatabaseAssetWithInitialize(std::string cdnUrl)
{
    if (!co_await ResourcesManager::InitializeAssetBundle(std::move(cdnUrl))) co_return false;
    if (!co_await AssetBundleManager::InitializeAdditionalInfo()) co_return false;
    AssetBundleManager::SetAssetBundleCachingDiskSpace();
    AssetDownloadModel& downloads = AssetDownloadModel::Get();
    // Forgets the previous world's search before a new one starts, which then runs beside the
    // loading of the master data.
    downloads.Reset();
    GameMainObject::StartCoroutineFromOutside(downloads.PreloadStarterGetDownloadAssets());
    co_return co_await ResourcesManager::LoadDatabaseAsset();
}

} // namespace yondel

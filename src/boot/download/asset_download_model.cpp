/*
 * Finds the content that is missing, asks the player and downloads it, at login or on request. The
 * search can start early in the background; the later process takes over its result or waits for
 * it. A token marks the current search, so that one which has been dropped can't store its names.
 * The process returns true if the game may go on, also when the player puts the download off, and
 * false if it failed or got no answer.
 */
#include "boot/download/asset_download_model.h"

#include "boot/account/account_model.h"
#include "boot/download/download_windows.h"
#include "boot/game_main_object.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/network_manager.h"
#include "resources/bundles/asset_bundle_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_routines.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace yondel {
namespace {

// Keeps the device awake as long as the object lives. As a local of a routine it is released on
// each way out, also when the routine is destroyed during a wait.
struct AwakeDevice {
    AwakeDevice() { Platform::Current().device->KeepAwake(true); }
    // The destructor of a copy would let the device sleep while the first object still needs it.
    AwakeDevice(const AwakeDevice&) = delete;
    ~AwakeDevice() { Platform::Current().device->KeepAwake(false); }
};

} // namespace

// A search that is still running then finds that its token is no longer the current one and
// discards its names.
void AssetDownloadModel::Reset()
{
    downloadTargetAssetNames.reset();
    search.reset();
}

Routine AssetDownloadModel::PreloadStarterGetDownloadAssets()
{
    if (!AssetBundleManager::IsLatestManifest()) co_await GetDownloadAssets(true);
}

Routine AssetDownloadModel::GetDownloadAssets(bool backgroundDownload)
{
    // A running search speeds up when the player begins to wait for it.
    AssetBundleManager::IsBackgroundWork = backgroundDownload;
    // The running routine owns the token and this is a weak pointer to it, so it expires by itself
    // when the routine ends or is destroyed. A second caller returns at once, without waiting for
    // the names.
    if (!search.expired()) co_return;
    const auto own = std::make_shared<char>();
    search = own;
    auto names = co_await AssetBundleManager::GetDownloadAssets(&UIAssetCheckWindow::Update);
    // After a Reset or the start of a newer search the token differs, and the names may belong to
    // another world.
    if (names && search.lock() == own) downloadTargetAssetNames = std::move(names);
}

RoutineOf<bool> AssetDownloadModel::DownloadAssetProcess(PlayMode playmode)
{
    const bool goesOn = co_await Process(playmode);
    // One run uses up the search, whatever its outcome, so the next run looks at the content as it
    // is then.
    Reset();
    co_return goesOn;
}

RoutineOf<bool> AssetDownloadModel::Process(PlayMode playmode)
{
    const bool isLogin = playmode == PlayMode::LoginSequence;
    // False if no world is chosen or its content can't be reached.
    const auto hasWorld = &AssetBundleManager::IsInitialized;
    const auto tellUnreachable = [] { CommonDialogManager::Open_Ok(TextOf("DIC_ERROR_COMMUNICATION"), {}, true); };
    if (!hasWorld()) {
        tellUnreachable();
        co_return false;
    }
    if (co_await AssetBundleManager::CheckNewAssetBundleManifest()) {
        Tell("DIC_ERROR_ASSETBUNDLE_VERSION_MISMATCH", {.commonLayer = true});
        // Waits for the player to read the message before the title replaces the scene.
        co_await DialogClosed();
        OnDownloadFailed();
        co_return false;
    }
    // A manifest that was saved as the latest needs no further search at login. A manual request
    // goes on, so that the player gets an answer.
    if (isLogin && AssetBundleManager::IsLatestManifest()) co_return true;

    if (!downloadTargetAssetNames) {
        UIAssetCheckWindow::Show();
        // A running search may be dropped because another world was chosen; then this starts a new one.
        for (; !downloadTargetAssetNames && hasWorld(); co_await NextFrame()) co_await GetDownloadAssets(false);
        // The window may still be in the making. Waits until it exists or is no longer active, so
        // that Hide doesn't come too early.
        co_await Until([] {
            return !WindowManager::IsActiveWindow(WindowIndex::AssetCheckWindow) ||
                   WindowManager::GetWindow(WindowIndex::AssetCheckWindow);
        });
        UIAssetCheckWindow::Hide();
        // The loop also ends when the world is lost, and then there are no names.
        if (!downloadTargetAssetNames) {
            tellUnreachable();
            co_return false;
        }
    }
    // Some bundles have arrived since the search, above all the master data, which are loaded at the same time.
    const std::vector<std::string> downloadAssets = AssetBundleManager::GetDownloadAssets(*downloadTargetAssetNames);
    if (downloadAssets.empty()) {
        if (isLogin)
            AssetBundleManager::SaveLatestManifestMd5();
        else
            Tell("DIC_ASSET_DL_ALL_LATEST_ASSETS");
        co_return true;
    }

    const std::int64_t size = AssetBundleManager::GetDownloadSize(downloadAssets);
    const std::optional<bool> all = co_await ShowFirstAssetDownloadConfirmWindow(size, !isLogin);
    // Without an answer nothing is saved, so the next login asks again.
    if (!all) co_return false;
    AssetBundleManager::AllAssetsMarkAsUsed(downloadAssets);
    if (!*all) {
        // Saved although content is still missing, so the next login with the same manifest
        // doesn't ask again.
        AssetBundleManager::SaveLatestManifestMd5();
        co_return true;
    }
    if (co_await ShowMovieAndDownloadAssets(downloadAssets, playmode)) co_return true;
    OnDownloadFailed();
    co_return false;
}

void AssetDownloadModel::OnDownloadFailed()
{
    if (const auto& network = NetworkManager::GetInstance()) network->DisconnectServer();
    AccountModel::Get().LoginCancel();
    GameMainObject::GoToTitle();
}

/// True if the player wants to download everything now; empty if the window closed without an answer.
RoutineOf<std::optional<bool>> AssetDownloadModel::ShowFirstAssetDownloadConfirmWindow(std::int64_t size, bool onlySize)
{
    using Window = UIFirstAssetDownloadConfirmWindow;
    const auto window = co_await MakeWindow<Window>(WindowIndex::FirstAssetDownloadConfirmWindow);
    if (!window) co_return std::nullopt;
    // Shared with the callbacks, since the window may keep them longer than this routine lives.
    const auto choice = std::make_shared<std::optional<bool>>();
    window->Request(size, [choice] { *choice = true; }, [choice] { *choice = false; }, onlySize);
    // A window that closes or goes away has to end the wait too, or the routine would never
    // finish.
    co_await Until([choice, window] { return *choice || !window || !window->IsOpen(); });
    co_return *choice;
}

// Takes the names by value, so that the routine has its own copy across its waits.
RoutineOf<bool> AssetDownloadModel::ShowMovieAndDownloadAssets(
    std::vector<std::string> downloadAssets, PlayMode playmode)
{
    const bool isLogin = playmode == PlayMode::LoginSequence;
    const auto window = co_await MakeWindow<UIAssetDownloadProgressWindow>(WindowIndex::AssetDownloadProgressWindow);
    if (!window) co_return false;
    const DownloadProgressData progress = AssetBundleManager::DownloadAllAssets(downloadAssets);
    const AwakeDevice awake;
    const auto completed = std::make_shared<std::optional<bool>>();
    window->OnClose.SetOnly(*this, [completed](bool isDownloadCompleted) { *completed = isDownloadCompleted; });
    // After a manual download the next login checks the content itself, and then saves that it is complete.
    window->OnDownloadCompleted.SetOnly(*this, [isLogin] {
        if (isLogin) AssetBundleManager::SaveLatestManifestMd5();
    });
    const auto update = [progress](UIAssetDownloadProgressWindow& shown) {
        shown.Now = progress.CurrentAssetCount();
        shown.Max = progress.MaxAssetCount;
    };
    window->Request(GameSettingsHelper::MovieFileNameGameStart, {}, update,
        StringTableHelper::Get(
            isLogin ? "DIC_ASSET_DL_COMPLETE_DIALOG_TEXT_START_GAME" : "DIC_ASSET_DL_COMPLETE_DIALOG_TEXT"));
    // If the window goes away without calling OnClose, the result stays empty and counts as a
    // failure.
    co_await Until([completed, window] { return *completed || !window; });
    co_return completed->value_or(false);
}

} // namespace yondel

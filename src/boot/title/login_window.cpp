/*
 * Runs the login window, from the first question to the gate server up to the login itself.
 * Opening it checks the version, then the review state, then fetches the list of worlds. With a
 * world chosen, a routine switches the client to its servers, sets up the account kit and loads
 * its content; only then is isWorldReady set. A tap on the background repeats the check, since the
 * data may have aged, and then logs in. Failures show a dialog, and most of these open the window
 * again afterwards.
 */
#include "boot/title/login_window.h"

#include "account_kit/link_deep_link.h"
#include "account_kit/link_system.h"
#include "boot/account/account_model.h"
#include "boot/account/transfer_windows.h"
#include "boot/common_dialog_template.h"
#include "boot/download/start_up_loading.h"
#include "boot/game_main_object.h"
#include "boot/title/title_scene.h"
#include "boot/title/world_list_model.h"
#include "core/game_time.h"
#include "core/platform/deployment.h"
#include "core/platform/developer_build.h"
#include "core/platform/platform_configs.h"
#include "core/platform/version.h"
#include "core/player_prefs.h"
#include "core/widget_utility.h"
#include "masterdata/helpers/season_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "protocol/enums.h"
#include "resources/resources_manager.h"
#include "tools/debug/login/ui_debug_login_parts.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/if_open.h"

#include "engine/device_clock.h"
#include "engine/log.h"
#include "engine/platform/device.h"
#include "engine/platform/phone_services.h"
#include "engine/platform/platform.h"

namespace yondel {
namespace {

using ZumbrelLink::LinkDeepLink;
using ZumbrelLink::LinkSystem;

// The lottery time is both written and parsed with dateForm. Changing it makes stored times
// unreadable, and the lottery is drawn again.
constexpr std::string_view lotteryTimeKey = "CRASH_REPORT_LOTTERY_TIME_KEY",
                           lotteryResultKey = "CRASH_REPORT_LOTTERY_RESULT", dateForm = "yyyy/MM/dd HH:mm:ss";

} // namespace

void LoginWindow::OnStart()
{
    const std::string hash = ClientVersion::GetBuildHash();
    // Without a build hash, the colon and the second part are left out.
    UIUtility::SetLabelText(versionLabel,
        Format(hash.empty() ? "Ver. {0}" : "Ver. {0} : {1} ", ClientVersion::Current().ToIndication(), hash));
    UIUtility::SetActive(debugLoginButton, isDeveloperBuild);
}

void LoginWindow::OnAppear()
{
    if (worldList) Hear<&LoginWindow::OnSelectionWorld>(worldList->OnSelectionWorld);
    AccountModel& account = AccountModel::Get();
    Hear<&LoginWindow::OnLoginStart>(account.OnLoginStart);
    Hear<&LoginWindow::OnLoginCancel>(account.OnLoginCancel);
    // For a link that arrives while the window is shown. SelectWorld makes the same offer for a
    // token that came before the world was ready.
    Hear<&LoginWindow::OfferTransfer>(account.OnChangeLinkDeepLinkRestoreToken);
}

/// Asks the gate server again when the player comes back from the store.
void LoginWindow::OnPause(bool paused)
{
    // The exchange clears the flag, so only the first return after the visit to the store opens
    // the window again.
    if (!paused && std::exchange(isTooOld, false)) ReOpen();
}

void LoginWindow::Open()
{
    WindowBase::Open();
    CloseWnd(worldList);
    CloseWnd(supportMenu);
    OpenWnd(loginMenu);
    CheckGateMetadata([this] { OnChecked(); });
}

// Asks the gate server for version, review state and worlds, and calls OnComplete only if all
// three succeed.
void LoginWindow::CheckGateMetadata(std::function<void()> OnComplete)
{
    // A call during a running check is dropped together with its OnComplete, so quick taps don't
    // start a second one.
    if (std::exchange(isChecking, true)) return;
    CommunicationWaiting::OpenWnd();
    // Wraps each possible end of the check. The flag and the waiting display are cleared before
    // the next step runs, because that step may start a new check, which would otherwise be
    // refused.
    const auto done = [this](std::function<void()> then) {
        return WhileAlive(*this, [this, then = std::move(then)](const auto&...) {
            isChecking = false;
            CommunicationWaiting::CloseWnd();
            then();
        });
    };
    // The loading screen is asked to open first, as the dialog needs the title behind it to be
    // visible. Confirming the dialog starts again from Open.
    const auto failed = done([this] {
        RequestOpenSceneLoading();
        Tell("DIC_ERROR_COMMUNICATION", {.then = WhileAlive(*this, [this] { ReOpen(); }), .commonLayer = true});
    });
    const auto tooOld = done([this] {
        RequestOpenSceneLoading();
        const auto update = WhileAlive(*this, [this] {
            // Set before the store opens, so that OnPause finds it when the player returns.
            isTooOld = true;
            AccountModel::OpenDownloadSite();
        });
        Tell("DIC_ERROR_VERSION_MISMATCH", {.then = update, .commonLayer = true});
    });
    const auto fetchWorlds = [complete = done(std::move(OnComplete)), failed] {
        WorldListModel::Get().RequestGetWorldList(complete, failed);
    };
    // The steps are nested from the inside out: the version check leads to the review check, and
    // that one to fetchWorlds.
    AccountModel::Get().VersionCheck(
        [fetchWorlds, failed] { AccountModel::Get().InReviewCheck(fetchWorlds, failed); }, tooOld, failed);
}

void LoginWindow::OnChecked()
{
    ShowMaintenance(false);
    const WorldListModel& worlds = WorldListModel::Get();
    const auto selected = AccountModel::Get().SelectedWorldId();
    const std::vector<const World*> visible = worlds.VisibleWorlds();
    if (visible.empty()) {
        RequestOpenSceneLoading();
        return Tell("DIC_ERROR_COMMUNICATION", {.then = WhileAlive(*this, [this] { ReOpen(); }), .commonLayer = true});
    }
    // A world chosen earlier comes first, and a single visible world needs no choice. With two
    // visible worlds and no earlier choice, the result is null and the list opens. The same
    // happens if the earlier world has vanished or is hidden.
    const World* world = selected ? worlds.GetWorldInfo(*selected) : visible.size() == 1 ? visible.front() : nullptr;
    if (world && world->IsVisible()) return OnSelectionWorld(*world);
    OpenWnd(worldList);
    RequestOpenSceneLoading();
}

void LoginWindow::OnClickSelectWorld()
{
    CheckGateMetadata([this] { OpenWnd(worldList); });
}

void LoginWindow::OnClickBackGround()
{
    // Taps are ignored while a world is still being set up.
    if (selecting.Done()) CheckGateMetadata([this] { EnterWorld(); });
}

// Decides with the freshly fetched list what a tap does: choose a world, report maintenance, set
// the world up, or log in.
void LoginWindow::EnterWorld()
{
    const auto selected = AccountModel::Get().SelectedWorldId();
    const World* world = selected ? WorldListModel::Get().GetWorldInfo(*selected) : nullptr;
    if (!world || !world->IsVisible()) return OpenWnd(worldList);
    if (world->IsMaintenance) return TellMaintenance();
    // Only sets the world up. Logging in takes another tap once that has worked.
    if (!isWorldReady) return OnSelectionWorld(*world);
    // The world may have moved while the title was open, which on a phone can be days.
    if (world->CdnUrl != GameMainObject::CdnUrl()) {
        // A different content address means the loaded content no longer fits, so it is loaded
        // again before the login.
        selecting = StartRoutine(FollowWorld(*world));
    } else {
        // The content is the same, but other details of the world may have changed since it was
        // selected, so they are passed on again.
        GameMainObject::GetInstance()->OnSelectionWorld(*world);
        AccountModel::Get().Login();
    }
}

// Takes the world by value, because a reference into the world list could dangle while the routine
// waits. SelectWorld and InitializeKit do the same.
Routine LoginWindow::FollowWorld(World world)
{
    co_await SelectWorld(world);
    if (isWorldReady) AccountModel::Get().Login();
}

/// Only developer builds show the button for this.
void LoginWindow::OnClickDebugLogin()
{
    if (!isWorldReady) return OnClickBackGround(); // lets the player choose a world
    // Built at the first use and kept for later ones.
    if (!debugLogin) {
        const SceneObject* made = UIUtility::Instantiate(&object, "Layouts/UIDebugLoginParts");
        if (!made) return;
        debugLogin = made->Get<UIDebugLoginParts>();
        debugLogin->OnClinkWorldList = [this] {
            debugLogin->Close();
            OnClickSelectWorld();
        };
    }
    debugLogin->Open();
}

void LoginWindow::TellMaintenance()
{
    // Confirming the dialog opens the window again and so checks whether the maintenance has
    // ended.
    CommonDialogTemplate::OpenSvResultErrorDialog(
        enum_result_state::error_maintenance, WhileAlive(*this, [this](std::uint32_t) { ReOpen(); }));
    ShowMaintenance(true);
}
void LoginWindow::ShowMaintenance(bool isMaintenance)
{
    UIUtility::SetActiveObjects(maintenanceHideObjects, !isMaintenance);
}

void LoginWindow::OnSelectionWorld(const World& world)
{
    // Drops a selection still in progress. It may have been stopped between OpenWnd and CloseWnd,
    // so the waiting display is closed by force.
    selecting.Stop();
    CommunicationWaiting::ForceClose();
    selecting = StartRoutine(SelectWorld(world));
}

/// Makes the client use this world's servers and content.
Routine LoginWindow::SelectWorld(World world)
{
    // Stays false if the routine is stopped, if the world is under maintenance or if loading
    // fails. EnterWorld then won't log in.
    isWorldReady = false;
    GameMainObject::GetInstance()->OnSelectionWorld(world);
    // With a single visible world there is nothing to switch to.
    UIUtility::SetActive(selectWorldObject, WorldListModel::Get().VisibleWorlds().size() > 1);
    UIUtility::SetLabelText(selectWorldLabel, world.WorldName);
    // Stored even for a world under maintenance, so the next check goes straight back to it.
    AccountModel::Get().SetSelectedWorldId(world.WorldId);
    ShowMaintenance(world.IsMaintenance);
    if (world.IsMaintenance) {
        RequestOpenSceneLoading();
        co_return;
    }
    co_await InitializeKit(world);
    CommunicationWaiting::OpenWnd();
    isWorldReady = co_await LoadDatabaseAssetWithInitialize(world.CdnUrl);
    CommunicationWaiting::CloseWnd();
    RequestOpenSceneLoading();
    // Without the world's content nobody can log in. The next tap tries again, and the player can choose another world.
    if (isWorldReady)
        OfferTransfer();
    else
        Tell(OrNoRoom("DIC_ERROR_COMMUNICATION"), {.commonLayer = true});
}

/// Opens the transfer form if a link has brought a token: the edition for computers has no button for it.
void LoginWindow::OfferTransfer()
{
    // Both the end of SelectWorld and the arrival of a token lead here, so the form opens
    // whichever comes last. An open form is not opened twice.
    const bool isAtRest = isWorldReady && loginMenu && loginMenu->IsOpen() && !IfOpen<UIInheritFormWindow>();
    if (isAtRest && PlatformConfigs::IsFellarySiteApplication() &&
        !AccountModel::Get().LinkDeepLinkRestoreToken().empty())
        WindowManager::CreateAndOpen<&UIInheritFormWindow::SetUp>();
}

/// Keeps the player's session at the account service if the world's settings for the service are unchanged.
Routine LoginWindow::InitializeKit(World world)
{
    const ZumbrelLink::LinkConfig config{.LinkAccessToken = world.LinkAccessToken,
        .LinkBaseUrl = world.LinkSvUrl,
        .LinkExportUrls = {world.AccountSvUrl + "/auth/entry/",
            world.AccountSvUrl + "/auth/zumbrellink/restore_token/ingame"},
        .Base64PublicKey = Deployment::Get("store.publicKey"),
        .EnableDeviceTracking = true};
    // Also skips the link callback and the crash report draw below, which were done when this
    // configuration was set.
    if (LinkSystem::Config() == config) co_return;
    // The account kit refuses a new configuration while one of its requests is running.
    for (int tries = 60; tries > 0 && !Guard("account kit", [&] { LinkSystem::Initialize(config); }); --tries)
        co_await NextFrame();
    // Reached after the first successful try, or after 60 failed ones with a frame's wait after
    // each.
    LinkDeepLink::AcceptLinkToken([](LinkDeepLink::TokenKind kind, const std::string& token) {
        if (kind == LinkDeepLink::TokenKind::RestoreToken) AccountModel::Get().SetLinkDeepLinkRestoreToken(token);
    });
    if (IsEnableCrashReport(world)) CrashReportInitialize();
}

// Loads the season's picture before the loading screen is asked to open. The title scene may be
// gone by then, so it is looked up inside the callback.
void LoginWindow::RequestOpenSceneLoading()
{
    LoadTitleImage([] {
        if (const auto& title = TitleScene::GetInstance()) title->RequestOpenSceneLoading();
    });
}

void LoginWindow::LoadTitleImage(std::function<void()> OnComplete)
{
    const auto season = LocalSeasonTableHelper::GetSeasonData(LocalTime::Now());
    const std::string name = season ? std::string(season->seasonName) : "Standard";
    // The right picture is already in place, so the callback runs at once.
    if (name == loadedSeasonName) return OnComplete();
    ResourcesManager::GetInstance().LoadTitleImagePrefab(
        name, WhileAlive(*this, [this, name, OnComplete = std::move(OnComplete)](const TemplatePtr& image) {
            // Comes before the test of the image, so a picture that fails to load can't hold up
            // the title.
            OnComplete();
            if (!image) return;
            UIUtility::DeleteChildren(imageRoot);
            UIUtility::Instantiate(imageRoot, Template<SceneObject>(image));
            // Remembered only after success, so the next request tries a failed picture again.
            loadedSeasonName = name;
        }));
}

void LoginWindow::OnBackButtonEvent()
{
    CommonDialogManager::Open_OkCancel(
        TextOf("DIC_CMN_QUIT_APPLICATION"), [] { Platform::Current().Quit(); }, {}, true);
}

bool LoginWindow::IsCrashReportUser(DateTime time)
{
    const auto drawn = Calendar::Parse(MyPlayerPrefs::GetString(lotteryTimeKey), dateForm);
    // A missing or unreadable time counts as not drawn.
    return drawn && drawn->month == Calendar(time, Zone::Local).month && MyPlayerPrefs::GetInt(lotteryResultKey) == 1;
}
void LoginWindow::SetCrashReportLottery(DateTime time, bool result)
{
    MyPlayerPrefs::SetString(lotteryTimeKey, Calendar(time, Zone::Local).Text(dateForm));
    MyPlayerPrefs::SetInt(lotteryResultKey, result);
}
bool LoginWindow::IsEnableCrashReport(const World& world)
{
    // With a rate of 1 everyone takes part and nothing is stored.
    if (world.CrashReportRate == 1 || IsCrashReportUser(DeviceNow())) return true;
    // With a rate of 0.25, a share of 0.1 wins and one of 0.6 doesn't.
    const bool result = Platform::Current().random.Share() < world.CrashReportRate;
    SetCrashReportLottery(DeviceNow(), result);
    return result;
}

void LoginWindow::CrashReportInitialize()
{
    static bool isRunning = false;
    // Runs once per process, even if the player later switches to another world.
    if (std::exchange(isRunning, true)) return;
    Device& device = *Platform::Current().device;
    Platform::Current().crashReports->Start(
        "login", {{"userId", device.InstallationId()}, {"bundle_id", device.ApplicationId()}});
    Log(LogKind::Info, "crashes are reported");
}

} // namespace yondel

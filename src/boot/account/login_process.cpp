#include "boot/account/account_model.h"

#include "account_kit/link_auth.h"
#include "battle/formations/battle_formation_model.h"
#include "boot/account/benchmark_tester.h"
#include "boot/account/small_account_windows.h"
#include "boot/account/transfer_windows.h"
#include "boot/download/asset_download_model.h"
#include "boot/download/start_up_loading.h"
#include "boot/game_main_object.h"
#include "boot/title/ui_term_of_service_window.h"
#include "core/object_helpers.h"
#include "core/platform/attribution_handler.h"
#include "core/platform/developer_build.h"
#include "core/platform/ui_web_view.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/achievements/achievement_model.h"
#include "menus/achievements/honor_title_model.h"
#include "menus/maps/warp/warp_point_model.h"
#include "menus/ui_graphics_setup_window.h"
#include "menus/web_windows.h"
#include "net/answers.h"
#include "net/network_manager.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/items.h"
#include "protocol/session.h"
#include "protocol/social.h"
#include "social/chat/channels/channel_model.h"
#include "story/quests/quest_model.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/expected_content.h"
#include "ui/window/window_routines.h"

#include "engine/device_clock.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace yondel {
namespace {

using ZumbrelLink::LinkAuth;
using ZumbrelLink::LinkLoginResultCode;

/// The player's answer; false also if the dialog is closed without one.
RoutineOf<bool> Ask(std::function<void(std::function<void(bool)>)> open)
{
    Answer<bool> answer;
    CommonDialogManager::AddForceCloseAction([callback = answer.Callback()] { callback(false); });
    open(answer.Callback());
    if (!CommonDialogManager::GetInstance()) co_return false;
    co_return co_await answer;
}

/// Waits until the login server names the player's area server or tells the player to make an avatar. If neither
/// happens in time, the connection is given up.
Routine WaitForWayOn()
{
    const auto listener = std::make_shared<MessageListener>();
    const auto isAnswered = std::make_shared<bool>(false);
    Receiver().On<L2C_response_login>(*listener, [isAnswered](const auto&) { *isAnswered = true; });
    Receiver().On<L2C_request_setting_avatar>(*listener, [isAnswered](const auto&) { *isAnswered = true; });
    const auto isOver = [isAnswered] {
        return *isAnswered || !NetworkManager::ExistSender() || AccountModel::Get().IsMovingBetweenServers();
    };
    if (!co_await WaitAtMost(answerTimeLimit, isOver)) NetworkManager::GetInstance()->OnSilence("way into the game");
}

} // namespace

void AccountModel::Login(std::shared_ptr<yondel::DebugLoginInfo> debugInfo)
{
    DebugLoginInfo = std::move(debugInfo);
    if (!login.Done()) {
        if (LoginReadyControlMode && isLoginReady) NotifyDebugLoginReady();
        return;
    }
    isLoginReady = false;
    login = GameMainObject::StartCoroutineFromOutside(LoginProcess());
}

void AccountModel::NotifyDebugLoginReady()
{
    if (DebugLoginInfo) OnDebugLoginReady(*this);
}

void AccountModel::StopLogin()
{
    login.Stop();
    loginSteps.Stop();
}

void AccountModel::LoginCancel()
{
    StopLogin();
    connecting.Stop();
    // Disconnects even if the server hasn't greeted the client yet: otherwise the next login would wait for the old
    // connection to end.
    if (const auto& network = NetworkManager::GetInstance()) network->DisconnectServer();
    OnLoginCancel();
    WindowManager::Close(WindowIndex::AssetDownloadProgressWindow);
    DebugLoginInfo = nullptr;
    isLoginReady = false;
}

Routine AccountModel::LoginProcess()
{
    OnLoginStart();
    // The result stays Title if a step fails, for example because a dialog disappeared before the player answered.
    const auto end = std::make_shared<LoginEnd>(LoginEnd::Title);
    loginSteps = GameMainObject::StartCoroutineFromOutside(LoginSteps(end));
    co_await loginSteps;
    if (*end == LoginEnd::Title) {
        LoginCancel();
        GameMainObject::GoToTitle();
    } else {
        login = {};
        if (*end == LoginEnd::Field) GameMainObject::GoToField();
    }
}

Routine AccountModel::LoginSteps(std::shared_ptr<LoginEnd> end) { *end = co_await LoginSequence(); }

/// All steps between the tap on the title and the field.
RoutineOf<AccountModel::LoginEnd> AccountModel::LoginSequence()
{
    std::optional<ConnectingSign> sign(std::in_place);
    if (LinkAuth::GetLinkSessionToken().empty() && !co_await LoginToKit()) co_return LoginEnd::Title;
    co_await ConnectAndAuth({GameMainObject::ActionSvHost(), GameMainObject::ActionSvPort()}, false);
    const auto& network = NetworkManager::GetInstance();
    if (!co_await WaitAtMost(answerTimeLimit, [this] { return isLoginReady; })) {
        network->OnSilence("greeting");
        co_return LoginEnd::Elsewhere; // the loss of the connection leads to the title
    }

    SessionToken.clear();
    const auto* world = GameMainObject::SelectedWorld();
    const bool isFull = world && world->Status == WorldConnection::WorldStatusType::Full;
    std::string token = LinkAuth::GetLinkSessionToken();
    if constexpr (isDeveloperBuild) {
        // The developer now chooses or makes an account, for which the connection is needed.
        if (LoginReadyControlMode && DebugLoginInfo && DebugLoginInfo->Token.empty()) {
            NotifyDebugLoginReady();
            co_await Until([this] { return !DebugLoginInfo || !DebugLoginInfo->Token.empty(); });
        }
        if (DebugLoginInfo) token = "DEBUG_" + DebugLoginInfo->Token;
    }
    Sender().Send(C2L_request_create_user_token{.link_auth_token = std::move(token), .is_worldfull = isFull});
    // The limit doesn't include the time that the player takes to read a refusal.
    if (!co_await WaitAtMost(
            answerTimeLimit, [this] { return !SessionToken.empty() || CommonDialogManager::IsCommonDialogOpened(); })) {
        network->OnSilence("session");
        co_return LoginEnd::Elsewhere;
    }
    co_await Until([this] { return !SessionToken.empty(); });
    sign.reset();

    if (!IsInReview) {
        if (!IsTermOfServiceAgreed && !co_await AskForTerms()) co_return LoginEnd::Title;
        // The benchmark starts another login when it has finished.
        if (Config::GetGameConfig().IsBenchmarkExcute && co_await AskForBenchmark()) co_return LoginEnd::Elsewhere;
        if (!IsFellarySiteConnected) co_await ShowInheritAnnouncement();
        // Without a browser, a notice about the missing browser would greet the player at each login.
        if (Platform::Current().device->HasBrowser()) co_await OpenInformation();
    }
    co_await FirstGraphicsSetup();
    GameConfig& config = Config::GetGameConfig();
    if (config.CreateFieldYondel) config.CreateFieldServant = 0;
    UserInfoModel::Get().OnLogined();
    AttributionHandler::TrackEvent(AttributionHandler::AttributionEventType::Login);
    using Mode = AssetDownloadModel::PlayMode;
    co_return co_await AssetDownloadModel::Get().DownloadAssetProcess(Mode::LoginSequence) ? LoginEnd::Field
                                                                                           : LoginEnd::Title;
}

/// False if the account service rejects the login, or if the account has moved to another device and the player doesn't
/// want a new one.
RoutineOf<bool> AccountModel::LoginToKit()
{
    for (;;) {
        Answer<LinkLoginResultCode> answer;
        LinkAuth::LoginToLinkServer(
            [callback = answer.Callback()](const auto& result, const std::string&) { callback(result.Code()); });
        const LinkLoginResultCode code = co_await answer;
        if (code == LinkLoginResultCode::Success) co_return true;

        if (code != LinkLoginResultCode::DeviceRevoked) {
            co_await Ask([](const auto& read) {
                CommonDialogManager::Open_Ok(TextOf(OrNoRoom("DIC_ERROR_COMMUNICATION")), [read] { read(true); }, true);
            });
            co_return false;
        }
        // The account was moved to another device. A new one is only made here if the player wants that.
        const bool startsAnew = co_await Ask([](const auto& read) {
            CommonDialogManager::Open_YesNo(
                TextOf("DIC_LINK_DEVICE_REVOKED"), [read] { read(true); }, [read] { read(false); }, true);
        });
        if (!startsAnew) co_return false;
        LinkAuth::ClearLinkDeviceToken();
    }
}

RoutineOf<bool> AccountModel::AskForTerms()
{
    const auto window = co_await MakeWindow<UITermOfServiceWindow>(WindowIndex::TermOfServiceWindow);
    if (!window) co_return false;
    Answer<bool> answer;
    window->Request([accept = answer.Callback()] { accept(true); }, [decline = answer.Callback()] { decline(false); });
    if (!co_await answer) co_return false;
    Sender().Send(C2L_request_agree_to_terms{.session_token = SessionToken});
    Config::GetGameConfig().IsBenchmarkExcute = GameSettingsHelper::BenchmarkEnabled.Value();
    co_return true;
}

/// Offers the player a benchmark. True if it has started.
RoutineOf<bool> AccountModel::AskForBenchmark()
{
    const auto& application = GameMainObject::GetInstance();
    const bool wants = application && co_await Ask([](const auto& answer) {
        CommonDialogManager::Open_TwoEditedText(
            TextOf("DIC_BENCHMARK_EXECUTE_DIALOG"), TextOf("DIC_BENCHMARK_EXECUTE"), TextOf("DIC_BENCHMARK_SKIP"),
            [answer] { answer(true); }, [answer] { answer(false); }, true);
    });
    const auto loginAgain = [] {
        AccountModel& account = Get();
        account.LoginReadyControlMode = false;
        account.Login(account.DebugLoginInfo);
    };
    if (wants && application->object.Need<BenchmarkTester>().Execute(false, loginAgain)) co_return true;
    Config::GetGameConfig().IsBenchmarkExcute = false;
    if (GameSettingsHelper::EnableRecommedationStandalone) co_await ShowRecommendationStandalone();
    co_return false;
}

Routine AccountModel::ShowRecommendationStandalone()
{
    co_await FirstGraphicsSetup();
    co_await ShowUntilClosed<UIStandaloneRecommendationWindow>([](auto& window) { window.Setup(); });
}

Routine AccountModel::ShowInheritAnnouncement()
{
    const auto window = co_await MakeWindow<UIInheritAnnouncementWindow>(WindowIndex::InheritAnnoucementWindow);
    if (!window) co_return;
    window->Open();
    co_await WaitForClose(window);
}

Routine AccountModel::OpenInformation()
{
    Answer<Ref<UIWebViewWindow>> opened;
    UIWebViewWindow::OpenWindow(UIWebView::GetUrl(UIWebView::UrlType::Info, {}, true),
        [callback = opened.Callback()](UIWebViewWindow& window) { callback(&window); });
    if (!WindowManager::GetInstance()) co_return;
    co_await WaitForClose(co_await opened);
}

/// Asks the player for a graphics level, unless they have chosen one before.
Routine AccountModel::FirstGraphicsSetup()
{
    if (Config::GetGameConfig().GlobalGraphicsSetup) co_return;
    const auto window = co_await MakeWindow<UIGraphicsSetupWindow>(WindowIndex::GraphicsSetupWindow);
    if (!window) co_return;
    window->OpenCancelButton(false);
    window->Open();
    co_await WaitForClose(window);
}

void AccountModel::RequestFieldSceneReady()
{
    // The title scene, which handled lost connections, no longer exists. The connection may have been lost while the
    // field was loading.
    hasChangedServer = true;
    if (!NetworkManager::ExistSender() && !IsMovingBetweenServers()) return GameMainObject::GoToTitle();
    Sender().Send(C2L_request_login{.usertoken = SessionToken,
        .userinfo = DeviceModel(),
        .optionstr = DeviceSystem(),
        .payplatform = PayPlatformType});
    GameMainObject::StartCoroutineFromOutside(WaitForWayOn());
}

/// Called when a server has accepted the client. Fetches the player's data unless that was done a moment ago.
Routine AccountModel::InitializeData()
{
    const auto& network = NetworkManager::GetInstance();
    network->serverTime.RequestSendPing();
    co_await Until([] { return ServerClock::GetInstance().HasInitialized(); });
    if (!initializeDataRequestTime || *initializeDataRequestTime < DeviceUptime()) {
        InitializeModels();
        co_await RealSeconds(0.5f);
        const float minutes = GameSettingsHelper::InisializeDataSyncMinutes;
        initializeDataRequestTime = DeviceUptime() + TimeSpan{static_cast<std::int64_t>(minutes * 60'000)};
    }
    network->IsInitialized = true;
    Sender().Send(C2A_request_initialize_data{});
    Sender().Send(C2A_request_guild_item_request_history{});
}

void AccountModel::InitializeModels()
{
    ItemInventoryModel::Get().InitializeData();
    QuestModel::Get().InitializeData();
    BattleFormationModel::Get().Initialize();
    UserFlagModel::GetInstance().InitializeData();
    AchievementModel::Get().InitializeData();
    HonorTitleModel::Get().InitializeData();
    WarpPointModel::Get().InitializeData();
    ChannelModel::Get().InitializeData();
    if (const auto& library = CharacterLibraryManager::GetInstance()) library->InitializeCharacterLibrary();
}

} // namespace yondel

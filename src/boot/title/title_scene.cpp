/*
 * Ends the last session and brings up the title. A return begins in RequestSceneMove, which asks
 * for the scene change and leaves the servers. The new scene then drops loaded resources in
 * OnCreate, makes its root objects in OnStart and starts Initialize. That routine opens the login
 * window and waits for RequestOpenSceneLoading before it starts the music and lets the loading
 * screen close.
 */
#include "boot/title/title_scene.h"

#include "boot/account/account_model.h"
#include "boot/game_main_object.h"
#include "boot/title/login_window.h"
#include "boot/yondel_scene_manager.h"
#include "core/game_time.h"
#include "core/platform/graphics_config.h"
#include "core/player_prefs.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "field/field_scene.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/season_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/network_manager.h"
#include "resources/resource_store.h"
#include "resources/resources_manager.h"
#include "tools/debug_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

#include "engine/platform/platform.h"
#include "engine/scene.h"

namespace yondel {

using SceneType = YondelSceneManager::GameSceneType;

void TitleScene::RequestSceneMove()
{
    // A change to the title is already under way.
    if (YondelSceneManager::GetNowSceneType() == SceneType::Title && !GetInstance()) return;
    YondelSceneManager::RequestScene(SceneName::TitleScene, SceneType::Title);
    // Stops an unfinished change of place, which would otherwise close the dialog that explains the return to the
    // title.
    if (const auto& field = FieldScene::GetInstance()) field->GiveWayToMove();
    AccountModel::Get().LeaveServers();
    // OnCreate hands the display ID on to the player preferences, so an ID left here would carry
    // the last account over.
    AccountModel::Get().SetDisplayId({});
}

void TitleScene::OnCreate()
{
    ResourceStore::Instance().Clear();
    ResourcesManager::GetInstance().UnloadAlwaysOpenAssetbundle();
    CommunicationWaiting::ForceClose();
    // An interrupted benchmark leaves offline mode on, in which no server can be reached.
    if (const auto& application = GameMainObject::GetInstance()) application->OfflineInit.reset();
    YondelPlayerPrefs::SetAccount(AccountModel::Get().DisplayId());
    // Once the instance is set, RequestSceneMove no longer takes the title for one still on its
    // way, and accepts a new request.
    SetInstance(*this);
}

void TitleScene::OnEnable()
{
    isWaitLoadingOpen = true;
    // Paired with the removal in OnDisable, so a disabled title doesn't react to a lost
    // connection.
    if (const auto& network = NetworkManager::GetInstance())
        network->OnDisconnectedActionServer.Add<&TitleScene::OnDisconnectedActionServer>(*this);
}
void TitleScene::OnDisable()
{
    if (const auto& network = NetworkManager::GetInstance()) network->OnDisconnectedActionServer.RemoveAll(*this);
}

void TitleScene::MakeRoot(const Template<SceneObject>& from)
{
    // A root whose template isn't set is left out.
    if (!from) return;
    SceneObject& made = from.Make(nullptr);
    // The object is named after its asset; without one it keeps the name it was made with.
    if (from.AssetOrNone()) made.name = from.AssetOrNone()->Name();
}

void TitleScene::OnStart()
{
    MakeRoot(effectRootPrefab);
    MakeRoot(backGroundUIRootPrefab);
    MakeRoot(mainUIRootPrefab);
    SoundManager::ChangeMixerSnapshot("Default", 1);
    DebugManager::OnSceneStartCreateDebugInfo();
    Database::GetInstance().ResetModelAll();
    GameSettingsHelper::ClearCache();
    // Started last, so the models and the settings cache are reset before the login window opens.
    StartRoutine(Initialize());
}

void TitleScene::OnDestroy()
{
    RemoveInstance(*this);
    GraphicsConfig::Initialize();
}

/// Opens the login window anew, so it always begins with its first page.
void TitleScene::GoToLogin()
{
    WindowManager::PerformedToCreateAndWindow<LoginWindow>(
        [](LoginWindow& window) {
            // Close has to come first: both calls concern the same window index, so the other
            // order would close the window just opened.
            WindowManager::Close(WindowIndex::Login);
            window.Open();
        },
        WindowIndex::Login);
}

Routine TitleScene::Initialize()
{
    // The window must be opened before the wait, because its part is to call
    // RequestOpenSceneLoading, which ends the wait.
    GoToLogin();
    co_await Until([this] { return !isWaitLoadingOpen; });
    SoundManager::PlayBGM(GetTitleBgmID(LocalTime::Now()));
    YondelSceneManager::RequestLoadFinish();
    co_await NextFrame();
    co_await Until(&YondelSceneManager::IsSceneChangeFinished);
    isInitialized = true;
}

int TitleScene::GetTitleBgmID(DateTime now)
{
    constexpr int first = 80, second = 85;
    const auto season = LocalSeasonTableHelper::GetSeasonData(now);
    // A season's own music comes before the player's setting and leaves it untouched, so a choice
    // that applies once waits for a call without such music.
    if (season && season->titleBgmId) return static_cast<int>(*season->titleBgmId);
    auto& variation = Config::GetGameConfig().TitleBGMVariation;
    if (variation == RealTime) {
        const int hour = Calendar(now, Zone::Local).hour;
        // Both limits are included: 18:59 still gives 80, while 19:00 and 4:59 give 85.
        return hour >= 5 && hour <= 18 ? first : second;
    }
    // Default and TitleOnly are the same value, 0, and end here with 80.
    if (variation != Title2Only) return first;
    // This writes through the reference into the game config. With Title2Only this call returns
    // 85, and the next one that reaches the setting goes by the hour.
    variation = RealTime;
    return second;
}

void TitleScene::OnDisconnectedActionServer(std::string_view reason)
{
    // This isn't a lost connection: the login is moving on to another server.
    if (reason == NetworkManager::DisconnectResultAtChange) return;
    AccountModel::Get().LoginCancel();
    GameMainObject::GoToTitle();
}

void TitleBackGround::OnCreate()
{
    if (backGroundPrefab) backGroundPrefab.Make(&transform);
}

bool TitleAndroidBackEventListener::OnBackButtonAction()
{
    if (UIAndroidBackEventListener::OnBackButtonAction()) return true;
    CommonDialogManager::Open_OkCancel(
        TextOf("DIC_CMN_GAME_QUIT_DIALOG"), [] { Platform::Current().Quit(); }, {}, true);
    // The question itself counts as an answer to the key, so the key is reported as taken in both
    // cases.
    return true;
}

} // namespace yondel

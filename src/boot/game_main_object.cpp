/*
 * Brings up the application and keeps its shared managers running. OnCreate publishes the instance
 * and OnStart runs GlobalSetUp, whose later steps rely on the earlier ones; OnUpdate then drives
 * the managers and fires NotifyUpdate last. The chosen world is stored inside
 * SelectingAccessPoint, so an access point has to be selected before a world, and the static
 * getters reach both through the instance, with fallbacks while there is none. What must outlast a
 * scene hangs below this object or, for routines, on a second kept object.
 */
#include "boot/game_main_object.h"

#include "battle/battle_manager.h"
#include "boot/account/account_model.h"
#include "boot/android_back_event_listener.h"
#include "boot/download/asset_download_model.h"
#include "boot/network_surroundings.h"
#include "boot/title/login_window.h"
#include "boot/title/title_scene.h"
#include "boot/yondel_scene_manager.h"
#include "core/platform/attribution_handler.h"
#include "core/platform/deployment.h"
#include "core/platform/device_services.h"
#include "core/settings/game_config.h"
#include "field/objects/field_manager.h"
#include "input_sound/input/input_control.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/game_date_time_manager.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "resources/bundles/asset_bundle_path.h"
#include "resources/bundles/loaded_asset_bundle.h"
#include "resources/resources_path.h"
#include "shop/money/link_purchase_listener.h"
#include "story/ui_drama.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widget/editions.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

#include "engine/effects/effect_runtime.h"
#include "engine/log.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"

#include <cstdlib>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace yondel {
namespace {

// Has no behaviour of its own: StartCoroutineFromOutside needs a component that can own routines
// and isn't tied to a scene.
class OutsideRoutines final : public Component {};
Ref<OutsideRoutines> outsideRoutines;

/// Parameters that are added to every event for the attribution service.
TextPairs WhoPlays()
{
    TextPairs parameters;
    if (const auto* world = GameMainObject::SelectedWorld())
        parameters.emplace_back("world_id", std::to_string(world->WorldId));
    // An account id of 0 means that no account is known yet. World 12 and account 7 give
    // world_id=12 and game_user_id=7.
    if (const auto account = UserInfoModel::Get().AccountId; account != 0)
        parameters.emplace_back("game_user_id", std::to_string(account));
    return parameters;
}

} // namespace

// The deployment's login server is the host until OnSelectionWorld replaces it with that of the
// chosen world.
GameMainObject::GameMainObject() : actionSvHost(Deployment::Get("loginServer")) {}
GameMainObject::~GameMainObject()
{
    // Closing the descriptor also gives up the lock taken in IsDoubleStartup. A value of -1 means
    // that the file was never opened.
    if (runningLock >= 0) close(runningLock);
}

void GameMainObject::OnCreate()
{
    // From here until the end of GlobalSetUp, IsGlobalSetupFinished answers false; without an
    // instance it answers true.
    instance = this;
    object.GetScene().Keep(object);
    // Added before the variant is set below, so that this first change already reaches the fonts
    // under this object.
    AssetBundleUtil::OnChangeCurrentVariant.Add(*this, [this](const std::string&, const std::string&) {
        for (UISwapReferenceFont* font : object.Below<UISwapReferenceFont>(true)) font->Setup();
    });
    AssetBundleUtil::ChangeCurrentVariant(PlatformConfigs::CurrentServiceRegionCode());
}

void GameMainObject::OnStart()
{
    // If the set up fails, the game quits instead of running with half of its managers.
    if (Guard("the game can't start", [this] { GlobalSetUp(); })) return;
    Platform::Current().Quit();
}

/// The order matters: the account model and the purchases listen to the network manager.
void GameMainObject::GlobalSetUp()
{
    StringTableHelper::LoadDefaultStringTable();
    Config::GetGameConfig().InitObjectSettings();
    EffectsOf(*this).Initialize(&ResourcesManager::OnGlimraLoadResourceEvent);
    // Hands over the function, not its result: world and account are unknown at this point and are
    // looked up when an event is sent.
    AttributionHandler::customParameters = &WhoPlays;
    HiddenAtReview::isInReview = [] { return AccountModel::Get().IsInReview; };
    // The game can run without the attribution service and the games service.
    Guard("attribution", &AttributionHandler::Initialize);
    // Each service has a guard of its own, so a failure of the first neither skips the second nor
    // ends the set up.
    Guard("games service", &PlayGamesService::Initialize);
    InputControl::makeInstance();

    networkManager = std::make_unique<NetworkManager>(GameSurroundings());
    // The instance is published before InitializeManager, so code that runs during the
    // initialization can already find it. This object remains the owner.
    NetworkManager::SetInstance(*networkManager);
    networkManager->InitializeManager();
    dateTimeManager = std::make_unique<GameDateTimeManager>();
    GameDateTimeManager::SetInstance(*dateTimeManager);
    dateTimeManager->InitializeManager();
    AccountModel::Get().OnGlobalSetUp();

    Platform::Current().device->onBrowserMissing.Add(
        *this, [] { CommonDialogManager::Open_Ok(TextOf("DIC_ERROR_NO_BROWSER")); });
    object.GetScene().time.targetFps = Config::GetGameConfig().Fps;
    object.Need<LinkPurchaseListener>();
    object.Add<UIAndroidBackEventListener>();
    // CreateFromTemplate returns null for an empty template, which is accepted here: the set up
    // then finishes without the common interface.
    CreateFromTemplate(commonUIRoot);
    // Set last, so that an exception in an earlier step leaves it false.
    isGlobalSetupFinished = true;
}

void GameMainObject::OnUpdate()
{
    // Both managers are null until GlobalSetUp has made them. Messages are handled before input,
    // and NotifyUpdate comes last so that its listeners see the state of this frame.
    if (networkManager) networkManager->Update();
    if (InputControl* input = InputControl::GetInstance()) input->InputUpdate();
    if (dateTimeManager) dateTimeManager->Update();
    NotifyUpdate();
}

void GameMainObject::OnPause(bool paused)
{
    if (networkManager) networkManager->OnApplicationPause(paused);
}

void GameMainObject::OnDestroy()
{
    // Finalized in the reverse order of their creation. The objects themselves stay until the
    // members are destroyed.
    if (dateTimeManager) dateTimeManager->FinalizeManager();
    if (networkManager) networkManager->FinalizeManager();
}

void GameMainObject::GoToField()
{
    YondelSceneManager::RequestScene(SceneName::FieldScene, YondelSceneManager::GameSceneType::Field);
}

// Removes the download window and the drama mode before the move; GoToHome requests the same move
// but leaves both alone.
void GameMainObject::GoToTitle()
{
    WindowManager::Delete(WindowIndex::AssetDownloadProgressWindow);
    UIDrama::ClearDramaMode();
    TitleScene::RequestSceneMove();
}
void GameMainObject::GoToHome() { TitleScene::RequestSceneMove(); }

// The routine has to outlive the change of scene that its own disconnecting causes, so it can't
// belong to an object of the scene.
void GameMainObject::RequestDownloadAllAssetInGame() { StartCoroutineFromOutside(DownloadAllAsset()); }

/// Disconnecting leads to the title, which first checks again what there is to download.
Routine GameMainObject::DownloadAllAsset()
{
    if (const auto& network = NetworkManager::GetInstance()) network->DisconnectServer();
    // Looks the window up anew at each call, because it doesn't exist until the title has opened
    // it.
    const auto title = [] { return IfOpen<LoginWindow>(WindowIndex::Login); };
    co_await Until([title] { return title() && !title()->IsPreparingWorld(); });
    // Preparing can also end without a usable world; then nothing is downloaded.
    if (title()->IsWorldReady())
        co_await AssetDownloadModel::Get().DownloadAssetProcess(AssetDownloadModel::PlayMode::ManualSelected);
}

void GameMainObject::UpdateAccessPoint(AccessPointType type)
{
    auto found = FindAccessPoint(type);
    // Replacing the access point drops the world stored in it, so SelectedWorld is null again
    // until the next OnSelectionWorld.
    if (found && found->ConnectionName != ConnectionName()) SelectingAccessPoint = std::move(found);
}

void GameMainObject::OnSelectionWorld(const WorldConnectionInfo& world)
{
    // Checked before anything is assigned, so a failed call leaves host and port as they were.
    if (!SelectingAccessPoint) throw Error(ErrorKind::None, "a world needs an access point");
    actionSvHost = world.LoginSvHost;
    actionSvPort = world.LoginSvPort;
    SelectingAccessPoint->world = world;
}

bool GameMainObject::IsConnectedToProduction() const
{
    return SelectingAccessPoint && SelectingAccessPoint->PointType == AccessPointType::Production;
}

const GameMainObject::WorldConnectionInfo* GameMainObject::SelectedWorld()
{
    const bool has = instance && instance->SelectingAccessPoint && instance->SelectingAccessPoint->world;
    // Points into the selected access point. Don't keep it across UpdateAccessPoint, which can
    // replace that object.
    return has ? &*instance->SelectingAccessPoint->world : nullptr;
}
std::string GameMainObject::CdnUrl() { return SelectedWorld() ? SelectedWorld()->CdnUrl : ""; }
std::string GameMainObject::ActionSvHost() { return instance ? instance->actionSvHost : ""; }
int GameMainObject::ActionSvPort() { return instance ? instance->actionSvPort : 0; }

void GameMainObject::SimpleWebRequest(const std::string& path, std::function<void(const HttpResponse&)> OnComplete,
    std::function<void(const std::string&)> OnError, std::optional<std::string> parameters)
{
    HttpRequest request{.url = path, .body = std::move(parameters)};
    if (request.body) request.headers = {{"Content-Type", "application/x-www-form-urlencoded"}};
    Platform::Current().http.Send(*this, std::move(request),
        [path, OnComplete = std::move(OnComplete), OnError = std::move(OnError)](const HttpResponse& response) {
            // A response counts as complete only without a transport error and with status 200.
            // Status 404, for example, reaches OnError as "status 404".
            if (response.error.empty() && response.status == 200) return SafeInvoke(OnComplete, response);
            const std::string error = response.error.empty() ? Format("status {0}", response.status) : response.error;
            // Logs the path up to the question mark, which keeps the query's values out of the
            // log. Without a question mark the whole path is logged.
            Log(LogKind::Warning, path.substr(0, path.find('?')) + ": " + error);
            SafeInvoke(OnError, error);
        });
}

Running GameMainObject::StartCoroutineFromOutside(Routine routine)
{
    // Made on first use, and again should the reference have become empty.
    if (!outsideRoutines) {
        SceneObject& object = Scene::Current().Create("Routines");
        object.GetScene().Keep(object);
        outsideRoutines = &object.Add<OutsideRoutines>();
    }
    return outsideRoutines->StartRoutine(std::move(routine));
}

SceneObject* GameMainObject::CreateFromTemplate(const Template<SceneObject>& from)
{
    if (!from) return nullptr;
    SceneObject& made = from.Make(&transform);
    // Gives the copy the plain name of its asset; a template without an asset leaves the name as
    // it was made.
    if (from.AssetOrNone()) made.name = from.AssetOrNone()->Name();
    return &made;
}

void GameMainObject::CreateShader(std::shared_ptr<const LoadedAssetBundle> bundle)
{
    // While one bundle is held, further calls do nothing. DestroyShader has to come first to
    // switch to another.
    if (shaderAssetBundle || !bundle) return;
    shaderAssetBundle = std::move(bundle);
    // Inside the bundle the asset is addressed without the leading resources folder but with its
    // extension, so the one is cut off and the other added.
    const std::string path = ResourcesPath::ShaderListPath().substr(ResourcesPath::Path.size()) + ".prefab";
    // If the asset is missing or isn't an object template, the cast yields null and no object is
    // made, yet the bundle stays held.
    const auto list = std::dynamic_pointer_cast<const ObjectTemplate>(shaderAssetBundle->Load(path));
    shaderObject = CreateFromTemplate(Template<SceneObject>(list));
}

void GameMainObject::DestroyShader()
{
    // The object goes before the bundle that its content comes from.
    if (shaderObject) object.GetScene().Destroy(shaderObject.Get());
    shaderAssetBundle = nullptr;
}

void GameMainObject::ClearGameCaches()
{
    if (const auto& sound = SoundManager::GetInstance()) sound->ClearSeCache();
    if (const auto& field = FieldManager::GetInstance()) field->OnClearGameCaches();
    if (const auto& battle = BattleManager::GetInstance()) battle->OnClearGameCaches();
}

bool GameMainObject::IsExistLoginToken()
{
    const auto option = std::ranges::find(commandLine, "--link_login_token");
    // The option needs a word after it: as the last argument it doesn't count. The environment
    // variable counts as soon as it exists, even if it is empty.
    const bool isGiven = option != commandLine.end() && std::next(option) != commandLine.end();
    return isGiven || std::getenv("link_login_token");
}

bool GameMainObject::IsDoubleStartup()
{
    if (runningLock < 0) {
        const auto file = Platform::Current().device->DataFolder() / "running";
        std::filesystem::create_directories(file.parent_path());
        // O_CLOEXEC keeps programs started by the game from inheriting the descriptor, which would
        // hold the lock after the game has ended.
        runningLock = open(file.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    }
    // LOCK_NB makes flock return at once instead of waiting for the other instance. The first
    // instance gets the lock and sees false, also on repeated calls, since they use the same
    // descriptor. If the file can't be opened, the answer is false and the start isn't blocked.
    return runningLock >= 0 && flock(runningLock, LOCK_EX | LOCK_NB) != 0;
}

} // namespace yondel

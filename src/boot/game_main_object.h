#pragma once
#include "boot/world_connection.h"
#include "core/yondel_behaviour.h"

#include "engine/event.h"
#include "engine/object_template.h"
#include "engine/platform/http.h"
#include "engine/routine.h"

#include <memory>

namespace yondel {

class GameDateTimeManager;
class LoadedAssetBundle;
class NetworkManager;

/// The application. The start scene activates it, and it lives until the game ends. It updates what all scenes need,
/// and knows which servers the game uses.
class GameMainObject : public YondelBehaviour, public WorldConnection {
public:
    GameMainObject();
    ~GameMainObject() override;
    /// Null before the start scene has activated it, and in tests of single features.
    static const Ref<GameMainObject>& GetInstance() { return instance; }
    /// Updated before all other components, so that messages are handled first.
    static constexpr int order = -1000;

    /// Whether settings, texts and managers are ready.
    static bool IsGlobalSetupFinished() { return !instance || instance->isGlobalSetupFinished; }
    virtual bool IsEnabledForTimeout() const { return true; }
    /// Fired at the end of OnUpdate in each frame.
    Event<> NotifyUpdate;

    // Functions that change the scene.
    static void GoToField();
    static void GoToTitle();
    static void GoToHome();
    static void ExitBattle() { GoToHome(); }
    /// Goes to the title and downloads all content there.
    static void RequestDownloadAllAssetInGame();

    // The servers in use.
    std::optional<AccessPoint> SelectingAccessPoint;
    /// Does nothing if the deployment doesn't have this type or if it is selected already, in which case the chosen
    /// world stays.
    void UpdateAccessPoint(AccessPointType type);
    void OnSelectionWorld(const WorldConnectionInfo& world);
    bool IsConnectedToProduction() const;
    /// Null before the player has chosen a world.
    static const WorldConnectionInfo* SelectedWorld();
    /// The base address of the chosen world's content; empty if no world is chosen.
    static std::string CdnUrl();
    /// The server to log in to.
    static std::string ActionSvHost();
    static int ActionSvPort();

    // For developers: a start without servers.
    enum class OfflineInitMode { AreaBlock, Battle, Colosseum, EventScene };
    std::optional<OfflineInitMode> OfflineInit;
    std::uint32_t OfflineBattleBlock = 0, OfflineColosseumBlock = 0;
    static bool IsOfflineMode() { return !instance || instance->OfflineInit; }

    /// Sends a small web request: a form if there are `parameters`. `OnComplete` gets a complete response, `OnError`
    /// the reason for a failure. Exactly one of them is called, once.
    void SimpleWebRequest(const std::string& path, std::function<void(const HttpResponse&)> OnComplete,
        std::function<void(const std::string&)> OnError, std::optional<std::string> parameters = {});
    /// Starts a routine for a model or manager. It goes on when the scene changes.
    static Running StartCoroutineFromOutside(Routine routine);

    /// Makes a copy below this object, so it survives changes of scene. Null if there is no template.
    SceneObject* CreateFromTemplate(const Template<SceneObject>& from);
    /// Keeps this bundle's shaders in memory until DestroyShader.
    void CreateShader(std::shared_ptr<const LoadedAssetBundle> bundle);
    void DestroyShader();
    /// Frees sounds and models that are only cached.
    static void ClearGameCaches();

    /// Whether another program has started the game with a login token for the player.
    static bool IsExistLoginToken();
    static inline std::vector<std::string> commandLine;
    /// Whether another instance of the game is running on this device.
    bool IsDoubleStartup();

private:
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override;
    void OnPause(bool paused) override;
    void GlobalSetUp();
    static Routine DownloadAllAsset();

    Field<Template<SceneObject>> commonUIRoot{"commonUIRoot"};
    static inline Ref<GameMainObject> instance;
    bool isGlobalSetupFinished = false;
    std::string actionSvHost;
    int actionSvPort = 40000;
    std::unique_ptr<NetworkManager> networkManager;
    std::unique_ptr<GameDateTimeManager> dateTimeManager;
    std::shared_ptr<const LoadedAssetBundle> shaderAssetBundle;
    Ref<SceneObject> shaderObject;
    int runningLock = -1; // the lock file by which instances of the game detect each other
};

} // namespace yondel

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

/// The application: made by the start scene, it lives as long as the game and drives what all scenes need. It knows
/// with which servers the game talks.
class GameMainObject : public YondelBehaviour, public WorldConnection {
public:
    GameMainObject();
    ~GameMainObject() override;
    /// None before the start scene has made it, and in tests of single features.
    static const Ref<GameMainObject>& GetInstance() { return instance; }
    /// Before anything else in each frame: messages come first.
    static constexpr int order = -1000;

    /// Settings, texts and managers are there.
    static bool IsGlobalSetupFinished() { return !instance || instance->isGlobalSetupFinished; }
    virtual bool IsEnabledForTimeout() const { return true; }
    /// At the end of its work in each frame.
    Event<> NotifyUpdate;

    // Where the player goes.
    static void GoToField();
    static void GoToTitle();
    static void GoToHome();
    static void ExitBattle() { GoToHome(); }
    /// The player wants all content now: he does that on the title.
    static void RequestDownloadAllAssetInGame();

    // The servers in use.
    std::optional<AccessPoint> SelectingAccessPoint;
    /// A type that the deployment doesn't know changes nothing; the present one keeps its world.
    void UpdateAccessPoint(AccessPointType type);
    void OnSelectionWorld(const WorldConnectionInfo& world);
    bool IsConnectedToProduction() const;
    /// None before the player has chosen one.
    static const WorldConnectionInfo* SelectedWorld();
    /// Where the chosen world keeps its content; empty before there is one.
    static std::string CdnUrl();
    /// The server to log in to.
    static std::string ActionSvHost();
    static int ActionSvPort();

    // A developer's start without servers.
    enum class OfflineInitMode { AreaBlock, Battle, Colosseum, EventScene };
    std::optional<OfflineInitMode> OfflineInit;
    std::uint32_t OfflineBattleBlock = 0, OfflineColosseumBlock = 0;
    static bool IsOfflineMode() { return !instance || instance->OfflineInit; }

    /// Asks a server for something small: a form when there are parameters. `OnComplete` gets a whole answer, `OnError`
    /// the reason why there is none; one of them is called, once.
    void SimpleWebRequest(const std::string& path, std::function<void(const HttpResponse&)> OnComplete,
        std::function<void(const std::string&)> OnError, std::optional<std::string> parameters = {});
    /// For models and managers: the routine goes on whatever scene is loaded.
    static Running StartCoroutineFromOutside(Routine routine);

    /// A copy below this object, which outlives the scenes; none without a template.
    SceneObject* CreateFromTemplate(const Template<SceneObject>& from);
    /// Keeps the shaders of this bundle ready until DestroyShader.
    void CreateShader(std::shared_ptr<const LoadedAssetBundle> bundle);
    void DestroyShader();
    /// Lets go of sounds and effects that are only kept because they may be needed again.
    static void ClearGameCaches();

    /// Whether another program has logged the player in. The program passes on what it was started with.
    static bool IsExistLoginToken();
    static inline std::vector<std::string> commandLine;
    /// Whether the game runs on this device already.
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
    int runningLock = -1; // the file that tells other copies of the game
};

} // namespace yondel

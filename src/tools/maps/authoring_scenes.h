#pragma once
#include "boot/game_main_object.h"
#include "core/platform/deployment.h"

#include "engine/data_asset.h"

namespace yondel {

class UIGuildMissionBannerManager;
class UINotificationManager;

/// Opens the developers' pages, for work on event scenes.
class _EventSceneEditScene final : public YondelBehaviour {
    void OnStart() override { StartRoutine(Begin()); }
    static Routine Begin();
};

/// Shows the banners of guild missions or the notices of battle power without a server.
class _MissionBannerCheckScene final : public Component {
public:
    _MissionBannerCheckScene();
    ~_MissionBannerCheckScene() override;
    enum class 確認する対象 { ギルドバナー, BP変動表示 };
    struct ObjectList : Record {
        Field<std::vector<Ref<SceneObject>>> objects{"objects"};
    };

private:
    void OnStart() override { StartRoutine(Begin()); }
    void OnUpdate() override;
    void OnDestroy() override;
    Routine Begin();
    Routine Setup();

    Field<確認する対象> checkTarget{"checkTarget"};
    Field<int> 表示するミッションの数{"表示するミッションの数", 5};
    Field<bool> 自分のギルドを表示する{"自分のギルドを表示する", true};
    Field<Ref<UIGuildMissionBannerManager>> bannerManager{"bannerManager"};
    Field<std::vector<ObjectList>> switchActiveObjects{"switchActiveObjects"}; // one list for each kind of check
    Field<ObjectList> deactiveObjects{"deactiveObjects"};
    std::unique_ptr<UINotificationManager> notices;
    Running setup;
};

struct StartRequestData : Asset, Record {
    Field<bool> requestingStart{"requestingStart"};
};

/// Stores the servers on which a developer wants to start, for a launcher to read.
class _StartEnvironmentScene final : public Component {
public:
    enum class StartEnv { SelfDev, SelfInhouse, DevelopAWS };
    void RequestStart();
    void UpdateHostIp(const std::string& host) { selfEvnIP = host; }
    std::string GetHostIp() const { return selfEvnIP; }

private:
    Field<std::string> defaultEnvIp{"defaultEnvIp", Deployment::Get("developmentServer")}, selfEvnIP{"selfEvnIP"};
    Field<int> defaultEnvPort{"defaultEnvPort", 40000}, selfEnvPort{"selfEnvPort"};
    Field<std::shared_ptr<StartRequestData>> startRequestData{"startRequestData"};
    Field<GameMainObject::AccessPointType> point{"point", GameMainObject::AccessPointType::Develop};
    Field<StartEnv> startEnv{"startEnv"};
};

} // namespace yondel

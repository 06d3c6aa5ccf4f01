/*
 * Prepares scenes in which developers check events, guild banners and battle power notices. Each
 * Begin waits a frame and then for the global setup before it uses the application. The banner
 * scene then selects offline content, makes sure the clock is set, and either creates its own
 * notification manager or starts Setup, which fills the banners with missions and invented
 * standings. The last component only raises a flag in a shared request.
 */
#include "tools/maps/authoring_scenes.h"

#include "battle/formations/battle_power_notification_model.h"
#include "core/game_time.h"
#include "core/ui_utility.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "menus/notices/notification_manager.h"
#include "protocol/structs.h"
#include "social/guild/missions/ui_guild_mission_select.h"
#include "tools/maps/map_loading.h"
#include "tools/ui_prepro_debug.h"
#include "ui/window/window_manager.h"

#include "engine/input/raw_input.h"
#include "engine/platform/platform.h"

namespace yondel {

Routine _EventSceneEditScene::Begin()
{
    co_await NextFrame();
    co_await Until(&GameMainObject::IsGlobalSetupFinished);
    WindowManager::PerformedToCreateAndWindow<UIPreproDebug>(
        [](UIPreproDebug& window) { WindowBase::OpenWnd(&window); }, WindowIndex::PreproDebug);
}

// Defined here because the header only declares UINotificationManager, and the unique_ptr needs
// the complete type to delete it.
_MissionBannerCheckScene::_MissionBannerCheckScene() = default;
_MissionBannerCheckScene::~_MissionBannerCheckScene() = default;

Routine _MissionBannerCheckScene::Begin()
{
    // The value of checkTarget is the index of the list to show: with 1, the objects of list 1 are
    // switched on and those of the others off. An object in several lists follows the last one.
    for (std::size_t i = 0; i < switchActiveObjects.size(); ++i)
        for (const auto& shown : switchActiveObjects[i].objects)
            UIUtility::SetActive(shown, std::cmp_equal(i, static_cast<int>(確認する対象{checkTarget})));
    // This runs after the loop, so an object listed here stays hidden even if the chosen list
    // contains it.
    for (const auto& hidden : deactiveObjects.objects) UIUtility::SetActive(hidden, false);
    co_await NextFrame();
    co_await Until(&GameMainObject::IsGlobalSetupFinished);
    if (const auto& application = GameMainObject::GetInstance())
        application->OfflineInit = GameMainObject::OfflineInitMode::AreaBlock;
    UseAuthoredContent();
    if (!ServerClock::GetInstance().HasInitialized()) ServerClock::GetInstance().Set(UnixTime::Now());
    if (checkTarget == 確認する対象::BP変動表示) {
        notices = std::make_unique<UINotificationManager>();
        UINotificationManager::SetInstance(*notices);
        notices->InitializeManager();
        BattlePowerNotificationModel::Instance().UpdateEntity();
    } else {
        setup = StartRoutine(Setup());
    }
}

void _MissionBannerCheckScene::OnUpdate()
{
    if (checkTarget != 確認する対象::ギルドバナー || !object.GetScene().Service<RawInput>().WentDown(Key('z'))) return;
    // The old run may still be waiting to show its standings, so it is stopped before a new one
    // starts.
    setup.Stop();
    setup = StartRoutine(Setup());
}

void _MissionBannerCheckScene::OnDestroy()
{
    if (notices) notices->FinalizeManager();
}

Routine _MissionBannerCheckScene::Setup()
{
    if (!bannerManager) co_return;
    auto missions = GuildMissionSeasonTableHelper::GetDisplayableMissions();
    // A negative count becomes 0 before the cast, which would otherwise make it huge. A count of 5
    // with 3 missions gives 3, so the list never grows and gains no null entries.
    missions.resize(std::min(missions.size(), static_cast<std::size_t>(std::max<int>(表示するミッションの数, 0))));
    bannerManager->Setup(missions, 自分のギルドを表示する);
    co_await Seconds(1);
    std::vector<event_ranking_list_struct> standings;
    Random& random = Platform::Current().random;
    for (const auto& mission : missions)
        standings.push_back({.event_id = mission->seasonId,
            .point = static_cast<std::uint32_t>(random.Range(0, 99'999)),
            .rank = static_cast<std::uint32_t>(random.Range(1, 999))});
    // The banners may have been destroyed during the wait of a second, so the reference is checked
    // again.
    if (bannerManager) bannerManager->ShowStandings(standings);
}

void _StartEnvironmentScene::RequestStart()
{
    const std::shared_ptr<StartRequestData>& request = startRequestData;
    if (request) request->requestingStart = true;
}

} // namespace yondel

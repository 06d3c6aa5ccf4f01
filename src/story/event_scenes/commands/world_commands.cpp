// Commands that change something outside the scene: the map, the time of day, the player's control, the graphics.
#include "battle/battle_manager.h"
#include "boot/account/benchmark_tester.h"
#include "boot/game_main_object.h"
#include "core/settings/game_config.h"
#include "engine/graphics/quality.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/objects/field_manager.h"
#include "net/game_date_time_manager.h"
#include "player/user_info_model.h"
#include "story/event_scene_manager.h"
#include "story/event_scenes/commands/commands.h"
#include "story/event_scenes/event_scene_system.h"
#include "tools/fps_counter.h"

namespace yondel::EventScene {
namespace {

/// Loads another map, or the same map in the state for a given value of a user flag. The player's own map is restored
/// at the end of the scene.
class LoadMap final : public EventSceneCommandBase {
    int Priority() const override { return 100; }
    void Parameters(CommandParameters& list) override
    {
        list(ChangeMapCode);
        list.Lenient(flagCategory);
        list.Lenient(flagIndex);
        list.Lenient(flagValue);
        list.Lenient(forceLoad);
    }

    Routine InitializeCommand() override
    {
        const auto& blocks = BlockManager::GetInstance();
        if (!blocks) co_return;
        PreMapCode = blocks->NowBlockMapID;
        blocks->DestroyEventLocation();
    }

    Routine TimeStopProcess() override
    {
        const auto& blocks = BlockManager::GetInstance();
        if (!blocks || !NeedsLoading(ChangeMapCode)) co_return;
        co_await blocks->ReloadBlockData(ChangeMapCode, 0, 0, {}, false,
            [this](std::uint64_t category, std::uint64_t index, std::int64_t from, std::int64_t to) {
                const std::int64_t value = flagValue.value_or(0);
                return category == flagCategory && index == flagIndex && from <= value && value <= to;
            });
    }

    Routine FinalizeCommand() override
    {
        if (!BlockManager::GetInstance() || !PreMapCode) co_return;
        // If the player is being moved elsewhere, the new map is loaded without waiting for this one.
        const auto isLeaving = [] {
            const auto& scenes = EventSceneManager::GetInstance();
            return scenes && scenes->IsCutShort();
        };
        if (isLeaving()) co_return;
        Running restoring = CurrentSystem().StartRoutine(RestoreMap(*BlockManager::GetInstance()));
        co_await Until([=] { return restoring.Done() || isLeaving(); });
        restoring.Stop();
    }

    Routine RestoreMap(BlockManager& blocks) const
    {
        // The map of a battle doesn't belong to a block.
        if (CurrentSystem().IsExistCommandInParent(GetCommand()) || FieldScene::IsInBattle()) {
            if (NeedsLoading(*PreMapCode)) co_await blocks.ReloadBlockData(*PreMapCode, 0, 0, {}, false);
        } else if (IsLast()) {
            co_await RestorePlayersMap(blocks);
        }
    }

    Routine RestorePlayersMap(BlockManager& blocks) const
    {
        const std::uint32_t blockId = UserInfoModel::Get().MasterAreaBlock;
        const auto area = blocks.GetAreaBlockData(blockId);
        const auto reload = [&](std::uint32_t map) {
            return blocks.ReloadBlockData(map, area->bgmID, static_cast<int>(blockId), {}, false);
        };
        if (area->svData) {
            if (NeedsLoading(*PreMapCode)) co_await reload(area->mapID);
            blocks.InitEventLocation(area->svData->block);
        } else if (*PreMapCode != blocks.NowBlockMapID && !IsAllThereIs()) {
            co_await reload(*PreMapCode);
        }
    }

    bool NeedsLoading(std::uint32_t map) const
    {
        return forceLoad.value_or(0) != 0 || map != BlockManager::GetInstance()->NowBlockMapID;
    }
    bool IsLast() const
    {
        return std::ranges::none_of(CurrentSystem().FindCommands(GetCommand()),
            [this](const EventSceneCommandBase* other) { return other->StartTime > StartTime; });
    }
    /// Whether the field was entered only to play this scene.
    static bool IsAllThereIs()
    {
        const auto& application = GameMainObject::GetInstance();
        return application && application->OfflineInit == GameMainObject::OfflineInitMode::EventScene;
    }

    std::uint32_t ChangeMapCode = 0;
    std::optional<std::uint64_t> flagCategory, flagIndex;
    std::optional<std::int64_t> flagValue;
    std::optional<int> forceLoad;
    std::optional<std::uint32_t> PreMapCode;
};

/// If the command stops the clock, the previous time is restored at its end. If it only sets the time, the clock runs
/// on from there.
class ChangeGameTime final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(IsStopGameTime, Hour, Minute); }
    void OnEnable() override
    {
        const auto& time = GameDateTimeManager::GetInstance();
        if (!time) return;
        PreHour = static_cast<std::uint32_t>(time->NowHour());
        PreMinute = static_cast<std::uint32_t>(time->NowMinute());
        time->Pause = IsStopGameTime;
        time->Set(Hour, Minute);
    }
    void OnDisable() override
    {
        const auto& time = GameDateTimeManager::GetInstance();
        if (!time || !IsStopGameTime || IsRunningInParent()) return;
        time->Set(PreHour, PreMinute);
        time->Pause = false;
    }

    bool IsStopGameTime = false;
    std::uint32_t Hour = 0, Minute = 0, PreHour = 0, PreMinute = 0;
};

class UnableInteractive final : public EventSceneCommandBase {
    void OnEnable() override { Hold(true); }
    void OnDisable() override
    {
        if (!IsRunningInParent()) Hold(false);
    }
    static void Hold(bool hold)
    {
        if (const auto& field = FieldManager::GetInstance(); field && FieldScene::IsInArea())
            field->OnUnableInteractiveFromEventSceneCommand(hold);
        if (const auto& battle = BattleManager::GetInstance(); battle && FieldScene::IsInBattle())
            battle->OnUnableInteractiveFromEventSceneCommand(hold);
    }
};

using GraphicsQuality = UIGraphicsSetupWindow::GraphicsQuality;

/// The settings to restore after a measurement. One command starts the measurement and another ends it.
struct BeforeBenchmark {
    GraphicsQuality graphicsQuality;
    bool waitForDisplay;
};
std::optional<BeforeBenchmark> beforeBenchmark;

void SetGraphicsQuality(GraphicsQuality graphicsQuality)
{
    UIGraphicsSetupWindow::SetQualitySettings(graphicsQuality);
    UIGraphicsSetupWindow::ApplyConfig();
}

/// The value 0 starts measuring the frame rate, at the highest quality and without a frame limit. Any other value ends
/// the measurement.
class Benchmark final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(step); }
    void OnEnable() override
    {
        if (Parse<int>(step) != 0) return EndBenchmark();
        if (!beforeBenchmark) {
            const int configured = Config::GetGameConfig().GlobalGraphicsSettingData;
            beforeBenchmark = {static_cast<GraphicsQuality>(configured), quality.waitForDisplay};
        }
        SetGraphicsQuality(GraphicsQuality::High);
        Scene::Current().time.targetFps = -1;
        quality.waitForDisplay = false;
        FPSCounter::SetActive(true);
    }
    Routine FinalizeCommand() override { co_return EndBenchmark(); }

    std::string step;
};

constexpr CommandKind kinds[] = {
    Key<LoadMap>("LoadMap"),
    Key<ChangeGameTime>("ChangeGameTime"),
    Key<UnableInteractive>("UnableInteractive"),
    Key<Benchmark>("Benchmark"),
};

} // namespace

CommandKinds WorldCommands() { return kinds; }

void EndBenchmark()
{
    const auto before = std::exchange(beforeBenchmark, std::nullopt);
    if (!before) return;
    if (before->graphicsQuality != GraphicsQuality::High) SetGraphicsQuality(before->graphicsQuality);
    quality.waitForDisplay = before->waitForDisplay;
    Scene::Current().time.targetFps = Config::GetGameConfig().Fps;

    const auto& application = GameMainObject::GetInstance();
    auto* tester = application ? application->object.Get<BenchmarkTester>() : nullptr;
    if (const auto& counter = FPSCounter::GetInstance(); tester && counter) tester->AverageFps = counter->AverageFps();
    FPSCounter::SetActive(false);
}

} // namespace yondel::EventScene

/*
 * Runs the benchmark as one long routine: an event scene in an offline field, the return to the
 * title, then the rating of AverageFps and a window with the result. Execute reads the scene's
 * code and starts the routine. The component must live until the result has been handed over, and
 * then destroys itself. The caller's callback travels along by move and ends up in the one branch
 * that shows the result.
 */
#include "boot/account/benchmark_tester.h"

#include "boot/account/small_account_windows.h"
#include "boot/game_main_object.h"
#include "boot/title/title_scene.h"
#include "core/object_helpers.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "field/field_scene.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/web_windows.h"
#include "net/network_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_routines.h"

#include "engine/log.h"
#include "engine/scene.h"

namespace yondel {

// Goes from the highest bound down, so the bounds must descend. A rate equal to a bound falls into
// the next class: with bounds of 50, 40, 30 and 20, a rate of 40 is Normal and 41 is Good.
BenchmarkTester::BenchmarkResult BenchmarkTester::GetBenchmarkResult() const
{
    if (GameSettingsHelper::BenchmarkBestScore() < AverageFps) return BenchmarkResult::Best;
    if (GameSettingsHelper::BenchmarkGoodScore() < AverageFps) return BenchmarkResult::Good;
    if (GameSettingsHelper::BenchmarkNormalScore() < AverageFps) return BenchmarkResult::Normal;
    return GameSettingsHelper::BenchmarkBadScore() < AverageFps ? BenchmarkResult::Bad : BenchmarkResult::Worst;
}

BenchmarkTester::GraphicsQuality BenchmarkTester::GetRecommendGraphicsSettings(BenchmarkResult result)
{
    // Relies on the order of the enum, in which Best and Good come first. Bad and Worst both lead
    // to Low; Lowest is never recommended.
    if (result <= BenchmarkResult::Good) return GraphicsQuality::High;
    return result == BenchmarkResult::Normal ? GraphicsQuality::Normal : GraphicsQuality::Low;
}

std::string BenchmarkTester::GetSettingLabel(GraphicsQuality quality)
{
    switch (quality) {
    case GraphicsQuality::Low:
        return TextOf("DIC_BENCHMARK_RESULT_SCORE_LOW");
    case GraphicsQuality::Normal:
        return TextOf("DIC_BENCHMARK_RESULT_SCORE_NORMAL");
    case GraphicsQuality::High:
        return TextOf("DIC_BENCHMARK_RESULT_SCORE_HIGH");
    case GraphicsQuality::Lowest:
        return TextOf("DIC_BENCHMARK_RESULT_SCORE_LOWEST");
    }
    return "";
}

bool BenchmarkTester::Execute(bool isDryRun, std::function<void()> onComplete)
{
    std::uint64_t scene = 0;
    // If the setting can't be read, the caller gets false and `onComplete` is not called, so the
    // caller has to go on by itself.
    if (!Guard("benchmark", [&] { scene = GameSettingsHelper::BenchmarkPlayEventSceneCode; })) return false;
    StartRoutine(ExecuteBenchmarkTest(scene, isDryRun, std::move(onComplete)));
    return true;
}

Routine BenchmarkTester::ExecuteBenchmarkTest(std::uint64_t scene, bool isDryRun, std::function<void()> onComplete)
{
    const bool isMeasured = co_await PlayScene(scene);
    // Drops the connection of the login that offered the benchmark; `onComplete` may start a new
    // one.
    if (const auto& network = NetworkManager::GetInstance()) network->DisconnectServer();
    GameMainObject::GoToTitle();
    // The old field has to be gone before the title counts as reached.
    co_await Until([] { return !FieldScene::GetInstance(); });
    co_await Until([] { return TitleScene::GetInstance() && TitleScene::GetInstance()->IsInitialized(); });
    // PlayScene set this mode. It is cleared even if the player left early, or it would still be
    // set when the next login enters the field.
    GameMainObject::GetInstance()->OfflineInit.reset();
    // AverageFps starts at 0, so a scene that ended without setting it was not measured.
    // IsBenchmarkExcute stays set here.
    if (isMeasured && AverageFps <= 0) {
        SafeInvoke(onComplete); // the player skipped the benchmark; the next login offers it again
    } else if (isMeasured) {
        const BenchmarkResult result = GetBenchmarkResult();
        const GraphicsQuality recommend = GetRecommendGraphicsSettings(result);
        if (!isDryRun) {
            UIGraphicsSetupWindow::SetQualitySettings(recommend);
            UIGraphicsSetupWindow::ApplyConfig();
        }
        if (GameSettingsHelper::EnableRecommedationStandalone)
            co_await RecommendStandalone(result, std::move(onComplete));
        else
            co_await ShowCommonResult(result, recommend, std::move(onComplete));
    }
    // Comes last, since the steps above read AverageFps. The dialog for Worst may still be open,
    // but its callbacks don't use this component.
    object.GetScene().Destroy(this);
}

/// Plays the scene in a field without servers. False if the player leaves the field before the scene ends.
RoutineOf<bool> BenchmarkTester::PlayScene(std::uint64_t scene)
{
    GameMainObject::GetInstance()->OfflineInit = GameMainObject::OfflineInitMode::EventScene;
    GameMainObject::GoToField();
    co_await Until([] { return static_cast<bool>(FieldScene::GetInstance()); });
    const Ref<FieldScene> field = FieldScene::GetInstance();
    // The reference turns empty if the field is destroyed, which ends this wait and the one for
    // the scene.
    co_await Until([field] { return !field || field->IsInitialized(); });
    if (!field) co_return false;
    // Shared with the callback, which may run after this routine has ended.
    const auto isFinished = std::make_shared<bool>(false);
    field->PlayEventScene(scene, [isFinished] { *isFinished = true; }, true, true, true);
    co_await Until([field, isFinished] { return !field || *isFinished; });
    co_return *isFinished;
}

Routine BenchmarkTester::ShowCommonResult(
    BenchmarkResult result, GraphicsQuality recommend, std::function<void()> onComplete)
{
    // The flag is cleared before the callback, because a login started there would otherwise offer
    // the benchmark again.
    const auto finish = [onComplete = std::move(onComplete)] {
        Config::GetGameConfig().IsBenchmarkExcute = false;
        SafeInvoke(onComplete);
    };
    // This dialog has no time limit. The first button opens the support page, and only the second
    // one calls `finish`.
    if (result == BenchmarkResult::Worst) {
        CommonDialogManager::Open_TwoEditedText(
            TextOf("DIC_BENCHMARK_RESULT_NOT_SUPPORT"), TextOf("DIC_BENCHMARK_RESULT_BUTTON_SUPPORT"),
            TextOf("DIC_BENCHMARK_RESULT_BUTTON_NO_PROBLEM"),
            [] { UIWebViewWindow::OpenWindow(GameSettingsHelper::BenchmarkResultUnsupportUrl); }, finish, true);
        co_return;
    }
    const std::int64_t wait = GameSettingsHelper::BenchmarkResultDialogWaitMilliSec;
    const auto isRead = std::make_shared<bool>(false);
    // Whole numbers are shown, but the wait is exact: 10500 ms reads as 10 seconds and lasts 10.5,
    // and a rate of 47.9 reads as 47.
    CommonDialogManager::Open_Ok(
        TextOf("DIC_BENCHMARK_RESULT_SUPPORT", GetSettingLabel(recommend), wait / 1000, TruncateTo<int>(AverageFps)),
        [isRead] { *isRead = true; }, true);
    // An unread dialog is closed when the time is up; `finish` follows in both cases.
    if (!co_await WaitAtMost(static_cast<float>(wait) / 1000, [isRead] { return *isRead; }))
        CommonDialogManager::ForceClose();
    finish();
}

Routine BenchmarkTester::RecommendStandalone(BenchmarkResult result, std::function<void()> onComplete)
{
    // Cleared before the window opens, whereas ShowCommonResult waits until its dialog is over.
    Config::GetGameConfig().IsBenchmarkExcute = false;
    co_await ShowUntilClosed<UIStandaloneRecommendationWindow>(
        [=, this](auto& window) { window.Setup(result, AverageFps); });
    SafeInvoke(onComplete);
}

} // namespace yondel

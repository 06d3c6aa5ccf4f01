/*
 * Drives the platform's components with scripted answers and small scenes, and gathers what their
 * events report in a string. Sign-in results and logged errors arrive through the main queue, so
 * RunPosted has to run before they can be seen. Where a test replaces a static function, it puts
 * the former one back at its end, so that later tests don't inherit it.
 */
#include "core/platform/device_services.h"

#include "core/platform/network_quality.h"

#include "engine/log.h"
#include "engine/main_queue.h"
#include "engine/platform/scripted.h"
#include "engine/scene.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(PlayGamesService, SignsInInsteadOfShowingAchievementsOrLeaderboardsWhileSignedOut)
{
    ScriptedPlatform platform;
    PlayGamesService service;
    struct Listener : Tracked {
        void OnIn() { heard += "in "; }
        void OnFailed(int code) { heard += std::to_string(code) + " "; }
        std::string heard;
    } listener;
    service.SignInSucceeded.Add<&Listener::OnIn>(listener);
    service.SignInFailed.Add<&Listener::OnFailed>(listener);

    // There is no connection yet, so this must leave no trace; the check for empty calls below
    // covers it.
    service.UnlockAchievement("a");
    // A code other than 0 is a failed sign-in. The service stays disconnected, which is why the
    // next show call signs in again.
    platform.games.result = 4;
    service.ShowAchievements();
    RunPosted();
    platform.games.result = 0;
    service.ShowLeaderboards();
    RunPosted();
    EXPECT_EQ(listener.heard, "4 in ");
    EXPECT_TRUE(platform.games.calls.empty());
    service.UnlockAchievements({"a", "b"});
    service.SubmitScore("board", 5);
    service.ShowLeaderboards();
    EXPECT_EQ(platform.games.calls, (std::vector<std::string>{"Unlock a", "Unlock b", "Submit board 5", "ShowBoards"}));
}

TEST(HiddenAtReview, HidesItsObjectWhileTheAppStoreReviewsTheGame)
{
    Scene scene;
    const auto before = std::exchange(HiddenAtReview::isInReview, [] { return false; });
    SceneObject& button = scene.Create("button");
    button.Add<HiddenAtReview>();
    scene.Frame(0.1f);
    EXPECT_TRUE(button.ActiveSelf());
    // The object stays enabled, so it is the hiding in the frame update that has to notice the new
    // answer.
    HiddenAtReview::isInReview = [] { return true; };
    scene.Frame(0.1f);
    EXPECT_FALSE(button.ActiveSelf());
    HiddenAtReview::isInReview = before;
}

TEST(UnhandledLogController, ReportsLoggedErrorsWhileItIsEnabled)
{
    Scene scene;
    SceneObject& screen = scene.Create("screen");
    auto& controller = screen.Add<UnhandledLogController>();
    std::string heard;
    controller.OnError.Add(controller, [&](const std::string& text) { heard += text; });
    Log(LogKind::Error, "one");
    Log(LogKind::Warning, "two");
    RunPosted();
    // This error is posted, but the object is destroyed before the queue runs, so the Ref in the
    // posted call is empty and "three" is dropped. "four" comes after disabling has removed the
    // listener.
    Log(LogKind::Error, "three");
    screen.SetActive(false);
    Log(LogKind::Error, "four");
    scene.DestroyNow(&screen);
    RunPosted();
    EXPECT_EQ(heard, "one");
}

TEST(NetworkQuality, IsReportedWhenItChanges)
{
    Scene scene;
    std::optional<float> seconds;
    const auto before = std::exchange(NetworkQualityComponent::answerTime, [&] { return seconds; });
    auto& component = scene.Create("quality").Add<NetworkQualityComponent>();
    std::string heard;
    component.onStateChange.Add(component, [&](NetworkQuality quality) { heard += std::to_string(int(quality)); });
    // Each answer lasts 100 frames of 0.05 seconds, 5 seconds in all, so that the component has
    // time to notice it. Eight answers give six reports, since an unchanged quality isn't
    // reported.
    for (const std::optional<float> next :
        std::initializer_list<std::optional<float>>{{}, 0.4f, 0.4f, 0.5f, 1.9f, 2.0f, 0.1f, {}}) {
        seconds = next;
        scene.Frames(100, 0.05f);
    }
    EXPECT_EQ(heard, "321030");
    NetworkQualityComponent::answerTime = before;

    ScriptedPlatform platform;
    EXPECT_TRUE(NetworkQualityComponent::CheckNetworkReachability());
    platform.device.connection = Network::None;
    EXPECT_FALSE(NetworkQualityComponent::CheckNetworkReachability());
}

} // namespace
} // namespace yondel

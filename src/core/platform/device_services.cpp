/*
 * Connects the game's components and services with the current platform: battery, low memory,
 * games service, store page and log. Requests go straight to the platform, while news comes back
 * through subscriptions made when an object is created or enabled. The games service has to be
 * initialized before GetInstance returns it, and the outcome of a sign-in reaches its listeners
 * through OnResult.
 */
#include "core/platform/device_services.h"

#include "core/platform/deployment.h"
#include "core/platform/platform_configs.h"

#include "engine/log.h"
#include "engine/main_queue.h"
#include "engine/platform/phone_services.h"
#include "engine/platform/platform.h"
#include "engine/scene_object.h"

#include <malloc.h>

namespace yondel {
namespace {
PlayGamesService* playGames = nullptr;
GamesService& Service() { return *Platform::Current().games; }
} // namespace

Battery DeviceStatusComponent::GetBatteryStatus() const { return Platform::Current().device->ReadBattery(); }

void MemoryWarningReceiver::OnCreate()
{
    Platform::Current().onLowMemory.Add<&MemoryWarningReceiver::DidReceiveMemoryWarning>(*this);
}
void MemoryWarningReceiver::DidReceiveMemoryWarning() { malloc_trim(0); }

void PlayGamesService::Initialize()
{
    static PlayGamesService& service = *new PlayGamesService;
    // The static keeps a second call from creating another service, which would subscribe to the
    // results again.
    playGames = &service;
}
PlayGamesService* PlayGamesService::GetInstance() { return playGames; }

PlayGamesService::PlayGamesService() { Service().onResult.Add<&PlayGamesService::OnResult>(*this); }
void PlayGamesService::OnResult(int code)
{
    // Code 0 means success; any other code goes to the listeners of SignInFailed.
    if (code == 0)
        SignInSucceeded();
    else
        SignInFailed(code);
}
bool PlayGamesService::IsSupported() const { return Platform::Current().device->IsPhone(); }
void PlayGamesService::UnlockAchievement(const std::string& id)
{
    if (Service().Connected()) Service().Unlock(id);
}
void PlayGamesService::UnlockAchievements(const std::vector<std::string>& idList)
{
    for (const std::string& id : idList) UnlockAchievement(id);
}
void PlayGamesService::SubmitScore(const std::string& leaderboardId, std::int64_t score)
{
    if (Service().Connected()) Service().Submit(leaderboardId, score);
}
void PlayGamesService::ShowLeaderboards()
{
    // Nothing here shows the boards once the sign-in has succeeded; that takes another call.
    if (Service().Connected())
        Service().ShowBoards();
    else
        Service().Connect();
}
void PlayGamesService::ShowAchievements()
{
    if (Service().Connected())
        Service().ShowAchievements();
    else
        Service().Connect();
}

void ReviewManager::RequestReview()
{
    // Each region other than Taiwan uses the Japanese store id.
    const bool isTaiwan = PlatformConfigs::CurrentServiceRegionCode() == PlatformConfigs::ServiceRegionCode::Taiwan;
    const std::string id = Deployment::Get(isTaiwan ? "storeId.taiwan" : "storeId.japan");
    Platform::Current().device->OpenUrl("market://details?id=" + id);
}

std::function<bool()> HiddenAtReview::isInReview = [] { return false; };

void HiddenAtReview::Hide()
{
    // Nothing here shows the object again. If other code activates it while the review lasts,
    // OnEnable hides it once more.
    if (isInReview()) object.SetActive(false);
}

void UnhandledLogController::OnEnable()
{
    // The posted call runs later, when the component may be gone, so it holds a Ref that it can
    // test. It also owns a copy of the text, because the view needn't outlive the logging call.
    listener = AddLogListener([self = Ref(this)](LogKind kind, std::string_view text) {
        if (kind != LogKind::Error) return;
        PostToMain([self, text = std::string(text)] { // errors are logged by other threads, too
            if (self) self->OnError(text);
        });
    });
}
// Errors posted before this are still reported afterwards, as long as the component exists.
void UnhandledLogController::OnDisable() { RemoveLogListener(listener); }

} // namespace yondel

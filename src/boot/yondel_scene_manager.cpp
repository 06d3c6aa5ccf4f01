/*
 * Changes scenes behind a loading screen. RequestScene notes the wish, and OnUpdate then fades
 * out, opens the loading screen, fades in and starts ChangingSceneProcess, which swaps the scenes.
 * Once RequestLoadFinish has been called, OnUpdate fades out again, closes the loading screen and
 * fades in. FadeAndPlayLoading and FadeAndStopLoading show and hide the same screen from a
 * routine.
 */
#include "boot/yondel_scene_manager.h"

#include "boot/scene_loading.h"
#include "input_sound/sound/sound_manager.h"
#include "resources/resources_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/fade.h"

#include "engine/log.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"

namespace yondel {
namespace {

/// Runs a fade and waits until it ends, but for 5 seconds at most.
Routine Fade(bool (*fade)())
{
    constexpr float ABORT_TIME = 5;
    fade();
    for (float waited = 0; FadeManager::isFade(); waited += Scene::Current().time.delta) {
        // Calls the fade once more and then stops waiting, so a fade that doesn't end can't hold
        // up the caller.
        if (waited >= ABORT_TIME) {
            fade();
            break;
        }
        co_await NextFrame();
    }
}

} // namespace

YondelSceneManager::YondelSceneManager() = default;

void YondelSceneManager::OnStart()
{
    requestStep = Step_None;
    isInitialized = true;
}

std::optional<YondelSceneManager::GameSceneType> YondelSceneManager::GetNowSceneType()
{
    return GetInstance() ? std::optional(GetInstance()->NowGameScene) : std::nullopt;
}

/// The same change may be reported twice. A battle is reported when the server fades the screen out, and again when the
/// battle starts; by then the loading screen may be closed.
void YondelSceneManager::SetSceneType(GameSceneType type)
{
    // Without this check a second report of a battle would put Battle into PrevGameScene as well,
    // and the scene the player came from would be lost.
    if (type != NowGameScene || !(IsLoading() || type == GameSceneType::Battle))
        PrevGameScene = std::exchange(NowGameScene, type);
}

void YondelSceneManager::RequestScene(const std::string& LoadLabel, GameSceneType sceneType, DisplayChange disp)
{
    const auto& manager = GetInstance();
    if (!manager) return;
    // A change that is still under way must stop, or its routine would go on to load the old scene
    // and overwrite requestStep.
    manager->changingScene.Stop();
    // Cleared so that the end of an earlier load doesn't count for this one.
    manager->isLoadFinish = false;
    manager->nextSceneReq = LoadLabel;
    manager->dispChangeReq = disp;
    manager->requestStep = Step_FirstFadeOut;
    manager->SetSceneType(sceneType);
    CommonDialogManager::LeaveScene();
}

void YondelSceneManager::RequestLoadFinish()
{
    // Only sets a flag, which OnUpdate reads in Step_WaitLoading. A call that comes earlier in the
    // same change therefore isn't lost.
    if (const auto& manager = GetInstance()) manager->isLoadFinish = true;
}

void YondelSceneManager::ChangeDisplay(DisplayChange disp)
{
    if (disp == DisplayChange::NotChange) return;
    Platform::Current().device->Turn(disp == DisplayChange::Vertical     ? Orientation::Portrait
                                     : disp == DisplayChange::Horizontal ? Orientation::LandscapeLeft
                                                                         : Orientation::Automatic);
}

/// Advances by at most one step in each frame.
void YondelSceneManager::OnUpdate()
{
    // Relies on the order of RequestStep: a fade step is followed by its wait step. When a fade
    // call returns false, there is nothing to wait for and goOn(2) skips the wait.
    const auto goOn = [this](int steps) { requestStep = static_cast<RequestStep>(requestStep + steps); };
    switch (requestStep) {
    case Step_None:
    case Step_WaitSceneChang: // ChangingSceneProcess sets the next step
        break;
    case Step_FirstFadeOut:
    case Step_SecondFadeOut:
        goOn(FadeManager::FadeOut() ? 1 : 2);
        break;
    case Step_FirstFadeIn:
        goOn(FadeManager::FadeIn() ? 1 : 2);
        break;
    case Step_SecondFadeIn:
        requestStep = FadeManager::FadeIn() ? Step_SecondWaitFadeIn : Step_None;
        break;
    case Step_FirstWaitFadeOut:
    case Step_FirstWaitFadeIn:
    case Step_SecondWaitFadeOut:
        if (!FadeManager::isFade()) goOn(1);
        break;
    case Step_SecondWaitFadeIn:
        if (!FadeManager::isFade()) requestStep = Step_None;
        break;
    case Step_MakeLoading:
        // Runs after the fade-out, so the loading screen opens and the display turns before the
        // picture is faded in again.
        PlayLoading();
        ChangeDisplay(dispChangeReq);
        goOn(1);
        break;
    case Step_ChangingSceneProcess:
        // There is no goOn here, since the routine's first statement sets the next step.
        changingScene = StartRoutine(ChangingSceneProcess());
        break;
    case Step_WaitLoading:
        if (isLoadFinish) {
            goOn(1);
        } else if (const double now = object.GetScene().time.realNow; now > waitingSince + 60) {
            Log(LogKind::Warning, "scene " + nextSceneReq + " has been loading for a minute");
            // Restarts the minute, so the warning comes about once a minute instead of in each
            // frame. The wait itself has no limit.
            waitingSince = now;
        }
        break;
    case Step_EndLoading:
        StopLoading();
        goOn(1);
        break;
    }
}

/// Unloads the old scene, frees its sounds and assets, and only then makes the new scene.
Routine YondelSceneManager::ChangingSceneProcess()
{
    requestStep = Step_WaitSceneChang;
    Scene& scene = object.GetScene();
    // Shared with the handler on scene.loaded, because RequestScene can stop this routine while
    // the handler is still registered. A plain local would be gone by then.
    const auto replaced = std::make_shared<bool>(false);
    const auto waitFor = [&](const std::string& name) {
        *replaced = !scene.Load(name);
        scene.loaded.RemoveAll(*this);
        scene.loaded.Add(*this, [replaced](const std::string&) { *replaced = true; });
    };
    waitFor(SceneName::IntervalScene);
    co_await Until([replaced] { return *replaced; });
    SoundManager::ClearCache();
    ResourcesManager::ReleaseAllResources(false);
    co_await NextFrame();
    waitFor(nextSceneReq);
    co_await Until([replaced] { return *replaced; });
    scene.loaded.RemoveAll(*this);
    requestStep = Step_WaitLoading;
    // The minute is counted from here, after the swap, so the fades and the unloading don't count
    // towards it.
    waitingSince = scene.time.realNow;
    OnBeginLoad(nextSceneReq);
}

bool YondelSceneManager::IsLoading() const { return loading && loading->IsOpen(); }

void YondelSceneManager::PlayLoading(std::optional<GameSceneType> now)
{
    if (now) SetSceneType(*now);
    // Made at the first use and kept for later ones. Without a prefab there is no loading screen,
    // but OnPlayLoading is still called.
    if (!loading && loadingPrefab) {
        loading = &loadingPrefab.Make(&transform);
        loading->object.SetActive(false);
    }
    if (loading && !loading->IsOpen()) loading->Open();
    OnPlayLoading();
    if (loading) loading->SetGameSceneType(PrevGameScene, NowGameScene);
}

void YondelSceneManager::StopLoading()
{
    if (loading) loading->Close();
}

void YondelSceneManager::SetLoadingProgress(float rate, bool isImmediate)
{
    if (loading) loading->SetProgress(rate, isImmediate);
}

Routine YondelSceneManager::FadeAndPlayLoading(std::optional<GameSceneType> now, bool isProgressZeroStart)
{
    // Happens before the early return, so the scene type is taken over even if the loading screen
    // is already open.
    if (now) SetSceneType(*now);
    if (IsLoading()) co_return;
    co_await Fade(&FadeManager::FadeOut);
    PlayLoading();
    // Set between the two fades, so that the progress of an earlier load isn't seen.
    if (isProgressZeroStart) SetLoadingProgress(0, true);
    co_await Fade(&FadeManager::FadeIn);
}

Routine YondelSceneManager::FadeAndStopLoading()
{
    SetLoadingProgress(1, true);
    // During a scene change OnUpdate does the fades and closes the loading screen, so this only
    // reports the end and waits. Otherwise nobody else does it, and the routine goes through the
    // same steps itself.
    if (IsSceneBeingChanged()) {
        RequestLoadFinish();
        co_await Until(&YondelSceneManager::IsSceneChangeFinished);
    } else {
        co_await FadeManager::FadeOutAndWait();
        StopLoading();
        co_await FadeManager::FadeInAndWait();
    }
    OnFinishFadeAndStopLoading();
}

} // namespace yondel

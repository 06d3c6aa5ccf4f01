/*
 * Clears the stage for a scene and restores it afterwards: it hides windows, plays fullscreen
 * movies, shows and ends the loading screen and resets the distance clip. The sound, loading and
 * clip helpers do nothing when the manager they need doesn't exist.
 */
#include "story/staging.h"
#include "boot/game_main_object.h"
#include "boot/yondel_scene_manager.h"
#include "core/scope_exit.h"
#include "field/field_scene.h"
#include "field/map/art/distance_clip.h"
#include "field/map/block_manager.h"
#include "input_sound/sound/sound_manager.h"
#include "resources/resources_manager.h"
#include "story/movie/ui_movie_player.h"
#include "ui/window/window_routines.h"

namespace yondel::Staging {
namespace {

/// A window is needed, since only windows can hide others.
class WindowHider final : public WindowBase {
    void OnAppear() override
    {
        // The windows are collected when this one appears, so a window that opens later isn't
        // hidden by it.
        WindowManager::GetOpenedWindows(WindowTag::Field | WindowTag::Battle, WindowTag::Child,
            [this](WindowBase&, WindowIndex index) { HideWhileOpen({index}); });
        Hide3DUIWhileOpen();
        HideBattleUIWhileOpen();
    }
};

void Mute(bool mute)
{
    if (const auto& sound = SoundManager::GetInstance()) sound->SetMuteAtTemporary(mute);
}

} // namespace

SceneObject& HideFieldWindows(std::string name, Transform& parent)
{
    return Scene::Current().Create(std::move(name), &parent).Add<WindowHider>().object;
}

Routine ShowMovie(std::string fileName)
{
    Mute(true);
    // The guard lives in the routine's frame, so the mute is undone on a normal end and when the
    // routine is destroyed during a wait.
    const ScopeExit ends([] {
        WindowManager::Close(WindowIndex::FullscreenMoviePlayer); // the caller may be stopped before the movie ends
        Mute(false);
    });
    GameMainObject::ClearGameCaches();
    ResourcesManager::ReleaseAllResources(false);
    co_await ShowUntilClosed<UIMoviePlayer>([fileName](UIMoviePlayer& player) {
        // The end of the movie closes the window, which is what ShowUntilClosed waits for.
        player.Play(fileName, [] { WindowManager::Close(WindowIndex::FullscreenMoviePlayer); });
    });
    WindowManager::Delete(WindowIndex::FullscreenMoviePlayer);
}

Routine ShowLoading()
{
    if (const auto& scenes = YondelSceneManager::GetInstance())
        co_await scenes->FadeAndPlayLoading(YondelSceneManager::GameSceneType::Field, true);
}

Routine EndLoading()
{
    // A field brings the picture back with its own fade-in; the scene manager ends the loading
    // display only when there is no field.
    if (const auto& field = FieldScene::GetInstance())
        co_await field->ScreenFadeIn(true);
    else if (const auto& scenes = YondelSceneManager::GetInstance())
        co_await scenes->FadeAndStopLoading();
}

void ResetDistanceClip()
{
    const auto& blocks = BlockManager::GetInstance();
    DistanceClipController* clip = blocks ? blocks->DistanceClipCtrl() : nullptr;
    if (!clip) return;
    // The camera is reset first, so that the refresh already works with it.
    clip->ResetCamera();
    clip->Refresh();
}

} // namespace yondel::Staging

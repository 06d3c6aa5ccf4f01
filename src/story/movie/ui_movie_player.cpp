/*
 * Shows a movie in a window and keeps the 3D world hidden while it lasts. Opening the window gives
 * the control its directory, prefab and root, Play starts the movie behind a loading object, and
 * OnUpdate removes that object once the player has loaded. The world comes back either in the end
 * callback or when the window disappears. The opening movie runs separately, as a routine that
 * leads to the title scene.
 */
#include "story/movie/ui_movie_player.h"

#include "boot/game_main_object.h"
#include "boot/title/to_title_scene.h"
#include "boot/yondel_scene_manager.h"
#include "core/ui_utility.h"
#include "engine/input/raw_input.h"
#include "engine/ui/plain_template.h"
#include "field/camera/camera_util.h"
#include "resources/resources_manager.h"

namespace yondel {
namespace {
void ShowWorld(bool show) { CameraUtil::RenderingEnabled(RendererDisableFlag::Movie, show); }
} // namespace

std::string UIMoviePlayer::GetMoviesURL()
{
    const std::string base = GameMainObject::CdnUrl();
    // Without a CDN the result stays empty, rather than becoming the bare path "/movies".
    return base.empty() ? base : base + "/movies";
}

void UIMoviePlayer::Open()
{
    control.directory = GetMoviesURL();
    control.fullScreenMediaPlayerPrefab = fullScreenMediaPlayerPrefab;
    control.MoviePlayerRoot = &object;
    WindowBase::Open();
}

void UIMoviePlayer::Play(const std::string& name, std::function<void()> onMovieEnd)
{
    isMovieLoad = false;
    fileName = name;
    UIUtility::SetActive(loadingObject, true);
    ShowWorld(false);
    // The callback captures the caller's function but not the window. It shows the world first, so
    // that the caller's function can already rely on it.
    playerComponent = &control.Play(name, [onMovieEnd = std::move(onMovieEnd)](MoviePlayerComponent&) {
        ShowWorld(true);
        SafeInvoke(onMovieEnd);
    });
}

void UIMoviePlayer::OnUpdate()
{
    // The flag lets the rest run once for each Play, which resets it.
    if (isMovieLoad || !playerComponent || !playerComponent->IsLoad()) return;
    isMovieLoad = true;
    UIUtility::SetActive(loadingObject, false);
    if (const auto& scenes = YondelSceneManager::GetInstance()) scenes->StartRoutine(scenes->FadeAndStopLoading());
}

void UIMoviePlayer::OnDisappear()
{
    if (fileName.empty()) return;
    // Taking the name out leaves it empty, so a repeated disappearance returns early above.
    control.Destroy(control.GetPath(std::exchange(fileName, {})));
    ShowWorld(true); // in case the movie was stopped before its end
}

void UIMoviePlayer::OnClickScreen()
{
    if (playerComponent) playerComponent->OnClickScreen();
}

Routine MoviePlayerEx::PlayOpening()
{
    auto& player = object.Need<MoviePlayer>();
    player.Open("Zided_OP_1.mp4");
    // Any touch skips the movie. The comparison relies on the order of the states: Ended and those
    // after it finish the wait.
    co_await Until([&player, &input = object.GetScene().Service<RawInput>()] {
        return player.GetState() >= MoviePlayer::State::Ended || !input.Touches().empty();
    });
    player.Unload();
    co_await ToTitleScene();
}

void FixedFPSforMovie::OnStart()
{
    Time& time = object.GetScene().time;
    time.targetFps = time.captureFps = Framerate;
}

void RegisterMoviePlayers()
{
    PlainLook<MoviePlayer>(
        R"({ "components": [ { "type": "UITexture", "width": 1440, "height": 810 }, { "type": "MoviePlayer" } ] })");
    RegisterFor<UIMoviePlayer>(WindowIndex::FullscreenMoviePlayer);
    RegisterComponent<MoviePlayerEx>();
    RegisterComponent<FixedFPSforMovie>();
}

} // namespace yondel

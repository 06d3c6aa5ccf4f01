/*
 * Plays movies on the whole screen and reports their end through a callback. The control keeps one
 * component per file path; the component opens the movie, and its OnUpdate draws the picture,
 * watches the state of the player and calls back when the movie is done. A tap pauses the movie
 * and asks whether to skip it, and the answer sets flags that the next OnUpdate acts on.
 */
#include "story/movie/movie_player_control.h"

#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "engine/log.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_texture.h"
#include "masterdata/helpers/string_table_helper.h"
#include "ui/dialog/common_dialog_manager.h"

namespace yondel {

void MoviePlayerComponent::Play(const std::string& path, MovieEnd onMovieEnd)
{
    if (!player) player = object.FirstBelow<MoviePlayer>(true);
    movie = path;
    movieEnd = std::move(onMovieEnd);
    isPlaying = true;
    isDone = isSkip = asksToSkip = false;
    // The movie still counts as playing, so the next OnUpdate treats the missing player as a
    // failure and reports the end.
    if (!player) return;
    // The game's music may be muted during the movie, so the volume is taken from the player's settings.
    const GameConfig& config = Config::GetGameConfig();
    player->SetVolume(config.IsMute ? 0 : config.MasterVolume * config.MovieVolume);
    player->Open(path);
}

void MoviePlayerComponent::OnUpdate()
{
    if (!isPlaying) return;
    Show();
    const auto state = player ? player->GetState() : MoviePlayer::State::Failed;
    if (state == MoviePlayer::State::Failed && !isDone) Log(LogKind::Warning, "movie not played: " + movie);
    // While the question is open, the end of the movie waits for the answer.
    if (!asksToSkip && (state == MoviePlayer::State::Ended || state == MoviePlayer::State::Failed)) isDone = true;
    if (!isDone) return;
    // Cleared before the callback, so that a Play called from it isn't undone.
    isPlaying = false;
    SafeInvoke(movieEnd, *this);
}

/// Shows the picture as large as the screen allows.
void MoviePlayerComponent::Show()
{
    auto* shown = object.FirstBelow<UITexture>();
    const auto picture = player ? player->Picture() : nullptr;
    if (!shown || !picture) return;
    const Vec2 screen = ScreenOf(*this).Bounds().Size(), size(picture->width, picture->height);
    // The smaller ratio keeps the whole picture visible: 1920x1080 on a 1280x800 screen is scaled
    // by 2/3 to 1280x720.
    const Vec2 fitted = size * std::min(screen.x / size.x, screen.y / size.y);
    shown->SetTexture(picture);
    shown->SetSize(static_cast<int>(std::lround(fitted.x)), static_cast<int>(std::lround(fitted.y)));
}

void MoviePlayerComponent::OnClickScreen()
{
    if (!isPlaying || !player || isDone || asksToSkip) return;
    asksToSkip = true;
    player->Pause();
    // If the dialog is closed without an answer the movie must go on, as it can't end while
    // asksToSkip is set.
    CommonDialogManager::AddForceCloseAction(WhileAlive(*this, [this] { Resume(); }));
    CommonDialogManager::Open_YesNo(StringTableHelper::Get("DIC_CUTSCENE_SKIP_DIALOG"),
        WhileAlive(*this, [this] { isSkip = isDone = true; }), WhileAlive(*this, [this] { Resume(); }), true);
}

void MoviePlayerComponent::Resume()
{
    asksToSkip = false;
    if (player) player->Play();
}

void MoviePlayerComponent::Delete()
{
    // From now on OnUpdate does nothing, so the end of a deleted movie isn't reported.
    isPlaying = false;
    if (player) player->Unload();
    UIUtility::DeleteObject(&object);
}

MoviePlayerComponent* MoviePlayerControl::Find(const std::string& filePath) const
{
    const auto found = movieDictionary.find(filePath);
    // Null for an unknown path and also for a component that has been destroyed.
    return found == movieDictionary.end() ? nullptr : found->second.Get();
}

MoviePlayerComponent& MoviePlayerControl::Create()
{
    return fullScreenMediaPlayerPrefab.Make(&MoviePlayerRoot->transform).object.Need<MoviePlayerComponent>();
}

MoviePlayerComponent& MoviePlayerControl::Play(const std::string& filename, MoviePlayerComponent::MovieEnd onMovieEnd)
{
    const std::string path = GetPath(filename);
    MoviePlayerComponent* player = Find(path);
    // A movie with the same path restarts in its existing component, and the new callback replaces
    // the old one.
    if (!player) movieDictionary[path] = player = &Create();
    player->Play(path, std::move(onMovieEnd));
    return *player;
}

// Expects the full path as built by GetPath, not the bare file name.
void MoviePlayerControl::Destroy(const std::string& filePath)
{
    if (MoviePlayerComponent* player = Find(filePath)) player->Delete();
    movieDictionary.erase(filePath);
}

void MoviePlayerControl::Clear()
{
    // The dictionary is emptied first, so it holds no components that are being deleted.
    for (const auto& [path, player] : std::exchange(movieDictionary, {})) {
        if (player) player->Delete();
    }
}

} // namespace yondel

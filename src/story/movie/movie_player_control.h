#pragma once
#include "core/yondel_behaviour.h"
#include "engine/movie/movie_player.h"
#include "engine/object_template.h"

#include <functional>
#include <map>

namespace yondel {

/// Plays one movie on the whole screen. A tap asks whether to skip it.
class MoviePlayerComponent : public YondelBehaviour {
public:
    /// Called once: after the last picture, when the player skips the movie, or when it can't be played.
    using MovieEnd = std::function<void(MoviePlayerComponent&)>;
    void Play(const std::string& path, MovieEnd onMovieEnd);
    void OnClickScreen();
    void Delete();
    bool IsLoad() const { return player && player->GetState() > MoviePlayer::State::Loading; }
    bool IsDone() const { return isDone; }
    bool IsSkip() const { return isSkip; }

    void OnUpdate() override;

private:
    void Show();
    void Resume();
    Ref<MoviePlayer> player;
    MovieEnd movieEnd;
    std::string movie;
    bool isPlaying = false, isDone = false, isSkip = false, asksToSkip = false;
};

/// The movies of a window, each with its own player component.
class MoviePlayerControl {
public:
    std::string directory;
    std::string extension = "mp4";
    Template<MoviePlayer> fullScreenMediaPlayerPrefab;
    Ref<SceneObject> MoviePlayerRoot;

    std::string GetPath(const std::string& filename) const { return directory + "/" + filename + "." + extension; }
    MoviePlayerComponent* Find(const std::string& filePath) const;
    MoviePlayerComponent& Play(const std::string& filename, MoviePlayerComponent::MovieEnd onMovieEnd);
    void Destroy(const std::string& filePath);
    void Clear();

private:
    MoviePlayerComponent& Create();
    std::map<std::string, Ref<MoviePlayerComponent>> movieDictionary;
};

} // namespace yondel

#pragma once
#include "story/movie/movie_player_control.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Plays movies of the chosen world's content. The 3D world isn't drawn meanwhile, except behind the first movie, since
/// CameraUtil::RenderingEnabled ignores the first request to hide it.
class UIMoviePlayer final : public WindowBase {
public:
    static bool IsPlaying() { return Instance && Instance->object.ActiveSelf(); }
    static inline Ref<UIMoviePlayer> Instance;

    void Play(const std::string& fileName, std::function<void()> onMovieEnd);
    void OnClickScreen();
    const std::string& FileName() const { return fileName; }
    MoviePlayerComponent* PlayerComponent() const { return playerComponent.Get(); }
    static std::string GetMoviesURL();

    WindowTag GetTags() const override { return WindowTag::Foreground; }
    void Open() override;
    void OnCreate() override { Instance = this; }
    void OnUpdate() override;

private:
    void OnDisappear() override;
    Field<Template<MoviePlayer>> fullScreenMediaPlayerPrefab{"fullScreenMediaPlayerPrefab"};
    Field<Ref<SceneObject>> loadingObject{"loadingObject"}; // visible until the movie starts
    Handler<&UIMoviePlayer::OnClickScreen> clickScreen{"OnClickScreen"};

    MoviePlayerControl control;
    Ref<MoviePlayerComponent> playerComponent;
    std::string fileName;
    bool isMovieLoad = false;
};

/// The opening movie, which is shown before the title screen.
class MoviePlayerEx : public YondelBehaviour {
public:
    void OnStart() override { StartRoutine(PlayOpening()); }

private:
    Routine PlayOpening();
};

/// Advances the game time by a fixed step in each frame, however long the frame takes.
class FixedFPSforMovie : public Component {
public:
    Field<int> Framerate{"Framerate", 60};
    void OnStart() override;
};

void RegisterMoviePlayers();

} // namespace yondel

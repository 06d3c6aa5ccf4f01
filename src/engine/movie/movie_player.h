#pragma once
#include "engine/component.h"
#include "engine/movie/movie.h"

namespace engine {

/// Plays one movie at a time. It draws nothing itself: others show its Picture().
class MoviePlayer : public Component {
public:
    enum class State { Empty, Loading, Playing, Paused, Ended, Failed };

    /// Opens a file or an http address, which plays as soon as it can.
    void Open(const std::string& place);
    void Play();
    void Pause();
    void Unload();
    State GetState() const { return state; }
    std::shared_ptr<Texture> Picture() const { return movie ? movie->Picture() : nullptr; }
    void SetVolume(float newVolume);

    void OnUpdate() override;
    void OnDestroy() override { Unload(); }

private:
    std::unique_ptr<Movie> movie;
    State state = State::Empty;
    float volume = 1;
};

} // namespace engine

/*
 * Forwards commands to the opened movie and, on each update while loading or playing, hands it the
 * frame's real time and takes the player's state from its answer.
 */
#include "engine/movie/movie_player.h"

#include "engine/scene.h"
#include "engine/sound/audio_system.h"

namespace engine {

void MoviePlayer::Open(const std::string& place)
{
    movie = OpenMovie(place, object.GetScene().Service<AudioSystem>().Output());
    // The volume is kept apart from the movie, so one set before Open also holds for this movie.
    movie->SetVolume(volume);
    state = State::Loading;
}

void MoviePlayer::Play()
{
    if (state != State::Paused) return;
    // Right even if loading isn't done: the next Advance puts Loading back.
    state = State::Playing;
    movie->SetPaused(false);
}

void MoviePlayer::Pause()
{
    if (state != State::Playing && state != State::Loading) return;
    state = State::Paused;
    movie->SetPaused(true);
}

void MoviePlayer::Unload()
{
    movie.reset();
    state = State::Empty;
}

void MoviePlayer::SetVolume(float newVolume)
{
    volume = newVolume;
    if (movie) movie->SetVolume(volume);
}

void MoviePlayer::OnUpdate()
{
    if (state != State::Playing && state != State::Loading) return;
    switch (movie->Advance(object.GetScene().time.realDelta)) {
    case Movie::State::Loading:
        state = State::Loading;
        break;
    case Movie::State::Running:
        state = State::Playing;
        break;
    case Movie::State::Ended:
        state = State::Ended;
        break;
    case Movie::State::Failed:
        state = State::Failed;
        break;
    }
}

} // namespace engine

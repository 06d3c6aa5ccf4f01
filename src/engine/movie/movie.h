#pragma once
#include <memory>
#include <string>

namespace engine {

class AudioOutput;
class Texture;

/// An opened movie. It starts by itself; its time passes only with Advance.
class Movie {
public:
    enum class State { Loading, Running, Ended, Failed };
    virtual ~Movie() = default;
    virtual State Advance(float seconds) = 0;
    /// Pauses the sound. The picture stands still as long as Advance isn't called.
    virtual void SetPaused(bool) {}
    virtual void SetVolume(float) {}
    /// The picture to be shown now; none before the first one.
    virtual std::shared_ptr<Texture> Picture() const = 0;
};

/// Opens a file or an http address. The sound goes on when another device takes the place of `output`.
std::unique_ptr<Movie> OpenMovie(const std::string& place, AudioOutput& output);

} // namespace engine

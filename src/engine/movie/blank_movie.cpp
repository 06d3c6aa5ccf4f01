/*
 * Shows a black picture for as long as the movie would last, without decoding it. BlankMovie
 * fetches the start of a file or address, Begin reads the length from it and sets the state, and
 * Advance counts the time down to Ended. A local file is settled within the constructor; an
 * address is Loading until its reply reaches Begin.
 */
#include "engine/graphics/texture.h"
#include "engine/log.h"
#include "engine/movie/movie.h"
#include "engine/platform/platform.h"

#include <fstream>

namespace engine {
namespace {

// A movie header that lies beyond these bytes isn't found, and the usual length is taken.
constexpr std::size_t headBytes = 256 * 1024;
constexpr float longestMovie = 3600;

/// Reads the length from the movie header box of an MP4 file, whose numbers have one of two widths.
float MovieSeconds(std::string_view head)
{
    const auto at = head.find("mvhd");
    if (at == head.npos || at + 36 > head.size()) return usualMovieSeconds;
    const auto number = [&](std::size_t from, int bytes) {
        std::uint64_t value = 0;
        for (int i = 0; i < bytes; ++i) value = value << 8 | static_cast<unsigned char>(head[at + from + i]);
        return static_cast<double>(value);
    };
    // Offsets count from the name "mvhd". The wide form has dates of 8 bytes, which move the time
    // scale from 16 to 24 and the duration to 28, where it ends at 36. A scale of 600 and a
    // duration of 9000 give 15 s.
    const bool wide = head[at + 4] == 1;
    const double scale = number(wide ? 24 : 16, 4), duration = wide ? number(28, 8) : number(20, 4);
    const double seconds = scale > 0 ? duration / scale : 0;
    return seconds > 0 && seconds < longestMovie ? static_cast<float>(seconds) : usualMovieSeconds;
}

class BlankMovie : public Movie {
public:
    explicit BlankMovie(const std::string& place)
    {
        if (place.find("://") == place.npos) {
            std::ifstream file(place, std::ios::binary);
            std::string head(headBytes, '\0');
            file.read(head.data(), headBytes);
            head.resize(static_cast<std::size_t>(file.gcount()));
            Begin(!head.empty(), head);
            return;
        }
        // A byte range includes both its ends, hence the minus 1.
        HttpRequest request{.url = place, .headers = {{"Range", "bytes=0-" + std::to_string(headBytes - 1)}}};
        call = Platform::Current().http.Start(
            std::move(request), [this](const HttpResponse& response) { Begin(response.Ok(), response.body); });
    }
    State Advance(float seconds) override
    {
        if (state != State::Running) return state;
        left -= seconds;
        if (left <= 0) state = State::Ended;
        return state;
    }
    std::shared_ptr<Texture> Picture() const override { return picture; }

private:
    void Begin(bool found, std::string_view head)
    {
        state = found ? State::Running : State::Failed;
        if (!found) return;
        left = MovieSeconds(head);
        picture = std::make_shared<Texture>(Image(16, 9, {0, 0, 0, 1}), "blank movie");
    }
    State state = State::Loading;
    float left = 0;
    std::shared_ptr<Texture> picture;
    // Declared last and so destroyed first, before the members that its callback writes to.
    HttpCall call;
};

} // namespace

std::unique_ptr<Movie> OpenBlankMovie(const std::string& place) { return std::make_unique<BlankMovie>(place); }

} // namespace engine

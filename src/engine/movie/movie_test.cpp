/*
 * Plays small movies, written to the cache folder or served over loopback HTTP, through a
 * MoviePlayer in a scene. The tests step that scene by fixed frames and judge by what comes out:
 * pixels of the current picture, tones at the audio output, the player's final state. Watch runs a
 * movie until it ends or fails; tests about opening and closing call the player directly.
 */
#include "engine/movie/movie_player.h"

#include "engine/graphics/texture.h"
#include "engine/main_queue.h"
#include "engine/numbers.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/platform/impostor.h"
#include "engine/platform/loopback_http.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"
#include "engine/sound/audio_system.h"
#include "engine/sound/heard_tones.h"
#include "engine/text.h"

#include <fstream>
#include <future>
#include <gtest/gtest.h>
#include <sys/stat.h>

namespace engine {
namespace {

// Seconds per step. A picture of half a second lasts about 5 steps, the 2 s tone about 20; the
// expected counts below rest on this.
constexpr float frame = 0.1f;

struct MovieTest : testing::Test {
    Scene scene;
    HeardTones heard{scene.Service<AudioSystem>().Output()};
    MoviePlayer& player = scene.Create("movie").Add<MoviePlayer>();

    /// Plays a movie to its end and calls `look` after each frame. The decoder works on its own thread, and the movie
    /// waits for it.
    void Watch(const char* name, const std::string& content, const std::function<void()>& look)
    {
        const auto file = Platform::Current().device->CacheFolder() / name;
        WriteFile(file, content);
        Watch(file, look);
    }
    void Watch(const std::string& place, const std::function<void()>& look)
    {
        player.Open(place);
        EXPECT_TRUE(RunPostedUntil([&] {
            scene.Frame(frame);
            look();
            // Failed must count as an end too, otherwise a movie that can't be opened would keep
            // the loop waiting.
            return player.GetState() == MoviePlayer::State::Ended || player.GetState() == MoviePlayer::State::Failed;
        }));
    }
};

/// Three pictures, half a second each; the upper half is always black.
std::string Pictures()
{
    // F2:1 means two pictures a second. Each has 16 * 16 = 256 bytes of brightness, in two halves
    // of 128, then two colour planes of 8 * 8 = 64 bytes, where 0x80 means no colour.
    std::string movie = "YUV4MPEG2 W16 H16 F2:1 Ip A1:1 C420\n";
    for (const int light : {60, 120, 235})
        movie += "FRAME\n" + std::string(128, '\x10') + std::string(128, static_cast<char>(light)) +
                 std::string(128, '\x80');
    return movie;
}

TEST_F(MovieTest, ShowsEachFrameForItsDuration)
{
    std::map<int, int> framesOfLight;
    Watch("pictures.y4m", Pictures(), [&] {
        if (!player.Picture()) return;
        // Index 0 lies in the lit lower half. With 4 bytes a pixel, 16 * 15 * 4 starts the last
        // row, which belongs to the black upper half.
        ++framesOfLight[player.Picture()->Pixels()[0]];
        EXPECT_EQ(player.Picture()->Pixels()[16 * 15 * 4], 0) << "rows count from the bottom";
    });
    ASSERT_EQ(framesOfLight.size(), 3u);
    // Without a range mark, 16 is black and 235 white: (60 - 16) * 255 / 219 is about 51, and 235
    // becomes 255.
    EXPECT_NEAR(framesOfLight.begin()->first, 51, 2);
    EXPECT_NEAR(framesOfLight.rbegin()->first, 255, 2);
    for (const auto& [light, frames] : framesOfLight) EXPECT_GE(frames, 4) << light;
    EXPECT_EQ(player.GetState(), MoviePlayer::State::Ended);
}

TEST_F(MovieTest, ShowsTheColoursThatTheFileMeans)
{
    std::set<int> lights;
    Watch("full.y4m", Replace(Pictures(), "C420", "C420 XCOLORRANGE=FULL"), [&] {
        if (player.Picture()) lights.insert(player.Picture()->Pixels()[0]);
    });
    EXPECT_EQ(lights, (std::set{60, 120, 235})) << "16 and 235 aren't black and white in each film";
}

TEST_F(MovieTest, GoesOnAfterTheConnectionWasBroken)
{
    // Counts the answers: the first and second are cut off, the third is sent whole.
    int breaks = 0;
    LoopbackHttp server;
    server.Answer("/pictures.y4m", [movie = Pictures(), &breaks](const ServedRequest& request) {
        const std::string_view range = request.Header("Range"); // such as "bytes=100-"
        // For "bytes=100-", 10 characters long, this takes 3 from position 6: "100". A request
        // without the header starts at 0.
        const auto from = range.empty() ? 0 : Parse<std::size_t>(range.substr(6, range.size() - 7)).value();
        const std::string part = std::to_string(from) + "-" + std::to_string(movie.size() - 1);
        return ServedAnswer{.status = 206,
            .body = movie.substr(from),
            .headers = {{"Content-Range", "bytes " + part + "/" + std::to_string(movie.size())}},
            .fault = ++breaks < 3 ? ServedAnswer::Fault::Cut : ServedAnswer::Fault::None};
    });
    std::set<int> lights;
    Watch(server.Url("/pictures.y4m"), [&] {
        if (player.Picture()) lights.insert(player.Picture()->Pixels()[0]);
    });
    EXPECT_EQ(lights.size(), 3u);
}

/// An AU file: 2 s of a square wave of 500 Hz.
std::string Tone()
{
    std::string movie(".snd\0\0\0\x18\xff\xff\xff\xff\0\0\0\x03\0\0\x1f\x40\0\0\0\x01", 24);
    // Eight samples low, eight high: 16 a period, so 16000 samples hold 1000 periods, 500 in each
    // of the 2 seconds. The high byte 0x20 is a quarter of the full range.
    for (int i = 0; i < 16000; ++i) movie += {static_cast<char>(i / 8 % 2 ? 0x20 : 0xe0), 0};
    return movie;
}

TEST_F(MovieTest, PlaysItsSound)
{
    player.SetVolume(0.5f);
    int heardFrames = 0;
    float loudest = 0;
    Watch("sound.au", Tone(), [&] {
        heardFrames += heard.Hears(500);
        loudest = std::max(loudest, heard.At(500).left);
    });
    EXPECT_NEAR(heardFrames, 20, 2);
    EXPECT_NEAR(loudest, 0.25f * 0.5f * 0.9f, 0.02f) << "one channel on two sides";
}

TEST_F(MovieTest, GoesOnWithAnotherSoundDevice)
{
    int heardHere = 0, heardThere = 0;
    std::optional<HeardTones> there;
    Watch("sound.au", Tone(), [&] {
        if (there) {
            heardThere += there->Hears(500);
        } else if (heard.Hears(500) && ++heardHere == 5) {
            // Happens once, after five heard frames of about 20, so some 15 are left, less those
            // lost in the change. From then on only `there` is asked.
            scene.Service<AudioSystem>().ChangeOutput(AudioOutput::Target::Memory);
            there.emplace(scene.Service<AudioSystem>().Output());
        }
    });
    EXPECT_NEAR(heardThere, 13, 2) << "only what the first device had taken is lost";
}

/// Opening a pipe into which nobody writes takes as long, and can be interrupted as little, as looking up a server's
/// name without a network.
TEST_F(MovieTest, ClosingAMovieDoesntWaitUntilItIsFound)
{
    const auto pipe = Platform::Current().device->CacheFolder() / "pipe.y4m";
    std::filesystem::create_directories(pipe.parent_path());
    std::filesystem::remove(pipe);
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    player.Open(pipe);
    std::promise<void> closing;
    // The writer is opened even if Unload took too long, so a blocked Unload gives a failed test
    // instead of one that hangs.
    auto wasClosed = std::async(std::launch::async, [&pipe, closed = closing.get_future()] {
        const bool inTime = closed.wait_for(testPatience) == std::future_status::ready;
        std::fstream writer(pipe); // lets the decoder go on
        return inTime;
    });
    player.Unload();
    closing.set_value();
    EXPECT_TRUE(wasClosed.get());
}

TEST_F(MovieTest, FailsForAFileThatIsNoMovie)
{
    Watch("text.mp4", "no movie", [] {});
    EXPECT_EQ(player.GetState(), MoviePlayer::State::Failed);
    player.Open("/nowhere.mp4"); // the player is destroyed while it opens this
}

TEST_F(MovieTest, LoadsOnlyFromServersWithAValidCertificate)
{
    Impostor impostor;
    player.Open("https://localhost:" + std::to_string(impostor.port) + "/movie.mp4");
    // Only Failed ends this wait: a movie that played to its end wouldn't satisfy it.
    EXPECT_TRUE(RunPostedUntil([&] {
        scene.Frame(frame);
        return player.GetState() == MoviePlayer::State::Failed;
    }));
    EXPECT_FALSE(impostor.WasTrusted());
}

} // namespace
} // namespace engine

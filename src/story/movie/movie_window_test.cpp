/*
 * Runs the movie window frame by frame: a small movie written to the cache folder is loaded,
 * paused, resumed and skipped, and a movie named "missing" has to end as well. The fixture opens a
 * new window for each test and counts the calls of the end callback in `ended`, so that a test can
 * tell one call from two.
 */
#include "story/movie/ui_movie_player.h"

#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/platform/loopback_http.h"
#include "engine/platform/platform.h"
#include "ui/window_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct MovieWindowTest : testing::Test {
    WindowStage stage;
    int ended = 0;
    UIMoviePlayer* window = nullptr;

    MovieWindowTest()
    {
        RegisterMoviePlayers();
        window = &stage.Open<UIMoviePlayer>();
    }
    void Play(const std::string& name)
    {
        window->Play(name, [this] { ++ended; });
    }
    /// Movies are loaded in the background, so frames have to run until the condition holds.
    bool FramesUntil(const std::function<bool()>& condition)
    {
        // The comma operator runs the frames first, so the condition is checked on what they have
        // changed.
        return RunPostedUntil([&] { return stage.Frames(), condition(); });
    }
};

TEST_F(MovieWindowTest, AMovieCanBeSkippedAfterAConfirmation)
{
    // If no world is chosen, movies are read from the device. This movie shows each of its two pictures for 20 s.
    const std::string name = Platform::Current().device->CacheFolder() / "movie";
    // A 16 by 16 picture in 4:2:0 takes 256 bytes of brightness and two planes of 64 bytes of
    // colour, 384 in all, after its FRAME line.
    const std::string picture = "FRAME\n" + std::string(384, '\x80');
    WriteFile(name + ".mp4", "YUV4MPEG2 W16 H16 F1:20 Ip A1:1 C420\n" + picture + picture);
    Play(name.substr(1));
    EXPECT_TRUE(stage.Shows("loadingObject"));
    ASSERT_TRUE(FramesUntil([&] { return !stage.Shows("loadingObject"); }));

    const auto* player = window->object.FirstBelow<MoviePlayer>();
    // Answering NO and having the dialog closed by force must both let the movie play on.
    for (const bool closed : {false, true}) {
        window->OnClickScreen();
        stage.Frames();
        EXPECT_EQ(player->GetState(), MoviePlayer::State::Paused);
        if (closed)
            CommonDialogManager::ForceClose();
        else
            stage.Answer(CommonDialog::ButtonType::NO);
        stage.Frames();
        EXPECT_EQ(player->GetState(), MoviePlayer::State::Playing);
    }
    window->OnClickScreen();
    stage.Frames();
    window->OnClickScreen();
    stage.Answer(CommonDialog::ButtonType::YES);
    stage.Frames(3);
    EXPECT_EQ(ended, 1);
    window->OnClickScreen();
    stage.Frames();
    EXPECT_EQ(stage.DialogText(), "");
    window->Close();
    stage.Frames(2);
    EXPECT_FALSE(UIMoviePlayer::IsPlaying());
}

TEST_F(MovieWindowTest, MissingMovieEndsImmediately)
{
    Play("missing");
    EXPECT_TRUE(FramesUntil([&] { return ended > 0; }));
    // A second call of the end callback would show up in these extra frames.
    stage.Frames(5);
    EXPECT_EQ(ended, 1);
}

} // namespace
} // namespace yondel

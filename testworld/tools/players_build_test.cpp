/*
 * Taps the buttons that lead to debug tools, in the field and on the title, and checks that
 * nothing opens and no command is sent. The steps run in the child process of a death test, which
 * reports back through its exit code and error output.
 */
#include "protocol/session.h"
#include "testworld/playing.h"
#include "tools/fps_counter.h"
#include "ui/window/window_manager.h"

#include <cstdio>

namespace yondel {
namespace {

/// Tests run in the developers' build, which has the buttons, but here the tools behind them aren't registered.
class PlayingPlayersBuild : public Playing {
public:
    PlayingPlayersBuild() : Playing(false) {}
    void TestBody() override
    {
        EnterField();
        const auto& commands = Watch<debugcommand>();
        for (const char* button : {"OnClickDebugMenu", "OnClickGameMenu", "settingsButton"}) {
            Tap(button);
            Wait(2);
        }
        for (const auto index : {WindowIndex::PreproDebug, WindowIndex::DebugMenu, WindowIndex::FPSDisplay}) {
            const WindowBase* window = WindowManager::GetWindow(index);
            // A window may be missing or be a plain WindowBase. Dereferencing makes typeid give
            // the actual type, so a derived tool window fails.
            EXPECT_TRUE(!window || typeid(*window) == typeid(WindowBase))
                << "a build for players must not have this window";
        }
        EXPECT_TRUE(commands.empty());

        // The counter itself has to work for players too; only its display is a developers' tool.
        FPSCounter::SetActive(true);
        Wait(1);
        EXPECT_GT(FPSCounter::GetInstance()->AverageFps(), 1);

        Start();
        EXPECT_TRUE(Until([this] { return IsTitleReady(); }));
        Tap("debugLoginButton");
        Wait(1);
        EXPECT_FALSE(stage->Shows("menuRoot"));
    }
};

/// Runs in a process of its own, since registered components stay registered.
TEST(PlayersBuildDeathTest, TapsThatOpenDebugToolsForDevelopersOpenNothingForPlayers)
{
    // This style runs the test program anew for the child instead of continuing in a mere fork.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto play = [] {
        try {
            PlayingPlayersBuild().TestBody();
        } catch (const std::exception& error) {
            // Turns an exception into a recorded failure, so that it's printed and counted below.
            ADD_FAILURE() << error.what();
        }
        const testing::TestResult& result = *testing::UnitTest::GetInstance()->current_test_info()->result();
        // Failures recorded in the child don't reach the parent, so their messages go to the error
        // output and the verdict into the exit code.
        for (int i = 0; i < result.total_part_count(); ++i)
            std::fprintf(stderr, "%s\n", result.GetTestPartResult(i).message());
        std::_Exit(result.Failed() ? 1 : 0);
    };
    EXPECT_EXIT(play(), testing::ExitedWithCode(0), "");
}

} // namespace
} // namespace yondel

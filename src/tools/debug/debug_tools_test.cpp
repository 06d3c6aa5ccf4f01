/*
 * Opens the debug windows on a stage with a server and checks what they send, show and remember,
 * along with the frame counter and the text for passive skills. Most tests share a fixture that
 * registers the debug tools; OpenPage then leads straight to a page. The check of the players'
 * build can't share it and runs in a separate process.
 */
#include "core/player_prefs.h"
#include "protocol/session.h"
#include "tools/debug/pages/colosseum_character_cells.h"
#include "tools/debug/register.h"
#include "tools/debug_manager.h"
#include "tools/fps_counter.h"
#include "tools/ui_prepro_debug.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct DebugToolsTest : testing::Test, ServerStage {
    DebugToolsTest() { RegisterDebugTools(true); }
    void OpenPage(std::string_view name)
    {
        // The window opens with the page stored here, so a test reaches its page without going
        // through the menu.
        MyPlayerPrefs::SetString("UIPreproDebugPrevPage", std::string(name));
        Open(WindowIndex::PreproDebug);
        Frames(3);
    }
};

/// Runs in a process of its own, because registered classes stay registered.
TEST(PlayersBuildDeathTest, HasNoDebugWindowsButMeasuresTheFrameRate)
{
    // In this style the child process starts the test program afresh, so it doesn't inherit the
    // classes that other tests have registered.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto tryToOpen = [] {
        RegisterDebugTools(false);
        const bool hasWindow = FindComponentType("UIPreproDebug") || FindComponentType("UIDebugAddStone");
        const Scene scene;
        FPSCounter::SetActive(true);
        // The result leaves the child as its exit code: 0 only if neither window class is
        // registered and the counter is active.
        std::_Exit(hasWindow || !FPSCounter::Active() ? 1 : 0);
    };
    EXPECT_EXIT(tryToOpen(), testing::ExitedWithCode(0), "");
}

TEST_F(DebugToolsTest, TheMoneyPageSendsACommandToTheServer)
{
    // A reference, so that the size checked below includes commands sent later.
    const auto& commands = Watch<debugcommand>();
    OpenPage("AddStone");
    Find("goldNumberInput").Get<UIInput>()->SetValue("500");
    Tap("OnClickAddGold");
    ASSERT_EQ(commands.size(), 1u);
    EXPECT_EQ(commands[0].commnad, "item get 10000000000 500");
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::PreproDebug));

    OpenPage("AddStone");
    // The input would put a second command's words into the line sent to the server. It must be
    // refused, so the count stays at 1 from the first half.
    Find("goldNumberInput").Get<UIInput>()->SetValue("5 flag set 1");
    Tap("OnClickAddGold");
    EXPECT_EQ(commands.size(), 1u);
}

TEST_F(DebugToolsTest, TheWindowReopensWithItsLastPage)
{
    // An unknown name falls back to the page Area, which also replaces the stored name.
    OpenPage("no such page");
    EXPECT_EQ(MyPlayerPrefs::GetString("UIPreproDebugPrevPage"), "Area");
    WindowManager::GetWindow<UIPreproDebug>(WindowIndex::PreproDebug)->OpenPage(*UIPreproDebug::FindPage("Config"));
    // The window is deleted, not just closed, so the page shown next can only come from the stored
    // name.
    WindowManager::Delete(WindowIndex::PreproDebug);
    Frames(3);
    Open(WindowIndex::PreproDebug);
    EXPECT_TRUE(Shows("fpsInput"));
}

TEST_F(DebugToolsTest, TheFrameRateWindowIsOpenOnlyWhileItIsSwitchedOn)
{
    DebugManager::ShowUI(DebugManager::DebugInfo, true);
    Frames(5);
    DebugManager::BeginStatsFrame();
    Frames(60);
    EXPECT_TRUE(Texts("fpsLabel").starts_with("FPS:")) << Texts("fpsLabel");
    EXPECT_TRUE(Texts("pingLabel").starts_with("Ping(ms):"));
    DebugManager::ShowUI(DebugManager::DebugInfo, false);
    DebugManager::EndStatsFrame();
    Frames(30);
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::FPSDisplay));
    EXPECT_FALSE(FPSCounter::Active());
}

TEST_F(DebugToolsTest, TheFrameCounterUpdatesEachHalfSecondAndIgnoresFramesOfZeroLength)
{
    FPSCounter::SetActive(true);
    scene.Frame(0);
    // Four frames of 0.125 s make exactly the half second after which the figures update. These
    // fractions add up without rounding. The frame of length 0 before them must leave no trace in
    // either figure.
    for (int i = 0; i < 4; ++i) scene.Frame(0.125f);
    const auto& counter = FPSCounter::GetInstance();
    EXPECT_FLOAT_EQ(counter->CurrentFps, 6.4f);
    EXPECT_FLOAT_EQ(counter->AverageFps(), 32.0f / 6);
    FPSCounter::SetActive(false);
}

TEST(PassiveText, ShowsWhatASkillAddsToAStat)
{
    EXPECT_EQ(PassiveText(GetPassiveStatusParam(250, 10), 10), "＋25\n(10%)");
    // 3% of 50 is 1.5, which is shown as 1: the fraction is dropped towards zero. The sign before
    // the amount is a full-width character, the one in brackets a plain one.
    EXPECT_EQ(PassiveText(GetPassiveStatusParam(50, -3), -3), "－1\n(-3%)");
    EXPECT_EQ(PassiveText(0, 0), "±0\n(0%)");
}

} // namespace
} // namespace yondel

/*
 * Posts made-up events to RawInput, runs frames of a Scene and checks what can be read afterwards.
 * The tests follow one path: Post hands over the events, scene.Frame takes them in, and then
 * touches, keys, axes and buttons are read. Several tests post more than one frame can show at
 * once, such as a press with its release, and check that nothing is lost. The last two also cover
 * leaving the program, which lets go of held keys and writes the preferences to their file.
 */
#include "engine/input/raw_input.h"

#include "engine/component.h"
#include "engine/platform/scripted.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

using Phase = RawTouch::Phase;

struct RawInputTest : testing::Test {
    Scene scene;
    // Refers into the scene, so scene has to be declared first: members are initialised in the
    // order of their declaration.
    RawInput& input = scene.Service<RawInput>();
    void Touch(int id, TouchPhase phase, Vec2 position) { input.Post(TouchEvent{id, phase, position}); }
};

TEST_F(RawInputTest, ReportsThePhaseAndMovementOfEachTouchInEveryFrame)
{
    Touch(0, TouchPhase::Began, {10, 10});
    Touch(1, TouchPhase::Began, {500, 10});
    scene.Frame(0.03f);
    ASSERT_EQ(input.Touches().size(), 2u);
    EXPECT_EQ(input.Touches()[0].phase, Phase::Began);

    // Both moves fall in one frame and add up: from {500, 10} by way of {510, 10} to {520, 15}
    // gives a delta of {20, 5}. Finger 0 sends nothing and must turn Stationary.
    Touch(1, TouchPhase::Moved, {510, 10});
    Touch(1, TouchPhase::Moved, {520, 15});
    scene.Frame(0.03f);
    EXPECT_EQ(input.Touches()[0].phase, Phase::Stationary);
    EXPECT_EQ(input.Touches()[1].phase, Phase::Moved);
    EXPECT_EQ(input.Touches()[1].delta, Vec2(20, 5));
    EXPECT_EQ(input.Pointer(), Vec2(10, 10)) << "the position of the first finger";

    Touch(0, TouchPhase::Ended, {10, 10});
    Touch(1, TouchPhase::Cancelled, {520, 15});
    scene.Frame(0.03f);
    EXPECT_EQ(input.Touches()[0].phase, Phase::Ended);
    EXPECT_EQ(input.Touches()[1].phase, Phase::Cancelled);
    // Ended and cancelled touches stay listed for one frame, then go.
    scene.Frame(0.03f);
    EXPECT_TRUE(input.Touches().empty());
}

TEST_F(RawInputTest, TapsAndKeysWithinOneFrameAreNotMissed)
{
    for (int tap = 0; tap < 2; ++tap) {
        Touch(-1, TouchPhase::Began, {3, 4});
        Touch(-1, TouchPhase::Ended, {3, 4});
    }
    input.Post(KeyEvent{.key = Key::Escape, .down = true});
    input.Post(KeyEvent{.key = Key::Escape, .down = false});
    std::string seen;
    for (int i = 0; i < 6; ++i) {
        scene.Frame(0.03f);
        // Whatever isn't Began is written as "up ", so a Stationary frame between press and
        // release would add a word and fail the comparison.
        for (const RawTouch& touch : input.Touches()) seen += touch.phase == Phase::Began ? "down " : "up ";
        if (input.WentDown(Key::Escape)) seen += "back ";
    }
    EXPECT_EQ(seen, "down up down up back ");
    EXPECT_FALSE(input.Held(Key::Escape));
}

TEST_F(RawInputTest, AllTextTypedWithinOneFrameIsReadInThatFrame)
{
    const Key a{'a'};
    for (int letter = 0; letter < 3; ++letter) {
        input.Post(KeyEvent{.key = a, .down = true});
        input.Post(TextEvent{"a"});
        input.Post(KeyEvent{.key = a, .down = false});
    }
    scene.Frame(0.03f);
    EXPECT_EQ(std::ranges::count_if(
                  input.Events(), [](const auto& event) { return std::holds_alternative<TextEvent>(event); }),
        3);
    // The release was posted before this frame, yet it shows one frame later, so that a quick
    // press can still be seen as held.
    EXPECT_TRUE(input.Held(a));
    scene.Frame(0.03f);
    EXPECT_FALSE(input.Held(a));
}

struct Watcher : Component {
    std::string seen;
    void OnFocus(bool focused) override { seen += focused ? "focus " : "away "; }
    void OnPause(bool paused) override { seen += paused ? "pause " : "resume "; }
    void OnQuit() override { seen += "quit"; }
};

TEST_F(RawInputTest, ReportsAxesAndButtonsAndTellsComponentsAboutFocusPauseAndQuit)
{
    auto& watcher = scene.Create("watcher").Add<Watcher>();
    input.Post(KeyEvent{.key = Key::Left});
    input.Post(WheelEvent{{0, 2}, {50, 60}});
    input.Post(ControllerAxisEvent{1, 0.1f});
    input.Post(ControllerButtonEvent{2, true});
    scene.Frame(0.03f);
    EXPECT_EQ(input.Axis("Horizontal"), -1);
    EXPECT_EQ(input.Axis("Vertical"), 0) << "a stick at rest";
    EXPECT_EQ(input.Axis("Mouse ScrollWheel"), 2);
    EXPECT_TRUE(input.Button("ButtonX"));
    EXPECT_FALSE(input.Button("ButtonA"));
    for (const AppEvent event :
        {AppEvent::FocusLost, AppEvent::Paused, AppEvent::Resumed, AppEvent::FocusGained, AppEvent::Quit})
        input.Post(event);
    scene.Frame(0.03f);
    EXPECT_EQ(watcher.seen, "away pause resume focus quit");
    // No release of Left was posted: losing the focus has to let go of it.
    EXPECT_EQ(input.Axis("Horizontal"), 0) << "the key may have been released in another program";
    EXPECT_EQ(input.Axis("Mouse ScrollWheel"), 0);
}

TEST(RawInput, SavesSettingsWhenThePlayerTurnsToAnotherProgram)
{
    ScriptedPlatform platform;
    const std::filesystem::path file = platform.device.DataFolder() / "preferences.json";
    platform.preferences = Preferences(file);
    platform.preferences.SetInt("volume", 3);
    Scene scene;
    scene.Service<RawInput>().Post(AppEvent::FocusLost);
    scene.Frame(0.03f);
    // A second Preferences object reads the file itself, so the 3 must have reached the disk.
    EXPECT_EQ(Preferences(file).GetInt("volume"), 3);
}

} // namespace
} // namespace engine

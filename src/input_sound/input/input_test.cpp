/*
 * Sends raw touches, wheel steps and key claims through the real input classes and compares what
 * comes out. A ScreenLog turns the events of InputControl into text, so one string shows which
 * events came, in what order and for which object. The touch tests need a ScreenInputController in
 * the scene, as it is what passes touches on to InputControl. The key tests share one
 * KeyInputUIPriorityManager, so each has to leave it empty for the next.
 */
#include "core/settings/game_config.h"
#include "engine/input/raw_input.h"
#include "engine/platform/scripted.h"
#include "engine/ui/touch.h"
#include "input_sound/input/input_stage.h"
#include "input_sound/input/key_input.h"
#include "ui/window_stage.h"

namespace yondel {
namespace {

/// Records the events of InputControl.
struct ScreenLog : Tracked {
    std::string seen;
    static std::string Name(SceneObject* object) { return object ? object->name : "world"; }
    // ScreenDraggedMouseRightButton isn't recorded, so once that event has handlers, a
    // right-button drag leaves no drag entry here.
    explicit ScreenLog(InputControl& control)
    {
        control.ScreenPressed.Add<&ScreenLog::OnPressed>(*this);
        control.ScreenTapped.Add<&ScreenLog::OnTapped>(*this);
        control.ScreenDragged.Add<&ScreenLog::OnDragged>(*this);
        control.ScreenDragEnd.Add<&ScreenLog::OnDragEnd>(*this);
        control.ScreenPinched.Add<&ScreenLog::OnPinched>(*this);
        control.ScreenScrolled.Add<&ScreenLog::OnScrolled>(*this);
    }
    void OnPressed(SceneObject* object, bool down, Vec2) { seen += (down ? "down " : "up ") + Name(object) + ", "; }
    void OnTapped(SceneObject* object, Vec2) { seen += "tap " + Name(object) + ", "; }
    void OnDragged(SceneObject* start, SceneObject* hovered, Vec2, Vec2)
    {
        seen += "drag " + Name(start) + " over " + Name(hovered) + ", ";
    }
    void OnDragEnd(SceneObject* start, SceneObject*) { seen += "end " + Name(start) + ", "; }
    void OnPinched(SceneObject*, Vec2 one, Vec2 two)
    {
        seen += "pinch " + std::to_string(static_cast<int>(glm::distance(one, two))) + ", ";
    }
    void OnScrolled(SceneObject* object, float steps)
    {
        seen += "scroll " + Name(object) + " " + std::to_string(static_cast<int>(steps)) + ", ";
    }
    // Returns the log and empties it, so that each check covers only what came after the last one.
    std::string Take() { return std::exchange(seen, {}); }
};

TEST_F(InputTest, ReportsTapsDragsPinchesAndWheelUnlessPausedOrRejected)
{
    auto& control = InputControl::makeInstance();
    ScreenLog log(control);
    stage.scene.Create("screen").Add<ScreenInputController>();
    Widget("button", {0, 0});
    // onButton is the middle of the widget, which reaches 50 pixels to each side. No widget lies
    // at besides, so touches there are logged as world.
    const Vec2 onButton(720, 540), besides(100, 100);

    stage.Tap("button");
    EXPECT_EQ(log.Take(), "down button, up button, tap button, ");
    stage.Down(besides);
    stage.Up(besides);
    stage.Frames(2);
    EXPECT_EQ(log.Take(), "down world, up world, tap world, ");

    stage.Down(besides);
    stage.Frames();
    // The first step ends at 410, 320, outside the button, and the second on it. The start stays
    // world, as the drag began there.
    Slide(besides, onButton, 2);
    // The release jumps to y 5540 on a screen 1080 high. That step is dropped, while the release
    // is clamped to the screen and gets through.
    stage.Up(onButton + Vec2(0, 5000));
    stage.Frames(2);
    EXPECT_EQ(log.Take(), "down world, drag world over world, drag world over button, end world, up world, ")
        << "outside the screen, the end of a drag is reported, but not its steps";

    stage.Down({100, 500}, 0);
    stage.Down({300, 500}, 1);
    stage.Frames();
    // A pinch is reported only once both fingers are dragging, so the first one moves alone here
    // and its log is thrown away.
    stage.Move({100, 400}, 0);
    stage.Frames();
    log.Take();
    // Both fingers are now at y 400, with x 100 and 300, so they are 200 apart.
    stage.Move({300, 400}, 1);
    stage.Frames();
    EXPECT_EQ(log.Take(), "pinch 200, ");
    stage.Up({100, 400}, 0);
    stage.Up({300, 400}, 1);
    stage.Frames(2);
    log.Take();

    stage.scene.Service<RawInput>().Post(WheelEvent{{0, 3}, onButton});
    // This position lies left of the screen, so only the first wheel event may appear in the log.
    stage.scene.Service<RawInput>().Post(WheelEvent{{0, 3}, {-5, 0}});
    stage.Frames();
    EXPECT_EQ(log.Take(), "scroll button 3, ");

    {
        ScreenLog tutorial(control);
        // The validator lets only taps through, hence no down or up below. tutorial owns it, so it
        // goes at the end of this block.
        control.AddValidator(
            tutorial, [](InputControl::EventType type, Vec2) { return type == InputControl::EventType::Tapped; });
        stage.Tap("button");
        EXPECT_EQ(log.Take(), "tap button, ");
    }
    control.Pause = true;
    stage.Tap("button");
    EXPECT_EQ(log.Take(), "");
    control.Pause = false;
    stage.Tap("button");
    EXPECT_EQ(log.Take(), "down button, up button, tap button, ") << "a validator is removed with its owner";
}

TEST_F(InputTest, ADragEndsWhenItsTargetIsHidden)
{
    ScreenLog log(InputControl::makeInstance());
    stage.scene.Create("screen").Add<ScreenInputController>();
    Widget("button", {0, 0});
    const Vec2 onButton(720, 540);
    stage.Down(onButton);
    stage.Frames();
    // The finger ends at y 600, above the button, whose edge is at 590, but the drag still belongs
    // to the button.
    Slide(onButton, onButton + Vec2(0, 60), 3);
    // Hiding the parent is enough, and the end has to come at once, since no frame runs before the
    // check.
    SetHidden(panel, true);
    EXPECT_TRUE(log.Take().ends_with("end button, up button, "));
}

TEST_F(InputTest, TheMouseWheelFollowsItsSpeedSettingOnlyOnComputers)
{
    ScriptedPlatform platform;
    auto& control = InputControl::makeInstance();
    stage.scene.Create("screen").Add<ScreenInputController>();
    ScreenLog log(control);
    const auto roll = [&](SystemKind system, int speed) {
        platform.device.system = system;
        Config::GetGameConfig().PcMouseWheelSpeed = speed;
        // Must follow each change of the system or the setting, since the wheel's speed is worked
        // out here and not when a step arrives.
        control.InputUpdate();
        stage.scene.Service<RawInput>().Post(WheelEvent{{0, 4}, {5, 5}});
        stage.Frames();
        return log.Take();
    };
    // The speed is the factor divided by 4, so 4 steps show the factor itself, cut to a whole
    // number: 1 at a setting of 0, 12 at 100 and 4 at 50. Android reports the 4 steps unchanged.
    EXPECT_EQ(roll(SystemKind::Linux, 0), "scroll world 1, ");
    EXPECT_EQ(roll(SystemKind::Linux, 100), "scroll world 12, ");
    EXPECT_EQ(roll(SystemKind::Android, 100), "scroll world 4, ");
    EXPECT_EQ(roll(SystemKind::Linux, 50), "scroll world 4, ");
}

TEST_F(InputTest, TheNewestScreenInputControllerStaysActiveWhenAnOlderOneIsDestroyed)
{
    auto& first = stage.scene.Create("first").Add<ScreenInputController>();
    auto& second = stage.scene.Create("second").Add<ScreenInputController>();
    // The second controller has taken over fallThrough by now, so OnDisable of the first must
    // leave it alone.
    stage.scene.Destroy(&first.object);
    stage.Frames();
    EXPECT_EQ(TouchInput::Get().fallThrough, &second.object);
    second.SetEnabled(false);
    EXPECT_FALSE(TouchInput::Get().fallThrough);
}

TEST_F(InputTest, RightMouseButtonDragsCallTheirOwnHandlersIfThereAreAny)
{
    auto& control = InputControl::makeInstance();
    stage.scene.Create("screen").Add<ScreenInputController>();
    // right only lends its handler to the right-button event; its own text isn't read.
    ScreenLog log(control), right(control);
    auto& raw = stage.scene.Service<RawInput>();
    // Tells whether the swipe reached ScreenDragged. The id names the mouse button: -2 is the
    // right one, while drags with -1 must not be diverted.
    const auto swipe = [&](int id) {
        raw.Post(TouchEvent{id, TouchPhase::Began, {100, 100}});
        raw.Post(TouchEvent{id, TouchPhase::Moved, {150, 100}});
        raw.Post(TouchEvent{id, TouchPhase::Ended, {150, 100}});
        stage.Frames(3);
        return log.Take().find("drag") != std::string::npos;
    };
    EXPECT_TRUE(swipe(-2));
    control.ScreenDraggedMouseRightButton.Add<&ScreenLog::OnDragged>(right);
    EXPECT_FALSE(swipe(-2));
    EXPECT_TRUE(swipe(-1));
}

// A target that ignores the keys it is given, because only its place in the manager's list matters
// here.
struct Claimer : IKeyInputPriorityInfo, Tracked {
    std::vector<ShortcutKeyCode> UsingKeyCodes() const override { return {ShortcutKeyCode::Help}; }
    void ClearKeys() override {}
    void AddPressedKey(ShortcutKeyCode) override {}
};

TEST(KeyInput, TheLatestAddedTargetReceivesTheShortcutKeys)
{
    auto& manager = KeyInputUIPriorityManager::Instance();
    EXPECT_EQ(manager.GetCurrentHighPriorityTarget(), nullptr);
    Claimer window;
    manager.Add(window);
    // Added twice on purpose: a single Remove must leave the other entry in place.
    manager.Add(window);
    {
        const ShortcutKeyCode through[] = {ShortcutKeyCode::Chat1, ShortcutKeyCode::Chat2, ShortcutKeyCode::ScreenShot};
        const auto fishing = KeyInputTransfer::CreateBlockKeyInputPriorityInfoWithFilteringKeys(through);
        // 24 shortcut keys less the 3 that are let through.
        EXPECT_EQ(fishing->UsingKeyCodes().size(), 21u);
        manager.Add(*fishing);
        EXPECT_EQ(manager.GetCurrentHighPriorityTarget(), fishing.get());
    }
    // fishing was destroyed at the end of the block without being removed from the manager.
    EXPECT_EQ(manager.GetCurrentHighPriorityTarget(), &window) << "a destroyed target gets no keys";
    manager.Remove(window);
    EXPECT_EQ(manager.GetCurrentHighPriorityTarget(), &window);
    manager.RemoveAll(window);
    EXPECT_EQ(manager.GetCurrentHighPriorityTarget(), nullptr);
}

struct ClaimingWindow : WindowBase {
    bool HighPriority() const override { return true; }
};

TEST(KeyInput, WindowsGetShortcutsOnlyWhileTheyAreOpen)
{
    WindowStage stage;
    auto& manager = KeyInputUIPriorityManager::Instance();
    auto& window = stage.Open<ClaimingWindow>();
    EXPECT_EQ(manager.GetCurrentHighPriorityTarget(), &window);
    window.Close();
    EXPECT_EQ(manager.GetCurrentHighPriorityTarget(), nullptr);
    window.Open();
    window.Open();
    // The window was opened twice, yet destroying it must leave no entry behind.
    stage.scene.DestroyNow(&window.object);
    EXPECT_EQ(manager.GetCurrentHighPriorityTarget(), nullptr);
}

} // namespace
} // namespace yondel

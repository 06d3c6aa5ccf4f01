// Tests for the device's back key and for game controllers, which reach the frontmost window.
#include "boot/android_back_event_listener.h"
#include "boot/game_controller_event_listener.h"
#include "input_sound/input/input_control.h"
#include "ui/window_stage.h"

#include "engine/input/raw_input.h"
#include "engine/platform/scripted.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_button.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// Shared by the window types below and the tests. It is cleared before a press whose effect is to
// be seen alone.
std::vector<std::string> closed;

/// Records its name when it gets the back key.
class UIClosingWindow : public WindowBase {
    void OnClickClose() { closed.push_back(object.name); }
    Handler<&UIClosingWindow::OnClickClose> clickClose{"OnClickClose"};
    BackKey<&UIClosingWindow::OnClickClose> backKey;
};
// Has no handler for the back key. The test gives it a collider and expects it to hold the key
// back from the windows beneath.
class UIFirmWindow : public WindowBase {};
// Has no handler either, but gets no collider in the test, and the key is expected to pass it.
class UINotice : public WindowBase {};
class UIBookShelfDiaryWindow : public WindowBase { // this type never takes the key
    void OnClickClose() { closed.push_back("menu"); }
    BackKey<&UIBookShelfDiaryWindow::OnClickClose> backKey;
};

/// Asks one question after the other: each answer leads to the next.
class UIAskingWindow : public WindowBase {
public:
    // Serves as the handler of both the tap and the back key, so both count in the same list.
    void Answer()
    {
        closed.push_back("question");
        // Marks the window as showing a new question, so that an input following too quickly isn't
        // taken as its answer.
        TouchInput::Get().IgnoreRepeatedTaps(object);
    }

private:
    BackKey<&UIAskingWindow::Answer> backKey;
};

TEST(KeyListeners, OnlyTheFrontmostWindowGetsTheBackKey)
{
    WindowStage stage;
    // The templates below name their components by type, which works only for registered types.
    RegisterComponent<UIClosingWindow>();
    RegisterComponent<UIFirmWindow>();
    RegisterComponent<UINotice>();
    RegisterComponent<UIBookShelfDiaryWindow>();
    // A higher depth is nearer to the player. Made windows get "(Clone)" after their name, hence
    // the names expected below.
    const auto open = [&](const char* name, const char* type, int depth) -> SceneObject& {
        SceneObject& window = stage.Make(Format(
            R"({{ "name": "{0}", "components": [ {{ "type": "UIPanel", "depth": {1} }}, {{ "type": "{2}" }} ] }})",
            name, depth, type));
        return window;
    };
    open("back", "UIClosingWindow", 1);
    SceneObject& front = open("front", "UIClosingWindow", 2);
    open("menu", "UIBookShelfDiaryWindow", 9);
    open("notice", "UINotice", 8);
    stage.scene.Create("of the application").Add<UIAndroidBackEventListener>();
    SceneObject& newest = stage.scene.Create("of the scene");
    // A second listener is active at the same time. If both reacted, the front window would appear
    // twice in the list.
    newest.Add<UIAndroidBackEventListener>();
    const auto press = [&] {
        closed.clear();
        stage.Back();
        return closed;
    };
    using Names = std::vector<std::string>;
    EXPECT_EQ(press(), Names{"front(Clone)"})
        << "the window is called once, and neither the menu nor the notice above it takes the key";
    newest.SetActive(false);
    EXPECT_EQ(press(), Names{"front(Clone)"}) << "the other listener takes over";
    front.Get<WindowBase>()->TemporirityDisplay(false);
    EXPECT_EQ(press(), Names{"back(Clone)"}) << "the front window is hidden";
    // Shown again before it is deactivated, so that the next result comes from the inactive object
    // and not from the hidden display.
    front.Get<WindowBase>()->TemporirityDisplay(true);
    front.SetActive(false);
    EXPECT_EQ(press(), Names{"back(Clone)"});
    // Depth 3 puts this panel in front of its parent, which has depth 1. The front window is still
    // inactive and can't take the key.
    open("part", "WindowBase", 3).transform.SetParent(&stage.Find("back(Clone)").transform);
    EXPECT_EQ(press(), Names{"back(Clone)"}) << "the inner panel is a part of that window, not a window of its own";
    open("firm", "UIFirmWindow", 4).Add<BoxCollider>();
    EXPECT_EQ(press(), Names()) << "a window that has no use for the key keeps it from the others";
}

TEST(KeyListeners, TheBackKeyWorksOnlyWhileTheCloseButtonCouldBeTapped)
{
    WindowStage stage;
    RegisterComponent<UIClosingWindow>();
    // A widget with a collider of its size, used for the close button and for its cover. It is
    // inserted as an argument of Format, so its braces are single, while those of the surrounding
    // text are doubled.
    const char* area = R"({ "type": "UITexture", "plain": true, "fitsCollider": true }, { "type": "BoxCollider" })";
    // The button calls OnClickClose by name on the root, the same method that the window's back
    // key uses. This links the key to the state of the button.
    stage.Make(Format(R"({{ "components": [ {{ "type": "UIPanel" }}, {{ "type": "UIClosingWindow" }} ], "children": [
        {{ "id": "cross", "components": [ {0}, {{ "type": "UIButton", "onClick": [ {{ "target": "#root", "call": "OnClickClose" }} ] }} ] }} ] }})",
        area));
    SceneObject& cross = stage.Find("cross");
    SceneObject& cover =
        stage.Make(Format(R"({{ "components": [ {{ "type": "UIPanel", "depth": 5 }}, {0} ] }})", area));
    stage.scene.Create("listener").Add<UIAndroidBackEventListener>();
    const auto closes = [&] {
        closed.clear();
        stage.Back();
        return !closed.empty();
    };
    EXPECT_FALSE(closes()) << "another widget covers the close button";
    cover.SetActive(false);
    EXPECT_TRUE(closes());
    cross.Get<UIButton>()->SetEnabled(false);
    EXPECT_FALSE(closes());
    // Each obstacle is removed before the next one is set up, so that every refusal has a single
    // cause.
    cross.Get<UIButton>()->SetEnabled(true);
    cross.SetActive(false);
    EXPECT_FALSE(closes());
    cross.SetActive(true);
    TouchInput::Get().IgnoreQuickTaps(cross.transform.Parent()->object);
    closed.clear();
    // Posted directly after IgnoreQuickTaps, so that the key arrives while quick input is still
    // ignored.
    stage.scene.Service<RawInput>().Post(KeyEvent{.key = Key::Escape});
    stage.Frames();
    EXPECT_TRUE(closed.empty()) << "a question has only just come up";
}

TEST(KeyListeners, AQuickBackKeyAnswersAQuestionThatATapHasOpenedButNotOneThatAKeyHasOpened)
{
    WindowStage stage;
    RegisterComponent<UIAskingWindow>();
    RegisterComponent<TouchEvents>();
    // The collider lets the tap hit the window, and TouchEvents passes the click on to Answer.
    SceneObject& window = stage.Make(R"({ "components": [ { "type": "UIPanel" }, { "type": "UIAskingWindow" },
        { "type": "BoxCollider", "size": [100, 100, 1] }, { "type": "TouchEvents" } ] })");
    window.Get<TouchEvents>()->clicked.Add<&UIAskingWindow::Answer>(*window.Get<UIAskingWindow>());
    stage.scene.Create("listener").Add<UIAndroidBackEventListener>();
    stage.Seconds(1);
    closed.clear();
    stage.Tap(window);
    EXPECT_EQ(closed.size(), 1u);
    const auto press = [&] {
        // Every press comes 0.3 seconds after the previous input. The tap makes the count 1, the
        // first key is accepted and makes it 2, and the second key is ignored, so it stays 2.
        stage.Seconds(0.3f);
        stage.scene.Service<RawInput>().Post(KeyEvent{.key = Key::Escape});
        stage.Frames();
        return closed.size();
    };
    EXPECT_EQ(press(), 2u);
    EXPECT_EQ(press(), 2u)
        << "the second press of the key comes too quickly for the question that the first has opened";
}

TEST(KeyListeners, AGameControllerPressesOnlyTheFrontmostButton)
{
    ScriptedPlatform platform;
    // Controllers are supported only on iOS, so the scripted device has to report that system.
    platform.device.system = SystemKind::Ios;
    WindowStage stage;
    RegisterComponent<UIGameControllerEventListener>();
    // Derives the depth from z so that both orders agree: "behind" has z 5 and depth 5, "front"
    // has z 1 and depth 9.
    const auto make = [&](const char* name, int z, const char* button) {
        return stage
            .Make(Format(
                R"({{ "name": "{0}", "position": [0, 0, {1}], "components": [ {{ "type": "UIPanel", "depth": {3} }} ], "children": [
                {{ "id": "b", "components": [ {{ "type": "UITexture", "plain": true, "fitsCollider": true }}, {{ "type": "BoxCollider" }}, {{ "type": "TouchEvents" }},
                    {{ "type": "UIGameControllerEventListener", "gameControllerObject": [ {{ "target": "#b", "button": "{2}" }} ] }} ] }} ] }})",
                name, z, button, 10 - z))
            .FirstBelow<TouchEvents>();
    };
    RegisterComponent<TouchEvents>();
    // Listens to every button, so whenever it stays silent the reason is the widget in front and
    // not its own setting.
    TouchEvents* behind = make("behind", 5, "All");
    TouchEvents* front = make("front", 1, "ButtonA");
    stage.scene.Create("input").Add<InputWrapper>();
    RawInput& input = stage.scene.Service<RawInput>();
    input.Post(ControllersEvent{{"pad"}});
    stage.Seconds(1.5f);

    std::string told;
    // A click adds the capital letter and a release the small one, so "F" followed by "f" is one
    // full press of the front button.
    const auto listen = [&](TouchEvents& events, char sign) {
        events.clicked.Add(events, [&told, sign] { told += sign; });
        events.pressed.Add(events, [&told, sign](bool down) {
            if (!down) told += static_cast<char>(std::tolower(sign));
        });
    };
    listen(*behind, 'B');
    listen(*front, 'F');
    // Holds the new state for three frames. A listener that pressed again in each frame would give
    // "FFF" instead of "F".
    const auto hold = [&](int button, bool down) {
        told.clear();
        input.Post(ControllerButtonEvent{button, down});
        stage.Frames(3);
        return told;
    };
    constexpr int a = 0, b = 1;
    EXPECT_EQ(hold(a, true), "F") << "a held button presses only once";
    EXPECT_EQ(hold(a, false), "f");
    EXPECT_EQ(hold(b, true), "") << "the front button covers the one that would react";
    // Releases the button so that the next step starts with nothing held. The text is of no
    // interest here.
    hold(b, false);
    SetHidden(front->object, true); // as if another window hid this one
    EXPECT_EQ(hold(a, true), "B");
    hold(a, false);
    SetHidden(front->object, false);
    front->object.SetActive(false);
    EXPECT_EQ(hold(b, true), "B");
    hold(b, false);

    front->object.SetActive(true);
    TouchInput::Get().IgnoreQuickTaps(front->object);
    EXPECT_EQ(hold(a, true), "") << "a question has only just come up";
    // The ignored press isn't made up for later: the button is still held after a second, and
    // nothing has come. It takes a release and a new press.
    stage.Seconds(1);
    EXPECT_EQ(told, "");
    hold(a, false);
    EXPECT_EQ(hold(a, true), "F");
    // Destroyed while the button is down. The text isn't cleared here, so "F" is left from the
    // press before, and a "B" would show that the press had moved on to the widget behind.
    stage.scene.DestroyNow(&front->object);
    stage.Seconds(1);
    EXPECT_EQ(told, "F") << "a button that is still held doesn't press the widget beneath";
}

} // namespace
} // namespace yondel

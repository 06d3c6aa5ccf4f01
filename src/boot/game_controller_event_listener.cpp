/*
 * Lets a game controller press widgets on the screen. In each frame a listener reduces the input
 * to one button, releases what it held before, and looks through the entries of all listeners for
 * the frontmost widget bound to that button. It acts only if that widget is among its own entries
 * and nothing covers it. The list of listeners is shared, so a widget in one window can take a
 * button away from one behind it.
 */
#include "boot/game_controller_event_listener.h"

#include "input_sound/input/input_control.h"
#include "ui/widget/game_button.h"

#include "engine/enum_names.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

using Listener = UIGameControllerEventListener;
using enum Listener::GameControllerButton;

constexpr EnumName<Listener::GameControllerButton> buttonNames[] = {{PauseButton, "PauseButton"}, {ButtonY, "ButtonY"},
    {ButtonA, "ButtonA"}, {ButtonX, "ButtonX"}, {ButtonB, "ButtonB"}, {LeftShoulder, "LeftShoulder"},
    {RightShoulder, "RightShoulder"}, {Up, "Up"}, {Down, "Down"}, {Left, "Left"}, {Right, "Right"}, {All, "All"},
    {None, "None"}};

} // namespace

bool ReadName(std::string_view name, Listener::GameControllerButton& button)
{
    return FindName(buttonNames, name, button);
}

void Listener::OnStart()
{
    if (Platform::Current().device->System() != SystemKind::Ios) return object.GetScene().Destroy(this);
    // Listeners that have been destroyed leave empty references behind, which are dropped whenever
    // a new one starts.
    std::erase_if(listeners, [](const auto& listener) { return !listener; });
    listeners.emplace_back(this);
}

/// Only one button counts at a time: the first in this order. A direction counts only while no button is held.
Listener::GameControllerButton Listener::PressedButton()
{
    constexpr std::pair<std::string_view, Button> buttons[] = {{"Pause", PauseButton}, {"RightShoulder", RightShoulder},
        {"LeftShoulder", LeftShoulder}, {"ButtonB", ButtonB}, {"ButtonX", ButtonX}, {"ButtonA", ButtonA},
        {"ButtonY", ButtonY}};
    for (const auto& [name, button] : buttons)
        if (InputWrapper::GetButton(name)) return button;
    // The horizontal axis wins on a diagonal: x = 0.2 with y = -1 counts as Right.
    if (const float x = InputWrapper::GetAxis(InputName::Horizontal); x != 0) return x > 0 ? Right : Left;
    if (const float y = InputWrapper::GetAxis(InputName::Vertical); y != 0) return y > 0 ? Up : Down;
    return None;
}

void Listener::OnUpdate()
{
    if (gameControllerObject.empty()) return;
    const Button pressed = PressedButton();
    // Takes the old state out and puts back only the button that is still held, so holding it
    // doesn't press again. The others are released below.
    const auto before = std::exchange(buttonState, {});
    if (const auto still = before.find(pressed); still != before.end()) buttonState.insert(*still);
    for (const auto& [button, target] : before)
        if (button != pressed && target) Release(*target);
    // A held button that has found no target isn't recorded, so it is tried again in the next
    // frame. One that came too quickly is recorded without a target: it stays ignored until it is
    // let go, and then there is nothing to release.
    if (pressed == None || buttonState.contains(pressed)) return;
    SceneObject* top = GetTopGameObject(pressed);
    // Each listener finds the same widget, so the ones it doesn't belong to must leave it alone.
    if (!top || !IsOwn(*top)) return;
    // the button appeared too recently for the player to have meant it
    if (TouchInput::Get().IsTooQuickFor(*top)) return void(buttonState[pressed]);
    UIScreen& screen = object.GetScene().Service<UIScreen>();
    if (screen.Hit(screen.ToPixels(Vec2(top->transform.Position()))) != top) return; // another widget covers the target
    buttonState[pressed] = top;
    Press(*top);
}

SceneObject* Listener::GetTopGameObject(Button button)
{
    SceneObject* top = nullptr;
    for (const auto& listener : listeners) {
        if (!listener) continue;
        for (const GameControllerObject& entry : listener->gameControllerObject) {
            const Button wanted = entry.button;
            if (!entry.target || !entry.target->Active() || IsHidden(*entry.target)) continue;
            if (wanted != All && wanted != button) continue;
            // The smallest z is in front; of two equal ones, the first found stays.
            const auto depth = [](const SceneObject& target) { return target.transform.Position().z; };
            if (!top || depth(*entry.target) < depth(*top)) top = entry.target.Get();
        }
    }
    return top;
}

bool Listener::IsOwn(const SceneObject& target) const
{
    return std::ranges::any_of(
        gameControllerObject, [&](const GameControllerObject& entry) { return entry.target == &target; });
}

namespace {
template <class F> void TellListeners(SceneObject& target, F tell)
{
    // Works on a list of its own, since a listener may add or remove components while it is being
    // told.
    const std::vector<Component*> components = target.Components();
    for (Component* component : components)
        if (auto* listener = dynamic_cast<TouchListener*>(component)) tell(*listener);
}
} // namespace

/// Presses the widget as a touch would.
void Listener::Press(SceneObject& target)
{
    // A GameButton handles the whole press in one call. Others get the press and the click at
    // once, without waiting for the button to be let go.
    TellListeners(target, [](TouchListener& listener) {
        if (auto* button = dynamic_cast<GameButton*>(&listener)) return button->OnGameControllerEvent();
        listener.OnPress(true);
        listener.OnClick();
    });
}
void Listener::Release(SceneObject& target)
{
    // A GameButton was never told of a press here, so it gets no release either.
    TellListeners(target, [](TouchListener& listener) {
        if (!dynamic_cast<GameButton*>(&listener)) listener.OnPress(false);
    });
}

} // namespace yondel

/*
 * Turns the events that the window posts into the state that the game asks for during a frame.
 * Post queues them, and at the Input step BeginFrame ages the state of the last frame, then moves
 * events from the queue to this frame's list and applies each one. It stops early at a touch event
 * that would hide an earlier one of the same finger. Pausing and quitting go through the Platform,
 * whose signals lead back to the scene.
 */
#include "engine/input/raw_input.h"

#include "engine/platform/platform.h"
#include "engine/screen.h"

#include <algorithm>
#include <map>

namespace engine {
namespace {

constexpr int leftMouseButton = -1;
// The left mouse button shares number 0 with the first finger, so callers can treat a click as a
// tap.
int FingerOf(int id) { return id == leftMouseButton ? 0 : id; }

struct ButtonKeys {
    // A key or mouse button of 0 means none. Controller buttons count from 0, so there -1 means
    // none.
    int key = 0, mouse = 0, controller = -1;
};
const std::map<std::string_view, ButtonKeys> buttonKeys{
    {"Fire1", {static_cast<int>(Key::LeftControl), -1, 0}},
    {"Fire2", {static_cast<int>(Key::LeftAlt), -2, 1}},
    {"Fire3", {static_cast<int>(Key::LeftShift), -3, 2}},
    {"Jump", {static_cast<int>(Key::Space), 0, 3}},
    {"Submit", {static_cast<int>(Key::Return), 0, 0}},
    {"Cancel", {static_cast<int>(Key::Escape), 0, 1}},
    {"ButtonA", {0, 0, 0}},
    {"ButtonB", {0, 0, 1}},
    {"ButtonX", {0, 0, 2}},
    {"ButtonY", {0, 0, 3}},
    {"Pause", {0, 0, 6}},
    {"LeftShoulder", {0, 0, 9}},
    {"RightShoulder", {0, 0, 10}},
};

} // namespace

RawInput::RawInput(Scene& scene) : scene(scene)
{
    scene.AddStep(FrameStep::Input, [this] { BeginFrame(); });
    Platform::Current().onPause.Add(*this, [&scene](bool paused) { scene.Pause(paused); });
    Platform::Current().onQuit.Add(*this, [&scene] { scene.Quit(); });
}

void RawInput::BeginFrame()
{
    using Phase = RawTouch::Phase;
    // An ended touch stays in the list for the frame in which it ended, and goes at the start of
    // the next.
    std::erase_if(
        touches, [](const RawTouch& touch) { return touch.phase == Phase::Ended || touch.phase == Phase::Cancelled; });
    for (RawTouch& touch : touches) {
        touch.phase = Phase::Stationary;
        touch.delta = {};
    }
    events.clear();
    pressed.clear();
    // Must come before the new events are applied, so that a key pressed again now counts as a new
    // press.
    for (const int key : std::exchange(letGo, {})) keys.erase(key);
    pointerDelta = wheel = {};
    while (!waiting.empty() && !MustWait(waiting.front())) {
        events.push_back(std::move(waiting.front()));
        waiting.pop_front();
        Apply(events.back());
    }
}

// Lets a frame take at most one start or end of each touch number. If down, up and down of finger
// 0 are queued together, they are spread over three frames. Moves need not wait by themselves, but
// the loop stops at the first event that must, so the order is kept.
bool RawInput::MustWait(const RawEvent& event) const
{
    const auto* touch = std::get_if<TouchEvent>(&event);
    if (!touch || touch->phase == TouchPhase::Moved) return false;
    return std::ranges::any_of(events, [&](const RawEvent& earlier) {
        const auto* other = std::get_if<TouchEvent>(&earlier);
        return other && other->id == touch->id && other->phase != TouchPhase::Moved;
    });
}

void RawInput::Apply(const RawEvent& event)
{
    std::visit(
        [this](const auto& value) {
            using T = std::decay_t<decltype(value)>;
            // Only types with an Apply of their own may be listed here. Another one would be
            // converted back to a RawEvent and call this function without end.
            if constexpr (std::is_same_v<T, TouchEvent> || std::is_same_v<T, KeyEvent> || std::is_same_v<T, AppEvent>) {
                Apply(value);
            } else if constexpr (std::is_same_v<T, PointerEvent>) {
                pointerDelta += value.position - pointer;
                pointer = value.position;
            } else if constexpr (std::is_same_v<T, WheelEvent>) {
                wheel += value.steps;
                pointer = value.position;
            } else if constexpr (std::is_same_v<T, ControllersEvent>) {
                controllers = value.names;
            } else if constexpr (std::is_same_v<T, ControllerAxisEvent>) {
                // Axes beyond the six that are stored are ignored, which keeps the index within
                // the array.
                if (value.axis >= 0 && value.axis < 6) sticks[value.axis] = value.value;
            } else if constexpr (std::is_same_v<T, ControllerButtonEvent>) {
                if (value.down)
                    controllerButtons.insert(value.button);
                else
                    controllerButtons.erase(value.button);
            } else if constexpr (std::is_same_v<T, ResizeEvent>) {
                SetScreenSize({value.width, value.height});
            }
        },
        event);
}

void RawInput::Apply(const TouchEvent& event)
{
    using Phase = RawTouch::Phase;
    if (event.id < 0) {
        if (event.phase == TouchPhase::Began)
            mouseButtons.insert(event.id);
        else if (event.phase != TouchPhase::Moved)
            mouseButtons.erase(event.id);
    }
    // The right and middle buttons are recorded as held but do not make a touch.
    if (event.id < leftMouseButton) return;
    const int finger = FingerOf(event.id);
    auto touch = std::ranges::find(touches, finger, &RawTouch::finger);
    if (touch == touches.end()) {
        // A move or an end without a start is dropped, for example after the loss of focus removed
        // the touch.
        if (event.phase != TouchPhase::Began) return;
        touch = touches.insert(touches.end(), RawTouch{.position = event.position, .finger = finger});
    } else {
        // The delta adds up over the frame: from x = 10 to 14 and then to 20 gives 4 + 6 = 10.
        touch->delta += event.position - touch->position;
        touch->position = event.position;
        if (event.phase == TouchPhase::Began)
            *touch = {.position = event.position, .finger = finger};
        else if (event.phase == TouchPhase::Ended)
            touch->phase = Phase::Ended;
        else if (event.phase == TouchPhase::Cancelled)
            touch->phase = Phase::Cancelled;
        else if (touch->phase != Phase::Began)
            touch->phase = Phase::Moved;
    }
    // Other fingers do not move the pointer while the first one is down.
    if (touch == touches.begin()) pointer = event.position;
}

void RawInput::Apply(const KeyEvent& event)
{
    const int key = static_cast<int>(event.key);
    if (event.down) {
        // A key pressed again in the same frame must not be let go at the next one.
        letGo.erase(key);
        // Repeats of a held key find it in the set already and do not count as a new press.
        if (keys.insert(key).second) pressed.insert(key);
    } else if (pressed.contains(key)) {
        letGo.insert(key); // the key is held for at least one frame, however short the press
    } else {
        keys.erase(key);
    }
}

void RawInput::Apply(AppEvent event)
{
    switch (event) {
    case AppEvent::FocusGained:
        scene.Focus(true);
        break;
    case AppEvent::FocusLost: {
        // Keys and mouse buttons released while another program has the focus are never reported.
        keys.clear();
        const auto isMouse = [](const RawTouch& touch) { return touch.finger == FingerOf(leftMouseButton); };
        // Finger 0 may be a real finger, so it is removed only while the left button is held. This
        // has to be asked before the buttons are cleared.
        if (mouseButtons.contains(leftMouseButton)) std::erase_if(touches, isMouse);
        mouseButtons.clear();
        scene.Focus(false);
        Platform::Current().preferences.Save(); // when the player logs out, the desktop ends without a notice
        break;
    }
    case AppEvent::Paused:
        Platform::Current().Pause(true);
        break;
    case AppEvent::Resumed:
        Platform::Current().Pause(false);
        break;
    case AppEvent::Quit:
        Platform::Current().Quit();
        break;
    case AppEvent::LowMemory:
        Platform::Current().onLowMemory();
        break;
    }
}

bool RawInput::MouseWentDown(int button) const
{
    // Looks at the events because mouseButtons tells that a button is held, but not since when.
    return std::ranges::any_of(events, [button](const RawEvent& event) {
        const auto* touch = std::get_if<TouchEvent>(&event);
        return touch && touch->id == button && touch->phase == TouchPhase::Began;
    });
}

float RawInput::Stick(int axis) const
{
    constexpr float restless = 0.2f; // dead zone, since sticks never rest exactly in the middle
    // The caller must pass an axis from 0 to 5. A value of 0.2 itself already counts.
    return std::abs(sticks[axis]) < restless ? 0 : sticks[axis];
}

float RawInput::Axis(std::string_view name) const
{
    const auto keyed = [this](Key more, char moreLetter, Key less, char lessLetter) {
        const bool up = Held(more) || Held(static_cast<Key>(moreLetter)),
                   down = Held(less) || Held(static_cast<Key>(lessLetter));
        // Opposite keys held together cancel out to 0.
        return static_cast<float>(up) - static_cast<float>(down);
    };
    // Key and stick are added, so the sum is clamped: 1 + 0.5 gives 1.
    if (name == "Horizontal") return std::clamp(keyed(Key::Right, 'd', Key::Left, 'a') + Stick(0), -1.0f, 1.0f);
    if (name == "Vertical") return std::clamp(keyed(Key::Up, 'w', Key::Down, 's') + Stick(1), -1.0f, 1.0f);
    if (name == "Mouse X") return pointerDelta.x;
    if (name == "Mouse Y") return pointerDelta.y;
    if (name == "Mouse ScrollWheel") return wheel.y;
    return 0;
}

bool RawInput::Button(std::string_view name) const
{
    const auto found = buttonKeys.find(name);
    if (found == buttonKeys.end()) return false;
    const ButtonKeys& button = found->second;
    // The tests for 0 skip the devices that have no button under this name.
    return (button.key && keys.contains(button.key)) || (button.mouse && mouseButtons.contains(button.mouse)) ||
           controllerButtons.contains(button.controller);
}

} // namespace engine

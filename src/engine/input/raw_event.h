#pragma once
#include <glm/vec2.hpp>

#include <string>
#include <variant>
#include <vector>

namespace engine {

// What the device reports, in the order in which it happened. Positions are pixels from the lower left of the screen.

enum class TouchPhase { Began, Moved, Ended, Cancelled };

/// A finger or a pressed mouse button: fingers count from 0, the lowest free number first; -1, -2 and -3 are the left,
/// right and middle mouse button.
struct TouchEvent {
    int id = 0;
    TouchPhase phase = TouchPhase::Began;
    glm::vec2 position{0};
    double time = 0; // of the device's clock, in seconds; frames may get the touch much later
};

/// The mouse moved, with or without a button held.
struct PointerEvent {
    glm::vec2 position{0};
};

/// Steps of the wheel, up and right positive.
struct WheelEvent {
    glm::vec2 steps{0};
    glm::vec2 position{0};
};

/// Keys that have a character carry its code, letters as lower case; the others have numbers of their own.
enum class Key {
    None = 0,
    Backspace = 8,
    Tab = 9,
    Return = 13,
    Escape = 27, // also the device's back key
    Space = 32,
    Delete = 127,
    Keypad0 = 256,
    KeypadPeriod = 266,
    KeypadDivide = 267,
    KeypadMultiply = 268,
    KeypadMinus = 269,
    KeypadPlus = 270,
    KeypadEnter = 271,
    KeypadEquals = 272,
    Up = 273,
    Down = 274,
    Right = 275,
    Left = 276,
    Insert = 277,
    Home = 278,
    End = 279,
    PageUp = 280,
    PageDown = 281,
    F1 = 282, // up to F15 = 296
    RightShift = 303,
    LeftShift = 304,
    RightControl = 305,
    LeftControl = 306,
    RightAlt = 307,
    LeftAlt = 308,
    PrintScreen = 317,
    Menu = 319,
};

struct KeyEvent {
    Key key = Key::None;
    bool down = true;
    bool repeated = false; // repeated while the key is held down
    bool control = false;
    bool shift = false;
};

/// Finished text from the keyboard or the input method.
struct TextEvent {
    std::string text;
};

/// Text that the input method is still composing (Japanese, Chinese); empty when it ends.
struct CompositionEvent {
    std::string text;
};

/// The names of the game controllers that are now connected.
struct ControllersEvent {
    std::vector<std::string> names;
};

/// Sticks -1..1 (right and up positive): 0 and 1 the left one, 2 and 3 the right one; triggers 0..1: 4 and 5.
struct ControllerAxisEvent {
    int axis = 0;
    float value = 0;
};

/// Buttons from 0: the lower, right, left and upper one of the four under the right thumb, then the others.
struct ControllerButtonEvent {
    int button = 0;
    bool down = true;
};

/// Something happened to the client as a whole.
enum class AppEvent { FocusGained, FocusLost, Paused, Resumed, LowMemory, Quit };

struct ResizeEvent {
    int width = 0;
    int height = 0;
};

using RawEvent = std::variant<TouchEvent, PointerEvent, WheelEvent, KeyEvent, TextEvent, CompositionEvent,
    ControllersEvent, ControllerAxisEvent, ControllerButtonEvent, AppEvent, ResizeEvent>;

} // namespace engine

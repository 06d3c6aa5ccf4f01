#pragma once
#include "engine/graphics/shapes.h"
#include "engine/input/raw_event.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

class Graphics;

/// A window or picture that shows the client, with the input that the player gives there.
class Display {
public:
    virtual ~Display() = default;
    virtual Graphics& Device() = 0;
    /// The input since the last call.
    virtual std::vector<RawEvent> Events() = 0;
    /// Shows what has been drawn to the device's Screen().
    virtual void Show() = 0;

    /// Opens the keyboard for a text at this place of the screen, in pixels. The input method shows its suggestions
    /// there.
    virtual void BeginText(const Rect& place) = 0;
    virtual void EndText() = 0;
    /// Whether an on-screen keyboard covers a part of the picture.
    virtual bool KeyboardVisible() const = 0;

    /// Shows the game on the whole screen, or in its window again.
    virtual void FillScreen(bool) {}
};

struct WindowSettings {
    std::string title;
    int width = 1280;
    int height = 720;
    bool fullScreen = false;
};
/// Throws Error when there is no display, or none that can draw.
std::unique_ptr<Display> OpenWindow(const WindowSettings& settings);
/// A display in memory, without any input. Throws Error when the machine can't draw.
std::unique_ptr<Display> OpenPicture(int width, int height);

} // namespace engine

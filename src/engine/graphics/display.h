#pragma once
#include "engine/graphics/shapes.h"
#include "engine/input/raw_event.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

class Graphics;

/// Where the client shows itself, and where its player touches it.
class Display {
public:
    virtual ~Display() = default;
    virtual Graphics& Device() = 0;
    /// What happened since the last call.
    virtual std::vector<RawEvent> Events() = 0;
    /// Shows what has been drawn to the device's screen.
    virtual void Show() = 0;

    /// Opens the keyboard for a text at this place of the screen, in pixels; the input method shows its choices there.
    virtual void BeginText(const Rect& place) = 0;
    virtual void EndText() = 0;
    /// Whether an on-screen keyboard covers a part of the picture.
    virtual bool KeyboardVisible() const = 0;
};

struct WindowSettings {
    std::string title;
    int width = 1280;
    int height = 720;
    bool fullScreen = false;
};
/// Throws Error when there is no display, or none that can draw.
std::unique_ptr<Display> OpenWindow(const WindowSettings& settings);
/// Draws into memory; nothing ever happens there. Throws Error when the machine can't draw.
std::unique_ptr<Display> OpenPicture(int width, int height);

} // namespace engine

#pragma once
#include "engine/input/raw_event.h"
#include "engine/math.h"
#include "engine/scene.h"

#include <deque>
#include <set>
#include <string_view>

namespace engine {

/// A finger on the screen during this frame. On a desktop the left mouse button counts as one.
struct RawTouch {
    enum class Phase { Began, Moved, Stationary, Ended, Cancelled };
    Vec2 position{0}; // pixels from the lower left
    Vec2 delta{0};    // since the last frame
    int finger = 0;
    Phase phase = Phase::Began;
};

/// What the player does with the device, frame by frame. The game loop posts the window's events here, and tests their
/// own.
class RawInput : public SceneService, public Tracked {
public:
    explicit RawInput(Scene& scene);

    /// Takes effect at the next frame. A finger that goes down and up within one frame goes up in the next one, and all
    /// later events wait with it, so that no caller misses the tap.
    void Post(RawEvent event) { waiting.push_back(std::move(event)); }
    /// This frame's events in their order.
    const std::vector<RawEvent>& Events() const { return events; }

    const std::vector<RawTouch>& Touches() const { return touches; }
    /// The position of the first finger, or of the mouse.
    Vec2 Pointer() const { return pointer; }

    bool Held(Key key) const { return keys.contains(static_cast<int>(key)); }
    bool WentDown(Key key) const { return pressed.contains(static_cast<int>(key)); }
    /// Whether a mouse button is held: -1 is the left, -2 the right, -3 the middle one.
    bool MouseHeld(int button) const { return mouseButtons.contains(button); }
    bool MouseWentDown(int button) const;

    /// The value of an axis: "Horizontal" and "Vertical" (arrow keys, letters or the left stick), "Mouse X", "Mouse Y"
    /// or "Mouse ScrollWheel". 0 for other names.
    float Axis(std::string_view name) const;
    /// Whether this button is held: "Fire1", "Fire2", "Fire3", "Jump", "Submit", "Cancel", "Pause", "ButtonA",
    /// "ButtonB", "ButtonX", "ButtonY", "LeftShoulder" or "RightShoulder".
    bool Button(std::string_view name) const;
    const std::vector<std::string>& Controllers() const { return controllers; }

private:
    void BeginFrame();
    bool MustWait(const RawEvent& event) const;
    void Apply(const RawEvent& event);
    void Apply(const TouchEvent& touch);
    void Apply(const KeyEvent& key);
    void Apply(AppEvent event);
    float Stick(int axis) const;

    Scene& scene;
    std::deque<RawEvent> waiting;
    std::vector<RawEvent> events;
    std::vector<RawTouch> touches;
    Vec2 pointer{0}, pointerDelta{0}, wheel{0};
    std::set<int> keys, pressed, letGo, mouseButtons, controllerButtons;
    std::vector<std::string> controllers;
    float sticks[6] = {};
};

} // namespace engine

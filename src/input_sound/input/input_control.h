#pragma once
#include "core/common.h"
#include "engine/component.h"
#include "engine/event.h"
#include "engine/math.h"

namespace engine {
struct Touch;
}

namespace yondel {

/// Reports the player's touches on the screen to the game. Each event passes the touched object of the interface, or
/// null if the touch belongs to the world behind it. Positions are pixels from the lower left.
class InputControl : public Tracked {
public:
    /// The input control; null until makeInstance is first called.
    static InputControl* GetInstance() { return instance.get(); }
    static InputControl& makeInstance();
    static void deleteInstance() { instance.reset(); }

    // passes the object, whether it was pressed or released, and the position
    Event<SceneObject*, bool, Vec2> ScreenPressed;
    Event<SceneObject*, Vec2> ScreenTapped;
    /// Passes the object on which the drag began, the one now under the touch, the movement since the last step, and
    /// the position.
    Event<SceneObject*, SceneObject*, Vec2, Vec2> ScreenDragged;
    Event<SceneObject*, SceneObject*, Vec2, Vec2, const Touch&> ScreenDraggedAnything; // also passes the touch
    /// If this has handlers, drags with the right mouse button are reported here instead of to ScreenDragged.
    Event<SceneObject*, SceneObject*, Vec2, Vec2> ScreenDraggedMouseRightButton;
    Event<SceneObject*, SceneObject*> ScreenDragEnd;
    Event<SceneObject*, Vec2, Vec2> ScreenPinched; // passes the positions of two fingers
    Event<SceneObject*, float> ScreenScrolled;

    enum class EventType { Pressed, Tapped, Dragged, DragEnd, Pinched, Scrolled };
    /// An event is only reported if all validators return true. A validator is removed with its owner.
    using InputValidator = std::function<bool(EventType, Vec2)>;
    void AddValidator(const Tracked& owner, InputValidator validator);
    void RemoveValidator(const Tracked& owner);
    bool Validate(EventType type, Vec2 position) const;
    /// If true, no event is reported.
    bool Pause = false;
    static bool IsInScreen(Vec2 position);

    /// Call this in every frame. It applies the player's setting for the mouse wheel's speed.
    void InputUpdate();
    /// Does nothing, since the field reads the virtual stick itself.
    void SetInputVelocity(float, float) {}

    void OnScreenPressed(SceneObject* object, bool pressed, Vec2 position);
    void OnScreenTapped(SceneObject* object, Vec2 position);
    void OnScreenDragged(SceneObject* start, SceneObject* hovered, Vec2 delta, Vec2 position, bool isRightButton);
    void OnScreenDraggedAnything(
        SceneObject* start, SceneObject* hovered, Vec2 delta, Vec2 position, const Touch& touch);
    void OnScreenDragEnd(SceneObject* start, SceneObject* hovered, Vec2 position);
    void OnScreenScrolled(float delta, Vec2 position, SceneObject* object);
    void OnScreenPinched(SceneObject* start, Vec2 first, Vec2 second);

private:
    bool Passes(EventType type, Vec2 position) const { return Validate(type, position) && IsInScreen(position); }
    static inline std::unique_ptr<InputControl> instance;
    struct Validator {
        std::weak_ptr<const void> owner;
        InputValidator validate;
    };
    std::vector<Validator> validators;
};

/// Passes the touches of its scene on to InputControl. While it is enabled, it also gets touches that hit no widget.
class ScreenInputController : public Component {
public:
    void OnCreate() override { InputControl::makeInstance(); }
    void OnEnable() override;
    void OnDisable() override;

private:
    static constexpr int TOUCH_COUNT = 2;
    void OnPress(SceneObject* object, bool pressed);
    void OnClick(SceneObject* object);
    void OnDrag(SceneObject* object, Vec2 delta);
    void OnDragEnd(SceneObject* object);
    void OnScroll(SceneObject* object, float delta);
    SceneObject* Widget(SceneObject* hit) const { return hit == &object ? nullptr : hit; }
    Vec2 cachePosies[TOUCH_COUNT] = {Vec2(0), Vec2(0)}; // the last positions, for fingers that aren't found
};

/// Reads the device's input axes by name. The mouse wheel follows the player's setting for its speed.
namespace MyInput {
float GetAxis(std::string_view axisName);
}

/// Reads the sticks and buttons of a game controller while one is connected.
class InputWrapper : public Component {
public:
    static inline bool Paused = false;
    static inline bool AxisLocked = false;
    static float GetAxis(std::string_view name);
    static bool GetButton(std::string_view name);

    void OnStart() override;

private:
    Routine CheckForControllers();
    static inline bool enableController = false;
};

/// The names of the input axes.
namespace InputName {
inline constexpr std::string_view Horizontal = "Horizontal", Vertical = "Vertical", Fire1 = "Fire1", Fire2 = "Fire2",
                                  Fire3 = "Fire3", Jump = "Jump", MouseX = "Mouse X", MouseY = "Mouse Y",
                                  MouseScrollWheel = "Mouse ScrollWheel", Submit = "Submit", Cancel = "Cancel";
inline constexpr std::string_view names[] = {Horizontal, Vertical, Fire1, Fire2, Fire3, Jump, MouseX, MouseY,
    MouseScrollWheel, Horizontal, Vertical, Fire1, Fire2, Fire3, Jump, Submit, Submit, Cancel};
} // namespace InputName

} // namespace yondel

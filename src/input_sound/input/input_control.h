#pragma once
#include "core/common.h"
#include "engine/component.h"
#include "engine/event.h"
#include "engine/math.h"

namespace engine {
struct Touch;
}

namespace yondel {

/// Where the game learns what the player did on the screen. Each event tells the object of the interface that was
/// touched, or none when the touch belongs to the world behind it. Positions are pixels from the lower left.
class InputControl : public Tracked {
public:
    /// None before the first one is made; then it stays for good.
    static InputControl* GetInstance() { return instance.get(); }
    static InputControl& makeInstance();
    static void deleteInstance() { instance.reset(); }

    Event<SceneObject*, bool, Vec2> ScreenPressed; // the object, down or up
    Event<SceneObject*, Vec2> ScreenTapped;
    /// The object on which the drag began, the one now under the touch, the way since the last step.
    Event<SceneObject*, SceneObject*, Vec2, Vec2> ScreenDragged;
    Event<SceneObject*, SceneObject*, Vec2, Vec2, const Touch&> ScreenDraggedAnything; // every step of every drag
    /// With subscribers, drags of the right mouse button come here and not to ScreenDragged.
    Event<SceneObject*, SceneObject*, Vec2, Vec2> ScreenDraggedMouseRightButton;
    Event<SceneObject*, SceneObject*> ScreenDragEnd;
    Event<SceneObject*, Vec2, Vec2> ScreenPinched; // two fingers
    Event<SceneObject*, float> ScreenScrolled;

    enum class EventType { Pressed, Tapped, Dragged, DragEnd, Pinched, Scrolled };
    /// An event happens only when every validator says so. A validator lasts as long as its owner.
    using InputValidator = std::function<bool(EventType, Vec2)>;
    void AddValidator(const Tracked& owner, InputValidator validator);
    void RemoveValidator(const Tracked& owner);
    bool Validate(EventType type, Vec2 position) const;
    /// While set, nothing is told at all.
    bool Pause = false;
    static bool IsInScreen(Vec2 position);

    /// Each frame. The wheel turns as fast as the player of a computer has set it.
    void InputUpdate();
    /// Of the virtual stick; the field reads the stick itself.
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

/// Hands the touches of its scene to InputControl. While it is enabled, it gets what hits no widget.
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
    Vec2 cachePosies[TOUCH_COUNT] = {Vec2(0), Vec2(0)}; // kept when a finger is not found
};

/// The device's named axes. On a computer the wheel turns as fast as the player has set it.
namespace MyInput {
float GetAxis(std::string_view axisName);
}

/// Sticks and buttons of a game controller, for as long as one is connected.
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

/*
 * Carries touches from TouchInput to the game's handlers. While enabled, ScreenInputController
 * listens to TouchInput, turns a hit on its own object into null and calls the OnScreen methods of
 * the single InputControl. These ask the validators, some also check the screen's bounds, and then
 * they fire the matching event. InputUpdate has to run before a changed wheel setting takes
 * effect. Apart from this path, MyInput and InputWrapper read axes and buttons from RawInput by
 * name.
 */
#include "input_sound/input/input_control.h"

#include "core/platform/platform_configs.h"
#include "core/settings/game_config.h"
#include "engine/input/raw_input.h"
#include "engine/screen.h"
#include "engine/ui/touch.h"
#include "input_sound/input/key_input.h"

#include <algorithm>

namespace yondel {

InputControl& InputControl::makeInstance()
{
    if (!instance) instance = std::make_unique<InputControl>();
    return *instance;
}

// Keeps only a weak reference to the owner's life, so the validator no longer counts once the
// owner is gone.
void InputControl::AddValidator(const Tracked& owner, InputValidator validator)
{
    validators.push_back({owner.Life(), std::move(validator)});
}

// Drops all validators of this owner and, in passing, those whose owners are gone, which Validate
// merely skips.
void InputControl::RemoveValidator(const Tracked& owner)
{
    const auto life = owner.Life().lock();
    std::erase_if(validators,
        [&](const Validator& validator) { return validator.owner.expired() || validator.owner.lock() == life; });
}

bool InputControl::Validate(EventType type, Vec2 position) const
{
    if (Pause) return false;
    const auto asked = validators; // a copy, because a validator may remove itself
    // The first refusal ends the search, so later validators may not be asked. With no validators
    // the result is true. The owner's life is checked at each turn, since an earlier validator may
    // have destroyed it.
    return std::ranges::all_of(asked,
        [&](const Validator& validator) { return validator.owner.expired() || validator.validate(type, position); });
}

bool InputControl::IsInScreen(Vec2 position)
{
    const Vec2 screen = ScreenSize();
    // The borders count as inside, so a release that was clamped onto them passes.
    return position.x >= 0 && position.x <= screen.x && position.y >= 0 && position.y <= screen.y;
}

void InputControl::InputUpdate()
{
    KeyInputTransfer::Instance();
    constexpr float usual = 4; // MouseScrollWheelScaleFactor() while the player hasn't changed the setting
    // A factor of 4 gives speed 1 and a factor of 12 gives 3. Other platforms ignore the setting.
    TouchInput::Get().wheelSpeed =
        PlatformConfigs::EnablePCInput() ? Config::GetGameConfig().MouseScrollWheelScaleFactor() / usual : 1;
}

// Clamping comes before the check: on a screen 1080 high, a release at y 5540 is reported at 1080,
// while a press there is dropped.
void InputControl::OnScreenPressed(SceneObject* object, bool pressed, Vec2 position)
{
    // A mouse button may be released outside the window. Handlers that got the press must also get the release.
    if (!pressed) position = glm::clamp(position, Vec2(0), Vec2(ScreenSize()));
    if (Passes(EventType::Pressed, position)) ScreenPressed(object, pressed, position);
}

void InputControl::OnScreenTapped(SceneObject* object, Vec2 position)
{
    if (Passes(EventType::Tapped, position)) ScreenTapped(object, position);
}

void InputControl::OnScreenDragged(
    SceneObject* start, SceneObject* hovered, Vec2 delta, Vec2 position, bool isRightButton)
{
    if (!Passes(EventType::Dragged, position)) return;
    // Chosen anew at each step, so a handler added during a drag gets the rest of it.
    const bool apart = isRightButton && !ScreenDraggedMouseRightButton.Empty();
    (apart ? ScreenDraggedMouseRightButton : ScreenDragged)(start, hovered, delta, position);
}

// Also gets the steps of pinches. In a plain drag the validators are asked twice per step with the
// same type and position, so they must not count their calls.
void InputControl::OnScreenDraggedAnything(
    SceneObject* start, SceneObject* hovered, Vec2 delta, Vec2 position, const Touch& touch)
{
    if (Passes(EventType::Dragged, position)) ScreenDraggedAnything(start, hovered, delta, position, touch);
}

void InputControl::OnScreenDragEnd(SceneObject* start, SceneObject* hovered, Vec2 position)
{
    // Not checked against the screen: handlers that saw the drag must learn of its end wherever
    // the finger is.
    if (Validate(EventType::DragEnd, position)) ScreenDragEnd(start, hovered);
}

void InputControl::OnScreenScrolled(float delta, Vec2 position, SceneObject* object)
{
    if (Validate(EventType::Scrolled, position)) ScreenScrolled(object, delta);
}

void InputControl::OnScreenPinched(SceneObject* start, Vec2 first, Vec2 second)
{
    // Each finger is validated separately, and one that is refused or off the screen drops the
    // whole step.
    if (Validate(EventType::Pinched, first) && Validate(EventType::Pinched, second) && IsInScreen(first) &&
        IsInScreen(second))
        ScreenPinched(start, first, second);
}

void ScreenInputController::OnEnable()
{
    auto& touches = TouchInput::Get();
    // Touches that hit no widget now arrive with this object as their target. The controller
    // enabled last takes this role over.
    touches.fallThrough = &object;
    touches.pressed.Add<&ScreenInputController::OnPress>(*this);
    touches.clicked.Add<&ScreenInputController::OnClick>(*this);
    touches.dragged.Add<&ScreenInputController::OnDrag>(*this);
    touches.dragEnded.Add<&ScreenInputController::OnDragEnd>(*this);
    touches.scrolled.Add<&ScreenInputController::OnScroll>(*this);
}

void ScreenInputController::OnDisable()
{
    auto& touches = TouchInput::Get();
    // The next scene's controller may have taken over already.
    if (touches.fallThrough == &object) touches.fallThrough = nullptr;
    touches.pressed.RemoveAll(*this);
    touches.clicked.RemoveAll(*this);
    touches.dragged.RemoveAll(*this);
    touches.dragEnded.RemoveAll(*this);
    touches.scrolled.RemoveAll(*this);
}

void ScreenInputController::OnPress(SceneObject* hit, bool pressed)
{
    InputControl::makeInstance().OnScreenPressed(Widget(hit), pressed, TouchInput::Get().LastPosition());
}

void ScreenInputController::OnClick(SceneObject* hit)
{
    InputControl::makeInstance().OnScreenTapped(Widget(hit), TouchInput::Get().LastPosition());
}

// Relies on being called during a touch event, when Current() is the touch that moved.
void ScreenInputController::OnDrag(SceneObject* start, Vec2 delta)
{
    const auto& touches = TouchInput::Get();
    const Touch& touch = *touches.Current();
    auto& control = InputControl::makeInstance();
    start = Widget(start);
    SceneObject* hovered = Widget(touch.hovered.Get());
    if (touches.UsedScheme() != TouchInput::Scheme::Mouse && touches.DragCount() >= TOUCH_COUNT) {
        auto fingers = touches.Down();
        // Sorting by id keeps first and second the same from step to step. Further fingers are
        // left out.
        std::ranges::sort(fingers, {}, &Touch::id);
        for (std::size_t i = 0; i < fingers.size() && i < TOUCH_COUNT; ++i) cachePosies[i] = fingers[i]->position;
        control.OnScreenPinched(start, cachePosies[0], cachePosies[1]);
    } else {
        constexpr int rightButton = -2;
        control.OnScreenDragged(start, hovered, delta, touch.position, touch.id == rightButton);
    }
    control.OnScreenDraggedAnything(start, hovered, delta, touch.position, touch);
}

void ScreenInputController::OnDragEnd(SceneObject* start)
{
    const Touch& touch = *TouchInput::Get().Current();
    InputControl::makeInstance().OnScreenDragEnd(Widget(start), Widget(touch.hovered.Get()), touch.position);
}

void ScreenInputController::OnScroll(SceneObject* hit, float delta)
{
    const Vec2 position = TouchInput::Get().LastPosition();
    // OnScreenScrolled doesn't check the position itself, so steps outside the screen have to stop
    // here.
    if (InputControl::IsInScreen(position)) InputControl::makeInstance().OnScreenScrolled(delta, position, Widget(hit));
}

float MyInput::GetAxis(std::string_view axisName)
{
    const float value = Scene::Current().Service<RawInput>().Axis(axisName);
    const bool scaled = axisName == InputName::MouseScrollWheel && PlatformConfigs::EnablePCInput();
    // Uses the whole factor, unlike InputUpdate, which divides it by 4: at a factor of 4, an axis
    // value of 0.1 becomes 0.4.
    return scaled ? value * Config::GetGameConfig().MouseScrollWheelScaleFactor() : value;
}

float InputWrapper::GetAxis(std::string_view name)
{
    return enableController && !AxisLocked ? Scene::Current().Service<RawInput>().Axis(name) : 0;
}

// AxisLocked holds back only the axes; buttons stay readable.
bool InputWrapper::GetButton(std::string_view name)
{
    return enableController && Scene::Current().Service<RawInput>().Button(name);
}

void InputWrapper::OnStart() { StartRoutine(CheckForControllers()); }

// Looks for controllers once a second, so a new one is noticed with a delay of up to that long.
// The result is static: GetAxis returns 0 and GetButton false until a check has found a
// controller.
Routine InputWrapper::CheckForControllers()
{
    for (;;) {
        enableController = !object.GetScene().Service<RawInput>().Controllers().empty();
        co_await Seconds(1);
    }
}

} // namespace yondel

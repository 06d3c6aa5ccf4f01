#include "engine/ui/touch.h"

#include "engine/input/raw_input.h"
#include "engine/log.h"
#include "engine/ui/ui_screen.h"

#include <algorithm>
#include <functional>

namespace engine {
namespace {
constexpr double doubleClickSeconds = 0.35;
constexpr double noticeSeconds = 1; // by then players have noticed that what they tap is no longer the same

/// Whether an object belongs to a part of the interface. `fallThrough`, which gets the touches that hit no widget, may
/// be the parent of all windows, but here they don't belong to it.
bool IsIn(const SceneObject& part, const SceneObject& object, const Ref<SceneObject>& fallThrough)
{
    return &part == fallThrough.Get() ? &object == &part : object.transform.IsBelow(part.transform);
}
} // namespace

TouchInput::TouchInput(Scene& scene) : scene(scene)
{
    scene.Service<RawInput>(); // created first, so that it reads the device before this service uses its input
    scene.AddStep(FrameStep::Input, [this] { BeginFrame(); });
}

template <class... A>
void TouchInput::Tell(SceneObject* object, void (TouchListener::*notice)(A...), std::type_identity_t<A>... arguments)
{
    if (!object || !object->Active()) return;
    std::vector<Ref<Component>> told;
    for (Component* component : object->Components()) {
        if (dynamic_cast<TouchListener*>(component)) told.emplace_back(component);
    }
    for (const auto& component : told) {
        if (component)
            Guard(component->Type().name,
                [&] { (dynamic_cast<TouchListener*>(component.Get())->*notice)(arguments...); });
    }
}

SceneObject* TouchInput::Under(Vec2 position)
{
    if (SceneObject* hit = scene.Service<UIScreen>().Hit(position)) return hit;
    return fallThrough.Get();
}

const Touch* TouchInput::Find(int id) const
{
    const auto found = std::ranges::find(touches, id, &Touch::id);
    return found == touches.end() ? nullptr : &*found;
}

std::vector<const Touch*> TouchInput::Down() const
{
    std::vector<const Touch*> down;
    for (const Touch& touch : touches) {
        if (touch.down) down.push_back(&touch);
    }
    return down;
}

int TouchInput::DragCount() const { return static_cast<int>(std::ranges::count_if(touches, &Touch::dragging)); }

void TouchInput::ForgetAll()
{
    const auto before = current;
    for (Touch& touch : touches) {
        current = &touch;
        if (touch.down) Release(touch, true);
        touch.mayClick = false; // this may be called while a finger is being lifted, which must not click
        touch.pressed = touch.dragged = nullptr;
    }
    current = before;
}

void TouchInput::LetGo(const Transform& part)
{
    const auto before = current;
    for (Touch& touch : touches) {
        if (!touch.down || !touch.pressed || !touch.pressed->transform.IsBelow(part)) continue;
        current = &touch;
        Release(touch, true);
    }
    current = before;
    if (selected && selected->transform.IsBelow(part)) Select(nullptr);
}

void TouchInput::Select(SceneObject* object)
{
    if (object == selected) return;
    SceneObject* before = selected.Get();
    selected = object;
    Tell(before, &TouchListener::OnSelect, false);
    if (selected == object) Tell(object, &TouchListener::OnSelect, true);
}

void TouchInput::BeginFrame()
{
    // What appears during a long frame is seen only after it, so that time doesn't count. Where all frames are long, it
    // does: otherwise a slow device would ignore all taps of a player who doesn't pause.
    const float unseen = std::max(0.0f, scene.time.realDelta - std::max(0.1f, scene.time.smoothDelta));
    for (NewPart& part : newParts) {
        part.appeared += unseen;
        part.takesTapsFrom += unseen;
    }
    const std::vector<RawEvent> events = scene.Service<RawInput>().Events();
    for (const RawEvent& event : events) {
        const auto* key = std::get_if<KeyEvent>(&event);
        const auto* button = std::get_if<ControllerButtonEvent>(&event);
        if ((key && key->down && !key->repeated) || (button && button->down)) {
            playerRequestUntil = scene.time.frame;
            // Like a tap in another place, a key that follows a tap is meant for what the tap has opened.
            if (lastTap.time >= 0) std::erase_if(newParts, std::mem_fn(&NewPart::takesTapsInNewPlace));
            lastTap = {};
        }
        if (const auto* touch = std::get_if<TouchEvent>(&event))
            Handle(*touch);
        else if (const auto* wheel = std::get_if<WheelEvent>(&event))
            Handle(*wheel);
        else if (const auto* pointer = std::get_if<PointerEvent>(&event))
            Hover(pointer->position);
    }
}

void TouchInput::Hover(Vec2 position)
{
    scheme = Scheme::Mouse;
    lastPosition = position;
    SceneObject* under = scene.Service<UIScreen>().Hit(position);
    if (under == hovered) return;
    SceneObject* before = hovered.Get();
    hovered = under;
    Tell(before, &TouchListener::OnHover, false);
    Tell(under, &TouchListener::OnHover, true);
}

void TouchInput::Handle(const WheelEvent& event)
{
    lastPosition = event.position;
    SceneObject* under = Under(event.position);
    const float steps = event.steps.y * wheelSpeed;
    scrolled(under, steps);
    Tell(under, &TouchListener::OnScroll, steps);
}

void TouchInput::Handle(const TouchEvent& event)
{
    auto found = std::ranges::find(touches, event.id, &Touch::id);
    if (found == touches.end()) {
        if (event.phase != TouchPhase::Began) return;
        found = touches.insert(touches.end(), Touch{.id = event.id});
    }
    Touch& touch = *found;
    scheme = event.id < 0 ? Scheme::Mouse : Scheme::Touch;
    lastPosition = event.position;
    touch.delta = event.phase == TouchPhase::Began ? Vec2(0) : event.position - touch.position;
    touch.position = event.position;
    current = &touch;
    if (event.phase == TouchPhase::Began) {
        Press(touch, event.time);
    } else if (touch.down) {
        if (touch.delta != Vec2(0)) Move(touch);
        if (event.phase != TouchPhase::Moved) Release(touch, event.phase == TouchPhase::Cancelled);
    }
    current = nullptr;
}

/// Whether a tap here, at this time of the device's clock, must be ignored, because the player meant what was there
/// before.
bool TouchInput::IsTooQuick(Vec2 position, double time)
{
    constexpr float near = 60;                // units; the second touch of a double tap is rarely further off
    constexpr double doubleTapSeconds = 0.22; // from touch to touch; players who mean two taps are slower
    const float way = glm::distance(position, lastTap.position) * scene.Service<UIScreen>().UnitsPerPixel();
    if (SceneObject* under = Under(position); under && IsTooQuickFor(*under, way >= near)) return true;
    // If the first touch of a double tap has closed or changed something, the second one hits something else.
    const bool isDoubleTap = way < near && time - lastTap.time < doubleTapSeconds;
    return isDoubleTap && Under(lastTap.position) != lastTap.on;
}

void TouchInput::IgnoreQuickTapsUnlessRequested(const SceneObject& part)
{
    if (!IsPlayerRequest()) Introduce({.part = &part, .isUnrequested = true});
}

void TouchInput::IgnoreRepeatedTaps(const SceneObject& part)
{
    // `fallThrough` was there before: only what covered it has gone.
    Introduce({.part = &part, .takesTapsInNewPlace = IsPlayerRequest() || &part == fallThrough.Get()});
}

void TouchInput::Introduce(NewPart part)
{
    const double now = scene.time.realNow;
    std::erase_if(
        newParts, [&](const NewPart& other) { return other.part == part.part || other.takesTapsFrom <= now; });
    part.appeared = now;
    part.takesTapsFrom = now + doubleClickSeconds;
    newParts.push_back(part);
    for (Touch& touch : touches) { // the player put the finger down on what was there before
        if (touch.pressed && IsIn(*part.part, *touch.pressed, fallThrough)) touch.mayClick = false;
    }
}

bool TouchInput::IsTooQuickFor(const SceneObject& object, bool isInNewPlace)
{
    const double now = scene.time.realNow;
    bool isTooQuick = false;
    for (NewPart& part : newParts) {
        if (!part.part || part.takesTapsFrom <= now || !IsIn(*part.part, object, fallThrough) ||
            (isInNewPlace && part.takesTapsInNewPlace))
            continue;
        part.takesTapsFrom = now + doubleClickSeconds; // the next tap doesn't count either if it comes as quickly
        if (!part.needsPause) part.takesTapsFrom = std::min(part.takesTapsFrom, part.appeared + noticeSeconds);
        isTooQuick = true;
    }
    return isTooQuick;
}

void TouchInput::ContinuePlayerRequest()
{
    playerRequestUntil = scene.time.frame + 1;
    std::erase_if(newParts, // forgets the unrequested parts that have appeared earlier in this frame
        [this](const NewPart& part) { return part.isUnrequested && part.appeared >= scene.time.realNow; });
}

void TouchInput::ForgetLastTap(const SceneObject* part)
{
    lastTap = {};
    std::erase_if(
        newParts, [&](const NewPart& other) { return !part || !other.part || IsIn(*other.part, *part, fallThrough); });
}

void TouchInput::Press(Touch& touch, double time)
{
    touch.total = Vec2(0);
    touch.down = true;
    touch.mayClick = !IsTooQuick(touch.position, time);
    touch.dragging = false;
    SceneObject* under = Under(touch.position);
    if (touch.mayClick) lastTap = {.on = under, .position = touch.position, .time = time};
    touch.pressed = touch.hovered = under;
    touch.dragged = nullptr;
    Select(under);
    pressed(under, true);
    Tell(touch.pressed.Get(), &TouchListener::OnPress, true);
}

void TouchInput::Move(Touch& touch)
{
    const bool mouse = touch.id < 0;
    touch.total += touch.delta;
    const float way = glm::length(touch.total);
    if (way > (mouse ? thresholds.mouseClick : thresholds.touchClick)) touch.mayClick = false;
    SceneObject* under = Under(touch.position);
    SceneObject* left = touch.hovered.Get();
    touch.hovered = under;
    if (!touch.dragging) {
        if (way < (mouse ? thresholds.mouseDrag : thresholds.touchDrag)) return;
        touch.dragging = true;
        touch.dragged = touch.pressed;
        touch.delta = touch.total;
        Tell(touch.dragged.Get(), &TouchListener::OnDragStart);
        left = nullptr;
    }
    if (under != left && touch.dragged) {
        Tell(left, &TouchListener::OnDragOut, *touch.dragged);
        if (touch.dragged) Tell(under, &TouchListener::OnDragOver, *touch.dragged);
    }
    dragged(touch.dragged.Get(), touch.delta);
    Tell(touch.dragged.Get(), &TouchListener::OnDrag, touch.delta);
}

void TouchInput::Release(Touch& touch, bool cancelled)
{
    SceneObject* object = touch.pressed.Get();
    touch.down = false;
    if (touch.dragging) {
        touch.dragging = false;
        if (touch.dragged) Tell(touch.hovered.Get(), &TouchListener::OnDragOut, *touch.dragged);
        dragEnded(touch.dragged.Get());
        Tell(touch.dragged.Get(), &TouchListener::OnDragEnd);
    }
    object = touch.pressed.Get();
    pressed(object, false);
    Tell(object, &TouchListener::OnPress, false);
    object = touch.pressed.Get();
    touch.pressed = touch.dragged = nullptr;
    if (cancelled || !touch.mayClick || !object || !object->Active() || Under(touch.position) != object) return;
    const Ref<SceneObject> clickedObject(object);
    clicked(object);
    Tell(clickedObject.Get(), &TouchListener::OnClick);
    const double now = scene.time.realNow;
    if (clickedObject && touch.lastClicked == clickedObject && now - touch.clickTime < doubleClickSeconds) {
        touch.clickTime = -1;
        Tell(clickedObject.Get(), &TouchListener::OnDoubleClick);
    } else {
        touch.clickTime = now;
    }
    touch.lastClicked = clickedObject;
}

} // namespace engine

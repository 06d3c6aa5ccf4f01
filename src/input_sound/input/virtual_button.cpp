/*
 * Decides in each frame whether a finger holds the rectangle. A free button takes only a finger
 * that comes down inside it, then follows that one until it lifts or slides out. While input is
 * enabled, OnUpdate ends in either ButtonPress or ButtonRelease, which is why the flags for a
 * fresh press or release last one frame.
 */
#include "input_sound/input/virtual_button.h"

#include <algorithm>

namespace yondel {

bool VirtualButton::IsHit(Vec2 position) const
{
    if (!OnCurrentLayer() || !TouchEnable) return false;
    const Vec4& area = HitRect;
    const Vec2 inside = position - Vec2(transform.Position()) - Vec2(area.x, area.y);
    // The left and bottom edges belong to the button, the others don't: with a width of 100, an x
    // of 0 hits and 100 misses.
    return inside.x >= 0 && inside.y >= 0 && inside.x < area.z && inside.y < area.w;
}

const TouchPanel::TouchInfo* VirtualButton::HitByNewTouch() const
{
    const auto& touches = Touches();
    const auto found = std::ranges::find_if(touches, [this](const TouchInfo& touch) {
        return touch.phase == RawTouch::Phase::Began && IsHit(GetScreenTouchPos(touch.position));
    });
    return found == touches.end() ? nullptr : &*found;
}

void VirtualButton::OnUpdate()
{
    if (!enableInput) return;
    if (press) {
        const TouchInfo* touch = IsTouch(fingerId) ? FindFinger(fingerId) : nullptr;
        // Set before the release, so that IsButtonAndFingerUp can tell a lifted finger from one
        // that slid off.
        touchType = touch ? TouchType::Touched : TouchType::TouchNot;
        if (touch && IsHit(GetScreenTouchPos(touch->position))) return ButtonPress();
        ButtonRelease();
        fingerId = -1;
    } else if (const TouchInfo* touch = HitByNewTouch()) {
        ButtonPress();
        fingerId = touch->finger;
    } else {
        ButtonRelease();
        fingerId = -1;
    }
}

void VirtualButton::ButtonPress()
{
    pressJust = !press;
    releaseJust = false;
    press = true;
    if (pressJust) {
        touchType = TouchType::TouchJust;
        // A toggle changes with each new press: the first checks it, the second unchecks it. A
        // checked radio button ignores further presses until SetChecked(false).
        if (buttonType == ButtonType::Toggle && checked)
            OnButtonUp();
        else if (buttonType != ButtonType::Radio || !checked)
            OnButtonDown();
    }
    if (buttonType != ButtonType::Toggle || checked) OnButtonPress();
}

void VirtualButton::ButtonRelease()
{
    releaseJust = press;
    press = pressJust = false;
    if (buttonType != ButtonType::Default) return; // the other types keep the state that the press gave them
    if (releaseJust) OnButtonUp();
    OnButtonRelease();
}

void VirtualButton::OnButtonDown()
{
    checked = true;
    if (OnPressCallback) OnPressCallback(*this);
}

void VirtualButton::OnButtonUp()
{
    checked = false;
    if (OnReleaseCallback) OnReleaseCallback(*this);
}

} // namespace yondel

/*
 * Follows one finger and turns its slide into a vector no longer than DragRadius. In VirtualStick,
 * OnUpdate picks the finger, ButtonPress and ButtonRelease keep the state, and GetCenter and
 * GetPos give the result. UIVirtualStick and AnimationStick build on this and show the vector by
 * moving stickTarget or the object itself.
 */
#include "input_sound/input/virtual_stick.h"

#include "engine/physics/physics.h"
#include "engine/screen.h"
#include "engine/ui/ui_screen.h"

#include <algorithm>

namespace yondel {
namespace {
Vec2 Shortened(Vec2 way, float longest)
{
    const float length = glm::length(way);
    // Keeps the direction: (30, 40) has the length 50, so a limit of 25 gives (15, 20).
    return length > longest ? way * (longest / length) : way;
}
} // namespace

void VirtualStick::OnStart()
{
    TouchPanel::OnStart();
    baseCenterPos = transform.LocalPosition();
}

void VirtualStick::OnUpdate()
{
    if (!enableInput) return;
    const TouchInfo* holding = nullptr;
    if (press) {
        // The stick is let go when the finger lifts, leaves HitRadius or the layer is no longer
        // current.
        if (const TouchInfo* touch = IsTouch(fingerId) ? FindFinger(fingerId) : nullptr; touch && Holds(*touch))
            holding = touch;
    } else {
        const auto& touches = Touches();
        const auto taken = std::ranges::find_if(
            touches, [this](const TouchInfo& touch) { return touch.phase == RawTouch::Phase::Began && Holds(touch); });
        if (taken != touches.end()) holding = &*taken;
    }
    fingerId = holding ? holding->finger : -1;
    if (holding)
        ButtonPress(GetScreenTouchPos(holding->position));
    else
        ButtonRelease();
}

bool VirtualStick::Holds(const TouchInfo& touch)
{
    const float distance = glm::distance(Vec2(transform.LocalPosition()), GetScreenTouchPos(touch.position));
    // The search in OnUpdate stops at the finger that it takes, so this value belongs to that
    // finger. If none is taken, ButtonRelease resets it.
    isInDeadRadius = distance <= DeadRadius;
    return distance <= HitRadius;
}

void VirtualStick::ButtonPress(Vec2 position)
{
    touchPos = position;
    pressJust = !press;
    releaseJust = false;
    if (press) {
        center = Shortened(position - touchStartPos, DragRadius);
    } else {
        OnButtonDown();
        // The first frame only stores the start; the vector stays 0 until the next one.
        touchStartPos = position;
    }
    press = true;
    OnButtonPress();
}

void VirtualStick::ButtonRelease()
{
    releaseJust = press;
    if (press) OnButtonUp();
    isInDeadRadius = press = pressJust = false;
    OnButtonRelease();
    // Cleared last, so `center` still holds the final slide during OnButtonUp and OnButtonRelease.
    center = Vec2(0);
}

Vec2 VirtualStick::GetCenter() const
{
    if (!Absolute) return center;
    return press ? Shortened(touchPos - Vec2(baseCenterPos), DragRadius) : Vec2(0);
}

Vec2 VirtualStick::GetPos() const
{
    // With a DragRadius of 50, a slide of (30, 0) gives (0.6, 0). The test also prevents a
    // division by zero.
    return isInDeadRadius || DragRadius <= 0 ? Vec2(0) : GetCenter() / float{DragRadius};
}

void UIVirtualStick::OnStart()
{
    UpdateUIScreenScale();
    VirtualStick::OnStart();
}

// The value is stored, so call this again when Absolute or the screen size changes.
void UIVirtualStick::UpdateUIScreenScale() { screenScale = Absolute ? ScreenOf(*this).Height() / ScreenSize().y : 1; }

void UIVirtualStick::OnPress(bool down)
{
    requestUpdate = down;
    // OnUpdate no longer reaches the base class after this, so the release has to happen here.
    if (!down) ButtonRelease();
}

void UIVirtualStick::OnUpdate()
{
    if (requestUpdate) VirtualStick::OnUpdate();
    if (stickTarget) stickTarget->SetLocalPosition(Vec3(GetCenter(), 0));
}

void UIVirtualStick::SetHitRadius(float radius)
{
    VirtualStick::SetHitRadius(radius);
    UpdateColliderSize();
}

void UIVirtualStick::UpdateColliderSize()
{
    if (!boxCollider) return;
    // A square around the hit circle: a radius of 40 gives sides of 80.
    boxCollider->size = Vec3(2 * HitRadius, 2 * HitRadius, 0);
    boxCollider->Changed();
}

void AnimationStick::OnStart()
{
    VirtualStick::OnStart();
    FindAnimations(object);
    basePos = transform.LocalPosition();
}

void AnimationStick::OnUpdate()
{
    VirtualStick::OnUpdate();
    // Starts from the stored place each time, so the slides of successive frames don't add up.
    transform.SetLocalPosition(basePos + Vec3(GetCenter(), 0));
}

} // namespace yondel

/*
 * Four independent components that give presses and clicks a meaning over time. In the first
 * three, OnPress records state on which OnUpdate acts in later frames. The last one instead takes
 * the handler list out of a button after a click and later puts it back.
 */
#include "input_sound/input/press_gestures.h"

#include "engine/input/raw_input.h"

#include <algorithm>

namespace yondel {

void HoldPressButton::OnPress(bool down)
{
    startPos = transform.Position();
    held = down;
    nextTime = object.GetScene().time.realNow + intervalAction;
    if (down && callActionFirstPress) actionHoldPress();
}

void HoldPressButton::OnDrag(Vec2)
{
    // Compares places of the button, not of the finger. Once it has moved too far, only a new
    // press starts the repetition again.
    if (glm::distance(startPos, transform.Position()) > toleranceLength) held = false;
}

void HoldPressButton::OnUpdate()
{
    const double now = object.GetScene().time.realNow;
    if (!held || nextTime >= now) return;
    // Counts from now and not from the time that was due, so a long frame leads to one call
    // instead of several.
    nextTime = now + intervalAction;
    actionHoldPress();
}

// Returns the signed degrees from `now` to `offset` by the shorter way. For 350 and an offset of
// 180, the way is 170, so the result is -170; for 90 it is 270, so the result is 90.
float SweepGesture::GetResetVector(float now, float offset)
{
    const float way = GetRoundAngle(now - offset);
    return way > 180 ? 360 - way : -way;
}

void SweepGesture::OnStart()
{
    if (rotateObject) rotateObject->transform.SetLocalAngles(rotateObject->transform.LocalAngles() + rotateOffset);
}

void SweepGesture::OnPress(bool down)
{
    isPressed = down;
    lastPointer = object.GetScene().Service<RawInput>().Pointer();
}

void SweepGesture::OnUpdate()
{
    if (!rotateObject) return;
    if (isPressed)
        Sweep();
    else if (isResetRotate)
        TurnBack();
}

void SweepGesture::Sweep()
{
    const Vec2 pointer = object.GetScene().Service<RawInput>().Pointer();
    const Vec2 way = pointer - std::exchange(lastPointer, pointer);
    if (way == Vec2(0)) return;
    Vec3 angles = rotateObject->transform.LocalAngles();
    if (lockRotate != ROTATELOCK::AXIS_Y) angles.y = GetRoundAngle(angles.y - way.x * moveSpeed);
    if (lockRotate != ROTATELOCK::AXIS_X) angles.x = GetRoundAngle(angles.x + way.y * moveSpeed);
    rotateObject->transform.SetLocalAngles({angles.x, angles.y, 0});
}

void SweepGesture::RotateReset()
{
    if (!rotateObject) return;
    const Vec3 angles = rotateObject->transform.LocalAngles(), offset = rotateOffset;
    const float seconds = std::max<float>(resetSpeed, 0.001f);
    // Degrees per second, so both axes arrive after the same time, however far each has to turn.
    // The lower limit prevents a division by zero.
    resetVector = Vec3(GetResetVector(angles.x, offset.x), GetResetVector(angles.y, offset.y), 0) / seconds;
    nowResetAngle = GetRoundAngle(angles - offset);
    isResetRotate = true;
}

void SweepGesture::TurnBack()
{
    for (const int axis : {0, 1}) {
        nowResetAngle[axis] += resetVector[axis] * object.GetScene().time.smoothDelta;
        // The angles are relative to the offset, so the goal is 0 or 360. An axis that passes
        // either one has arrived; it is set to exactly 0 and stops.
        if (nowResetAngle[axis] < 0 || nowResetAngle[axis] > 360) nowResetAngle[axis] = resetVector[axis] = 0;
    }
    rotateObject->transform.SetLocalAngles(GetRoundAngle(nowResetAngle + rotateOffset));
    isResetRotate = resetVector != Vec3(0);
}

void UILongTapComponent::OnPress(bool down)
{
    isPressing = down;
    longTapTimer = 0;
    Pressed(down);
}

void UILongTapComponent::OnUpdate()
{
    longTapTimer += object.GetScene().time.delta;
    if (!isPressing || longTapTimer <= longTapThreshold) return;
    // Cleared before the event, so a press that goes on can't report a second long tap.
    isPressing = false;
    OnLongTap();
}

void InterruptConsecutiveInputHelper::OnStart()
{
    if (button) initialButtonState = button->Enabled();
}

void InterruptConsecutiveInputHelper::OnEnable()
{
    if (!button) Reset();
    if (button) button->onClick.Add<&InterruptConsecutiveInputHelper::OnClickButton>(*this);
}

void InterruptConsecutiveInputHelper::OnDisable()
{
    // Must come before Remove: the stored handlers include OnClickButton, and reverting afterwards
    // would put it back on the button.
    Revert();
    if (button) button->onClick.Remove<&InterruptConsecutiveInputHelper::OnClickButton>(*this);
}

void InterruptConsecutiveInputHelper::OnClickButton()
{
    // The stored handlers must not be overwritten by the emptied list.
    if (heldBack) return;
    // All handlers still get this click. Only further clicks are held back.
    heldBack = button->onClick;
    // Removes OnClickButton too. The copy contains it, so Revert also makes this helper ready for
    // the next click.
    button->onClick.Clear();
    if (isButtonDisableOnClick) button->SetEnabled(false);
    if (timeout > 0) timeoutRoutine = StartRoutine(TimeoutRoutine());
}

Routine InterruptConsecutiveInputHelper::TimeoutRoutine()
{
    co_await Seconds(timeout);
    Revert();
}

void InterruptConsecutiveInputHelper::Revert()
{
    timeoutRoutine.Stop();
    // Emptied at once, so a further Revert leaves the button's handlers alone.
    const auto calls = std::exchange(heldBack, std::nullopt);
    if (!button) return;
    if (button->Enabled() != initialButtonState) button->SetEnabled(initialButtonState);
    if (calls) static_cast<Calls&>(button->onClick) = *calls;
}

} // namespace yondel

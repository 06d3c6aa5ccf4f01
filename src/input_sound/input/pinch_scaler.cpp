/*
 * Compares the two points of a gesture with the pair stored when it began, and turns the
 * difference into a scale and an angle. Fingers and wheel share this state: Begin stores the
 * points and the target's scale and rotation, and OnPinchResult applies the total change to those
 * stored values, so rounding errors don't add up over the frames. The wheel goes its own way to
 * OnPinchResult, since it has no finger positions to compare.
 */
#include "input_sound/input/pinch_scaler.h"

#include "input_sound/input/input_control.h"

namespace yondel {
namespace {
constexpr float wheelPause = 0.2f; // seconds without a step after which the next step begins a new gesture
}

/// A gesture keeps the two fingers that it began with, even if others touch the screen.
std::optional<UIPinchScaler::Pair> UIPinchScaler::Fingers()
{
    const auto& touches = TouchInput::Get();
    if (withFingers) {
        const Touch *one = touches.Find(fingerIds[0]), *two = touches.Find(fingerIds[1]);
        if (one && two && one->down && two->down) return Pair{one->position, two->position};
        withFingers = false;
        // Ends the gesture but goes on searching, so if two other fingers are down, a new gesture
        // begins in the same call.
        SetPinching(false);
    }
    const auto down = touches.Down();
    if (down.size() < 2) return std::nullopt;
    fingerIds[0] = down[0]->id;
    fingerIds[1] = down[1]->id;
    withFingers = true;
    const Pair points{down[0]->position, down[1]->position};
    Begin(points);
    return points;
}

void UIPinchScaler::ClearEvent()
{
    OnPinchStart.Clear();
    OnPinched.Clear();
    OnPinchEnd.Clear();
}

void UIPinchScaler::SetPinching(bool pinching)
{
    // The state changes before the event, so handlers already see the new value of IsPinching.
    if (std::exchange(isPinching, pinching) == pinching) return;
    if (pinching)
        OnPinchStart();
    else
        OnPinchEnd();
}

void UIPinchScaler::Begin(Pair points)
{
    lastPinched = points;
    if (Target) {
        lastTargetScale = Target->LocalScale();
        lastRotation = Target->LocalRotation();
    }
    SetPinching(true);
}

void UIPinchScaler::Pinch(Pair points)
{
    const Vec2 start = lastPinched.one - lastPinched.two, now = points.one - points.two;
    const float startLength = glm::length(start), length = glm::length(now);
    const bool measurable = startLength > 0 && length > 0;
    // Rounding can push the cosine slightly beyond 1, for which acos would give NaN.
    const float angle =
        measurable ? glm::degrees(std::acos(std::clamp(glm::dot(start, now) / startLength / length, -1.0f, 1.0f))) : 0;
    OnPinchResult(startLength > 0 ? length / startLength : 1, angle, (points.one + points.two) / 2.0f);
}

void UIPinchScaler::OnPinchResult(float scale, float angle, Vec2 center)
{
    if (Target) {
        if (EnableScale) Target->SetLocalScale(lastTargetScale * scale);
        if (EnableRotate) Target->SetLocalRotation(glm::angleAxis(glm::radians(angle), forwardAxis) * lastRotation);
    }
    OnPinched(scale, angle, center);
}

void UIPinchScaler::OnUpdate()
{
    // Every wheel step sets this countdown anew; the gesture ends when it runs out.
    if (scrollEndsIn > 0) scrollEndsIn -= object.GetScene().time.delta;
    if (const auto fingers = Fingers())
        Pinch(*fingers);
    else if (scrollEndsIn <= 0)
        SetPinching(false);
}

void UIPinchScaler::OnScroll(float delta)
{
    const Vec2 position = TouchInput::Get().LastPosition();
    if (!InputControl::IsInScreen(position)) return;
    if (scrollEndsIn <= 0) {
        Begin({position - Vec2(1), position + Vec2(1)});
        scrollSum = 0;
    }
    scrollSum += delta;
    scrollEndsIn = wheelPause;
    // Steps that add up to 3 give a scale of 1.3.
    OnPinchResult(scrollSum * 0.1f + 1, 0, position);
}

void UIPinchScaler::OnDisable()
{
    // The end of a gesture is reported when the component is enabled again.
    withFingers = false;
    scrollEndsIn = 0;
}

} // namespace yondel

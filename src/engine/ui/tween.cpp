/*
 * Animates values of interface objects over time. Enabling a tween puts it on its scene's list,
 * and a step of each frame advances the listed ones: elapsed time becomes a factor from 0 to 1,
 * which passes through the easing and an optional curve to the subclass that writes the value. The
 * list holds references and doesn't own the tweens. The flag `listed` must agree with it, or a
 * tween would advance twice in a frame or not at all.
 */
#include "engine/ui/tween.h"

#include "engine/enum_names.h"
#include "engine/log.h"
#include "engine/ui/ui_sprite.h"

#include <cmath>
#include <numbers>

namespace engine {

// A new Easing needs a name here to be readable, and a case in Eased, which otherwise treats it as
// linear.
constexpr EnumName<Easing> easingNames[] = {{Easing::Linear, "Linear"}, {Easing::EaseIn, "EaseIn"},
    {Easing::EaseOut, "EaseOut"}, {Easing::EaseInOut, "EaseInOut"}, {Easing::BounceIn, "BounceIn"},
    {Easing::BounceOut, "BounceOut"}};
bool ReadName(std::string_view name, Easing& easing) { return FindName(easingNames, name, easing); }
constexpr EnumName<Repeat> repeatNames[] = {
    {Repeat::Once, "Once"}, {Repeat::Loop, "Loop"}, {Repeat::PingPong, "PingPong"}};
bool ReadName(std::string_view name, Repeat& repeat) { return FindName(repeatNames, name, repeat); }

/// Advances every running tween once per frame, after the routines and before the late updates.
class TweenService : public SceneService {
public:
    explicit TweenService(Scene& scene)
    {
        scene.AddStep(FrameStep::Animation, [this, &scene] {
            // Advancing may call `onFinished`, which can enable other tweens and so append to
            // `running`. An index survives that, an iterator might not; a tween appended here
            // still advances in this frame.
            for (std::size_t i = 0; i < running.size(); ++i) {
                UITweener* tween = running[i].Get();
                if (tween && tween->ActiveAndEnabled())
                    Guard(tween->Type().name,
                        [&] { tween->Advance(tween->inGameTime ? scene.time.delta : scene.time.realDelta); });
            }
            // Entries leave only after the loop, so its indices don't shift. Clearing `listed`
            // lets the next OnEnable add the tween again.
            std::erase_if(running, [](const Ref<UITweener>& tween) {
                if (!tween) return true;
                if (tween->ActiveAndEnabled()) return false;
                tween->listed = false;
                return true;
            });
        });
    }
    std::vector<Ref<UITweener>> running;
};

namespace {

/// Moves like a ball that falls and jumps up three times, less each time.
float Bounce(float t)
{
    // The branches are parabolas of the same steepness that meet at 1: at t = 1 / 2.75 the first
    // gives 1 and the second 0.25 + 0.75. At t = 1 the last gives 0.015625 + 0.984375 = 1.
    constexpr float part = 2.75f;
    const auto jump = [t](float middle, float height) { return part * part * (t - middle) * (t - middle) + height; };
    if (t < 1 / part) return jump(0, 0);
    if (t < 2 / part) return jump(1.5f / part, 0.75f);
    if (t < 2.5f / part) return jump(2.25f / part, 0.9375f);
    return jump(2.625f / part, 0.984375f);
}

float Eased(Easing easing, float t)
{
    constexpr float quarter = std::numbers::pi_v<float> / 2;
    switch (easing) {
    case Easing::Linear:
        return t;
    case Easing::EaseIn:
        return 1 - std::cos(quarter * t);
    case Easing::EaseOut:
        return std::sin(quarter * t);
    case Easing::EaseInOut:
        return (1 - std::cos(2 * quarter * t)) / 2;
    case Easing::BounceIn:
        return 1 - Bounce(1 - t);
    case Easing::BounceOut:
        return Bounce(t);
    }
    return t;
}

} // namespace

void UITweener::OnEnable()
{
    // The delay starts anew, but `factor` stays, so an interrupted tween goes on from where it
    // was.
    waited = 0;
    if (listed) return;
    listed = true;
    object.GetScene().Service<TweenService>().running.emplace_back(this);
}

void UITweener::Play(bool towardsEnd)
{
    forward = towardsEnd;
    SetEnabled(true);
    // Without a duration or a delay, a tween that plays once ends within this call. With a delay,
    // the frames have to wait it out first.
    if (duration <= 0) Advance(0);
}

void UITweener::ResetToBeginning()
{
    waited = 0;
    factor = forward ? 0.0f : 1.0f;
    Sample(factor, false);
}

void UITweener::Rewind()
{
    forward = true;
    ResetToBeginning();
}

void UITweener::Start(float seconds, float wait)
{
    duration = seconds;
    delay = wait;
    repeat = Repeat::Once;
    forward = true;
    // Cleared here too, so that a tween that is already running also waits for the new delay.
    waited = factor = 0;
    SetEnabled(seconds > 0);
    if (seconds > 0) return;
    // The target is applied at once: `wait` has no effect here, and `onFinished` isn't called.
    factor = 1;
    Sample(1, true);
}

void UITweener::Sample(float at, bool finished)
{
    at = std::clamp(at, 0.0f, 1.0f);
    // The curve is read at the eased position, not the raw one. Its result isn't clamped here, so
    // it may carry the value beyond start or end.
    const float eased = Eased(easing, at);
    const Curve& own = curve;
    Apply(own.keys.empty() ? eased : own.At(eased), finished);
}

void UITweener::Advance(float seconds)
{
    if (waited < delay) {
        waited += seconds;
        if (waited < delay) return;
        // Only the time left after the delay counts: with a delay of 0.5, 0.45 waited and a frame
        // of 0.1, the tween moves by 0.05 seconds.
        seconds = waited - delay;
    }
    // A step of 2 crosses the whole range from either end.
    const float step = duration > 0 ? seconds / duration : 2;
    factor += forward ? step : -step;
    bool finished = false;
    if (repeat == Repeat::Loop) {
        // Wraps in both directions: 1.25 becomes 0.25, and -0.25 becomes 0.75.
        factor -= std::floor(factor);
    } else if (repeat == Repeat::PingPong) {
        if (factor > 1 || factor < 0) {
            // Reflects at the ends: 1.2 becomes 0.8 and runs backwards, -0.2 becomes 0.2 and runs
            // forwards.
            const float turned = std::fmod(std::fabs(factor), 2.0f);
            factor = turned > 1 ? 2 - turned : turned;
            forward = !forward;
        }
    } else if (factor >= 1 || factor <= 0) {
        // Only the end in the direction of play counts, since a tween that has just begun may
        // still be at the other one.
        finished = forward ? factor >= 1 : factor <= 0;
        factor = std::clamp(factor, 0.0f, 1.0f);
    }
    // This comes before `onFinished`, so that a handler can play the tween again without being
    // undone.
    if (finished) SetEnabled(false);
    Sample(factor, finished);
    if (finished) onFinished(object);
}

float TweenAlpha::Value() const
{
    const auto* rect = object.Get<UIRect>();
    return rect ? rect->Alpha() : 1;
}
void TweenAlpha::SetValue(float alpha)
{
    if (auto* rect = object.Get<UIRect>()) rect->SetAlpha(alpha);
}
Vec3 TweenPosition::Value() const { return transform.LocalPosition(); }
void TweenPosition::SetValue(Vec3 position) { transform.SetLocalPosition(position); }
Vec3 TweenScale::Value() const { return transform.LocalScale(); }
void TweenScale::SetValue(Vec3 scale) { transform.SetLocalScale(scale); }
Vec3 TweenRotation::Value() const { return transform.LocalAngles(); }
void TweenRotation::SetValue(Vec3 angles) { transform.SetLocalAngles(angles); }

Color TweenColor::Value() const
{
    const auto* widget = object.Get<UIWidget>();
    return widget ? widget->Color() : Color();
}
void TweenColor::SetValue(Color color)
{
    if (auto* widget = object.Get<UIWidget>()) widget->SetColor(color);
}

float TweenWidth::Value() const
{
    const auto* widget = object.Get<UIWidget>();
    return widget ? static_cast<float>(widget->Width()) : 0;
}
void TweenWidth::SetValue(float width)
{
    // The widget's size is a whole number. Rounding shows 99.7 as 100, where a plain cast would
    // give 99.
    if (auto* widget = object.Get<UIWidget>()) widget->SetWidth(static_cast<int>(std::lround(width)));
}
float TweenHeight::Value() const
{
    const auto* widget = object.Get<UIWidget>();
    return widget ? static_cast<float>(widget->Height()) : 0;
}
void TweenHeight::SetValue(float height)
{
    if (auto* widget = object.Get<UIWidget>()) widget->SetHeight(static_cast<int>(std::lround(height)));
}
float TweenFill::Value() const
{
    const auto* sprite = object.Get<UISprite>();
    return sprite ? sprite->FillAmount() : 0;
}
void TweenFill::SetValue(float amount)
{
    if (auto* sprite = object.Get<UISprite>()) sprite->SetFillAmount(amount);
}

} // namespace engine

#pragma once
#include "engine/animation/clip.h"
#include "engine/component.h"
#include "engine/scene.h"
#include "engine/ui/calls.h"

namespace engine {

/// How the value changes over time between start and end.
enum class Easing { Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut };
enum class Repeat { Once, Loop, PingPong };
bool ReadName(std::string_view name, Easing& easing);
bool ReadName(std::string_view name, Repeat& repeat);

/// Moves a value from start to end in real time. It runs while it is enabled; at its end it disables itself and calls
/// `onFinished`.
class UITweener : public Component {
public:
    Field<float> duration{"duration", 1}, delay{"delay"};
    Field<Curve> curve{"curve"}; // over 0 to 1; without keys a straight line
    Field<Easing> easing{"easing", Easing::Linear};
    Field<Repeat> repeat{"repeat", Repeat::Once};
    Field<int> group{"group"}; // lets other components play several tweens together by number
    Field<Calls> onFinished{"onFinished"};
    Field<bool> inGameTime{"inGameTime"};

    /// Plays towards the end, from the tween's current position.
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    void Play(bool towardsEnd);
    /// Goes back to the start, whichever way the tween played.
    void Rewind();
    /// Goes back to where the tween begins in its current direction, without starting it.
    void ResetToBeginning();
    /// Shows the value at a moment: 0 is the start, 1 the end.
    void Sample(float factor, bool finished);
    /// The tween's position, from 0 at the start to 1 at the end.
    float Factor() const { return factor; }
    bool Forward() const { return forward; }

    void OnEnable() override;

protected:
    virtual void Apply(float eased, bool finished) = 0;
    /// Used by Begin: plays once from the start, after `wait`. Without a duration it is at its end at once.
    void Start(float seconds, float wait);

private:
    friend class TweenService;
    void Advance(float seconds);
    float factor = 0;
    float waited = 0;
    bool forward = true;
    bool listed = false;
};

/// A tween of one value of its object.
template <class Self, class T> class TweenOf : public UITweener {
public:
    Field<T> from{"from"}, to{"to"};
    /// Plays from the current value to `target`; adds the tween when the object has none.
    static Self& Begin(SceneObject& object, float duration, T target, float delay = 0)
    {
        Self& tween = object.Need<Self>();
        tween.from = static_cast<const T&>(tween.Value());
        tween.to = target;
        tween.Start(duration, delay);
        return tween;
    }

protected:
    void Apply(float eased, bool) override
    {
        static_cast<Self*>(this)->SetValue(
            static_cast<const T&>(from) * (1 - eased) + static_cast<const T&>(to) * eased);
    }
};

/// Animates the opacity of the widget or panel on its object.
class TweenAlpha : public TweenOf<TweenAlpha, float> {
public:
    TweenAlpha() { from = to = 1; }
    float Value() const;
    void SetValue(float alpha);
};
class TweenPosition : public TweenOf<TweenPosition, Vec3> {
public:
    Vec3 Value() const;
    void SetValue(Vec3 position);
};
class TweenScale : public TweenOf<TweenScale, Vec3> {
public:
    TweenScale() { from = to = Vec3(1); }
    Vec3 Value() const;
    void SetValue(Vec3 scale);
};
/// Rotates its object; the angles are in degrees.
class TweenRotation : public TweenOf<TweenRotation, Vec3> {
public:
    Vec3 Value() const;
    void SetValue(Vec3 angles);
};
class TweenColor : public TweenOf<TweenColor, Color> {
public:
    Color Value() const;
    void SetValue(Color color);
};
class TweenWidth : public TweenOf<TweenWidth, float> {
public:
    float Value() const;
    void SetValue(float width);
};
class TweenHeight : public TweenOf<TweenHeight, float> {
public:
    float Value() const;
    void SetValue(float height);
};
/// Animates how much of a filled sprite is visible.
class TweenFill : public TweenOf<TweenFill, float> {
public:
    float Value() const;
    void SetValue(float amount);
};

} // namespace engine

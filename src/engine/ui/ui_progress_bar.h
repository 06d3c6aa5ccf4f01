#pragma once
#include "engine/ui/reporting.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_widget.h"

namespace engine {

/// A value from 0 to 1, shown by how much of the foreground is seen.
class UIProgressBar : public Component, public Reporting<UIProgressBar> {
public:
    enum class Direction { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

    Field<Calls> onChange{"onChange"};
    Field<Ref<UIWidget>> foreground{"foreground"}, background{"background"};
    Field<Ref<Transform>> thumb{"thumb"};
    Field<Direction> direction{"direction", Direction::LeftToRight};
    Field<int> steps{"steps"}; // number of values that it can take, evenly spread; 0: any value

    float Value() const;
    /// Setting the same value again raises no event.
    void SetValue(float newValue, bool notify = true);
    float Alpha() const;
    void SetAlpha(float alpha);
    /// Shows the value again, after parts have been exchanged.
    virtual void ForceUpdate();

    void OnStart() override { ForceUpdate(); }
    void OnAnimate() override { ForceUpdate(); }

protected:
    bool Horizontal() const { return direction <= Direction::RightToLeft; }
    bool Inverted() const { return direction == Direction::RightToLeft || direction == Direction::TopToBottom; }
    /// Shows the foreground from one share of the track to another, and the thumb at `thumbAt`, a share as well.
    void ShowRange(float from, float to, float thumbAt);
    UIWidget* Track() const { return background ? background.Get() : foreground.Get(); }
    Field<float> value{"value"};
};
bool ReadName(std::string_view name, UIProgressBar::Direction& direction);

/// A progress bar that the player moves, by a touch anywhere on it.
class UISlider : public UIProgressBar, public TouchListener {
public:
    void OnStart() override;
    void OnPress(bool down) override;
    void OnDrag(Vec2) override;

protected:
    /// The value at a place of the track, 0 to 1 along it.
    virtual float ValueAt(float share) const { return share; }
    /// Where on the track the finger is.
    float Touched() const;
};

/// Shows which part of something longer is seen; its value goes from 0 at the start to 1 at the end.
class UIScrollBar : public UISlider {
public:
    /// The share of the content that is seen.
    float BarSize() const { return size; }
    void SetBarSize(float newSize);
    void ForceUpdate() override;

protected:
    float ValueAt(float share) const override;

private:
    Field<float> size{"size", 1};
};

} // namespace engine

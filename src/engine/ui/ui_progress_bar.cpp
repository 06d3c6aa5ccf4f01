/*
 * Holds a value from 0 to 1 and lays out a foreground and a thumb along a track to match it.
 * SetValue stores the value and calls ForceUpdate, which passes a range to ShowRange; this is also
 * repeated on start and on animation. A slider goes the other way: a press or drag becomes a share
 * of the track, ValueAt turns that into a value, and SetValue takes it. A scroll bar overrides
 * both ForceUpdate and ValueAt, and the two must stay inverse to each other.
 */
#include "engine/ui/ui_progress_bar.h"

#include "engine/enum_names.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_sprite.h"

#include <cmath>

namespace engine {

using Direction = UIProgressBar::Direction;
constexpr EnumName<Direction> directionNames[] = {{Direction::LeftToRight, "LeftToRight"},
    {Direction::RightToLeft, "RightToLeft"}, {Direction::BottomToTop, "BottomToTop"},
    {Direction::TopToBottom, "TopToBottom"}};
bool ReadName(std::string_view name, Direction& direction) { return FindName(directionNames, name, direction); }

float UIProgressBar::Value() const
{
    // With 5 steps there are 4 parts: 0.3 becomes 1.2, rounds to 1 and gives 0.25. The stored
    // value stays unrounded.
    const auto parts = static_cast<float>(steps - 1);
    return steps > 1 ? std::round(value * parts) / parts : static_cast<float>(value);
}

void UIProgressBar::SetValue(float newValue, bool notify)
{
    const float before = Value();
    // A clamp alone would let NaN through. Infinity becomes 0 as well, not 1.
    value = std::isfinite(newValue) ? std::clamp(newValue, 0.0f, 1.0f) : 0.0f;
    ForceUpdate(); // even if the value is the same: a new bar doesn't show its value until its first frame
    // Compares rounded values, so a move within one step, such as 0.3 to 0.35 with 5 steps,
    // reports nothing.
    if (notify && Value() != before) Report(*this, onChange);
}

float UIProgressBar::Alpha() const
{
    const UIWidget* track = Track();
    return track ? track->Alpha() : 1;
}
void UIProgressBar::SetAlpha(float alpha)
{
    if (foreground) foreground->SetAlpha(alpha);
    if (background) background->SetAlpha(alpha);
    if (auto* widget = thumb ? thumb->object.Get<UIWidget>() : nullptr) widget->SetAlpha(alpha);
}

void UIProgressBar::ForceUpdate() { ShowRange(0, Value(), Value()); }

void UIProgressBar::ShowRange(float from, float to, float thumbAt)
{
    // Mirrors the range and swaps its ends, so that `from` stays the smaller: 0.2 to 0.5 becomes
    // 0.5 to 0.8.
    if (Inverted()) {
        from = 1 - std::exchange(to, 1 - from);
        thumbAt = 1 - thumbAt;
    }
    if (foreground) {
        // A filled sprite is told the length of the range alone; other widgets are cut to its
        // exact place.
        auto* sprite = dynamic_cast<UISprite*>(foreground.Get());
        if (sprite && sprite->Kind() == SpriteKind::Filled)
            sprite->SetFillAmount(to - from);
        else
            foreground->SetDrawRegion(Horizontal() ? Rect{from, 0, to, 1} : Rect{0, from, 1, to});
    }
    const UIWidget* track = Track();
    if (!thumb || !track) return;
    const Transform* space = thumb->Parent();
    const Rect rect = space ? track->RectIn(*space) : track->LocalRect();
    const Vec2 at = rect.At(Horizontal() ? Vec2(thumbAt, 0.5f) : Vec2(0.5f, thumbAt));
    thumb->SetLocalPosition({at, thumb->LocalPosition().z});
}

void UISlider::OnStart()
{
    UIProgressBar::OnStart();
    // Touches count on the bar's parts, which may have colliders of their own.
    for (SceneObject* part : {thumb ? &thumb->object : nullptr, foreground ? &foreground->object : nullptr,
             background ? &background->object : nullptr}) {
        // The slider's own object is left out, as the slider already hears its touches as a
        // listener.
        if (!part || part == &object) continue;
        auto& events = part->Need<TouchEvents>();
        events.pressed.Add<&UISlider::OnPress>(*this);
        events.dragged.Add<&UISlider::OnDrag>(*this);
    }
}

float UISlider::Touched() const
{
    const Touch* touch = TouchInput::Get().Current();
    const UIWidget* track = Track();
    if (!touch || !track) return Value();
    const Vec2 point(track->transform.LocalPoint(Vec3(ScreenOf(*this).ToUnits(touch->position), 0)));
    const Rect rect = track->LocalRect();
    const float share =
        Horizontal() ? InverseLerp(rect.left, rect.right, point.x) : InverseLerp(rect.bottom, rect.top, point.y);
    return Inverted() ? 1 - share : share;
}

void UISlider::OnPress(bool down)
{
    const Touch* touch = TouchInput::Get().Current();
    if (down && Enabled() && touch && touch->First()) SetValue(ValueAt(Touched()));
}
void UISlider::OnDrag(Vec2)
{
    const Touch* touch = TouchInput::Get().Current();
    if (Enabled() && touch && touch->First()) SetValue(ValueAt(Touched()));
}

/// The handle's share of the track. In a long list it stays big enough to be seen and held.
static float HandleSize(const UIScrollBar& bar)
{
    const UIWidget* track = bar.background ? bar.background.Get() : bar.foreground.Get();
    if (!track) return bar.BarSize();
    const Vec2 extent = track->LocalRect().Size();
    const float length = std::max(extent.x, extent.y), thickness = std::min(extent.x, extent.y);
    // On a track of 400 by 20, a bar size of 0.05 is raised to 3 * 20 / 400 = 0.15. On short
    // tracks this minimum stops at half the track.
    return std::max(bar.BarSize(), length > 0 ? std::min(3 * thickness / length, 0.5f) : 0);
}

void UIScrollBar::SetBarSize(float newSize)
{
    newSize = std::clamp(newSize, 0.0f, 1.0f);
    if (newSize == size) return;
    size = newSize;
    ForceUpdate();
}

void UIScrollBar::ForceUpdate()
{
    // The value moves the handle through the room it leaves free: a handle of 0.2 at value 0.5
    // spans 0.4 to 0.6, and at value 1 it ends at the track's end.
    const float handle = HandleSize(*this), from = (1 - handle) * Value();
    ShowRange(from, from + handle, from + handle / 2);
}

float UIScrollBar::ValueAt(float share) const
{
    // The finger holds the bar's handle in its middle.
    const float handle = HandleSize(*this);
    // Undoes the step in ForceUpdate: with a handle of 0.2, a touch at 0.5 gives 0.4 / 0.8 = 0.5.
    // A handle that fills the track can't move, so the value stays and nothing is divided by zero.
    return handle < 1 ? std::clamp((share - handle / 2) / (1 - handle), 0.0f, 1.0f) : Value();
}

} // namespace engine

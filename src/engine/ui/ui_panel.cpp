/*
 * Gathers the widgets below a panel and keeps their drawing as a list that is remade only when
 * needed. `membersChanged` asks for a new walk through the tree, `changed` for a new drawing.
 * Picture first brings the widgets up to date, then looks for moved ones, and only then draws.
 * Clipping and scrolling work in the panel's own coordinates, through FinalRegion.
 */
#include "engine/ui/ui_panel.h"

#include "engine/enum_names.h"
#include "engine/scene.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_widget.h"

#include <algorithm>

namespace engine {

constexpr EnumName<Clipping> clippingNames[] = {
    {Clipping::None, "None"}, {Clipping::Hard, "Hard"}, {Clipping::Soft, "Soft"}};
bool ReadName(std::string_view name, Clipping& clipping) { return FindName(clippingNames, name, clipping); }

void UIPanel::SetBaseRegion(Vec4 newRegion) { region = newRegion; }
void UIPanel::SetClipOffset(Vec2 offset) { clipOffset = offset; }

Rect UIPanel::FinalRegion() const
{
    if (clipping != Clipping::None) {
        const Vec4 r = region;
        const Vec2 size(r.z, r.w);
        // The region holds centre and size: (0, 0, 300, 200) with an offset of (0, -50) spans -150
        // to 150 across and -150 to 50 upwards.
        return Rect::At(Vec2(r.x, r.y) + clipOffset - size * 0.5f, size);
    }
    const Rect screen = ScreenOf(*this).Bounds();
    const Vec3 low = transform.LocalPoint({screen.left, screen.bottom, 0}),
               high = transform.LocalPoint({screen.right, screen.top, 0});
    return {low.x, low.y, high.x, high.y};
}

// Reverses position, scale and offset, so that FinalRegion gives the rectangle back while clipping
// is on. A centre at 100, with position 20, scale 2 and offset 10, is stored as 30. A scale of 0
// counts as 1 to avoid the division, and a negative one must not make the size negative.
void UIPanel::SetRect(const Rect& rect)
{
    const Vec3 scale = transform.LocalScale(), at = transform.LocalPosition();
    const Vec2 stretch(scale.x != 0 ? scale.x : 1, scale.y != 0 ? scale.y : 1);
    const Vec2 center = (rect.Center() - Vec2(at)) / stretch - clipOffset, size = rect.Size() / stretch;
    region = Vec4(center, glm::abs(size));
}

Vec2 UIPanel::WayInside(const Rect& rect) const
{
    const Rect view = FinalRegion();
    const Vec2 edge = clipping == Clipping::Soft ? Vec2(softness) : Vec2(0);
    // In a view from 0 to 100, a rect from -20 to 30 moves by 20. A larger one moves only if it
    // leaves a gap: -50 to 80 moves by 20 to close the one at the high end.
    const auto along = [](float low, float high, float viewLow, float viewHigh) {
        if (high - low <= viewHigh - viewLow) { // the rect fits, so all of it moves inside
            if (low < viewLow) return viewLow - low;
            if (high > viewHigh) return viewHigh - high;
            return 0.0f;
        }
        if (low > viewLow) return viewLow - low;
        if (high < viewHigh) return viewHigh - high;
        return 0.0f;
    };
    return {along(rect.left, rect.right, view.left + edge.x, view.right - edge.x),
        along(rect.bottom, rect.top, view.bottom + edge.y, view.top - edge.y)};
}

// The point is tested in each panel's own coordinates, and the first panel that clips it away
// decides.
bool UIPanel::Shows(Vec3 world) const
{
    if (clipping != Clipping::None && !FinalRegion().Contains(Vec2(transform.LocalPoint(world)))) return false;
    const UIPanel* outer = Outer();
    return !outer || outer->Shows(world);
}

UIPanel* UIPanel::Outer() const
{
    const UIRect* above = ParentRect();
    return above ? above->Panel() : nullptr;
}

const std::vector<UIWidget*>& UIPanel::Widgets()
{
    if (!membersChanged) return widgets;
    membersChanged = false;
    widgets.clear();
    const auto collect = [&](const auto& self, SceneObject& at) -> void {
        for (Component* component : at.Components()) {
            if (!component->ActiveAndEnabled()) continue;
            if (auto* widget = dynamic_cast<UIWidget*>(component)) {
                // A widget has one panel at a time, so the former one must make its list anew.
                if (widget->shownBy != this) {
                    if (widget->shownBy) widget->shownBy->MarkMembersChanged();
                    widget->shownBy = this;
                }
                widget->drawnMoves = 0;
                widgets.push_back(widget);
            }
        }
        for (Transform* child : at.transform.Children()) {
            // A child with its own panel ends the walk there, including all below it. The starting
            // object isn't tested, since it holds this panel.
            if (child->object.Active() && !child->object.Get<UIPanel>()) self(self, child->object);
        }
    };
    collect(collect, object);
    return widgets;
}

const DrawList* UIPanel::Picture(float pixelsPerUnit)
{
    if (list && list->pixelsPerUnit != pixelsPerUnit) {
        list.reset();
        changed = true;
    }
    if (!list) list.emplace(pixelsPerUnit);
    std::optional<Mat4> toPanel;
    for (UIWidget* widget : Widgets()) {
        if (widget->drawnMoves == widget->transform.Moves()) continue;
        widget->drawnMoves = widget->transform.Moves();
        const Mat4& world = widget->transform.ToWorld();
        // Worked out once, and only if a widget has moved at all.
        if (!toPanel) toPanel = transform.ToLocal();
        const Mat4 way = *toPanel * world;
        const Placement at{Vec2(way[3]), Vec2(way[0]), Vec2(way[1])};
        // When the whole panel moves, its widgets keep their places in it, except for rounding errors.
        const auto near = [](Vec2 a, Vec2 b, float tolerance) {
            return std::abs(a.x - b.x) < tolerance && std::abs(a.y - b.y) < tolerance;
        };
        // The axes have the tighter tolerance because their error grows with the widget: 1e-5 over
        // 1000 units is already 0.01. A skipped move leaves `drawnAt` alone, so small steps add up
        // against the last drawn place and are noticed in the end.
        if (near(at.origin, widget->drawnAt.origin, 0.01f) && near(at.right, widget->drawnAt.right, 1e-5f) &&
            near(at.up, widget->drawnAt.up, 1e-5f))
            continue;
        widget->drawnAt = at;
        changed = true;
    }
    if (changed) {
        changed = false;
        list->Clear();
        const float own = FinalAlpha();
        for (UIWidget* widget : widgets) {
            // The panel's own alpha is divided out: a widget at 0.4 in a panel at 0.5 is listed
            // with 0.8. The list therefore stays valid while the panel fades, and SetAlpha needn't
            // mark a change.
            const float alpha = own > 0 ? widget->FinalAlpha() / own : 0;
            if (alpha <= 0) continue;
            Brush brush;
            brush.depth = widget->depth;
            brush.placement = widget->drawnAt;
            widget->Draw(*list, brush, widget->Color().WithAlpha(alpha));
        }
        if (own <= 0) changed = true; // the list is made once the panel is visible again
    }
    return list->Empty() ? nullptr : &*list;
}

void UIPanel::OnEnable()
{
    UIRect::OnEnable();
    membersChanged = true;
    // The outer panel may still list widgets that now belong to this one.
    if (UIPanel* outer = Outer()) outer->MarkMembersChanged();
    ScreenOf(*this).Add(*this);
}
void UIPanel::OnDisable() { ScreenOf(*this).Remove(*this); }
void UIPanel::OnDestroy()
{
    UIRect::OnDestroy();
    // The widgets below may now fall to the outer panel, which must look again.
    if (UIPanel* outer = Outer()) outer->MarkMembersChanged();
}
void UIPanel::OnTreeChange()
{
    UIRect::OnTreeChange();
    ScreenOf(*this).OrderChanged();
}

} // namespace engine

/*
 * Gives widgets their size, pivot and bounds, and tells their panel when something changes.
 * Changes of size and pivot refit the collider if wanted and then mark the panel. A change in what
 * a panel contains is reported separately, through `shownBy` for the panel that lists the widget
 * and Panel() for the one it belongs to now.
 */
#include "engine/ui/ui_widget.h"

#include "engine/enum_names.h"
#include "engine/physics/physics.h"
#include "engine/ui/ui_panel.h"

#include <cmath>
#include <limits>

namespace engine {

constexpr EnumName<Pivot> pivotNames[] = {{Pivot::TopLeft, "TopLeft"}, {Pivot::Top, "Top"},
    {Pivot::TopRight, "TopRight"}, {Pivot::Left, "Left"}, {Pivot::Center, "Center"}, {Pivot::Right, "Right"},
    {Pivot::BottomLeft, "BottomLeft"}, {Pivot::Bottom, "Bottom"}, {Pivot::BottomRight, "BottomRight"}};
bool ReadName(std::string_view name, Pivot& pivot) { return FindName(pivotNames, name, pivot); }

// Relies on the enum's order, three per row from the top. Bottom is 7: 7 % 3 = 1 gives 0.5 across,
// 7 / 3 = 2 gives 0 up.
Vec2 ShareOf(Pivot pivot)
{
    const int number = static_cast<int>(pivot);
    return {static_cast<float>(number % 3) / 2, 1 - static_cast<float>(number / 3) / 2};
}

void UIWidget::SetSize(int newWidth, int newHeight)
{
    newWidth = std::max(newWidth, 0);
    newHeight = std::max(newHeight, 0);
    // The named side wins over the other argument: with Width and an aspect of 2, a request for
    // 200 by 50 becomes 200 by 100. The check of `aspect` prevents a division by zero.
    if (aspectSource == AspectSource::Width && aspect > 0) newHeight = static_cast<int>(std::lround(newWidth / aspect));
    if (aspectSource == AspectSource::Height) newWidth = static_cast<int>(std::lround(newHeight * aspect));
    if (newWidth == width && newHeight == height) return;
    width = newWidth;
    height = newHeight;
    if (fitsCollider) FitCollider();
    MarkChanged();
}

void UIWidget::SetPivot(engine::Pivot newPivot)
{
    if (newPivot == pivot) return;
    // Needs the old pivot, so it comes before the assignment. From Center to Left at width 100 the
    // way is -50 across; scaled and rotated, it moves the object to the new pivot point while the
    // area stays put.
    const Vec2 way = (ShareOf(newPivot) - ShareOf(pivot)) * Vec2(width, height);
    pivot = newPivot;
    transform.SetLocalPosition(
        transform.LocalPosition() + transform.LocalRotation() * (Vec3(way, 0) * transform.LocalScale()));
    if (fitsCollider) FitCollider();
    MarkChanged();
}

void UIWidget::SetAspect(float newAspect, AspectSource source)
{
    aspect = newAspect;
    aspectSource = source;
    const int w = width, h = height;
    // Passing the present size through SetSize adapts the dependent side at once.
    SetSize(w, h);
}

Rect UIWidget::LocalRect() const
{
    const Vec2 size(width, height);
    return Rect::At(-ShareOf(pivot) * size, size);
}

Rect UIWidget::DrawRect() const
{
    const Rect whole = LocalRect();
    const Vec2 low = whole.At({drawRegion.left, drawRegion.bottom}),
               high = whole.At({drawRegion.right, drawRegion.top});
    return {low.x, low.y, high.x, high.y};
}

std::array<Vec3, 4> UIWidget::WorldCorners() const
{
    const Rect r = LocalRect();
    return {transform.WorldPoint({r.left, r.bottom, 0}), transform.WorldPoint({r.left, r.top, 0}),
        transform.WorldPoint({r.right, r.top, 0}), transform.WorldPoint({r.right, r.bottom, 0})};
}

void UIWidget::SetRect(const Rect& rect)
{
    const Vec3 scale = transform.LocalScale();
    // The size is kept unscaled: a rect 200 wide at scale 2 gives a width of 100. A mirrored axis
    // counts by its absolute scale, and a scale of zero as 1.
    const int newWidth = static_cast<int>(std::lround(rect.Width() / (scale.x != 0 ? std::fabs(scale.x) : 1)));
    const int newHeight = static_cast<int>(std::lround(rect.Height() / (scale.y != 0 ? std::fabs(scale.y) : 1)));
    transform.SetLocalPosition(Vec3(rect.At(ShareOf(pivot)), transform.LocalPosition().z));
    SetSize(newWidth, newHeight);
}

void UIWidget::SetFitsCollider(bool fits)
{
    fitsCollider = fits;
    if (fits) FitCollider();
}

void UIWidget::FitCollider()
{
    auto* box = object.Get<BoxCollider>();
    if (!box) return;
    const Rect rect = LocalRect();
    const Vec3 center(rect.Center(), 0), size(rect.Size(), 0);
    if (box->center == center && box->size == size) return;
    box->center = center;
    box->size = size;
    box->Changed();
}

void UIWidget::MarkChanged()
{
    if (!ActiveAndEnabled()) return;
    if (UIPanel* shown = Panel()) shown->MarkChanged();
}

void UIWidget::OnEnable()
{
    UIRect::OnEnable();
    if (UIPanel* shown = Panel()) shown->MarkMembersChanged();
    if (fitsCollider) FitCollider();
}

void UIWidget::OnDisable()
{
    if (shownBy) shownBy->MarkMembersChanged();
}

void UIWidget::OnTreeChange()
{
    // The old panel has to be marked before the new one is looked up, as the widget may have moved
    // between them.
    if (shownBy) shownBy->MarkMembersChanged();
    UIRect::OnTreeChange();
    if (UIPanel* shown = Panel()) shown->MarkMembersChanged();
}

void UIWidget::OnAnimate()
{
    if (fitsCollider) FitCollider();
    MarkChanged();
}

Rect WidgetBounds(const SceneObject& root, const Transform& space, bool withDescendants)
{
    constexpr float far = std::numeric_limits<float>::max();
    // Starts inside out, so that the first rect added replaces every side. If none is added, left
    // stays greater than right and the result is an empty rect.
    Rect all{far, far, -far, -far};
    const auto add = [&](const UIRect& rect) {
        const Rect r = rect.RectIn(space);
        all = {std::min(all.left, r.left), std::min(all.bottom, r.bottom), std::max(all.right, r.right),
            std::max(all.top, r.top)};
    };
    const auto visit = [&](const auto& self, const SceneObject& object) -> void {
        const auto* panel = object.Get<UIPanel>();
        // A clipping panel counts with its own rect and ends the descent. The panel that is itself
        // the `space` is exempt, so its content gets measured.
        if (panel && &object.transform != &space && panel->Clipping() != Clipping::None) return add(*panel);
        if (const auto* widget = object.Get<UIWidget>(); widget && widget->Enabled()) add(*widget);
        for (const Transform* child : object.transform.Children())
            if (withDescendants && child->object.ActiveSelf()) self(self, child->object);
    };
    visit(visit, root);
    return all.left > all.right ? Rect{} : all;
}

void UIWidget::Draw(DrawList&, const Brush&, const engine::Color&) const {}

} // namespace engine

/*
 * Finds what lies above a rect, combines opacity and hiding along that chain, and moves rects to
 * follow their anchors. The rect and panel above are cached and stay valid while a counter shared
 * by all rects is unchanged; creating, destroying or moving a rect raises it and so makes every
 * cache stale. Anchored rects register with the screen, whose layout step calls UpdateAnchors. The
 * frame stamp kept there prevents repeated work within a frame and endless recursion.
 */
#include "engine/ui/ui_rect.h"

#include "engine/enum_names.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"

#include <limits>

namespace engine {
namespace {
// Counts all changes after which a rect may have another rect or panel above it.
std::uint64_t treeState = 1;
} // namespace

constexpr EnumName<AnchorUpdate> anchorUpdateNames[] = {
    {AnchorUpdate::OnEnable, "OnEnable"}, {AnchorUpdate::EveryFrame, "EveryFrame"}, {AnchorUpdate::OnStart, "OnStart"}};
bool ReadName(std::string_view name, AnchorUpdate& update) { return FindName(anchorUpdateNames, name, update); }

// A new rect may come between others and the parent they have cached, so their caches must go
// stale too.
UIRect::UIRect() { ++treeState; }
UIRect::~UIRect() { ++treeState; }
void UIRect::OnDestroy() { ++treeState; }
void UIRect::OnTreeChange()
{
    ++treeState;
    MarkChanged();
}

void UIRect::FindAbove() const
{
    const Transform* above = transform.Parent();
    parentRect = above ? above->object.Above<UIRect>() : nullptr;
    panel = object.Above<UIPanel>();
    // The counter starts at 1 and grows, so 0 never matches it: an inactive rect searches again at
    // each call.
    knownTree = ActiveAndEnabled() ? treeState : 0; // an inactive rect isn't told when it is moved
}

UIRect* UIRect::ParentRect() const
{
    if (knownTree != treeState) FindAbove();
    return parentRect;
}

UIPanel* UIRect::Panel() const
{
    if (knownTree != treeState) FindAbove();
    return panel;
}

void UIRect::SetHidden(bool on)
{
    if (std::exchange(hidden, on) == on) return;
    MarkChanged();
    if (on) object.GetScene().Service<TouchInput>().LetGo(transform);
}

bool UIRect::Hidden() const
{
    const UIRect* above = ParentRect();
    // The flags above are asked for, not copied down. Showing a parent therefore leaves a child
    // hidden that was hidden by itself.
    return hidden || (above && above->Hidden());
}

void SetHidden(const SceneObject& object, bool on)
{
    // The walk stops at the first rect of a branch, whose flag already covers all below it.
    if (auto* rect = object.Get<UIRect>()) return rect->SetHidden(on);
    for (const Transform* child : object.transform.Children()) SetHidden(child->object, on);
}

bool IsHidden(const SceneObject& object)
{
    const auto* rect = object.Above<UIRect>();
    return rect && rect->Hidden();
}

float UIRect::FinalAlpha() const
{
    if (hidden) return 0;
    const UIRect* above = ParentRect();
    return above ? above->FinalAlpha() * Alpha() : Alpha();
}

Rect UIRect::RectIn(const Transform& space) const
{
    const Rect own = LocalRect();
    if (&space == &transform) return own;
    const Mat4 way = space.ToLocal() * transform.ToWorld();
    constexpr float far = std::numeric_limits<float>::max();
    // Starts inside out, so that the first corner sets all four sides. All corners count because a
    // turn can make any of them the outermost: a square of 2 by 2 turned by 45 degrees needs about
    // 2.83 each way.
    Rect around{far, far, -far, -far};
    for (const Vec2 corner :
        {Vec2(own.left, own.bottom), Vec2(own.right, own.bottom), Vec2(own.right, own.top), Vec2(own.left, own.top)}) {
        const Vec4 point = way * Vec4(corner, 0, 1);
        around = {std::min(around.left, point.x), std::min(around.bottom, point.y), std::max(around.right, point.x),
            std::max(around.top, point.y)};
    }
    return around;
}

void UIRect::ResetAnchors()
{
    anchoredFrame = 0;
    // The screen drops rects without anchors from its list, so one that has just got its first
    // must register again.
    if (ActiveAndEnabled() && Anchored()) ScreenOf(*this).Follow(*this);
}

void UIRect::UpdateAnchors()
{
    // One more than the frame number, since 0 stands for anchors not yet followed.
    // UIScreen::UpdateAnchors counts the same way.
    const std::uint64_t frame = object.GetScene().time.frame + 1;
    if (!Anchored()) return;
    // Must be set before the targets are visited: if two rects are anchored to each other, the
    // second finds the first already stamped and the recursion ends.
    anchoredFrame = frame;
    Transform* parent = transform.Parent();
    static const Mat4 world(1);
    const Mat4 toParent = parent ? parent->ToLocal() : world;
    // The target's rect as the parent sees it; an object without one is a point.
    const auto place = [&](const Anchor& anchor, bool horizontal) {
        Transform& target = *anchor.target;
        UIRect* rect = target.object.Get<UIRect>();
        // Brings the target up to date first, whatever its own update mode, so that a chain of
        // anchors settles in one frame. A target that this rect lies below is taken as it stands.
        if (rect && rect != this && rect->Anchored() && rect->anchoredFrame != frame &&
            !transform.IsBelow(rect->transform))
            rect->UpdateAnchors();
        Rect around;
        if (rect) {
            if (parent) {
                around = rect->RectIn(*parent);
            } else {
                const Rect own = rect->LocalRect();
                const Vec3 low = target.WorldPoint({own.left, own.bottom, 0}),
                           high = target.WorldPoint({own.right, own.top, 0});
                around = {low.x, low.y, high.x, high.y};
            }
        } else {
            const Vec4 point = toParent * Vec4(target.Position(), 1);
            around = {point.x, point.y, point.x, point.y};
        }
        // For a target from 100 to 300, a share of 1 and an offset of -10 give 290.
        const float share = anchor.relative;
        return (horizontal ? around.left + around.Width() * share : around.bottom + around.Height() * share) +
               anchor.absolute;
    };
    const Rect own = LocalRect();
    const Vec3 at = transform.LocalPosition(), scale = transform.LocalScale();
    const Rect now{
        at.x + own.left * scale.x, at.y + own.bottom * scale.y, at.x + own.right * scale.x, at.y + own.top * scale.y};
    Rect wanted = now;
    if (leftAnchor.target) wanted.left = place(leftAnchor, true);
    if (rightAnchor.target) wanted.right = place(rightAnchor, true);
    if (bottomAnchor.target) wanted.bottom = place(bottomAnchor, false);
    if (topAnchor.target) wanted.top = place(topAnchor, false);
    // A side without an anchor keeps its distance from the opposite side.
    if (leftAnchor.target && !rightAnchor.target) wanted.right = wanted.left + now.Width();
    // With the right side held at 300 and a width of 80, the left goes to 220. With both sides
    // anchored neither line applies, and the rect stretches.
    if (rightAnchor.target && !leftAnchor.target) wanted.left = wanted.right - now.Width();
    if (bottomAnchor.target && !topAnchor.target) wanted.top = wanted.bottom + now.Height();
    if (topAnchor.target && !bottomAnchor.target) wanted.bottom = wanted.top - now.Height();
    if (wanted != now) SetRect(wanted);
}

void UIRect::OnEnable()
{
    knownTree = 0;
    MarkChanged();
    if (!Anchored()) return;
    // Makes the next layout place the rect again. In OnStart mode the old stamp stays, so enabling
    // it a second time doesn't move it.
    if (anchorUpdate == AnchorUpdate::OnEnable) anchoredFrame = 0;
    ScreenOf(*this).Follow(*this);
}

} // namespace engine

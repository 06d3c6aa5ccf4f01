/*
 * Scrolls the content of a clipping panel by moving the panel's object and shifting its clip
 * region back. Touches arrive through UIDragForwarder as Press, Drag and Scroll; after a release
 * OnLateUpdate lets the content run on, and SpringMover takes it to a fixed place when it lies
 * beyond its end or UICentering has chosen a child. The content's bounds are cached in the panel's
 * coordinates and have to be invalidated when the content changes. Scroll bars and content move
 * each other, and adjustingBars keeps that from going round in circles.
 */
#include "engine/ui/ui_scroll_view.h"

#include "engine/enum_names.h"
#include "engine/scene.h"
#include "engine/ui/into_sight.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_widget.h"

#include <cmath>

namespace engine {

using Movement = UIScrollView::Movement;
constexpr EnumName<Movement> movementNames[] = {
    {Movement::Horizontal, "Horizontal"}, {Movement::Vertical, "Vertical"}, {Movement::Unrestricted, "Unrestricted"}};
bool ReadName(std::string_view name, Movement& movement) { return FindName(movementNames, name, movement); }

namespace {

constexpr float restingSpeed = 20; // units per second
// exp(-4.5) is 0.011, so about 1% of the speed is left after a second. A throw of 1000 units per
// second rests after about 0.9 seconds and 220 units.
constexpr float slowing = 4.5f;    // how fast a thrown list slows down, per second

UIScrollView* ListAround(const Transform* place) { return place ? place->object.Above<UIScrollView>() : nullptr; }

/// Moves the panel's object one way and its clip region the other.
void MovePanel(UIPanel& panel, Vec3 to)
{
    // Measured before the object moves. The object moves in its parent's units and the clip offset
    // in its own: at a scale of 2, a move of 100 shifts the region by -50.
    const Vec3 way = to - panel.transform.LocalPosition(), scale = panel.transform.LocalScale();
    panel.transform.SetLocalPosition(to);
    panel.SetClipOffset(
        panel.ClipOffset() - Vec2(scale.x != 0 ? way.x / scale.x : 0, scale.y != 0 ? way.y / scale.y : 0));
}

} // namespace

void BringIntoSight(const SceneObject& thing)
{
    // Goes from the innermost list outwards and measures anew for each, because moving an inner
    // list also moves the thing within the outer ones.
    for (UIScrollView* view = ListAround(&thing.transform); view; view = ListAround(view->transform.Parent())) {
        const Rect place = WidgetBounds(thing, view->transform);
        if (place.Empty()) return;
        Vec2 way = view->Panel().WayInside(place);
        if (!view->CanMoveHorizontally()) way.x = 0;
        if (!view->CanMoveVertically()) way.y = 0;
        view->StopMoving();
        // The way is in the panel's coordinates, but MoveRelative takes units of its parent, hence
        // the scale.
        view->MoveRelative(way * Vec2(view->transform.LocalScale()));
        // This also invalidates the bounds, so the limits below are checked against the present
        // content.
        view->UpdateScrollbars();
        if (view->restrictsWithinPanel) view->RestrictWithinBounds(true);
    }
}

SpringMover& SpringMover::Begin(SceneObject& panel, Vec3 target, float strength)
{
    SpringMover& mover = panel.Need<SpringMover>();
    mover.target = target;
    mover.strength = strength;
    // Handlers of an earlier movement that was interrupted must not be called by this one. Callers
    // add theirs to the returned mover.
    mover.onFinished.Clear();
    mover.SetEnabled(true);
    return mover;
}

void SpringMover::OnUpdate()
{
    const Vec3 now = transform.LocalPosition(), way = target - now;
    const bool arrived = glm::length(way) < 0.5f;
    // The share of the remaining way depends on time, not on the number of frames: with strength
    // 13 and 1/60 second it is about 19%. Such steps alone would never quite arrive, so the last
    // half unit is taken at once.
    const Vec3 next = arrived ? target : now + way * (1 - std::exp(-strength * object.GetScene().time.realDelta));
    if (auto* panel = object.Get<UIPanel>())
        MovePanel(*panel, next);
    else
        transform.SetLocalPosition(next);
    if (auto* view = object.Get<UIScrollView>()) view->UpdateScrollbars(false);
    if (!arrived) return;
    // The mover is switched off and its event emptied before the call, because a handler may begin
    // the next movement with this same mover.
    SetEnabled(false);
    const Event<> finished = std::exchange(onFinished, {});
    finished();
}

void UIScrollView::OnCreate()
{
    UIPanel& panel = Panel();
    if (panel.Clipping() == Clipping::None) panel.SetClipping(Clipping::Hard);
}

UIPanel& UIScrollView::Panel() const { return object.Need<UIPanel>(); }

void UIScrollView::OnStart()
{
    for (const auto& bar : {horizontalScrollBar, verticalScrollBar})
        if (bar) bar->onChange.Add<&UIScrollView::OnScrollBar>(*this);
}

void UIScrollView::OnDisable()
{
    pressed = dragging = false;
    // When the list is shown again, it is where it was going, not half way there.
    auto* panel = object.Get<UIPanel>();
    // This must come before StopMoving, which switches the mover off.
    if (const auto* mover = object.Get<SpringMover>(); panel && mover && mover->Enabled())
        MovePanel(*panel, mover->target);
    StopMoving();
}

// Scrolling doesn't make the cached rectangle outdated, as the content and the panel's coordinates
// move together.
const Rect& UIScrollView::Bounds()
{
    if (!boundsKnown) {
        boundsKnown = true;
        bounds = WidgetBounds(object, transform);
    }
    return bounds;
}

Rect UIScrollView::View() const
{
    const UIPanel& panel = Panel();
    const Rect region = panel.FinalRegion();
    // Soft edges don't count as seen: a region 250 high with a softness of 10 leaves 230.
    const Vec2 soft = panel.Clipping() == Clipping::Soft ? panel.Softness() : Vec2(0);
    return {region.left + soft.x, region.bottom + soft.y, region.right - soft.x, region.top - soft.y};
}

bool UIScrollView::Overflows()
{
    const Vec2 more = Bounds().Size() - View().Size();
    return (CanMoveHorizontally() && more.x > 0.5f) || (CanMoveVertically() && more.y > 0.5f);
}

// The mover keeps its target and handlers, so that Press can switch it on again after a tap.
void UIScrollView::StopMoving()
{
    momentum = frameMove = Vec2(0);
    moving = false;
    if (auto* mover = object.Get<SpringMover>()) mover->SetEnabled(false);
}

// Heeds neither limits nor a running movement nor the scroll bars; that is left to the callers.
void UIScrollView::MoveRelative(Vec2 units) { MovePanel(Panel(), transform.LocalPosition() + Vec3(units, 0)); }

void UIScrollView::ResetPosition()
{
    StopMoving();
    InvalidateBounds();
    // Shares count from the bottom and drag amounts from the top, so the y share is turned round.
    const Vec2 start = ShareOf(contentPivot);
    SetDragAmount(start.x, 1 - start.y, false);
    UpdateScrollbars(false);
}

void UIScrollView::FollowContent()
{
    InvalidateBounds();
    // Content that fits goes back to its start. During a drag the place is left to the finger, and
    // the release corrects it.
    if (!dragging && !Overflows()) return ResetPosition();
    if (!dragging) RestrictWithinBounds(true);
    UpdateScrollbars(false);
}

void UIScrollView::SetDragAmount(float x, float y, bool updateScrollbars)
{
    StopMoving();
    const Rect all = Bounds(), view = View();
    if (all.Empty()) return;
    // 0 shows the start of the content, 1 its last page. Content that is smaller than the view is placed within it in
    // the same way.
    const float left = std::lerp(all.left, all.right - view.Width(), x),
                top = std::lerp(all.top, all.bottom + view.Height(), y);
    // With content from 125 to -875, a view from 125 to -125 and y = 0.5, top is -250 and the
    // content moves up by 375.
    const Vec2 way(CanMoveHorizontally() ? view.left - left : 0, CanMoveVertically() ? view.top - top : 0);
    MoveRelative(way * Vec2(transform.LocalScale()));
    if (updateScrollbars) UpdateScrollbars(false);
}

Vec2 UIScrollView::DragAmount()
{
    const Rect all = Bounds(), view = View();
    const Vec2 more = all.Size() - view.Size();
    // Content that fits counts as 0, which also avoids dividing by almost nothing. The clamp is
    // for content pulled beyond its ends.
    return {more.x > 0.5f ? std::clamp((view.left - all.left) / more.x, 0.0f, 1.0f) : 0,
        more.y > 0.5f ? std::clamp((all.top - view.top) / more.y, 0.0f, 1.0f) : 0};
}

void UIScrollView::UpdateScrollbars(bool recalculateBounds)
{
    // Comes before the return below, so the bounds are renewed even when there are no bars.
    if (recalculateBounds) InvalidateBounds();
    if ((!horizontalScrollBar && !verticalScrollBar) || adjustingBars) return;
    // SetValue may raise the bar's change event, and OnScrollBar would then move the content in
    // answer to its own movement.
    adjustingBars = true;
    const Vec2 amount = DragAmount(), all = Bounds().Size(), seen = View().Size();
    const auto show = [&](UIProgressBar& bar, float value, float length, float part) {
        if (auto* scrollBar = dynamic_cast<UIScrollBar*>(&bar)) scrollBar->SetBarSize(length > 0 ? part / length : 1);
        bar.SetValue(value);
        if (hidesBarsWhenFits) bar.SetAlpha(length > part + 0.5f ? 1.0f : 0.0f);
    };
    if (horizontalScrollBar) show(*horizontalScrollBar, amount.x, all.x, seen.x);
    if (verticalScrollBar) show(*verticalScrollBar, amount.y, all.y, seen.y);
    adjustingBars = false;
}

void UIScrollView::OnScrollBar()
{
    if (adjustingBars) return;
    adjustingBars = true;
    const Vec2 now = DragAmount();
    // A direction without a bar keeps its present amount.
    SetDragAmount(horizontalScrollBar ? horizontalScrollBar->Value() : now.x,
        verticalScrollBar ? verticalScrollBar->Value() : now.y);
    adjustingBars = false;
}

bool UIScrollView::RestrictWithinBounds(bool instant)
{
    if (Bounds().Empty()) return false;
    Vec2 way = Panel().WayInside(Bounds()) * Vec2(transform.LocalScale());
    if (!CanMoveHorizontally()) way.x = 0;
    if (!CanMoveVertically()) way.y = 0;
    // False tells the callers that nothing was corrected, so a throw may go on.
    if (glm::length(way) < 0.1f) return false;
    if (instant) {
        StopMoving(); // a spring would take the content back to where it ended before
        MoveRelative(way);
        UpdateScrollbars(false);
    } else {
        SpringMover::Begin(object, transform.LocalPosition() + Vec3(way, 0), 13);
    }
    return true;
}

void UIScrollView::Press(bool down)
{
    // A repeated press or release is ignored, as is a release after OnDisable has ended the touch.
    if (!ActiveAndEnabled() || down == pressed) return;
    pressed = down;
    auto* mover = object.Get<SpringMover>();
    if (down) {
        InvalidateBounds();
        // Asked before StopMoving switches the mover off. Until the release, moving remembers that
        // a spring was interrupted; a list that merely ran on after a throw stays where it was
        // caught.
        const bool isOnItsWay = mover && mover->Enabled();
        StopMoving();
        moving = isOnItsWay;
        return;
    }
    if (!dragging) {
        if (moving) mover->SetEnabled(true); // a tap doesn't keep the content from springing back to its place
        return;
    }
    dragging = false;
    // Set even without momentum, so that OnLateUpdate notices the rest and raises onStoppedMoving.
    moving = true;
    if (!hasMomentum) momentum = Vec2(0);
    // The content may have become shorter meanwhile.
    if (restrictsWithinPanel && !dragsWhenFits && !Overflows()) ResetPosition();
    // Beyond the end the spring takes over, and the throw must not work against it.
    if (restrictsWithinPanel && RestrictWithinBounds(false)) momentum = Vec2(0);
    // Comes last, because UICentering reads the final momentum here and its own spring replaces
    // the one begun above.
    onDragFinished();
}

void UIScrollView::Drag(Vec2 pixels)
{
    if (!ActiveAndEnabled() || !pressed || (!dragsWhenFits && !Overflows())) return;
    if (!dragging) {
        dragging = true;
        onDragStarted();
    }
    Vec2 way = pixels * ScreenOf(*this).UnitsPerPixel();
    if (!CanMoveHorizontally()) way.x = 0;
    if (!CanMoveVertically()) way.y = 0;
    // Several drags may arrive in one frame; OnLateUpdate turns their sum into a speed.
    frameMove += way;
    // Beyond its end the content follows the finger only half as far.
    const Vec2 outside = restrictsWithinPanel ? Panel().WayInside(Bounds()) : Vec2(0);
    // Opposite signs mean that the finger pulls farther out: if the content has to go down by 30,
    // a drag up by 10 moves it by 5. Dragging back counts in full.
    MoveRelative({outside.x * way.x < 0 ? way.x / 2 : way.x, outside.y * way.y < 0 ? way.y / 2 : way.y});
    UpdateScrollbars(false);
}

void UIScrollView::Scroll(float steps)
{
    if (!ActiveAndEnabled() || scrollWheelFactor == 0) return;
    InvalidateBounds();
    if (!Overflows()) return;
    StopMoving();
    // A view of 250 and the default factor of 0.25 give 62.5 units per step.
    const Vec2 page = View().Size() * (steps * scrollWheelFactor);
    MoveRelative(CanMoveVertically() ? Vec2(0, -page.y) : Vec2(page.x, 0));
    if (restrictsWithinPanel) RestrictWithinBounds(true);
    UpdateScrollbars(false);
}

void UIScrollView::OnLateUpdate()
{
    if (!std::exchange(barsShown, true)) UpdateScrollbars(); // by now the layouts inside of it have started as well
    const float seconds = object.GetScene().time.realDelta;
    // Without elapsed time there is no speed to calculate, and the division below would fail.
    if (seconds <= 0) return;
    if (dragging) {
        // Smooths the speed over frames: a steady 600 units per second gives 360 after the first
        // frame and 504 after the second. A finger that rests before its release lets it fade.
        momentum = momentum * 0.4f + std::exchange(frameMove, Vec2(0)) / seconds * 0.6f;
        return;
    }
    if (!moving || pressed) return;
    const auto* mover = object.Get<SpringMover>();
    if (glm::length(momentum) >= restingSpeed) {
        MoveRelative(momentum * seconds);
        momentum *= std::exp(-slowing * seconds);
        if (restrictsWithinPanel && RestrictWithinBounds(false)) momentum = Vec2(0);
        UpdateScrollbars(false);
    } else if (!mover || !mover->Enabled()) {
        // Reached only when no spring is under way either, so onStoppedMoving is raised once,
        // after the content has arrived.
        moving = false;
        momentum = Vec2(0);
        onStoppedMoving();
    }
}

UIScrollView* UIDragForwarder::Target() const { return scrollView ? scrollView.Get() : object.Above<UIScrollView>(); }

void UIDragForwarder::OnPress(bool isDown)
{
    down = isDown;
    // A release is passed on even when this component has been disabled, or the view would stay
    // pressed.
    if (UIScrollView* view = Target(); view && (Enabled() || !isDown)) view->Press(isDown);
}
void UIDragForwarder::OnDrag(Vec2 delta)
{
    if (UIScrollView* view = Target(); view && Enabled()) view->Drag(delta);
}
void UIDragForwarder::OnScroll(float steps)
{
    if (UIScrollView* view = Target(); view && Enabled()) view->Scroll(steps);
}
void UIDragForwarder::OnDisable()
{
    // When a cell is removed under the finger, it must release the list.
    if (UIScrollView* view = std::exchange(down, false) ? Target() : nullptr) view->Press(false);
}

UIScrollView* UICentering::View() const { return object.Above<UIScrollView>(); }

void UICentering::Listen()
{
    UIScrollView* view = View();
    // Called again on each update because the view may not be there at first; the flag prevents a
    // second subscription.
    if (listening || !view) return;
    listening = true;
    view->onDragFinished.Add<&UICentering::Recenter>(*this);
}

void UICentering::OnEnable()
{
    Listen();
    // A child that is still waiting to be centred goes before the nearest one.
    if (!reserved) Recenter();
}

void UICentering::OnUpdate()
{
    Listen();
    // The reference is emptied first; CenterOn sets it again if the view is still not enabled.
    if (reserved && View()) CenterOn(std::exchange(reserved, nullptr).Get());
}

void UICentering::CenterOn(Transform* child)
{
    UIScrollView* view = View();
    if (!child) return;
    if (!view || !view->ActiveAndEnabled()) {
        reserved = child;
        return;
    }
    reserved = nullptr;
    UIPanel& panel = view->Panel();
    const Vec2 middle = panel.FinalRegion().Center(), at(panel.transform.LocalPoint(child->Position()));
    Vec2 way = (middle - at) * Vec2(panel.transform.LocalScale());
    if (!view->CanMoveHorizontally()) way.x = 0;
    if (!view->CanMoveVertically()) way.y = 0;
    centered = &child->object;
    // Ends a throw, whose momentum would otherwise disturb the spring. It must come before Begin,
    // as it switches the mover off.
    view->StopMoving();
    SpringMover::Begin(panel.object, panel.transform.LocalPosition() + Vec3(way, 0), springStrength)
        .onFinished.Add(*this, [this] { onFinished(); });
    onCenter(child->object);
}

void UICentering::Recenter()
{
    UIScrollView* view = ActiveAndEnabled() ? View() : nullptr;
    if (!view) return;
    // A thrown list comes to rest farther on: the child that is nearest there is centred.
    const UIPanel& panel = view->Panel();
    // Content thrown upwards at 600 units per second is searched 60 units below the middle, where
    // the children that are about to arrive lie.
    const Vec2 middle = panel.FinalRegion().Center() - view->Momentum() * 0.1f;
    Transform* nearest = nullptr;
    float least = 0;
    for (Transform* child : transform.Children()) {
        if (!child->object.Active()) continue;
        const float distance = glm::length(Vec2(panel.transform.LocalPoint(child->Position())) - middle);
        // Of two children equally far away the first one stays chosen.
        if (nearest && distance >= least) continue;
        nearest = child;
        least = distance;
    }
    CenterOn(nearest);
}

} // namespace engine

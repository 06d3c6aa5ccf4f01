#pragma once
#include "engine/ui/touch.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_progress_bar.h"

namespace engine {

class UICentering;

/// Moves the content of a clipping panel to a place, fast first and then slower. The clip region stays where it is on
/// the screen.
class SpringMover final : public Component {
public:
    Vec3 target{0}; // local position
    float strength = 10;
    Event<> onFinished; // called once, then cleared

    static SpringMover& Begin(SceneObject& panel, Vec3 target, float strength);
    void OnUpdate() override;
};

/// The content of a clipping panel that the player moves with a finger, the wheel or a scroll bar. The panel's object
/// moves with the content, and its clip offset the opposite way.
class UIScrollView : public Component {
public:
    enum class Movement { Horizontal, Vertical, Unrestricted };

    Field<Movement> movement{"movement", Movement::Vertical};
    Field<Ref<UIProgressBar>> horizontalScrollBar{"horizontalScrollBar"}, verticalScrollBar{"verticalScrollBar"};
    Field<engine::Pivot> contentPivot{"contentPivot", engine::Pivot::TopLeft}; // where the content begins
    Field<bool> restrictsWithinPanel{"restrictsWithinPanel", true};
    Field<bool> dragsWhenFits{"dragsWhenFits"};
    Field<bool> hidesBarsWhenFits{"hidesBarsWhenFits", true};
    Field<bool> hasMomentum{"hasMomentum", true};
    Field<float> scrollWheelFactor{"scrollWheelFactor", 0.25f};
    Event<> onDragStarted, onDragFinished, onStoppedMoving;

    UIPanel& Panel() const;
    /// The rectangle that all widgets below cover, in the panel's coordinates; cached until it is invalidated.
    const Rect& Bounds();
    void InvalidateBounds() { boundsKnown = false; }
    bool CanMoveHorizontally() const { return movement != Movement::Vertical; }
    bool CanMoveVertically() const { return movement != Movement::Horizontal; }
    /// Whether the content is larger than the view in a direction in which it moves.
    bool Overflows();

    /// Scrolls to the start of the content.
    void ResetPosition();
    /// Called after the content has changed. The view stays where it is, unless it would show what lies beyond the
    /// content.
    void FollowContent();
    /// Scrolls the content, in the directions in which it moves: 0, 0 shows its start, 1, 1 its end.
    void SetDragAmount(float x, float y, bool updateScrollbars = false);
    Vec2 DragAmount();
    void MoveRelative(Vec2 units);
    /// Brings content that was moved beyond its end back, by a spring or instantly. False when it is where it belongs.
    virtual bool RestrictWithinBounds(bool instant);
    void UpdateScrollbars(bool recalculateBounds = true);
    void StopMoving();
    bool IsDragging() const { return dragging; }
    Vec2 Momentum() const { return momentum; }

    // Called by UIDragForwarder, with pixels and wheel steps.
    void Press(bool down);
    void Drag(Vec2 pixels);
    void Scroll(float steps);

    void OnCreate() override;
    void OnStart() override;
    void OnLateUpdate() override;
    void OnDisable() override;

private:
    void OnScrollBar();
    Rect View() const; // what is seen, without its soft edges
    Rect bounds;
    Vec2 momentum{0};  // units per second
    Vec2 frameMove{0}; // the finger's movement since the last frame
    bool boundsKnown = false;
    bool dragging = false, pressed = false, moving = false;
    bool adjustingBars = false, barsShown = false;
};
bool ReadName(std::string_view name, UIScrollView::Movement& movement);

/// A component for objects inside a scroll view: drags and wheel steps go to the view, taps stay with the object.
class UIDragForwarder : public Component, public TouchListener {
public:
    Field<Ref<UIScrollView>> scrollView{"scrollView"}; // none: the nearest scroll view above the object
    void OnPress(bool down) override;
    void OnDrag(Vec2 delta) override;
    void OnScroll(float steps) override;
    void OnDisable() override;

private:
    UIScrollView* Target() const;
    bool down = false;
};

/// A component for the layout inside a scroll view: after each drag the nearest child comes to rest in the middle of
/// the view.
class UICentering : public Component {
public:
    Field<float> springStrength{"springStrength", 8};
    Event<SceneObject&> onCenter; // raised when a child has been chosen
    Event<> onFinished;           // raised when the chosen child has arrived in the middle

    /// Moves a child to the middle. Before there is a view the child is remembered, and centred once the view is ready.
    void CenterOn(Transform* child);
    void Recenter();
    UIScrollView* View() const;

    void OnEnable() override;
    void OnUpdate() override;

private:
    void Listen();
    Ref<SceneObject> centered;
    Ref<Transform> reserved;
    bool listening = false;
};

} // namespace engine

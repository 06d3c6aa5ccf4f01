#pragma once
#include "engine/event.h"
#include "engine/input/raw_event.h"
#include "engine/scene.h"

#include <list>

namespace engine {

/// Gets the player's touches on its object, for components that also derive from this. It is called while the component
/// is disabled, too.
class TouchListener {
public:
    virtual void OnHover(bool) {}
    virtual void OnPress(bool) {}
    virtual void OnClick() {}
    virtual void OnDoubleClick() {}
    virtual void OnDragStart() {}
    virtual void OnDrag(Vec2) {} // movement since the last call, in pixels
    virtual void OnDragEnd() {}
    virtual void OnDragOver(SceneObject&) {} // another object is being dragged over this one
    virtual void OnDragOut(SceneObject&) {}
    virtual void OnScroll(float) {} // steps of the wheel
    virtual void OnSelect(bool) {}

protected:
    ~TouchListener() = default;
};

/// Lets other objects listen to the touches on this one.
class TouchEvents final : public Component, public TouchListener {
public:
    Event<bool> hovered, pressed, selected;
    Event<> clicked, doubleClicked, dragStarted, dragEnded;
    Event<Vec2> dragged;
    Event<SceneObject&> draggedOver, draggedOut;
    Event<float> scrolled;

    void OnHover(bool over) override { hovered(over); }
    void OnPress(bool down) override { pressed(down); }
    void OnClick() override { clicked(); }
    void OnDoubleClick() override { doubleClicked(); }
    void OnDragStart() override { dragStarted(); }
    void OnDrag(Vec2 delta) override { dragged(delta); }
    void OnDragEnd() override { dragEnded(); }
    void OnDragOver(SceneObject& other) override { draggedOver(other); }
    void OnDragOut(SceneObject& other) override { draggedOut(other); }
    void OnScroll(float steps) override { scrolled(steps); }
    void OnSelect(bool on) override { selected(on); }
};

/// A finger on the screen, or the mouse. Positions are pixels from the lower left.
struct Touch {
    int id = 0; // -1, -2 and -3: left, right and middle mouse button; fingers from 0
    Vec2 position{0};
    Vec2 delta{0}; // movement in the last step
    Vec2 total{0}; // movement since the touch began
    bool down = false;
    bool dragging = false;
    bool mayClick = false;
    Ref<SceneObject> pressed, hovered, dragged;
    Ref<SceneObject> lastClicked;
    double clickTime = -1;
    /// Whether this is the first finger or the left mouse button: the buttons of the interface answer to no other.
    bool First() const { return id == 0 || id == -1; }
};

/// Brings touches to the objects of the interface. Touches that hit none go to `fallThrough`.
class TouchInput final : public SceneService {
public:
    explicit TouchInput(Scene& scene);
    static TouchInput& Get() { return Scene::Current().Service<TouchInput>(); }

    /// The touch whose event is being handled; none at other times.
    const Touch* Current() const { return current; }
    const Touch* Find(int id) const;
    /// The touches that are down.
    std::vector<const Touch*> Down() const;
    int DragCount() const;
    Vec2 LastPosition() const { return lastPosition; }
    SceneObject* Hovered() const { return hovered.Get(); }
    /// The object that receives key presses.
    SceneObject* Selected() const { return selected.Get(); }
    void Select(SceneObject* object);
    enum class Scheme { Mouse, Touch, Controller };
    Scheme UsedScheme() const { return scheme; }

    /// Ends all touches, wherever they are, without a click.
    void ForgetAll();
    /// Ends touches on this object or below it, without a click, and stops sending it key presses.
    void LetGo(const Transform& part);
    /// Call this for a part of the interface that has just appeared or changed, if a tap on it can cost the player
    /// something. Until the player pauses for a moment, the part ignores taps, keys and controller buttons: the player
    /// meant what was there before.
    void IgnoreQuickTaps(const SceneObject& part) { Introduce({.part = &part, .needsPause = true}); }
    /// Works like IgnoreQuickTaps, but ignores nothing if the player has opened the part, and never ignores taps for
    /// longer than a second. Every window calls this when it opens.
    void IgnoreQuickTapsUnlessRequested(const SceneObject& part);
    /// Works like IgnoreQuickTaps, for a question without a price: it ignores taps for a second at most. If the player
    /// has requested the question, a tap in another place than the last one counts at once.
    void IgnoreRepeatedTaps(const SceneObject& part);
    /// Whether a tap or key for this object comes too early and must be ignored.
    bool IsTooQuickFor(const SceneObject& object) { return IsTooQuickFor(object, false); }
    /// The next tap on this part counts, however soon it comes. Without a part, this is true of every place.
    void ForgetLastTap(const SceneObject* part = nullptr);
    /// Whether the player has requested what appears now: their tap or key is being handled, or its result arrives.
    bool IsPlayerRequest() const { return current || scene.time.frame <= playerRequestUntil; }
    /// Call this when the result of the player's input arrives later: a window has loaded or closed, or the server has
    /// answered. What appears in this frame or the next then counts as requested by the player.
    void ContinuePlayerRequest();

    Ref<SceneObject> fallThrough;
    /// Raised before the object's own components are called, with the object that was hit or `fallThrough`.
    Event<SceneObject*, bool> pressed;
    Event<SceneObject*> clicked, dragEnded;
    Event<SceneObject*, Vec2> dragged;
    Event<SceneObject*, float> scrolled;

    float wheelSpeed = 1;
    /// How many pixels a touch may move before it is a drag, and before it is no longer a click.
    struct Thresholds {
        float mouseDrag = 4, mouseClick = 10, touchDrag = 40, touchClick = 40;
    };
    Thresholds thresholds;

private:
    void BeginFrame();
    void Handle(const TouchEvent& event);
    void Handle(const WheelEvent& event);
    void Hover(Vec2 position);
    void Press(Touch& touch, double time);
    void Move(Touch& touch);
    void Release(Touch& touch, bool cancelled);
    bool IsTooQuick(Vec2 position, double time);
    bool IsTooQuickFor(const SceneObject& object, bool isInNewPlace);
    SceneObject* Under(Vec2 position);
    template <class... A>
    void Tell(SceneObject* object, void (TouchListener::*notice)(A...), std::type_identity_t<A>... arguments);

    Scene& scene;
    std::list<Touch> touches;
    const Touch* current = nullptr;
    struct Tap {
        Ref<SceneObject> on;
        Vec2 position{0};
        double time = -1; // when the finger touched the screen, on the device's clock
    } lastTap;            // the last one that wasn't ignored
    struct NewPart {
        Ref<const SceneObject> part;
        bool needsPause = false;          // ignores taps until the player pauses, however long they go on
        bool isUnrequested = false;       // forgotten if ContinuePlayerRequest follows in the same frame
        bool takesTapsInNewPlace = false; // accepts a tap in another place than the last one
        double appeared = 0, takesTapsFrom = 0;
    };
    void Introduce(NewPart part);
    std::vector<NewPart> newParts;
    std::uint64_t playerRequestUntil = 0; // number of the last frame that counts
    Ref<SceneObject> hovered, selected;
    Vec2 lastPosition{0};
    Scheme scheme = Scheme::Touch;
};

} // namespace engine

#pragma once
#include "core/yondel_behaviour.h"
#include "engine/event.h"
#include "engine/input/raw_input.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_widget.h"
#include "input_sound/input/input_control.h"

namespace engine {
class Camera;
class Collider;
} // namespace engine

namespace yondel {

/// An invisible area that reports the touches on it.
class UIScreenInputWidget : public UIWidget, public TouchListener {
public:
    /// Adds an area above everything else in the parent's panel.
    static UIScreenInputWidget& AddWidget(SceneObject& parent);

    Event<UIScreenInputWidget&> OnWidgetClick;
    Event<Vec2> OnWidgetDrag;
    Event<> OnWidgetDragEnd;
    void ClearAllCallback();

    void OnClick() override { OnWidgetClick(*this); }
    void OnDrag(Vec2 delta) override { OnWidgetDrag(delta); }
    void OnDragEnd() override { OnWidgetDragEnd(); }
};

/// Base of controls that read the positions of the fingers themselves, so they react even if a widget covers them. They
/// only react while their layer is the current one.
class TouchPanel : public YondelBehaviour {
public:
    using TouchInfo = RawTouch;
    enum class TouchType { TouchNot, TouchJust, Touched };

    static int CurrentLayer() { return currentLayer; }
    static void SetCurrentLayer(int layer)
    {
        if (!lockLayer) currentLayer = layer;
    }
    static void LockLayer() { lockLayer = true; }
    static void UnlockLayer() { lockLayer = false; }

    Field<int> Layer{"Layer"};
    Field<std::string> cameraName{"m_CameraName"}; // the last camera with this name; without one, the main camera
    Field<bool> TouchEnable{"TouchEnable", true};

    virtual bool IsTouch() const;
    virtual bool IsTouchJust() const;
    virtual bool IsTouch(int fingerId) const;
    virtual bool IsTouchJust(int fingerId) const;
    /// All fields are 0 if there is no touch.
    TouchInfo GetTouch() const;
    TouchInfo GetTouch(int fingerId) const;
    TouchInfo GetTouchInfo(int index) const { return Touches()[static_cast<std::size_t>(index)]; }
    int GetTouchCount() const { return static_cast<int>(Touches().size()); }

    Vec3 ScreenToWorld(Vec3 point) const;
    virtual Vec2 GetScreenTouchPos(Vec2 position) const { return Vec2(ScreenToWorld(Vec3(position, 0))); }

    void OnStart() override;

protected:
    const std::vector<RawTouch>& Touches() const;
    const TouchInfo* FindFinger(int fingerId) const;
    bool OnCurrentLayer() const { return Layer == currentLayer; }

private:
    static inline int currentLayer = 0;
    static inline bool lockLayer = false;
    Ref<Camera> camera;
};

/// Restricts the player's input, as tutorials do: either the screen's events to some areas, or touches to some widgets.
class UIExclusiveTouchPanel : public YondelBehaviour {
public:
    Field<Ref<Transform>> origin{"origin"}; // areas are measured in its space; none: this object's own
    Field<bool> RestrictInputControl{"_restrictInputControl"};
    Field<std::vector<Ref<UIWidget>>> enableTouchesAreasForScreenInput{"enableTouchesAreasForScreenInput"};

    bool RestrictUI() const { return restrictUI; }
    /// Restricts widgets from the next frame on, or frees all of them at once.
    void SetRestrictUI(bool restrict);
    void AddEnableWidget(UIWidget& widget);
    void ClearEnableWidget();
    /// Whether an event is allowed. If no areas are set, all events are.
    bool EnableTouch(InputControl::EventType type, Vec2 position);

    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;
    void OnDestroy() override { RestoreColliders(); }

private:
    void RestoreColliders();

    Field<bool> restrictUI{"_restrictUI"};
    Field<std::vector<Ref<UIWidget>>> enableTouchWidgets{"enableTouchWidgets"};
    struct ColliderState {
        Ref<Collider> collider;
        bool enabled = true;
    };
    std::vector<ColliderState> collidersOriginalState;
    bool needResetCollider = true;
};

} // namespace yondel

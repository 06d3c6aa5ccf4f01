#pragma once
#include "core/yondel_behaviour.h"
#include "engine/event.h"
#include "engine/ui/touch.h"

namespace yondel {

/// The widget that is dragged.
class UIDragAttachObject : public YondelBehaviour {
public:
    void Tracking(Vec2 place) { transform.SetLocalPosition(Vec3(place, 0)); }
};

/// The object that a drag shows in the world, such as the character of a card.
class UIDragInstancedObject : public YondelBehaviour {
public:
    void Tracking(Vec3 place) { transform.SetLocalPosition(place); }
};

/// Makes its widget draggable. In the phase of the drag that `State` names it can also make an object in the world,
/// which then follows the finger over the ground.
class UIDragAndDrop : public YondelBehaviour, public TouchListener {
public:
    enum class StateType {
        OnPressDown,
        OnPressUp,
        OnDragStart,
        OnDragOver,
        OnDrag,
        OnDragOut,
        OnDragEnd,
        OnDoubleClick
    };

    Event<UIDragInstancedObject&> OnCreateObjectExecute;
    Event<UIDragAttachObject&> OnPressDownExecute, OnPressUpExecute, OnDragStartExecute, OnDragOverExecute,
        OnDragExecute, OnDragOutExecute, OnDragEndExecute;

    Field<StateType> State{"State"}; // when to make the object in the world
    Field<bool> IsTrackingWithInstancedObject{"IsTrackingWithInstancedObject"};
    /// Layers on which the object in the world is moved; 0: the ground.
    Field<std::uint32_t> TrackingLayerMaskForInstancedObject{"TrackingLayerMaskForInstancedObject"};
    bool IsTrackingWithAttachObject = true; // the widget follows the finger
    bool IsInstanceObjectReCycle = true;    // the next drag shows the same object again

    /// The object to copy into the world; it stays hidden itself.
    void SetInstanceObject(SceneObject* source);
    SceneObject* InstanceObject() const { return instanceObject.Get(); }
    StateType CurrenStateType() const { return currentState; }
    bool IsTouching() const { return isTouching; }
    bool IsDragging() const { return isDragging; }
    Vec2 DragDeltaValue() const { return dragDelta; }
    /// The finger's position in the coordinates of the widget's parent.
    Vec2 DragPosition() const { return dragPosition; }
    UIDragAttachObject& DragAttachComponent() { return object.Need<UIDragAttachObject>(); }
    UIDragInstancedObject* DragInstancedComponent() const { return instanced.Get(); }
    void SetState(StateType state);

    void OnPress(bool down) override;
    void OnDragStart() override { Enter(StateType::OnDragStart); }
    void OnDrag(Vec2 delta) override;
    void OnDragOver(SceneObject&) override { Enter(StateType::OnDragOver); }
    void OnDragOut(SceneObject&) override;
    void OnDragEnd() override;
    void OnDoubleClick() override { Enter(StateType::OnDoubleClick); }

private:
    void Enter(StateType state);
    void Instantiate(StateType state);
    void Track();
    Vec2 TouchPosition2D() const;
    Vec3 TouchPosition3D() const;

    Ref<SceneObject> instanceObject;
    Ref<UIDragInstancedObject> instanced;
    StateType currentState = StateType::OnPressDown;
    Vec2 dragDelta{0}, dragPosition{0};
    bool isTouching = false, isDragging = false;
};

} // namespace yondel

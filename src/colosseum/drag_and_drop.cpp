/*
 * Turns touch callbacks into phases of a drag, and can show an object in the world while the
 * widget is dragged. SetState records the phase, moves whatever follows the finger and then fires
 * the phase's event. Instantiate acts if the phase is the one chosen in State: it makes or reuses
 * the object, places it and announces it.
 */
#include "colosseum/drag_and_drop.h"

#include "colosseum/colosseum_inventory_controller.h"
#include "core/names.h"
#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "engine/ui/ui_screen.h"

namespace yondel {

void UIDragAndDrop::SetInstanceObject(SceneObject* source)
{
    // Null is allowed and turns off the making of objects, as Instantiate then returns early.
    instanceObject = source;
    if (source) source->SetActive(false);
}

void UIDragAndDrop::SetState(StateType state)
{
    currentState = state;
    // A double click has no event and no entry in the table below, so it must return before the
    // lookup. Enter still lets it make the object.
    if (state == StateType::OnDoubleClick) return;
    // Indexed by the value of StateType, so the order must match the enum: OnDrag is 4 and picks
    // the fifth entry, OnDragExecute.
    Event<UIDragAttachObject&> UIDragAndDrop::* const events[] = {&UIDragAndDrop::OnPressDownExecute,
        &UIDragAndDrop::OnPressUpExecute, &UIDragAndDrop::OnDragStartExecute, &UIDragAndDrop::OnDragOverExecute,
        &UIDragAndDrop::OnDragExecute, &UIDragAndDrop::OnDragOutExecute, &UIDragAndDrop::OnDragEndExecute};
    // Runs before the event, so its handlers already find the new DragPosition.
    Track();
    (this->*events[static_cast<int>(state)])(DragAttachComponent());
}

void UIDragAndDrop::Enter(StateType state)
{
    SetState(state);
    Instantiate(state);
}

void UIDragAndDrop::OnPress(bool down)
{
    isTouching = down;
    const StateType state = down ? StateType::OnPressDown : StateType::OnPressUp;
    // The reverse of the order in Enter: here the object exists before the event of the press is
    // fired.
    Instantiate(state);
    SetState(state);
}

void UIDragAndDrop::OnDrag(Vec2 delta)
{
    SetState(StateType::OnDrag);
    isDragging = true;
    dragDelta = delta;
}

void UIDragAndDrop::OnDragOut(SceneObject&)
{
    Enter(StateType::OnDragOut);
    // Lowered last, so handlers of this phase still see IsDragging as true. Another OnDrag raises
    // it again.
    isDragging = false;
}

void UIDragAndDrop::OnDragEnd()
{
    Enter(StateType::OnDragEnd);
    isDragging = false;
}

void UIDragAndDrop::Instantiate(StateType state)
{
    if (state != State || !instanceObject) return;
    // With recycling, one object serves all drags; without it, each matching phase makes a new
    // one, which takes the place of the old in `instanced`.
    if (!IsInstanceObjectReCycle || !instanced) {
        SceneObject* made = ColosseumInventoryController::CreateCharacter(*instanceObject);
        if (!made) return;
        // The source was hidden by SetInstanceObject, so the new object is switched on explicitly.
        made->SetActive(true);
        instanced = &made->Add<UIDragInstancedObject>();
    }
    // Puts the object under the finger before listeners hear of it, also when it is reused from an
    // earlier drag.
    Track();
    OnCreateObjectExecute(*instanced);
}

void UIDragAndDrop::Track()
{
    if (IsTrackingWithAttachObject) {
        dragPosition = TouchPosition2D();
        DragAttachComponent().Tracking(dragPosition);
    }
    if (IsTrackingWithInstancedObject && instanced) instanced->Tracking(TouchPosition3D());
}

Vec2 UIDragAndDrop::TouchPosition2D() const
{
    const Transform* parent = transform.Parent();
    if (!parent) return Vec2(0);
    // Converted to the parent's space because Tracking sets a local position.
    return Vec2(parent->LocalPoint(Vec3(ScreenOf(*this).ToUnits(TouchInput::Get().LastPosition()), 0)));
}

/// Finds the ground, not the water above it; the world's origin if nothing is hit.
Vec3 UIDragAndDrop::TouchPosition3D() const
{
    const Camera* camera = Camera::Main();
    if (!camera) return Vec3(0);
    constexpr float reach = 100;
    const Ray ray = camera->RayThrough(TouchInput::Get().LastPosition());
    const std::uint32_t chosen = TrackingLayerMaskForInstancedObject;
    const std::uint32_t layers = chosen != 0 ? chosen : LayerUtility::MapCollision;
    for (const Hit& hit : PhysicsOf(object.GetScene()).Rays(ray.from, ray.direction, reach, layers)) {
        // Goes on past the water to the next hit, so the ground below it is found.
        if (hit.collider && hit.collider->object.name != "hit_water") return hit.point;
    }
    return Vec3(0);
}

} // namespace yondel

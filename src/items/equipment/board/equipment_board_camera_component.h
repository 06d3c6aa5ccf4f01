#pragma once
#include "field/camera/camera_component.h"
#include "items/equipment/equipment_inventory_info.h"

namespace yondel {

/// The camera over a board that is a 3D model. Its slots are colliders named "Slot_N" on the UiModel layer. The player
/// drags and pinches the view, and taps a slot to pick it.
class EquipmentBoardCameraComponent : public CameraComponent {
public:
    static constexpr float DepthMin = 1.6f, DepthMax = 16, FieldOfViewMin = 24, FieldOfViewMax = 70;

    void SetUp(Camera& viewCamera, SceneObject& lookedAt, Shared<EquipmentInventoryInfo> equipment);
    void AttachInputControlEvent();
    void DetachInputControlEvent();

    Vec3 CameraTargetMoveTo{0}; // the position to which the looked-at point glides
    float Depth = 8, FieldOfViewSetTo = 30;

    void OnUpdate() override;
    void OnDisable() override;

private:
    void OnPressed(SceneObject* touched, bool isDown, Vec2 point);
    void Pick(std::uint32_t code);
    void OnDragged(SceneObject* start, Vec2 point);
    void OnDragEnd();
    void OnPinched(float distance);
    void UpdateCameraFOV(float amount);
    void KeepInfoOpen();
    void UpdatePosition();

    Ref<Camera> ViewCamera;
    Ref<SceneObject> cameraTargetObject;
    Shared<EquipmentInventoryInfo> EquipInfo;
    std::uint32_t SlotCode = 0; // the closed slot that was picked last
    Vec2 PressStartPosition{0};
    std::optional<Vec2> LastDragPosition;
    float LastPinchedDistance = 0;
    bool IsDragging = false;
};

} // namespace yondel

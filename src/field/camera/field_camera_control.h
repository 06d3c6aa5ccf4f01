#pragma once
#include "field/camera/camera_control.h"
#include "field/camera/camera_rig.h"

namespace yondel {

/// The field's camera, which the player turns and zooms around a target.
class FieldCameraControl final : public CameraControl {
public:
    using CameraControl::CameraControl;
    /// Null before a map has set up its camera, and while another type of control is in use.
    static FieldCameraControl* Current();

    void OnUpdate() override;
    void LoadCameraData(const CameraAttributeHolder& attr) override;
    void AttachInputControlEvent() override;
    void DetachInputControlEvent() override;
    void AttachCollider(SphereCollider* sphere) override;
    void DetachCollider() override;
    void OnContactEnter(Collider& other) override;
    void OnContactStay(Collider& other) override;

    float HeightOffset = 0;
    float AngleCorrectionDelayTime() const { return Attribute.AngleCorrectionDelayTime; }
    /// The camera's current horizontal distance from the target.
    float CurrentDepth() const;
    void SetVerticalAngle(float angle);
    void SetHorizontalAngle(float angle);
    float GetHorizontalCameraAngleBehindTargetObject() const;
    /// A finger that is down no longer turns the camera.
    void ResetDraggedInfo() { draggedTouch.reset(); }

    // These methods move the camera at once, and do nothing without a target.
    /// Moves the camera behind the target, with the zoom that the player last chose.
    void InitializeCameraPosition() override;
    void InitializeCameraPositionWithoutDepth() { InitializeCameraPosition(); }
    /// Restores the distance and height, but keeps the current side of the target.
    void RestoreCameraPosition();
    void InitializeCameraPositionToFace();

    // These methods move the camera over the next frames. A turn of at most `cullingAngle` degrees begins no move.
    void MoveCameraWithAngle(float angle, float cullingAngle, bool resetVertical, bool resetFOV);
    /// Turns the camera so that it looks past its target towards this position.
    void MoveCameraWithTargetPosition(Vec3 target, float cullingAngle, bool resetVertical, bool resetFOV);
    /// Turns the camera behind the target.
    void ResetCameraTransform(float cullingAngle, bool resetVertical, bool resetFOV);
    void CancelResetCameraTransform();
    void MoveCameraToTargetFace(float depth);

private:
    void SetColliderRadius(float radius);
    /// `position`, raised according to the vertical angle.
    Vec3 Raised(Vec3 position) const;
    CameraDirectAttributeHolder OwnSpeeds() const;
    void PlaceAtOnce();
    void UpdateCamera();
    Vec3 WantedPosition(float horizontalAngle, float radius) const;
    void Trace(Vec3 wanted, float share, bool isInstant);
    void UpdateCameraAngle(Vec2 delta);
    void Zoom(float amount);
    void SaveZoom();

    void OnPressed(SceneObject* ui, bool pressed, Vec2 position);
    void OnDragged(SceneObject* startUi, SceneObject* hoverUi, Vec2 delta, Vec2 position);
    void ScreenDraggedMouseRightButton(SceneObject* startUi, SceneObject* hoverUi, Vec2 delta, Vec2 position);
    void OnDragEnd();
    void OnPinched(SceneObject* startUi, Vec2 first, Vec2 second);
    void OnScrolled(SceneObject* ui, float scrolled);

    Ref<SphereCollider> collider;
    Vec3 ColliderOffset{0}; // moves the camera forward while its collider touches the map
    bool hasAttributes = false;
    bool IsCameraAngleMoving = false, IsCameraTrace = false;
    float HorizontalAngleMoveTo = 0, VerticalAngleMoveTo = 0;
    std::optional<int> draggedTouch; // the finger that turns the camera
    DragInertia drag;
    PinchZoom pinch;
};

} // namespace yondel

#pragma once
#include "field/camera/camera_control.h"
#include "field/camera/camera_rig.h"

namespace yondel {

/// The camera that the player leads around a target in the field.
class FieldCameraControl final : public CameraControl {
public:
    using CameraControl::CameraControl;
    /// None while no map has said how its camera moves, and while another kind of camera is in use.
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
    /// How far from the target it really is, level with it.
    float CurrentDepth() const;
    void SetVerticalAngle(float angle);
    void SetHorizontalAngle(float angle);
    float GetHorizontalCameraAngleBehindTargetObject() const;
    /// The finger that is down turns it no more.
    void ResetDraggedInfo() { draggedTouch.reset(); }

    // At once; nothing without a target.
    /// Behind the target, zoomed as the player has left it.
    void InitializeCameraPosition() override;
    void InitializeCameraPositionWithoutDepth() { InitializeCameraPosition(); }
    /// The same on the side on which it is.
    void RestoreCameraPosition();
    void InitializeCameraPositionToFace();

    // Over the next frames. A turn of at most `cullingAngle` is not worth making.
    void MoveCameraWithAngle(float angle, float cullingAngle, bool resetVertical, bool resetFOV);
    /// So that it looks past its target towards this place.
    void MoveCameraWithTargetPosition(Vec3 target, float cullingAngle, bool resetVertical, bool resetFOV);
    /// Behind the target.
    void ResetCameraTransform(float cullingAngle, bool resetVertical, bool resetFOV);
    void CancelResetCameraTransform();
    void MoveCameraToTargetFace(float depth);

private:
    void SetColliderRadius(float radius);
    /// By the vertical angle.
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
    Vec3 ColliderOffset{0}; // pushes it out of what its sphere touches
    bool hasAttributes = false;
    bool IsCameraAngleMoving = false, IsCameraTrace = false;
    float HorizontalAngleMoveTo = 0, VerticalAngleMoveTo = 0;
    std::optional<int> draggedTouch; // the finger that may turn it
    DragInertia drag;
    PinchZoom pinch;
    CloseCharacterHider closeCharacters;
};

} // namespace yondel

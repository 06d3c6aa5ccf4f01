#pragma once
#include "field/camera/camera_attributes.h"

#include "engine/scene_object.h"

#include <optional>

namespace engine {
class Camera;
class SphereCollider;
} // namespace engine

namespace yondel {

/// Base of the classes that place the main camera around a target. CameraComponent updates the one that is in use.
class CameraControl : public Tracked {
public:
    /// `obj` is the root of the camera, which the control moves.
    explicit CameraControl(SceneObject& obj) : gameObject(&obj), CachedTransform(&obj.transform) {}
    CameraControl(const CameraControl&) = delete;
    virtual ~CameraControl() = default;

    virtual void OnUpdate() = 0;
    virtual void LoadCameraData(const CameraAttributeHolder& attr) = 0;
    /// Moves the camera to its position at once.
    virtual void InitializeCameraPosition() = 0;
    /// The point, from 0 to 1, at which animations of the scenery stand. It is always 0, since no control overrides it.
    virtual float GetBlockEffectRate() const { return 0; }
    virtual void AttachInputControlEvent() {}
    virtual void DetachInputControlEvent() {}
    virtual void AttachCollider(SphereCollider*) {}
    virtual void DetachCollider() {}
    virtual void FinalizeCameraControl() {}
    virtual void OnContactEnter(Collider&) {}
    virtual void OnContactStay(Collider&) {}
    virtual void OnContactExit(Collider&) {}

    /// The current map's settings. They are read in each frame, so they can be changed temporarily.
    CameraAttributeHolder Attribute;
    std::optional<CameraDirectAttributeHolder> DirectCameraData;

    float Depth = 0;
    float HorizontalAngle = 0; // direction from the target to the camera
    float VerticalAngle = 0;
    bool EnableInteractive = true;
    bool IsMove = true, UseSkill = false; // only used in battles

    const Ref<SceneObject> gameObject;
    const Ref<Transform> CachedTransform;
    Vec3 Position() const { return CachedTransform->Position(); }
    void SetLookAt(Vec3 lookAt) { CachedTransform->LookAt(lookAt); }
    /// Both are positions relative to the object "CameraRoot", so shakes of that object also move the camera.
    void PlaceInRoot(Vec3 position, Vec3 lookAt);

    Ref<SceneObject> cameraTargetObject;
    Ref<SceneObject> SecondaryTargetObject; // temporarily replaces the target
    Vec3 CameraTargetPositionOffset{0};
    void SetTargetObject(SceneObject* target) { cameraTargetObject = target; }
    bool IsTargetObject(const SceneObject* target) const { return cameraTargetObject == target; }
    Vec3 GetCameraTargetPosition() const;

    // These functions read the main camera's field of view. Changes also apply to all cameras beside it.
    float FieldOfView();
    void SetFieldOfView(float degrees);
    void SyncFieldOfView() { SetFieldOfView(FieldOfView()); }
    void SetupCamera();

    /// `position`, raised by a height that grows with the camera's distance.
    Vec3 GetLookAtPosition(Vec3 position, float depth) const;
    Vec3 GetLookAtPosition(Vec3 position) const { return GetLookAtPosition(position, Depth); }
    Vec3 GetLookAtPosition(Vec3 from, Vec3 to) const { return GetLookAtPosition(from, glm::distance(from, to)); }
    /// The camera's height for a vertical angle and a horizontal distance.
    static float CalcHeight(float angle, float length);

    // Positive amounts zoom in: the first function moves the camera closer, the second narrows its field of view.
    void UpdateCameraDistance(float scrolled);
    void UpdateCameraFOV(float scrolled);

protected:
    /// Takes over the map's settings, and applies their distance and field of view.
    void LoadCommonData(const CameraAttributeHolder& attr);
    /// Moves the field of view towards FieldOfViewSetTo, once per frame.
    void StepFieldOfView();
    /// The real length of the current frame: cameras also move while the game is paused or slowed down.
    float FrameSeconds() const;
    /// Converts the share of the remaining way that a frame at 60 frames per second covers to that of the current
    /// frame.
    float ShareOfFrame(float share) const;

    float FieldOfViewSetTo = 0;
    bool IsDragging = false;
    Ref<Camera> MainCamera;
    std::vector<Ref<Camera>> Cameras;

private:
    float fieldOfView = 0;
};

} // namespace yondel

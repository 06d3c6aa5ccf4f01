#pragma once
#include "field/camera/camera_attributes.h"

#include "engine/scene_object.h"

#include <optional>

namespace engine {
class Camera;
class SphereCollider;
} // namespace engine

namespace yondel {

/// Places the main camera around a target. The CameraComponent steps the one that is in use.
class CameraControl : public Tracked {
public:
    /// The root of the camera, which it moves.
    explicit CameraControl(SceneObject& obj) : gameObject(&obj), CachedTransform(&obj.transform) {}
    CameraControl(const CameraControl&) = delete;
    virtual ~CameraControl() = default;

    virtual void OnUpdate() = 0;
    virtual void LoadCameraData(const CameraAttributeHolder& attr) = 0;
    /// At once.
    virtual void InitializeCameraPosition() = 0;
    /// How far the scenery's clips that follow the camera have run, 0 to 1.
    virtual float GetBlockEffectRate() const { return 0; }
    virtual void AttachInputControlEvent() {}
    virtual void DetachInputControlEvent() {}
    virtual void AttachCollider(SphereCollider*) {}
    virtual void DetachCollider() {}
    virtual void FinalizeCameraControl() {}
    virtual void OnContactEnter(Collider&) {}
    virtual void OnContactStay(Collider&) {}
    virtual void OnContactExit(Collider&) {}

    /// Of the present map. They are read anew in each frame, so they may be changed for a while.
    CameraAttributeHolder Attribute;
    std::optional<CameraDirectAttributeHolder> DirectCameraData;

    float Depth = 0;
    float HorizontalAngle = 0; // the side of the target on which it stands
    float VerticalAngle = 0;
    bool EnableInteractive = true;
    bool IsMove = true, UseSkill = false; // of battles

    const Ref<SceneObject> gameObject;
    const Ref<Transform> CachedTransform;
    Vec3 Position() const { return CachedTransform->Position(); }
    void SetLookAt(Vec3 lookAt) { CachedTransform->LookAt(lookAt); }
    /// Both in the space of the camera root, whose shakes it then follows.
    void PlaceInRoot(Vec3 position, Vec3 lookAt);

    Ref<SceneObject> cameraTargetObject;
    Ref<SceneObject> SecondaryTargetObject; // in its place for a while
    Vec3 CameraTargetPositionOffset{0};
    void SetTargetObject(SceneObject* target) { cameraTargetObject = target; }
    bool IsTargetObject(const SceneObject* target) const { return cameraTargetObject == target; }
    Vec3 GetCameraTargetPosition() const;

    // Of the main camera and all that hang beside it.
    float FieldOfView();
    void SetFieldOfView(float degrees);
    void SyncFieldOfView() { SetFieldOfView(FieldOfView()); }
    void SetupCamera();

    /// The position, raised by a height that grows with the distance.
    Vec3 GetLookAtPosition(Vec3 position, float depth) const;
    Vec3 GetLookAtPosition(Vec3 position) const { return GetLookAtPosition(position, Depth); }
    Vec3 GetLookAtPosition(Vec3 from, Vec3 to) const { return GetLookAtPosition(from, glm::distance(from, to)); }
    /// How high it stands at this angle and horizontal distance.
    static float CalcHeight(float angle, float length);

    // An amount above 0 brings the target closer.
    void UpdateCameraDistance(float scrolled);
    void UpdateCameraFOV(float scrolled);

protected:
    /// Takes the attributes over, with their distance and field of view.
    void LoadCommonData(const CameraAttributeHolder& attr);
    /// One frame's way towards FieldOfViewSetTo.
    void StepFieldOfView();
    /// The present frame's. Cameras also move while the game stands still, or is slowed down.
    float FrameSeconds() const;
    /// What the present frame takes of a way, when each one at 60 frames a second takes `share` of what is left.
    float ShareOfFrame(float share) const;

    float FieldOfViewSetTo = 0;
    bool IsDragging = false;
    Ref<Camera> MainCamera;
    std::vector<Ref<Camera>> Cameras;

private:
    float fieldOfView = 0;
};

} // namespace yondel

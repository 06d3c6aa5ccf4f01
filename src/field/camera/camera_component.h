#pragma once
#include "core/yondel_behaviour.h"
#include "field/camera/camera_control.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"

namespace yondel {

class EventCameraComponent;
class FieldCameraControl;

/// On the root of the main camera: holds the control that moves it, and steps that after all per-frame calls.
class CameraComponent : public YondelBehaviour {
public:
    /// After the scene that moves the target.
    static constexpr int order = 100;

    Field<Ref<Camera>> MainCamera{"mainCamera"};
    std::shared_ptr<CameraControl> Control;
    /// To go back to, while an event scene has the camera.
    std::shared_ptr<CameraControl> BeforeEventControl;
    /// The same for all maps.
    std::shared_ptr<FieldCameraControl> FieldControl;
    bool Stop = false;

    /// Puts the control that a map asks for in place.
    void AttachCameraControl(CameraAttributeHolder attr);
    void DetachCameraControl();
    template <class T = CameraControl> T* GetCameraControl() const { return dynamic_cast<T*>(Control.get()); }
    /// The one before is not finalized.
    void SetCameraControl(std::shared_ptr<CameraControl> control) { Control = std::move(control); }

    // These do nothing without a control.
    void SetTargetObject(SceneObject* target);
    void SetDirectAttribute(const CameraDirectAttributeHolder& attr);
    void SetTargetOffset(Vec3 offset);
    Vec3 GetCameraTargetPosition() const;
    /// One that it has already stays.
    void AttachSecondaryTargetObject(SceneObject& target);
    void DetachSecondaryTargetObject(const SceneObject& target);
    void DetachForceSecondaryTargetObject();
    void StopCameraAnimation(const std::string& clipName);

protected:
    void OnLateUpdate() override;
    /// A cutscene that puts the camera aside stops the routine that would end a battle's clip.
    void OnDisable() override { StopCameraAnimation({}); }
    void OnDestroy() override { DetachCameraControl(); }
    void OnContactEnter(Collider& other) override;
    void OnContactStay(Collider& other) override;
    void OnContactExit(Collider& other) override;

private:
    std::shared_ptr<CameraControl> ControlFor(CameraAttributeHolder::CameraControlType type);

    Field<Ref<SphereCollider>> cameraCollider{"cameraCollider"};
};

/// On "CameraRoot": switches between the camera of the game and that of event scenes.
class CameraRootComponent final : public Component {
public:
    Field<Ref<CameraComponent>> NormalCameraRoot{"NormalCameraRoot"};
    EventCameraComponent* EventCameraRoot() const;

    void Activate();
    void Deactivate();
    void SwitchEventCamera(bool isSwitch);

private:
    void OnCreate() override { Activate(); }

    Field<Ref<SceneObject>> eventCameraRoot{"EventCameraRoot"};
};

} // namespace yondel

#pragma once
#include "core/yondel_behaviour.h"
#include "field/camera/camera_control.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"

namespace yondel {

class EventCameraComponent;
class FieldCameraControl;

/// On the root of the main camera: holds the control that moves the camera, and updates it in each frame.
class CameraComponent : public YondelBehaviour {
public:
    /// Updated after the components that move the camera's target.
    static constexpr int order = 100;

    Field<Ref<Camera>> MainCamera{"mainCamera"};
    std::shared_ptr<CameraControl> Control;
    /// The control to restore when the current event scene ends.
    std::shared_ptr<CameraControl> BeforeEventControl;
    /// Shared by all maps.
    std::shared_ptr<FieldCameraControl> FieldControl;
    bool Stop = false;

    /// Switches to the type of control that a map's settings name. During an event scene, the switch happens when the
    /// scene ends.
    void AttachCameraControl(CameraAttributeHolder attr);
    void DetachCameraControl();
    template <class T = CameraControl> T* GetCameraControl() const { return dynamic_cast<T*>(Control.get()); }
    /// Doesn't finalize the previous control.
    void SetCameraControl(std::shared_ptr<CameraControl> control) { Control = std::move(control); }

    // These methods do nothing while the camera has no control.
    void SetTargetObject(SceneObject* target);
    void SetDirectAttribute(const CameraDirectAttributeHolder& attr);
    void SetTargetOffset(Vec3 offset);
    Vec3 GetCameraTargetPosition() const;
    /// Does nothing if there is a secondary target already.
    void AttachSecondaryTargetObject(SceneObject& target);
    void DetachSecondaryTargetObject(const SceneObject& target);
    void DetachForceSecondaryTargetObject();
    void StopCameraAnimation(const std::string& clipName);

protected:
    void OnLateUpdate() override;
    /// A cutscene that deactivates the camera also stops the routine that would end a battle's camera animation.
    void OnDisable() override { StopCameraAnimation({}); }
    void OnDestroy() override { DetachCameraControl(); }
    void OnContactEnter(Collider& other) override;
    void OnContactStay(Collider& other) override;
    void OnContactExit(Collider& other) override;

private:
    std::shared_ptr<CameraControl> ControlFor(CameraAttributeHolder::CameraControlType type);

    Field<Ref<SphereCollider>> cameraCollider{"cameraCollider"};
};

/// On the object "CameraRoot": switches between the game's camera and that of event scenes.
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

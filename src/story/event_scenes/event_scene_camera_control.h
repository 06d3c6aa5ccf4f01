#pragma once
#include "engine/component.h"
#include "engine/routine.h"
#include "field/camera/camera_control.h"

namespace engine {
class AnimationClip;
}

namespace yondel {

class CameraComponent;

/// A camera's position and rotation relative to its parent, and its field of view.
struct CameraPose {
    Vec3 Pos{0}, Angles{0};
    float Fov = 45;

    static CameraPose Of(CameraControl& control);
    void ApplyTo(CameraControl& control) const;
};

/// Controls the main camera during an event scene: it stays where the commands put it, and turns to its target if there
/// is one.
class EventSceneCameraControl final : public CameraControl {
public:
    using CameraControl::CameraControl;
    void OnUpdate() override;
    void LoadCameraData(const CameraAttributeHolder& attr) override;
    void InitializeCameraPosition() override {}
};

/// The root of a second camera, which plays a recorded movement.
class EventCameraComponent final : public Component {
public:
    /// Moves to the position of the game's camera.
    void SyncMainCamera(const CameraComponent& normal);

    void SetSingleAnimation(std::shared_ptr<const AnimationClip> clip);
    void RemoveSingleAnimation();
    void PlaySingleAnimation();
    bool IsAnimationPlaying() const;
    /// The camera waits in the first pose of the clip.
    void InitializeCameraForSingleAnimationHead(std::shared_ptr<const AnimationClip> clip);
    Routine WaitForAnimation();
};

} // namespace yondel

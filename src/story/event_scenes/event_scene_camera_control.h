#pragma once
#include "engine/component.h"
#include "engine/routine.h"
#include "field/camera/camera_control.h"

namespace engine {
class AnimationClip;
}

namespace yondel {

class CameraComponent;

/// Where a camera stands against its parent, and how much it sees.
struct CameraPose {
    Vec3 Pos{0}, Angles{0};
    float Fov = 45;

    static CameraPose Of(CameraControl& control);
    void ApplyTo(CameraControl& control) const;
};

/// The main camera while an event scene leads it: it stays where the commands put it, and turns to its target if it has
/// one.
class EventSceneCameraControl final : public CameraControl {
public:
    using CameraControl::CameraControl;
    void OnUpdate() override;
    void LoadCameraData(const CameraAttributeHolder& attr) override;
    void InitializeCameraPosition() override {}
};

/// On the root of a second camera, which plays a recorded move.
class EventCameraComponent final : public Component {
public:
    /// Goes to where the game's camera is.
    void SyncMainCamera(const CameraComponent& normal);

    void SetSingleAnimation(std::shared_ptr<const AnimationClip> clip);
    void RemoveSingleAnimation();
    void PlaySingleAnimation();
    bool IsAnimationPlaying() const;
    /// It rests on the clip's first pose.
    void InitializeCameraForSingleAnimationHead(std::shared_ptr<const AnimationClip> clip);
    Routine WaitForAnimation();
};

} // namespace yondel

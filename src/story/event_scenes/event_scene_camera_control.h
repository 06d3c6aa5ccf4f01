#pragma once
#include "field/camera/camera_control.h"

namespace yondel {

class CameraComponent;

/// The main camera while an event scene leads it.
class EventSceneCameraControl final : public CameraControl {
public:
    using CameraControl::CameraControl;

    void OnUpdate() override;
    void LoadCameraData(const CameraAttributeHolder& attr) override;
    void InitializeCameraPosition() override;
};

/// On the root of the event scenes' own camera.
class EventCameraComponent final : public Component {
public:
    /// Goes to where the game's camera is.
    void SyncMainCamera(const CameraComponent& normal);
};

} // namespace yondel

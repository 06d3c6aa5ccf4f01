#pragma once
#include "field/camera/camera_control.h"

namespace yondel {

/// The camera of a battle of yondels.
class YondelBattleCameraControl final : public CameraControl {
public:
    using CameraControl::CameraControl;

    void OnUpdate() override;
    void LoadCameraData(const CameraAttributeHolder& attr) override;
    void InitializeCameraPosition() override;
};

} // namespace yondel

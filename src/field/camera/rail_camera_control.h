#pragma once
#include "field/camera/camera_control.h"

namespace masterdata {
struct MapInfo;
}

namespace yondel {

/// Follows its target sideways along the near edge of the map, and rises as the target moves away from that edge.
class RailCameraControl final : public CameraControl {
public:
    using CameraControl::CameraControl;

    void SetMapInfo(const MapInfo& map);
    void LoadCameraData(const CameraAttributeHolder& attr) override { LoadCommonData(attr); }
    void InitializeCameraPosition() override;
    void OnUpdate() override;

private:
    /// Keeps the view within the map. If the map is narrower than the view, returns its middle.
    float ClampToMap(float x);

    Vec2 mapOrigin{0}, mapSize{0}; // x and z
};

} // namespace yondel

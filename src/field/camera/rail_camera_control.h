#pragma once
#include "field/camera/camera_control.h"

namespace masterdata {
struct MapInfo;
}

namespace yondel {

/// Follows its target sideways along the map's near edge, and rises as the target walks away from it.
class RailCameraControl final : public CameraControl {
public:
    using CameraControl::CameraControl;

    void SetMapInfo(const MapInfo& map);
    void LoadCameraData(const CameraAttributeHolder& attr) override { LoadCommonData(attr); }
    void InitializeCameraPosition() override;
    void OnUpdate() override;

private:
    /// So that the view stays within the map; the middle of one that is narrower than the view.
    float ClampToMap(float x);

    Vec2 mapOrigin{0}, mapSize{0}; // x and z
};

} // namespace yondel

#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// A lower type can't interrupt a higher one.
enum class VIBRATION_TYPE { NONE, MICRO, FINE, USUALLY, MEDIUM, LARGE, YSHAKE1, YSHAKE2, XSHAKE1, XSHAKE2 };

/// Makes the camera swing along a line, less and less.
class VibrationCameraEffect {
public:
    /// Ignores numbers that aren't a VIBRATION_TYPE.
    void StartVibration(int type);
    bool IsValid() const { return playType != 0; }
    /// Returns the camera's offset.
    Vec3 OnUpdate(float seconds);

private:
    int playType = 0;
    float passedTime = 0;
    Vec2 amplitude{0};
};

/// Moves the camera along its line of sight, keeps it there, and moves it back.
class ZoomCameraEffect {
public:
    void ZoomStart(float zoomTime, float targetDistance);
    /// Without `zoomTime` it takes as long as the last zoom.
    void ZoomEnd(std::optional<float> zoomTime);
    bool IsValid() const { return NowState != ZoomState::Standby; }
    /// Returns the camera's offset.
    Vec3 OnUpdate(float seconds);

private:
    enum class ZoomState { Standby, ZoomIn, Zoomed, ZoomOut } NowState = ZoomState::Standby;
    float TargetDistance = 0, NowDistance = 0, ZoomTime = 0;
};

/// On the main camera: sets its local position to the sum of vibration and zoom while one of them is active.
class CameraEffectComponent final : public Component {
public:
    void StartVibration(int type) { vibration.StartVibration(type); }
    void ZoomStart(float zoomTime, float moveDistance) { zoom.ZoomStart(zoomTime, moveDistance); }
    void ZoomEnd(std::optional<float> zoomTime = {}) { zoom.ZoomEnd(zoomTime); }

    void OnStart() override;
    void OnLateUpdate() override;

private:
    VibrationCameraEffect vibration;
    ZoomCameraEffect zoom;
};

} // namespace yondel

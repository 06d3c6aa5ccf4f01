#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// A higher one is not interrupted by a lower one.
enum class VIBRATION_TYPE { NONE, MICRO, FINE, USUALLY, MEDIUM, LARGE, YSHAKE1, YSHAKE2, XSHAKE1, XSHAKE2 };

/// Swings along a line, and dies down.
class VibrationCameraEffect {
public:
    /// What is no VIBRATION_TYPE is ignored.
    void StartVibration(int type);
    bool IsValid() const { return playType != 0; }
    /// Answers the offset.
    Vec3 OnUpdate(float seconds);

private:
    int playType = 0;
    float passedTime = 0;
    Vec2 amplitude{0};
};

/// Moves along the line of sight, stays there, and comes back.
class ZoomCameraEffect {
public:
    void ZoomStart(float zoomTime, float targetDistance);
    /// Without a time, in that of the last call.
    void ZoomEnd(std::optional<float> zoomTime);
    bool IsValid() const { return NowState != ZoomState::Standby; }
    /// Answers the offset.
    Vec3 OnUpdate(float seconds);

private:
    enum class ZoomState { Standby, ZoomIn, Zoomed, ZoomOut } NowState = ZoomState::Standby;
    float TargetDistance = 0, NowDistance = 0, ZoomTime = 0;
};

/// On the main camera: its local position is the sum of vibration and zoom while one of them runs.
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

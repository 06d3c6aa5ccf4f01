#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

namespace yondel {

/// Shakes the camera root, on top of whatever else moves it.
class ShakeEffectComponent final : public YondelBehaviour {
public:
    /// Weaker the farther the camera is from this place. Without a row nothing happens.
    void StartEffect(Row<ShakeCameraData> data, Vec3 targetPosition);
    void StopEffect();
    /// The root was put somewhere, without what the last shake had added to its place.
    void Rebase() { lastDeltaPosition = Vec3(0); }
    bool IsRunning() const { return shakeLifeTime > 0; }

    void OnUpdate() override;

private:
    void MoveTo(Vec3 offset);

    float shakeLifeTime = 0, radius = 0, damping = 0;
    Vec2 phase{0};
    Vec3 strength{0}, decrease{0}; // the amplitudes along x and y and the speed, and their loss in a second
    Vec3 lastDeltaPosition{0}, targetPosition{0};
};

} // namespace yondel

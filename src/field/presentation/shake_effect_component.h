#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

namespace yondel {

/// Shakes the root of the camera, in addition to its other movements.
class ShakeEffectComponent final : public YondelBehaviour {
public:
    /// The shake gets weaker with the camera's distance from `targetPosition`. Does nothing if `data` is null.
    void StartEffect(Row<ShakeCameraData> data, Vec3 targetPosition);
    void StopEffect();
    /// Must be called when the root was moved to a new position, which doesn't contain the last shake's offset.
    void Rebase() { lastDeltaPosition = Vec3(0); }
    bool IsRunning() const { return shakeLifeTime > 0; }

    void OnUpdate() override;

private:
    void MoveTo(Vec3 offset);

    float shakeLifeTime = 0, radius = 0, damping = 0;
    Vec2 phase{0};
    Vec3 strength{0}, decrease{0}; // x and y: amplitudes, z: speed; `decrease` is their loss per second
    Vec3 lastDeltaPosition{0}, targetPosition{0};
};

} // namespace yondel

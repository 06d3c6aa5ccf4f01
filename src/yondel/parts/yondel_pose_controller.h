#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Tilts a yondel to match the ground under its feet.
class YondelPoseController final : public YondelBehaviour {
private:
    void OnUpdate() override;
    void OnLateUpdate() override;
    /// If there is no ground, the yondel's own position.
    Vec3 GroundUnder(Vec3 footPoint) const;

    Field<float> Speed{"Speed", 0.2f}; // share of the remaining angle in each frame
    /// Two points on one diagonal, then two on the other.
    Field<std::vector<Vec3>> FootPoint{"FootPoint",
        std::vector<Vec3>{{-0.2f, 0.4f, -0.2f}, {0.2f, 0.4f, 0.2f}, {-0.2f, 0.4f, 0.2f}, {0.2f, 0.4f, -0.2f}}};
    /// If set, the spine stays upright.
    Field<bool> IsSpineControl{"IsSpineControl"};
    Field<Ref<Transform>> Spine{"Spine"};
    Vec3 YUp = upAxis;
};

} // namespace yondel

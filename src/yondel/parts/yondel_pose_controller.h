#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Leans a yondel to the ground that it stands on.
class YondelPoseController final : public YondelBehaviour {
private:
    void OnUpdate() override;
    void OnLateUpdate() override;
    /// Its own place where there is none.
    Vec3 GroundUnder(Vec3 footPoint) const;

    Field<float> Speed{"Speed", 0.2f}; // the share of the way that it takes in each frame
    /// The ends of one diagonal, then those of the other.
    Field<std::vector<Vec3>> FootPoint{"FootPoint",
        std::vector<Vec3>{{-0.2f, 0.4f, -0.2f}, {0.2f, 0.4f, 0.2f}, {-0.2f, 0.4f, 0.2f}, {0.2f, 0.4f, -0.2f}}};
    /// The spine stays upright.
    Field<bool> IsSpineControl{"IsSpineControl"};
    Field<Ref<Transform>> Spine{"Spine"};
    Vec3 YUp = upAxis;
};

} // namespace yondel

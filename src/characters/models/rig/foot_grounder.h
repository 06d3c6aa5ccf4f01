#pragma once
#include "core/common.h"

#include "engine/component.h"

namespace yondel {

/// On a model: bends its knees so that the foot on the higher side of a slope stands on the ground, not in it.
class FootGrounder final : public Component {
public:
    /// Each one's parent is its knee, and that one's parent its thigh.
    Field<std::vector<std::string>> footNames{"footNames", {"LeftFoot", "RightFoot"}};
    Field<float> weight{"weight", 1};
    Field<float> maxStep{"maxStep", 0.3f}, footSpeed{"footSpeed", 2.5f};

private:
    struct Leg {
        Ref<Transform> foot;
        float lift = 0;
        Vec3 solved{0}; // where the foot was put, in the model's space
    };

    void OnCreate() override;
    void OnLateUpdate() override;

    std::vector<Leg> legs;
};

/// Turns a limb of two bones so that its end lies at the goal, or as near as it reaches. The joint keeps its side, or
/// bends towards `bendHint` when the limb is straight; the end keeps its turn.
void SolveTwoBones(Transform& upper, Transform& joint, Transform& end, Vec3 goal, Vec3 bendHint);

} // namespace yondel

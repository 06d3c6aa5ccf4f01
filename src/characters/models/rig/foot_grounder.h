#pragma once
#include "core/common.h"

#include "engine/component.h"

namespace yondel {

/// On a model: bends its knees so that the foot on the higher side of a slope stands on the ground, not in it.
class FootGrounder final : public Component {
public:
    /// The names of the foot bones. The parent of a foot is its knee, whose parent is the thigh.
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

/// Rotates a limb of two bones so that its end reaches the goal, or gets as close as possible. The joint keeps bending
/// to its side, or towards `bendHint` if the limb is straight. The end keeps its rotation.
void SolveTwoBones(Transform& upper, Transform& joint, Transform& end, Vec3 goal, Vec3 bendHint);

} // namespace yondel

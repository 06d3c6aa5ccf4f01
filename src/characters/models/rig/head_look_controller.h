#pragma once
#include "core/common.h"

#include "engine/component.h"

namespace yondel {

/// On a model: bends neck and head towards a point, on top of its motion.
class HeadLookController final : public Component {
public:
    /// The bones from the lowest to the head. Each takes an equal share of the rotation.
    Field<std::vector<std::string>> boneNames{"boneNames", {"Neck", "Head"}};
    Field<float> maxYaw{"maxYaw", 70}, maxPitch{"maxPitch", 30};
    Field<float> responsiveness{"responsiveness", 5}; // the share of the remaining turn that is covered per second

    Vec3 targetPosition{0};
    float effect = 0; // how far the head turns towards the target, from 0 to 1
    /// The head looks at the target even if the motion moves it.
    bool overrideAnimation = false;

private:
    struct Bone {
        Ref<Transform> transform;
        Quat rest, animated, bent;
    };

    void OnCreate() override;
    void OnLateUpdate() override;
    Vec2 WantedAngles() const;

    std::vector<Bone> bones;
    Vec2 angles{0}; // pitch and yaw relative to the model
    bool isBent = false;
};

} // namespace yondel

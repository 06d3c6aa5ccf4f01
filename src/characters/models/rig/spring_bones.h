#pragma once
#include "core/common.h"
#include "engine/component.h"
#include "engine/field.h"
#include "engine/transform.h"

namespace yondel {

/// On a model: lets hair, tails and cloth trail behind its motion.
class SpringManager final : public Component {
public:
    static constexpr int order = 2; // after the head control
    /// Lists parents before their children. Each bone points to its first child.
    Field<std::vector<std::string>> boneNames{"boneNames"};
    Field<float> dynamicRatio{"dynamicRatio", 1}; // 0: only the motion counts
    // how strongly a bone is pulled back to its pose, and how fast it loses speed
    Field<float> stiffness{"stiffness", 120}, drag{"drag", 10};

private:
    struct Bone {
        Ref<Transform> transform;
        Quat animated = noTurn, swung = noTurn;
        Vec3 tip{0}, velocity{0};
    };
    void OnEnable() override;
    void OnLateUpdate() override;
    void Swing(Bone& bone, float seconds, float ratio) const;

    std::vector<Bone> bones;
};

} // namespace yondel

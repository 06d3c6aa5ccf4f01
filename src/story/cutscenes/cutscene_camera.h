#pragma once
#include "core/common.h"
#include "engine/component.h"
#include "engine/field.h"
#include "engine/transform.h"

namespace yondel {

/// One of a cutscene's cameras. What its clips ask of it holds for one frame.
class CutsceneCamera final : public Component {
public:
    static constexpr int order = 20; // when those that it looks at are in their places
    enum class eCameraMode { NonTarget, LocalTarget, WorldTarget, MoveDirection };
    eCameraMode CameraMode = eCameraMode::NonTarget;
    Ref<Transform> WorldTarget;
    /// It rolls: by the value if there is one, else as its target does, or as it did itself.
    bool IsApplyYUp = false, IsApplyYUp_TargetZ = false;
    std::optional<float> ApplyYUp_CurveValue;

private:
    void OnEnable() override;
    void OnLateUpdate() override;
    void LookAt(Vec3 point, Vec3 up, float roll);
    float RollFor(const Transform& target) const;
    void DrawForScreen();

    Field<Ref<Transform>> LocalTarget{"LocalTarget"};
    Vec3 PreviousPosition{0};
};

} // namespace yondel

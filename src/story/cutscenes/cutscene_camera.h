#pragma once
#include "core/common.h"
#include "engine/component.h"
#include "engine/field.h"
#include "engine/transform.h"

namespace yondel {

/// A camera of a cutscene. The settings made by its clips are valid for one frame.
class CutsceneCamera final : public Component {
public:
    static constexpr int order = 20; // updated after the camera's targets have been placed
    enum class eCameraMode { NonTarget, LocalTarget, WorldTarget, MoveDirection };
    eCameraMode CameraMode = eCameraMode::NonTarget;
    Ref<Transform> WorldTarget;
    /// Lets the camera roll: by the angle ApplyYUp_CurveValue if that is set, otherwise by the target's own roll
    /// (IsApplyYUp_TargetZ) or the camera's.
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

/*
 * Turns a cutscene camera after its targets have been placed. Clips set the mode and the roll for
 * one frame; OnLateUpdate applies them and then resets the mode and IsApplyYUp, so a clip must set
 * them again in each frame. The last position is kept to find the direction of movement.
 */
#include "story/cutscenes/cutscene_camera.h"
#include "field/map/art/distance_clip.h"
#include "field/map/block_manager.h"
#include "story/cutscenes/cutscene_screen_camera.h"

namespace yondel {

void CutsceneCamera::OnEnable()
{
    // Otherwise the first MoveDirection update would measure from an old position and turn the
    // camera the wrong way.
    PreviousPosition = transform.Position();
    const auto& blocks = BlockManager::GetInstance();
    if (DistanceClipController* clip = blocks ? blocks->DistanceClipCtrl() : nullptr) {
        clip->TargetCamera = &transform;
        clip->Refresh();
    }
}

void CutsceneCamera::OnLateUpdate()
{
    DrawForScreen();
    const Vec3 position = transform.Position();
    if (CameraMode == eCameraMode::MoveDirection) {
        LookAt(position + (position - PreviousPosition), IsApplyYUp ? transform.Up() : upAxis, 0);
    } else if (CameraMode != eCameraMode::NonTarget) {
        const Transform* target = CameraMode == eCameraMode::LocalTarget ? LocalTarget.Get() : WorldTarget.Get();
        if (target) LookAt(target->Position(), upAxis, RollFor(*target));
    }
    IsApplyYUp = false;
    CameraMode = eCameraMode::NonTarget;
    PreviousPosition = position;
}

float CutsceneCamera::RollFor(const Transform& target) const
{
    return IsApplyYUp ? ApplyYUp_CurveValue.value_or((IsApplyYUp_TargetZ ? target : transform).WorldAngles().z) : 0;
}

/// Without a direction the camera keeps its rotation.
void CutsceneCamera::LookAt(Vec3 point, Vec3 up, float roll)
{
    const Vec3 from = transform.Position();
    if (!Near(point, from)) transform.SetRotation(LookAlong(point - from, up) * TurnAbout(forwardAxis, roll));
}

/// The screen camera shows this camera's finished picture, with glow and cross fade.
void CutsceneCamera::DrawForScreen()
{
    Camera* camera = object.Get<Camera>();
    // Tried in each update until a screen camera exists; a target that is already set stays.
    if (!camera || camera->target) return;
    if (const CutsceneScreenCamera* screen = CutsceneScreenCamera::Of(object))
        camera->SetTarget(screen->ColorBufferTex);
}

} // namespace yondel

/*
 * Turns clips into settings of a cutscene camera or of the finished picture. CameraClip finds the
 * camera below the actor, calls Direct in each update and Release at the end. The Look clips and
 * ApplyYUp don't override Release, so what they set remains after the clip. The other clips write
 * to the screen camera that ScreenClip has stored.
 */
#include "story/cutscenes/clips/camera_clips.h"
#include "engine/text.h"
#include "field/camera/camera_util.h"
#include "story/cutscenes/cutscene_actor.h"
#include "story/cutscenes/cutscene_player.h"

namespace yondel::CutsceneData {

using Mode = CutsceneCamera::eCameraMode;

void ClipData_LookLocalTarget::Direct(CutsceneCamera& camera, float) const { camera.CameraMode = Mode::LocalTarget; }

void ClipData_LookWorldTarget::Direct(CutsceneCamera& camera, float) const
{
    // Without a target the camera keeps its previous mode.
    if (!TargetObject) return;
    camera.CameraMode = Mode::WorldTarget;
    camera.WorldTarget = TargetObject;
}

void ClipData_LookMoveDirection::Direct(CutsceneCamera& camera, float) const
{
    camera.CameraMode = Mode::MoveDirection;
}

void ClipData_ApplyYUp::Direct(CutsceneCamera& camera, float frame) const
{
    camera.IsApplyYUp = true;
    camera.IsApplyYUp_TargetZ = EnableTargetZ;
    // No value is different from a roll of 0: it tells the camera that the curve isn't in use.
    camera.ApplyYUp_CurveValue = EnableCurve ? std::optional(Roll.At(frame)) : std::nullopt;
}

void ClipData_DoF::Direct(CutsceneRenderCamera& camera, float) const
{
    camera.EnableDepthOfField = true;
    camera.DepthOfFieldFocalTarget = FocalTarget;
}

void ClipData_DoF::Release(CutsceneRenderCamera& camera) const
{
    camera.EnableDepthOfField = false;
    camera.DepthOfFieldFocalTarget = nullptr;
}

void ClipData_SwitchCamera::OnAwake()
{
    constexpr std::size_t mostCameras = 10;
    ScreenClip::OnAwake();
    RefCamera.assign(mostCameras, nullptr);
    const CutscenePlayer* player = actor->Above<CutscenePlayer>();
    if (!player) return;
    for (const CutsceneActor* other : player->object.Below<CutsceneActor>(true)) {
        if (other->ActorType != eActorType::CameraRoot) continue;
        // Names count from 1 and slots from 0, so "3_CameraRoot" goes into slot 2. Slots without
        // an actor stay null.
        for (std::size_t slot = 0; slot < mostCameras; ++slot)
            if (other->object.name == Format("{0}_CameraRoot", slot + 1)) RefCamera[slot] = &other->object;
    }
}

void ClipData_SwitchCamera::OnEnter(float)
{
    if (!HasCameras()) return;
    if (screen) {
        // The cross-fade is set up before the switch below, while the previous camera is still in
        // use. A clip of one frame is a hard cut.
        if (LengthFrame > 1) screen->SetupCrossFade();
        screen->CrossFadeRate = LengthFrame > 1 ? 1 : 0;
    }
    CameraUtil::SwitchCutsceneCamera(RefCamera, CameraTarget);
}

void ClipData_SwitchCamera::OnUpdate(float frame)
{
    // With a length of 11, frames 0, 5 and 10 give 1, 0.5 and 0. The check also prevents a
    // division by zero for a length of 1.
    if (LengthFrame > 1) SetCrossFade(1 - frame / (LengthFrame - 1));
}

void ClipData_SwitchCamera::OnLeave(float) { SetCrossFade(0); }

void ClipData_SwitchCamera::SetCrossFade(float rate) const
{
    if (screen && HasCameras() && CutscenePlayer::PlayerStatus != CutscenePlayer::ePlayerStatus::EdittingMode_Pause)
        screen->CrossFadeRate = rate;
}

void FadeClip::Cover(float rate) const
{
    if (screen) screen->SetFade(rate, FadeColor);
}

void ClipData_Grayscale::OnUpdate(float frame)
{
    if (!screen) return;
    screen->EnableGrayscale = true;
    // The curve scales the colour's own alpha: 0.8 with a curve value of 0.5 gives 0.4. The share
    // is limited because a skipped cutscene passes frames far beyond the end.
    screen->GrayscaleColor = Color.WithAlpha(Color.a * AlphaCurve.At(std::clamp(Share(frame), 0.0f, 1.0f)));
    screen->GrayscaleColorBlendMode = BlendMode;
}

void ClipData_Grayscale::OnLeave(float)
{
    if (screen) screen->EnableGrayscale = false;
}

void ClipData_Noise::OnUpdate(float)
{
    if (screen) screen->EnableNoise = true;
}

void ClipData_Noise::OnLeave(float)
{
    if (screen) screen->EnableNoise = false;
}

} // namespace yondel::CutsceneData

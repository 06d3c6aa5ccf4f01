/*
 * Lets timeline clips drive one actor: its animations, attached effects, speech, face, gaze, foot
 * grounding and spring motion. Most clips look up the component they control in OnAwake and keep a
 * reference to it; if nothing was found, the later calls do nothing. OnEnter, OnUpdate and OnLeave
 * then apply the clip, with frames counted from the clip's start. Talk clips instead look for the
 * player above the actor on each call.
 */
#include "story/cutscenes/clips/actor_clips.h"
#include "characters/models/rig/foot_grounder.h"
#include "characters/models/rig/head_look_controller.h"
#include "characters/models/rig/spring_bones.h"
#include "core/objects/small_components.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/presentation/character_eye_setting.h"
#include "masterdata/database_asset.h"
#include "resources/bundles/asset_bundle_path.h"
#include "resources/resource_store.h"
#include "story/cutscenes/cutscene_actor.h"
#include "story/cutscenes/cutscene_player.h"

namespace yondel::CutsceneData {

void ClipData_Motion::OnAwake()
{
    // An animation that is set directly wins over ClipPath. A path that can't be made relative is
    // used as it stands.
    if (!Clip && !ClipPath.empty())
        Clip = ResourceStore::Instance().LoadResource<AnimationClip>(
            AssetBundlePath::ToRelativePath(ClipPath).value_or(ClipPath));
    // EyeCtrl stays unset for the body, so OnUpdate ignores EyeClip there.
    if (Target == eTarget::Body) {
        TargetAnimation = actor->Get<AnimationPlayer>();
        return;
    }
    EyeCtrl = actor->FirstBelow<EyeController>();
    // The second search starts one level higher, to find eyes that are beside the actor and not
    // below it.
    if (const Transform* parent = actor->transform.Parent(); parent && !EyeCtrl)
        EyeCtrl = parent->object.FirstBelow<EyeController>();
    const Transform* face = EyeCtrl ? EyeCtrl->transform.Parent() : nullptr;
    // The face animation plays on the parent of the eyes. Without Clip there is no player, but
    // OnUpdate can still move the eyes with EyeClip.
    TargetAnimation = face && Clip ? &face->object.Need<AnimationPlayer>() : nullptr;
}

// The animation's path serves as the state's name. None is found until OnEnter has added the clip
// to this player.
AnimationState* ClipData_Motion::State() const
{
    return TargetAnimation && Clip ? TargetAnimation->State(Clip->path) : nullptr;
}

void ClipData_Motion::OnEnter(float)
{
    if (!TargetAnimation || !Clip) return;
    if (!State()) TargetAnimation->Add(Clip, Clip->path);
    // Once would drop the pose at the animation's end, while Clamp holds the last one.
    if (State()->Wrapping() == Wrap::Once) State()->wrap = Wrap::Clamp;
    TargetAnimation->CrossFade(Clip->path, static_cast<float>(BlendFrame) / framesPerSecond);
}

void ClipData_Motion::OnUpdate(float frame)
{
    // When the cutscene is skipped, the frame number goes far beyond the clip's end.
    frame = std::min(frame, LengthFrame);
    const float time = SpeedCurve.keys.size() > 1 ? ComputeCurrentCurveFrame(frame) : ComputeCurrentDirectFrame(frame);
    if (AnimationState* state = State()) {
        // The player must not advance the animation itself, since the timeline sets the time in
        // each update.
        state->speed = 0;
        state->time = time;
    }
    if (!EyeCtrl || !EyeClip) return;
    const auto eyes = EyeClip->As<EyeAnimationClip>();
    EyeCtrl->SetOffset(eyes->EyeU.At(time), eyes->EyeV.At(time));
}

// StartFrame isn't scaled by Speed: with Speed 2 and StartFrame 10, frame 5 is animation frame 20,
// which is then converted to seconds.
float ClipData_Motion::ComputeCurrentDirectFrame(float frame) const
{
    return (Speed * frame + static_cast<float>(StartFrame)) / framesPerSecond;
}

float ClipData_Motion::ComputeCurrentCurveFrame(float frame) const
{
    const float direction = frame < 0 ? -1 : 1;
    auto sum = static_cast<float>(StartFrame);
    std::size_t key = 0;
    for (int whole = 0, count = TruncateTo<int>(std::ceil(std::abs(frame))); whole < count; ++whole)
        sum += direction * Speed * SpeedCurve.At(direction * static_cast<float>(whole), key);
    return sum / framesPerSecond;
}

void ClipData_VFX::OnAwake()
{
    Scene& scene = actor->GetScene();
    // A repeated call replaces the earlier effect. The reference is cleared before its object is
    // destroyed.
    if (VfxInstance) scene.Destroy(&std::exchange(VfxInstance, nullptr)->object);
    if (!EffectTemplate) return;
    SceneObject& effect = EffectTemplate.Make(&actor->transform);
    // The clip controls the effect's place and life time itself.
    if (auto* follower = effect.Get<EffectTransformController>()) scene.DestroyNow(follower);
    if (auto* timer = effect.Get<skTime>()) scene.DestroyNow(timer);
    VfxInstance = effect.Get<EffectInstance>();
    // Without an EffectInstance the new object is of no use. VfxInstance stays null, which the
    // other methods take as having no effect.
    if (!VfxInstance) return scene.Destroy(&effect);
    VfxInstance->Stop();
    // The effect has to wait for OnEnter, and must still exist if the clip is entered again.
    VfxInstance->autoRun = VfxInstance->autoRelease = false;
    VfxInstance->Load();
}

// Multiplies the speeds of the player, the clip and the curve: 2, 0.5 and 3 give 3. A missing
// player, or a curve with fewer than two keys, counts as 1.
float ClipData_VFX::GetCurrentSpeed(float frame) const
{
    const CutscenePlayer* player = actor->Above<CutscenePlayer>();
    return (player ? player->CurrentPlaySpeed() : 1) * Speed * (SpeedCurve.keys.size() > 1 ? SpeedCurve.At(frame) : 1);
}

void ClipData_VFX::OnEnter(float frame)
{
    if (!VfxInstance) return;
    SceneObject* parent = FindDeep(AttachSceneObject.Get(), AttachBoneName);
    // If the bone isn't found, the effect is attached to AttachSceneObject itself, or to the actor
    // if that isn't set.
    if (!parent) parent = AttachSceneObject ? AttachSceneObject.Get() : actor.Get();
    Transform& place = VfxInstance->transform;
    // The parent has to be set first, because the scale, rotation and position below are relative
    // to it.
    place.SetParent(&parent->transform, false);
    place.SetLocalScale(Scale);
    place.SetLocalRotation(Rotation);
    place.SetLocalPosition(Position);
    VfxInstance->speed = GetCurrentSpeed(frame);
    VfxInstance->transformType = EffectTransformType{TransformType};
    VfxInstance->color = static_cast<const engine::Color&>(Color);
    VfxInstance->opacity = float{Opacity};
    VfxInstance->Play();
}

void ClipData_VFX::OnUpdate(float frame)
{
    // Computed again in each update, as both the player's speed and the curve's value can change
    // during the clip.
    if (VfxInstance) VfxInstance->speed = GetCurrentSpeed(frame);
}

void ClipData_VFX::OnLeave(float)
{
    if (!VfxInstance) return;
    if (TriggerOnExit < 1)
        VfxInstance->Stop();
    else
        VfxInstance->Kick(TriggerOnExit);
}

Row<CutsceneTalkTableData> ClipData_Talk::Line() const
{
    const auto code = Parse<std::uint64_t>(TableCode);
    const auto kind = Parse<std::uint32_t>(Kind);
    // Checks whether both texts could be read as numbers, so a value of 0 still reaches the table.
    return code && kind ? DatabaseAsset::GetInstance().GetCutsceneTalkTableData(*code, *kind) : nullptr;
}

void ClipData_Talk::OnEnter(float)
{
    if (auto* player = actor->Above<CutscenePlayer>()) player->TalkStart(Line(), VoiceVolume, *actor);
}

void ClipData_Talk::OnLeave(float)
{
    if (auto* player = actor->Above<CutscenePlayer>()) player->TalkEnd();
}

void FaceClip::OnAwake()
{
    const CutsceneActor* owner = actor->Above<CutsceneActor>();
    const SceneObject* face = owner ? owner->FaceModel() : nullptr;
    // The actor's separate face model is preferred; without one, the search starts at the clip's
    // own actor.
    FaceCtrl = (face ? *face : *actor).FirstBelow<CharacterFaceController>(true);
}

void ClipData_Facial::Set(CharacterFaceController& face, bool on) const
{
    if (on)
        face.Add(TableCode);
    else
        face.Remove(TableCode);
}

// Here "on" means that the stop is in force, so the eye animation starts again when the clip ends.
void ClipData_EyeStop::Set(CharacterFaceController& face, bool on) const
{
    if (on)
        face.StopEyeAnimation();
    else
        face.StartEyeAnimation();
}

void ClipData_Mouth::Set(CharacterFaceController& face, bool on) const
{
    face.SetTalkMouth(on, on ? std::optional(float{OpenMouthSize}) : std::nullopt);
}

void ClipData_LookAt::OnAwake() { Controller = actor->FirstBelow<HeadLookController>(true); }

void ClipData_LookAt::OnUpdate(float frame)
{
    constexpr float turnFrames = 5;
    if (!Controller || !Target) return;
    Controller->targetPosition = Target->transform.Position();
    Controller->SetEnabled(true);
    // Rises over the first five frames and falls over the last five. With a length of 20, frames 2
    // and 18 both give 0.4, and frame 10 is limited from 2 to 1. Frames past the end give 0.
    Controller->effect = std::clamp((frame < turnFrames ? frame : LengthFrame - frame) / turnFrames, 0.0f, 1.0f);
}

void ClipData_LookAt::OnLeave(float)
{
    // The controller stays enabled, to turn the head back to its normal position.
    if (Controller) Controller->effect = 0;
}

// With BlendFrame 10, a length of 40 and a base weight of 1, frames 5 and 35 both give 0.5. A
// BlendFrame below 1 sets the weight to 0 at once, which also avoids dividing by zero.
void BlendOutClip::OnUpdate(float frame)
{
    const auto blend = static_cast<float>(BlendFrame);
    const float fromEnd = frame < blend ? frame : LengthFrame - frame;
    SetWeight(blend < 1 ? 0 : Lerp(WeightBase, 0.0f, fromEnd / blend));
}

void ClipData_IKDisable::OnAwake()
{
    IK = actor->FirstBelow<FootGrounder>(true);
    // Taken once, so OnLeave goes back to this weight even if it has changed before the clip
    // starts.
    if (IK) WeightBase = IK->weight;
}

void ClipData_IKDisable::SetWeight(float weight) const
{
    if (IK) IK->weight = weight;
}

void ClipData_PhysicsDisable::OnAwake() { Manager = actor->FirstBelow<SpringManager>(true); }

void ClipData_PhysicsDisable::OnEnter(float)
{
    // Read when the clip starts, unlike the weight for IK, so OnLeave restores the ratio that was
    // in force just before.
    if (Manager) WeightBase = Manager->dynamicRatio;
}

void ClipData_PhysicsDisable::SetWeight(float weight) const
{
    if (Manager) Manager->dynamicRatio = weight;
}

} // namespace yondel::CutsceneData

#pragma once
#include "characters/models/rig/character_face_controller.h"
#include "engine/animation/animation_player.h"
#include "engine/data_asset.h"
#include "engine/effects/effect_instance.h"
#include "engine/object_template.h"
#include "masterdata/records.h"
#include "story/cutscenes/cutscene_data.h"

namespace yondel {
class EyeController;
class FootGrounder;
class HeadLookController;
class SpringManager;
} // namespace yondel

// Clips for what an actor does: movement, speech and facial expressions.
namespace yondel::CutsceneData {

/// Plays an animation whose time is set by the timeline. After the clip the last pose remains.
class ClipData_Motion final : public ClipBase {
public:
    enum class eTarget { Body, Facial };
    void OnAwake() override;
    void OnEnter(float frame) override;
    void OnUpdate(float frame) override;

private:
    // Both functions return the time in the animation, in seconds.
    float ComputeCurrentDirectFrame(float frame) const;
    float ComputeCurrentCurveFrame(float frame) const;
    AnimationState* State() const;

    Field<eTarget> Target{"Target"};
    Field<std::string> ClipPath{"ClipPath"}; // loaded if Clip isn't set
    Field<std::shared_ptr<AnimationClip>> Clip{"Clip"};
    Field<int> BlendFrame{"BlendFrame"}, StartFrame{"StartFrame"};
    Field<float> Speed{"Speed", 1};
    // speed factor for each frame; ignored with fewer than two keys
    Field<Curve> SpeedCurve{"SpeedCurve"};
    Field<std::shared_ptr<DataAsset>> EyeClip{"EyeClip"}; // an EyeAnimationClip; uses the animation's time
    Ref<AnimationPlayer> TargetAnimation;
    Ref<EyeController> EyeCtrl;
};

class ClipData_VFX final : public ClipBase {
public:
    void OnAwake() override;
    void OnEnter(float frame) override;
    void OnUpdate(float frame) override;
    void OnLeave(float frame) override;

private:
    float GetCurrentSpeed(float frame) const;

    Field<Template<SceneObject>> EffectTemplate{"EffectTemplate"};
    Field<Vec3> Scale{"Scale", Vec3(1)}, Position{"Position", Vec3(0)};
    Field<Quat> Rotation{"Rotation", noTurn};
    Field<Ref<SceneObject>> AttachSceneObject{"AttachSceneObject"};
    Field<std::string> AttachBoneName{"AttachBoneName"};
    Field<EffectTransformType> TransformType{"TransformType"};
    Field<engine::Color> Color{"Color"};
    Field<float> Opacity{"Opacity", 1}, Speed{"Speed", 1};
    Field<Curve> SpeedCurve{"SpeedCurve"};
    Field<int> TriggerOnExit{"TriggerOnExit"}; // below 1, the effect stops when the clip ends
    Ref<EffectInstance> VfxInstance;
};

class ClipData_Talk final : public ClipBase {
public:
    /// None if no such line exists.
    Row<CutsceneTalkTableData> Line() const;
    void OnEnter(float frame) override;
    void OnLeave(float frame) override;

private:
    Field<std::string> TableCode{"TableCode", "000000000"}, Kind{"Kind", "00"};
    Field<float> VoiceVolume{"VoiceVolume", 1};
};

/// Changes a part of the actor's face (expression, eyes or mouth) for the duration of the clip.
class FaceClip : public ClipBase {
public:
    void OnAwake() override;
    void OnEnter(float) override { Apply(true); }
    void OnLeave(float) override { Apply(false); }

private:
    virtual void Set(CharacterFaceController& face, bool on) const = 0;
    void Apply(bool on) const
    {
        if (FaceCtrl) Set(*FaceCtrl, on);
    }
    Ref<CharacterFaceController> FaceCtrl;
};

class ClipData_Facial final : public FaceClip {
    void Set(CharacterFaceController& face, bool on) const override;
    Field<int> TableCode{"TableCode"};
};

class ClipData_EyeStop final : public FaceClip {
    void Set(CharacterFaceController& face, bool on) const override;
};

class ClipData_Mouth final : public FaceClip {
    void Set(CharacterFaceController& face, bool on) const override;
    Field<float> OpenMouthSize{"OpenMouthSize", 50};
};

class ClipData_LookAt final : public ClipBase {
public:
    void OnAwake() override;
    void OnUpdate(float frame) override;
    void OnLeave(float frame) override;

private:
    Field<Ref<SceneObject>> Target{"Target"};
    Ref<HeadLookController> Controller;
};

/// Fades an influence on the actor's motion out at the start of the clip, and in again at its end.
class BlendOutClip : public ClipBase {
public:
    void OnUpdate(float frame) override;
    void OnLeave(float) override { SetWeight(WeightBase); }

protected:
    virtual void SetWeight(float weight) const = 0;
    float WeightBase = 0;

private:
    Field<int> BlendFrame{"BlendFrame"};
};

class ClipData_IKDisable final : public BlendOutClip {
    void OnAwake() override;
    void SetWeight(float weight) const override;
    Ref<FootGrounder> IK;
};

class ClipData_PhysicsDisable final : public BlendOutClip {
    void OnAwake() override;
    void OnEnter(float frame) override;
    void SetWeight(float weight) const override;
    Ref<SpringManager> Manager;
};

} // namespace yondel::CutsceneData

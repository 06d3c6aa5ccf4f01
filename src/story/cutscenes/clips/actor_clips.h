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

// What an actor does: how he moves, speaks and looks.
namespace yondel::CutsceneData {

/// The timeline sets the animation's time; after the clip the last pose stays.
class ClipData_Motion final : public ClipBase {
public:
    enum class eTarget { Body, Facial };
    void OnAwake() override;
    void OnEnter(float frame) override;
    void OnUpdate(float frame) override;

private:
    // In seconds of the animation.
    float ComputeCurrentDirectFrame(float frame) const;
    float ComputeCurrentCurveFrame(float frame) const;
    AnimationState* State() const;

    Field<eTarget> Target{"Target"};
    Field<std::string> ClipPath{"ClipPath"}; // loaded when there is no Clip
    Field<std::shared_ptr<AnimationClip>> Clip{"Clip"};
    Field<int> BlendFrame{"BlendFrame"}, StartFrame{"StartFrame"};
    Field<float> Speed{"Speed", 1};
    Field<Curve> SpeedCurve{"SpeedCurve"};                // a factor for each frame; counts from two keys on
    Field<std::shared_ptr<DataAsset>> EyeClip{"EyeClip"}; // an EyeAnimationClip, by the animation's seconds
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
    Field<int> TriggerOnExit{"TriggerOnExit"}; // below 1 the effect is cut off
    Ref<EffectInstance> VfxInstance;
};

class ClipData_Talk final : public ClipBase {
public:
    /// None when the codes name no line.
    Row<CutsceneTalkTableData> Line() const;
    void OnEnter(float frame) override;
    void OnLeave(float frame) override;

private:
    Field<std::string> TableCode{"TableCode", "000000000"}, Kind{"Kind", "00"};
    Field<float> VoiceVolume{"VoiceVolume", 1};
};

/// Holds something on the face from its begin to its end.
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

/// Fades something out of the actor's motion over its first frames, and in again over its last.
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

#pragma once
#include "engine/animation/clip.h"
#include "engine/world/renderer.h"
#include "story/cutscenes/cutscene_data.h"

namespace yondel {
class AttachWeaponController;
class CharaMaterialControl;
} // namespace yondel

// Clips for how an actor's model is drawn, and which of its parts are visible. Curves use the clip's frames.
namespace yondel::CutsceneData {

/// Changes all materials of the actor.
class MaterialClip : public ClipBase {
public:
    void OnAwake() override;

protected:
    Renderer::Materials Materials() const;
    void Set(std::string_view property, float value) const;

private:
    std::vector<Ref<Renderer>> Targets;
};

class ClipData_ActorLightControl final : public MaterialClip {
    void OnUpdate(float frame) override { Set("_ForceLightIntensity", Intensity.At(frame)); }
    void OnLeave(float) override { Set("_ForceLightIntensity", 0); }
    Field<Curve> Intensity{"Intensity", Curve::Constant(0)};
};

/// After the clip the transparent shaders remain, with full opacity.
class ClipData_ActorTransparency final : public MaterialClip {
    void OnEnter(float frame) override;
    void OnUpdate(float frame) override { Set("_Opacity", 1 - Transparency.At(frame)); }
    void OnLeave(float) override { Set("_Opacity", 1); }
    Field<Curve> Transparency{"Transparency", Curve::Constant(1)};
};

class ClipData_RimLight final : public ClipBase {
    void OnAwake() override;
    void OnUpdate(float frame) override { Set(RimColor, RimIntensity.At(frame), RimCurve.At(frame)); }
    void OnLeave(float) override { Set({0, 0, 0, 1}, 1, 1); }
    void Set(Color color, float intensity, float curve) const;

    Field<Color> RimColor{"RimColor", {0, 0, 0, 0}};
    Field<Curve> RimIntensity{"RimIntensity", Curve::Constant(1)}, RimCurve{"RimCurve", Curve::Constant(1)};
    std::vector<Ref<CharaMaterialControl>> Targets;
};

/// Also acts on an avatar's face, which is a separate model.
class ClipData_CharacterStencil final : public ClipBase {
    void OnAwake() override;
    void OnEnter(float frame) override;
    void OnLeave(float frame) override;

    Field<std::string> DefaultShaderName{"DefaultShaderName", "Standard"}, HairShaderName{"HairShaderName"};
    std::map<std::shared_ptr<Material>, std::string> shaderDic; // the previous shaders
};

/// Hides some objects of the actor for the duration of the clip.
class HideClip : public ClipBase {
public:
    void OnEnter(float) override { Hide(true); }
    void OnLeave(float) override { Hide(false); }

protected:
    virtual void Hide(bool hide) const;
    std::vector<Ref<SceneObject>> targets;
};

/// Also hides the weapons' effects.
class ClipData_WeaponHide final : public HideClip {
    enum class Target { All, Right, Left };
    void OnAwake() override;
    void Hide(bool hide) const override;
    Field<Target> HideTarget{"HideTarget"};
};

/// Hides everything except the weapons.
class ClipData_BodyHide final : public HideClip {
    void OnAwake() override;
};

class ClipData_YondelPartsHide final : public HideClip {
    void OnAwake() override;
};

/// Hides the lower half of a yondel's body, which has materials of its own.
class ClipData_YondelBodyHide final : public ClipBase {
    void OnAwake() override;
    void OnEnter(float frame) override;
    void OnLeave(float frame) override;

    Ref<Renderer> renderer;
    Renderer::Materials cachedMaterials;
};

/// After the clip the weapon stays on its new bone.
class ClipData_WeaponAttach final : public ClipBase {
    void OnAwake() override;
    void OnEnter(float frame) override;

    Field<int> Index{"Index"};
    Field<int> TargetIndex{"TargetIndex", -1}; // if the body lacks the bone: index of the weapon that has it
    Field<std::string> TargetBone{"TargetBone"};
    Field<Vec3> Rotation{"Rotation", Vec3(0)}, Position{"Position", Vec3(0)};
    Ref<AttachWeaponController> weapon;
    Ref<SceneObject> TargetObj;
};

} // namespace yondel::CutsceneData

#pragma once
#include "core/common.h"
#include "field/camera/camera_kinds.h"
#include "field/rendering/image_effects/post_effects_base.h"

#include "engine/field.h"
#include "engine/graphics/material.h"
#include "engine/routine.h"

#include <deque>
#include <map>

namespace yondel {

/// Settings for the grain and the scratches of an old film.
struct FilmNoise : Record {
    Field<float> TargetAspect{"TargetAspect", 16.0f / 9};
    Field<float> GrainBaseTilingMin{"GrainBaseTilingMin", 12}, GrainBaseTilingMax{"GrainBaseTilingMax", 16};
    Field<float> GrainIntensityMin{"GrainIntensityMin", 0.2f}, GrainIntensityMax{"GrainIntensityMax", 0.3f};
    Field<float> ScratchFPS{"ScratchFPS", 6}, ScratchJitter{"ScratchJitter", 0.01f};
    Field<Vec2> ScratchBaseTilingMin{"ScratchBaseTilingMin", {10, 0.05f}},
        ScratchBaseTilingMax{"ScratchBaseTilingMax", {30, 0.1f}};
    Field<Vec2> ScratchScrollSpeedMin{"ScratchScrollSpeedMin", {-0.02f, -0.1f}},
        ScratchScrollSpeedMax{"ScratchScrollSpeedMax", {0.02f, 0.1f}};
    Field<float> ScratchIntensityMin{"ScratchIntensityMin", 0.7f}, ScratchIntensityMax{"ScratchIntensityMax", 1};
    Field<Vec2> ScratchDefaultOffset{"ScratchDefaultOffset", {0.5f, 0}};

    /// Writes the values of the next frame to the material.
    void UpdateNoiseParameter(Material& mat, float seconds);

private:
    float scratchTimeLeft = 0, scratchTilingY = 0;
    Vec2 scratchOffset{0}, scratchScrollSpeed{0};
};

/// Settings of the final pass: vignette, tone curve, and blending of a tint.
struct FinalPassSettings : Record {
    enum class ColorBlendMode { Multiply, Screen, Overlay };

    Field<float> m_VignetteStrength{"m_VignetteStrength", 0.5f};
    Field<float> m_ShoulderStrength{"m_ShoulderStrength", 6.2f}, m_LinearStrength{"m_LinearStrength", 1.7f},
        m_LinearAngle{"m_LinearAngle", 0.3f}, m_ToeStrength{"m_ToeStrength", 5},
        m_ToeNumerator{"m_ToeNumerator", 0.02f}, m_ToeDenominator{"m_ToeDenominator", 0.3f},
        m_LinearWhite{"m_LinearWhite", 11.2f};
    Field<ColorBlendMode> GrayscaleColorBlendMode{"GrayscaleColorBlendMode"};

    void ApplyTo(Material& material) const;
};

/// The material that draws the final pass.
Material FinalPassMaterial();

/// The tint and film noise for each kind of scene. Changes run one after the other: each fades the old effect out and
/// the new one in.
class ScenePostEffects {
public:
    ScenePostEffects() = default;
    ScenePostEffects(const ScenePostEffects&) = delete;

    /// Without `isSetSceneType`, an effect for a kind of scene other than the current one is ignored.
    void SetPostEffect(std::uint32_t effectCode, PostEffectSceneType targetSceneType, bool isSetSceneType);
    /// Switches to this kind of scene, and shows the effect that was last set for it.
    void SetPostEffectSceneType(PostEffectSceneType nextSceneType);
    /// Returns to the field, or to a running event scene, and forgets the effect of the kind that ends.
    void EndPostEffectSceneType();
    /// Must be called in each frame.
    void Update();

    void UpdatePostFxParameters(const FinalPassSettings& settings) { settings.ApplyTo(material); }
    /// The material for the current frame.
    const Material& FinalMaterial(FilmNoise& noise, bool isMenuOpen);

private:
    Routine Change(PostEffectSceneType target, std::optional<PostEffectInfo> next, bool isSetSceneType, bool clears);
    Routine Fade(float from, float to);

    PostEffectSceneType currentPoseEffectSceneType = PostEffectSceneType::Field;
    std::optional<PostEffectInfo> currentPostEffectInfo;
    std::map<PostEffectSceneType, PostEffectInfo> postEffectInfoDic;
    std::deque<Routine> setPostEffectCors;
    Material material = FinalPassMaterial();
};

} // namespace yondel

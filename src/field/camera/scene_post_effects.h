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

/// The grain and the scratches of an old film.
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

    /// One frame of it.
    void UpdateNoiseParameter(Material& mat, float seconds);

private:
    float scratchTimeLeft = 0, scratchTilingY = 0;
    Vec2 scratchOffset{0}, scratchScrollSpeed{0};
};

/// How the last pass makes the picture: its darker rim, its tone curve, and how a tint is laid over it.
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

/// Draws the last pass.
Material FinalPassMaterial();

/// The tint and the film noise of each kind of scene. Changes take turns: each fades the old effect out and its own in.
class ScenePostEffects {
public:
    ScenePostEffects() = default;
    ScenePostEffects(const ScenePostEffects&) = delete;

    /// Unless it also sets the kind of scene, an effect for another kind than the present one is dropped.
    void SetPostEffect(std::uint32_t effectCode, PostEffectSceneType targetSceneType, bool isSetSceneType);
    /// With the effect that this kind had last.
    void SetPostEffectSceneType(PostEffectSceneType nextSceneType);
    /// Back to the field, or to the event scene that is running; the effect of the kind that ends is forgotten.
    void EndPostEffectSceneType();
    /// In each frame.
    void Update();

    void UpdatePostFxParameters(const FinalPassSettings& settings) { settings.ApplyTo(material); }
    /// As it is to draw this frame.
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

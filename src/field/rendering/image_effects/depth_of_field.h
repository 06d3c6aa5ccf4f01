#pragma once
#include "field/rendering/image_effects/post_effects_base.h"
#include "field/rendering/rendering_shaders.h"

namespace engine {
class Camera;
}

namespace yondel {

/// Blurs what is behind or in front of an object. The depth is read from the global texture "_CustomDepthTexture".
class DepthOfField final : public PostEffectsBase {
public:
    enum class Dof34QualitySetting { OnlyBackground = 1, BackgroundAndForeground = 2 };
    enum class DofResolution { High = 2, Medium = 3, Low = 4 };
    enum class DofBlurriness { Low = 1, High = 2, VeryHigh = 4 };

    Field<Dof34QualitySetting> quality{"quality", Dof34QualitySetting::BackgroundAndForeground};
    Field<DofResolution> resolution{"resolution", DofResolution::Low};
    Field<DofBlurriness> bluriness{"bluriness", DofBlurriness::Low};
    Field<Ref<Transform>> objectFocus{"objectFocus"};
    Field<float> focalSize{"focalSize"}; // the range of depth that stays sharp
    /// If true, the blur curves are computed from the focus's distance and the smoothness. Otherwise focalZStartCurve
    /// and focalZEndCurve are used.
    Field<bool> simpleTweakMode{"simpleTweakMode", true};
    Field<float> smoothness{"smoothness", 0.5f};
    Field<float> focalZStartCurve{"focalZStartCurve", 1}, focalZEndCurve{"focalZEndCurve", 1};
    Field<float> maxBlurSpread{"maxBlurSpread", 1.75f}, foregroundBlurExtrude{"foregroundBlurExtrude", 1.15f};
    Field<bool> visualize{"visualize"};
    Field<std::string> dofShader{"dofShader", std::string(RenderingShader::depthOfField)},
        dofBlurShader{"dofBlurShader", std::string(RenderingShader::depthOfFieldBlur)};

    /// The textures must be different; the source is overwritten. Only copies the picture if the device can't run the
    /// effect or there is no focus.
    void OnRenderImageImpl(Texture& source, Texture& destination);

private:
    void SetCurve(const Camera& camera);
    void Downsample(const Texture& from, Texture& to);
    void Blur(const Texture& from, Texture& to, DofBlurriness iterations, int pass);

    Material dofMaterial, dofBlurMaterial;
    float widthOverHeight = 1.25f;
};

} // namespace yondel

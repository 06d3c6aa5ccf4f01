#pragma once
#include "engine/camera.h"
#include "field/camera/scene_post_effects.h"

namespace yondel {

/// Owns the buffers that a cutscene is drawn into, and composes the picture on the screen: colour grading, fades, and
/// black bands if the screen has another aspect ratio.
class CutsceneScreenCamera final : public ImageStep {
public:
    using ColorBlendMode = FinalPassSettings::ColorBlendMode;
    /// The screen camera of the cutscene that the object belongs to.
    static CutsceneScreenCamera* Of(const SceneObject& member);

    std::shared_ptr<Texture> ColorBufferTex;     // screen size, but at least as wide as the picture; with depth
    std::shared_ptr<Texture> ColorCopyBufferTex; // a copy of the picture, at half the size
    std::shared_ptr<Texture> CrossFadeBufferTex; // the previous picture while it fades out
    float CrossFadeRate = 0;
    bool EnableGrayscale = false, EnableNoise = false;
    Color GrayscaleColor; // the alpha value is the strength of the grading
    ColorBlendMode GrayscaleColorBlendMode = ColorBlendMode::Multiply;

    /// Ignores the colour's own alpha value.
    void SetFade(float rate, Color color) { fade = color.WithAlpha(std::clamp(rate, 0.0f, 1.0f)); }
    /// Covers the screen regardless of the clips.
    void SetBlackout(bool enable) { isBlackout = enable; }
    /// Stores the current picture, to fade it out over that of the next camera.
    void SetupCrossFade();

    void OnRenderImage(const std::shared_ptr<Texture>& from, const std::shared_ptr<Texture>& to) override;

private:
    void OnEnable() override;
    void OnDisable() override;
    void CreateBuffers();
    void UpdateMaterial();
    void DrawLetterBox(Texture& to, float aspect) const;
    Graphics& Device() const;
    static FinalPassSettings FilmTone();

    Field<float> TargetAspect{"TargetAspect", 16.0f / 9};
    Field<FinalPassSettings> finalPass{"finalPass", FilmTone()};
    Field<FilmNoise> filmNoise{"filmNoise"};
    Material postMaterial = FinalPassMaterial(), fadeMaterial;
    Color fade{0, 0, 0, 0};
    bool isBlackout = false;
};

} // namespace yondel

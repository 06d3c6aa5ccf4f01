#pragma once
#include "engine/camera.h"
#include "field/camera/scene_post_effects.h"

namespace yondel {

/// Owns the buffers into which a cutscene is drawn, and makes the screen's picture of them: graded, faded, and between
/// black bands where the screen has another shape.
class CutsceneScreenCamera final : public ImageStep {
public:
    using ColorBlendMode = FinalPassSettings::ColorBlendMode;
    /// That of the cutscene to which the object belongs.
    static CutsceneScreenCamera* Of(const SceneObject& member);

    std::shared_ptr<Texture> ColorBufferTex; // of the screen's size, but never narrower than the picture; with depth
    std::shared_ptr<Texture> ColorCopyBufferTex; // of half that
    std::shared_ptr<Texture> CrossFadeBufferTex; // the picture that is fading out
    float CrossFadeRate = 0;
    bool EnableGrayscale = false, EnableNoise = false;
    Color GrayscaleColor; // its alpha is how much of the grading is seen
    ColorBlendMode GrayscaleColorBlendMode = ColorBlendMode::Multiply;

    /// The colour's own alpha doesn't count.
    void SetFade(float rate, Color color) { fade = color.WithAlpha(std::clamp(rate, 0.0f, 1.0f)); }
    /// Over whatever the clips still do.
    void SetBlackout(bool enable) { isBlackout = enable; }
    /// Keeps the picture of now, to fade it out over the next camera's.
    void SetupCrossFade();

    void OnRenderImage(const std::shared_ptr<Texture>& from, const std::shared_ptr<Texture>& to) override;

private:
    void OnEnable() override;
    void OnDisable() override;
    void CreateBuffers();
    Routine SetupFxParameter();
    void UpdateFxParameter(float ambient, float directionalLight);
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

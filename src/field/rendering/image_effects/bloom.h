#pragma once
#include "field/rendering/image_effects/post_effects_base.h"
#include "field/rendering/rendering_shaders.h"

#include <array>

namespace yondel {

/// Lets what is bright glow.
class Bloom final : public PostEffectsBase {
public:
    Field<float> threshold{"threshold", 0.1f}, intensity{"intensity", 2}, blurSize{"blurSize", 2};
    Field<std::string> BloomShader{"BloomShader", std::string(RenderingShader::bloom)};

    /// Draws the finished picture to where the camera restores its target, and overwrites `source` on the way. False,
    /// with nothing done, when it can't run.
    bool OnRenderImageImpl(Texture& source, RestoreCameraRT& camera);
    void OnDisable() override
    {
        levels = {};
        BloomMaterial = Material(); // which holds them, too
    }

private:
    void CreateRenderTarget(const Texture& source);
    /// Takes what is bright into the first level, and blurs it down to `lastLevel`.
    void MakeGlow(const Texture& source, Vec4 extraction, float blur, std::size_t lastLevel);

    Material BloomMaterial;
    std::array<std::shared_ptr<Texture>, 5> levels; // 1/2 to 1/32 of the source
};

} // namespace yondel

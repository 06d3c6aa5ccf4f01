#pragma once
#include "field/rendering/image_effects/post_effects_base.h"
#include "field/rendering/rendering_shaders.h"

#include <array>

namespace yondel {

/// Makes bright parts of the picture glow.
class Bloom final : public PostEffectsBase {
public:
    Field<float> threshold{"threshold", 0.1f}, intensity{"intensity", 2}, blurSize{"blurSize", 2};
    Field<std::string> BloomShader{"BloomShader", std::string(RenderingShader::bloom)};

    /// Draws the final picture to the target that the camera restores. `source` is overwritten. Returns false, and does
    /// nothing, if the device can't run the effect.
    bool OnRenderImageImpl(Texture& source, RestoreCameraRT& camera);
    void OnDisable() override
    {
        levels = {};
        BloomMaterial = Material(); // the material also holds the textures
    }

private:
    void CreateRenderTarget(const Texture& source);
    /// Copies the bright parts into the first level, and blurs them down to `lastLevel`.
    void MakeGlow(const Texture& source, Vec4 extraction, float blur, std::size_t lastLevel);

    Material BloomMaterial;
    std::array<std::shared_ptr<Texture>, 5> levels; // 1/2 to 1/32 of the source
};

} // namespace yondel

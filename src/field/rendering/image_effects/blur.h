#pragma once
#include "field/rendering/image_effects/post_effects_base.h"
#include "field/rendering/rendering_shaders.h"

namespace yondel {

/// Blurs the whole picture at a quarter of its resolution.
class Blur final : public PostEffectsBase {
public:
    Field<std::uint32_t> iterations{"iterations", 2};
    Field<std::string> blurShader{"blurShader", std::string(RenderingShader::blur)};

    /// `source` and `destination` may be the same texture. Does nothing with 0 iterations.
    void OnRenderImageImpl(const Texture& source, Texture& destination);

private:
    Material material;
};

} // namespace yondel

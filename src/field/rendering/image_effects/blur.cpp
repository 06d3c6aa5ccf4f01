/*
 * Shrinks the picture to a quarter of its width and height, blurs it with repeated four-tap draws
 * that each go into another target, and stretches the result over the destination.
 */
#include "field/rendering/image_effects/blur.h"

namespace yondel {
namespace {
constexpr float blurSpread = 0.6f;
}

void Blur::OnRenderImageImpl(const Texture& source, Texture& destination)
{
    if (iterations == 0) return;
    Graphics& device = Device();
    if (!CheckShaderAndCreateMaterial(blurShader, material)) return device.Blit(&source, &destination);
    const auto fourTaps = [&](const Texture& from, float offset) {
        const Vec2 taps[] = {{-offset, -offset}, {-offset, offset}, {offset, offset}, {offset, -offset}};
        auto to = device.Target(std::max(source.width / 4, 1), std::max(source.height / 4, 1));
        device.Blit(&from, to.get(), &material, 0, taps);
        return to;
    };
    auto current = fourTaps(source, 1);
    // With 2 iterations the offsets are 0.5 and 1.1, after the 1 of the first draw.
    for (std::uint32_t i = 0; i < iterations; ++i)
        current = fourTaps(*current, 0.5f + static_cast<float>(i) * blurSpread);
    device.Blit(current.get(), &destination);
}

} // namespace yondel

/*
 * Adds a glow to the camera's picture in two rounds. Each round draws the picture into a half-size
 * level, then shrinks and blurs it level by level. The second round starts from the source that
 * the first has already changed. The levels are kept between frames and rebuilt when their size no
 * longer fits.
 */
#include "field/rendering/image_effects/bloom.h"

namespace yondel {
namespace {
enum Pass { AddGlow, Compose, Shrink, BlurVertically, BlurHorizontally };
}

bool Bloom::OnRenderImageImpl(Texture& source, RestoreCameraRT& camera)
{
    if (!CheckShaderAndCreateMaterial(BloomShader, BloomMaterial)) return false;
    CreateRenderTarget(source);
    MakeGlow(source, {0, 0, float(threshold), float(intensity)}, blurSize * 0.5f, 2);
    Device().Blit(nullptr, &source, &BloomMaterial, AddGlow);
    MakeGlow(source, {0, 0, 1, 1}, 1.5f, 4);
    // The last blit names no target, so the camera's own one must be current by then.
    camera.RestoreRT();
    Device().Blit(&source, nullptr, &BloomMaterial, Compose);
    return true;
}

void Bloom::CreateRenderTarget(const Texture& source)
{
    // A width of 1920 gives 960, 480, 240, 120 and 60. Tiny sources stop at 1 instead of reaching
    // 0.
    const auto shrunk = [](int size, std::size_t level) { return std::max(size >> (level + 1), 1); };
    // Checking the first level is enough, because the levels are created together from the same
    // size.
    if (levels[0] && levels[0]->width == shrunk(source.width, 0) && levels[0]->height == shrunk(source.height, 0))
        return;
    constexpr const char* names[] = {"", "_Small_4", "_Small_8", "_Small_16", "_Small_32"};
    for (std::size_t i = 0; i < levels.size(); ++i) {
        levels[i] = Texture::NewTarget(shrunk(source.width, i), shrunk(source.height, i));
        if (i > 0) BloomMaterial.Set(Property(names[i]), levels[i]);
    }
}

void Bloom::MakeGlow(const Texture& source, Vec4 extraction, float blur, std::size_t lastLevel)
{
    static const PropertyId parameter = Property("_Parameter");
    Graphics& device = Device();
    BloomMaterial.Set(parameter, extraction);
    device.Blit(&source, levels[0].get(), &BloomMaterial, Shrink);
    BloomMaterial.Set(parameter, Vec4(blur, 0, 0, 1));
    for (std::size_t i = 1; i <= lastLevel; ++i) {
        Texture& level = *levels[i];
        const auto between = device.Target(level.width, level.height);
        // From the second level on, the input is already blurred, so the blur widens on the way
        // down.
        device.Blit(levels[i - 1].get(), &level, &BloomMaterial, Shrink);
        device.Blit(&level, between.get(), &BloomMaterial, BlurVertically);
        device.Blit(between.get(), &level, &BloomMaterial, BlurHorizontally);
    }
}

} // namespace yondel

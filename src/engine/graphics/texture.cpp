/*
 * Creates textures and overwrites parts of their pixels in memory. Targets and depth buffers get
 * no pixels, so Write refuses them; after a successful Write the higher version shows that the
 * pixels have changed.
 */
#include "engine/graphics/texture.h"

#include "engine/error.h"

#include <cstring>

namespace engine {

Texture::Texture(Image image, std::string from)
    : kind(Kind::Picture), width(image.width), height(image.height), pixels(std::move(image.pixels))
{
    // The path belongs to the base class, so the initialiser list can't set it.
    path = std::move(from);
}

Texture::Texture(Kind kind, int width, int height)
    : kind(kind), width(width), height(height),
      pixels(kind == Kind::Target || kind == Kind::Depth
                 ? 0
                 : static_cast<std::size_t>(width) * height * (kind == Kind::Mask ? 1 : 4))
{
}

const std::shared_ptr<Texture>& Texture::White()
{
    static const auto texture = std::make_shared<Texture>(Image(1, 1, Color{}), "white");
    return texture;
}

std::shared_ptr<Texture> Texture::NewTarget(int width, int height, int depthBits, bool floatColor)
{
    auto target = std::make_shared<Texture>(Kind::Target, std::max(width, 1), std::max(height, 1));
    target->floatColor = floatColor;
    // Takes the target's size after it was raised to at least 1, so that both match.
    if (depthBits > 0) target->depth = std::make_shared<Texture>(Kind::Depth, target->width, target->height);
    return target;
}

void Texture::Write(int x, int y, int partWidth, int partHeight, std::span<const std::uint8_t> part)
{
    const std::size_t bytes = kind == Kind::Mask ? 1 : 4;
    const std::size_t row = partWidth * bytes;
    if (pixels.empty() || x < 0 || y < 0 || partWidth < 0 || partHeight < 0 || x + partWidth > width ||
        y + partHeight > height || part.size() != row * partHeight)
        throw Error(ErrorKind::Argument, "texture " + path + ": the part doesn't fit");
    // Rows are copied singly because the texture's are usually longer. With width 10 and four
    // bytes, x = 2, y = 1 starts at byte 48.
    for (int line = 0; line < partHeight; ++line)
        std::memcpy(&pixels[(static_cast<std::size_t>(y + line) * width + x) * bytes], &part[line * row], row);
    ++version;
}

} // namespace engine

#pragma once
#include "engine/graphics/image.h"

#include <string>

namespace engine {

/// The file of a square picture with soft colours and a little noise, as a photograph has them.
inline std::string SoftPicture(int side)
{
    Image image(side, side);
    std::uint32_t noise = 1;
    for (std::size_t i = 0; i < image.pixels.size(); ++i) {
        noise = noise * 1664525 + 1013904223;
        image.pixels[i] = i % 4 == 3 ? 255 : static_cast<std::uint8_t>((i >> 12) % 200 + (noise >> 29));
    }
    const auto png = EncodePng(image);
    return {png.begin(), png.end()};
}

} // namespace engine

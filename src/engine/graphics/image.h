#pragma once
#include "engine/color.h"

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Pixels of red, green, blue and alpha, 8 bits each, row by row from the lower left.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;

    Image() = default;
    Image(int width, int height, Color color = {0, 0, 0, 0});
    Color At(int x, int y) const;
    void Set(int x, int y, Color color);
};

/// Reads a PNG or JPEG file of up to 8192 pixels a side and 32 megapixels. Throws Error(Format) that names `place`.
Image DecodeImage(std::span<const std::uint8_t> file, std::string_view place);
Image LoadImage(const std::string& path);

std::vector<std::uint8_t> EncodePng(const Image& image, bool withAlpha = false);
/// Writes a temporary file and renames it, so that an incomplete picture never appears. Throws Error when that fails.
void SavePng(const Image& image, const std::string& path, bool withAlpha = false);

} // namespace engine

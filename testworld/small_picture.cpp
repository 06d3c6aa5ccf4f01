/*
 * Halves a picture by averaging blocks of two by two pixels and writes the result as a JPEG file
 * with TurboJPEG.
 */
#include "testworld/small_picture.h"

#include "engine/error.h"
#include "engine/platform/files.h"

#include <turbojpeg.h>

#include <memory>

namespace yondel {

void SaveSmallPicture(const engine::Image& picture, const std::string& path)
{
    constexpr std::size_t colors = 4;
    const std::size_t width = static_cast<std::size_t>(picture.width), line = width * colors;
    std::vector<std::uint8_t> half;
    // An odd last row or column is left out, so the result has just the halved width and height
    // that are passed to the compressor.
    for (std::size_t at = 0; at + line < picture.pixels.size(); at += 2 * line)
        for (std::size_t x = at; x + 2 * colors <= at + line; x += 2 * colors)
            for (std::size_t one = x; one < x + colors; ++one) {
                const auto& from = picture.pixels;
                const int sum = from[one] + from[one + colors] + from[one + line] + from[one + line + colors];
                // Adding 2 rounds to the nearest value: a sum of 10 gives 3 instead of 2.
                half.push_back(static_cast<std::uint8_t>((sum + 2) / 4));
            }
    constexpr int quality = 85;
    const std::unique_ptr<void, decltype(&tjDestroy)> writer(tjInitCompress(), tjDestroy);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    // The pitch of 0 stands for rows without padding, and RGBX makes the compressor ignore the
    // fourth byte.
    const int failed = tjCompress2(writer.get(), half.data(), picture.width / 2, 0, picture.height / 2, TJPF_RGBX,
        &bytes, &size, TJSAMP_420, quality, TJFLAG_BOTTOMUP);
    // The library allocates the buffer, so it gets its owner before the check that can throw.
    const std::unique_ptr<unsigned char, decltype(&tjFree)> file(bytes, tjFree);
    if (failed) throw engine::Error(engine::ErrorKind::Format, path + ": " + tjGetErrorStr2(writer.get()));
    engine::WriteFile(path, {reinterpret_cast<const char*>(bytes), size});
}

} // namespace yondel

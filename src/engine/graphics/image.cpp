/*
 * Turns PNG and JPEG files into pixels in memory and pixels into PNG files. DecodeImage picks the
 * decoder by the first bytes; both decoders read the header, let Sized check the dimensions and
 * allocate, and only then decode into the image. Image rows start at the bottom while the files
 * start at the top, so each codec call is told to flip them. Failures to decode or encode leave as
 * Error exceptions.
 */
#include "engine/graphics/image.h"

#include "engine/error.h"
#include "engine/platform/files.h"

#include <png.h>
#include <turbojpeg.h>

#include <algorithm>
#include <cstring>
#include <memory>

namespace engine {
namespace {

constexpr int longestSide = 8192;
// Both limits apply: 8192 x 4096 is just allowed, 8192 x 8192 is not. At 4 bytes a pixel an image
// takes at most 128 MiB.
constexpr std::int64_t mostPixels = 32 * 1024 * 1024;

// Clamping keeps the conversion in range, and adding 0.5 rounds: 0.5 becomes 128, 1 becomes 255.
std::uint8_t ToByte(float share) { return static_cast<std::uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f); }

[[noreturn]] void Fail(std::string_view place, std::string_view why)
{
    throw Error(ErrorKind::Format, std::string(place) + ": no usable picture: " + std::string(why));
}

// Checks before it allocates, so a header that claims a huge size costs no memory. The 64-bit
// parameters hold PNG's unsigned sizes without wrapping.
Image Sized(std::int64_t width, std::int64_t height, std::string_view place)
{
    if (width < 1 || height < 1 || width > longestSide || height > longestSide || width * height > mostPixels)
        Fail(place, std::to_string(width) + " x " + std::to_string(height) + " pixels");
    return Image(static_cast<int>(width), static_cast<int>(height));
}

Image DecodePng(std::span<const std::uint8_t> file, std::string_view place)
{
    png_image png{.version = PNG_IMAGE_VERSION};
    // Frees the reader's state on every way out, including when Fail or Sized throws.
    const std::unique_ptr<png_image, decltype(&png_image_free)> freed(&png, png_image_free);
    if (!png_image_begin_read_from_memory(&png, file.data(), file.size())) Fail(place, png.message);
    // The format is chosen between reading the header and the pixels; libpng converts palettes,
    // greys and 16-bit channels to it.
    png.format = PNG_FORMAT_RGBA;
    png.flags |= PNG_IMAGE_FLAG_16BIT_sRGB; // as in pictures with 8 bits, unless the file says otherwise
    Image image = Sized(png.width, png.height, place);
    // A negative row length fills the rows from below.
    if (!png_image_finish_read(&png, nullptr, image.pixels.data(), -image.width * 4, nullptr)) Fail(place, png.message);
    return image;
}

Image DecodeJpeg(std::span<const std::uint8_t> file, std::string_view place)
{
    const std::unique_ptr<void, decltype(&tjDestroy)> reader(tjInitDecompress(), tjDestroy);
    int width = 0, height = 0, sampling = 0, space = 0;
    if (tjDecompressHeader3(reader.get(), file.data(), file.size(), &width, &height, &sampling, &space) != 0)
        Fail(place, tjGetErrorStr2(reader.get()));
    Image image = Sized(width, height, place);
    constexpr int flags = TJFLAG_BOTTOMUP | TJFLAG_LIMITSCANS;
    // Only fatal errors count. After a warning, as for a file that ends early, the picture is kept
    // as far as it was decoded. The row length 0 means tightly packed, and alpha comes out as 255.
    if (tjDecompress2(
            reader.get(), file.data(), file.size(), image.pixels.data(), width, 0, height, TJPF_RGBA, flags) != 0 &&
        tjGetErrorCode(reader.get()) == TJERR_FATAL)
        Fail(place, tjGetErrorStr2(reader.get()));
    return image;
}

} // namespace

Image::Image(int width, int height, Color color)
    : width(width), height(height), pixels(static_cast<std::size_t>(width) * height * 4)
{
    // The vector is already filled with zeros, so clear pixels need no loop.
    if (color == Color{0, 0, 0, 0}) return;
    const std::uint8_t bytes[4] = {ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a)};
    for (std::size_t i = 0; i < pixels.size(); i += 4) std::memcpy(&pixels[i], bytes, 4);
}

Color Image::At(int x, int y) const
{
    // The bounds check covers the whole buffer, not the row: with a width of 10, x = 10 in row 0
    // would address the first pixel of row 1. Callers must keep x below the width.
    const std::uint8_t* pixel = &pixels.at((static_cast<std::size_t>(y) * width + x) * 4);
    return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, pixel[3] / 255.0f};
}

void Image::Set(int x, int y, Color color)
{
    std::uint8_t* pixel = &pixels.at((static_cast<std::size_t>(y) * width + x) * 4);
    pixel[0] = ToByte(color.r);
    pixel[1] = ToByte(color.g);
    pixel[2] = ToByte(color.b);
    pixel[3] = ToByte(color.a);
}

Image DecodeImage(std::span<const std::uint8_t> file, std::string_view place)
{
    // JPEG files begin with ff d8. Everything else goes to the PNG reader, which rejects what it
    // doesn't know.
    if (file.size() > 2 && file[0] == 0xff && file[1] == 0xd8) return DecodeJpeg(file, place);
    return DecodePng(file, place);
}

Image LoadImage(const std::string& path)
{
    const std::optional<std::string> file = ReadFile(path);
    // A missing file has its own kind of error, apart from Format for a file that can't be
    // decoded.
    if (!file) throw Error(ErrorKind::MissingKey, path + ": no such picture");
    return DecodeImage({reinterpret_cast<const std::uint8_t*>(file->data()), file->size()}, path);
}

std::vector<std::uint8_t> EncodePng(const Image& image, bool withAlpha)
{
    png_image png{.version = PNG_IMAGE_VERSION,
        .width = static_cast<png_uint_32>(image.width),
        .height = static_cast<png_uint_32>(image.height),
        .format = static_cast<png_uint_32>(withAlpha ? PNG_FORMAT_RGBA : PNG_FORMAT_RGB)};
    std::vector<std::uint8_t> opaque;
    // Alpha is dropped, not blended with a background, so clear pixels show whatever colour they
    // hold.
    if (!withAlpha) {
        opaque.reserve(image.pixels.size() / 4 * 3);
        for (std::size_t i = 0; i < image.pixels.size(); i += 4)
            opaque.insert(opaque.end(), &image.pixels[i], &image.pixels[i] + 3);
    }
    const void* pixels = withAlpha ? image.pixels.data() : opaque.data();
    // Negative to write the last row first: -30 for a picture 10 pixels wide without alpha, -40
    // with it.
    const int row = -image.width * (withAlpha ? 4 : 3);
    // An upper bound for the file. Writing replaces it with the true size, to which the buffer is
    // then cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    std::vector<std::uint8_t> file(size);
    if (!png_image_write_to_memory(&png, file.data(), &size, 0, pixels, row, nullptr))
        throw Error(ErrorKind::Format, std::string("can't write a picture: ") + png.message);
    file.resize(size);
    return file;
}

void SavePng(const Image& image, const std::string& path, bool withAlpha)
{
    // Encoding finishes before the path is touched, so a failure there leaves an existing file
    // alone.
    const std::vector<std::uint8_t> bytes = EncodePng(image, withAlpha);
    WriteFile(path, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

} // namespace engine

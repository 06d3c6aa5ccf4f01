/*
 * Makes textures from encoded pictures and gives their pixels back. The decoded pixels move out of
 * the image into the PictureFile that hangs on the texture, where a device takes them once; later
 * requests decode the kept bytes again.
 */
#include "engine/graphics/picture_file.h"

namespace engine {

std::shared_ptr<Texture> TextureFromFile(std::string_view bytes, const std::string& path, bool opaque)
{
    const auto file = std::make_shared<PictureFile>(std::string(bytes), path, opaque);
    Image image = file->Decode();
    file->pixels = std::move(image.pixels);
    // A moved-from vector may hold anything, so clearing it makes sure that the texture starts
    // without pixels.
    image.pixels.clear();
    const auto stored = std::make_shared<StoredPicture>();
    stored->file = file;
    auto texture = std::make_shared<Texture>(std::move(image), path);
    texture->onDevice = stored;
    return texture;
}

std::vector<std::uint8_t> PixelsOf(const Texture& texture)
{
    const StoredPicture* stored = StoredPicture::Of(texture);
    if (!stored || !stored->file) return {texture.Pixels().begin(), texture.Pixels().end()};
    // This copies the waiting pixels and leaves them for the device, unlike TakePixels.
    return stored->file->pixels.empty() ? stored->file->Decode().pixels : stored->file->pixels;
}

Image PictureFile::Decode() const
{
    Image image = DecodeImage({reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()}, path);
    // Pixels have four bytes, so alpha is at 3, 7, 11 and so on.
    for (std::size_t alpha = 3; opaque && alpha < image.pixels.size(); alpha += 4) image.pixels[alpha] = 255;
    return image;
}

std::vector<std::uint8_t> PictureFile::TakePixels()
{
    return pixels.empty() ? Decode().pixels : std::exchange(pixels, {});
}

} // namespace engine

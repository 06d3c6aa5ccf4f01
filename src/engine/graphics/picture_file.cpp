#include "engine/graphics/picture_file.h"

namespace engine {

std::shared_ptr<Texture> TextureFromFile(std::string_view bytes, const std::string& path)
{
    const auto file = std::make_shared<PictureFile>(std::string(bytes), path);
    Image image = DecodeImage({reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()}, path);
    file->pixels = std::move(image.pixels);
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
    return stored->file->pixels.empty() ? stored->file->Decode() : stored->file->pixels;
}

std::vector<std::uint8_t> PictureFile::Decode() const
{
    return DecodeImage({reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()}, path).pixels;
}

std::vector<std::uint8_t> PictureFile::TakePixels() { return pixels.empty() ? Decode() : std::exchange(pixels, {}); }

} // namespace engine

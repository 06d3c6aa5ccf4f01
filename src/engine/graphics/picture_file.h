#pragma once
#include "engine/graphics/texture.h"

#include <string>
#include <string_view>

namespace engine {

/// Makes a texture from a PNG or JPEG file. Its pixels are in memory only until a device has stored them; the file,
/// which is much smaller, stays for other devices and for PixelsOf. Throws Error(Format) that names `path`. Callable on
/// any thread. With `opaque`, the file's alpha is ignored.
std::shared_ptr<Texture> TextureFromFile(std::string_view file, const std::string& path, bool opaque = false);

/// The pixels of any texture, also of one from a file.
std::vector<std::uint8_t> PixelsOf(const Texture& texture);

/// The file of a texture.
struct PictureFile {
    std::string bytes, path;
    bool opaque = false;
    std::vector<std::uint8_t> pixels{}; // empty after a device has stored them

    Image Decode() const;
    /// The pixels for a device that stores them from now on.
    std::vector<std::uint8_t> TakePixels();
};

/// What Texture::onDevice holds: a device's data, and the file from which they can be made again.
struct StoredPicture : Texture::OnDevice {
    std::shared_ptr<PictureFile> file; // none: the texture keeps its own pixels
    std::weak_ptr<const void> context; // the device's; empty until one has stored the picture
    static StoredPicture* Of(const Texture& texture) { return static_cast<StoredPicture*>(texture.onDevice.get()); }
};

} // namespace engine

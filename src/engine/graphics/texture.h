#pragma once
#include "engine/asset.h"
#include "engine/graphics/image.h"
#include "engine/graphics/shapes.h"

#include <memory>

namespace engine {

/// A picture that can be drawn. It belongs to no device: a device uploads the pixels when it first draws the texture,
/// and again after they have changed.
class Texture final : public Asset {
public:
    enum class Kind {
        Picture,
        Mask,   // one byte a pixel, drawn as white with that alpha; used for letters
        Target, // filled by the device that made it; has no pixels here
        Depth,  // the depth buffer of a target: shaders read 0 (near) to 1 (far) as red
    };
    explicit Texture(Image image, std::string path = {});
    Texture(Kind kind, int width, int height);
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    /// All white, 1 x 1: for plain areas of one colour.
    static const std::shared_ptr<Texture>& White();

    /// Creates a render target that its user keeps. For short use, take one from Graphics::Target.
    static std::shared_ptr<Texture> NewTarget(int width, int height, int depthBits = 0, bool floatColor = false);

    const Kind kind;
    const int width;
    const int height;
    /// Whether the texture is smoothed when it is drawn larger or smaller, and repeated outside of 0..1.
    bool smooth = true;
    bool repeat = false;

    // Only render targets use these members.
    std::shared_ptr<Texture> depth; // none: this target has no depth buffer
    bool floatColor = false;        // holds colours above 1, where the device can; set before its first use

    /// The pixels, one or four bytes each.
    std::span<const std::uint8_t> Pixels() const { return pixels; }
    /// Replaces a part, of the same bytes per pixel.
    void Write(int x, int y, int partWidth, int partHeight, std::span<const std::uint8_t> part);
    /// A number that increases with every change.
    unsigned Version() const { return version; }

    /// The data that a device stores for this texture. It is destroyed with the texture.
    struct OnDevice {
        virtual ~OnDevice() = default;
    };
    mutable std::shared_ptr<OnDevice> onDevice;

private:
    std::vector<std::uint8_t> pixels;
    unsigned version = 1;
};

} // namespace engine

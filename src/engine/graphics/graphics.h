#pragma once
#include "engine/graphics/draw_list.h"
#include "engine/graphics/image.h"

#include <memory>
#include <span>

namespace engine {

class Material;
class Texture;

/// What draws. The screen is a texture like any other target; whoever owns the device shows it.
class Graphics {
public:
    virtual ~Graphics() = default;

    virtual std::shared_ptr<Texture> Screen() = 0;
    /// A texture to draw into. It goes back to the device, which keeps it for the next of that size, with its last user.
    virtual std::shared_ptr<Texture> Target(int width, int height, int depthBits = 0) = 0;

    virtual void Clear(Texture& target, Color color) = 0;
    /// Draws layers one above the other; the target shows the region `view` of their space.
    virtual void Draw(Texture& target, const Rect& view, std::span<const Layer> layers) = 0;
    /// Fills `to` with `from`, by a pass of the material's shader when there is one.
    virtual void Blit(const Texture& from, Texture& to, const Material* material = nullptr, int pass = 0) = 0;
    /// What the target shows now.
    virtual Image Pixels(const Texture& target) = 0;
};

} // namespace engine

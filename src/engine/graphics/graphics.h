#pragma once
#include "engine/graphics/draw_list.h"
#include "engine/graphics/image.h"
#include "engine/graphics/mesh_draw.h"

#include <memory>
#include <span>

namespace engine {

class Material;
class Texture;
struct Shader;

/// A device that draws. Its screen is a texture like any other target; the device's owner shows it.
class Graphics {
public:
    virtual ~Graphics() = default;

    virtual std::shared_ptr<Texture> Screen() = 0;
    /// A texture to draw into. When its last user releases it, the device keeps it for the next caller who wants the
    /// same kind. A device without float colours gives bytes.
    virtual std::shared_ptr<Texture> Target(int width, int height, int depthBits = 0, bool floatColor = false) = 0;
    /// Where a blit without a destination goes: while a camera draws, its target; otherwise the screen.
    std::shared_ptr<Texture> CurrentTarget() { return current ? current : Screen(); }
    void SetCurrentTarget(std::shared_ptr<Texture> target) { current = std::move(target); }
    /// Whether all passes of the shader can run on this device.
    virtual bool Supports(const Shader& shader) = 0;

    /// Clears colour and depth.
    void Clear(Texture& target, Color color) { ClearPart(target, {0, 0, 1, 1}, color); }
    /// Clears the depth of a part (left, bottom, width, height as shares), and its colour when one is given.
    virtual void ClearPart(Texture& target, Vec4 part, std::optional<Color> color) = 0;
    /// Draws layers one above the other; the target shows the region `view` of their space.
    virtual void Draw(Texture& target, const Rect& view, std::span<const Layer> layers) = 0;
    /// Draws the meshes in the given order.
    virtual void DrawMeshes(Texture& target, const WorldView& view, std::span<const MeshDraw> draws) = 0;
    /// Draws one pass of the material's shader over all of `to` (none: the current target), with `from` as "_MainTex";
    /// without a material it copies. It clears nothing. `from` may be `to`. `taps` are up to four offsets for the
    /// shader, in texels.
    virtual void Blit(const Texture* from, Texture* to, const Material* material = nullptr, int pass = 0,
        std::span<const Vec2> taps = {}) = 0;
    /// Copies a picture into a part of another (left, bottom, width, height as shares), or blends it over what is
    /// there.
    virtual void Place(const Texture& from, Texture& to, Vec4 part, bool blended) = 0;
    /// The target's current pixels.
    virtual Image Pixels(const Texture& target) = 0;

private:
    std::shared_ptr<Texture> current;
};

} // namespace engine

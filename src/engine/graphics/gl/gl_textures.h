#pragma once
#include "engine/graphics/texture.h"

namespace engine {

/// The textures and targets of one OpenGL context. A texture that was drawn in an earlier context is uploaded anew.
class GlTextures {
public:
    GlTextures();

    /// Takes an unused render target from the pool, or creates one.
    std::shared_ptr<Texture> Target(int width, int height, int depthBits, bool floatColor);
    /// Binds the texture, with its newest pixels, to the active unit. `shrunk` adds mipmaps, for textures that are
    /// often drawn much smaller than they are.
    void Bind(const Texture& texture, bool shrunk = false);
    void BindFrame(unsigned use, const Texture& target);
    bool HoldsFloats(const Texture& target) const { return target.floatColor && hasFloatTargets; }

private:
    struct Held;
    using Pool = std::vector<std::unique_ptr<Texture>>;
    Held& HeldFor(const Texture& texture);

    std::shared_ptr<Pool> unused = std::make_shared<Pool>(); // weak pointers to it expire with the context
    bool hasFloatTargets = false;
};

} // namespace engine

#pragma once
#include "engine/graphics/texture.h"

namespace engine {

/// The textures and targets of one OpenGL context. What it has put on them is dropped once it is gone.
class GlTextures {
public:
    GlTextures();

    /// From the pool, or new.
    std::shared_ptr<Texture> Target(int width, int height, int depthBits, bool floatColor);
    /// To the active unit, with its newest pixels. Things of the world are often seen small and ask for `shrunk`
    /// copies.
    void Bind(const Texture& texture, bool shrunk = false);
    void BindFrame(unsigned use, const Texture& target);
    bool HoldsFloats(const Texture& target) const { return target.floatColor && hasFloatTargets; }

private:
    struct Held;
    using Pool = std::vector<std::unique_ptr<Texture>>;
    Held& HeldFor(const Texture& texture);

    std::shared_ptr<Pool> unused = std::make_shared<Pool>(); // also the sign that the context is alive
    bool hasFloatTargets = false;
};

} // namespace engine

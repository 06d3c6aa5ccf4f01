#pragma once
#include "engine/graphics/batch.h"
#include "engine/graphics/graphics.h"

namespace engine {

/// Draws with OpenGL ES 3. Its maker has made the context current, keeps it so, and has only one at a time.
class GlGraphics final : public Graphics {
public:
    GlGraphics(int width, int height);
    ~GlGraphics() override;

    void Resize(int width, int height);
    /// Copies the screen into the context's own frame, that of the window.
    void ShowInWindow();

    std::shared_ptr<Texture> Screen() override { return screen; }
    std::shared_ptr<Texture> Target(int width, int height, int depthBits) override;
    void Clear(Texture& target, Color color) override;
    void Draw(Texture& target, const Rect& view, std::span<const Layer> layers) override;
    void Blit(const Texture& from, Texture& to, const Material* material, int pass) override;
    Image Pixels(const Texture& target) override;

private:
    struct Pool;
    struct Program;
    void DrawBatches(const Rect& view, Vec2 pixels);
    void BindFrame(unsigned use, const Texture& target);
    void BindTexture(const Texture& texture);
    void SetClip(const Clip& clip, const Rect& view, Vec2 pixels);

    std::shared_ptr<Pool> pool;
    std::unique_ptr<Program> program;
    std::shared_ptr<Texture> screen;
    Batches batches;
    unsigned cornerBuffer = 0, indexBuffer = 0, vertexArray = 0;
    std::size_t indexedQuads = 0;
};

} // namespace engine

/*
 * Implements the Graphics interface by joining three helpers that work in one OpenGL context.
 * GlTextures holds textures and render targets, GlPrograms compiles shader variants and binds
 * textures through GlTextures, and GlMeshes draws meshes with the programs that GlPrograms
 * applies.
 */
#pragma once
#include "engine/graphics/batch.h"
#include "engine/graphics/gl/gl_meshes.h"
#include "engine/graphics/gl/gl_programs.h"
#include "engine/graphics/gl/gl_textures.h"
#include "engine/graphics/graphics.h"

namespace engine {

/// Draws with OpenGL ES 3. Its creator makes the context current first, keeps it current, and has one GlGraphics at a
/// time.
class GlGraphics final : public Graphics {
public:
    GlGraphics(int width, int height);
    ~GlGraphics() override;

    void Resize(int width, int height);
    /// Copies the screen's texture into the window's own frame buffer.
    void ShowInWindow();

    std::shared_ptr<Texture> Screen() override { return screen; }
    std::shared_ptr<Texture> Target(int width, int height, int depthBits, bool floatColor) override;
    bool Supports(const Shader& shader) override;
    void ClearPart(Texture& target, Vec4 part, std::optional<Color> color) override;
    void Draw(Texture& target, const Rect& view, std::span<const Layer> layers) override;
    void DrawMeshes(Texture& target, const WorldView& view, std::span<const MeshDraw> draws) override;
    void Blit(
        const Texture* from, Texture* to, const Material* material, int pass, std::span<const Vec2> taps) override;
    void Place(const Texture& from, Texture& to, Vec4 part, bool blended) override;
    Image Pixels(const Texture& target) override;

private:
    // Declared without a body, so the destructor has to be defined where Program is complete:
    // unique_ptr needs the full type to delete it.
    struct Program;
    void DrawBatches(const Rect& view, Vec2 pixels);
    void DrawInto(Texture& target, Vec4 part);
    void Cover(const Texture* from, Texture& to, Vec4 part, const Shader& shader, const ShaderPass& pass,
        const Material& material, std::span<const Vec2> taps);
    void SetClip(const Clip& clip, const Rect& view, Vec2 pixels);

    // The order of these three matters: programs keeps a reference to textures and meshes keeps
    // one to programs, so each must come after what it refers to. Destruction runs in reverse,
    // which keeps each reference valid until its holder is gone.
    GlTextures textures;
    GlPrograms programs{textures};
    GlMeshes meshes{programs};
    std::unique_ptr<Program> program; // draws the interface
    std::shared_ptr<Texture> screen;
    Batches batches;
    unsigned cornerBuffer = 0, indexBuffer = 0, vertexArray = 0;
    std::size_t indexedQuads = 0;
};

} // namespace engine

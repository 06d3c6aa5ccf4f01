/*
 * Draws with OpenGL ES into textures; the screen is one too, and ShowInWindow copies it to the
 * window. Interface layers become batches of quads that share one vertex array and one program,
 * meshes go to a drawer of their own, and copies and image effects end in Cover, which fills a
 * part of the target. These paths call DrawInto first, which binds the target and resets the
 * clipping and write masks that earlier drawing left behind. Colours are premultiplied by alpha
 * until Pixels undoes it.
 */
#include "engine/graphics/gl/gl_graphics.h"

#include "engine/graphics/shaders/built_in.h"
#include "engine/log.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <set>

namespace engine {
namespace {

// Textures are premultiplied by their alpha, so that smoothed edges take no colour from transparent pixels.
constexpr const char* vertexSource = R"(#version 300 es
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 texturePlace;
layout(location = 2) in vec4 color;
uniform vec4 view;  // scale and offset from units to the target
uniform vec4 clip;  // left, bottom, right, top
uniform vec2 soft;  // one over the softness
out vec2 textureAt;
out vec4 tint;
out vec4 inside;    // distance from each edge of the clip region, divided by the softness
void main() {
    textureAt = texturePlace;
    tint = vec4(color.rgb * color.a, color.a);
    inside = vec4(place - clip.xy, clip.zw - place) * soft.xyxy;
    gl_Position = vec4(place * view.xy + view.zw, 0.0, 1.0);
})";
// `inside` is already divided by the softness, so 2 units from an edge with a softness of 8 give a
// share of 0.25. The nearer edge counts on each axis, and the two axes multiply. Scaling all four
// channels keeps the colour premultiplied.
constexpr const char* fragmentSource = R"(#version 300 es
precision mediump float;
uniform sampler2D picture;
in highp vec2 textureAt;
in vec4 tint;
in highp vec4 inside;
out vec4 color;
void main() {
    highp vec4 share = clamp(inside, 0.0, 1.0);
    color = texture(picture, textureAt) * tint * min(share.x, share.z) * min(share.y, share.w);
})";

/// Limits drawing to a part of the target, given as shares.
void SetPart(const Texture& target, Vec4 part)
{
    const Vec2 size(target.width, target.height);
    // Rounds the two edges, not the width, so that neighbouring parts meet: on 101 pixels, a split
    // at 0.3 ends one part and starts the next at 30. The clamp keeps extreme shares from
    // overflowing as whole numbers.
    const auto pixel = [&](Vec2 share) { return glm::ivec2(glm::round(glm::clamp(share, -8.0f, 8.0f) * size)); };
    const glm::ivec2 low = pixel(part), extent = glm::max(pixel(Vec2(part) + Vec2(part.z, part.w)) - low, 0);
    glViewport(low.x, low.y, extent.x, extent.y);
    // glClear heeds the scissor but not the viewport, so ClearPart depends on this.
    glScissor(low.x, low.y, extent.x, extent.y);
    glEnable(GL_SCISSOR_TEST);
}

constexpr Vec4 whole{0, 0, 1, 1};

} // namespace

struct GlGraphics::Program {
    const GLuint id = LinkProgram(vertexSource, fragmentSource);
    const GLint view = glGetUniformLocation(id, "view"), clip = glGetUniformLocation(id, "clip"),
                soft = glGetUniformLocation(id, "soft");
    ~Program() { glDeleteProgram(id); }
};

GlGraphics::GlGraphics(int width, int height) : program(std::make_unique<Program>())
{
    glGenVertexArrays(1, &vertexArray);
    glBindVertexArray(vertexArray);
    glGenBuffers(1, &cornerBuffer);
    // glVertexAttribPointer records the buffer bound at that moment, so this comes before the
    // attributes.
    glBindBuffer(GL_ARRAY_BUFFER, cornerBuffer);
    using Corner = DrawList::Corner;
    const auto attribute = [](GLuint number, GLint size, GLenum type, std::size_t offset) {
        glEnableVertexAttribArray(number);
        glVertexAttribPointer(
            number, size, type, type == GL_UNSIGNED_BYTE, sizeof(Corner), reinterpret_cast<void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, offsetof(Corner, place));
    attribute(1, 2, GL_FLOAT, offsetof(Corner, texture));
    attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Corner, color));
    glGenBuffers(1, &indexBuffer);
    // The vertex array remembers this binding, so DrawBatches gets the indices back by binding the
    // array alone.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    Resize(width, height);
}

GlGraphics::~GlGraphics()
{
    SetCurrentTarget(nullptr);
    glDeleteBuffers(1, &cornerBuffer);
    glDeleteBuffers(1, &indexBuffer);
    glDeleteVertexArrays(1, &vertexArray);
}

void GlGraphics::Resize(int width, int height)
{
    if (screen && screen->width == width && screen->height == height) return;
    screen = Target(width, height, 24, false);
    Clear(*screen, {0, 0, 0, 1});
}

std::shared_ptr<Texture> GlGraphics::Target(int width, int height, int depthBits, bool floatColor)
{
    return textures.Target(width, height, depthBits, floatColor);
}

bool GlGraphics::Supports(const Shader& shader)
{
    return std::ranges::all_of(shader.passes, [&](const ShaderPass& pass) {
        return programs.Find(shader, pass, shader.defaults, GlPrograms::Use::Rigid) != nullptr;
    });
}

void GlGraphics::DrawInto(Texture& target, Vec4 part)
{
    textures.BindFrame(GL_FRAMEBUFFER, target);
    SetPart(target, part);
    // glClear obeys these masks too; one left off by an earlier draw would keep old colours or
    // depths.
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glDepthMask(GL_TRUE);
}

void GlGraphics::ClearPart(Texture& target, Vec4 part, std::optional<Color> color)
{
    DrawInto(target, part);
    // Premultiplied like the textures: white with an alpha of 0.5 is cleared to 0.5 in all four
    // channels. Without a colour, the target loses just its depth and stencil.
    if (color) glClearColor(color->r * color->a, color->g * color->a, color->b * color->a, color->a);
    glClear((color ? GL_COLOR_BUFFER_BIT : 0) | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void GlGraphics::DrawMeshes(Texture& target, const WorldView& view, std::span<const MeshDraw> draws)
{
    DrawInto(target, view.viewport);
    meshes.Draw(view, Vec2(target.width, target.height), draws);
}

void GlGraphics::Draw(Texture& target, const Rect& view, std::span<const Layer> layers)
{
    // An empty view would lead to a division by zero in the scaling below.
    if (view.Empty()) return;
    const Vec2 pixels(target.width, target.height);
    batches.Assemble(layers, view, pixels);
    if (batches.all.empty()) return;
    DrawInto(target, whole);
    DrawBatches(view, pixels);
}

void GlGraphics::DrawBatches(const Rect& view, Vec2 pixels)
{
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, cornerBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(batches.corners.size() * sizeof(DrawList::Corner)),
        batches.corners.data(), GL_STREAM_DRAW);
    // The indices follow the same pattern for every quad, so the buffer is rewritten only when it
    // has to grow, and then at least doubles: from 100 quads, 150 needed make 200. The second quad
    // gets 4, 5, 6, 4, 6, 7.
    if (batches.corners.size() / 4 > indexedQuads) {
        indexedQuads = std::max(batches.corners.size() / 4, indexedQuads * 2);
        std::vector<GLuint> indices;
        indices.reserve(indexedQuads * 6);
        for (GLuint corner = 0; corner < indexedQuads * 4; corner += 4)
            for (const GLuint next : {0, 1, 2, 0, 2, 3}) indices.push_back(corner + next);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(GLuint)), indices.data(),
            GL_STATIC_DRAW);
    }

    glUseProgram(program->id);
    glActiveTexture(GL_TEXTURE0);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    const Vec2 size = view.Size();
    // Maps the view to -1 to 1: for 0 to 200 the scale is 0.01 and the offset -1, so 200 lands on
    // 1.
    glUniform4f(
        program->view, 2 / size.x, 2 / size.y, -(view.left + view.right) / size.x, -(view.bottom + view.top) / size.y);
    for (const Batches::Batch& batch : batches.all) {
        // The batch's texture comes first, then its material's; plain white leaves the corner
        // colour unchanged.
        const auto own = !batch.texture && batch.material ? batch.material->MainTexture() : nullptr;
        textures.Bind(batch.texture ? *batch.texture : own ? *own : *Texture::White());
        SetClip(batch.clip.value_or(Clip{view}), view, pixels);
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.count * 6), GL_UNSIGNED_INT,
            reinterpret_cast<void*>(std::size_t{batch.first} * 6 * sizeof(GLuint)));
    }
}

/// The region is cut at whole pixels; the shader fades its soft edges.
void GlGraphics::SetClip(const Clip& clip, const Rect& view, Vec2 pixels)
{
    const Rect seen = clip.region.Overlap(view);
    const Vec2 perUnit = pixels / view.Size();
    const auto x = [&](float at) { return static_cast<GLint>(std::lround((at - view.left) * perUnit.x)); };
    const auto y = [&](float at) { return static_cast<GLint>(std::lround((at - view.bottom) * perUnit.y)); };
    glEnable(GL_SCISSOR_TEST);
    glScissor(x(seen.left), y(seen.bottom), x(seen.right) - x(seen.left), y(seen.top) - y(seen.bottom));

    // An axis without softness never fades: the region the shader sees has no end there.
    constexpr float endless = 1e6f;
    // The fade starts at the region's own edge and not where the view cuts it, hence `region`
    // instead of `seen`.
    Rect fading = clip.region;
    const bool softX = clip.softness.x > 0, softY = clip.softness.y > 0;
    if (!softX) fading.left = -endless, fading.right = endless;
    if (!softY) fading.bottom = -endless, fading.top = endless;
    glUniform4f(program->clip, fading.left, fading.bottom, fading.right, fading.top);
    // Without softness, 1 avoids a division by zero, and the endless distance still clamps to full
    // strength.
    glUniform2f(program->soft, softX ? 1 / clip.softness.x : 1, softY ? 1 / clip.softness.y : 1);
}

void GlGraphics::Blit(const Texture* from, Texture* to, const Material* material, int pass, std::span<const Vec2> taps)
{
    const Shader* shader = material ? Shader::Find(material->shader) : nullptr;
    if (!to) to = CurrentTarget().get();
    // A missing shader or pass falls through to a plain copy, with one warning per shader name.
    if (shader && pass >= 0 && pass < std::ssize(shader->passes))
        return Cover(from, *to, whole, *shader, shader->passes[pass], *material, taps);
    if (material && !material->shader.empty()) {
        static std::set<std::string> told;
        if (told.insert(material->shader).second)
            Log(LogKind::Warning,
                "no shader " + material->shader + ", pass " + std::to_string(pass) + ": copied as it is");
    }
    if (from && from != to) Place(*from, *to, whole, false);
}

void GlGraphics::Place(const Texture& from, Texture& to, Vec4 part, bool blended)
{
    // Needs the copy shader to exist with two passes: 0 replaces what is there, 1 blends over it.
    const Shader& copy = *Shader::Find(copyShader);
    Cover(&from, to, part, copy, copy.passes[blended], copy.defaults, {});
}

void GlGraphics::Cover(const Texture* from, Texture& to, Vec4 part, const Shader& shader, const ShaderPass& pass,
    const Material& material, std::span<const Vec2> taps)
{
    std::shared_ptr<Texture> copy;
    // Reading a texture while drawing into it is undefined in OpenGL, so the source is copied
    // first. Place comes back here with two different textures, so this goes one level deep.
    // DrawInto has to follow, since the copying binds another frame.
    if (from == &to) {
        copy = Target(to.width, to.height, 0, to.floatColor);
        copy->smooth = to.smooth;
        Place(to, *copy, whole, false);
        from = copy.get();
    }
    DrawInto(to, part);
    const GlPrograms::Program* applied = programs.Apply(shader, pass, material, GlPrograms::Use::Blit, from);
    if (!applied) return;
    // Missing taps are zero, and those after the fourth are ignored.
    std::array<Vec2, 4> offsets{};
    std::copy_n(taps.begin(), std::min(taps.size(), offsets.size()), offsets.begin());
    glUniform2fv(applied->taps, offsets.size(), &offsets[0].x);
    glBindVertexArray(0);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

Image GlGraphics::Pixels(const Texture& target)
{
    // OpenGL ES can't read these as plain bytes, so they are first drawn into a byte texture,
    // which the inner call then reads.
    if (textures.HoldsFloats(target) || target.kind == Texture::Kind::Depth) {
        const auto bytes = Target(target.width, target.height, 0, false);
        Place(target, *bytes, whole, false);
        return Pixels(*bytes);
    }
    Image image(target.width, target.height);
    textures.BindFrame(GL_FRAMEBUFFER, target);
    glReadPixels(0, 0, target.width, target.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    // Undoes the premultiplying, with rounding: 64 at an alpha of 128 gives (64 * 255 + 64) / 128
    // = 128. An alpha of 0 would divide by zero, and 255 changes nothing. min catches parts
    // brighter than their alpha.
    for (std::size_t i = 0; i < image.pixels.size(); i += 4) {
        const unsigned alpha = image.pixels[i + 3];
        if (alpha == 255 || alpha == 0) continue;
        for (std::size_t part = i; part < i + 3; ++part)
            image.pixels[part] =
                static_cast<std::uint8_t>(std::min(255u, (image.pixels[part] * 255 + alpha / 2) / alpha));
    }
    return image;
}

void GlGraphics::ShowInWindow()
{
    textures.BindFrame(GL_READ_FRAMEBUFFER, *screen);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    // The copy to the window heeds the scissor, which DrawInto leaves on.
    glDisable(GL_SCISSOR_TEST);
    glBlitFramebuffer(
        0, 0, screen->width, screen->height, 0, 0, screen->width, screen->height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

} // namespace engine

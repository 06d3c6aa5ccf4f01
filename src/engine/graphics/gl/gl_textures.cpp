/*
 * Keeps the OpenGL side of textures and render targets, and reuses targets through a pool. HeldFor
 * finds or creates the OpenGL texture behind a Texture; Bind uses it for sampling and uploads
 * changed pixels, while BindFrame wraps it in a frame buffer for drawing. The shared pool of
 * unused targets also serves as the mark of the context: weak pointers to it tell whether an
 * OpenGL name still belongs here.
 */
#include "engine/graphics/gl/gl_textures.h"

#include "engine/error.h"
#include "engine/graphics/picture_file.h"

#include <GLES3/gl3.h>

#include <algorithm>

namespace engine {
namespace {

/// Keeps smoothed edges from taking colour from transparent pixels.
std::vector<std::uint8_t> MultipliedByAlpha(std::vector<std::uint8_t> pixels)
{
    // Steps through four bytes per pixel. Adding 127 rounds to the nearest value: 200 with alpha
    // 128 gives (25600 + 127) / 255 = 100. Opaque pixels would not change and are skipped.
    for (std::size_t i = 0; i < pixels.size(); i += 4) {
        const unsigned alpha = pixels[i + 3];
        if (alpha == 255) continue;
        for (std::size_t part = i; part < i + 3; ++part)
            pixels[part] = static_cast<std::uint8_t>((pixels[part] * alpha + 127) / 255);
    }
    return pixels;
}

// Writes to the texture bound to the active unit, so Bind binds it first.
void Upload(const Texture& texture, const StoredPicture& stored)
{
    const auto upload = [&](GLint format, GLenum parts, const std::uint8_t* bytes) {
        glTexImage2D(GL_TEXTURE_2D, 0, format, texture.width, texture.height, 0, parts, GL_UNSIGNED_BYTE, bytes);
    };
    if (texture.kind == Texture::Kind::Picture)
        return upload(
            GL_RGBA8, GL_RGBA, MultipliedByAlpha(stored.file ? stored.file->TakePixels() : PixelsOf(texture)).data());
    // Other kinds have one byte per pixel. The swizzle repeats it in all four channels, so a value
    // of 0.5 reads as white at half alpha, already multiplied.
    upload(GL_R8, GL_RED, texture.Pixels().data());
    for (const GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
        glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
}

} // namespace

struct GlTextures::Held final : StoredPicture {
    explicit Held(std::weak_ptr<const void> ofContext)
    {
        context = std::move(ofContext);
        glGenTextures(1, &id);
    }
    ~Held() override
    {
        if (context.expired()) return; // the texture has gone with its context
        glDeleteTextures(1, &id);
        if (frame) glDeleteFramebuffers(1, &frame);
    }
    GLuint id = 0, frame = 0;
    std::shared_ptr<Texture> depth; // the depth texture that is attached to `frame` now
    // The texture's version at the last upload, and the version from which the mipmaps were made.
    unsigned version = 0, shrunkVersion = 0;
    std::array<GLint, 3> sampling{};
};

GlTextures::GlTextures()
{
    const std::string_view extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    hasFloatTargets = extensions.find("GL_EXT_color_buffer_float") != extensions.npos ||
                      extensions.find("GL_EXT_color_buffer_half_float") != extensions.npos;
    // Rows are packed without padding. With the default alignment of 4, a one-byte picture 5
    // pixels wide would be read as if its rows were 8 bytes long.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
}

GlTextures::Held& GlTextures::HeldFor(const Texture& texture)
{
    const StoredPicture* stored = StoredPicture::Of(texture);
    if (stored && stored->context.lock() == unused) return static_cast<Held&>(*texture.onDevice);
    const auto held = std::make_shared<Held>(unused);
    // Carries the file over from the earlier context, so that the new texture can get its pixels
    // from it.
    if (stored) held->file = stored->file;
    texture.onDevice = held;
    // Targets and depth textures get their storage right away, since drawing fills them; pictures
    // get theirs on upload in Bind. This changes the active unit's binding, so Bind calls HeldFor
    // before it binds.
    if (texture.kind == Texture::Kind::Target || texture.kind == Texture::Kind::Depth) {
        const GLenum color = HoldsFloats(texture) ? GL_RGBA16F : GL_RGBA8;
        glBindTexture(GL_TEXTURE_2D, held->id);
        glTexStorage2D(GL_TEXTURE_2D, 1, texture.kind == Texture::Kind::Depth ? GL_DEPTH24_STENCIL8 : color,
            texture.width, texture.height);
    }
    return *held;
}

std::shared_ptr<Texture> GlTextures::Target(int width, int height, int depthBits, bool floatColor)
{
    width = std::max(width, 1);
    height = std::max(height, 1);
    // Depth is matched by presence alone: requests for 16 and 24 bits share the same targets. A
    // reused target still holds its old picture.
    const auto found = std::ranges::find_if(*unused, [&](const auto& target) {
        return target->width == width && target->height == height && bool(target->depth) == (depthBits > 0) &&
               target->floatColor == floatColor;
    });
    std::unique_ptr<Texture> target;
    if (found != unused->end()) {
        target = std::move(*found);
        unused->erase(found);
    } else {
        target = std::make_unique<Texture>(Texture::Kind::Target, width, height);
        target->floatColor = floatColor;
        if (depthBits > 0) target->depth = std::make_shared<Texture>(Texture::Kind::Depth, width, height);
    }
    // When more targets are unused, the oldest is freed: its size is probably not needed any more.
    constexpr std::size_t mostUnused = 24;
    // Letting go of the last reference puts the target back into the pool instead of deleting it.
    // The weak pointer lets a target outlive GlTextures: with the pool gone, it is simply deleted.
    return {target.release(), [kept = std::weak_ptr(unused)](Texture* used) {
                std::unique_ptr<Texture> owned(used);
                const auto pool = kept.lock();
                if (!pool) return;
                // With 24 targets waiting, the first in the list is dropped before the new one is
                // added at the end.
                if (pool->size() == mostUnused) pool->erase(pool->begin());
                // Resets the sampling, so the next user does not inherit the settings of the last
                // one.
                owned->smooth = true;
                owned->repeat = false;
                pool->push_back(std::move(owned));
            }};
}

void GlTextures::Bind(const Texture& texture, bool shrunk)
{
    Held& held = HeldFor(texture);
    glBindTexture(GL_TEXTURE_2D, held.id);
    const bool hasPixels = held.file || !texture.Pixels().empty(),
               smooth = texture.smooth && texture.kind != Texture::Kind::Depth;
    // Render targets without pixels never get here, so nothing overwrites what was drawn into
    // them.
    if (hasPixels && std::exchange(held.version, texture.Version()) != texture.Version()) Upload(texture, held);
    // Mipmaps need smooth sampling and more than one pixel, as a single pixel has no smaller
    // level.
    shrunk = shrunk && hasPixels && smooth && texture.width * texture.height > 1;
    // Rebuilds the mipmaps once after an upload, and not before a caller asks for them.
    if (shrunk && std::exchange(held.shrunkVersion, held.version) != held.version) glGenerateMipmap(GL_TEXTURE_2D);

    const GLint filter = smooth ? GL_LINEAR : GL_NEAREST, wrap = texture.repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    const std::array<GLint, 3> sampling{shrunk ? GL_LINEAR_MIPMAP_LINEAR : filter, filter, wrap};
    // OpenGL stores these settings with the texture, so they are sent when they differ. The
    // initial zeros match no valid setting, so the first Bind sends them; otherwise the default
    // filter would expect mipmaps.
    if (std::exchange(held.sampling, sampling) == sampling) return;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, sampling[0]);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

void GlTextures::BindFrame(unsigned use, const Texture& target)
{
    if (target.kind != Texture::Kind::Target)
        throw Error(ErrorKind::Argument, "no target to draw into: " + target.path);
    Held& held = HeldFor(target);
    // The frame buffer is kept with the target and attached anew when the target's depth texture
    // has changed.
    if (held.frame && held.depth == target.depth) return glBindFramebuffer(use, held.frame);
    if (!held.frame) glGenFramebuffers(1, &held.frame);
    // Holding the pointer keeps the depth texture alive while it is attached.
    held.depth = target.depth;
    glBindFramebuffer(use, held.frame);
    glFramebufferTexture2D(use, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, held.id, 0);
    // Attaching 0 removes an earlier depth texture from a target that no longer has one.
    glFramebufferTexture2D(
        use, GL_DEPTH_STENCIL_ATTACHMENT, GL_TEXTURE_2D, held.depth ? HeldFor(*held.depth).id : 0, 0);
    if (glCheckFramebufferStatus(use) != GL_FRAMEBUFFER_COMPLETE)
        throw Error(ErrorKind::OutOfRange,
            "no room for a picture of " + std::to_string(target.width) + " x " + std::to_string(target.height));
}

} // namespace engine

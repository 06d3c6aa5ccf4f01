/*
 * Draws layers of textured quads into textures through OpenGL ES, and copies one of those
 * textures, the screen, to the window. Draw lets the batches turn layers into corners, uploads
 * them, and then binds a texture, sets a clip and issues one draw call for each batch. What the
 * device holds for a texture hangs on that texture as a GlTexture, made at first use and tied to
 * the pool, whose lifetime stands for that of the device. On the device colours are multiplied by
 * alpha: uploads, the vertex shader and Clear multiply, and Pixels divides again.
 */
#include "engine/graphics/gl_graphics.h"

#include "engine/error.h"
#include "engine/graphics/material.h"
#include "engine/graphics/texture.h"
#include "engine/log.h"

#include <GLES3/gl3.h>

#include <cmath>
#include <cstddef>
#include <set>

namespace engine {
namespace {

// Colours in textures are multiplied by their alpha, so that smoothed edges take no colour from clear pixels.
constexpr const char* vertexSource = R"(#version 300 es
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 texturePlace;
layout(location = 2) in vec4 color;
uniform vec4 view;  // scale and offset from units to the target
uniform vec4 clip;  // left, bottom, right, top
uniform vec2 soft;  // one over the softness
out vec2 textureAt;
out vec4 tint;
out vec4 inside;    // from each edge of the clip region, in softnesses
void main() {
    textureAt = texturePlace;
    tint = vec4(color.rgb * color.a, color.a);
    inside = vec4(place - clip.xy, clip.zw - place) * soft.xyxy;
    gl_Position = vec4(place * view.xy + view.zw, 0.0, 1.0);
})";
// The fade is the smaller share of left and right times the smaller of bottom and top, so a point
// halfway into both soft edges keeps 0.5 * 0.5 = 0.25. It scales all four channels, as colours
// multiplied by alpha require. The region's distances need highp because SetClip may pass edges a
// million units away, beyond what mediump must be able to hold.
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

// Returns a shader that the caller must delete. A source that doesn't compile throws with the
// driver's message, cut to fit the buffer.
GLuint Compile(GLenum kind, const char* source)
{
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    char text[1024] = "";
    glGetShaderInfoLog(shader, sizeof text, nullptr, text);
    throw Error(ErrorKind::Format, std::string("shader: ") + text);
}

// Expects four bytes per pixel and leaves alpha as it is. Adding 127 before the division rounds to
// the nearest value: 200 at alpha 128 gives (25600 + 127) / 255 = 100.
std::vector<std::uint8_t> MultipliedByAlpha(std::span<const std::uint8_t> pixels)
{
    std::vector<std::uint8_t> result(pixels.begin(), pixels.end());
    for (std::size_t i = 0; i < result.size(); i += 4) {
        const unsigned alpha = result[i + 3];
        if (alpha == 255) continue;
        for (std::size_t part = i; part < i + 3; ++part) result[part] = static_cast<std::uint8_t>((result[part] * alpha + 127) / 255);
    }
    return result;
}

// The device's share of a texture: its name there and, for targets, the framebuffer and the
// optional depth buffer. The weak pointer tells the destructor whether the names still mean
// anything, since a texture may outlive the device.
struct GlTexture final : Texture::OnDevice {
    explicit GlTexture(std::weak_ptr<const void> device) : device(std::move(device)) { glGenTextures(1, &id); }
    ~GlTexture() override
    {
        if (device.expired()) return; // its context took everything along
        glDeleteTextures(1, &id);
        if (frame) glDeleteFramebuffers(1, &frame);
        if (depth) glDeleteRenderbuffers(1, &depth);
    }
    const std::weak_ptr<const void> device;
    GLuint id = 0, frame = 0, depth = 0;
    // The Texture::Version() that was uploaded last; BindTexture uploads again when the two
    // differ.
    unsigned version = 0;
};

} // namespace

/// Targets that nobody uses now; also the sign that the device is alive.
struct GlGraphics::Pool {
    struct Key {
        int width, height, depthBits;
        friend bool operator==(const Key&, const Key&) = default;
    };
    // Ordered by the time of release, oldest first, which is the order in which Target's deleter
    // drops them.
    std::vector<std::pair<Key, std::unique_ptr<Texture>>> unused;

    // Finds what this device holds for the texture, or makes it. A holder from another device, or
    // from one that is gone, is replaced, because its names mean nothing here. The new holder has
    // a texture name but no storage or framebuffer yet; Target and BindTexture fill those in.
    static GlTexture& Held(const Texture& texture, const std::shared_ptr<Pool>& device)
    {
        auto* held = static_cast<GlTexture*>(texture.onDevice.get());
        if (held && held->device.lock() == device) return *held;
        texture.onDevice = std::make_shared<GlTexture>(device);
        return static_cast<GlTexture&>(*texture.onDevice);
    }
};

struct GlGraphics::Program {
    // Created before the constructor's body runs, which attaches the shaders to it.
    GLuint id = glCreateProgram();
    GLint view, clip, soft;

    Program()
    {
        const GLuint vertex = Compile(GL_VERTEX_SHADER, vertexSource), fragment = Compile(GL_FRAGMENT_SHADER, fragmentSource);
        glAttachShader(id, vertex);
        glAttachShader(id, fragment);
        glLinkProgram(id);
        // An attached shader is only marked for deletion here; it goes when the program does.
        glDeleteShader(vertex);
        glDeleteShader(fragment);
        view = glGetUniformLocation(id, "view");
        clip = glGetUniformLocation(id, "clip");
        soft = glGetUniformLocation(id, "soft");
    }
    ~Program() { glDeleteProgram(id); }
};

// The context must be current before the initializers run, since making the program already calls
// OpenGL.
GlGraphics::GlGraphics(int width, int height) : pool(std::make_shared<Pool>()), program(std::make_unique<Program>())
{
    glGenVertexArrays(1, &vertexArray);
    // The vertex array records the attribute layout and the index buffer, so DrawBatches gets both
    // back by binding it. The corner buffer has to be bound before the attributes are described,
    // because each attribute remembers the buffer bound at that moment.
    glBindVertexArray(vertexArray);
    glGenBuffers(1, &cornerBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, cornerBuffer);
    using Corner = DrawList::Corner;
    const auto attribute = [](GLuint number, GLint size, GLenum type, std::size_t offset) {
        glEnableVertexAttribArray(number);
        // Bytes are normalized, so a colour byte of 255 reaches the shader as 1.0; floats pass
        // unchanged.
        glVertexAttribPointer(number, size, type, type == GL_UNSIGNED_BYTE, sizeof(Corner), reinterpret_cast<void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, offsetof(Corner, place));
    attribute(1, 2, GL_FLOAT, offsetof(Corner, texture));
    attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Corner, color));
    glGenBuffers(1, &indexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    // Rows are tightly packed. With the default alignment of 4, a mask 5 pixels wide would be read
    // as if each row took 8 bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    Resize(width, height);
}

GlGraphics::~GlGraphics()
{
    // Order matters: releasing the screen may put it back into the pool, so the pool is emptied
    // afterwards. Both happen while the pool itself is alive, since GlTexture deletes its names
    // only as long as its device hasn't expired.
    screen.reset();
    pool->unused.clear();
    glDeleteBuffers(1, &cornerBuffer);
    glDeleteBuffers(1, &indexBuffer);
    glDeleteVertexArrays(1, &vertexArray);
}

void GlGraphics::Resize(int width, int height)
{
    if (screen && screen->width == width && screen->height == height) return;
    // The new screen is made before the old one is released. Whoever still holds the old one keeps
    // a valid texture, which reaches the pool later. The clear is needed because a target from the
    // pool still shows its last picture.
    screen = Target(width, height, 24);
    Clear(*screen, {0, 0, 0, 1});
}

// Hands out an unused target of exactly this size and depth, or makes one. The contents are not
// cleared, so the caller must clear or cover them.
std::shared_ptr<Texture> GlGraphics::Target(int width, int height, int depthBits)
{
    // Sizes are at least 1, and any wish for depth becomes 24 bits, so requests for 16 and 24
    // share targets: 0 x 5 with 16 bits has the key {1, 5, 24}.
    const Pool::Key key{std::max(width, 1), std::max(height, 1), depthBits > 0 ? 24 : 0};
    std::unique_ptr<Texture> texture;
    const auto found = std::ranges::find(pool->unused, key, &std::pair<Pool::Key, std::unique_ptr<Texture>>::first);
    if (found != pool->unused.end()) {
        texture = std::move(found->second);
        pool->unused.erase(found);
    } else {
        texture = std::make_unique<Texture>(Texture::Kind::Target, key.width, key.height);
        GlTexture& target = Pool::Held(*texture, pool);
        glBindTexture(GL_TEXTURE_2D, target.id);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, key.width, key.height);
        glGenFramebuffers(1, &target.frame);
        glBindFramebuffer(GL_FRAMEBUFFER, target.frame);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, target.id, 0);
        if (key.depthBits > 0) {
            glGenRenderbuffers(1, &target.depth);
            glBindRenderbuffer(GL_RENDERBUFFER, target.depth);
            glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, key.width, key.height);
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, target.depth);
        }
        // When this throws, the local texture is destroyed and its GlTexture deletes whatever was
        // created so far.
        if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
            throw Error(ErrorKind::OutOfRange, "no room for a picture of " + std::to_string(width) + " x " + std::to_string(height));
    }
    // More than a few unused ones are of sizes that nobody asks for any more.
    constexpr std::size_t mostUnused = 12;
    // The deleter returns the texture to the pool instead of destroying it. It holds the pool
    // weakly, so a target in use doesn't keep the device alive; once the pool is gone, the texture
    // is simply deleted. Before a thirteenth entry is added the oldest is dropped. Filter and wrap
    // are reset so that the next user doesn't inherit them.
    return {texture.release(), [key, kept = std::weak_ptr(pool)](Texture* used) {
                std::unique_ptr<Texture> owned(used);
                const auto pool = kept.lock();
                if (!pool) return;
                if (pool->unused.size() == mostUnused) pool->unused.erase(pool->unused.begin());
                owned->smooth = true;
                owned->repeat = false;
                pool->unused.emplace_back(key, std::move(owned));
            }};
}

void GlGraphics::Clear(Texture& target, Color color)
{
    BindFrame(GL_FRAMEBUFFER, target);
    // The scissor region would limit the clear to a part of the target.
    glDisable(GL_SCISSOR_TEST);
    // Stored multiplied by alpha like everything else: white at alpha 0.5 is written as 0.5 in all
    // four channels.
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void GlGraphics::Draw(Texture& target, const Rect& view, std::span<const Layer> layers)
{
    // An empty view would make DrawBatches and SetClip divide by zero.
    if (view.Empty()) return;
    const Vec2 pixels(target.width, target.height);
    batches.Assemble(layers, view, pixels);
    if (batches.all.empty()) return;
    BindFrame(GL_FRAMEBUFFER, target);
    glViewport(0, 0, target.width, target.height);
    DrawBatches(view, pixels);
}

void GlGraphics::DrawBatches(const Rect& view, Vec2 pixels)
{
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, cornerBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(batches.corners.size() * sizeof(DrawList::Corner)),
        batches.corners.data(), GL_STREAM_DRAW);
    // Every quad uses the same pattern of indices, so the buffer is rewritten only when more quads
    // are needed than ever before. It at least doubles to make that rare: with 10 indexed and 11
    // needed it grows to 20. The write goes to the index buffer of the vertex array bound above.
    if (batches.corners.size() / 4 > indexedQuads) {
        indexedQuads = std::max(batches.corners.size() / 4, indexedQuads * 2);
        std::vector<GLuint> indices;
        indices.reserve(indexedQuads * 6);
        for (GLuint corner = 0; corner < indexedQuads * 4; corner += 4)
            for (const GLuint next : {0, 1, 2, 0, 2, 3}) indices.push_back(corner + next);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(GLuint)), indices.data(), GL_STATIC_DRAW);
    }

    glUseProgram(program->id);
    glActiveTexture(GL_TEXTURE0);
    glEnable(GL_BLEND);
    // The source already contains its alpha, hence GL_ONE; GL_SRC_ALPHA would apply it twice and
    // darken soft edges.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    const Vec2 size = view.Size();
    // Maps the view to the range from -1 to 1. For a view from 100 to 300 the scale is 2 / 200 and
    // the offset -400 / 200 = -2, so 100 becomes -1 and 300 becomes 1.
    glUniform4f(program->view, 2 / size.x, 2 / size.y, -(view.left + view.right) / size.x, -(view.bottom + view.top) / size.y);
    for (const Batches::Batch& batch : batches.all) {
        // The batch's own texture wins, then the material's, and plain white leaves just the
        // corner colours. The handle keeps the material's texture alive while it is bound.
        const auto own = !batch.texture && batch.material ? batch.material->MainTexture() : nullptr;
        BindTexture(batch.texture ? *batch.texture : own ? *own : *Texture::White());
        SetClip(batch.clip.value_or(Clip{view}), view, pixels);
        // Batches count in quads, OpenGL in indices and bytes: a batch that starts at quad 3
        // begins 3 * 6 * 4 = 72 bytes into the index buffer.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.count * 6), GL_UNSIGNED_INT,
            reinterpret_cast<void*>(std::size_t{batch.first} * 6 * sizeof(GLuint)));
    }
    glDisable(GL_SCISSOR_TEST);
}

// Only targets have a framebuffer, so other kinds are refused; frame name 0 would mean the window.
void GlGraphics::BindFrame(unsigned use, const Texture& target)
{
    if (target.kind != Texture::Kind::Target) throw Error(ErrorKind::Argument, "no target to draw into: " + target.path);
    glBindFramebuffer(use, Pool::Held(target, pool).frame);
}

void GlGraphics::BindTexture(const Texture& texture)
{
    GlTexture& held = Pool::Held(texture, pool);
    glBindTexture(GL_TEXTURE_2D, held.id);
    // Targets are filled by drawing and have fixed storage, so they are never uploaded.
    if (held.version != texture.Version() && texture.kind != Texture::Kind::Target) {
        const auto upload = [&](GLint format, GLenum parts, const std::uint8_t* bytes) {
            glTexImage2D(GL_TEXTURE_2D, 0, format, texture.width, texture.height, 0, parts, GL_UNSIGNED_BYTE, bytes);
        };
        if (texture.kind == Texture::Kind::Mask) {
            upload(GL_R8, GL_RED, texture.Pixels().data());
            // A mask has one channel. Reading it for all four gives white multiplied by the mask's
            // value as alpha, which fits the blending without a pass over the pixels.
            for (const GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
                glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
        } else {
            upload(GL_RGBA8, GL_RGBA, MultipliedByAlpha(texture.Pixels()).data());
        }
        held.version = texture.Version();
    }
    // Set at each bind, so a change of smooth or repeat takes effect without a new upload. The
    // filter must be one without mipmaps, because only level 0 exists.
    const GLint filter = texture.smooth ? GL_LINEAR : GL_NEAREST, wrap = texture.repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

/// The region is cut at whole pixels; the shader fades its soft edges.
void GlGraphics::SetClip(const Clip& clip, const Rect& view, Vec2 pixels)
{
    const Rect seen = clip.region.Overlap(view);
    const Vec2 perUnit = pixels / view.Size();
    const auto x = [&](float at) { return static_cast<GLint>(std::lround((at - view.left) * perUnit.x)); };
    const auto y = [&](float at) { return static_cast<GLint>(std::lround((at - view.bottom) * perUnit.y)); };
    glEnable(GL_SCISSOR_TEST);
    // The size is the difference of the rounded edges, so regions that share an edge meet without
    // a gap or overlap. At 2 pixels per unit, 10.3 to 20.6 becomes 21 to 41, a width of 20.
    glScissor(x(seen.left), y(seen.bottom), x(seen.right) - x(seen.left), y(seen.top) - y(seen.bottom));

    // An axis without softness never fades: the region the shader sees has no end there.
    constexpr float endless = 1e6f;
    // The fade starts from the clip's full region, not from the part inside the view; otherwise
    // the border of the view would fade too.
    Rect fading = clip.region;
    const bool softX = clip.softness.x > 0, softY = clip.softness.y > 0;
    if (!softX) fading.left = -endless, fading.right = endless;
    if (!softY) fading.bottom = -endless, fading.top = endless;
    glUniform4f(program->clip, fading.left, fading.bottom, fading.right, fading.top);
    // With a left edge at 10 and a softness of 4, a point at 12 gets (12 - 10) / 4 = 0.5 and one
    // at 14 or beyond is fully visible.
    glUniform2f(program->soft, softX ? 1 / clip.softness.x : 1, softY ? 1 / clip.softness.y : 1);
}

void GlGraphics::Blit(const Texture& from, Texture& to, const Material* material, int pass)
{
    if (material && !material->shader.empty()) {
        // Remembers the names for the whole run, so a shader used in every frame is reported once.
        static std::set<std::string> told;
        if (told.insert(material->shader).second)
            Log(LogKind::Warning, "no shader " + material->shader + ", pass " + std::to_string(pass) + ": copied as it is");
    }
    // The texture outlives this call, so a handle that doesn't own it will do.
    const std::shared_ptr<const Texture> source(std::shared_ptr<const Texture>(), &from);
    const Rect whole{0, 0, static_cast<float>(to.width), static_cast<float>(to.height)};
    DrawList list;
    list.Add({.texture = source}, whole);
    const Layer layer{&list};
    // Drawing blends, so the target is first made clear; over zeros the blend yields the source's
    // own values.
    Clear(to, {0, 0, 0, 0});
    Draw(to, whole, {&layer, 1});
}

Image GlGraphics::Pixels(const Texture& target)
{
    Image image(target.width, target.height);
    BindFrame(GL_FRAMEBUFFER, target);
    // OpenGL returns rows from the bottom up, which is the order Image uses.
    glReadPixels(0, 0, target.width, target.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    for (std::size_t i = 0; i < image.pixels.size(); i += 4) {
        const unsigned alpha = image.pixels[i + 3];
        // Full alpha needs no change, and zero alpha can't be divided by.
        if (alpha == 255 || alpha == 0) continue;
        // Undoes the multiplication with rounding: 64 at alpha 128 gives (16320 + 64) / 128 = 128.
        // The limit catches colours larger than their alpha, which would overflow a byte.
        for (std::size_t part = i; part < i + 3; ++part)
            image.pixels[part] = static_cast<std::uint8_t>(std::min(255u, (image.pixels[part] * 255 + alpha / 2) / alpha));
    }
    return image;
}

void GlGraphics::ShowInWindow()
{
    BindFrame(GL_READ_FRAMEBUFFER, *screen);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    // A scissor region would cut the copy as well.
    glDisable(GL_SCISSOR_TEST);
    glBlitFramebuffer(0, 0, screen->width, screen->height, 0, 0, screen->width, screen->height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

} // namespace engine

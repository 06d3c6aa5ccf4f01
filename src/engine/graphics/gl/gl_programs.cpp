/*
 * Builds shader programs from keywords and sets everything a pass needs before drawing. Find
 * composes a text of #define lines, looks for a program with that text among those of the pass,
 * and otherwise links one and lists its uniforms. Apply calls Find, makes the program current,
 * sets blending, depth and culling, and then walks the listed uniforms, filling each from the
 * material, the global material or the shader's defaults. A program that fails to link stays in
 * the list with id 0, so it is not tried again.
 */
#include "engine/graphics/gl/gl_programs.h"

#include "engine/graphics/gl/gl_textures.h"
#include "engine/graphics/quality.h"
#include "engine/graphics/shaders/common.glsl.h"
#include "engine/log.h"
#include "engine/numbers.h"

#include <GLES3/gl3.h>

#include <algorithm>

namespace engine {
namespace {

using Role = GlPrograms::Uniform::Role;

/// Whether a keyword is a plain word: keywords come from content and become part of the source.
bool IsWord(std::string_view text)
{
    // "FOG_2" passes; "2D", an empty text and anything with a space or line break do not. The
    // unsigned type matters because the character tests are undefined for negative values.
    return !text.empty() && !std::isdigit(static_cast<unsigned char>(text.front())) &&
           std::ranges::all_of(text, [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; });
}

void Define(std::string& source, std::string_view word)
{
    if (IsWord(word)) source.append("#define ").append(word).append("\n");
}

void FindUniforms(GlPrograms::Program& program)
{
    program.toWorld = glGetUniformLocation(program.id, "toWorld");
    program.taps = glGetUniformLocation(program.id, "taps");
    for (const auto& [name, place] : {std::pair("View", GlPrograms::viewBlock), {"Bones", GlPrograms::bonesBlock}}) {
        const GLuint block = glGetUniformBlockIndex(program.id, name);
        // A program without the block reports GL_INVALID_INDEX and is left alone.
        if (block != GL_INVALID_INDEX) glUniformBlockBinding(program.id, block, place);
    }
    GLint count = 0;
    glGetProgramiv(program.id, GL_ACTIVE_UNIFORMS, &count);
    for (GLint i = 0; i < count; ++i) {
        char text[128] = "";
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(program.id, i, sizeof text, nullptr, &size, &type, text);
        const GLint location = glGetUniformLocation(program.id, text);
        // Members of uniform blocks have no location and are skipped. toWorld and taps are left to
        // the code that draws. They are compared by location because OpenGL reports an array under
        // a name such as "taps[0]".
        if (location < 0 || location == program.toWorld || location == program.taps) continue;
        std::string_view name = text;
        // The suffix decides what is sent: "_MainTex_ST" is stored as property "_MainTex" with the
        // role Placing, so Apply can look up the texture's own property.
        const Role role = name.ends_with("_ST")          ? Role::Placing
                          : name.ends_with("_TexelSize") ? Role::TexelSize
                                                         : Role::Value;
        if (role != Role::Value) name = name.substr(0, name.rfind('_'));
        program.uniforms.push_back({role, Property(name), location, type});
    }
}

// The material's own value wins over the global one, and that over the shader's default. The
// result is null when none of them has the property.
const Material::Value* ValueOf(PropertyId id, const Material& material, const Shader& shader)
{
    if (const Material::Value* own = material.Find(id)) return own;
    if (const Material::Value* global = Material::Global().Find(id)) return global;
    return shader.defaults.Find(id);
}

// Accepts null, for which numbers become 0 and a matrix becomes the identity. A single float fills
// all components: 0.5 sent to a vec4 gives (0.5, 0.5, 0.5, 0.5).
void SetNumbers(const GlPrograms::Uniform& uniform, const Material::Value* value)
{
    Vec4 numbers(0);
    if (const auto* one = std::get_if<float>(value)) numbers = Vec4(*one);
    if (const auto* four = std::get_if<Vec4>(value)) numbers = *four;
    switch (uniform.type) {
    case GL_FLOAT:
        return glUniform1f(uniform.location, numbers.x);
    case GL_FLOAT_VEC2:
        return glUniform2fv(uniform.location, 1, &numbers.x);
    case GL_FLOAT_VEC3:
        return glUniform3fv(uniform.location, 1, &numbers.x);
    case GL_FLOAT_VEC4:
        return glUniform4fv(uniform.location, 1, &numbers.x);
    case GL_INT:
    case GL_BOOL:
        return glUniform1i(uniform.location, TruncateTo<int>(numbers.x));
    case GL_FLOAT_MAT4: {
        const auto* given = std::get_if<Mat4>(value);
        const Mat4 matrix = given ? *given : Mat4(1);
        return glUniformMatrix4fv(uniform.location, 1, GL_FALSE, &matrix[0].x);
    }
    }
}

void SetBlend(Blend blend)
{
    // Keep leaves the colour untouched, while the pass can still write depth.
    const GLboolean writes = blend != Blend::Keep;
    glColorMask(writes, writes, writes, writes);
    switch (blend) {
    case Blend::Replace:
    case Blend::Keep:
        return glDisable(GL_BLEND);
    case Blend::Over:
        // Expects colours already multiplied by their alpha, hence the factor of one. Multiplying
        // by alpha here would darken the edges twice.
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        break;
    case Blend::Add:
        // The last two factors, here and in the modes below, leave the target's alpha as it was.
        glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
        break;
    case Blend::Multiply:
        // Gives source * target + target * (1 - alpha). A source of 0.25 with alpha 0.5 on 0.8
        // gives 0.2 + 0.4 = 0.6, and a fully transparent source of 0 changes nothing.
        glBlendFuncSeparate(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
        break;
    case Blend::Screen:
        // Gives source + target * (1 - source): 0.5 on 0.5 becomes 0.75, so the sum does not pass
        // 1 for values up to 1.
        glBlendFuncSeparate(GL_ONE, GL_ONE_MINUS_SRC_COLOR, GL_ZERO, GL_ONE);
        break;
    }
    glEnable(GL_BLEND);
}

void SetState(const ShaderPass& pass, const Material& material, bool blit)
{
    // Sets all of this state anew for each pass, so that nothing carries over from the pass
    // before.
    SetBlend(pass.blend);
    (blit ? glDisable : glEnable)(GL_DEPTH_TEST);
    // A pass without a depth test uses GL_ALWAYS instead of disabling the test, because OpenGL
    // writes no depth while the test is disabled.
    glDepthFunc(pass.depthTest ? GL_LEQUAL : GL_ALWAYS);
    glDepthMask(pass.depthWrite);
    (blit || pass.cull == Cull::None || material.keywords.contains(bothSides) ? glDisable : glEnable)(GL_CULL_FACE);
    glCullFace(pass.cull == Cull::Front ? GL_FRONT : GL_BACK);
}

} // namespace

unsigned LinkProgram(const std::string& vertex, const std::string& fragment)
{
    const GLuint program = glCreateProgram();
    std::string said;
    char text[1024] = "";
    for (const auto& [kind, source] :
        {std::pair(GL_VERTEX_SHADER, vertex.c_str()), {GL_FRAGMENT_SHADER, fragment.c_str()}}) {
        const GLuint shader = glCreateShader(kind);
        glShaderSource(shader, 1, &source, nullptr);
        glCompileShader(shader);
        glGetShaderInfoLog(shader, sizeof text, nullptr, text);
        // Compile results are just collected here. A stage that did not compile makes the link
        // fail, and the error then carries the messages of both stages and of the linker.
        said += text;
        glAttachShader(program, shader);
        // An attached shader is merely marked for deletion and goes away with the program.
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    GLint good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (good) return program;
    glGetProgramInfoLog(program, sizeof text, nullptr, text);
    glDeleteProgram(program);
    throw Error(ErrorKind::Format, said + text);
}

GlPrograms::~GlPrograms()
{
    for (const auto& [pass, variants] : programs) {
        // Variants that failed have id 0, which glDeleteProgram ignores.
        for (const Program& program : variants) glDeleteProgram(program.id);
    }
}

const GlPrograms::Program* GlPrograms::Find(
    const Shader& shader, const ShaderPass& pass, const Material& material, Use use)
{
    // The text is both the key and the start of the source. A keyword in two of the sets is
    // defined twice, which GLSL accepts because the definitions are identical.
    variant.clear();
    if (use != Use::Rigid) Define(variant, use == Use::Skinned ? "SKINNED" : "BLIT");
    for (const auto* keywords :
        {&material.keywords, &std::as_const(Material::Global().keywords), &std::as_const(quality.shaderKeywords)}) {
        for (const std::string& keyword : *keywords) Define(variant, keyword);
    }
    // Keyed by the address of the pass, so a pass must stay where it is in memory for as long as
    // its programs are used.
    std::vector<Program>& variants = programs[&pass];
    auto found = std::ranges::find(variants, variant, &Program::variant);
    if (found == variants.end()) {
        // Inserted before linking: if LinkProgram throws, the entry remains with id 0 and later
        // calls find it. Inserting may move the vector, which ends the life of pointers returned
        // earlier.
        found = variants.insert(found, {variant});
        // The version directive has to be the first line of the source, so the defines follow it.
        std::string head = "#version 300 es\n" + variant;
        for (const std::string& word : shader.defines) Define(head, word);
        head += glsl::common;
        Guard("shader " + shader.name, [&] {
            found->id = LinkProgram(
                head + glsl::vertexInputs + "#line 1\n" + (pass.vertex.empty() ? glsl::plainVertex : pass.vertex),
                head + glsl::fragmentInputs + "#line 1\n" + pass.fragment);
            FindUniforms(*found);
        });
    }
    return found->id ? &*found : nullptr;
}

const GlPrograms::Program* GlPrograms::Apply(
    const Shader& shader, const ShaderPass& pass, const Material& material, Use use, const Texture* source)
{
    static const PropertyId mainTexture = Property("_MainTex");
    const Program* program = Find(shader, pass, material, use);
    if (!program) return nullptr;
    glUseProgram(program->id);
    SetState(pass, material, use == Use::Blit);
    // Falls back to the white texture when the property has no value, holds something other than a
    // texture, or holds a null one.
    const auto textureOf = [&](PropertyId id) -> const Texture& {
        if (source && id == mainTexture) return *source;
        const auto* given = std::get_if<std::shared_ptr<Texture>>(ValueOf(id, material, shader));
        return given && *given ? **given : *Texture::White();
    };
    GLint unit = 0;
    for (const Uniform& uniform : program->uniforms) {
        // The role is tested before the type, because placing and texel size would otherwise be
        // sent as plain numbers.
        if (uniform.role == Role::Placing) {
            const auto [scale, offset] = material.PlacingOf(uniform.property);
            glUniform4f(uniform.location, scale.x, scale.y, offset.x, offset.y);
        } else if (uniform.role == Role::TexelSize) {
            const Texture& texture = textureOf(uniform.property);
            const Vec2 size(texture.width, texture.height);
            // A texture of 256 x 128 gives (1/256, 1/128, 256, 128).
            glUniform4f(uniform.location, 1 / size.x, 1 / size.y, size.x, size.y);
        } else if (uniform.type == GL_SAMPLER_2D) {
            // Samplers get units 0, 1, 2 and so on in list order. The unit must be active before
            // Bind, which binds to the active one.
            glActiveTexture(GL_TEXTURE0 + unit);
            textures.Bind(textureOf(uniform.property), use != Use::Blit);
            glUniform1i(uniform.location, unit++);
        } else {
            SetNumbers(uniform, ValueOf(uniform.property, material, shader));
        }
    }
    return program;
}

} // namespace engine

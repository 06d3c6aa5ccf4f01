#pragma once
#include "engine/graphics/shader.h"

#include <unordered_map>

namespace engine {

class GlTextures;

/// Compiles and links a program. Throws Error(Format) with the driver's message.
unsigned LinkProgram(const std::string& vertex, const std::string& fragment);

/// The programs of one OpenGL context: one for each pass, use and set of keywords, made when it is first asked for.
class GlPrograms {
public:
    enum class Use : char { Rigid, Skinned, Blit };
    static constexpr unsigned viewBlock = 0, bonesBlock = 1;

    struct Uniform {
        enum class Role { Value, Placing, TexelSize } role;
        PropertyId property;
        int location;
        unsigned type;
    };
    struct Program {
        std::string variant;
        unsigned id = 0; // 0: it does not compile
        int toWorld = -1, taps = -1;
        std::vector<Uniform> uniforms;
    };

    explicit GlPrograms(GlTextures& textures) : textures(textures) {}
    ~GlPrograms();

    /// None when the program does not compile, which is logged once. The pointer is valid until the next call.
    const Program* Find(const Shader& shader, const ShaderPass& pass, const Material& material, Use use);
    /// Finds the program, makes it current and sets its uniforms; `source` is used as "_MainTex".
    const Program* Apply(const Shader& shader, const ShaderPass& pass, const Material& material, Use use,
        const Texture* source = nullptr);

private:
    GlTextures& textures;
    std::unordered_map<const ShaderPass*, std::vector<Program>> programs;
    std::string variant;
};

} // namespace engine

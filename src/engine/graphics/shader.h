#pragma once
#include "engine/graphics/material.h"

#include <vector>

namespace engine {

/// How a shader's colour is blended with the target's. The colours of shaders and textures are premultiplied by alpha.
enum class Blend { Replace, Over, Add, Multiply, Screen, Keep };
enum class Cull { Back, Front, None };

/// Materials with a lower number are drawn first. From `firstBlended` on, distant objects are drawn before near ones.
namespace RenderQueue {
constexpr int background = 1000, opaque = 2000, cutout = 2450, firstBlended = 2501, transparent = 3000, overlay = 4000;
}

/// Sources are GLSL ES 3 without version and precision. Before them stand the shader's defines, the keywords of the
/// material, and the engine's own values and functions (shaders/common.glsl.h).
///
/// Every other uniform is found by its name: in the material, else in Material::Global(), else in the shader's
/// defaults, else it is 0, the identity matrix or a white texture. A vec2 or vec3 takes the first numbers of four. For
/// a texture `_X` there are also `vec4 _X_ST` (scale, offset) and `vec4 _X_TexelSize` (1 / width, 1 / height, width,
/// height).
struct ShaderPass {
    std::string fragment; // writes `result`
    /// Empty: the engine's own vertex shader, which applies the bones and passes on `worldPlace`, `worldNormal`, `uv`
    /// and `tint`. In a blit, `uv` runs over the source, which is `_MainTex`, and `taps[4]` are the offsets in texels.
    std::string vertex;
    Blend blend = Blend::Replace;
    Cull cull = Cull::Back;
    bool depthTest = true, depthWrite = true; // ignored by blits
};

/// A material with this keyword is also seen from behind, whatever its shader culls.
constexpr std::string_view bothSides = "BOTH_SIDES";

/// A shader, which materials refer to by its name. A mesh is drawn by all passes, a blit by one.
struct Shader {
    std::string name;
    std::vector<ShaderPass> passes;
    int queue = RenderQueue::opaque;
    std::vector<std::string> defines;
    Material defaults;

    /// Registers a shader for as long as the program runs. When the name is taken, the first shader keeps it.
    static const Shader& Register(Shader shader);
    /// Null for an unknown name. The names of the engine's own shaders are in ShaderName.
    static const Shader* Find(std::string_view name);
    /// The shader that the material names, or the lit one.
    static const Shader& Of(const Material& material);
};

namespace ShaderName {
/// Shows "_MainTex" times "_Color" times the vertex colours, lit by sun and ambient light, with fog. "_EmissionTex"
/// times "_Emission" shines by itself.
constexpr std::string_view lit = "Lit";
/// The same, blended.
constexpr std::string_view translucent = "Lit/Translucent";
/// These shaders show "_MainTex" times "_Color" without light and fog: opaque, blended or additive. The last two show
/// both sides and write no depth.
constexpr std::string_view unlit = "Unlit", sprite = "Sprites/Default", additive = "Additive";
/// A gradient from "_HorizonColor" to "_ZenithColor", with the sun and clouds.
constexpr std::string_view sky = "Sky";
} // namespace ShaderName

} // namespace engine

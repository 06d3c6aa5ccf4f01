/*
 * Holds the GLSL sources of the engine's own shaders and describes their passes, queues and
 * defaults. Five surface shaders share one source and differ only in defines, blending and the
 * state that follows from it; the sky and the copy shader have their own. Names such as `uv`,
 * `tint` and `result` come from the text that is put before each source.
 */
#include "engine/graphics/shaders/built_in.h"

namespace engine {
namespace {

constexpr const char* copy = R"(
uniform sampler2D _MainTex;
void main() { result = texture(_MainTex, uv); })";

// Texture and tint are both premultiplied, so their product is too, and the emission is multiplied
// by alpha to match. CUT divides by alpha to undo this for the pixels it keeps: (0.3, 0.6, 0, 0.6)
// becomes (0.5, 1, 0, 1). No shader here defines CUT; it can come from a material's keywords.
constexpr const char* surface = R"(
uniform sampler2D _MainTex, _EmissionTex;
uniform vec4 _Color;
uniform vec3 _Emission;
void main() {
    result = texture(_MainTex, uv) * Premultiplied(tint * _Color);
#ifdef CUT
    if (result.a < 0.5) discard;
    result /= result.a;
#endif
#ifdef LIT
    vec3 normal = SeenNormal();
    result.rgb *= Ambient(normal) + sunColor.rgb * max(dot(normal, toSun.xyz), 0.0);
    result.rgb += _Emission * texture(_EmissionTex, uv).rgb * result.a;
    result = Fogged(result, worldPlace);
#endif
#ifdef OPAQUE
    result.a = 1.0;
#endif
#ifdef ADDED
    result.a = 0.0;
#endif
})";

// After the division by w the depth is just short of 1, the far plane, so the sky is not clipped
// and stays behind nearer objects.
constexpr const char* skyVertex = R"(
void main() {
    PlacePoint();
    gl_Position.z = gl_Position.w * 0.999999;
})";

// The horizon takes the fog's colour, so that distant land blends into it, and all the sky is tinted alike.
constexpr const char* sky = R"(
uniform vec3 _HorizonColor, _ZenithColor;
uniform sampler2D _Clouds;
uniform float _CloudCover;
void main() {
    vec3 way = normalize(worldPlace - Eye());
    vec3 horizon = fogShape.x > 0.5 ? fogColor.rgb : _HorizonColor;
    vec3 hour = min(horizon / max(_HorizonColor, 0.01), 1.2);
    float up = max(way.y, 0.0);
    vec3 color = mix(_ZenithColor * hour, horizon, exp(-up * 5.0));
    float toward = max(dot(way, toSun.xyz), 0.0);
    color += sunColor.rgb * (pow(toward, 24.0) * 0.3 + smoothstep(0.9988, 0.9993, toward) * 1.5);
    vec4 cloud = texture(_Clouds, way.xz / (up + 0.25) * 0.3 + Time() * vec2(0.002, 0.001));
    cloud *= _CloudCover * smoothstep(0.01, 0.14, up);
    result = vec4(color * (1.0 - cloud.a) + cloud.rgb * hour, 1.0);
})";

Shader Surface(std::string_view name, std::vector<std::string> defines, Blend blend)
{
    // Only Replace counts as opaque. The other modes show both sides, leave the depth unwritten
    // and move from queue 2000 to 3000.
    const bool opaque = blend == Blend::Replace;
    Shader shader{std::string(name),
        {{.fragment = surface, .blend = blend, .cull = opaque ? Cull::Back : Cull::None, .depthWrite = opaque}},
        opaque ? RenderQueue::opaque : RenderQueue::transparent, std::move(defines)};
    // Without this default an unset "_Color" would be 0 and wipe out the whole product.
    shader.defaults.Set(Property("_Color"), Color{});
    return shader;
}

// Queue 2500 is the last before the blended objects, which are therefore drawn over the sky.
// "_CloudCover" has no default and so is 0: there are no clouds until a material sets it. The
// horizon's share falls as exp(-5 * up), from 1 at eye level to about 0.37 at a height of 0.2.
Shader Sky()
{
    // The sky is drawn after the opaque objects, which hide most of it.
    Shader shader{std::string(ShaderName::sky),
        {{.fragment = sky, .vertex = skyVertex, .cull = Cull::None, .depthWrite = false}},
        RenderQueue::firstBlended - 1};
    // The sky shader also divides the fog's colour by this one to tint the zenith and clouds: fog
    // at half its brightness halves theirs.
    shader.defaults.Set(Property("_HorizonColor"), Color{0.78f, 0.88f, 0.96f});
    shader.defaults.Set(Property("_ZenithColor"), Color{0.25f, 0.52f, 0.9f});
    return shader;
}

} // namespace

std::vector<Shader> BuiltInShaders()
{
    return {Surface(ShaderName::lit, {"LIT", "OPAQUE"}, Blend::Replace),
        Surface(ShaderName::translucent, {"LIT"}, Blend::Over), Surface(ShaderName::unlit, {"OPAQUE"}, Blend::Replace),
        Surface(ShaderName::sprite, {}, Blend::Over), Surface(ShaderName::additive, {"ADDED"}, Blend::Add), Sky(),
        {.name = std::string(copyShader), .passes = {{.fragment = copy}, {.fragment = copy, .blend = Blend::Over}}}};
}

} // namespace engine

/*
 * Holds the fragment shaders of maps and characters and registers them in their variants. Each
 * variant is the shared lamp code followed by one source, compiled with defines that switch parts
 * of it on. Register derives the draw queue, blending and depth writing from the define FADING, so
 * a variant needs no other setting to fade. All variants share one set of default values.
 */
#include "core/game_shaders.h"

#include "engine/graphics/shader.h"

#include <algorithm>

namespace yondel {
namespace {

using namespace engine;

// Put in front of both sources, which call Lamps. A lamp's `w` is its range, and 0 or less turns
// it off. Light falls with the square of the remaining range: halfway out a quarter is left, of
// which a surface facing the lamp gets 0.7 and one turned away 0.3. The lower limit on the
// distance avoids dividing by zero at the lamp itself.
constexpr const char* lamps = R"(
uniform vec4 _PointLight1_XYZ_R, _PointLight2_XYZ_R, _PointLight3_XYZ_R, _CutsceneFakePointLightPosition;
uniform vec3 _PointLight1_RGB, _PointLight2_RGB, _PointLight3_RGB, _CutsceneFakePointLightColor;
vec3 Lamp(vec4 place, vec3 color, vec3 normal) {
    if (place.w <= 0.0) return vec3(0.0);
    vec3 way = place.xyz - worldPlace;
    float away = max(length(way), 0.001), near = max(1.0 - away / place.w, 0.0);
    return color * near * near * (0.3 + 0.4 * max(dot(normal, way) / away, 0.0));
}
vec3 Lamps(vec3 normal) {
    return Lamp(_PointLight1_XYZ_R, _PointLight1_RGB, normal) + Lamp(_PointLight2_XYZ_R, _PointLight2_RGB, normal) +
        Lamp(_PointLight3_XYZ_R, _PointLight3_RGB, normal) +
        Lamp(_CutsceneFakePointLightPosition, _CutsceneFakePointLightColor, normal);
}
)";

// The vertex tint changes only the colour, as its alpha is replaced by 1. Where daylight reaches
// 0.75, lamps add a quarter of their light. With FADING, the whole result is scaled by the alpha
// of "_Color", and fully invisible pixels are discarded so that the depth pass leaves no trace of
// them.
constexpr const char* map = R"(
uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform vec3 _Emission;
uniform float _LightPower, _AmbientIntensity;
void main() {
    vec4 color = texture(_MainTex, uv) * vec4(tint.rgb * _Color.rgb, 1.0);
#ifdef CUT
    if (color.a < 0.5) discard;
    color.rgb /= color.a;
#endif
    vec3 normal = SeenNormal();
    vec3 daylight = Ambient(normal) * _AmbientIntensity + sunColor.rgb * _LightPower * max(dot(normal, toSun.xyz), 0.0);
    // Lamps fill what the day leaves dark, so that they don't glare at noon.
    color.rgb *= daylight + Lamps(normal) * max(1.0 - daylight, 0.0) + _Emission;
#ifdef FADING
    result = Fogged(color, worldPlace) * _Color.a;
    if (result.a <= 0.0) discard;
#else
    result = Fogged(vec4(color.rgb, 1.0), worldPlace);
#endif
})";

// The key light stands between the sun and the camera, so that a face is never dark. The alpha of "_RimLight" narrows
// the rim; the alpha of "_EdgeColor" says how far the edge reaches inwards.
constexpr const char* chara = R"(
uniform sampler2D _MainTex;
uniform vec4 _Color, _RimLight, _EdgeColor;
uniform vec3 _CharaLight, _CharaAmbient, _YondelLightColor, _YondelAmbientColor;
uniform vec3 _HairColor0, _HairColor1, _Modulate, _Additional;
uniform float _Opacity, _Gray, _Negative;
void main() {
    vec4 color = texture(_MainTex, uv);
#ifdef CUT
    if (color.a < 0.5) discard;
#endif
    color.rgb *= tint.rgb * _Color.rgb;
    vec3 normal = SeenNormal(), toEye = normalize(Eye() - worldPlace);
    float facing = dot(normal, normalize(toSun.xyz * 0.8 + toEye));
    float lit = smoothstep(-0.05, 0.35, facing) * 0.7 + max(facing, 0.0) * 0.3;
#ifdef HAIR
    color.rgb *= mix(_HairColor1, _HairColor0, smoothstep(-0.4, 0.7, normal.y * 0.6 + facing * 0.6));
#endif
#ifdef IN_HOUSE
    vec3 light = _YondelAmbientColor + _YondelLightColor * lit * 0.5;
#else
    vec3 light = _CharaAmbient + _CharaLight * lit;
#endif
    color.rgb *= min(light, 1.15) + Lamps(normal);
    float outward = 1.0 - clamp(dot(normal, toEye), 0.0, 0.999);
    vec3 shade = color.rgb * _Modulate + _Additional + _RimLight.rgb * pow(outward, max(_RimLight.a, 0.1) * 2.0);
    if (_EdgeColor.a > 0.0) shade = mix(shade, _EdgeColor.rgb, smoothstep(0.9, 1.1, outward + _EdgeColor.a * 0.6));
    shade = mix(shade, vec3(dot(shade, vec3(0.3, 0.59, 0.11))), _Gray);
    shade = mix(shade, 1.0 - min(shade, 1.0), _Negative);
    result = Fogged(vec4(shade, 1.0), worldPlace);
#ifdef FADING
    result *= clamp(_Opacity, 0.0, 1.0) * _Color.a * color.a;
    if (result.a <= 0.0) discard;
#endif
})";

void Register(std::string name, const char* source, std::vector<std::string> defines, const Material& defaults)
{
    // Must be read before `defines` is moved into the shader.
    const bool fading = std::ranges::count(defines, "FADING") > 0;
    Shader shader{
        std::move(name), {}, fading ? RenderQueue::transparent : RenderQueue::opaque, std::move(defines), defaults};
    const std::string fragment = std::string(lamps) + source;
    // Writes the depth first, so that a model that fades shows only its front and not its inside. Where it is invisible
    // it writes none, so that effects behind it are drawn.
    if (fading) shader.passes.push_back({.fragment = fragment, .blend = Blend::Keep});
    // A fading shader leaves the depth as its first pass wrote it; an opaque one has just this
    // pass and writes its own.
    shader.passes.push_back(
        {.fragment = fragment, .blend = fading ? Blend::Over : Blend::Replace, .depthWrite = !fading});
    Shader::Register(std::move(shader));
}

// The set covers both sources, though some values matter to one of them: "_LightPower" and
// "_AmbientIntensity" to maps, "_Opacity" and the hair colours to characters.
Material Defaults()
{
    Material values;
    for (const char* name : {"_Color", "_Modulate", "_YondelLightColor"}) values.Set(Property(name), Color{});
    // These are factors, so 1 leaves what they scale unchanged.
    for (const char* name : {"_Opacity", "_LightPower", "_AmbientIntensity"}) values.Set(Property(name), 1.0f);
    // Used outside houses. Fully lit, ambient and light add up to 1.06 in red, which stays below
    // the shader's limit of 1.15.
    values.Set(Property("_CharaLight"), Color{0.36f, 0.37f, 0.3f});
    values.Set(Property("_CharaAmbient"), Color{0.7f, 0.66f, 0.72f});
    values.Set(Property("_YondelAmbientColor"), Color{0.5f, 0.5f, 0.5f});
    // The first hair colour shows on parts that face up and towards the light, the second on the
    // rest, with a smooth change between them.
    values.Set(Property("_HairColor0"), Color{0.72f, 0.45f, 0.24f});
    values.Set(Property("_HairColor1"), Color{0.5f, 0.27f, 0.16f});
    return values;
}

} // namespace

void RegisterGameShaders()
{
    const Material defaults = Defaults();
    Register(std::string(GameShader::map), map, {}, defaults);
    Register(std::string(GameShader::mapFade), map, {"FADING"}, defaults);
    // Four looks, each with and without hair, give eight character shaders.
    const std::pair<const char*, std::vector<std::string>> looks[] = {
        {"", {}}, {"_Transparent", {"FADING"}}, {"_Transparent_Cut", {"FADING", "CUT"}}, {"_InHouse", {"IN_HOUSE"}}};
    // Takes copies, because HAIR is added to the defines after the plain variant has been
    // registered.
    for (auto [ending, defines] : looks) {
        Register(std::string(GameShader::chara) + ending, chara, defines, defaults);
        defines.emplace_back("HAIR");
        Register(std::string(GameShader::chara) + "_hair" + ending, chara, defines, defaults);
    }
    // The engine's sprite shader must be registered before this runs, since the result of Find is
    // dereferenced unchecked.
    Shader effect = *Shader::Find(ShaderName::sprite);
    effect.name = GameShader::transparentEffect;
    Shader::Register(std::move(effect));
    // Gets a name but no pass, so that materials naming it find a shader.
    Shader::Register({.name = std::string(GameShader::notDrawn)});
}

} // namespace yondel

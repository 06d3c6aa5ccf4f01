/*
 * Builds the shaders for image effects and map surfaces from GLSL text and registers them by name.
 * RegisterRenderingShaders is the entry point. Image shaders are put together from common helpers,
 * declarations of the shader and one body for each pass, while surfaces have a single pass.
 * Effects choose a pass by its index, so the order of the passes in each list must match the code
 * that draws with them.
 */
#include "field/rendering/rendering_shaders.h"

#include "engine/graphics/shader.h"

namespace yondel {
namespace {

using namespace engine;

/// One pass of an image effect: the body of its main function, which follows the shared declarations.
struct ImagePass {
    // Only statements, since the braces of main are added around them.
    const char* body;
    Blend blend = Blend::Replace;
};
void RegisterImageShader(std::string_view name, const char* shared, std::initializer_list<ImagePass> passes)
{
    // Tap takes its offset in texels and converts it to uv. The weights of Line add up to 0.3 + 2
    // * 0.23 + 2 * 0.12 = 1, so blurring doesn't change the brightness. This text comes before
    // `shared`, which may therefore call these helpers.
    constexpr const char* source = R"(
uniform sampler2D _MainTex;
uniform vec4 _MainTex_TexelSize;
vec4 Tap(vec2 texels) { return texture(_MainTex, uv + texels * _MainTex_TexelSize.xy); }
vec4 Box(float far) { return (Tap(vec2(far)) + Tap(vec2(-far)) + Tap(vec2(far, -far)) + Tap(vec2(-far, far))) * 0.25; }
vec4 Line(vec2 texels) {
    return Tap(vec2(0.0)) * 0.3 + (Tap(texels) + Tap(-texels)) * 0.23 + (Tap(texels * 2.0) + Tap(texels * -2.0)) * 0.12;
}
)";
    Shader shader{std::string(name)};
    for (const auto& [body, blend] : passes)
        shader.passes.push_back(
            {.fragment = std::string(source) + shared + "\nvoid main() {" + body + "}", .blend = blend});
    Shader::Register(std::move(shader));
}

void RegisterBloomAndBlur()
{
    // Pass 0 adds the two finer glow levels to the target, pass 1 joins the picture with all four,
    // pass 2 extracts the bright parts, and passes 3 and 4 blur vertically and horizontally. With
    // a threshold of 0 the knee is 1, so pass 2 just averages and scales by the intensity. With a
    // threshold of 0.5, white has a brightness of 1 and a knee of about 0.91, while a brightness
    // of 0.55 or less gives nothing.
    RegisterImageShader(RenderingShader::bloom, R"(
uniform vec4 _Parameter; // blur size, unused, threshold, intensity
uniform sampler2D _Small_4, _Small_8, _Small_16, _Small_32;
vec3 NearGlow() { return texture(_Small_4, uv).rgb + texture(_Small_8, uv).rgb; }
vec3 FarGlow() { return texture(_Small_16, uv).rgb + texture(_Small_32, uv).rgb; })",
        {{"result = vec4(NearGlow() * 0.14, 0.0);", Blend::Add},
            {"result = vec4(Tap(vec2(0.0)).rgb + (NearGlow() + FarGlow()) * 0.3, 1.0);"},
            // The threshold has a soft transition, so that a low value doesn't make the whole picture glow.
            {R"(vec3 color = Box(0.5).rgb;
                float knee = _Parameter.z > 0.0 ? smoothstep(0.55, 1.1, dot(color, vec3(0.4, 0.45, 0.15))) : 1.0;
                result = vec4(max(color - _Parameter.z, 0.0) * _Parameter.w * knee, 1.0);)"},
            {"result = Line(vec2(0.0, _Parameter.x));"}, {"result = Line(vec2(_Parameter.x, 0.0));"}});
    // The four offsets are in texels and come from `taps`, so the same pass serves for blurs of
    // different widths.
    RegisterImageShader(
        RenderingShader::blur, "", {{"result = (Tap(taps[0]) + Tap(taps[1]) + Tap(taps[2]) + Tap(taps[3])) * 0.25;"}});
}

// The picture's alpha channel stores how much each pixel is out of focus.
void RegisterDepthOfField()
{
    // Passes 3 and 5 write the blur amount behind and in front of the focus into alpha, passes 0
    // and 4 mix in the blurred background and foreground by it, and pass 6 averages for a smaller
    // copy. Passes 1 and 2 mix in plain red and green instead, which makes the amounts visible.
    // Distances are fractions of the distance at depth 1: with focus 0.2, half range 0.05 and
    // steepness 4, a pixel at 0.35 gets (0.15 - 0.05) * 4 = 0.4.
    RegisterImageShader(RenderingShader::depthOfField, R"(
uniform highp sampler2D _CustomDepthTexture;
uniform sampler2D _TapLowBackground, _TapLowForeground;
uniform vec4 _CurveParams; // steepness in front, steepness behind, half the sharp range, focus
uniform float _ForegroundBlurExtrude;
float BehindFocus() { return DistanceOfDepth(texture(_CustomDepthTexture, uv).r) / DistanceOfDepth(1.0) - _CurveParams.w; }
vec4 WithBlur(float amount) { return vec4(Tap(vec2(0.0)).rgb, clamp(amount, 0.0, 1.0)); }
vec4 Mixed(vec3 blurred, float amount) { return vec4(mix(Tap(vec2(0.0)).rgb, blurred, min(amount, 1.0)), 1.0); }
float InFront() { return max(Tap(vec2(0.0)).a, texture(_TapLowForeground, uv).a * _ForegroundBlurExtrude); })",
        {{"result = Mixed(texture(_TapLowBackground, uv).rgb, Tap(vec2(0.0)).a);"},
            {"result = Mixed(vec3(1.0, 0.0, 0.0), InFront());"},
            {"result = Mixed(vec3(0.0, 1.0, 0.0), Tap(vec2(0.0)).a);"},
            {"result = WithBlur((BehindFocus() - _CurveParams.z) * _CurveParams.y);"},
            {"result = Mixed(texture(_TapLowForeground, uv).rgb, InFront());"},
            {"result = WithBlur((-BehindFocus() - _CurveParams.z) * _CurveParams.x);"}, {"result = Box(0.5);"}});
    // Weighted by alpha, so that sharp pixels don't bleed into the blurred background.
    constexpr ImagePass weighted{R"(vec4 sum = vec4(0.0);
        for (float i = -2.0; i <= 2.0; ++i) {
            vec4 tap = texture(_MainTex, uv + offsets.xy * i);
            sum += vec4(tap.rgb, 1.0) * (tap.a + 0.01);
        }
        result = vec4(sum.rgb / sum.a, Tap(vec2(0.0)).a);)"};
    // `offsets` is in uv units, as the weighted pass adds it straight to uv, but Line expects
    // texels. The factor zw undoes the scaling by xy in Tap.
    constexpr ImagePass plain{"result = Line(offsets.xy * _MainTex_TexelSize.zw);"};
    // Pass 3 uses the square of the medium picture's alpha, so an alpha of 0.5 takes only a
    // quarter from the low one. In the weighted passes, the 0.01 for each of five taps keeps the
    // divisor at 0.05 or more, even where alpha is 0 throughout.
    RegisterImageShader(RenderingShader::depthOfFieldBlur,
        "uniform vec4 offsets; uniform sampler2D _TapLow, _TapMedium;",
        {weighted, plain, plain,
            {"vec4 medium = texture(_TapMedium, uv); result = mix(medium, texture(_TapLow, uv), medium.a * medium.a);"},
            weighted});
}

// The red, green and blue channels of the height texture are three layers that move separately.
constexpr const char* oceanNormals = R"(
uniform sampler2D _HeightTex;
uniform vec4 _TextureSize, _OffetParameterR, _OffetParameterG, _OffetParameterB;
float Height(vec2 at) {
    return texture(_HeightTex, fract(at + _OffetParameterR.xy)).r + texture(_HeightTex, fract(at + _OffetParameterG.xy)).g +
        texture(_HeightTex, fract(at + _OffetParameterB.xy)).b;
}
void main() {
    vec2 slope = Height(uv) - vec2(Height(uv + vec2(_TextureSize.x, 0.0)), Height(uv + vec2(0.0, _TextureSize.y)));
    result = vec4(normalize(vec3(slope * _OffetParameterR.w * _TextureSize.w / 3.0, 1.0)) * 0.5 + 0.5, 1.0);
})";

// Reads the normals that the oceanNormals shader stores. A flat sea is stored as (0.5, 0.5, 1),
// decodes to (0, 0, 1), and `.xzy` turns that into the world's up, (0, 1, 0). Looking straight
// down, `mirrored` is 0 and the water has the alpha of `_Color`; towards a grazing view it rises
// to 1, and the water becomes opaque and pale.
constexpr const char* ocean = R"(
uniform sampler2D _normal_tex;
uniform vec4 _Color;
uniform float _Tiling; // of the waves, to a unit of the world
void main() {
    vec3 normal = normalize((texture(_normal_tex, worldPlace.xz * _Tiling).xyz * 2.0 - 1.0).xzy);
    vec3 toEye = normalize(Eye() - worldPlace), light = Ambient(normal) + sunColor.rgb * max(dot(normal, toSun.xyz), 0.0);
    float mirrored = pow(1.0 - clamp(dot(normal, toEye), 0.0, 1.0), 3.0);
    float glitter = pow(max(dot(normal, normalize(toEye + toSun.xyz)), 0.0), 90.0);
    vec3 color = mix(_Color.rgb * tint.rgb, vec3(0.8, 0.9, 1.0), mirrored * 0.7) * light + sunColor.rgb * glitter;
    result = Fogged(Premultiplied(vec4(color, mix(_Color.a, 1.0, mirrored))), worldPlace);
})";

// textureProj divides by w for each pixel. Dividing in the vertex shader would distort the
// reflection across large triangles.
constexpr const char* mirror = R"(
uniform sampler2D _ReflectionTex;
uniform vec4 _Color;
in vec4 seenAt;
void main() { result = Fogged(vec4(textureProj(_ReflectionTex, seenAt).rgb * _Color.rgb, 1.0), worldPlace); })";
// The matrix is applied to the mesh's own point, not to worldPlace, so it must include the
// placement of the object.
constexpr const char* mirrorVertex = R"(
uniform mat4 _ProjMatrix;
out vec4 seenAt;
void main() {
    PlacePoint();
    seenAt = _ProjMatrix * vec4(point, 1.0);
})";

// `low` is 1 at the horizon and below it and 0 straight up. Its fourth power keeps the ambient
// colour near the horizon: 30 degrees up, `low` is 0.5 and only a sixteenth is added.
constexpr const char* skydome = R"(
uniform sampler2D _MainTex;
uniform vec3 _base_color, _ambient_color;
void main() {
    float low = 1.0 - clamp(normalize(worldPlace - Eye()).y, 0.0, 1.0);
    result = vec4(texture(_MainTex, uv).rgb * tint.rgb * _base_color + _ambient_color * pow(low, 4.0), 1.0);
})";

// The zw part of `_MaskTexOffset` moves the picture and the xy part moves the mask, so both can
// scroll separately. A `_FogInfluence` of 0 leaves the surface free of fog.
constexpr const char* enigma = R"(
uniform sampler2D _MainTex, _MaskTex;
uniform vec4 _MaskTexOffset, _BloomColor;
uniform float _FogInfluence;
void main() {
    vec3 color = texture(_MainTex, uv + _MaskTexOffset.zw).rgb * tint.rgb;
    color = color * Ambient(normalize(worldNormal)) + color * _BloomColor.rgb * texture(_MaskTex, uv + _MaskTexOffset.xy).r;
    result = vec4(mix(color, fogColor.rgb, FogAt(worldPlace) * _FogInfluence), 1.0);
})";

// `uv` runs from -1 to 1. The normal contains the inner radius and the opening angle in radians.
constexpr const char* rings = R"(
void main() {
    float away = length(uv), edge = fwidth(away);
    if (abs(atan(uv.x, uv.y)) * 2.0 > worldNormal.y) discard;
    result = Premultiplied(tint) * smoothstep(0.0, edge, 1.0 - away) * smoothstep(-edge, 0.0, away - worldNormal.x);
})";
// Hands on the normal without rotating it, because it holds a radius and an angle rather than a
// direction. The angle is measured to both sides of uv's y axis, hence the doubling in the
// fragment shader.
constexpr const char* ringsVertex = "void main() { PlacePoint(); worldNormal = pointNormal; }";

void RegisterSurface(std::string_view name, ShaderPass pass, int queue = RenderQueue::opaque)
{
    Shader shader{std::string(name), {std::move(pass)}, queue};
    // The defaults are set for each surface, also for those whose shader doesn't read them.
    for (const char* white : {"_Color", "_base_color"}) shader.defaults.Set(Property(white), Color{});
    shader.defaults.Set(Property("_Tiling"), 0.1f);
    Shader::Register(std::move(shader));
}

} // namespace

void RegisterRenderingShaders()
{
    RegisterBloomAndBlur();
    RegisterDepthOfField();
    RegisterImageShader(RenderingShader::colorCopy, "uniform vec4 _BaseColor;",
        {{"result = vec4(Tap(vec2(0.0)).rgb, 1.0);"},
            {"result = Premultiplied(vec4(Tap(vec2(0.0)).rgb, 1.0) * _BaseColor);", Blend::Over},
            {"result = Premultiplied(_BaseColor);", Blend::Over}});
    RegisterSurface(RenderingShader::oceanNormals, {.fragment = oceanNormals});
    // Water doesn't write depth, so that blended objects drawn later aren't cut off by its
    // surface.
    RegisterSurface(RenderingShader::ocean, {.fragment = ocean, .blend = Blend::Over, .depthWrite = false},
        RenderQueue::firstBlended);
    RegisterSurface(RenderingShader::mirror, {.fragment = mirror, .vertex = mirrorVertex});
    // The dome surrounds the camera, so its faces are drawn whichever way they point.
    RegisterSurface(RenderingShader::skydome, {.fragment = skydome, .cull = Cull::None}, RenderQueue::cutout);
    RegisterSurface(RenderingShader::enigma, {.fragment = enigma});
    // A ring is flat and has to be visible from both sides.
    RegisterSurface(RenderingShader::rings,
        {.fragment = rings, .vertex = ringsVertex, .blend = Blend::Over, .cull = Cull::None, .depthWrite = false},
        RenderQueue::transparent);
}

} // namespace yondel

/*
 * Draws a camera's picture smeared towards its middle. The strength is taken afresh for each
 * picture: the larger of the component's own setting and what the playing effects want.
 */
#include "engine/effects/radial_blur.h"

#include "engine/effects/effect_runtime.h"
#include "engine/graphics/drawing.h"
#include "engine/graphics/graphics.h"
#include "engine/graphics/shader.h"

namespace engine {
namespace {

// With _Strength 0.5, a point at u = 1 averages 12 samples from u = 1 (i = 0) to 0.75 (i = 11).
constexpr const char* smear = R"(
uniform sampler2D _MainTex;
uniform float _Strength;
void main() {
    result = vec4(0.0);
    for (float i = 0.0; i < 12.0; ++i) result += texture(_MainTex, mix(uv, vec2(0.5), _Strength * i / 11.0)) / 12.0;
})";

} // namespace

float RadialBlur::Strength() const { return std::max<float>(strength, EffectsOf(*this).WantedRadialBlur()); }

void RadialBlur::OnRenderImageImpl(const Texture& source, Texture& destination)
{
    static const Shader& shader = Shader::Register({.name = "RadialBlur", .passes = {{.fragment = smear}}});
    material.shader = shader.name;
    material.Set(Property("_Strength"), Strength());
    object.GetScene().Service<Drawing>().Device().Blit(&source, &destination, &material);
}

} // namespace engine

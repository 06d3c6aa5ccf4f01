/*
 * Turns particles into coloured quads and supplies the material that shades them. AddParticles can
 * be called for many emitters before one draw call, because place, light, opacity, look and
 * blending are all worked into the vertices. The fragment shader then computes the shape of the
 * look, and ParticleDraw pairs the mesh with the shared material.
 */
#include "engine/effects/particle_mesh.h"

#include "engine/graphics/mesh.h"
#include "engine/graphics/shader.h"
#include "engine/transform.h"

namespace engine {
namespace {

// `uv` runs from -1 to 1. Four times the number of the particle's look (ParticleLook) is added to x. The colour is
// premultiplied by its opacity, and its alpha is how much of the background it covers.
constexpr const char* looks = R"(
void main() {
    float look = floor(uv.x * 0.25 + 0.5);
    vec2 at = abs(vec2(uv.x - look * 4.0, uv.y));
    float away = length(at), inside = max(1.0 - away, 0.0), cover;
    if (look < 0.5) cover = inside * inside * (3.0 - 2.0 * inside);
    else if (look < 1.5) cover = smoothstep(0.0, 0.07, inside) * (smoothstep(0.78, 0.86, away) * 0.7 + pow(away, 3.0) * 0.35);
    else if (look < 2.5) cover = min(smoothstep(0.0, 0.45, 1.0 - sqrt(at.x) - sqrt(at.y)) + pow(inside, 4.0) * 0.6, 1.0);
    else cover = smoothstep(0.0, 0.8, 1.0 - at.y) * smoothstep(0.0, 0.15, 1.0 - at.x);
    result = tint * cover * (1.0 - FogAt(worldPlace));
})";

float Presence(float age, Vec2 fade)
{
    // Age runs from 0 to 1, and a fade of 0 means none at that end. With fades of 0.2 and 0.5, age
    // 0.1 gives 0.5 and age 0.9 gives 0.2.
    return std::min({1.0f, fade.x > 0 ? age / fade.x : 1, fade.y > 0 ? (1 - age) / fade.y : 1});
}

} // namespace

void ParticleView::Face(const Transform& camera)
{
    eye = camera.Position();
    right = camera.Right();
    up = camera.Up();
}

void AddParticles(
    Mesh& mesh, const ParticleEmitter& emitter, std::span<const Particle> particles, const ParticleView& view)
{
    const float scale = glm::length(Vec3(view.place[1]));
    // Written as a negation so that NaN is refused along with zero.
    if (!(scale > 0)) return;
    const bool onGround = emitter.facing == ParticleFacing::Ground;
    const Vec3 right = onGround ? Vec3(view.place[0]) : view.right * scale,
               up = onGround ? Vec3(view.place[2]) : view.up * scale;
    const Color tint = emitter.lit ? view.tint * view.light : view.tint;
    // Looks lie 4 apart: look 2 covers x from 7 to 9, which the shader rounds back to 2.
    const float look = 4 * static_cast<float>(ParticleLook(emitter.look));
    for (const Particle& particle : particles) {
        // Particles that stay behind are in world coordinates already, and placing them again
        // would move them twice.
        Vec3 middle = emitter.staysBehind ? particle.position : Vec3(view.place * Vec4(particle.position, 1));
        middle += view.toTarget * particle.along;
        const Vec2 half = Vec2(emitter.stretch) * (Lerp(emitter.size.x, emitter.size.y, particle.age) / 2);
        const float cos = std::cos(particle.angle), sin = std::sin(particle.angle);
        Vec3 x = (right * cos + up * sin) * half.x, y = (up * cos - right * sin) * half.y;
        if (emitter.facing == ParticleFacing::Beam) {
            // Half the offset to the target is both the beam's half length and the way to its
            // middle. The width lies at right angles to the beam and to the camera's viewing axis.
            x = view.toTarget / 2.0f;
            middle += x;
            y = Normalized(glm::cross(x, glm::cross(view.right, view.up))) * (half.y * scale);
        }
        const Color color = (emitter.color * (1 - particle.age) + emitter.endColor * particle.age) * tint;
        float opacity = color.a * Presence(particle.age, emitter.fade);
        if (view.distanceFade > 0) opacity *= std::min(glm::distance(middle, view.eye) / view.distanceFade, 1.0f);

        const auto first = static_cast<std::uint32_t>(mesh.points.size());
        mesh.points.insert(mesh.points.end(), {middle - x - y, middle - x + y, middle + x + y, middle + x - y});
        mesh.texturePlaces.insert(
            mesh.texturePlaces.end(), {{look - 1, -1}, {look - 1, 1}, {look + 1, 1}, {look + 1, -1}});
        // With a glow of 1 the alpha is 0, so the colour is added to the background; with 0 it
        // covers the background by its opacity.
        mesh.colors.insert(mesh.colors.end(), 4, color.WithAlpha(1 - emitter.glow) * opacity);
        mesh.corners.insert(mesh.corners.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }
    mesh.Changed();
}

MeshDraw ParticleDraw(const Mesh& mesh)
{
    // Made at the first call and kept for the whole run. Depth isn't written, or a quad could hide
    // others behind it that should shine through.
    static const Material& material = *new Material(Shader::Register(
        {.name = "Particles",
            .passes = {{.fragment = looks, .blend = Blend::Over, .cull = Cull::None, .depthWrite = false}},
            .queue = RenderQueue::transparent})
            .name);
    return {&mesh, &material};
}

} // namespace engine

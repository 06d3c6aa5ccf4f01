/*
 * Creates, moves and removes the particles of an emitter. Run turns a stretch of the emitter's
 * clock into a number of particles, Emit creates them through Born, and Advance ages and moves
 * those that exist. Positions are in the object's coordinates, except that particles that stay
 * behind are put into the world at birth. Random values come from the state in ParticleWorld,
 * which each draw changes.
 */
#include "engine/effects/particles.h"

#include "engine/enum_names.h"

#include <algorithm>
#include <numbers>

namespace engine {
namespace {

constexpr float fullCircle = 2 * std::numbers::pi_v<float>;

Vec3 OutwardDirection(EmitShape shape, ParticleWorld& world)
{
    const float angle = world.Between(0, fullCircle), x = std::cos(angle), y = std::sin(angle);
    if (shape == EmitShape::Circle) return {x, 0, y};
    if (shape == EmitShape::Halo) return {x, y, 0};
    // An even spread of heights gives an even spread over the sphere, whereas two even angles
    // would crowd the poles.
    const float height = world.Between(-1, 1), width = std::sqrt(1 - height * height);
    return {x * width, height, y * width};
}

Particle Born(const ParticleEmitter& emitter, ParticleWorld& world)
{
    const Vec3 direction = OutwardDirection(emitter.shape, world);
    const bool onEdge = emitter.shape == EmitShape::Circle || emitter.shape == EmitShape::Halo;
    const float distance = emitter.shape == EmitShape::Point ? 0 : emitter.radius * (onEdge ? 1 : world.Between(0, 1));
    // `ageing` is the share of a life that passes in a second: a life of 0.5 gives 2. The lower
    // bound prevents a division by zero.
    return {.position = Vec3(emitter.offset) + direction * distance,
        .velocity = Vec3(emitter.velocity) + direction * world.Between(emitter.outward.x, emitter.outward.y),
        .age = 0,
        .ageing = 1 / std::max(world.Between(emitter.life.x, emitter.life.y), 0.001f),
        .angle = emitter.spin != 0 ? world.Between(0, fullCircle) : 0,
        .spin = glm::radians(world.Between(-emitter.spin, emitter.spin)),
        .along = emitter.shape == EmitShape::Line ? world.Between(0, 1) : 0};
}

/// Puts a particle that has moved from `from` into the map back at `from`, reflected and with half its speed.
void Bounce(Particle& particle, Vec3 from, const Mat4& toWorld, const ParticleWorld& world)
{
    EffectCollision ray{Vec3(toWorld * Vec4(from, 1)), Vec3(toWorld * Vec4(particle.position, 1))};
    if (!world.collisionCheck(ray)) return;
    // The hit normal is in world coordinates. The transposed matrix brings it back to the
    // particle's own, and stays right under uneven scale.
    const Vec3 normal = glm::normalize(Vec3(glm::transpose(toWorld) * Vec4(ray.HitNormal, 0)));
    particle.position = from;
    particle.velocity = glm::reflect(particle.velocity, normal) * 0.5f;
}

} // namespace

bool ReadName(std::string_view name, EmitShape& shape)
{
    using enum EmitShape;
    constexpr EnumName<EmitShape> names[] = {
        {Point, "Point"}, {Ball, "Ball"}, {Circle, "Circle"}, {Halo, "Halo"}, {Line, "Line"}};
    return FindName(names, name, shape);
}
bool ReadName(std::string_view name, ParticleLook& look)
{
    using enum ParticleLook;
    constexpr EnumName<ParticleLook> names[] = {{Glow, "Glow"}, {Ring, "Ring"}, {Star, "Star"}, {Band, "Band"}};
    return FindName(names, name, look);
}
bool ReadName(std::string_view name, ParticleFacing& facing)
{
    using enum ParticleFacing;
    constexpr EnumName<ParticleFacing> names[] = {{Camera, "Camera"}, {Ground, "Ground"}, {Beam, "Beam"}};
    return FindName(names, name, facing);
}

float ParticleWorld::Between(float first, float last)
{
    // A xorshift step; a state of 0 would stay 0. The shift by 8 below leaves 24 bits, which a
    // float holds exactly, so the fraction stays below 1.
    bits ^= bits << 13;
    bits ^= bits >> 17;
    bits ^= bits << 5;
    return first + (last - first) * static_cast<float>(bits >> 8) / (1 << 24);
}

void ParticleGroup::Emit(const ParticleEmitter& emitter, int count, const Mat4& place, ParticleWorld& world)
{
    // Particles beyond the limit are dropped and not made up for later.
    for (; count > 0 && particles.size() < mostParticles; --count) {
        Particle& particle = particles.emplace_back(Born(emitter, world));
        if (!emitter.staysBehind) continue;
        particle.position = Vec3(place * Vec4(particle.position, 1));
        // The 0 leaves out the translation, which must not add to a velocity.
        particle.velocity = Vec3(place * Vec4(particle.velocity, 0));
    }
}

void ParticleGroup::Run(const ParticleEmitter& emitter, float from, float to, const Mat4& place, ParticleWorld& world)
{
    const float start = emitter.start;
    // One end of the range is open so that adjoining steps burst once: with a start of 0.1, the
    // step from 0.1 to 0.2 does it, not the one before.
    if (from <= start && start < to) Emit(emitter, emitter.burst, place, world);
    // Fractions carry over to later steps. A rate of 16 owes 0.25 in a step of 1/64 second, so one
    // particle comes every fourth step.
    owed += std::max(emitter.rate * (std::min(to, start + emitter.duration) - std::max(from, start)), 0.0f);
    const float due = std::floor(owed);
    owed -= due;
    Emit(emitter, TruncateTo<int>(due), place, world);
}

void ParticleGroup::Advance(
    const ParticleEmitter& emitter, float seconds, const Mat4& place, const ParticleWorld& world)
{
    // Particles in the object's coordinates are scaled when drawn, so for those in the world the
    // pull is scaled here to match.
    const float scale = emitter.staysBehind ? glm::length(Vec3(place[1])) : 1;
    const Vec3 pull = Vec3(emitter.gravity) * (seconds * scale);
    // Without the bound, strong drag in a long step would reverse the velocity.
    const float kept = std::max(1 - emitter.drag * seconds, 0.0f);
    const bool bounces = emitter.bounces && world.collisionCheck;
    std::size_t alive = 0;
    for (Particle particle : particles) {
        particle.age += particle.ageing * seconds;
        if (particle.age >= 1) continue;
        const Vec3 from = particle.position;
        particle.velocity = particle.velocity * kept + pull;
        particle.position += particle.velocity * seconds;
        particle.angle += particle.spin * seconds;
        if (bounces) Bounce(particle, from, emitter.staysBehind ? Mat4(1) : place, world);
        // Survivors close the gaps in their old order; `alive` can't overtake the particle being
        // read, so none is overwritten unread.
        particles[alive++] = particle;
    }
    particles.resize(alive);
}

void ParticleGroup::Clear()
{
    particles.clear();
    // Otherwise a fraction owed from before would bring the first particle of the next run too
    // early.
    owed = 0;
}

} // namespace engine

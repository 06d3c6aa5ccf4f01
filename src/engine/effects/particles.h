#pragma once
#include "engine/field.h"

#include <functional>
#include <span>

namespace engine {

/// Where particles are born: at the emitter, within a ball, on a circle on the ground, on an upright circle, or between
/// the effect and its target.
enum class EmitShape { Point, Ball, Circle, Halo, Line };
enum class ParticleLook { Glow, Ring, Star, Band };
/// Towards the camera, flat on the ground, or stretched from the effect to its target.
enum class ParticleFacing { Camera, Ground, Beam };
bool ReadName(std::string_view name, EmitShape& shape);
bool ReadName(std::string_view name, ParticleLook& look);
bool ReadName(std::string_view name, ParticleFacing& facing);

/// One source of particles, as content describes it. Lengths are in the units of the effect's object.
struct ParticleEmitter : Record {
    Field<int> trigger{"trigger"}; // 0: emits from the start; otherwise from Kick(trigger) on
    Field<float> start{"start"};   // seconds
    Field<int> burst{"burst"};     // particles at the start
    Field<float> rate{"rate"};     // particles a second, for the duration
    Field<float> duration{"duration", 1};
    Field<Vec2> life{"life", Vec2(1)}; // shortest and longest, in seconds

    Field<EmitShape> shape{"shape"};
    Field<float> radius{"radius"};
    Field<Vec3> offset{"offset", Vec3(0)};
    Field<Vec3> velocity{"velocity", Vec3(0)};
    Field<Vec2> outward{"outward", Vec2(0)}; // least and most speed away from the emitter
    Field<Vec3> gravity{"gravity", Vec3(0)};
    Field<float> drag{"drag"};              // share of the speed lost per second
    Field<bool> staysBehind{"staysBehind"}; // particles don't move with the effect after their birth
    Field<bool> bounces{"bounces"};         // off the ground and walls of the map

    Field<ParticleLook> look{"look"};
    Field<ParticleFacing> facing{"facing"};
    Field<Vec2> size{"size", Vec2(1)};       // at birth and at death
    Field<Vec2> stretch{"stretch", Vec2(1)}; // width and height, times the size
    Field<float> spin{"spin"};               // highest speed in degrees per second, in either direction
    Field<Color> color{"color"}, endColor{"endColor"};
    Field<Vec2> fade{"fade", Vec2(0.1f, 0.5f)}; // shares of a particle's life in which it fades in and out
    Field<float> glow{"glow", 1};               // 0 covers what is behind it, 1 only adds light
    Field<bool> lit{"lit"};
};

/// A ray cast for a particle. The check fills in where it hits.
struct EffectCollision {
    Vec3 RayStart{0}, RayEnd{0};
    Vec3 HitPosition{0}, HitNormal{0};
};

/// What all particles of a scene share.
class ParticleWorld {
public:
    std::function<bool(EffectCollision&)> collisionCheck;
    /// A random number. Effects have a generator of their own, so that the player's settings for effects don't change
    /// the random numbers of the game.
    float Between(float first, float last);

private:
    std::uint32_t bits = 0x9e3779b9;
};

struct Particle {
    Vec3 position, velocity;
    float age, ageing; // 0 to 1, and its increase per second
    float angle, spin; // radians
    float along;       // share of the way to the target
};

/// The living particles of one emitter. When they are gone, their memory is kept for the next ones.
class ParticleGroup {
public:
    static constexpr std::size_t mostParticles = 2000;

    void Emit(const ParticleEmitter& emitter, int count, const Mat4& place, ParticleWorld& world);
    /// Emits the particles that are due between these two times of the emitter's clock.
    void Run(const ParticleEmitter& emitter, float from, float to, const Mat4& place, ParticleWorld& world);
    void Advance(const ParticleEmitter& emitter, float seconds, const Mat4& place, const ParticleWorld& world);
    void Clear();
    std::span<const Particle> Particles() const { return particles; }

private:
    std::vector<Particle> particles;
    float owed = 0; // fraction of the next particle that the rate has produced so far
};

} // namespace engine

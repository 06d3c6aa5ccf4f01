#pragma once
#include "engine/effects/particles.h"
#include "engine/graphics/mesh_draw.h"

namespace engine {

/// From where and in what light the particles of one emitter are seen.
struct ParticleView {
    Mat4 place{1};
    Vec3 toTarget{0}; // in the world
    Color tint, light;
    Vec3 eye{0}, right = rightAxis, up = upAxis; // of the camera
    float distanceFade = 0;

    void Face(const Transform& camera);
};

/// Adds a quad for each particle, in the world. All looks and blendings are drawn by one call.
void AddParticles(
    Mesh& mesh, const ParticleEmitter& emitter, std::span<const Particle> particles, const ParticleView& view);
MeshDraw ParticleDraw(const Mesh& mesh);

} // namespace engine

#pragma once
#include "engine/effects/particles.h"
#include "engine/graphics/mesh_draw.h"

namespace engine {

/// The camera and the light with which the particles of one emitter are drawn.
struct ParticleView {
    Mat4 place{1};
    Vec3 toTarget{0}; // offset from the effect to its target, in world coordinates
    Color tint, light;
    Vec3 eye{0}, right = rightAxis, up = upAxis; // position and axes of the camera
    float distanceFade = 0;

    void Face(const Transform& camera);
};

/// Adds a quad in world coordinates for each particle. One draw call shows particles of all looks and blend modes.
void AddParticles(
    Mesh& mesh, const ParticleEmitter& emitter, std::span<const Particle> particles, const ParticleView& view);
MeshDraw ParticleDraw(const Mesh& mesh);

} // namespace engine

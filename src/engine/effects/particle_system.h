#pragma once
#include "engine/effects/particles.h"
#include "engine/world/renderer.h"

namespace engine {

/// One emitter that is described in its template. While disabled it runs on without being drawn; deactivating its
/// object stops it.
class ParticleSystem final : public Renderer {
public:
    Field<ParticleEmitter> emitter{"emitter"};
    Field<bool> loop{"loop"};
    Field<float> speed{"speed", 1};
    Field<bool> autoRun{"autoRun", true}; // plays whenever its object becomes active

    /// Resumes after a pause, otherwise starts from the beginning, unless the system is still emitting.
    void Play();
    void Pause() { paused = true; }
    /// Emits no more particles; those that exist live on.
    void Stop();
    /// Removes the particles and sets the clock back.
    void Clear();
    void Emit(int count);
    bool Playing() const { return !paused && Alive(); }
    std::span<const Particle> Particles() const { return group.Particles(); }

    BoundingBox Bounds() const override;
    void AddDraws(DrawQueue& queue, const Camera& camera) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class EffectRuntime;
    bool Alive() const { return emitting || !group.Particles().empty(); }
    void Advance(float seconds, ParticleWorld& world);

    ParticleGroup group;
    Mesh mesh;
    float time = 0;
    bool emitting = false, paused = false, listed = false, awaitsAutoRun = true;
};

} // namespace engine

/*
 * Runs one emitter as a renderer of its own. Play and Emit enter it in the EffectRuntime's list,
 * which advances it until it neither emits nor has living particles. AddDraws rebuilds the mesh
 * for the camera that asks, since the quads face it.
 */
#include "engine/effects/particle_system.h"

#include "engine/camera.h"
#include "engine/effects/effect_runtime.h"
#include "engine/effects/particle_mesh.h"
#include "engine/world/draw_queue.h"

#include <algorithm>

namespace engine {

void ParticleSystem::Play()
{
    // A resumed system keeps its clock and needs no new Admit: Alive ignores the pause, so the
    // runtime has kept it listed.
    if (std::exchange(paused, false) && Alive()) return;
    if (!std::exchange(emitting, true)) time = 0;
    EffectsOf(*this).Admit(*this);
}

void ParticleSystem::Stop() { emitting = paused = false; }

void ParticleSystem::Clear()
{
    group.Clear();
    time = 0;
}

void ParticleSystem::Emit(int count)
{
    group.Emit(emitter, count, transform.ToWorld(), EffectsOf(*this).world);
    EffectsOf(*this).Admit(*this);
}

BoundingBox ParticleSystem::Bounds() const
{
    if (Particles().empty()) return Renderer::Bounds();
    BoundingBox box{Particles().front().position, Particles().front().position};
    for (const Particle& particle : Particles()) box = box.With(particle.position);
    const float largest = std::max(emitter.size.x, emitter.size.y) * std::max(emitter.stretch.x, emitter.stretch.y);
    return (emitter.staysBehind ? box : box.Transformed(transform.ToWorld()))
        .Widened(largest * std::abs(transform.WorldScale().y));
}

void ParticleSystem::AddDraws(DrawQueue& queue, const Camera& camera)
{
    if (Particles().empty()) return;
    ParticleView view{.place = transform.ToWorld()};
    view.Face(camera.transform);
    mesh.Clear();
    AddParticles(mesh, emitter, Particles(), view);
    queue.Add(ParticleDraw(mesh), transform.Position(), sortingOrder);
}

void ParticleSystem::OnEnable()
{
    Renderer::OnEnable();
    // OnDisable sets the flag again when the object is deactivated, so merely switching the
    // component off and on restarts nothing.
    if (std::exchange(awaitsAutoRun, false) && autoRun) Play();
}

void ParticleSystem::OnDisable()
{
    Renderer::OnDisable();
    if (object.Active()) return;
    Stop();
    Clear();
    awaitsAutoRun = true;
}

void ParticleSystem::Advance(float seconds, ParticleWorld& world)
{
    seconds *= speed;
    if (paused || !(seconds > 0)) return;
    const Mat4& place = transform.ToWorld();
    // The old particles move before new ones are added, so a newborn doesn't age in the step of
    // its birth.
    group.Advance(emitter, seconds, place, world);
    if (!emitting) return;
    // The minimum keeps the length above 0 for an emitter without start or duration, as fmod
    // needs.
    const float length = emitter.start + std::max<float>(emitter.duration, 0.01f);
    const float from = std::exchange(time, time + seconds);
    group.Run(emitter, from, time, place, world);
    if (time < length) return;
    emitting = loop;
    time = std::fmod(time, length);
    // With a length of 1, a step from 0.9 to 1.1 is followed here by 0 to 0.1 of the next round.
    if (emitting) group.Run(emitter, 0, time, place, world);
}

} // namespace engine

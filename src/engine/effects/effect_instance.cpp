/*
 * Runs one effect: loads its file, keeps a particle group for each emitter and moves time through
 * phases. Play starts the main phase, trigger 0, and Kick adds a phase for another trigger.
 * Advance moves the living particles, then runs each phase over the stretch of time just passed,
 * which emits particles and queues events in the runtime's dueEvents. AddTo draws the groups. Both
 * index groups and file->emitters together, so the two must keep the same size and order, as Load
 * sets them up.
 */
#include "engine/effects/effect_instance.h"

#include "engine/effects/effect_runtime.h"
#include "engine/effects/particle_mesh.h"
#include "engine/ui/ui_screen.h"

#include <glm/gtc/matrix_transform.hpp>

#include <algorithm>

namespace engine {
namespace {
/// Seconds that a phase lasts at least, so that events at its very end happen even if the file gives it no length.
constexpr float shortestPhase = 0.01f;
} // namespace

Event<const EffectInstance::Happening&> EffectInstance::happened;

bool EffectInstance::Load()
{
    // A file that failed to load is asked for again at the next call, even under the same name.
    if (file && loadedName == effect) return true;
    // Clears particles of the old file before the groups are matched with new emitters.
    Stop();
    loadedName = effect;
    file = EffectsOf(*this).File(effect);
    groups.resize(file ? file->emitters.size() : 0);
    return file != nullptr;
}

void EffectInstance::Play()
{
    Stop();
    if (!Load() || !EffectsOf(*this).Admit(*this)) return;
    playing = true;
    phases.push_back({.length = std::max<float>(file->length, shortestPhase)});
}

void EffectInstance::Stop()
{
    playing = false;
    phases.clear();
    for (ParticleGroup& group : groups) group.Clear();
}

void EffectInstance::Kick(int trigger)
{
    if (!playing || trigger <= 0) return;
    // Kicking a trigger that is still running restarts it, and endLoopTrigger also ends the main
    // phase. Living particles remain.
    std::erase_if(phases, [&](const Phase& phase) {
        return phase.trigger == trigger || (phase.trigger == 0 && trigger == endLoopTrigger);
    });
    phases.push_back({.trigger = trigger, .length = LengthOf(trigger)});
}

float EffectInstance::LengthOf(int trigger) const
{
    if (!file) return 0;
    float length = 0;
    for (const ParticleEmitter& emitter : file->emitters) {
        if (emitter.trigger == trigger)
            length = std::max(length, emitter.start + (emitter.rate > 0 ? float(emitter.duration) : 0));
    }
    for (const EffectEvent& event : file->events) {
        if (event.trigger == trigger) length = std::max<float>(length, event.time);
    }
    // RunPhase excludes the end of its stretch, so an event at 2 s needs a phase longer than 2 s;
    // the addition makes it 2.01.
    return length + shortestPhase;
}

std::size_t EffectInstance::ParticleCount() const
{
    std::size_t count = 0;
    for (const ParticleGroup& group : groups) count += group.Particles().size();
    return count;
}

void EffectInstance::OnTreeChange() { isInInterface = object.Above<UIRoot>() != nullptr; }

void EffectInstance::OnEnable()
{
    OnTreeChange();
    // The exchange clears the flag even if autoRun is off, so enabling the component again on an
    // object that stayed active doesn't restart the effect.
    if (std::exchange(awaitsAutoRun, false) && autoRun) Play();
}

void EffectInstance::OnDisable()
{
    // Switching off the component alone keeps phases and particles; only an inactive object stops
    // the effect and arms the automatic start again.
    if (object.Active()) return;
    Stop();
    awaitsAutoRun = true;
}

Mat4 EffectInstance::Place() const
{
    using enum EffectTransformType;
    const EffectTransformType type = transformType;
    if (type == Full) return transform.ToWorld();
    Quat turn = noTurn;
    if (type == IgnoreScale) turn = transform.Rotation();
    if (type == IgnoreRotationXZ || type == IgnoreRotationXZAndScale) turn = Turn({0, transform.WorldAngles().y, 0});
    // The types not named here, apart from Full, ignore the scale. Position is kept by all of
    // them.
    const Vec3 scale = type == IgnoreRotation || type == IgnoreRotationXZ ? transform.WorldScale() : Vec3(1);
    return glm::scale(glm::translate(Mat4(1), transform.Position()) * glm::mat4_cast(turn), scale);
}

void EffectInstance::AddTo(Mesh& mesh, ParticleView view) const
{
    view.place = Place();
    view.tint = color.WithAlpha(color.a * opacity);
    if (target) view.toTarget = target->Position() - transform.Position();
    for (std::size_t i = 0; i < groups.size(); ++i) AddParticles(mesh, file->emitters[i], groups[i].Particles(), view);
}

void EffectInstance::Advance(float seconds, ParticleWorld& world)
{
    seconds *= speed;
    // Written this way round, the test also turns away NaN.
    if (!(seconds > 0)) return;
    const Mat4 place = Place();
    // Goes before the phases, so this loop doesn't move particles that the phases emit below.
    for (std::size_t i = 0; i < groups.size(); ++i) groups[i].Advance(file->emitters[i], seconds, place, world);
    for (Phase& phase : phases) {
        const float from = std::exchange(phase.time, phase.time + seconds);
        RunPhase(phase.trigger, from, std::min(phase.time, phase.length), place, world);
        // When the main phase loops, the step is split at its end: with length 1, time 0.9 and a
        // step of 0.3, 0.9 to 1 runs above, then time wraps to 0.2 and 0 to 0.2 runs below.
        if (phase.trigger != 0 || !loop || phase.time < phase.length) continue;
        phase.time = std::fmod(phase.time, phase.length);
        RunPhase(0, 0, phase.time, place, world);
    }
    std::erase_if(phases, [](const Phase& phase) { return !(phase.time < phase.length); });
    // Particles may outlive the last phase; the effect plays on until they are gone, and only then
    // is the object released.
    playing = !phases.empty() || ParticleCount() > 0;
    if (!playing && autoRelease) object.GetScene().Destroy(&object);
}

void EffectInstance::RunPhase(int trigger, float from, float to, const Mat4& place, ParticleWorld& world)
{
    for (std::size_t i = 0; i < groups.size(); ++i) {
        if (file->emitters[i].trigger == trigger) groups[i].Run(file->emitters[i], from, to, place, world);
    }
    for (const EffectEvent& event : file->events) {
        // Including the start and excluding the end lets consecutive steps meet without missing or
        // repeating an event. Events are queued because Advance is iterating over phases, which
        // Kick and Stop change.
        if (event.trigger == trigger && from <= event.time && event.time < to)
            EffectsOf(*this).dueEvents.push_back({this, {file, &event}});
    }
}

} // namespace engine

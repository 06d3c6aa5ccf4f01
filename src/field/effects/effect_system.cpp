/*
 * Puts two kinds of effects behind one interface, so that callers need not know which one an
 * object uses. EffectSystem::Of reads the object's skTime component and builds either Fennix,
 * which drives particle systems together with animation clips, or Tessel, which drives a single
 * GlimraInstance. Both collect their references once, at construction, and test them before use,
 * so parts added later aren't noticed and lost ones are skipped. Each use begins with
 * RecycleInitialize, which resets state from the use before; OnFinish ends a loop, and OnDormancy
 * clears or stops what is still visible.
 */
#include "field/effects/effect_system.h"

#include "core/objects/small_components.h"
#include "field/effects/glimra.h"

#include "engine/animation/animation_player.h"
#include "engine/effects/particle_system.h"

namespace yondel {
namespace {

template <class T> std::vector<Ref<T>> RefsBelow(const SceneObject& object)
{
    const auto found = object.Below<T>(!object.Active());
    return {found.begin(), found.end()};
}

// Looping, finishing and the playing state depend on `main`, the particle system on the object
// itself, while pausing, speed and clearing reach those below it too. Without a main system the
// effect counts as neither looping nor playing.
class Fennix final : public EffectSystem {
public:
    explicit Fennix(SceneObject& object)
        : animations(RefsBelow<AnimationPlayer>(object)), particles(RefsBelow<ParticleSystem>(object)),
          main(object.Get<ParticleSystem>())
    {
    }
    void RecycleInitialize(bool, float playSpeed) override
    {
        ForParticles([](ParticleSystem& system) { system.SetEnabled(true); });
        isEnabled = true;
        SetPlaySpeed(playSpeed);
    }
    void Pause(bool pause) override
    {
        ForStates([&](AnimationPlayer&, AnimationState& state) { state.speed = pause ? 0 : 1; });
        ForParticles([&](ParticleSystem& system) {
            if (!system.object.Active()) return;
            if (pause)
                system.Pause();
            else
                system.Play();
        });
    }
    void OnDormancy() override
    {
        ForParticles([](ParticleSystem& system) { system.Clear(); });
    }
    void OnFinish() override
    {
        if (main) main->Stop();
    }
    void SetLoop(bool loop) override
    {
        if (main) main->loop = loop;
    }
    bool IsLoop() const override { return main && main->loop; }
    bool IsPlaying() const override { return main && main->Playing(); }
    bool IsEnabled(int) const override { return isEnabled; }
    void SetEnable(bool enable, int) override
    {
        // The component is touched only when the wanted state differs from the last one, and only
        // `main` is switched. The disable flag in the second parameter has no meaning here.
        if (std::exchange(isEnabled, enable) != enable && main) main->SetEnabled(enable);
    }
    void SetPlaySpeed(float playSpeed) override
    {
        ForParticles([&](ParticleSystem& system) { system.speed = playSpeed; });
        ForStates([&](AnimationPlayer&, AnimationState& state) { state.speed = playSpeed; });
    }
    void UpdateTime(float nowTime) override
    {
        ForStates([&](AnimationPlayer& player, AnimationState& state) {
            // Clips that end at or before this time are left as they are. With nowTime 2, a clip
            // of length 1.5 is skipped, while one of length 3 is set to 2 and held there by speed
            // 0.
            if (state.Length() <= nowTime) return;
            player.Play(state.name);
            state.time = nowTime;
            state.speed = 0;
        });
    }

private:
    void ForParticles(auto work)
    {
        for (const auto& system : particles)
            if (system) work(*system);
    }
    void ForStates(auto work)
    {
        for (const auto& player : animations) {
            if (!player) continue;
            for (const AnimationState& state : player->States()) work(*player, *player->State(state.name));
        }
    }

    std::vector<Ref<AnimationPlayer>> animations;
    std::vector<Ref<ParticleSystem>> particles;
    Ref<ParticleSystem> main;
    bool isEnabled = true;
};

class Tessel final : public EffectSystem {
public:
    explicit Tessel(SceneObject& object) : instance(object.FirstBelow<GlimraInstance>(!object.Active())) {}
    void RecycleInitialize(bool loop, float playSpeed) override
    {
        if (!instance) return;
        // The disable flags and the finish trigger may have been changed during the last use, so
        // they are reset before the instance plays again.
        instance->SetDisableFlags(GlimraInstance::allDisableFlags, 0);
        instance->SetEnabled(true);
        instance->loop = loop;
        instance->speed = playSpeed;
        finishTrigger = EffectInstance::endLoopTrigger;
        instance->Play();
    }
    void Pause(bool pause) override
    {
        if (!instance) return;
        if (pause)
            instance->Stop();
        else
            instance->Play();
    }
    void OnDormancy() override { Pause(true); }
    void OnFinish() override
    {
        SetLoop(false);
        // The loop is already off here, so IsFinishAction is false from now on, and callers that
        // need its answer must ask before OnFinish. Without a finish trigger there is no ending to
        // play, and the instance stops at once.
        if (finishTrigger)
            KickTrigger(*finishTrigger);
        else
            Pause(true);
    }
    void SetLoop(bool loop) override
    {
        if (instance) instance->loop = loop;
    }
    bool IsLoop() const override { return instance && instance->loop; }
    bool IsPlaying() const override { return instance && instance->Playing(); }
    bool IsEnabled(int param) const override { return instance && !instance->IsValidDisableFlags(param); }
    void SetEnable(bool enable, int param) override
    {
        if (instance) instance->SetEnable(enable, param);
    }
    void SetPlaySpeed(float playSpeed) override
    {
        if (instance) instance->speed = playSpeed;
    }
    void KickTrigger(int trigger) override
    {
        if (instance) instance->Kick(trigger);
    }
    bool HasFinishTrigger() const override { return finishTrigger.has_value(); }
    void SetFinishKickTrigger(std::optional<int> trigger) override { finishTrigger = trigger; }

private:
    Ref<GlimraInstance> instance;
    std::optional<int> finishTrigger = EffectInstance::endLoopTrigger;
};

} // namespace

std::unique_ptr<EffectSystem> EffectSystem::Of(SceneObject& object)
{
    // The type is read back after the component was added, so an object that had none gets the
    // system of skTime's default type.
    if (!object.Get<skTime>()) object.Add<skTime>().time = 10;
    const skTime::Type type = object.Get<skTime>()->type;
    if (type == skTime::BuiltinParticle) return std::make_unique<Fennix>(object);
    if (type == skTime::EffectRuntime) return std::make_unique<Tessel>(object);
    return nullptr;
}

} // namespace yondel

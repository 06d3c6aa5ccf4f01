// A frame with 200 effects of 50 particles each, without drawing, compared with the same number of particles in one
// plain array; and the reuse of an idle effect, which must not allocate.
#include "allocations.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/effects/register.h"

#include "engine/effects/effect_runtime.h"
#include "engine/platform/scripted.h"

#include <benchmark/benchmark.h>

namespace yondel {
namespace {

// Together 10,000 particles, the size of the plain array and the number that the effects are meant
// to reach.
constexpr int effects = 200, particlesEach = 50;
constexpr float frame = 1.0f / 30;

// Members are made in the order of declaration and before the constructor's body runs, so the
// scene must stay above root, which is created in it.
struct Field200 {
    Field200()
    {
        RegisterEffectComponents();
        SetAssetSource([](const std::string& path) {
            return std::make_shared<ObjectTemplate>(
                Json::Parse(R"({ "components": [ { "type": "GlimraInstance", "effect": "fountain" } ] })"), path);
        });
        scene.Service<EffectRuntime>().Initialize([](const std::string&) {
            auto file = std::make_shared<TextAsset>();
            file->text = R"({ "emitters": [ { "rate": 50, "outward": [1, 2], "gravity": [0, -4, 0], "spin": 90 } ] })";
            return file;
        });
        // The ids repeat after 20, so ten effects share each id.
        for (int i = 0; i < effects; ++i)
            root.CreateEffectToController({.id = 1 + i % 20, .loop = true, .pos = Vec3(i)});
        // Sixty frames of 1/30 s let the emitters run for two seconds before anything is measured.
        scene.Frames(60, frame);
    }
    ScriptedPlatform platform;
    Scene scene;
    EffectRootController& root = scene.Create("EffectRoot").Add<EffectRootController>();
};

void PlainParticles(benchmark::State& state)
{
    std::vector<Particle> particles(effects * particlesEach);
    for (auto _ : state) {
        for (Particle& particle : particles) {
            particle.age += particle.ageing * frame;
            // The same pull of 4 downwards as in the emitter's text above, so both sides do
            // comparable arithmetic.
            particle.velocity.y -= 4 * frame;
            particle.position += particle.velocity * frame;
        }
        // Makes the compiler treat the array as read, or it could drop the writes.
        benchmark::ClobberMemory();
    }
}
BENCHMARK(PlainParticles)->Unit(benchmark::kMicrosecond);

void Frame(benchmark::State& state)
{
    Field200 field;
    for (auto _ : state) field.scene.Frame(frame);
    for (const EffectInstance* effect : field.scene.All<EffectInstance>())
        state.counters["particles"] += static_cast<double>(effect->ParticleCount());
}
BENCHMARK(Frame)->Unit(benchmark::kMicrosecond);

void FramesWithReuse(benchmark::State& state)
{
    Field200 field;
    const Ref<EffectController> effect = field.scene.All<EffectController>().front();
    // One round puts the effect to sleep and asks for the same id again. The frame after each
    // request lets it take effect before the next.
    const auto sleepAndWake = [&] {
        effect->RequestForceDormancy();
        field.scene.Frame(frame);
        field.root.CreateEffectToController({.id = effect->EffectId, .loop = true});
        field.scene.Frame(frame);
    };
    // Thirty rounds go first, so that memory which is allocated once and then kept does not count.
    for (int i = 0; i < 30; ++i) sleepAndWake();
    const std::size_t before = allocations;
    for (auto _ : state) sleepAndWake();
    // The difference is taken before the counter is set, since adding a counter allocates too. It
    // is the total of all passes.
    const std::size_t made = allocations - before;
    state.counters["allocations"] = static_cast<double>(made);
}
BENCHMARK(FramesWithReuse)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace yondel

BENCHMARK_MAIN();

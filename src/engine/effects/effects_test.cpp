/*
 * Runs effects and particle systems in a scene with fixed frames and checks their lifetimes,
 * limits, collisions and drawn pixels. The name of an effect's file doubles as its JSON content,
 * so a test can state its effect on the spot. The fixture swaps in default limits and puts the
 * previous ones back, because they are global.
 */
#include "engine/effect_limits.h"
#include "engine/effects/effect_instance.h"
#include "engine/effects/effect_runtime.h"
#include "engine/effects/particle_system.h"

#include "engine/camera.h"
#include "engine/graphics/display.h"
#include "engine/graphics/drawing.h"
#include "engine/screen.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class Effects : public testing::Test, public Tracked {
protected:
    Effects()
    {
        runtime.Initialize([this](const std::string& name) -> std::shared_ptr<TextAsset> {
            ++reads;
            if (name == "missing") return nullptr;
            auto file = std::make_shared<TextAsset>();
            file->text = name;
            return file;
        });
    }
    ~Effects() override { effectLimits = limitsBefore; }
    /// `file` is both the name of the effect's file and its content.
    EffectInstance& Play(const char* file, bool loop = false)
    {
        SceneObject& object = scene.Create("effect");
        // The object stays inactive while the fields are set, since activating it is what starts
        // the effect.
        object.SetActive(false);
        auto& effect = object.Add<EffectInstance>();
        effect.effect = file;
        effect.loop = loop;
        object.SetActive(true);
        return effect;
    }
    // Steps of 1/64 are exact in binary, so the clocks gather no rounding errors. Times are
    // rounded to whole frames: 0.1 gives 6.
    void Pass(float seconds) { scene.Frames(static_cast<int>(std::lround(seconds * 64)), 1.0f / 64); }

    const EffectLimits limitsBefore = std::exchange(effectLimits, {});
    Scene scene;
    EffectRuntime& runtime = scene.Service<EffectRuntime>();
    int reads = 0;
};

constexpr const char* fountain =
    R"({ "length": 1, "events": [ { "time": 0.5, "kind": "se", "IntParam1": 7 } ], "emitters": [
    { "burst": 3, "rate": 16, "life": [0.5, 0.5] }, { "trigger": 1, "burst": 100, "life": [1, 1] } ] })";

TEST_F(Effects, AnEffectEndsWithItsLastParticleAndALoopingOneWhenItsEndIsTriggered)
{
    int sounds = 0;
    EffectInstance::happened.Add(*this, [&](const auto& happening) { sounds += happening.event.IntParam1 == 7; });
    EffectInstance &once = Play(fountain), &fast = Play(fountain), &looping = Play(fountain, true);
    fast.speed = 2;
    Pass(0.25f);
    // The burst gives 3 and the rate 16 * 0.25 = 4; none has reached its life of 0.5 yet.
    EXPECT_EQ(once.ParticleCount(), 7u);
    Pass(1);
    // At 1.25 seconds the last particles of this effect are still alive, while the fast one has
    // reached 2.5 on its own clock.
    EXPECT_TRUE(once.Playing());
    EXPECT_FALSE(fast.Playing());
    Pass(2);
    EXPECT_FALSE(once.Playing());
    // The looping effect has passed 0.5, 1.5 and 2.5 by now, so its event came three times.
    EXPECT_EQ(sounds, 1 + 1 + 3);

    looping.Kick(1);
    Pass(0.75f);
    // The particles of the main phase have died since the kick, which leaves the burst of trigger
    // 1.
    EXPECT_EQ(looping.ParticleCount(), 100u);
    Pass(0.5f);
    EXPECT_FALSE(looping.Playing());
    EXPECT_EQ(sounds, 5);
    EXPECT_EQ(reads, 1);
}

TEST_F(Effects, AnEffectRunsToItsEndEvenWhileDisabledAndRestartsWhenItsObjectIsActivated)
{
    EffectInstance &hidden = Play(fountain), &parked = Play(fountain, true);
    hidden.SetEnabled(false);
    parked.SetEnabled(false);
    // The component is already disabled and gets no OnDisable from this, so the runtime has to
    // stop it in its next Advance.
    parked.object.SetActive(false);
    Pass(2);
    EXPECT_FALSE(hidden.Playing());
    EXPECT_FALSE(parked.Playing());
    hidden.SetEnabled(true);
    parked.SetEnabled(true);
    parked.object.SetActive(true);
    EXPECT_FALSE(hidden.Playing());
    EXPECT_TRUE(parked.Playing());
}

TEST_F(Effects, UnreadableEffectsDontPlayAndTheNumbersOfEffectsAndParticlesAreLimited)
{
    for (const char* file : {"missing", "{ cut short"}) EXPECT_FALSE(Play(file).Playing()) << file;
    EffectInstance& flood =
        Play(R"({ "length": -1, "emitters": [ { "burst": 2000000000, "rate": 1e30, "life": [9, 9] } ] })", true);
    Pass(0.1f);
    EXPECT_EQ(flood.ParticleCount(), ParticleGroup::mostParticles);

    effectLimits.maxInstances = 1;
    EXPECT_FALSE(Play(fountain).Playing());
    flood.Stop();
    // No frame passes after Stop, so Admit itself must free the place of the stopped effect.
    EXPECT_TRUE(Play(fountain).Playing());
}

TEST_F(Effects, AParticleSystemCanBePausedAndStoppedAndItsParticlesBounceOffTheGround)
{
    runtime.world.collisionCheck = [](EffectCollision& ray) {
        ray.HitNormal = upAxis;
        return ray.RayEnd.y < -1;
    };
    auto& system = scene.Create("rain").Add<ParticleSystem>();
    system.emitter.rate = 8;
    system.emitter.velocity = Vec3(0, -10, 0);
    system.emitter.bounces = true;
    system.loop = true;
    Pass(2.5f);
    ASSERT_EQ(system.Particles().size(), 8u);
    // A step that would end below -1 is undone by the bounce, so no particle is found there.
    for (const Particle& particle : system.Particles()) EXPECT_GE(particle.position.y, -1);

    system.Pause();
    Pass(3);
    EXPECT_FALSE(system.Playing());
    system.Play();
    system.Stop();
    // Stop ends the emission, but the particles that still live count as playing.
    EXPECT_TRUE(system.Playing());
    Pass(1.1f);
    EXPECT_FALSE(system.Playing());
    system.Emit(2);
    EXPECT_EQ(system.Particles().size(), 2u);
}

TEST_F(Effects, ACameraDrawsOnlyTheEffectsOnItsLayers)
{
    const auto display = OpenPicture(64, 64);
    const Vec2 screenBefore = ScreenSize();
    SetScreenSize({64, 64});
    Drawing& drawing = scene.Service<Drawing>();
    drawing.SetDisplay(display.get());
    auto& camera = scene.Create("camera").Add<Camera>();
    camera.transform.SetPosition({0, 0, -5});
    camera.orthographic = true;
    camera.orthographicSize = 4;
    camera.layers = 1u;
    camera.afterDraw.Add(*this, [&] { runtime.Render(camera, std::array{EffectInstance::defaultDrawLayer}); });
    const auto redAt = [&](int x) {
        scene.Frames(1);
        // The 64 pixels show 8 units, so a unit is 8 pixels wide and x = 0 lies at column 32.
        return drawing.Capture().At(32 + x * 8, 32).r;
    };

    // Without the zero fades, a newborn particle could be too faint to measure, and the long life
    // keeps it for all the frames below.
    EffectInstance& beam = Play(R"({ "emitters": [ { "burst": 1, "life": [99, 99], "fade": [0, 0], "look": "Band",
        "facing": "Beam", "size": [2, 2] } ] })");
    beam.target = &scene.Create("target").transform;
    beam.target->SetPosition({3, 0, 0});
    EXPECT_GT(redAt(2), 0.9f);
    EXPECT_EQ(redAt(-2), 0);
    beam.target->SetPosition({-3, 0, 0});
    beam.opacity = 0.5f;
    EXPECT_NEAR(redAt(-2), 0.5f, 0.05f);
    beam.drawLayer = 4;
    EXPECT_EQ(redAt(-2), 0);
    beam.drawLayer = 3;
    // Layer 1 is bit 2 of the mask, and the camera shows bit 1 alone.
    beam.object.layer = 1;
    EXPECT_EQ(redAt(-2), 0);
    // The scene outlives the local `display`, so its pointer must be taken out before the test
    // returns.
    drawing.SetDisplay(nullptr);
    SetScreenSize(screenBefore);
}

} // namespace
} // namespace engine

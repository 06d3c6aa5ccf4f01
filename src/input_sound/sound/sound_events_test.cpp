/*
 * Checks that sounds follow their scene objects: a delayed generator, the animation events of a
 * model, and an area that switches the mixer's snapshot. Each test creates objects in the scene,
 * lets time pass and measures what is heard.
 */
#include "engine/physics/physics.h"
#include "input_sound/sound/sound_events.h"
#include "input_sound/sound/sound_stage.h"

namespace yondel {
namespace {

TEST_F(SoundTest, SoundGeneratorsPlayWhileTheirObjectIsActive)
{
    SceneObject& place = scene.Create("place");
    auto& generator = place.Add<SEGenerator>();
    generator.id = 10000;
    generator.delayTime = 0.5f;
    generator.isLoop = true;
    Pass(0.4f);
    EXPECT_FALSE(heard.Hears(effect));
    Pass(2);
    EXPECT_TRUE(heard.Hears(effect));
    place.SetActive(false);
    Pass(0.1f);
    EXPECT_FALSE(heard.Hears(effect)) << "without a fade";
    // Activating again restarts the delay, so the effect comes after 0.5 s and is heard at 0.7 s.
    place.SetActive(true);
    Pass(0.7f);
    EXPECT_TRUE(heard.Hears(effect));
}

TEST_F(SoundTest, AnimationEventsPlaySoundsAndThePreviousMusicReturnsWhenTheModelIsDeactivated)
{
    SoundManager::PlayBGM(3);
    SceneObject& model = scene.Create("model");
    model.Add<SoundAnimationEventReceiver>();
    model.Send("PlayBGM", 5);
    model.Send("PlaySE", std::string("100000,0.8,1.0"));
    // Has two parts in place of three, so PlaySE ignores it.
    model.Send("PlaySE", std::string("100100,loud"));
    Pass(0.4f);
    EXPECT_TRUE(heard.Hears(Music(5)));
    EXPECT_TRUE(heard.Hears(effect));
    model.Send("FadeOutSE", std::string("100000"));
    model.Send("PauseBGM");
    Pass(0.5f);
    // The full master volume is -4 dB, a factor of 0.63; 0.8 is the requested volume, and after
    // 0.5 s half of the fade is left.
    EXPECT_NEAR(Level(effect), 0.298f * 0.63f * 0.8f / 2, 0.02f);
    EXPECT_FALSE(heard.Hears(Music(5)));
    model.SetActive(false);
    Pass(0.5f);
    EXPECT_TRUE(heard.Hears(Music(3)));
}

TEST_F(SoundTest, AnAreasMixerSettingsApplyWhenThePlayerEntersIt)
{
    SoundManager::PlayBGM(1);
    SceneObject& cave = scene.Create("cave");
    cave.Add<BoxCollider>().contactOnly = true;
    auto& control = cave.Add<AudioMixerSnapshotControl>();
    control.changeSnapshotName = "Finish";
    SceneObject& bird = scene.Create("bird");
    bird.Add<SphereCollider>();
    Pass(1);
    const float full = Level(Music(1));
    // The bird already touches the cave, so it must leave and return to make a new contact with
    // its tag.
    bird.tag = "Player";
    bird.transform.SetPosition({50, 0, 0});
    Pass(0.2f);
    bird.transform.SetPosition({0, 0, 0});
    Pass(1.3f);
    EXPECT_NEAR(Level(Music(1)), full * 0.2f, full / 50);
}

} // namespace
} // namespace yondel

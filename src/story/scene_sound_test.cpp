/*
 * Tests the sound of cutscenes and event scenes by listening to the output: each test plays
 * something, lets time pass and checks which frequencies can be heard. The first drives a cutscene
 * player built from a template, and the other two feed script commands straight to an event scene
 * system.
 */
#include "field/field_scene.h"
#include "input_sound/sound/sound_stage.h"
#include "story/cutscene_manager.h"
#include "story/cutscenes/cutscene_player.h"
#include "story/event_scene_manager.h"
#include "story/event_scenes/event_scene_system.h"

namespace yondel {
namespace {

struct SceneSoundTest : SoundTest {
    // A level of 0.01 or less counts as silence, so a sound that fades out needs time to pass
    // before it is checked.
    bool Hears(float hertz) const { return Level(hertz) > 0.01f; }
};

TEST_F(SceneSoundTest, ACutscenePlaysSoundsAtTheirFramesAndASkipDropsLaterOnes)
{
    RegisterCutscenes();
    // The music of frame 300 stands before that of frame 0, so the order of the list can't be what
    // decides the playing order.
    const auto cutscene = ObjectTemplate::Parse(R"({ "components": [ { "type": "CutscenePlayer" },
        { "type": "CutsceneActor", "TrackDatas": [ { "ClipDatas": [
            { "ClipType": "PlayBGM", "BeginFrame": 300, "Settings": { "TableId": 2 } },
            { "ClipType": "PlayBGM", "BeginFrame": 0, "Settings": { "TableId": 1 } },
            { "ClipType": "Sound", "BeginFrame": 0, "Settings": { "Clip": { "asset": "3000 1" } } },
            { "ClipType": "PlaySE", "BeginFrame": 0, "Settings": { "TableId": 100100 } },
            { "ClipType": "PlaySE", "BeginFrame": 30, "EndFrame": 500,
              "Settings": { "TableId": 100000, "Loop": true, "FadeTime": 0.2 } } ] } ] } ] })",
        "test");
    auto& player = *scene.Make(*cutscene).Get<CutscenePlayer>();
    EXPECT_EQ(player.GetPreloadFileList().size(), 2u);
    CutscenePlayer::PlayerStatus = CutscenePlayer::ePlayerStatus::PlayingMode_Play;
    // This ends before frame 30, where the looping effect begins.
    Pass(0.4f);
    EXPECT_TRUE(Hears(Music(1)) && Hears(voice) && Hears(otherEffect) && !Hears(effect));
    Pass(2);
    EXPECT_TRUE(Hears(effect) && !Hears(voice) && !Hears(otherEffect));
    player.OnRequestSkip();
    // Longer than the loop's FadeTime of 0.2, so the effect must have faded out by the check.
    Pass(0.6f);
    EXPECT_TRUE(Hears(Music(1)) && !Hears(effect) && !player.IsPlaying);
}

TEST_F(SceneSoundTest, EventSceneScriptsControlMusicEffectsAndVoices)
{
    // The rows build on each other in one system: UnPauseBgm is heard only because the rows before
    // it started Music(2) and paused it.
    const struct {
        const char *key, *value;
        float hertz;
        bool isHeard;
    } items[] = {{"PlayBgm", "0,,1,1,0", Music(1), true}, {"PlayBgm", "0,,2,1,1", Music(2), true},
        {"PauseBgm", "0,,0.1", Music(2), false}, {"UnPauseBgm", "0,,0", Music(2), true},
        {"PlaySe", "0,,100000,1,1,0,0,0", effect, true}, {"PlayVoice", "0,,50,1", voice, true}};
    EventSceneSystem& system = EventSceneSystem::Create();
    for (const auto& [key, value, hertz, isHeard] : items) {
        EventSceneSystem::Command::Read(system, key, value)->Update(0);
        Pass(0.6f);
        EXPECT_EQ(Hears(hertz), isHeard) << key;
    }
}

TEST_F(SceneSoundTest, MusicPausedByAnEventSceneResumesWhenTheSceneIsCutShort)
{
    scene.Create("field").Add<FieldScene>().SetEnabled(false);
    EventSceneManager manager;
    EventSceneSystem& system = *(manager.EventSystem = &EventSceneSystem::Create());
    system.PlayingEventCode = 1;
    for (const auto& [key, value] : {std::pair("PlayBgm", "0,,1,1,0"), {"PauseBgm", "0,,0.1"}}) {
        EventSceneSystem::Command::Read(system, key, value)->Update(0);
        Pass(0.6f);
    }
    EXPECT_FALSE(Hears(Music(1)));
    // No UnPauseBgm command has run, so the music can return only through the manager's own
    // clean-up.
    manager.CutShort();
    Pass(0.6f);
    EXPECT_TRUE(Hears(Music(1)));
}

} // namespace
} // namespace yondel

/*
 * Runs the sound manager in a test scene and lets time pass between requests and measurements. A
 * started sound is heard only after a Pass, because it has to load first, so calls that follow
 * each other directly test what happens during loading. Levels are compared with one measured
 * earlier in the same test or with the product of the volumes involved.
 */
#include "input_sound/sound/se_controller.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_stage.h"
#include "input_sound/sound/sound_util.h"

#include "engine/platform/platform.h"

namespace yondel {
namespace {

TEST_F(SoundTest, MusicCrossFades)
{
    SoundManager::PlayBGM(1);
    Pass(0.5f);
    const float full = Level(Music(1));
    EXPECT_GT(full, 0.1f);

    // The old music fades for 2 s and 1 s of silence follows, so the new one starts at 3 s, is
    // halfway through its fade-in at 4 s and complete at 5 s.
    SoundManager::PlayCrossFadeBGM(2, 1, 2, 1, 2);
    Pass(1);
    EXPECT_NEAR(Level(Music(1)), full / 2, full / 10) << "halfway through the fade-out";
    EXPECT_FALSE(heard.Hears(Music(2)));
    Pass(3);
    EXPECT_FALSE(heard.Hears(Music(1)));
    EXPECT_NEAR(Level(Music(2)), full / 2, full / 10) << "halfway through the fade-in";
    Pass(2);
    EXPECT_NEAR(Level(Music(2)), full, full / 20);
    EXPECT_EQ(sound.BgmRoot().Count(), 1) << "the old music was destroyed";
}

TEST_F(SoundTest, InterruptedMusicContinuesWhereItWas)
{
    SoundManager::PlayBGM(1);
    Pass(5);
    SoundManager::PlayStateBGM(2);
    Pass(3);
    EXPECT_FALSE(heard.Hears(Music(1)));
    SoundManager::PlayBGM(1);
    Pass(0.5f);
    const auto* source = sound.BgmRoot().Child(0).object.Get<AudioSource>();
    // About 5 s were played before the interruption. The 3 s of other music don't count, or the
    // position would be near 8.5 s.
    EXPECT_NEAR(source->PlaybackSeconds(), 5.2f, 0.3f) << "continues where it was interrupted";
    SoundManager::StopBGM(true);
    Pass(1);
    SoundManager::PlayBGM(1);
    Pass(0.5f);
    // The stop stored no position and the one from PlayStateBGM is used up, so the music starts at
    // 0 and can't have passed 0.5 s.
    EXPECT_LT(sound.BgmRoot().Child(0).object.Get<AudioSource>()->PlaybackSeconds(), 0.6f)
        << "interrupted music continues only once";
}

TEST_F(SoundTest, TheLatestMusicRequestWins)
{
    // No time passes between these three requests, so none of them has loaded when the next one
    // comes.
    SoundManager::PlayBGM(1);
    SoundManager::PlayBGM(77); // This music has no file, but the next request comes before the game knows that.
    SoundManager::PlayBGM(2);
    Pass(1);
    EXPECT_FALSE(heard.Hears(Music(1)));
    EXPECT_TRUE(heard.Hears(Music(2)));

    SoundManager::PlayBGM(3);
    // The stop also withdraws the request for 3; otherwise that music would start as soon as it
    // has loaded.
    SoundManager::StopBGM(false);
    Pass(1);
    EXPECT_FALSE(heard.Hears(Music(2)));
    EXPECT_FALSE(heard.Hears(Music(3))) << "stopped while it was loading";
    SoundManager::PlayBGM(3);
    Pass(1);
    EXPECT_TRUE(heard.Hears(Music(3)));
    SoundManager::PlayBGM(77);
    Pass(1);
    EXPECT_FALSE(sound._IsPlayingBGM());
}

TEST_F(SoundTest, VolumeSettingsApplyDuringFades)
{
    SoundManager::PlayBGM(1, 0.5f);
    Pass(0.5f);
    const float full = Level(Music(1));
    SoundManager::PauseBGM(true, 1);
    Pass(0.5f);
    // Mutes halfway through the pause's fade. Unmuting must not bring the music back or keep the
    // pause from completing.
    sound.SetMuteAtTemporary(true);
    Pass(0.1f);
    EXPECT_FALSE(heard.Hears(Music(1)));
    sound.SetMuteAtTemporary(false);
    Pass(1);
    sound.SetBgmVolumeRate(0.5f);
    Pass(0.1f);
    EXPECT_FALSE(heard.Hears(Music(1))) << "paused until it is resumed";
    SoundManager::UnPauseBGM(true);
    Pass(0.5f);
    // Half of the one second fade-in times half of the volume setting gives a quarter. When the
    // fade is over, the half of the setting remains.
    EXPECT_NEAR(Level(Music(1)), full / 4, full / 20);
    Pass(1);
    EXPECT_NEAR(Level(Music(1)), full / 2, full / 20);
}

TEST_F(SoundTest, TheGameIsMutedInTheBackgroundIfThePlayerWants)
{
    SoundManager::PlayBGM(1);
    Pass(0.5f);
    for (const bool wanted : {false, true}) {
        Config::GetGameConfig().IsPcFocusSoundMute = wanted;
        scene.Focus(false);
        Pass(0.1f);
        EXPECT_EQ(heard.Hears(Music(1)), !wanted);
        scene.Focus(true);
        Pass(0.1f);
        EXPECT_TRUE(heard.Hears(Music(1)));
    }
}

TEST_F(SoundTest, EffectsOfTheTimeInTheBackgroundAreNotHeardAllAtOnceAfterwards)
{
    SoundManager::PlayBGM(1);
    Pass(0.5f);
    Platform::Current().Pause(true);
    // Requests one effect per second while the platform is paused. If they were kept, they would
    // all come due together afterwards.
    for (int second = 0; second < 20; ++second) {
        SoundManager::OneShotSE(100000);
        Pass(1);
    }
    Platform::Current().Pause(false);
    Pass(0.1f);
    EXPECT_FALSE(heard.Hears(effect));
    EXPECT_TRUE(heard.Hears(Music(1)));
}

TEST_F(SoundTest, MusicChangesOnTheBeat)
{
    // At 120 bpm a measure of 4 beats lasts 2 s, so 10 s are 5 measures. One more for the
    // adjustment makes 6, which last 16 s at 90 bpm. A tempo of 0 gives no result.
    EXPECT_FLOAT_EQ(*SoundUtil::CrossFadeSeekTime(120, 90, 1, 10), 16);
    EXPECT_FALSE(SoundUtil::CrossFadeSeekTime(0, 90, 1, 10));

    MasterBuilder master;
    master.Set(&YondelDatabasePartial::SoundSyncFadeTable,
        {{"0001-0002",
            {.fromId = 1, .fromBpm = 120, .toId = 2, .toBpm = 60, .syncAdjustMeasure = 1, .fadeSecond = 2}}});
    UseMaster(master);
    SoundManager::PlayBGM(1);
    Pass(4.2f); // about 2 measures
    SoundManager::PlayBGM(2);
    Pass(1.1f);
    EXPECT_TRUE(heard.Hears(Music(1)));
    EXPECT_TRUE(heard.Hears(Music(2))) << "without a pause between them";
    const auto* next = sound.BgmRoot().Child(1).object.Get<AudioSource>();
    // Measures of music 2 last 4 s: the 2 that have passed and 1 of adjustment make 12 s, plus
    // about 1 s since the change.
    EXPECT_NEAR(next->PlaybackSeconds(), 2 * 4 + 4 + 1, 0.4f);
}

TEST_F(SoundTest, TheSoundTableSetsHowEachEffectIsPlayed)
{
    MasterBuilder master;
    // The outer key 1 is SoundSourceType::SE. Selected has no row and gets row 0, which moves it
    // to the left; 100002 has a row of its own and takes nothing from row 0.
    master.Set(&YondelDatabase::SoundTable, {{1, master.Entries<std::uint32_t, SoundTableData>({
                                                     {0, {.stereoPan = -1.0f}},
                                                     {100002, {.mixerGroup = "Master",
                                                                  .priority = 7,
                                                                  .randomVolumeMin = 0.5f,
                                                                  .randomVolumeMax = 0.5f,
                                                                  .spatialBlend = 1.0f,
                                                                  .volumeRolloff = 1,
                                                                  .maxDistance = 30.0f}},
                                                 })}});
    UseMaster(master);
    SEController* player = nullptr;
    sound.DirectSE(Sound::SEID::Selected, 1, 1, false, Vec3(0), SoundManager::SoundKind::None,
        [&](SEController* made) { player = made; });
    Pass(0.2f);
    EXPECT_GT(heard.At(effect).left, 0.1f);
    EXPECT_LT(heard.At(effect).right, 0.01f) << "the default row applies";
    sound.StopAllSe();
    sound.DirectSE(
        100002, 1, 1, false, Vec3(0), SoundManager::SoundKind::None, [&](SEController* made) { player = made; });
    Pass(0.2f);
    const AudioSource& source = *player->Source();
    EXPECT_EQ(source.priority, 7);
    EXPECT_EQ(source.rolloff, Rolloff::Linear);
    EXPECT_EQ(source.maxDistance, 30);
    // The factor 0.63 is the -4 dB of the full master volume, and the half comes from the equal
    // random bounds of 0.5.
    EXPECT_NEAR(Level(effect), 0.298f * 0.63f / 2, 0.01f);
}

TEST_F(SoundTest, AtMostTwoEqualEffectsStartPerFrame)
{
    sound.DirectSE(Sound::SEID::Selected, 1, 1, false, Vec3(0));
    Pass(0.2f);
    const float once = Level(effect);
    ASSERT_GT(once, 0.1f);
    // Lets the first effect end, so that its player is idle and can be reused by the requests
    // below.
    Pass(1.5f);
    for (int i = 0; i < 4; ++i) SoundManager::OneShotSE(Sound::SEID::Selected);
    SoundManager::OneShotSE(Sound::SEID::Decided);
    Pass(0.2f);
    EXPECT_GT(Level(effect), 0.1f);
    EXPECT_NEAR(Level(otherEffect), once, once / 10);
    EXPECT_EQ(sound.GetAllActiveSe().size(), 3u) << "two of the four equal effects, and the other one";
    Pass(1.2f);
    EXPECT_TRUE(sound.GetAllActiveSe().empty());

    // An SEController that plays nothing is kept for half a minute, to be reused for the same id.
    EXPECT_EQ(sound.SeRoot().Count(), 3);
    // One of the equal effects took over the player of the first DirectSE, which is why there are
    // 3 players and not 4. They have been idle for over 20 s after this step and for over 40 s
    // after the next.
    Pass(20);
    EXPECT_EQ(sound.SeRoot().Count(), 3);
    Pass(21);
    EXPECT_EQ(sound.SeRoot().Count(), 0);
}

TEST_F(SoundTest, InaudibleEffectsAreDropped)
{
    scene.Create("camera").Add<AudioListener>();
    struct Case {
        const char* what;
        float distance, volume;
        bool enableListener, heard;
        float rate = 1, invalidDistance = 40;
    };
    // The cases lie just on either side of a limit: 39 and 41 around the distance 40, then 0.0049
    // and 0.0051 around the volume 0.005. The last one has a volume setting of 0.004, also below
    // 0.005.
    const Case cases[] = {
        {"near", 39, 1, true, true},
        {"too far", 41, 1, true, false},
        {"too far, but without the distance test", 41, 1, false, true},
        {"far with the long limit", 41, 1, true, true, 1, 80},
        {"too soft", 0, 0.0049f, false, false},
        {"soft", 0, 0.0051f, false, true},
        {"switched off", 0, 1, false, false, 0.004f},
    };
    for (const Case& c : cases) {
        sound.SetSeVolumeRate(c.rate);
        Config::GetGameConfig().SoundInvalidDistance = c.invalidDistance;
        SoundManager::OneShotSE(Sound::SEID::Selected, {c.distance, 0, 0}, "", c.volume, 1, c.enableListener);
        Pass(0.1f);
        EXPECT_EQ(!sound.GetAllActiveSe().empty(), c.heard) << c.what;
        // Otherwise an effect of this case would count as heard in the next one.
        sound.StopAllSe();
    }
}

TEST_F(SoundTest, LoopingEffectsPlayAtTheirObjectAndFadeOutWhenItIsDeactivated)
{
    SceneObject& parent = scene.Create("parent");
    parent.transform.SetPosition({100, 0, 0});
    SceneObject& fire = scene.Create("fire", &parent.transform);
    fire.transform.SetLocalPosition({5, 0, 0});
    SEController* player = nullptr;
    SoundManager::LoopSE(Sound::SEID::Selected, fire, 1, 1, false, SoundManager::SoundKind::None,
        [&](SEController* made) { player = made; });
    Pass(3);
    ASSERT_TRUE(player);
    EXPECT_EQ(player->transform.Position(), Vec3(105, 0, 0));
    const float full = Level(effect);
    EXPECT_GT(full, 0.1f) << "a loop plays longer than its file";

    sound.SetMuteAtConfig(true);
    Pass(0.1f);
    EXPECT_FALSE(heard.Hears(effect));
    // A loop requested during a mute must still start, because it may outlast the mute.
    SoundManager::LoopSE(Sound::SEID::Decided, fire);
    Pass(0.1f);
    sound.SetMuteAtConfig(false);
    Pass(0.1f);
    EXPECT_TRUE(heard.Hears(effect));
    EXPECT_TRUE(heard.Hears(otherEffect)) << "requested while muted";

    // IsLinkToHide is not set here, so the loops fade, while that of an SEGenerator ends without a
    // fade.
    fire.SetActive(false);
    Pass(0.5f);
    EXPECT_NEAR(Level(effect), full / 2, full / 8) << "fades out over a second";
    Pass(0.6f);
    EXPECT_FALSE(heard.Hears(effect));
    EXPECT_TRUE(sound.GetAllActiveSe().empty());
}

TEST_F(SoundTest, OnlyTheNearestLoopingEffectsAreAudible)
{
    auto& ears = scene.Create("camera").Add<AudioListener>();
    std::vector<SEController*> players;
    for (int i = 0; i < 8; ++i) {
        SceneObject& torch = scene.Create("torch");
        torch.transform.SetPosition({10.0f * static_cast<float>(i), 0, 0});
        SoundManager::LoopSE(Sound::SEID::Selected, torch, 1, 1, false, SoundManager::SoundKind::Environmental,
            [&](SEController* player) {
                player->Source()->priority = 256;
                players.push_back(player);
            });
    }
    const auto audible = [&] {
        std::string which;
        for (const SEController* player : players) which += player->Source()->Enabled() ? '+' : '-';
        return which;
    };
    // Six loops may sound. From x = 0 the nearest are the torches at 0 to 50, from x = 70 those at
    // 20 to 70.
    Pass(0.2f);
    EXPECT_EQ(audible(), "++++++--");
    ears.transform.SetPosition({70, 0, 0});
    Pass(0.1f);
    EXPECT_EQ(audible(), "--++++++");
    // Leaves idle players behind, and those of the first two torches have disabled sources. The
    // two requests below are the most that one frame plays of an id.
    sound.StopAllSe();
    Pass(0.1f);
    SoundManager::OneShotSE(Sound::SEID::Selected);
    SoundManager::OneShotSE(Sound::SEID::Selected);
    Pass(0.2f);
    EXPECT_TRUE(heard.Hears(effect)) << "a player that was disabled as a distant loop is enabled when reused";
    for (const auto& playing : sound.GetAllActiveSe()) EXPECT_TRUE(playing->object.Get<AudioSource>()->Enabled());
}

TEST_F(SoundTest, VoicesReportTheirEndOnce)
{
    std::string ended;
    // Writes the id, and a plus if the speaker exists, so `ended` shows the order and number of
    // the reports.
    const auto finish = [&](SceneObject* speaker, int id) { ended += std::to_string(id) + (speaker ? "+ " : " "); };
    SceneObject& speaker = scene.Create("speaker");
    speaker.transform.SetPosition({3, 0, 0});
    sound.DirectSE(Sound::SEID::Selected, 1, 1, false, Vec3(0));
    sound.PlayVoice(50, 1, &speaker, finish);
    EXPECT_FALSE(sound.IsPlaying(50));
    Pass(0.2f);
    EXPECT_TRUE(sound.IsPlaying(50));
    EXPECT_NEAR(Level(voice), Level(effect) / 2, 0.02f) << "voices play at half volume";
    sound.StopVoice(50);
    // StopVoice reports at once, without a Pass.
    EXPECT_EQ(ended, "50+ ");
    sound.PlayVoice(50, 1, nullptr, finish);
    Pass(0.2f);
    EXPECT_EQ(sound.VoiceRoot().Count(), 1) << "the same object is reused";
    EXPECT_TRUE(heard.Hears(voice));
    Pass(11);
    EXPECT_EQ(ended, "50+ 50 ") << "ended by itself";
    EXPECT_EQ(sound.VoiceRoot().Count(), 0);

    ended.clear();
    sound.PlayVoice(60, 1, nullptr, finish);
    sound.StopVoice(60);
    sound.PlayVoice(990, 1, nullptr, finish); // has no file
    Pass(0.2f);
    EXPECT_FALSE(heard.Hears(otherVoice)) << "stopped while it was loading";
    sound.SetVoiceVolumeRate(0);
    sound.PlayVoice(50, 1, nullptr, finish);
    // The inaudible voice has not reported yet, as its callback doesn't run inside PlayVoice.
    EXPECT_EQ(ended, "60 990 ");
    Pass(0.2f);
    EXPECT_EQ(ended, "60 990 50 ") << "a voice that can't be heard still reports its end";
    Pass(11);
    EXPECT_EQ(ended, "60 990 50 ");
}

TEST_F(SoundTest, MixerSnapshotsAndMutingChangeTheVolume)
{
    SoundManager::PlayBGM(1);
    Pass(0.5f);
    const float full = Level(Music(1));
    SoundManager::ChangeMixerSnapshot("Finish", 0.1f);
    // Must change nothing, and must not disturb the name that ChangeBackMixerSnapshot returns to.
    SoundManager::ChangeMixerSnapshot("Unknown", 0.1f);
    Pass(0.3f);
    EXPECT_NEAR(Level(Music(1)), full * 0.2f, full / 50);
    SoundManager::ChangeBackMixerSnapshot(0.1f);
    Pass(0.3f);
    EXPECT_NEAR(Level(Music(1)), full, full / 20);
    // Going back twice returns to "Finish", as the two snapshots swap.
    SoundManager::ChangeBackMixerSnapshot(0.1f);
    Pass(0.3f);
    EXPECT_NEAR(Level(Music(1)), full * 0.2f, full / 50);
    SoundManager::ChangeMixerSnapshot("Default", 0);

    sound.Mute();
    sound.Mute();
    // Arrives during Mute, so the game stays silent and Unmute uses the new level.
    sound.SetMasterVolumeRate(0.5f);
    Pass(0.2f);
    EXPECT_FALSE(heard.Hears(Music(1)));
    sound.Unmute();
    Pass(0.2f);
    // -42 dB is 38 dB below -4 dB, and 10 to the power of -38/20 is 0.0126.
    EXPECT_NEAR(Level(Music(1)), full * 0.0126f, full * 0.002f) << "-42 dB in place of -4 dB";

    sound.SetMasterVolumeRate(0.009f);
    EXPECT_FALSE(sound.ShouldPlayConfigVolume(SoundManager::SoundSourceType::SE));
    sound.SetMasterVolumeRate(0.01f);
    EXPECT_TRUE(sound.ShouldPlayConfigVolume(SoundManager::SoundSourceType::SE));
}

} // namespace
} // namespace yondel

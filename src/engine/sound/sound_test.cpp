/*
 * Tests the sound code from the formulas for hearing up to whole scenes. Outputs render into
 * memory, so time passes only with Advance or with the scene's frames, and the results do not
 * depend on a sound device. Most playback tests give each sound a tone of its own, and HeardTones
 * measures how loud that tone is in the latest rendered step. Positions are checked against the
 * time that was advanced. Clips with a file format come from WaveFile, which builds them in
 * memory.
 */
#include "engine/error.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/audio_system.h"
#include "engine/sound/heard_tones.h"
#include "engine/sound/hearing.h"

#include <gtest/gtest.h>

#include <bit>
#include <cstring>

namespace engine {
namespace {

// One step renders 2400 samples, in which the tones of 400, 500, 1000 and 2000 Hz complete whole
// periods.
constexpr float frame = 0.05f;

TEST(Hearing, PositionAndSpeedOfASourceDetermineVolumePanAndPitch)
{
    struct Case {
        const char* what;
        SoundPlace placement;
        Vec3 position;
        float gain, pan;
    };
    // In the case that is half flat, the natural gain is 4 / 8 = 0.5, of which half the effect
    // remains: 1 - 0.5 * 0.5 = 0.75. The pan is -1 * 0.5.
    const Case cases[] = {
        {"flat sounds ignore the place", {.spatialBlend = 0}, {50, 0, 0}, 1, 0},
        {"nearer than the minimum is full", {.spatialBlend = 1, .minDistance = 4}, {0, 0, 2}, 1, 0},
        {"half as loud at twice the minimum", {.spatialBlend = 1, .minDistance = 4}, {8, 0, 0}, 0.5f, 1},
        {"no softer beyond the maximum", {.spatialBlend = 1, .minDistance = 1, .maxDistance = 10}, {0, 0, 99}, 0.1f, 0},
        {"half of it flat", {.spatialBlend = 0.5f, .minDistance = 4}, {-8, 0, 0}, 0.75f, -0.5f},
        {"linear ends in silence", {.spatialBlend = 1, .rolloff = Rolloff::Linear, .minDistance = 1, .maxDistance = 11},
            {0, 0, 11}, 0, 0},
        {"linear on the way", {.spatialBlend = 1, .rolloff = Rolloff::Linear, .minDistance = 1, .maxDistance = 11},
            {0, 0, 6}, 0.5f, 0},
        {"panned by hand", {.stereoPan = -0.25f}, {0, 0, 0}, 1, -0.25f},
        {"from all around", {.spatialBlend = 1, .spread = 180, .minDistance = 9}, {3, 0, 0}, 1, 0},
    };
    for (const Case& c : cases) {
        const Heard heard = Hear(c.placement, c.position);
        EXPECT_NEAR(heard.gain, c.gain, 1e-4f) << c.what;
        EXPECT_NEAR(heard.pan, c.pan, 1e-4f) << c.what;
    }
    const SoundPlace placed{.spatialBlend = 1};
    // Expected are about 343 / 313 = 1.10 when coming nearer and 343 / 373 = 0.92 when going away.
    EXPECT_GT(Hear(placed, {0, 0, 10}, {0, 0, -30}).pitch, 1.05f) << "coming nearer";
    EXPECT_LT(Hear(placed, {0, 0, 10}, {0, 0, 30}).pitch, 0.95f) << "going away";
}

TEST(AudioMixer, AGroupsVolumeFollowsSnapshotsParametersAndItsParentGroup)
{
    const auto mixer = AudioMixer::Parse(R"({
        "groups": ["Master", "Master/BGM", "Master/SE", "Master/SE/UI"],
        "parameters": {"MasterVolume": "Master"},
        "snapshots": {"Default": {"Master/BGM": -20}, "Quiet": {"Master/SE": -80, "Master/SE/UI": -6.0206}}
    })",
        "mixer");
    // Groups are found with or without the name of the root, but not by a part of a name, as the
    // search for "S" shows.
    const int music = mixer->FindGroup("BGM"), effects = mixer->FindGroup("Master/SE"),
              buttons = mixer->FindGroup("SE/UI");
    EXPECT_EQ(mixer->FindGroup("S"), -1);
    EXPECT_FLOAT_EQ(mixer->Gain(-1), 1);
    EXPECT_NEAR(mixer->Gain(music), 0.1f, 1e-5f);
    EXPECT_FLOAT_EQ(mixer->Gain(buttons), 1);

    // The missing snapshot has weight 1 and yet must not change the result.
    const AudioMixer::Weighted quiet[] = {{"Default", 0}, {"Quiet", 1}, {"Missing", 1}};
    mixer->TransitionTo(quiet, 2);
    mixer->Advance(1);
    // After one of two seconds the gain is halfway from 1 to 0. Blending in decibels would give
    // -40 dB instead, a gain of 0.01.
    EXPECT_NEAR(mixer->Gain(effects), 0.5f, 1e-5f);
    // -6.0206 dB is a gain of 0.5, so the buttons' own level is halfway from 1 to 0.5, which is
    // 0.75, times the 0.5 of their parent.
    EXPECT_NEAR(mixer->Gain(buttons), 0.5f * 0.75f, 1e-4f) << "levels multiply down the tree";
    mixer->Advance(5);
    EXPECT_EQ(mixer->Gain(effects), 0);
    EXPECT_FLOAT_EQ(mixer->Gain(music), 1);

    EXPECT_TRUE(mixer->SetParameter("MasterVolume", -20));
    const AudioMixer::Weighted normal[] = {{"Default", 1}};
    mixer->TransitionTo(normal, 0);
    // The effects are back at 1, and the parameter holds the root at -20 dB, a gain of 0.1.
    EXPECT_NEAR(mixer->Gain(effects), 0.1f, 1e-5f) << "snapshots leave the parameter alone";
    EXPECT_EQ(mixer->Parameter("MasterVolume"), -20);
    EXPECT_EQ(mixer->Parameter("Other"), std::nullopt);

    EXPECT_THROW(AudioMixer::Parse(R"({"groups": ["Master/SE"]})", "mixer"), Error) << "a group without its parent";
    EXPECT_THROW(AudioMixer::Parse(R"({"groups": [], "snapshots": {"A": {"B": 1}}})", "mixer"), Error);
}

TEST(AudioOutput, MixesAllVoicesThatPlay)
{
    AudioOutput output(AudioOutput::Target::Memory);
    HeardTones heard(output);
    const auto high = ToneClip(2000, 0.25f), low = ToneClip(400, 0.1f);

    const auto left = AudioVoice::Play(output, high, {.pan = -1});
    const auto looped = AudioVoice::Play(output, low, {.gain = 0.5f, .pan = 1, .loop = true});
    output.Advance(frame);
    output.Advance(frame);
    // The tone has half of the full amplitude and is panned wholly to the left. The other one is
    // halved again by its gain.
    EXPECT_NEAR(heard.At(2000).left, 0.5f, 0.02f);
    EXPECT_LT(heard.At(2000).right, 0.01f);
    EXPECT_NEAR(heard.At(400).right, 0.25f, 0.02f);
    EXPECT_NEAR(left->Sample(), 2 * frame * high->SampleRate(), 2);

    left->SetPaused(true);
    // Only the latest step is measured, so whatever still sounds during the first of the two does
    // not count.
    output.Advance(frame);
    output.Advance(frame);
    EXPECT_FALSE(heard.Hears(2000));
    EXPECT_TRUE(left->Alive());
    // 600 samples at 24000 Hz last 0.025 s, half of the next step.
    left->SetSample(high->SampleCount() - 600);
    left->SetPaused(false);
    output.Advance(frame);
    EXPECT_FALSE(left->Alive()) << "the sound had only 25 ms left";
    EXPECT_TRUE(looped->Alive());
    EXPECT_TRUE(heard.Hears(400));
}

TEST(AudioOutput, ASoundOfHigherPriorityPlaysEvenWhenAllVoicesAreInUse)
{
    AudioOutput output(AudioOutput::Target::Memory);
    const auto clip = ToneClip(400);
    std::vector<std::unique_ptr<AudioVoice>> crowd;
    // The voices are kept so that their sources stay in use. The loop ends with a voice that got
    // no source, because one of equal priority may not take it from another.
    do {
        crowd.push_back(AudioVoice::Play(output, clip, {.priority = 128}));
    } while (crowd.back()->Alive());
    ASSERT_GT(crowd.size(), 100u);
    EXPECT_TRUE(AudioVoice::Play(output, clip, {.priority = 0})->Alive());
}

// The scene must be declared before heard, whose initialiser asks it for the output; as no
// speakers were requested, that output mixes into memory.
struct AudioScene : testing::Test {
    Scene scene;
    HeardTones heard{scene.Service<AudioSystem>().Output()};
    AudioSource& Source(float hertz, Vec3 position = {})
    {
        SceneObject& object = scene.Create("source");
        object.transform.SetPosition(position);
        auto& source = object.Add<AudioSource>();
        // 0.4 s are eight frames, which the tests below count on.
        source.clip = ToneClip(hertz, 0.4f);
        return source;
    }
};

TEST_F(AudioScene, ASourceStartsAndStopsWithItsObjectAndRunsOnSilentlyWhileDisabled)
{
    AudioSource& source = Source(1000);
    // Play does nothing without a clip, and the clip was set after the source had been added.
    // Activating the object again starts it with the clip in place.
    source.object.SetActive(false);
    source.object.SetActive(true);
    scene.Frame(frame);
    EXPECT_TRUE(heard.Hears(1000)) << "starts when its object is activated";
    source.SetEnabled(false);
    scene.Frames(2, frame);
    EXPECT_FALSE(heard.Hears(1000));
    EXPECT_TRUE(source.Playing());
    source.SetEnabled(true);
    scene.Frame(frame);
    EXPECT_TRUE(heard.Hears(1000));
    // One audible frame, two silent ones and another audible one make 0.2 s.
    EXPECT_NEAR(source.PlaybackSeconds(), 4 * frame, 0.001f) << "time went on in silence";
    while (source.Playing()) scene.Frame(frame);
    // The voice has ended but is still there. Setting the position stops the source first, and the
    // new position then survives until Play.
    source.SetPlaybackSeconds(0.2f);
    source.Play();
    scene.Frame(frame);
    EXPECT_NEAR(source.PlaybackSeconds(), 0.2f + frame, 0.001f) << "a source can play again right after its end";
    // 0.15 s are left, which is three frames, so five are enough to reach the end.
    scene.Frames(5, frame);
    EXPECT_FALSE(source.Playing());

    source.loop = true;
    source.Play(2.5f * frame);
    // There is no voice during the delay, so the position is kept as the start. The voice begins
    // in the third frame and has played one frame of 0.05 s when it is checked.
    source.SetPlaybackSeconds(0.1f);
    scene.Frames(2, frame);
    EXPECT_FALSE(heard.Hears(1000));
    EXPECT_TRUE(source.Playing()) << "a delayed start counts";
    scene.Frame(frame);
    EXPECT_NEAR(source.PlaybackSeconds(), 0.1f + frame, 0.001f);
    source.Pause();
    scene.Frames(2, frame);
    EXPECT_FALSE(source.Playing());
    source.Resume();
    scene.Frames(2, frame);
    EXPECT_TRUE(heard.Hears(1000));
    scene.Destroy(&source.object);
    scene.Frames(2, frame);
    EXPECT_FALSE(heard.Hears(1000));
}

TEST_F(AudioScene, PansSoundsByTheListenersDirectionAndAppliesTheMixersVolume)
{
    AudioSource& source = Source(1000, {100, 0, 12});
    source.spatialBlend = 1;
    source.minDistance = 2;
    source.loop = true;
    source.mixer = AudioMixer::Parse(R"({"groups": ["Master"], "parameters": {"Volume": "Master"}})", "mixer");
    source.mixerGroup = "Master";
    source.Play();
    scene.Frames(2, frame);
    const float flat = heard.At(1000).left;
    EXPECT_NEAR(flat, heard.At(1000).right, 0.001f) << "without a listener sounds have no direction";

    AudioListener& ears = scene.Create("camera").Add<AudioListener>();
    ears.transform.SetPosition({100, 0, 8});
    ears.transform.SetAngles({0, 90, 0}); // looks along x: the source is on the left
    scene.Frames(3, frame);
    // The source is 4 away and full within 2, so its gain is 2 / 4, and the tone's 0.5 becomes
    // 0.25.
    EXPECT_NEAR(heard.At(1000).left, 0.25f, 0.02f);
    EXPECT_LT(heard.At(1000).right, 0.01f);

    source.mixer->SetParameter("Volume", -80);
    scene.Frames(2, frame);
    EXPECT_FALSE(heard.Hears(1000));
}

TEST_F(AudioScene, WhatPlaysGoesOnWithAnotherSoundDevice)
{
    AudioSource& source = Source(1000);
    source.loop = true;
    source.Play();
    scene.Frames(3, frame);
    scene.Service<AudioSystem>().ChangeOutput(AudioOutput::Target::Memory);
    // The new output has no callback yet, so it needs a listener of its own.
    const HeardTones heardThere(scene.Service<AudioSystem>().Output());
    scene.Frames(2, frame);
    EXPECT_TRUE(heardThere.Hears(1000));
    // Three frames on the first output and two on the second make 0.25 s, still within the first
    // pass of the 0.4 s clip.
    EXPECT_NEAR(source.PlaybackSeconds(), 5 * frame, 0.001f);

    scene.Service<AudioSystem>().Output().SetSuspended(true);
    scene.Service<AudioSystem>().ChangeOutput(AudioOutput::Target::Memory);
    EXPECT_TRUE(scene.Service<AudioSystem>().Output().Suspended()) << "a device found in the background stays silent";
}

/// A WAV file with a tone of 500 Hz. With 32 bits it has floating-point numbers.
std::vector<std::byte> WaveFile(int channels, int samples, int bits = 16)
{
    // The header has 44 bytes: 16 up to the name of the format chunk, 4 for its size, 16 of format
    // and 8 that open the data. Format 1 means integers and 3 floating-point numbers. The size
    // after RIFF is left as filler.
    const int width = bits / 8;
    constexpr int rate = 22000;
    std::string text = "RIFF____WAVEfmt ";
    const auto number = [&](std::uint32_t value, int bytes) {
        text.append(reinterpret_cast<const char*>(&value), bytes);
    };
    number(16, 4), number(bits == 16 ? 1 : 3, 2), number(channels, 2), number(rate, 4);
    number(rate * channels * width, 4), number(channels * width, 2), number(bits, 2);
    text += "data";
    number(samples * channels * width, 4);
    // Both widths describe the same level: 0x2000 is 8192 of 32768, or 0.25, and 0xe000 is -8192
    // as a signed 16-bit number.
    const std::uint32_t high = bits == 16 ? 0x2000 : std::bit_cast<std::uint32_t>(0.25f),
                        low = bits == 16 ? 0xe000 : std::bit_cast<std::uint32_t>(-0.25f);
    for (int i = 0; i < samples; ++i) {
        // 22 high samples and 22 low ones make a period of 44, and 22000 / 44 = 500 Hz.
        for (int channel = 0; channel < channels; ++channel) number(i / 22 % 2 ? low : high, width);
    }
    const auto bytes = std::as_bytes(std::span(text));
    return {bytes.begin(), bytes.end()};
}

TEST(AudioOutput, LongClipsAreDecodedWhileTheyPlay)
{
    AudioOutput output(AudioOutput::Target::Memory);
    HeardTones heard(output);
    const auto clip = AudioClip::Decode(WaveFile(2, 20 * 22000), "long.wav");
    EXPECT_TRUE(clip->Streams());
    EXPECT_FLOAT_EQ(clip->Seconds(), 20);
    const auto voice = AudioVoice::Play(output, clip, {.loop = true}, 22000);
    output.Advance(frame);
    // The stream holds less than half a second at this point, so Feed has to decode several pieces
    // at once or the sound would break off.
    output.Advance(2); // longer than what was decoded ahead
    EXPECT_TRUE(heard.Hears(500));
    EXPECT_NEAR(voice->Sample(), (1 + frame + 2) * 22000, 50);
    voice->SetPaused(true);
    // Moving drops the queue and stops the source; the piece decoded next must leave it paused,
    // not playing.
    voice->SetSample(19 * 22000);
    output.Advance(1);
    EXPECT_FALSE(heard.Hears(500));
    EXPECT_EQ(voice->Sample(), 19 * 22000);
    voice->SetPaused(false);
    output.Advance(1.5f);
    // Of the 1.5 s, one second reaches the end at 20 s and half a second is played from the
    // beginning.
    EXPECT_NEAR(voice->Sample(), 0.5 * 22000, 50) << "from the start again";
    voice->Set({.loop = false});
    // Moving after the change drops what was decoded while the clip still looped. One second
    // remains, so 0.1 s is left after the next step.
    voice->SetSample(19 * 22000);
    output.Advance(0.9f);
    EXPECT_TRUE(voice->Alive());
    output.Advance(0.2f);
    output.Advance(0.2f);
    EXPECT_FALSE(voice->Alive());
}

TEST(AudioOutput, PlaysFilesOfFloatingPointNumbersAsLoudAsOthers)
{
    const auto power = [](int bits) {
        AudioOutput output(AudioOutput::Target::Memory);
        float sum = 0;
        output.onMixed = [&](std::span<const float> mixed) {
            for (const float sample : mixed) sum += sample * sample;
        };
        const auto voice = AudioVoice::Play(output, AudioClip::Decode(WaveFile(2, 2200, bits), "a.wav"), {});
        output.Advance(0.05f);
        return sum;
    };
    EXPECT_GT(power(16), 0);
    // 0.25 can be stored exactly in 16 bits, so both files must give the same energy.
    EXPECT_FLOAT_EQ(power(32), power(16));
}

TEST(AudioClip, DecodesSoundFilesAndRejectsUnreadableOnes)
{
    auto file = WaveFile(2, 1000);
    const auto clip = AudioClip::Decode(file, "a.wav");
    EXPECT_EQ(clip->SampleCount(), 1000);
    EXPECT_EQ(clip->Channels(), 2);
    EXPECT_NEAR(clip->Seconds(), 1000 / 22000.0f, 1e-6f);

    // Two outputs, one after the other, can play the same clip.
    for (int i = 0; i < 2; ++i) {
        // The clip keeps the buffer of the first output, which is gone in the second round, so it
        // has to be uploaded again.
        AudioOutput output(AudioOutput::Target::Memory);
        const auto voice = AudioVoice::Play(output, clip, {});
        output.Advance(0.01f);
        EXPECT_TRUE(voice->Alive());
    }
    file.resize(file.size() / 2);
    // Half of the 4044 bytes is 2022. Without the header 1978 remain, and at 4 bytes per sample
    // that is 494 whole ones.
    EXPECT_EQ(AudioClip::Decode(file, "cut.wav")->SampleCount(), 494)
        << "a truncated file is decoded as far as it goes";
    // Six channels are refused, as are empty data and bytes that form no known sound file.
    EXPECT_THROW(AudioClip::Decode(WaveFile(6, 10), "six.wav"), Error);
    EXPECT_THROW(AudioClip::Decode({}, "empty"), Error);
    EXPECT_THROW(AudioClip::Decode(std::vector<std::byte>(5000, std::byte{0x55}), "noise"), Error);
}

} // namespace
} // namespace engine

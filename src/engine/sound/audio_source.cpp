/*
 * Turns the settings of a scene's sound sources into voices of the audio output. Play only marks
 * the source as playing and enters it in the system's busy list; the voice is made by Advance at
 * the end of the frame, once any delay has passed. From then on Advance works out gain, pan and
 * pitch anew from the listener's position and hands them to the voice. Stop drops the voice and
 * leaves the list, whichever way the sound ended.
 */
#include "engine/sound/audio_source.h"

#include "engine/scene_object.h"
#include "engine/sound/audio_system.h"

#include <algorithm>

namespace engine {

AudioSource::AudioSource() = default;
AudioSource::~AudioSource() = default;

void AudioSource::Play(float delaySeconds)
{
    if (!object.Active()) return;
    // Stop also sets the start position to 0, so a playing source begins anew, while a stopped one
    // keeps the position that was set. Resuming ignores the delay.
    if (state == State::Playing) Stop();
    if (state == State::Paused) return Resume();
    if (!clip) return;
    state = State::Playing;
    delay = delaySeconds;
    placeKnown = false;
    object.GetScene().Service<AudioSystem>().busy.push_back(this);
}

void AudioSource::Pause()
{
    if (!Playing()) return;
    state = State::Paused;
    if (voice) voice->SetPaused(true);
}

void AudioSource::Resume()
{
    if (state != State::Paused) return;
    state = State::Playing;
    if (voice) voice->SetPaused(false);
}

void AudioSource::Stop()
{
    voice.reset();
    startSample = 0;
    // The list holds a source exactly while its state is not Stopped, so a second Stop has nothing
    // to remove.
    if (std::exchange(state, State::Stopped) != State::Stopped)
        std::erase(object.GetScene().Service<AudioSystem>().busy, this);
}

bool AudioSource::Playing() const { return state == State::Playing && (!voice || voice->Alive()); }

float AudioSource::PlaybackSeconds() const
{
    return clip ? static_cast<float>(PlaybackSample()) / static_cast<float>(clip->SampleRate()) : 0;
}

void AudioSource::SetPlaybackSeconds(float seconds)
{
    if (clip) SetPlaybackSample(TruncateTo<int>(static_cast<double>(seconds) * clip->SampleRate()));
}

int AudioSource::PlaybackSample() const { return voice ? voice->Sample() : startSample; }

void AudioSource::SetPlaybackSample(int sample)
{
    if (voice && voice->Alive()) return voice->SetSample(sample);
    if (voice) Stop(); // the clip has ended, which the next frame would notice
    startSample = sample;
}

void AudioSource::OnEnable()
{
    if (state == State::Stopped && playOnAwake) Play();
}

void AudioSource::OnDisable()
{
    if (!object.Active()) Stop();
}

void AudioSource::Advance(AudioSystem& system, float seconds)
{
    if (!object.Active()) return Stop(); // a source that was disabled before its object gets no OnDisable
    if (state != State::Playing) return;
    if (voice && !voice->Alive()) return Stop();
    if (!voice) {
        // A delay of 0.125 s with frames of 0.05 s leaves 0.075, 0.025 and then -0.025, so the
        // voice starts in the third frame.
        if ((delay -= seconds) > 0) return;
        group = mixer ? mixer->FindGroup(mixerGroup) : -1;
    }

    AudioVoice::Sound sound{
        .gain = volume, .pitch = pitch, .loop = loop, .placed = spatialBlend > 0, .priority = priority};
    SoundPlace placement{.spatialBlend = spatialBlend,
        .stereoPan = stereoPan,
        .spread = spread,
        .dopplerLevel = dopplerLevel,
        .rolloff = rolloff,
        .minDistance = minDistance,
        .maxDistance = maxDistance * distanceScale};
    Vec3 place{0}, velocity{0};
    if (const AudioListener* listener = system.Listener()) {
        constexpr float fastest = 100; // a faster source has been put elsewhere, which must not change its pitch
        const Transform& ears = listener->transform;
        const Vec3 offset = transform.Position() - ears.Position();
        // The change of the offset covers the movement of both source and listener. In the first
        // frame of a play there is no earlier offset, and thus no velocity.
        if (placeKnown && seconds > 0) velocity = ears.LocalDirection((offset - fromListener) / seconds);
        if (glm::length(velocity) > fastest) velocity = {};
        fromListener = offset;
        placeKnown = true;
        place = ears.LocalDirection(offset);
    } else {
        placement.spatialBlend = 0;
    }
    const Heard heard = Hear(placement, place, velocity);
    // A disabled source gets gain 0 but keeps its voice, so its position moves on in silence.
    sound.gain *= Enabled() ? heard.gain * (mixer ? mixer->Gain(group) : 1) : 0;
    sound.pan = heard.pan;
    sound.pitch *= heard.pitch;
    if (voice)
        voice->Set(sound);
    else
        voice = AudioVoice::Play(system.Output(), clip, sound, std::exchange(startSample, 0));
}

void AudioListener::OnEnable() { object.GetScene().Service<AudioSystem>().listener = this; }

} // namespace engine

#include "engine/sound/audio_output.h"

#include "engine/log.h"
#include "engine/sound/audio_clip.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <cmath>

namespace engine {

struct AudioOutput::Context {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    LPALCRENDERSAMPLESSOFT render = nullptr; // set when the mix goes into memory

    explicit Context(Target target)
    {
        if (target == Target::Speakers) device = alcOpenDevice(nullptr);
        if (device) context = alcCreateContext(device, nullptr);
        if (!context) {
            if (target == Target::Speakers) Log(LogKind::Warning, "no sound device: playing in silence");
            if (device) alcCloseDevice(device);
            const auto open =
                reinterpret_cast<LPALCLOOPBACKOPENDEVICESOFT>(alcGetProcAddress(nullptr, "alcLoopbackOpenDeviceSOFT"));
            render = reinterpret_cast<LPALCRENDERSAMPLESSOFT>(alcGetProcAddress(nullptr, "alcRenderSamplesSOFT"));
            const ALCint format[] = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT,
                ALC_FREQUENCY, sampleRate, ALC_HRTF_SOFT, ALC_FALSE, ALC_OUTPUT_LIMITER_SOFT, ALC_FALSE, 0};
            device = open(nullptr);
            if (device) context = alcCreateContext(device, format);
        }
        Use();
    }
    ~Context()
    {
        if (alcGetCurrentContext() == context) alcMakeContextCurrent(nullptr);
        if (context) alcDestroyContext(context);
        if (device) alcCloseDevice(device);
    }
    Context(const Context&) = delete;
    void Use() const
    {
        if (alcGetCurrentContext() != context) alcMakeContextCurrent(context);
    }
};

/// The samples of a clip as the mixer holds them.
struct AudioOutput::Buffer {
    std::weak_ptr<Context> context;
    ALuint id = 0;
    explicit Buffer(const std::shared_ptr<Context>& context) : context(context)
    {
        context->Use();
        alGenBuffers(1, &id);
    }
    ~Buffer()
    {
        const auto alive = context.lock();
        if (!alive) return;
        ALCcontext* current = alcGetCurrentContext();
        alive->Use();
        alDeleteBuffers(1, &id);
        alcMakeContextCurrent(current);
    }
    Buffer(const Buffer&) = delete;
};

AudioOutput::AudioOutput(Target target) : context(std::make_shared<Context>(target)) {}

AudioOutput::~AudioOutput()
{
    while (!voices.empty()) {
        AudioVoice& voice = *voices.back();
        voice.Release();
        voice.output = nullptr;
    }
}

void AudioOutput::Advance(float seconds)
{
    if (!context->render || suspended || !(seconds > 0)) return;
    owed += static_cast<double>(seconds) * sampleRate;
    const double whole = std::floor(owed);
    owed -= whole;
    mixed.assign(static_cast<std::size_t>(whole) * 2, 0.0f);
    if (!voices.empty()) context->render(context->device, mixed.data(), static_cast<ALCsizei>(whole));
    if (onMixed) onMixed(mixed);
}

void AudioOutput::SetSuspended(bool value)
{
    if (suspended == value) return;
    suspended = value;
    if (context->render || !alcIsExtensionPresent(context->device, "ALC_SOFT_pause_device")) return;
    const auto name = suspended ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT";
    if (const auto change = reinterpret_cast<LPALCDEVICEPAUSESOFT>(alcGetProcAddress(context->device, name)))
        change(context->device);
}

std::uint32_t AudioOutput::Upload(const AudioClip& clip)
{
    const auto held = std::static_pointer_cast<const Buffer>(clip.uploaded);
    if (held && held->context.lock() == context) return held->id;
    const auto samples = clip.TakeSamples();
    auto buffer = std::make_shared<Buffer>(context);
    alBufferData(buffer->id, clip.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
        static_cast<ALsizei>(samples.size() * sizeof samples[0]), clip.sampleRate);
    clip.uploaded = buffer;
    return buffer->id;
}

std::uint32_t AudioOutput::FreeSource(int priority)
{
    context->Use();
    ALuint source = 0;
    alGetError();
    alGenSources(1, &source);
    if (alGetError() == AL_NO_ERROR) return source;
    const auto least = std::ranges::max_element(voices, {}, &AudioVoice::priority);
    if (least == voices.end() || (*least)->priority <= priority) return 0;
    (*least)->Release();
    alGenSources(1, &source);
    return alGetError() == AL_NO_ERROR ? source : 0;
}

AudioVoice::AudioVoice(AudioOutput& output, const Sound& sound)
    : output(&output), context(output.context), priority(sound.priority)
{
    source = output.FreeSource(priority);
    if (!source) return;
    output.voices.push_back(this);
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcef(source, AL_ROLLOFF_FACTOR, 0);
    alSourcef(source, AL_MAX_GAIN, 16);
    Set(sound);
}

AudioVoice::AudioVoice(
    AudioOutput& output, std::shared_ptr<const AudioClip> played, const Sound& sound, int firstSample)
    : AudioVoice(output, sound)
{
    clip = std::move(played);
    if (!source) return;
    alSourcei(source, AL_BUFFER, static_cast<ALint>(output.Upload(*clip)));
    Set(sound);
    SetSample(firstSample);
    alSourcePlay(source);
}

AudioVoice::~AudioVoice() { Release(); }

void AudioVoice::Release()
{
    if (!source) return;
    context->Use();
    alSourceStop(source);
    alDeleteSources(1, &source);
    source = 0;
    std::erase(output->voices, this);
}

void AudioVoice::Set(const Sound& sound)
{
    priority = sound.priority;
    if (!source) return;
    context->Use();
    alSourcef(source, AL_GAIN, std::clamp(sound.gain, 0.0f, 16.0f));
    alSourcef(source, AL_PITCH, std::clamp(sound.pitch, 0.01f, 8.0f));
    alSourcei(source, AL_LOOPING, sound.loop);
    const float pan = std::clamp(sound.pan, -1.0f, 1.0f);
    alSourcei(source, AL_SOURCE_SPATIALIZE_SOFT, sound.placed || pan != 0 || (clip && clip->Channels() == 1));
    alSource3f(source, AL_POSITION, pan, 0, -std::sqrt(1 - pan * pan));
}

void AudioVoice::SetPaused(bool paused)
{
    if (!Alive()) return;
    if (paused)
        alSourcePause(source);
    else
        alSourcePlay(source);
}

bool AudioVoice::Alive() const
{
    if (!source) return false;
    context->Use();
    ALint state = AL_STOPPED;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    return state != AL_STOPPED;
}

int AudioVoice::Sample() const
{
    if (!source) return 0;
    context->Use();
    ALint sample = 0;
    alGetSourcei(source, AL_SAMPLE_OFFSET, &sample);
    return sample;
}

void AudioVoice::SetSample(int sample)
{
    if (!source) return;
    context->Use();
    alSourcei(source, AL_SAMPLE_OFFSET, std::clamp(sample, 0, clip->SampleCount() - 1));
}

void AudioStream::Append(std::span<const std::int16_t> samples)
{
    if (!source || samples.empty()) return;
    context->Use();
    const bool starved = Starved();
    ALint heard = 0;
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &heard);
    ALuint buffer = 0;
    for (; heard > 0; --heard) {
        if (buffer) alDeleteBuffers(1, &buffer);
        alSourceUnqueueBuffers(source, 1, &buffer);
    }
    if (!buffer) alGenBuffers(1, &buffer);
    alBufferData(buffer, AL_FORMAT_STEREO16, samples.data(), static_cast<ALsizei>(samples.size_bytes()), sampleRate);
    alSourceQueueBuffers(source, 1, &buffer);
    if (starved) alSourcePlay(source);
}

bool AudioStream::Starved() const
{
    ALint state = AL_STOPPED;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    return state == AL_STOPPED || state == AL_INITIAL;
}

float AudioStream::SecondsAhead() const
{
    if (!source) return 0;
    context->Use();
    if (Starved()) return 0;
    ALint queued = 0, offset = 0;
    alGetSourcei(source, AL_SAMPLE_LENGTH_SOFT, &queued);
    alGetSourcei(source, AL_SAMPLE_OFFSET, &offset);
    return static_cast<float>(queued - offset) / sampleRate;
}

} // namespace engine

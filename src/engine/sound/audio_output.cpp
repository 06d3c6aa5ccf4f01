/*
 * Plays clips and streams through OpenAL, either on the sound device or by rendering into a buffer
 * of floats. AudioVoice::Play chooses between a clip uploaded whole and one decoded piece by
 * piece, and the new voice asks the output for an OpenAL source, which may be taken from a less
 * important voice. The output keeps plain pointers to the voices that hold a source; a voice
 * leaves that list when it releases its source. Advance first lets the voices queue what the step
 * needs, then renders it in memory mode. OpenAL acts on one current context per process, so entry
 * points such as Set and Append select theirs first.
 */
#include "engine/sound/audio_output.h"

#include "engine/sound/audio_clip.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <cmath>
#include <numeric>

namespace engine {

// Owns the device and its context. Output and voices share it, so it closes when the last of them
// lets go, and a voice may outlive its output.
struct AudioOutput::Context {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    LPALCRENDERSAMPLESSOFT render = nullptr; // set when the mix goes into memory

    explicit Context(Target target)
    {
        if (target == Target::Speakers) device = alcOpenDevice(nullptr);
        if (device) context = alcCreateContext(device, nullptr);
        // Reached for Target::Memory, where no device was opened, and also when the speakers or
        // their context could not be had. From here on a non-null render marks the memory mode.
        if (!context) {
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
    // Weak because the clip keeps this buffer and may outlive the output; a strong pointer would
    // hold the device open as long as the clip.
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
        // A clip can be dropped while another output's context is in use, so the context that was
        // current is put back afterwards.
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
    // Release takes the voice out of the list, which ends the loop, and it needs the voice's
    // output for that. The pointer may therefore be cleared only afterwards.
    while (!voices.empty()) {
        AudioVoice& voice = *voices.back();
        voice.Release();
        voice.output = nullptr;
    }
}

void AudioOutput::Advance(float seconds)
{
    for (AudioVoice* voice : voices) voice->Feed(seconds);
    if (!context->render || suspended || !(seconds > 0)) return;
    // Carries the fraction of a sample over to the next call, so that short steps add up without
    // drift: three steps of 0.48 samples give 0.48, 0.96 and 1.44, of which the third renders one
    // sample and keeps 0.44.
    owed += static_cast<double>(seconds) * sampleRate;
    const double whole = std::floor(owed);
    owed -= whole;
    mixed.assign(static_cast<std::size_t>(whole) * 2, 0.0f);
    // Without voices the zeros just assigned already are the silence.
    if (!voices.empty()) context->render(context->device, mixed.data(), static_cast<ALCsizei>(whole));
    if (onMixed) onMixed(mixed);
}

bool AudioOutput::HasSpeakers() const
{
    if (context->render) return false;
    ALCint connected = ALC_FALSE;
    alcGetIntegerv(context->device, ALC_CONNECTED, 1, &connected);
    return connected == ALC_TRUE;
}

void AudioOutput::SetSuspended(bool value)
{
    if (suspended == value) return;
    suspended = value;
    // In memory mode the flag alone is enough, since Advance returns before it renders.
    if (context->render || !alcIsExtensionPresent(context->device, "ALC_SOFT_pause_device")) return;
    const auto name = suspended ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT";
    if (const auto change = reinterpret_cast<LPALCDEVICEPAUSESOFT>(alcGetProcAddress(context->device, name)))
        change(context->device);
}

std::uint32_t AudioOutput::Upload(const AudioClip& clip)
{
    const auto held = std::static_pointer_cast<const Buffer>(clip.uploaded);
    // A buffer belongs to the device it was made on. If the output that made it is gone or is
    // another one, the contexts differ and the clip is uploaded again, replacing the buffer it
    // held.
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
    // Clears any earlier error, so that the next reading tells of alGenSources alone.
    alGetError();
    alGenSources(1, &source);
    if (alGetError() == AL_NO_ERROR) return source;
    // The largest number is the least important. With voices at 10, 200 and 128, a new sound at
    // 128 takes the source of the one at 200; if all were at 128 it would get none, since equals
    // do not displace each other.
    const auto least = std::ranges::max_element(voices, {}, &AudioVoice::priority);
    if (least == voices.end() || (*least)->priority <= priority) return 0;
    (*least)->Release();
    alGenSources(1, &source);
    return alGetError() == AL_NO_ERROR ? source : 0;
}

AudioVoice::AudioVoice(AudioOutput& output, const Sound& sound, int channels)
    : context(output.context), channels(channels), output(&output), priority(sound.priority)
{
    source = output.FreeSource(priority);
    if (!source) return;
    output.voices.push_back(this);
    // The position serves only for direction: it is relative to the ears, and without rolloff it
    // does not change the loudness, which the caller has already put into the gain.
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcef(source, AL_ROLLOFF_FACTOR, 0);
    // OpenAL's default maximum is 1, which would cut off the gains up to 16 that Set allows.
    alSourcef(source, AL_MAX_GAIN, 16);
    AudioVoice::Set(sound);
}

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
    alSourcei(source, AL_SOURCE_SPATIALIZE_SOFT, sound.placed || pan != 0 || channels == 1);
    // Keeps the source on a unit circle in front of the ears, where OpenAL looks along negative z:
    // a pan of 0.6 gives (0.6, 0, -0.8).
    alSource3f(source, AL_POSITION, pan, 0, -std::sqrt(1 - pan * pan));
}

void AudioVoice::SetPaused(bool value)
{
    if (!Alive()) return;
    paused = value;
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

namespace {

/// A clip that the mixer holds as a whole.
class WholeClip final : public AudioVoice {
public:
    // The base is initialised before the member, so the channel count is read before the pointer
    // is moved away.
    WholeClip(AudioOutput& output, const Sound& sound, std::shared_ptr<const AudioClip> played, std::uint32_t buffer,
        int firstSample)
        : AudioVoice(output, sound, played->Channels()), clip(std::move(played))
    {
        if (!source) return;
        alSourcei(source, AL_BUFFER, static_cast<ALint>(buffer));
        SetSample(firstSample);
        alSourcePlay(source);
    }
    ~WholeClip() override { Release(); } // the mixer must let go of the samples before the clip is destroyed
    int Sample() const override
    {
        ALint sample = 0;
        if (source) alGetSourcei(source, AL_SAMPLE_OFFSET, &sample);
        return sample;
    }
    void SetSample(int sample) override
    {
        if (source) alSourcei(source, AL_SAMPLE_OFFSET, std::clamp(sample, 0, clip->SampleCount() - 1));
    }

private:
    std::shared_ptr<const AudioClip> clip;
};

/// A long clip, decoded a few seconds ahead of what is heard.
class StreamedClip final : public AudioStream {
public:
    StreamedClip(AudioOutput& output, const Sound& sound, const std::shared_ptr<const AudioClip>& clip, int firstSample)
        : AudioStream(output, sound, clip->Channels(), clip->SampleRate()), sampleCount(clip->SampleCount()),
          reader(clip)
    {
        // The base constructor could not reach this override. It has to run before SetSample,
        // which decodes the first piece and may already need to know whether to loop.
        Set(sound);
        SetSample(firstSample);
    }
    void Set(const Sound& sound) override
    {
        loop = sound.loop;
        Sound once = sound;
        once.loop = false; // Decode repeats the clip; its single pieces must not repeat
        AudioVoice::Set(once);
    }
    // A stopped source may merely have run dry, so a stream counts as alive until its clip is
    // decoded to the end and the queue has been heard.
    bool Alive() const override { return source && (!ended || SecondsAhead() > 0); }
    int Sample() const override
    {
        // What is heard lies behind the decoder by the length of the queue. After a loop this can
        // be negative: with 440000 samples, the decoder at 5500 and 22000 queued, -16500 becomes
        // 423500.
        const int heard = next - static_cast<int>(std::lround(SecondsAhead() * static_cast<float>(sampleRate)));
        return heard < 0 ? heard + sampleCount : heard;
    }
    void SetSample(int sample) override
    {
        Clear();
        next = std::clamp(sample, 0, sampleCount - 1);
        reader.Seek(next);
        ended = false;
        Feed(0);
    }

private:
    void Feed(float seconds) override
    {
        // Decodes at once only what is needed now, and the rest frame by frame.
        constexpr float piece = 0.25f, enough = 4;
        // The first line builds up a reserve, one piece per call; the second covers a long step at
        // once. With 0.45 s queued and a step of 2 s, one piece makes 0.70 s, 1.55 s are missing,
        // and seven more pieces give 2.45 s. The loop counts down by itself, so it also ends when
        // the clip has no more to give.
        if (SecondsAhead() < enough) Decode(piece);
        for (float missing = seconds + piece - SecondsAhead(); missing > 0; missing -= piece) Decode(piece);
    }
    void Decode(float seconds)
    {
        if (ended || !source) return;
        samples.clear();
        const int read = reader.Read(samples, static_cast<int>(seconds * static_cast<float>(sampleRate)));
        next += read;
        Append(samples);
        if (read > 0) return;
        // At position 0 a read that yields nothing means there is nothing to repeat, so the stream
        // ends instead of seeking back again and again.
        if (loop && next > 0)
            reader.Seek(next = 0);
        else
            ended = true;
    }

    const int sampleCount;
    ClipReader reader;
    std::vector<std::int16_t> samples;
    int next = 0; // the next sample to be decoded
    bool loop = false, ended = false;
};

} // namespace

std::unique_ptr<AudioVoice> AudioVoice::Play(
    AudioOutput& output, const std::shared_ptr<const AudioClip>& clip, const Sound& sound, int firstSample)
{
    // The result is a voice even when no source was free; it then has source 0 and is not alive.
    output.context->Use();
    if (clip->Streams()) return std::make_unique<StreamedClip>(output, sound, clip, firstSample);
    return std::make_unique<WholeClip>(output, sound, clip, output.Upload(*clip), firstSample);
}

AudioStream::AudioStream(AudioOutput& output, const Sound& sound, int channels, int sampleRate)
    : AudioVoice(output, sound, channels), sampleRate(sampleRate)
{
}

void AudioStream::Append(std::span<const std::int16_t> samples)
{
    if (!source || samples.empty()) return;
    context->Use();
    const bool starved = Starved();
    // A source that has run dry must be started again, and it starts with the first buffer of its
    // queue. Taking back all old buffers first keeps them from being heard twice.
    TakeBack(starved);
    ALuint buffer = 0;
    alGenBuffers(1, &buffer);
    alBufferData(buffer, channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
        static_cast<ALsizei>(samples.size_bytes()), sampleRate);
    alSourceQueueBuffers(source, 1, &buffer);
    pieces.push_back(static_cast<int>(samples.size()) / channels);
    if (!starved) return;
    alSourcePlay(source);
    // Pausing has no effect on a stopped source, so it has to be started before it can wait in the
    // paused state.
    if (paused) alSourcePause(source);
}

void AudioStream::TakeBack(bool all)
{
    ALint count = 0;
    alGetSourcei(source, all ? AL_BUFFERS_QUEUED : AL_BUFFERS_PROCESSED, &count);
    std::vector<ALuint> heard(static_cast<std::size_t>(count));
    alSourceUnqueueBuffers(source, count, heard.data());
    alDeleteBuffers(count, heard.data());
    pieces.erase(pieces.begin(), pieces.begin() + count);
}

void AudioStream::Clear()
{
    if (!source) return;
    context->Use();
    // Only buffers that have been processed can be unqueued, and stopping marks all of them so.
    alSourceStop(source);
    TakeBack(true);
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
    ALint heard = 0;
    alGetSourcei(source, AL_SAMPLE_OFFSET, &heard);
    // The offset counts from the start of the queue, including heard buffers that are still in it,
    // as pieces does. Two pieces of 5500 with 1100 heard leave 9900 samples, or 0.45 s at 22000
    // Hz.
    return static_cast<float>(std::accumulate(pieces.begin(), pieces.end(), -heard)) / static_cast<float>(sampleRate);
}

} // namespace engine

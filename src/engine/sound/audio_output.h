#pragma once
#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <span>
#include <vector>

namespace engine {

class AudioClip;
class AudioVoice;

/// Mixes all that plays, for the speakers or into memory. In memory its time passes only with Advance, as the frames'
/// time does in tests; a device without sound falls back to it.
class AudioOutput {
public:
    enum class Target { Speakers, Memory };
    static constexpr int sampleRate = 48000;

    explicit AudioOutput(Target target);
    ~AudioOutput();
    AudioOutput(const AudioOutput&) = delete;
    AudioOutput& operator=(const AudioOutput&) = delete;

    void Advance(float seconds);
    /// Silences the speakers and stops the time of all that plays, while the game is in the background.
    void SetSuspended(bool suspended);
    /// Gets what Advance mixes into memory: left and right in turn.
    std::function<void(std::span<const float>)> onMixed;

private:
    friend class AudioVoice;
    struct Context;
    struct Buffer;
    std::uint32_t Upload(const AudioClip& clip);
    std::uint32_t FreeSource(int priority);
    std::shared_ptr<Context> context;
    std::vector<AudioVoice*> voices; // those that hold a source of the mixer
    std::vector<float> mixed;
    double owed = 0; // time that fills no whole sample yet
    bool suspended = false;
};

/// One clip being played. Ends with this object.
class AudioVoice {
public:
    struct Sound {
        float gain = 1;
        float pan = 0;
        float pitch = 1;
        bool loop = false;
        bool placed = false; // heard from one point, also when the clip has two channels
        int priority = 128;  // 0 highest to 256 lowest: who gives way when too much plays at once
    };
    static std::unique_ptr<AudioVoice> Play(
        AudioOutput& output, const std::shared_ptr<const AudioClip>& clip, const Sound& sound, int firstSample = 0);
    virtual ~AudioVoice() { Release(); }
    AudioVoice(const AudioVoice&) = delete;
    AudioVoice& operator=(const AudioVoice&) = delete;

    virtual void Set(const Sound& sound);
    void SetPaused(bool paused);
    /// False once the clip has ended, or has given way to others.
    virtual bool Alive() const;
    virtual int Sample() const { return 0; }
    virtual void SetSample(int) {}

protected:
    AudioVoice(AudioOutput& output, const Sound& sound, int channels);
    /// Called before so much time is mixed.
    virtual void Feed(float) {}
    void Release();
    std::shared_ptr<AudioOutput::Context> context;
    std::uint32_t source = 0; // none once it has given way
    bool paused = false;
    const int channels;

private:
    friend class AudioOutput;
    AudioOutput* output; // none once it is gone
    int priority;
};

/// Sound that comes in pieces, as that of a movie does.
class AudioStream : public AudioVoice {
public:
    AudioStream(AudioOutput& output, const Sound& sound, int channels, int sampleRate);
    ~AudioStream() override { Clear(); }
    const int sampleRate;
    /// Goes on by itself after a gap.
    void Append(std::span<const std::int16_t> samples);
    /// Appended and not heard yet.
    float SecondsAhead() const;
    /// What was appended is not heard any more.
    void Clear();

private:
    void TakeBack(bool all);
    bool Starved() const;
    std::deque<int> pieces; // samples of each that the mixer still has
};

} // namespace engine

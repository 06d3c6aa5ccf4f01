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

/// Mixes all sounds that play, for the speakers or into memory. A device without speakers also mixes into memory, where
/// time passes only with Advance, as the frames' time does in tests.
class AudioOutput {
public:
    enum class Target { Speakers, Memory };
    static constexpr int sampleRate = 48000;

    explicit AudioOutput(Target target);
    ~AudioOutput();
    AudioOutput(const AudioOutput&) = delete;
    AudioOutput& operator=(const AudioOutput&) = delete;

    void Advance(float seconds);
    /// False when there is no sound device, or when it has gone since.
    bool HasSpeakers() const;
    /// Silences the speakers and stops the time of all that plays, while the game is in the background.
    void SetSuspended(bool suspended);
    bool Suspended() const { return suspended; }
    /// Gets what Advance mixes into memory: samples of the left and right channel in turn.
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
    double owed = 0; // time that does not fill a whole sample yet
    bool suspended = false;
};

/// One clip being played. Destroying this object stops it.
class AudioVoice {
public:
    struct Sound {
        float gain = 1;
        float pan = 0;
        float pitch = 1;
        bool loop = false;
        bool placed = false; // heard from one point, also when the clip has two channels
        int priority = 128;  // 0 highest to 256 lowest: when too much plays at once, the lowest give way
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
    /// False once this has given way to others, or the output has been replaced.
    bool HasSource() const { return source != 0; }
    virtual int Sample() const { return 0; }
    virtual void SetSample(int) {}

protected:
    AudioVoice(AudioOutput& output, const Sound& sound, int channels);
    /// Called before the mixer advances by `seconds`.
    virtual void Feed(float) {}
    void Release();
    std::shared_ptr<AudioOutput::Context> context;
    std::uint32_t source = 0; // 0 after it has given way to another voice
    bool paused = false;
    const int channels;

private:
    friend class AudioOutput;
    AudioOutput* output; // null after the output has been destroyed
    int priority;
};

/// Sound that comes in pieces, as that of a movie does.
class AudioStream : public AudioVoice {
public:
    AudioStream(AudioOutput& output, const Sound& sound, int channels, int sampleRate);
    ~AudioStream() override { Clear(); }
    const int sampleRate;
    /// Adds samples. After a gap the sound goes on by itself.
    void Append(std::span<const std::int16_t> samples);
    /// The length of the appended sound that hasn't been played yet.
    float SecondsAhead() const;
    /// Drops all that has been appended.
    void Clear();

private:
    void TakeBack(bool all);
    bool Starved() const;
    std::deque<int> pieces; // sizes, in samples, of the pieces that the mixer still has
};

} // namespace engine

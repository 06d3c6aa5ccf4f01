#pragma once
#include "engine/asset.h"

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

/// A sound, ready to play. Short ones are decoded when they are loaded, long ones while they play. Made on any thread.
class AudioClip : public Asset {
public:
    /// The content of a sound file (ogg, opus, mp3, flac, wav). Throws Error(Format) that names the path.
    static std::shared_ptr<AudioClip> Decode(std::vector<std::byte> file, std::string path);
    /// Samples of one or two channels, interleaved.
    AudioClip(std::vector<std::int16_t> samples, int channels, int sampleRate);

    int Channels() const { return channels; }
    int SampleRate() const { return sampleRate; }
    /// The number of samples in each channel.
    int SampleCount() const { return sampleCount; }
    float Seconds() const { return static_cast<float>(sampleCount) / static_cast<float>(sampleRate); }
    bool Streams() const { return streams; }

private:
    friend class AudioOutput;
    friend class ClipReader;
    std::vector<std::int16_t> TakeSamples() const;
    int channels = 1, sampleRate = 0, sampleCount = 0;
    bool streams = false;
    // The first play hands the samples to the output; another output decodes the file again.
    std::vector<std::byte> file;
    mutable std::vector<std::int16_t> samples;
    mutable std::shared_ptr<const void> uploaded;
};

/// Decodes a long clip piece by piece.
class ClipReader {
public:
    explicit ClipReader(std::shared_ptr<const AudioClip> clip);
    ~ClipReader();
    /// Adds at most so many samples of each channel, none at the end; returns how many.
    int Read(std::vector<std::int16_t>& samples, int count);
    void Seek(int sample);

private:
    struct Open;
    std::shared_ptr<const AudioClip> clip;
    std::unique_ptr<Open> open;
};

} // namespace engine

#pragma once
#include "engine/asset.h"

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

/// A sound, decoded and ready to play. Made on any thread.
class AudioClip : public Asset {
public:
    /// The content of a sound file (ogg, opus, mp3, flac, wav). Throws Error(Format) that names the path.
    static std::shared_ptr<AudioClip> Decode(std::vector<std::byte> file, std::string path);
    /// Samples of one or two channels, interleaved.
    AudioClip(std::vector<std::int16_t> samples, int channels, int sampleRate);

    int Channels() const { return channels; }
    int SampleRate() const { return sampleRate; }
    /// Per channel.
    int SampleCount() const { return sampleCount; }
    float Seconds() const { return static_cast<float>(sampleCount) / static_cast<float>(sampleRate); }

private:
    friend class AudioOutput;
    std::vector<std::int16_t> TakeSamples() const;
    int channels = 1, sampleRate = 0, sampleCount = 0;
    // The output holds the samples from the first play on; the file is kept for another output.
    std::vector<std::byte> file;
    mutable std::vector<std::int16_t> samples;
    mutable std::shared_ptr<const void> uploaded;
};

} // namespace engine

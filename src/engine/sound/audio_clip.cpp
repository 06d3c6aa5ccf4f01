/*
 * Decodes sound files held in memory through libsndfile. Decode turns a short clip into samples at
 * once; a long one keeps only its file, which a ClipReader decodes in pieces. Both use Sound,
 * which opens the bytes as a virtual file and checks the header before any sample is read.
 */
#include "engine/sound/audio_clip.h"

#include "engine/error.h"
#include "engine/numbers.h"

#include <sndfile.h>

#include <algorithm>
#include <cstring>
#include <utility>

namespace engine {
namespace {

constexpr int longestSeconds = 30 * 60, longestDecodedSeconds = 15;

// Refers to the bytes without owning them, so they must outlive it. The position stays between 0
// and the size.
struct MemoryFile {
    const std::vector<std::byte>& bytes;
    sf_count_t at = 0;
};

SF_VIRTUAL_IO MemoryReading()
{
    const auto length = [](void* file) {
        return static_cast<sf_count_t>(static_cast<MemoryFile*>(file)->bytes.size());
    };
    const auto seek = [](sf_count_t offset, int whence, void* user) {
        auto& file = *static_cast<MemoryFile*>(user);
        const auto size = static_cast<sf_count_t>(file.bytes.size());
        const sf_count_t base = whence == SEEK_CUR ? file.at : whence == SEEK_END ? size : 0;
        // In a file of 100 bytes, a seek to 30 past the end stops at 100. Reading relies on this,
        // since its clamp needs an upper bound that is not negative.
        file.at = std::clamp<sf_count_t>(base + offset, 0, size);
        return file.at;
    };
    const auto read = [](void* target, sf_count_t count, void* user) {
        auto& file = *static_cast<MemoryFile*>(user);
        count = std::clamp<sf_count_t>(count, 0, static_cast<sf_count_t>(file.bytes.size()) - file.at);
        if (count > 0) std::memcpy(target, file.bytes.data() + file.at, static_cast<std::size_t>(count));
        file.at += count;
        return count;
    };
    const auto write = [](const void*, sf_count_t, void*) { return sf_count_t{0}; };
    const auto tell = [](void* user) { return static_cast<MemoryFile*>(user)->at; };
    return {length, seek, read, write, tell};
}

/// A sound file that is being read.
struct Sound {
    // Declared before the file, so it still exists when sf_close runs. The library holds its
    // address, which is why a Sound can't be copied.
    MemoryFile memory;
    SF_INFO info{};
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> file{nullptr, sf_close};

    Sound(const std::vector<std::byte>& bytes, const std::string& place) : memory{bytes}
    {
        SF_VIRTUAL_IO reading = MemoryReading();
        file.reset(sf_open_virtual(&reading, SFM_READ, &info, &memory));
        if (!file) throw Error(ErrorKind::Format, place + ": " + sf_strerror(nullptr));
        if (info.channels < 1 || info.channels > 2 || info.samplerate < 1000 || info.samplerate > 192000)
            throw Error(ErrorKind::Format, place + ": a sound has one or two channels and a usual sample rate");
        // The rate is checked first: at most 1800 * 192000 = 345,600,000, which fits an int, as
        // does the sample count taken from it later.
        if (info.frames > longestSeconds * info.samplerate)
            throw Error(ErrorKind::Format, place + ": too long a sound");
    }
    Sound(const Sound&) = delete;
    /// Appends up to `count` samples of each channel. Returns their number.
    int Read(std::vector<std::int16_t>& samples, int count)
    {
        // The library reads floating-point files as silence when it is asked for integers.
        numbers.resize(static_cast<std::size_t>(count) * info.channels);
        const auto got = std::max<sf_count_t>(sf_readf_float(file.get(), numbers.data(), count), 0);
        numbers.resize(static_cast<std::size_t>(got) * info.channels);
        // Full scale is 32768, so 0.5 becomes 16384 and -1 becomes -32768.
        for (const float number : numbers) samples.push_back(TruncateTo<std::int16_t>(std::round(number * 32768)));
        return static_cast<int>(got);
    }

private:
    std::vector<float> numbers;
};

std::vector<std::int16_t> DecodeSamples(Sound& sound, const std::string& place)
{
    // The header's length is not relied on.
    std::vector<std::int16_t> samples;
    // The bound counts the samples of all channels: at 48000 Hz it is 2,880,000, or 30 seconds of
    // stereo. The last piece may go beyond it.
    while (samples.size() < static_cast<std::size_t>(longestDecodedSeconds) * sound.info.samplerate * 4 &&
           sound.Read(samples, 16384) > 0) {
    }
    if (samples.empty()) throw Error(ErrorKind::Format, place + ": a sound without samples");
    return samples;
}

} // namespace

std::vector<std::int16_t> AudioClip::TakeSamples() const
{
    // A clip made from samples has no file to decode again, so it keeps them and gives out a copy.
    if (file.empty()) return samples;
    if (!samples.empty()) return std::exchange(samples, {});
    Sound sound(file, path);
    return DecodeSamples(sound, path);
}

std::shared_ptr<AudioClip> AudioClip::Decode(std::vector<std::byte> file, std::string path)
{
    Sound sound(file, path);
    const bool isLong = sound.info.frames > longestDecodedSeconds * sound.info.samplerate;
    auto clip = std::make_shared<AudioClip>(
        isLong ? std::vector<std::int16_t>() : DecodeSamples(sound, path), sound.info.channels, sound.info.samplerate);
    if (isLong) {
        clip->streams = true;
        // The constructor counted 0 from the empty samples, so a long clip takes its length from
        // the header.
        clip->sampleCount = static_cast<int>(sound.info.frames);
    }
    clip->path = std::move(path);
    // The sound reads these bytes by reference, so they are moved only after all decoding is done.
    clip->file = std::move(file);
    return clip;
}

AudioClip::AudioClip(std::vector<std::int16_t> samples, int channels, int sampleRate)
    : channels(channels), sampleRate(sampleRate), sampleCount(static_cast<int>(samples.size()) / channels),
      samples(std::move(samples))
{
}

struct ClipReader::Open : Sound {
    using Sound::Sound;
};

// The clip is stored first and closed last, because the open sound reads the bytes that the clip
// owns.
ClipReader::ClipReader(std::shared_ptr<const AudioClip> read)
    : clip(std::move(read)), open(std::make_unique<Open>(clip->file, clip->path))
{
}
// Defined here because the unique_ptr needs the complete type Open to delete it.
ClipReader::~ClipReader() = default;

int ClipReader::Read(std::vector<std::int16_t>& samples, int count) { return open->Read(samples, count); }
void ClipReader::Seek(int sample) { sf_seek(open->file.get(), sample, SEEK_SET); }

} // namespace engine

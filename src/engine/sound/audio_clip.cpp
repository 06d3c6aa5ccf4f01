#include "engine/sound/audio_clip.h"

#include "engine/error.h"

#include <sndfile.h>

#include <algorithm>
#include <cstring>
#include <utility>

namespace engine {
namespace {

constexpr std::size_t longestSeconds = 30 * 60;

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

std::vector<std::int16_t> DecodeSamples(const std::vector<std::byte>& file, SF_INFO& info, const std::string& place)
{
    MemoryFile memory{file};
    SF_VIRTUAL_IO reading = MemoryReading();
    const std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> sound(
        sf_open_virtual(&reading, SFM_READ, &info, &memory), sf_close);
    if (!sound) throw Error(ErrorKind::Format, place + ": " + sf_strerror(nullptr));
    if (info.channels < 1 || info.channels > 2 || info.samplerate < 1000 || info.samplerate > 192000)
        throw Error(ErrorKind::Format, place + ": a sound has one or two channels and a usual sample rate");
    sf_command(sound.get(), SFC_SET_CLIPPING, nullptr, SF_TRUE);

    // What the header says about the length is not relied on.
    const auto channels = static_cast<std::size_t>(info.channels);
    const std::size_t most = longestSeconds * static_cast<std::size_t>(info.samplerate) * channels;
    constexpr sf_count_t step = 16384;
    std::vector<std::int16_t> samples, next(step * channels);
    while (samples.size() < most) {
        const sf_count_t got = sf_readf_short(sound.get(), next.data(), step);
        if (got <= 0) break;
        samples.insert(samples.end(), next.begin(), next.begin() + got * info.channels);
    }
    if (samples.empty()) throw Error(ErrorKind::Format, place + ": a sound without samples");
    return samples;
}

} // namespace

std::vector<std::int16_t> AudioClip::TakeSamples() const
{
    if (file.empty()) return samples;
    if (!samples.empty()) return std::exchange(samples, {});
    SF_INFO info{};
    return DecodeSamples(file, info, path);
}

std::shared_ptr<AudioClip> AudioClip::Decode(std::vector<std::byte> file, std::string path)
{
    SF_INFO info{};
    auto samples = DecodeSamples(file, info, path);
    auto clip = std::make_shared<AudioClip>(std::move(samples), info.channels, info.samplerate);
    clip->path = std::move(path);
    clip->file = std::move(file);
    return clip;
}

AudioClip::AudioClip(std::vector<std::int16_t> samples, int channels, int sampleRate)
    : channels(channels), sampleRate(sampleRate), sampleCount(static_cast<int>(samples.size()) / channels),
      samples(std::move(samples))
{
}

} // namespace engine

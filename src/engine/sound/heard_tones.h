#pragma once
#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_output.h"

#include <cmath>
#include <numbers>

namespace engine {

/// For tests: each sound is a tone of its own pitch, by which it is recognised in the mix.
inline std::shared_ptr<AudioClip> ToneClip(float hertz, float seconds = 1, int channels = 1)
{
    constexpr int rate = 24000;
    std::vector<std::int16_t> samples(static_cast<std::size_t>(seconds * rate) * channels);
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const float time = static_cast<float>(i / channels) / rate;
        samples[i] = static_cast<std::int16_t>(16384 * std::sin(2 * std::numbers::pi_v<float> * hertz * time));
    }
    return std::make_shared<AudioClip>(std::move(samples), channels, rate);
}

class HeardTones {
public:
    explicit HeardTones(AudioOutput& output)
    {
        output.onMixed = [this](std::span<const float> mix) { latest.assign(mix.begin(), mix.end()); };
    }
    struct Level {
        float left = 0, right = 0;
        float Both() const { return (left + right) / 2; }
    };
    /// Loudness of a pitch during the latest frame; a tone clip at full volume has 0.5 on one side.
    Level At(float hertz) const { return {Side(hertz, 0), Side(hertz, 1)}; }
    bool Hears(float hertz) const { return At(hertz).Both() > 0.002f; }

private:
    float Side(float hertz, std::size_t side) const
    {
        const auto count = latest.size() / 2;
        double real = 0, imaginary = 0, weights = 0;
        for (std::size_t i = 0; i < count; ++i) {
            // This window function keeps neighbouring pitches apart.
            const double weight =
                1 - std::cos(2 * std::numbers::pi * static_cast<double>(i) / static_cast<double>(count));
            const double phase = 2 * std::numbers::pi * hertz * static_cast<double>(i) / AudioOutput::sampleRate;
            real += weight * latest[i * 2 + side] * std::cos(phase);
            imaginary += weight * latest[i * 2 + side] * std::sin(phase);
            weights += weight;
        }
        return weights > 0 ? static_cast<float>(2 * std::hypot(real, imaginary) / weights) : 0;
    }
    std::vector<float> latest;
};

} // namespace engine

/*
 * Computes gain, pan and pitch of a sound from where its source is and how it moves, with no state
 * kept between calls.
 */
#include "engine/sound/hearing.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

Heard Hear(const SoundPlace& placement, Vec3 position, Vec3 velocity)
{
    const float blend = std::clamp(placement.spatialBlend, 0.0f, 1.0f);
    const float distance = glm::length(position);
    const float nearest = std::max(placement.minDistance, 0.0001f);

    float distanceGain = 1;
    if (placement.rolloff == Rolloff::Natural) {
        // Beyond the maximum distance the sound gets no softer.
        distanceGain = nearest / std::clamp(distance, nearest, std::max(nearest, placement.maxDistance));
    } else if (distance > nearest) {
        // With distances 1 and 11, a source at 6 gets (11 - 6) / (11 - 1) = 0.5.
        distanceGain =
            placement.maxDistance > nearest
                ? std::clamp((placement.maxDistance - distance) / (placement.maxDistance - nearest), 0.0f, 1.0f)
                : 0.0f;
    }

    Heard heard;
    heard.gain = 1 + (distanceGain - 1) * blend;
    const float side = distance > 0 ? position.x / distance : 0;
    const float narrowing = std::cos(placement.spread * std::numbers::pi_v<float> / 360);
    heard.pan = std::clamp(side * narrowing * blend + placement.stereoPan, -1.0f, 1.0f);

    if (distance > 0 && placement.dopplerLevel > 0) {
        constexpr float speedOfSound = 343;
        // Positive when the source moves away. At 30 towards the listener the pitch is 343 / 313,
        // about 1.10; the lower bound of 1 keeps the divisor positive for sources faster than
        // sound.
        const float leaving = glm::dot(velocity, position) / distance * placement.dopplerLevel * blend;
        heard.pitch = std::clamp(speedOfSound / std::max(speedOfSound + leaving, 1.0f), 0.5f, 2.0f);
    }
    return heard;
}

float GainOfDecibels(float decibels) { return decibels <= -80 ? 0 : std::pow(10.0f, decibels / 20); }

} // namespace engine

#pragma once
#include "engine/math.h"

namespace engine {

/// How loudness falls with distance; numbered as the sound table stores it.
enum class Rolloff { Natural = 0, Linear = 1, Custom = 2 };

/// How a source is to be heard: without a direction (blend 0) or from its position (blend 1).
struct SoundPlace {
    float spatialBlend = 0;
    float stereoPan = 0; // -1 left to 1 right
    float spread = 0;    // degrees; 0 a point, 180 from all around
    float dopplerLevel = 1;
    Rolloff rolloff = Rolloff::Natural;
    float minDistance = 1, maxDistance = 500;
};

struct Heard {
    float gain = 1;
    float pan = 0; // -1 left to 1 right
    float pitch = 1;
};

/// Position and velocity of the source as the listener sees them: x to the right, z ahead.
Heard Hear(const SoundPlace& placement, Vec3 position, Vec3 velocity = {});

/// Loudness as a factor; -80 dB and less is silence.
float GainOfDecibels(float decibels);

} // namespace engine

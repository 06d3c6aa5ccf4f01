#pragma once
#include "engine/effects/particles.h"

namespace engine {

/// Something that the game does at a moment of an effect, such as playing a sound.
struct EffectEvent : Record {
    Field<int> trigger{"trigger"}; // 0: `time` counts from the start; otherwise from Kick(trigger)
    Field<float> time{"time"};
    Field<std::string> kind{"kind"};
    Field<int> IntParam1{"IntParam1"}, IntParam2{"IntParam2"};
    Field<float> FloatParam1{"FloatParam1"}, FloatParam2{"FloatParam2"};
};

/// The file of an effect: JSON with these members.
struct EffectFile : Asset, Record {
    Field<float> length{"length", 1};      // seconds of one loop; particles may live longer
    Field<float> radialBlur{"radialBlur"}; // strength at the start of a loop; fades to 0 by its end
    Field<std::vector<ParticleEmitter>> emitters{"emitters"};
    Field<std::vector<EffectEvent>> events{"events"};
};

} // namespace engine

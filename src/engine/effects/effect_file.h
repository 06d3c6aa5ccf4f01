#pragma once
#include "engine/effects/particles.h"

namespace engine {

/// Something that an effect asks of the game at its time, such as a sound.
struct EffectEvent : Record {
    Field<int> trigger{"trigger"}; // as an emitter's
    Field<float> time{"time"};
    Field<std::string> kind{"kind"};
    Field<int> IntParam1{"IntParam1"}, IntParam2{"IntParam2"};
    Field<float> FloatParam1{"FloatParam1"}, FloatParam2{"FloatParam2"};
};

/// The file of an effect: JSON with these members.
struct EffectFile : Asset, Record {
    Field<float> length{"length", 1};      // seconds of one round; what is born in it lives on
    Field<float> radialBlur{"radialBlur"}; // of the camera's picture at a round's start; none at its end
    Field<std::vector<ParticleEmitter>> emitters{"emitters"};
    Field<std::vector<EffectEvent>> events{"events"};
};

} // namespace engine
